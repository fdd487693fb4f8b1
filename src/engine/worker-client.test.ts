/*
 * Drives `workerClient` with a fake worker that stays silent until a test makes it answer, and
 * with fake timers in place of real waiting. A test sends requests through a new client, then
 * replies, raises an error or moves the clock, and compares the squares in `taken` with the calls
 * of `work`, which count what the page computed itself. `worker`, `wanted` and `taken` are shared,
 * renewed before each test, and read only when needed, so a test can change them midway.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { workerClient } from './worker-client.ts';

/** A worker that answers when the test says so. */
class FakeWorker extends EventTarget {
  readonly ids: number[] = [];
  /**
   * Keeps the ids in the order of posting, so `reply(0, …)` answers the first request this worker
   * received, whatever its id.
   */
  postMessage({ id }: { id: number }): void {
    this.ids.push(id);
  }
  terminate(): void {}
  reply(nth: number, answer: object): void {
    this.dispatchEvent(new MessageEvent('message', { data: { id: this.ids[nth], ...answer } }));
  }
}

let worker: FakeWorker;
let wanted: boolean;
let taken: number[];
const work = vi.fn(({ n }: { n: number }) => ({ square: n * n }));
const start = vi.fn(() => worker as unknown as Worker);
const client = () => workerClient({ start, work, pause: 30 });
/**
 * A patience of 1000 is a single tick of the client's timer.
 */
const asker = {
  patience: 1000,
  wanted: () => wanted,
  take: ({ square }: { square: number }) => void taken.push(square),
};

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  worker = new FakeWorker();
  wanted = true;
  taken = [];
});
afterEach(() => vi.useRealTimers());

test('each asker gets the answer to its own request, once; the page does nothing', () => {
  const ask = client();
  ask({ n: 2 }, asker);
  ask({ n: 3 }, asker);
  worker.reply(1, { square: 9 });
  worker.reply(0, { square: 4 });
  // The first answer removed this request's listener, so the 5 goes nowhere.
  worker.reply(0, { square: 5 });
  // Outlasts the patience: a timer left running would make the page work and spoil the zero.
  vi.advanceTimersByTime(2000);
  expect([taken, work.mock.calls.length, start.mock.calls.length]).toEqual([[9, 4], 0, 1]);
});

test.each<[string, () => void]>([
  ['silence', () => vi.advanceTimersByTime(1000)],
  ['a failed computation', () => worker.reply(0, { error: 'no' })],
])('%s retires the worker: the page takes over, now and from then on', (_, fail) => {
  const ask = client();
  ask({ n: 2 }, asker);
  fail();
  expect(taken).toEqual([4]);
  ask({ n: 3 }, asker);
  expect(taken).toEqual([4]); // the frame that says "thinking" comes first
  vi.advanceTimersByTime(30);
  expect([taken, worker.ids.length]).toEqual([[4, 9], 1]);
});

test('the page takes over from a worker that did not load, and the next request starts another', () => {
  const ask = client();
  ask({ n: 2 }, asker);
  worker.dispatchEvent(new Event('error'));
  expect(taken).toEqual([4]);
  // Must come before the next request, because `start` returns whatever `worker` holds at that
  // moment.
  worker = new FakeWorker();
  ask({ n: 3 }, asker);
  // The new worker's first request carries id 2, as the client goes on counting.
  worker.reply(0, { square: 9 });
  expect([taken, work.mock.calls.length]).toEqual([[4, 9], 1]);
});

test('a worker that was suspended together with the page may still answer', () => {
  const ask = client();
  ask({ n: 2 }, { ...asker, patience: 5000 });
  // Vitest's own clock, which fires an overdue timer once, as a browser does after a suspension.
  const { clock } = setTimeout as unknown as { clock: { jump(ms: number): void } };
  // One overdue tick leaves 4000 of the 5000 ms, so the request is still open when the reply
  // comes.
  clock.jump(60_000);
  worker.reply(0, { square: 4 });
  expect([taken, work.mock.calls.length]).toEqual([[4], 0]);
});

test('the page never works for an answer that nobody waits for any more', () => {
  const ask = client();
  ask({ n: 2 }, asker);
  ask({ n: 3 }, asker);
  wanted = false;
  worker.reply(1, { square: 9 });
  // The first request runs out of patience here, which retires the worker; the third then takes
  // the page's path and is dropped after its pause.
  vi.advanceTimersByTime(1000);
  ask({ n: 4 }, asker);
  vi.advanceTimersByTime(30);
  expect([taken, work.mock.calls.length]).toEqual([[], 0]);
});

test('a browser without workers is served by the page', () => {
  // Throws for one call only; the client catches it and falls back to the page.
  start.mockImplementationOnce(() => {
    throw new ReferenceError('Worker is not defined');
  });
  client()({ n: 5 }, asker);
  vi.advanceTimersByTime(30);
  expect(taken).toEqual([25]);
});
