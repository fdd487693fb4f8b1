import { type Held, LOST, type LostEnd, type TurnEvent, type TurnMatch } from './match.ts';
import { Net } from './net.ts';
import type { MatchEnd, NetMessage, TurnPosition, TurnStart } from './wire.ts';

export function createTurnMatch(start: TurnStart): TurnMatch {
  let events: TurnEvent<TurnPosition, unknown>[] = [];
  let deadline = 0;
  /** What is left to the mover while the server has stopped the clock. */
  let frozen: number | null = null;
  /** The own move that waits to be confirmed. */
  let own: unknown;

  function clock(left: number | undefined, paused = false): void {
    if (left === undefined) return;
    frozen = paused ? left : null;
    deadline = performance.now() + left;
  }

  const match: Held<TurnMatch> = {
    kind: 'turn',
    game: start.game,
    you: start.you,
    opp: start.opp,
    stake: start.stake ?? 0,
    opt: start.opt ?? {},
    ai: start.ai ?? null,
    time: start.time,
    rk: start.rk,
    st: start.st,
    turn: start.turn,
    n: start.st.moves,
    waiting: false,
    oppWait: 0,
    drawOffer: false,
    drawSent: false,
    result: null,
    lost: false,
    localEnd: null,
    _ended: false,

    get left() {
      return (frozen ?? Math.max(0, deadline - performance.now())) / 1000;
    },
    get myTurn() {
      return !match.result && match.turn === match.you && !match.waiting;
    },
    move(m) {
      if (!match.myTurn) return false;
      match.waiting = true;
      own = m;
      say();
      return true;
    },
    resign: () => Net.send({ t: 'resign' }),
    offerDraw() {
      if (match.drawSent) return;
      match.drawSent = true;
      Net.send({ t: 'draw' });
    },
    leave: () => Net.send({ t: 'leave' }),
    take() {
      const taken = events;
      events = [];
      return taken;
    },

    onMessage(msg) {
      switch (msg.t) {
        case 'mv':
          match.st = msg.st;
          match.turn = msg.turn;
          match.n = msg.n;
          clock(msg.left, msg.paused);
          if (msg.seat === match.you) match.waiting = false;
          match.drawOffer = match.drawSent = false;
          events.push({ type: 'mv', seat: msg.seat, m: msg.m, st: msg.st });
          break;
        case 'resume':
          match.lost = false;
          match.rk = msg.rk ?? match.rk;
          if (match.waiting && msg.st.moves === match.n) {
            clock(msg.left, msg.paused);
            say(); // the move was lost on the way
          } else load(msg);
          break;
        case 'sync':
          load(msg);
          break;
        case 'end':
          if (msg.st) {
            match.st = msg.st;
            events.push(msg.late ? { type: 'load', st: msg.st, bad: false } : { type: 'end', st: msg.st });
          }
          over(msg);
          break;
        case 'resume-fail':
          over(LOST);
          break;
        case 'drawoffer':
          match.drawOffer = true;
          break;
        case 'oppwait':
          match.oppWait = performance.now() + msg.sec * 1000;
          clock(msg.left, msg.paused);
          break;
        case 'oppback':
          match.oppWait = 0;
          clock(msg.left);
          break;
        case 'closed':
          match.lost = !match.result;
      }
    },
  };

  const say = () => Net.send({ t: 'mv', m: own, n: match.n });

  function load(msg: Extract<NetMessage, { t: 'sync' | 'resume' }>): void {
    match.st = msg.st;
    match.turn = msg.turn;
    match.n = msg.st.moves;
    match.waiting = false;
    clock(msg.left, msg.paused);
    events.push({ type: 'load', st: msg.st, bad: msg.bad ?? false });
  }

  function over(result: MatchEnd | LostEnd): void {
    match.result = result;
    match.waiting = false;
    match.lost = false;
    match.oppWait = 0;
    frozen = null;
  }

  clock(start.left, start.paused);
  return match;
}
