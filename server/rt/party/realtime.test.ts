/*
 * Tests rounds that the server plays in real time, with a splash battle as the example. Bots make
 * the room over real sockets, and the clock of the round is faked before the start, so that time
 * passes only when a test moves it. Messages still travel in real time, so a test has to wait with
 * `synced` until its input has arrived before it moves the clock.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { rng } from '../../../src/base/seed.ts';
import type { SplashSnapshot, SplashView } from '../../../src/games/splash/messages.ts';
import { type Bot, connectBot } from '../../testing/bot.ts';
import { serve } from '../../testing/server.ts';
import { dropAll } from '../../testing/sockets.ts';

// With the clock moved by minutes, the heartbeat would take every socket for dead.
vi.mock('../frames.ts', async (original) => ({ ...(await original()), dropWhenSilent() {} }));

let server: Awaited<ReturnType<typeof serve>>;
afterEach(async () => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  await server.stop();
});

/** Starts a splash battle of two people, one on each side. The match's clock moves only by `vi.advanceTimersByTime`. */
async function battle() {
  server = await serve();
  const [host, guest] = await Promise.all(['가나', '다라'].map((nick) => connectBot(server.url, { nick })));
  host.send({ t: 'pmake', game: 'splash', max: 6, pw: null });
  const { code } = await host.waitFor('pstate');
  guest.send({ t: 'pjoin', code, pw: null }, { t: 'ppick', v: 'rabbit' });
  await synced(guest);
  // This must come before the start, because the round sets its interval and reads the clock as it
  // begins. `setTimeout` stays real.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'performance'] });
  // A fixed seed makes the random choices the same in every run.
  vi.spyOn(Math, 'random').mockImplementation(rng(1));
  host.send({ t: 'pstart' });
  return { host, guest, starts: await Promise.all([host, guest].map((one) => one.waitFor('pstart'))) };
}

/** Waits until the server has handled all that the bot has sent, and skips what the bot has received so far. */
async function synced(bot: Bot): Promise<void> {
  bot.send({ t: 'ping', c: 0 });
  await bot.waitFor('pong');
}
/** The snapshot that the bot gets `ms` from now. */
async function snapshotIn(ms: number, bot: Bot): Promise<SplashSnapshot> {
  await synced(bot);
  // Snapshots come every 50 ms. Those of the time before are skipped by the second `synced`, so
  // the last 50 ms leave just the one that is wanted.
  vi.advanceTimersByTime(ms - 50);
  await synced(bot);
  vi.advanceTimersByTime(50);
  return (await bot.waitFor('ps')) as SplashSnapshot;
}

test('each team sits together with its picks, and steers in its own view once the countdown is over', async () => {
  const { host, guest, starts } = await battle();
  // The six seats are split into 0 to 2 and 3 to 5, so the second person gets the first seat of
  // the other team.
  expect(starts.map(({ you }) => you)).toEqual([0, 3]);
  expect(starts[1]).toMatchObject({ time: 150, left: 150_000, n: 0, st: { tm: [0, 0, 0, 1, 1, 1], snap: { cd: 3 } } });
  expect((starts[1].st as SplashView).hero.slice(3)).toEqual(['rabbit', 'squirrel', 'hedgehog']);

  guest.send({ t: 'pin', x: 1, y: 0, f: 0, a: 0 });
  const waiting = await snapshotIn(2000, guest);
  // After 2 s of the 3 s countdown, the input has moved nothing and the playing time is still
  // whole.
  expect([waiting.cd, waiting.tm, waiting.u[3].slice(1, 3)]).toEqual([1, 150, [280, 952]]);
  const moved = await snapshotIn(2000, host);
  expect([moved.cd, moved.tm, moved.u[0].slice(1, 3)]).toEqual([0, 149, [170, 942]]);
  // One second has been played. The guest went right in their own view, and the host sees the
  // field from the other end: 162 to the right becomes 162 to the left, and a y of 952 becomes 48.
  expect(moved.u[3].slice(1, 3)).toEqual([expect.closeTo(280 - 162, -1), 48]);
});

