import type { Rng } from '../../base/seed.ts';
import type { Seat } from '../../base/terms.ts';
import { patch } from '../../base/util.ts';
import { otherSeat, type TurnState, turnRules } from '../../kits/turn/rules.ts';

// Backgammon without a doubling cube. White moves from point 23 down to point 0, black the other way. A move of the
// match is a whole turn, and the rules roll the dice for the next one.

export type Side = typeof WHITE | typeof BLACK;
export type Dice = readonly number[];
export interface Position {
  /** Checkers on the 24 points: white's count as positive, black's as negative. */
  readonly p: number[];
  readonly bar: Record<Side, number>;
  readonly off: Record<Side, number>;
}
/** One checker moved by one die, `d`. */
export interface Step {
  readonly from: number | 'bar';
  readonly to: number | 'off';
  readonly d: number;
}
export interface PlayedStep extends Step {
  /** It sent a lone opposing checker to the bar. */
  readonly hit: boolean;
}
export interface BgMove {
  readonly seq: readonly Step[];
}
export interface BgState extends TurnState {
  b: Position;
  dice: Dice;
  /** The die values to play in this turn: four for a double. */
  left: Dice;
  /** The first roll, by seat. */
  readonly opening: Dice;
  last: { readonly seat: Seat; readonly seq: readonly PlayedStep[] } | null;
  /** The rolls since the last turn that allowed no move, oldest first. */
  skipped?: { readonly seat: Seat; readonly dice: Dice }[];
}

export const WHITE = 1;
export const BLACK = -1;
export const POINTS = 24;
export const CHECKERS = 15;
/** Points in a side's home board. */
export const HOME = 6;
/** After so many blocked rolls in a row the turn stays with the last seat, which has to send an empty move. */
const MAX_BLOCKED_ROLLS = 40;

export const sideOf = (seat: Seat): Side => (seat === 0 ? WHITE : BLACK);
export const seatOf = (side: Side): Seat => (side === WHITE ? 0 : 1);
export const otherSide = (side: Side): Side => (side === WHITE ? BLACK : WHITE);

/** The pips that a side's checker on a point needs to bear off: 1 to 24. */
export const distance = (point: number, side: Side): number => (side === WHITE ? point + 1 : POINTS - point);
/** The inverse of `distance`. */
export const pointAway = (pips: number, side: Side): number => (side === WHITE ? pips - 1 : POINTS - pips);
export const BAR_DISTANCE = POINTS + 1;

export const bgStart = (): Position => ({
  p: [-2, 0, 0, 0, 0, 5, 0, 3, 0, 0, 0, -5, 5, 0, 0, 0, -3, 0, -5, 0, 0, 0, 0, 2],
  bar: { [WHITE]: 0, [BLACK]: 0 },
  off: { [WHITE]: 0, [BLACK]: 0 },
});

const bgClone = ({ p, bar, off }: Position): Position => ({ p: [...p], bar: { ...bar }, off: { ...off } });

export const bgKey = ({ p, bar, off }: Position): string =>
  `${p}|${bar[WHITE]},${bar[BLACK]}|${off[WHITE]},${off[BLACK]}`;

/** The distance of the side's rearmost checker; 0 when all are borne off. */
export function rearmost({ p, bar }: Position, side: Side): number {
  if (bar[side]) return BAR_DISTANCE;
  let pips = POINTS;
  while (pips > 0 && p[pointAway(pips, side)] * side <= 0) pips--;
  return pips;
}

const bgHomeAll = (b: Position, side: Side): boolean => rearmost(b, side) <= HOME;

/** The steps that one die allows, whatever the other dice could do. */
function bgSingles(b: Position, side: Side, d: number): Step[] {
  const isOpen = (point: number) => b.p[point] * side > -2;
  if (b.bar[side]) {
    const to = pointAway(BAR_DISTANCE - d, side);
    return isOpen(to) ? [{ from: 'bar', to, d }] : [];
  }
  const steps: Step[] = [];
  for (let from = 0; from < POINTS; from++) {
    if (b.p[from] * side <= 0) continue;
    const [pips, to] = [distance(from, side), from - side * d];
    if (pips > d) {
      if (isOpen(to)) steps.push({ from, to, d });
    } else if (bgHomeAll(b, side) && (pips === d || pips === rearmost(b, side))) steps.push({ from, to: 'off', d });
  }
  return steps;
}

/** Returns the position after a step, which is not checked. */
export function bgApply(before: Position, { from, to }: Step, side: Side): { b: Position; hit: boolean } {
  const b = bgClone(before);
  const hit = to !== 'off' && b.p[to] === -side;
  if (from === 'bar') b.bar[side]--;
  else b.p[from] -= side;
  if (to === 'off') b.off[side]++;
  else b.p[to] = hit ? side : b.p[to] + side;
  if (hit) b.bar[otherSide(side)]++;
  return { b, hit };
}

