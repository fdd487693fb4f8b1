import { once } from 'node:events';
import { Worker } from 'node:worker_threads';
import { JOBS, type Job, type Jobs } from './jobs.ts';

const JOB_TIMEOUT_MS = 10_000;

/** Runs jobs on up to `size` worker threads, first come first served. With a size of 0 they run on the main thread. */
export function threadPool(size: number, script = new URL('./work.js', import.meta.url)) {
  const idle: Worker[] = [];
  const waiting: (() => void)[] = [];
  let free = size;

  async function runQueued(job: Job, input: unknown, signal?: AbortSignal): Promise<unknown> {
    if (free) free--;
    else await new Promise<void>((resolve) => waiting.push(resolve));
    try {
      signal?.throwIfAborted();
      return await runOnWorker(job, input);
    } finally {
      const next = waiting.shift();
      if (next) next();
      else free++;
    }
  }

  async function runOnWorker(job: Job, input: unknown): Promise<unknown> {
    const worker = idle.pop() ?? new Worker(script);
    worker.unref();
    try {
      worker.postMessage({ job, input });
      const [result] = await once(worker, 'message', { signal: AbortSignal.timeout(JOB_TIMEOUT_MS) });
      idle.push(worker);
      return result;
    } catch (error) {
      void worker.terminate(); // the job threw or timed out
      throw error;
    }
  }

  return {
    /** Rejects without running the job if `signal` is aborted while it waits. A job that has started runs to its end. */
    async run<J extends Job>(job: J, input: Parameters<Jobs[J]>[0], signal?: AbortSignal) {
      return (size ? await runQueued(job, input, signal) : JOBS[job](input as never)) as ReturnType<Jobs[J]>;
    },
  };
}
export type ThreadPool = ReturnType<typeof threadPool>;
