/*
 * Plays real-time duels between two matched clients on a server whose match time runs `SPEED`
 * times as fast as its timers. Tests that need exact times fake the intervals and advance them by
 * match time divided by `SPEED`. A pong then marks the point up to which the server has handled a
 * client's messages.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { serve } from '../../testing/server.ts';
import { matchedBots } from '../../testing/sockets.ts';

const SPEED = 30;
let server: Awaited<ReturnType<typeof serve>>;
beforeEach(async () => {
  server = await serve({ speed: SPEED });
});
afterEach(async () => {
  vi.useRealTimers();
  await server.stop();
});

test('each player sees the match from their own side, to the fifth goal', async () => {
  const [first, second] = await matchedBots(server.url, { game: 'airhockey' });
  const [one, other] = [await first.waitFor('s'), await second.waitFor('s')];
  expect(one).toMatchObject({ ph: 'count', cd: 3, sc: [0, 0], tl: 180, gg: false, o: [300, 99] });
  // Each view is the other turned by half a turn, so the two positions add up to the whole field:
  // [200, 300] for one player is [400, 700] for the other.
  expect('p' in one && 'p' in other && [one.p[0] + other.p[0], one.p[1] + other.p[1]]).toEqual([600, 1000]);

  const ends = await Promise.all([first.play(), second.play()]);
  // Either player may win, so the winner's message is sorted to the front.
  const [won, lost] = ends.map((end) => end?.t === 'end' && end).sort((end) => (end && end.r === 'win' ? -1 : 1));
  expect([won, lost]).toMatchObject([
    { r: 'win', why: 'score', sc: [5, expect.any(Number)] },
    { r: 'loss', why: 'score', sc: [expect.any(Number), 5] },
  ]);
}, 20_000);

test('a dropped player loses', async () => {
  const [first, second] = await matchedBots(server.url, { game: 'airhockey' });
  await second.drop();
  expect(await first.waitFor('end')).toMatchObject({ r: 'win', why: 'left' });
  expect(await first.next()).toEqual({ t: 'oppgone' });
});

test('while neither player is heard nobody scores', async () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  const [first] = await matchedBots(server.url, { game: 'pong' });
  // This is 40 match seconds: the countdown takes 3, play stops after 1 more without input, and
  // the 45 seconds that would end the match as idle are not reached.
  vi.advanceTimersByTime(40_000 / SPEED);
  first.send({ t: 'ping', c: 0 });
  let score: unknown;
  for (let message = await first.next(); message?.t !== 'pong'; message = await first.next()) {
    if (message?.t === 's') score = message.sc;
  }
  expect(score).toEqual([0, 0]);
});

test('an idle player loses, even if the client keeps repeating its position', async () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  const [first, second] = await matchedBots(server.url, { game: 'airhockey' });
  // The pongs make sure that both inputs have arrived before time moves on. The first player's `x`
  // changes with every call, while the second's position changes only with the first call, at
  // second 0.
  const advance = async (seconds: number) => {
    first.send({ t: 'in', x: Math.random(), y: 0.9 });
    second.send({ t: 'in', x: 0.5, y: 0.9 });
    for (const one of [first, second]) one.send({ t: 'ping', c: 0 });
    for (const one of [first, second]) await one.waitFor('pong');
    vi.advanceTimersByTime((seconds * 1000) / SPEED);
  };
  await advance(20);
  await advance(20);
  // The second player passes 45 idle seconds during this step, which ends at second 66. The first
  // player last moved at second 40 and has been idle for 26 at most.
  await advance(26);
  expect(await first.waitFor('end')).toMatchObject({ r: 'win', why: 'idle' });
  expect(await second.waitFor('end')).toMatchObject({ r: 'loss', why: 'idle' });
});
