// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { TurnMatch } from './match.ts';
import { Net } from './net.ts';
import { createPartyMatch } from './party-match.ts';
import { createMatch } from './realtime-match.ts';
import { createTurnMatch } from './turn-match.ts';
import type { NetMessage, PongSnapshot } from './wire.ts';

/**
 * One spy serves all tests. It is cleared before each, so `send.mock.calls` holds just what the
 * current test sent.
 */
const send = vi.spyOn(Net, 'send');
beforeEach(() => {
  vi.useFakeTimers();
  send.mockReset();
});
afterEach(() => vi.useRealTimers());
/**
 * Time stands still except during this call, which is why the tests can expect exact values.
 */
const wait = (ms: number) => vi.advanceTimersByTime(ms);

const opp = { nick: '상대', cos: {} };
const arena = { w: 600, h: 1000, pw: 156, ph: 20, br: 13, py0: 930, py1: 70 };
/**
 * `x` marks the snapshot: it goes into `sc[0]`, by which a test recognises the snapshots it gets
 * back.
 */
const snap = (x: number, ev?: PongSnapshot['ev']): PongSnapshot => ({
  t: 's',
  sc: [x, 0],
  ph: 'play',
  cd: 0,
  w: 0,
  b: [x, 0],
  o: 0,
  ev,
});
const pong = () => createMatch({ t: 'start', game: 'pong', you: 0, opp, arena });
/**
 * The player has seat 0 and the turn, so a move is possible at once. Messages give `left` in
 * milliseconds, whereas `match.left` is in seconds.
 */
const turns = () =>
  createTurnMatch({
    t: 'start',
    kind: 'turn',
    game: 'gomoku',
    you: 0,
    opp,
    time: 40,
    rk: 'k1',
    st: { moves: 0 },
    turn: 0,
    left: 40_000,
  });
const players = [opp, { ...opp, bot: true }];
const party = () =>
  createPartyMatch({
    t: 'pstart',
    code: '1234',
    game: 'yut',
    you: 0,
    players,
    time: 30,
    rk: 'k1',
    st: 'start',
    n: 0,
    left: 30_000,
  });

// The input after 20 ms is dropped for good, not sent later. The one 40 ms after the first goes
// out.
test('input is rounded, and what comes too soon is never sent', () => {
  const match = pong();
  match.input(0.123456, 1);
  wait(20);
  match.input(0.2, 1);
  wait(20);
  match.input(0.3, 1);
  expect(send.mock.calls).toEqual([[{ t: 'in', x: 0.1235, y: 1 }], [{ t: 'in', x: 0.3, y: 1 }]]);
});

// Snapshots arrive at 0, 40 and 80 ms. At 80 the picture shows the instant 10, a quarter of the
// way from the first to the second, hence 0.25. At 110 it shows 40, exactly the second. Once it
// has passed the newest, that one fills both places and `f` is 0.
test('the picture runs 70 ms behind, between two snapshots, and never ahead of the newest', () => {
  const match = pong();
  const drawn = () => {
    const { a, b, f } = match.sample() ?? {};
    return [a?.sc[0], b?.sc[0], f];
  };
  expect(match.sample()).toBeNull();
  match.onMessage(snap(1));
  expect(drawn()).toEqual([1, 1, 0]);
  wait(40);
  match.onMessage(snap(2));
  wait(40);
  match.onMessage(snap(3));
  expect(drawn()).toEqual([1, 2, 0.25]);
  wait(30);
  expect(drawn()).toEqual([2, 3, 0]);
  wait(500);
  expect(drawn()).toEqual([3, 3, 0]);
});

// The first sounds are due at exactly 70 ms. The "go" that arrives at that moment has its own
// delay still ahead, so it is not among them.
test('sounds wait for the picture and come once; a second of snapshots is kept', () => {
  const match = pong();
  match.onMessage(snap(1, ['hm', 'wl']));
  wait(69);
  expect(match.take()).toEqual([]);
  wait(1);
  match.onMessage(snap(2, ['go']));
  expect(match.take()).toEqual(['hm', 'wl']);
  expect(match.take()).toEqual([]);
  // The clock does not move here, so the two earlier snapshots are pushed out by number, not by
  // age: 30 of 32 remain.
  for (let i = 0; i < 30; i++) match.onMessage(snap(3));
  expect(match.snaps.map((kept) => kept.sc[0])).toEqual(Array(30).fill(3));
});

