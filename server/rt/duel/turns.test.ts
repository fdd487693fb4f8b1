/*
 * Plays turn-based duels between matched clients and checks moves, clocks, lost sockets,
 * rejoining, draws and leaving. Nearly all tests share one server. The match clocks run on fake
 * timers that `advance` moves by seconds, while messages travel over real sockets, so a test first
 * waits for a message that proves the server is up to date and only then advances the time.
 */
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { serve } from '../../testing/server.ts';
import { matchedBots } from '../../testing/sockets.ts';

let server: Awaited<ReturnType<typeof serve>>;
beforeAll(async () => {
  server = await serve();
});
afterAll(() => server.stop());
// Fakes the match clocks; the sockets need no timers.
beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'performance'] }));
afterEach(() => void vi.useRealTimers());
const advance = (seconds: number) => vi.advanceTimersByTime(seconds * 1000);

test('a match is played to its end, and a rematch swaps the seats', async () => {
  const [first, second] = await matchedBots(server.url);
  const ends = await Promise.all([first.play(), second.play()]);
  const [one, other] = ends.map((end) => end?.t === 'end' && end.r);
  expect([one, other]).toEqual(one === 'draw' ? ['draw', 'draw'] : one === 'win' ? ['win', 'loss'] : ['loss', 'win']);
  expect(ends[0]).toMatchObject({ st: { over: { why: expect.any(String) } } });

  // The first request is only passed on to the opponent; the second one starts the new match.
  second.send({ t: 'rematch' });
  await first.waitFor('rematch');
  first.send({ t: 'rematch' });
  expect([await first.waitFor('start'), await second.waitFor('start')]).toMatchObject([{ you: 1 }, { you: 0 }]);
  await first.settle();
  second.send({ t: 'leave' });
  expect(await first.waitFor('end')).toMatchObject({ r: 'win', why: 'left' });
  expect(await first.next()).toEqual({ t: 'oppgone' });
});

test('an invalid move changes nothing, and its sender gets the true position', async () => {
  const [first, second] = await matchedBots(server.url);
  // `n` has to equal the number of moves made so far, which is 0 here. The entries spoil the cell,
  // its type, the count or several of these, or leave one out.
  const lies = [{ m: 9, n: 0 }, { m: '4', n: 0 }, { m: 4, n: 1 }, { m: 4 }, { n: 0 }, { m: { deep: [[[]]] }, n: '0' }];
  for (const lie of lies) {
    first.send({ t: 'mv', ...lie } as never);
    // The lie is part of the compared value so that a failure shows which one caused it.
    expect([lie, await first.next()]).toMatchObject([lie, { t: 'sync', turn: 0, bad: true, st: { moves: 0 } }]);
  }
  // The same message is valid from the first player below, so only the turn is wrong here.
  second.send({ t: 'mv', m: 4, n: 0 });
  expect(await second.next()).toMatchObject({ t: 'sync', bad: true });

  first.send({ t: 'mv', m: 4, n: 0 });
  const move = { t: 'mv', seat: 0, m: 4, n: 1, turn: 1, left: 30_000, paused: false, st: { q: [[4], []] } };
  expect([await first.next(), await second.next()]).toMatchObject([move, move]);
});

describe('the clock', () => {
  test('adds the opening pause to the first move, and ends the match when it runs out', async () => {
    const [first, second] = await matchedBots(server.url);
    // A move has 30 seconds, yet the first one is still accepted after 31 because the opening
    // pause is added to it.
    advance(31);
    first.send({ t: 'mv', m: 0, n: 0 });
    await second.waitFor('mv');
    // This leaves 0.1 of the second player's 30 seconds, and the 0.2 below uses it up.
    advance(29.9);
    second.send({ t: 'ping', c: 1 });
    await second.waitFor('pong');
    advance(0.2);
    expect(await first.waitFor('end')).toMatchObject({ r: 'win', why: 'time' });
    expect(await second.waitFor('end')).toMatchObject({ r: 'loss', why: 'time' });
  });

  test('stops while a player is away', async () => {
    const [first, second] = await matchedBots(server.url);
    first.send({ t: 'mv', m: 0, n: 0 });
    await second.waitFor('mv');
    advance(10);
    await second.drop();
    const at = expect.any(Number);
    expect(await first.waitFor('oppwait')).toEqual({ t: 'oppwait', sec: 60, left: 20_000, paused: true, at });
    // 10 of the 30 seconds were used before the drop, so 20 are left. A clock that kept running
    // would end the match during these 50 seconds, which are still within the 60 allowed for
    // returning.
    advance(50);

    const back = await second.rejoin();
    const resumed = await back.waitFor('resume');
    expect(resumed).toMatchObject({
      turn: 1,
      left: 20_000,
      paused: false,
      st: { q: [[0], []] },
      rk: expect.any(String),
    });
    const oppback = { t: 'oppback', left: 20_000, paused: false, at };
    // The returning player gets this message too, right after `resume`.
    expect([await back.next(), await first.next()]).toEqual([oppback, oppback]);
    expect(await Promise.all([first.play(), back.play()])).toMatchObject([{ t: 'end' }, { t: 'end' }]);
  });
});

