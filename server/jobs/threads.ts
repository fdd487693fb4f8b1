import { once } from 'node:events';
import { Worker } from 'node:worker_threads';
import { JOBS, type Job, type Jobs } from './jobs.ts';

const LONGEST = 10_000;

/** Has jobs done by up to `size` worker threads, in their order. With none of them, by the thread that asks. */
export function threadPool(size: number) {
  const idle: Worker[] = [];
  const waiting: (() => void)[] = [];
  let free = size;

  async function onThread(job: Job, input: unknown): Promise<unknown> {
    if (free) free--;
    else await new Promise<void>((go) => waiting.push(go));
    const worker = idle.pop() ?? new Worker(new URL('./work.js', import.meta.url));
    worker.unref();
    try {
      worker.postMessage({ job, input });
      const [result] = await once(worker, 'message', { signal: AbortSignal.timeout(LONGEST) });
      idle.push(worker);
      return result;
    } catch (error) {
      void worker.terminate(); // it failed, or is still at it
      throw error;
    } finally {
      const next = waiting.shift();
      if (next) next();
      else free++;
    }
  }

  return {
    async run<J extends Job>(job: J, input: Parameters<Jobs[J]>[0]): Promise<ReturnType<Jobs[J]>> {
      return (size ? await onThread(job, input) : JOBS[job](input as never)) as ReturnType<Jobs[J]>;
    },
  };
}
export type ThreadPool = ReturnType<typeof threadPool>;