// The opponent's message gives the turn to seat 0, yet `myTurn` stays false because the move 7 is
// still unconfirmed. The next move then carries the count of the latest message, 2.
test('one move at a time: only its own confirmation frees the player', () => {
  const match = turns();
  const mv = (seat: 0 | 1, n: number, turn: 0 | 1) =>
    match.onMessage({ t: 'mv', seat, m: n, st: { moves: n }, turn, n, left: 40_000 });
  expect([match.move(7), match.move(8)]).toEqual([true, false]);
  mv(1, 1, 0);
  expect(match.myTurn).toBe(false);
  mv(0, 2, 0);
  expect(match.move(9)).toBe(true);
  expect(send.mock.calls).toEqual([[{ t: 'mv', m: 7, n: 0 }], [{ t: 'mv', m: 9, n: 2 }]]);
  expect(match.take().map((event) => event.type)).toEqual(['mv', 'mv']);
  expect(match.take()).toEqual([]);
});

// The server's state still has 0 moves, so the move cannot have arrived. It goes out again with
// the same `n`, the match keeps waiting, and no "load" event is raised.
test('a move that was lost with the socket is sent again', () => {
  const match = turns();
  match.move(7);
  match.onMessage({ t: 'closed' });
  match.onMessage({ t: 'resume', st: { moves: 0 }, turn: 0, rk: 'k2' });
  expect(send.mock.calls).toEqual(Array(2).fill([{ t: 'mv', m: 7, n: 0 }]));
  expect([match.waiting, match.lost, match.take()]).toEqual([true, false, []]);
});

// The second call sends nothing. A move withdraws the opponent's offer and also allows a new one
// of our own, which makes two messages in all.
test('a draw is offered once between two moves', () => {
  const match = turns();
  match.offerDraw();
  match.offerDraw();
  match.onMessage({ t: 'drawoffer' });
  match.onMessage({ t: 'mv', seat: 1, m: 0, st: { moves: 1 }, turn: 0, n: 1 });
  expect(match.drawOffer).toBe(false);
  match.offerDraw();
  expect(send).toHaveBeenCalledTimes(2);
});

// The answer is given while the socket is gone. It holds as long as the position is the same: with
// 0 moves the repeated offer stays hidden, and an acceptance is sent once more. With 1 move it has
// lapsed, so the next offer is shown.
test('after a rejoin an offer that was declined is not made again, and one that was accepted is accepted again', () => {
  for (const accept of [false, true]) {
    const match = turns();
    match.onMessage({ t: 'drawoffer' });
    match.onMessage({ t: 'closed' });
    match.answerDraw(accept);
    // Forgets what was sent before the rejoin, so that only the repeated answer is counted.
    send.mockReset();
    match.onMessage({ t: 'resume', st: { moves: 0 }, turn: 0 });
    match.onMessage({ t: 'drawoffer' });
    expect([match.drawOffer, send.mock.calls]).toEqual([false, accept ? [[{ t: 'draw' }]] : []]);
    match.onMessage({ t: 'resume', st: { moves: 1 }, turn: 1 });
    match.onMessage({ t: 'drawoffer' });
    expect([match.drawOffer, match.drawSent]).toEqual([true, false]);
  }
});

// `oppWait` is an instant on the `performance.now` clock, and 0 when nobody is awaited. An
// "oppback" whose `left` is absent or null keeps the 25 seconds; reading null as a number would
// make them 0. The clock stops at 0 even though 30 seconds pass with 25 left.
test('the clock of a turn stands while the server waits for the opponent', () => {
  const match = turns();
  wait(10_000);
  expect(match.left).toBe(30);
  match.onMessage({ t: 'oppwait', sec: 60, left: 25_000, paused: true });
  expect(match.oppWait).toBe(performance.now() + 60_000);
  wait(5000);
  expect(match.left).toBe(25);
  match.onMessage({ t: 'oppback' });
  expect([match.left, match.oppWait]).toEqual([25, 0]);
  match.onMessage(JSON.parse('{"t":"oppback","left":null}'));
  expect(match.left).toBe(25);
  match.onMessage({ t: 'oppback', left: 25_000 });
  wait(30_000);
  expect(match.left).toBe(0);
});