describe('a dropped player', () => {
  test('learns on rejoining that the opponent is away too', async () => {
    const [first, second] = await matchedBots(server.url);
    await first.drop();
    await second.waitFor('oppwait');
    advance(10);
    await second.drop();
    const back = await second.rejoin();
    expect(await back.waitFor('resume')).toMatchObject({ paused: true });
    // The opponent left 10 seconds earlier and so has 50 of the 60 seconds left to return.
    expect(await back.next()).toMatchObject({ t: 'oppwait', sec: 50, paused: true });
  });

  test('loses after a minute away, and gets the result on returning', async () => {
    const [first, second] = await matchedBots(server.url);
    await second.drop();
    await first.waitFor('oppwait');
    advance(60);
    expect(await first.waitFor('end')).toMatchObject({ r: 'win', why: 'left' });
    expect(await first.next()).toEqual({ t: 'oppgone' });
    advance(30);
    const late = await (await second.rejoin()).next();
    // `dur` stops at the end of the match, so the 30 seconds before the return are not in it.
    expect(late).toMatchObject({ t: 'end', r: 'loss', why: 'left', dur: 60, late: true, st: { moves: 0 } });

    // Ten minutes later the result can no longer be fetched.
    advance(600);
    expect(await (await second.rejoin()).next()).toEqual({ t: 'resume-fail' });
  });

  test('still gets the result after a flood of matches has pushed out those that everybody saw', async () => {
    const [stays, dropped] = await matchedBots(server.url);
    await dropped.drop();
    await stays.waitFor('oppwait');
    advance(60);
    // Both players of this match see its end, unlike the match above, whose result `dropped` has
    // not received.
    const [loser, winner] = await matchedBots(server.url);
    loser.send({ t: 'resign' });
    await winner.waitFor('end');

    const flooders = await matchedBots(server.url);
    // Each round ends the running match and starts the next. All rounds together advance the clock
    // by only 20 seconds, less than the 30 after which the test above still gets a late result, so
    // it is the number of matches that pushes the winner's result out.
    for (let i = 0; i < 1000; i++) {
      flooders[0].send({ t: 'resign' }, { t: 'rematch' });
      await flooders[1].waitFor('rematch');
      flooders[1].send({ t: 'rematch' });
      await flooders[0].waitFor('start');
      advance(0.02); // keeps below the limit of messages
    }
    expect(await (await winner.rejoin()).next()).toEqual({ t: 'resume-fail' });
    expect(await (await dropped.rejoin()).next()).toMatchObject({ t: 'end', late: true });
  }, 30_000);

  test('has three minutes away in all', async () => {
    const [first, second] = await matchedBots(server.url);
    let back = second;
    const waits: number[] = [];
    for (let i = 0; i < 4; i++) {
      await back.drop();
      waits.push((await first.waitFor('oppwait')).sec);
      // Three absences of 50 seconds use 150 of the 180 allowed in all. The fourth wait is
      // therefore cut from 60 to 30 seconds, and another 50 seconds away lose the match.
      advance(50);
      back = await back.rejoin();
    }
    expect(waits).toEqual([60, 60, 60, 30]);
    expect(await back.next()).toMatchObject({ t: 'end', r: 'loss' });
  });

  test('takes the seat back from a socket whose loss is not noticed yet, or from another tab, which gives up', async () => {
    const [first, second] = await matchedBots(server.url);
    const back = await second.rejoin();
    await back.waitFor('resume');
    // The old socket is told that it lost the seat, and then it closes. The opponent never saw an
    // `oppwait`, because the seat was not empty at any time.
    expect([await second.next(), await second.next()]).toEqual([{ t: 'resume-fail' }, null]);
    expect(await first.next()).toMatchObject({ t: 'oppback' });
  });
});

test('a draw needs both, and an offer lasts until the next move', async () => {
  const [first, second] = await matchedBots(server.url);
  // The repeated offer is not passed on, so the opponent sees one `drawoffer` and then the move,
  // which cancels it.
  first.send({ t: 'draw' }, { t: 'draw' }, { t: 'mv', m: 0, n: 0 });
  expect([(await second.next())?.t, (await second.next())?.t]).toEqual(['drawoffer', 'mv']);
  await first.drop();
  await second.waitFor('oppwait');
  // If the first player's offer had outlived the move, this would complete the draw at once.
  // Instead it is a new offer, and the absent player learns of it on rejoining.
  second.send({ t: 'draw' });
  const back = await first.rejoin();
  await back.waitFor('drawoffer');
  back.send({ t: 'draw' });
  expect([await back.waitFor('end'), await second.waitFor('end')]).toMatchObject([
    { r: 'draw', why: 'agree' },
    { r: 'draw', why: 'agree' },
  ]);
});

test('a cancel that crosses the start voids the match; a later one loses it', async () => {
  const [first, second] = await matchedBots(server.url);
  second.send({ t: 'cancel' });
  expect(await first.waitFor('end')).toMatchObject({ r: 'void', why: 'left' });

  const [white, black] = await matchedBots(server.url);
  // Four seconds after the start, a cancel no longer counts as having crossed it.
  advance(4);
  black.send({ t: 'cancel' });
  expect(await white.waitFor('end')).toMatchObject({ r: 'win', why: 'left' });
});

test('stopping the server voids its matches', async () => {
  // This test needs a server of its own, since stopping the shared one would break the others.
  const short = await serve();
  const [first, second] = await matchedBots(short.url);
  vi.useRealTimers();
  // The waits for `end` begin together with the stop, and the first result, that of `stop`, is
  // skipped.
  await Promise.all([short.stop(), first.waitFor('end'), second.waitFor('end')]).then(([, ...ends]) =>
    expect(ends).toMatchObject([
      { r: 'void', why: 'server' },
      { r: 'void', why: 'server' },
    ]),
  );
});