test('five people fill the teams by turns, and the AI takes the free seat and that of a host who leaves', async () => {
  server = await serve();
  const people = await Promise.all([...'가나다라마'].map((nick) => connectBot(server.url, { nick: `${nick}님` })));
  const [host, ...guests] = people;
  host.send({ t: 'pmake', game: 'splash', max: 6, pw: null });
  const { code } = await host.waitFor('pstate');
  for (const guest of guests) {
    guest.send({ t: 'pjoin', code, pw: null }, { t: 'ppick', v: 'rabbit' });
    await synced(guest);
  }
  host.send({ t: 'pstart' });
  const starts = await Promise.all(people.map((one) => one.waitFor('pstart')));
  // People join the teams in turn, which leaves seat 5 to the AI.
  expect(starts.map(({ you }) => you)).toEqual([0, 3, 1, 4, 2]);
  expect(starts[0].st).toMatchObject({
    hero: ['squirrel', 'rabbit', 'rabbit', 'rabbit', 'rabbit', 'squirrel'],
    k: [0, 1, 2, 1, 2, 0],
  });

  host.send({ t: 'pleave' });
  const { players } = await guests[0].waitFor('pplayers');
  expect(players.map(({ ai }) => ai)).toEqual([true, false, false, false, false, true]);
});

test('the AI plays for somebody who has not acted for 20 s, until the next action', async () => {
  const { host, guest } = await battle();
  vi.advanceTimersByTime(15_000);
  host.send({ t: 'pin', tap: 1 });
  // An input with nothing pressed does not count as an action, unlike the host's tap.
  guest.send({ t: 'pin', x: 0, y: 0, f: 0, a: 0 });
  await Promise.all([host, guest].map(synced));
  // The guest has now been idle for 20.1 s, the host only for 5.1 s.
  vi.advanceTimersByTime(5100);
  const { players } = await host.waitFor('pplayers');
  expect([players[0].afk, players[3].afk]).toEqual([false, true]);
  expect((await snapshotIn(500, guest)).u.find(([seat]) => seat === 3)?.slice(1, 3)).not.toEqual([280, 952]);
  guest.send({ t: 'pin', tap: 1 });
  expect((await host.waitFor('pplayers')).players[3].afk).toBe(false);
});

test('a dropped player gets the seat back, or after the end the result, in their own view', async () => {
  const { host, guest } = await battle();
  await guest.drop();
  expect((await host.waitFor('pplayers')).players[3]).toMatchObject({ gone: true });
  vi.advanceTimersByTime(4000);
  const back = await guest.rejoin();
  const { snap } = (await back.waitFor('presume')).st as SplashView;
  // The 4 s are 3 s of countdown and 1 s of play.
  expect(snap.tm).toBe(149);
  expect(snap.u[3][2]).toSatisfy((y: number) => y > 500 && y < 900); // the AI has walked it towards the zone

  await back.drop();
  // Fifteen steps of 10 s make 150 s, enough for the rest of the battle.
  for (let second = 0; second < 150; second += 10) {
    vi.advanceTimersByTime(10_000);
    await new Promise(setImmediate); // lets the socket drain
  }
  const end = await host.waitFor('pend');
  const { zone, tm } = end.st as SplashView;
  // `winner` is a seat, and `tm` gives its team, which must be the one with the larger zone.
  // Without a winner the index -1 finds nothing, and the test fails.
  expect(tm[end.winner ?? -1]).toBe(zone[0] > zone[1] ? 0 : 1);
  await host.waitFor('pstate');
  const late = await (await back.rejoin()).waitFor('pend');
  // `zone` is the same for everybody, but the snapshot puts the viewer's own team first, so the
  // guest gets it reversed.
  expect(late).toMatchObject({ winner: end.winner, st: { zone, snap: { z: zone.toReversed() } } });
});

test('a battle stands still while nobody is connected', async () => {
  const { host, guest } = await battle();
  await dropAll(server.url, [host, guest]);
  vi.advanceTimersByTime(30_000);
  const back = await host.rejoin();
  expect((await back.waitFor('presume')).st).toMatchObject({ snap: { cd: 3, tm: 150 } });
  // The 30 s without players are not made up for: 4 s later just the countdown and one second of
  // play have passed.
  expect(await snapshotIn(4000, back)).toMatchObject({ cd: 0, tm: 149 });
});
