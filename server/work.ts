import { parentPort } from 'node:worker_threads';
import { JOBS, type Job } from './jobs/jobs.ts';

// A worker thread's entry point. A job that throws ends the thread, and the pool starts a new one.

parentPort?.on('message', ({ job, input }: { job: Job; input: never }) => {
  parentPort?.postMessage(JOBS[job](input));
});
