/*
 * Holds the client's copy of one match by turns in a single object that the caller reads. Actions
 * such as `move` only send a message and set flags; the position itself changes when `onMessage`
 * takes in what the server sends. Each change of position is also queued in `evs`, which `take`
 * empties. A move stays in `unconfirmed` while `waiting` is set, so that it can go out again after
 * a lost connection.
 */
import { LOST, type LostEnd, type TurnMatch, type Writable } from './match.ts';
import { Net } from './net.ts';
import { sendTimes } from './send-times.ts';
import type { Clock, MatchEnd, NetMessage, TurnStart } from './wire.ts';

/**
 * The client's side of a 1:1 match by turns: the server's position, the move clock and a queue of events. `code`: of the
 * room in which the players met.
 */
export function createTurnMatch(start: TurnStart, code?: string): TurnMatch {
  const sentAt = sendTimes();
  let deadline = 0;
  /** The mover's remaining ms while the server has stopped the clock. */
  let frozen: number | null = null;
  /** The player's move that the server has not confirmed yet. */
  let unconfirmed: unknown;

  // `deadline` is a moment by `performance.now()`. With `left` 30000, `at` 5000 and a smallest
  // offset of 200, it is 35200. A message without `left` changes nothing.
  function clock({ left, paused, at }: Clock): void {
    if (typeof left !== 'number') return;
    frozen = paused ? left : null;
    deadline = sentAt(at) + left;
  }

  const match: Writable<TurnMatch> = {
    kind: 'turn',
    game: start.game,
    code,
    you: start.you,
    opp: start.opp,
    stake: start.stake ?? 0,
    opt: start.opt ?? {},
    ai: start.ai ?? null,
    time: start.time,
    rk: start.rk,
    id: start.rk,
    st: start.st,
    turn: start.turn,
    n: start.st.moves,
    evs: [],
    waiting: false,
    oppWait: 0,
    drawOffer: false,
    drawDeclined: null,
    drawSent: false,
    result: null,
    lost: false,
    localEnd: null,
    _ended: false,

    // In seconds. `??` lets a clock stopped at 0 stay at 0 instead of falling through to the
    // deadline.
    get left() {
      return (frozen ?? Math.max(0, deadline - performance.now())) / 1000;
    },
    get myTurn() {
      return !match.result && match.turn === match.you && !match.waiting;
    },
    // `waiting` turns `myTurn` false at once, so a second call before the server's reply returns
    // false and sends nothing.
    move(m) {
      if (!match.myTurn) return false;
      match.waiting = true;
      unconfirmed = m;
      sendMove();
      return true;
    },
    resign: () => Net.send({ t: 'resign' }),
    offerDraw() {
      if (match.drawSent) return;
      match.drawSent = true;
      Net.send({ t: 'draw' });
    },
    // Accepting sends the same message as offering. A refusal stays local: it notes the move
    // count, and further offers at that count are ignored.
    answerDraw(accept) {
      match.drawOffer = false;
      if (accept) match.offerDraw();
      else match.drawDeclined = match.n;
    },
    leave: () => Net.send({ t: 'leave' }),
    take: () => match.evs.splice(0),

    onMessage(msg) {
      switch (msg.t) {
        case 'mv':
          match.st = msg.st;
          match.turn = msg.turn;
          match.n = msg.n;
          clock(msg);
          if (msg.seat === match.you) match.waiting = false;
          match.drawOffer = match.drawSent = false;
          match.evs.push({ type: 'mv', seat: msg.seat, m: msg.m, st: msg.st });
          break;
        case 'resume':
          match.lost = false;
          match.rk = msg.rk ?? match.rk;
          if (match.drawSent && msg.st.moves === match.n) Net.send({ t: 'draw' }); // it may have been lost on the way
          // An equal count means the server never got the move: with 12 on both sides it is sent
          // again as `n` 12 and `waiting` stays set. At 13 the server's position is loaded
          // instead.
          if (match.waiting && msg.st.moves === match.n) {
            clock(msg);
            sendMove(); // the move was lost on the way
          } else load(msg);
          break;
        case 'sync':
          load(msg);
          break;
        case 'end':
          if (msg.st) {
            match.st = msg.st;
            match.evs.push(msg.late ? { type: 'load', st: msg.st, bad: false } : { type: 'end', st: msg.st });
          }
          finish(msg);
          break;
        case 'resume-fail':
          finish(LOST);
          break;
        case 'drawoffer':
          match.drawOffer = !match.drawSent && match.drawDeclined !== match.n;
          break;
        case 'oppwait':
          // A moment by `performance.now()` in ms, not a duration; 0 means that nobody is awaited.
          match.oppWait = sentAt(msg.at) + msg.sec * 1000;
          clock(msg);
          break;
        case 'oppback':
          match.oppWait = 0;
          clock(msg);
          break;
        case 'closed':
          match.lost = !match.result;
      }
    },
  };

  const sendMove = () => Net.send({ t: 'mv', m: unconfirmed, n: match.n });

  function load(msg: Extract<NetMessage, { t: 'sync' | 'resume' }>): void {
    // Must run before `n` is overwritten below, as a draw offer holds only for the move count at
    // which it was made.
    if (msg.st.moves !== match.n) match.drawOffer = match.drawSent = false;
    match.st = msg.st;
    match.turn = msg.turn;
    match.n = msg.st.moves;
    match.waiting = false;
    clock(msg);
    match.evs.push({ type: 'load', st: msg.st, bad: msg.bad ?? false });
  }

  function finish(result: MatchEnd | LostEnd): void {
    match.result = result;
    match.waiting = false;
    match.lost = false;
    match.oppWait = 0;
    frozen = null;
  }

  clock(start);
  return match;
}