// By `at`, the second message was sent 1 second after the first, but it arrives 9 seconds after
// it. It was therefore held up for 8 seconds, which are taken off: 40 becomes 32 and 30 becomes
// 22.
test('a clock that a stalled line held back counts from when it was sent', () => {
  const [duel, round] = [turns(), party()];
  const receive = (at?: number) => {
    duel.onMessage({ t: 'mv', seat: 1, m: 0, st: { moves: 1 }, turn: 0, n: 1, left: 40_000, at });
    round.onMessage({ t: 'pev', seat: 1, n: 1, st: 'moved', left: 30_000, at });
    return [duel.left, round.left];
  };
  expect(receive(5000)).toEqual([40, 30]);
  wait(9000);
  expect(receive(6000)).toEqual([32, 22]);
  expect(receive()).toEqual([40, 30]); // an older server sends no time
});

const st = { moves: 5 };
const win = { t: 'end', r: 'win', why: 'mate', st } as const;
// Columns: the message, the one event it raises, and the state it leaves. `n` follows `st.moves`.
// A refusal alone leaves `lost` true, as it is no way back in, and an end that came late loads the
// position instead of raising "end".
test.each<[string, NetMessage, unknown, Partial<TurnMatch>]>([
  [
    'a refused move',
    { t: 'sync', st, turn: 0, bad: true },
    { type: 'load', st, bad: true },
    { n: 5, myTurn: true, lost: true, rk: 'k1' },
  ],
  [
    'a rejoin',
    { t: 'resume', st, turn: 0, rk: 'k2' },
    { type: 'load', st, bad: false },
    { n: 5, myTurn: true, lost: false, rk: 'k2' },
  ],
  ['the end', win, { type: 'end', st }, { st, result: win, lost: false }],
  ['an end while away', { ...win, late: true }, { type: 'load', st, bad: false }, { st, lost: false }],
  ['a match that is gone', { t: 'resume-fail' }, undefined, { result: { r: 'unknown', why: 'lost' }, lost: false }],
])('%s reaches a turn match that waits for its move', (_, msg, event, state) => {
  // Every row starts with a move under way and the socket gone; each message must end the waiting.
  const match = turns();
  match.move(1);
  match.onMessage({ t: 'closed' });
  match.onMessage(msg);
  expect(match).toMatchObject({ waiting: false, ...state });
  expect(match.take()).toEqual(event ? [event] : []);
  match.onMessage({ t: 'closed' });
  expect(match.lost).toBe(!match.result); // after the end nobody waits for a way back
});

// The action carries the `n` of the last event. A rejoin empties `snaps` but keeps what has not
// been taken yet: `rtEv` stays, and the earlier throw is handed out before the "load".
test('a party match follows its actions and starts afresh after a rejoin', () => {
  const match = party();
  match.onMessage({ t: 'pev', seat: 1, a: 'throw', r: 3, n: 1, st: 'thrown', left: 20_000 });
  match.act({ a: 'throw' });
  expect(send).toHaveBeenCalledWith({ t: 'pact', a: 'throw', n: 1 });
  match.onMessage({ t: 'ps', ev: [['f', 2]] });
  match.onMessage({ t: 'closed' });
  match.onMessage({ t: 'presume', st: 'now', n: 9, players: [], left: 5000, rk: 'k2' });
  expect(match).toMatchObject({ st: 'now', n: 9, left: 5, rk: 'k2', lost: false, snaps: [], rtEv: [['f', 2]] });
  expect(match.take()).toMatchObject([
    { type: 'ev', seat: 1, a: 'throw', r: 3, st: 'thrown' },
    { type: 'load', st: 'now' },
  ]);
  match.onMessage({ t: 'resume-fail' });
  expect(match.result).toMatchObject({ why: 'lost' });
  // Checked separately, because `toMatchObject` would not notice an extra `winner`.
  expect(match.result?.winner).toBeUndefined();
});
