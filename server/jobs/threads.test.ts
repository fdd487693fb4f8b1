import { expect, test } from 'vitest';
import { threadPool } from './threads.ts';

/** A worker that replies with the number of jobs that it has run. */
const COUNTER = `
  import { parentPort } from 'node:worker_threads';
  let jobs = 0;
  parentPort.on('message', () => parentPort.postMessage(++jobs));`;

test('a job that is aborted while it waits is not run, and the queue moves on', async () => {
  const pool = threadPool(1, new URL(`data:text/javascript,${encodeURIComponent(COUNTER)}`));
  const run = (signal?: AbortSignal) => pool.run('aiMove', {} as never, signal).catch(() => 'dropped');
  const match = new AbortController();
  const results = [run(), run(match.signal), run(match.signal), run()];
  match.abort();
  expect(await Promise.all(results)).toEqual([1, 'dropped', 'dropped', 2]);
});
