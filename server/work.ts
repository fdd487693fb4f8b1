import { parentPort } from 'node:worker_threads';
import { JOBS, type Job } from './jobs/jobs.ts';

// A worker thread: one job after another. What a job throws ends the thread, and the server starts a new one.

parentPort?.on('message', ({ job, input }: { job: Job; input: never }) => {
  parentPort?.postMessage(JOBS[job](input));
});
