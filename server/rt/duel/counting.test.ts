/*
 * Plays go games on a real server whose worker jobs are held in `jobs`, so each test decides when
 * a count or an AI move finishes and with what result. The spy on `threadPool` must be set before
 * `serve` runs. `counting` brings two bots to the pause after two passes, when `jobs[0]` is the
 * search for dead stones; the AI test gets there by its own moves.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import * as threads from '../../jobs/threads.ts';
import { connectBot, signUp } from '../../testing/bot.ts';
import { serve } from '../../testing/server.ts';
import { matchedBots } from '../../testing/sockets.ts';

/** The jobs that the server has started. The tests finish them by hand. */
let jobs: { job: string; signal?: AbortSignal; resolve(result: never): void; reject(error: Error): void }[];
let server: Awaited<ReturnType<typeof serve>>;
beforeEach(async () => {
  jobs = [];
  vi.spyOn(threads, 'threadPool').mockReturnValueOnce({
    run: (job, _, signal) => new Promise((resolve, reject) => jobs.push({ job, signal, resolve, reject })),
  });
  server = await serve({ speed: 10 });
});
afterEach(() => {
  // Real timers come back first, so that no timeout set during the shutdown waits for a clock that
  // nobody advances.
  vi.useRealTimers();
  vi.restoreAllMocks();
  return server.stop();
});

/** Two bots at a 9-line board with one black stone on point 40, after two passes. */
async function counting() {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'performance'] });
  const bots = await matchedBots(server.url, { game: 'go', opt: { size: 9 } });
  let last: unknown;
  // The index is both the move number and, modulo 2, the seat: black plays 40, white passes with
  // -1, black passes.
  for (const [n, m] of [40, -1, -1].entries()) {
    bots[n % 2].send({ t: 'mv', m, n });
    [last] = await Promise.all(bots.map((bot) => bot.waitFor('mv')));
  }
  expect(last).toMatchObject({ paused: true, st: { counting: true, over: null } });
  return bots;
}

test('while a go game is counted its clock stands still and moves are refused; the count then ends it', async () => {
  const [black, white] = await counting();
  vi.advanceTimersByTime(600_000);
  // Point 0 is empty and 3 is the next move number, so only the count can be the reason for the
  // refusal.
  white.send({ t: 'mv', m: 0, n: 3 });
  expect(await white.next()).toMatchObject({ t: 'sync', bad: true, paused: true });

  // With its only stone dead, black has 0 and white wins by its 7.5 alone.
  jobs[0].resolve([40] as never);
  const over = { winner: 1, why: 'count', score: { black: 0, white: 7.5 }, dead: [40] };
  expect(await black.waitFor('end')).toMatchObject({ r: 'loss', why: 'count', over, st: { counting: false, over } });
});

test('a match that ends during the count calls the count off', async () => {
  const [black] = await counting();
  expect(jobs[0].signal?.aborted).toBe(false);
  black.send({ t: 'resign' });
  await black.waitFor('end');
  expect(jobs[0].signal?.aborted).toBe(true);
});

test('a count that fails voids the match', async () => {
  const [black] = await counting();
  vi.spyOn(console, 'error').mockImplementation(() => {});
  jobs[0].reject(new Error('timed out'));
  expect(await black.waitFor('end')).toMatchObject({ r: 'void', why: 'error' });
});

test("the AI does not move after the player's pass has begun the count", async () => {
  const me = await connectBot(server.url, await signUp(server.url, '지우'));
  me.send({ t: 'ai', game: 'go', lv: 'easy', opt: { first: 'ai' } });
  await me.waitFor('start');
  jobs[0].resolve(-1 as never);
  await me.waitFor('mv');
  me.send({ t: 'mv', m: -1, n: 1 });
  await me.waitFor('mv');
  expect(jobs.map(({ job }) => job)).toEqual(['aiMove', 'findDead']);
  // The board is empty and the AI played first, so the player wins as white.
  jobs[1].resolve([] as never);
  expect(await me.waitFor('end')).toMatchObject({ r: 'win', why: 'count' });
});