export const bgDiceLeft = ([first, second]: Dice): Dice => (first === second ? Array(4).fill(first) : [first, second]);

export const withoutDie = (dice: Dice, d: number): Dice => dice.toSpliced(dice.indexOf(d), 1);

/** The most dice that can be played one after another. `known` holds the answers found so far. */
function bgMaxUse(b: Position, side: Side, dice: Dice, known: Map<string, number>): number {
  if (!dice.length) return 0;
  const key = `${bgKey(b)}#${dice}`;
  let most = known.get(key);
  if (most !== undefined) return most;
  most = 0;
  for (const step of allSingles(b, side, dice)) {
    most = Math.max(most, 1 + bgMaxUse(bgApply(b, step, side).b, side, withoutDie(dice, step.d), known));
    if (most === dice.length) break;
  }
  known.set(key, most);
  return most;
}

const allSingles = (b: Position, side: Side, dice: Dice): Step[] =>
  [...new Set(dice)].flatMap((d) => bgSingles(b, side, d));

/**
 * The steps that may be played now. As many dice as possible must be used; and if only one of the two can, it must be the
 * larger. `first`: no step has been made in this turn yet.
 */
export function bgLegal(b: Position, side: Side, dice: Dice, first: boolean): Step[] {
  const known = new Map<string, number>();
  const need = bgMaxUse(b, side, dice, known);
  const steps = allSingles(b, side, dice).filter(
    (step) => 1 + bgMaxUse(bgApply(b, step, side).b, side, withoutDie(dice, step.d), known) === need,
  );
  if (!first || need !== 1) return steps;
  const largest = Math.max(...steps.map(({ d }) => d));
  return steps.filter(({ d }) => d === largest);
}

/** 1: a single game, 2: a gammon, 3: a backgammon. */
export function bgWinKind(b: Position, winner: Side): 1 | 2 | 3 {
  const loser = otherSide(winner);
  if (b.off[loser]) return 1;
  return rearmost(b, loser) > POINTS - HOME ? 3 : 2;
}

export const rollDice = (rnd: Rng = Math.random): Dice => [1 + Math.floor(6 * rnd()), 1 + Math.floor(6 * rnd())];

/** Plays a whole turn on a copy. Returns null if a step is illegal or a playable die is left. */
function playOut({ b, left }: BgState, side: Side, sent: readonly (Partial<Step> | null)[]) {
  const seq: PlayedStep[] = [];
  while (b.off[side] < CHECKERS) {
    const legal = bgLegal(b, side, left, !seq.length);
    if (seq.length === sent.length) return legal.length ? null : { b, seq };
    const wanted = sent[seq.length];
    const step = legal.find(({ from, to, d }) => from === wanted?.from && to === wanted.to && d === wanted.d);
    if (!step) return null;
    const after = bgApply(b, step, side);
    seq.push({ ...step, hit: after.hit });
    [b, left] = [after.b, withoutDie(left, step.d)];
  }
  return { b, seq };
}

/** Rolls for the seats in turn until one can move. */
function rollNextTurn(state: BgState, rnd?: Rng): void {
  state.skipped = [];
  while (state.skipped.length < MAX_BLOCKED_ROLLS) {
    const dice = rollDice(rnd);
    patch(state, { turn: otherSeat(state.turn), dice, left: bgDiceLeft(dice) });
    if (bgLegal(state.b, sideOf(state.turn), state.left, true).length) return;
    state.skipped.push({ seat: state.turn, dice });
  }
}

export const backgammon = turnRules<BgState>({
  time: 60,
  init(_opt, rnd) {
    let opening = rollDice(rnd);
    while (opening[0] === opening[1]) opening = rollDice(rnd);
    const turn = opening[0] > opening[1] ? 0 : 1;
    return { b: bgStart(), turn, dice: [...opening], left: [...opening], opening, moves: 0, last: null, over: null };
  },
  play(state, seat, m, rnd) {
    const side = sideOf(seat);
    const sent = (m as { seq?: unknown } | null)?.seq;
    const played = Array.isArray(sent) && playOut(state, side, sent);
    if (!played) return false;
    const { b, seq } = played;
    patch(state, { b, moves: state.moves + 1, last: { seat, seq } });
    if (b.off[side] === CHECKERS) state.over = { winner: seat, why: 'off', kind: bgWinKind(b, side) };
    else rollNextTurn(state, rnd);
    return true;
  },
});
