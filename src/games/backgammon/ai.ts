import type { LevelId } from '../../base/terms.ts';
import { pick, rand } from '../../base/util.ts';
import { lvPick } from '../../engine/levels.ts';
import {
  BAR_DISTANCE,
  BLACK,
  bgApply,
  bgKey,
  bgLegal,
  type Dice,
  distance,
  HOME,
  otherSide,
  type PlayedStep,
  POINTS,
  type Position,
  pointAway,
  rearmost,
  type Side,
  withoutDie,
} from './rules.ts';

// Values every position that the dice can reach in this turn, and looks no further. A blot is a lone checker; a point
// with two or more is made; a prime is a row of made points.

interface Weights {
  /** Per pip of lead in the race. */
  readonly pip: number;
  /** Per checker of difference on the bar. */
  readonly bar: number;
  /** Per made point, and extra for one in the home board. */
  readonly point: number;
  readonly home: number;
  /** Per blot, and per unit of its danger. */
  readonly blot: number;
  readonly expose: number;
  /** Times the square of the longest prime. */
  readonly prime: number;
}
/** A position at the end of a turn, and the steps that reach it. */
interface Final {
  readonly seq: readonly PlayedStep[];
  readonly b: Position;
}

/** `rand`: the chance of a random turn. `noise`: the most that is added to or taken from a position's value. */
const BG_LV = {
  easy: { rand: 0.35, noise: 12, W: { pip: 0.8, bar: 4, point: 2, home: 1, blot: 1, expose: 0.4, prime: 0.3 } },
  normal: { rand: 0.05, noise: 3, W: { pip: 1, bar: 7, point: 4, home: 2, blot: 3, expose: 1, prime: 0.8 } },
  hard: { rand: 0, noise: 0.5, W: { pip: 1, bar: 9, point: 5, home: 3, blot: 4, expose: 1.5, prime: 1.2 } },
};
/** The weights of every level once the sides have passed each other. */
const RACE = { pip: 1.4, off: 3 };
/** A checker that is hit in its home board loses more ground. */
const HOME_DANGER = 1.3;

/** The pips that a side needs to bear off all its checkers. */
export const bgPip = ({ p, bar }: Position, side: Side): number =>
  p.reduce((sum, count, point) => sum + Math.max(0, count * side) * distance(point, side), BAR_DISTANCE * bar[side]);

/** Every distinct position that a turn can end in, with the first order of steps found for it. */
export function bgFinals(start: Position, side: Side, dice: Dice): Final[] {
  const finals = new Map<string, Final>();
  const followed = new Set<string>();
  function walk(b: Position, left: Dice, seq: readonly PlayedStep[]): void {
    const legal = bgLegal(b, side, left, !seq.length);
    if (!legal.length && !finals.has(bgKey(b))) finals.set(bgKey(b), { seq, b });
    for (const step of legal) {
      const after = bgApply(b, step, side);
      const key = `${bgKey(after.b)}#${step.d}#${left}`;
      if (followed.has(key)) continue;
      followed.add(key);
      walk(after.b, withoutDie(left, step.d), [...seq, { ...step, hit: after.hit }]);
    }
  }
  walk(start, dice, []);
  return [...finals.values()];
}

/** How exposed the side's blot is: 2 for each opposing point that reaches it with one die, 1 with two, 2 for the bar. */
function danger({ p, bar }: Position, point: number, side: Side): number {
  let sum = bar[otherSide(side)] ? 2 : 0;
  for (let gap = 1; gap <= Math.min(12, distance(point, side) - 1); gap++) {
    if (p[point - side * gap] * side < 0) sum += gap <= 6 ? 2 : 1;
  }
  return sum;
}

function bgEval(b: Position, side: Side, W: Weights): number {
  const opponent = otherSide(side);
  const lead = bgPip(b, opponent) - bgPip(b, side);
  const inContact = rearmost(b, side) + rearmost(b, opponent) > BAR_DISTANCE;
  if (!inContact) return RACE.pip * lead + RACE.off * (b.off[side] - b.off[opponent]);

  let value = W.pip * lead + W.bar * (b.bar[opponent] - b.bar[side]);
  let [prime, longest] = [0, 0];
  for (let pips = 1; pips <= POINTS; pips++) {
    const point = pointAway(pips, side);
    const [count, atHome] = [b.p[point] * side, pips <= HOME];
    prime = count >= 2 ? prime + 1 : 0;
    longest = Math.max(longest, prime);
    if (count >= 2) value += W.point + (atHome ? W.home : 0);
    if (count === 1) value -= W.blot + danger(b, point, side) * W.expose * (atHome ? HOME_DANGER : 1);
  }
  return value + W.prime * longest ** 2;
}

/** Returns the steps of a whole turn; none if the dice allow no move. */
export function backgammonAi(b: Position, left: Dice, lv: LevelId, side: Side = BLACK): PlayedStep[] {
  const { rand: randomTurn, noise, W } = lvPick(BG_LV, lv);
  const finals = bgFinals(b, side, left);
  if (Math.random() < randomTurn) return [...pick(finals).seq];
  const values = finals.map((final) => bgEval(final.b, side, W) + rand(-noise, noise));
  return [...finals[values.indexOf(Math.max(...values))].seq];
}
