// One turn, in every mode: it starts with the dice, goes on step by step, and ends the round with the last checker.

import { withEun, withI } from '../../base/korean.ts';
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { net } from '../../kits/turn/net.ts';
import { endBoard, endTitle } from '../../kits/turn/screen.ts';
import about from './about.ts';
import { trayCentre } from './layout.ts';
import { isHuman, landsAt, nameOf, type Round } from './round.ts';
import {
  bgApply,
  bgDiceLeft,
  bgLegal,
  bgWinKind,
  CHECKERS,
  type Dice,
  type Side,
  type Step,
  seatOf,
  withoutDie,
} from './rules.ts';

export const BAR_FIRST = '바에 있는 말부터 들여보내야 해요';
const WIN_KINDS = { 1: '일반 승', 2: '개먼(2배 승)', 3: '백개먼(3배 승)' } as const;
/** Seconds between two steps of the AI or the online opponent. */
const STEP_SEC = 0.32;

/** Gives a side its dice. The caller sets the phase. */
export function giveDice(round: Round, turn: Side, dice: Dice): void {
  const { b, hits } = round;
  const left = bgDiceLeft(dice);
  patch(round, { turn, dice, left, legal: bgLegal(b, turn, left, true), start: { b, hits }, seq: [], sel: null });
}

export function startTurn(round: Round, side: Side, dice: Dice): void {
  giveDice(round, side, dice);
  if (!round.legal.length)
    patch(round, { phase: 'pass', t: 1.3, msg: `${withEun(nameOf(round, side))} 움직일 수 없어요` });
  else patch(round, { phase: isHuman(round, side) ? 'move' : 'ai', t: 0.5, msg: '' });
}

export function undo(round: Round): void {
  patch(round, { ...round.start, flights: [] });
  giveDice(round, round.turn, round.dice);
  E.sfx.move();
}

/** Makes a step of the side to move. The position changes at once; the checker flies when the one before has landed. */
export function doMove(round: Round, { from, to, d }: Step): void {
  const { b: before, turn: side } = round;
  const step = { from, to, d };
  const { b, hit } = bgApply(before, step, side);
  const left = withoutDie(round.left, d);
  if (!round.seq.length) round.flights = [];
  const flight = { ...step, hit, side, before, after: b, at: Math.max(E.clock, landsAt(round)) };
  patch(round, {
    b,
    left,
    legal: bgLegal(b, side, left, false),
    seq: [...round.seq, step],
    flights: [...round.flights, flight],
    sel: null,
  });
  if (round.msg === BAR_FIRST && !b.bar[side]) round.msg = '';
  if (hit) countHit(round);
  else E.sfx.drop();
  if (to === 'off') E.sfx.point();

  if (round.phase === 'move' && !round.legal.length) endOwnTurn(round);
  if (b.off[side] === CHECKERS) finish(round, side);
}

/** Shows the next queued step. Returns false if there is none. */
export function showQueuedStep(round: Round): boolean {
  const step = round.aiQueue.shift();
  if (!step) return false;
  round.t = STEP_SEC;
  doMove(round, step);
  return true;
}

/** Ends the turn of a person at this device. Online it is sent at once, so it can no longer be undone. */
export function endOwnTurn(round: Round): void {
  net()?.move({ seq: round.seq });
  patch(round, net() ? { phase: 'wait', t: 0 } : { phase: 'end', t: 0.6 });
}

function countHit(round: Round): void {
  const { hits, turn } = round;
  round.hits = { ...hits, [turn]: hits[turn] + 1 };
  E.sfx.hit();
  E.shake(4);
  E.banner(`${withI(nameOf(round, turn))} 말을 잡았어요!`, 'bolt', 900);
}

function finish(round: Round, winner: Side): void {
  const { b, side, hits } = round;
  const kind = WIN_KINDS[bgWinKind(b, winner)];
  const title = endTitle(seatOf(winner), seatOf(side), about.seatNames);
  patch(round, { phase: 'over', msg: `${E.p2 ? `${nameOf(round, winner)} 승리` : title} · ${kind}` });
  if (isHuman(round, winner)) E.burst(...trayCentre(winner), '#FFD873', 40, 320);
  endBoard(seatOf(side), seatOf(winner), {
    title,
    delay: 1.4,
    rows: [
      ['승리 유형', kind],
      ['잡은 말', `${hits[side]}개`],
    ],
  });
}
