import { pick, randi, shuffle } from '../../base/util.ts';
import type { PerLevel } from '../../engine/levels.ts';

/** Seconds of a round, and the seconds that a wrong answer costs. */
export const TIME = 60;
export const PENALTY = 3;
const CHOICES = 4;

export interface Problem {
  readonly text: string;
  /** A whole number, never negative. */
  readonly answer: number;
}
type Kind = () => Problem;

const plus = (a: number, b: number): Problem => ({ text: `${a} + ${b}`, answer: a + b });
const minus = (a: number, b: number): Problem => ({ text: `${a} − ${b}`, answer: a - b });
const times = (a: number, b: number): Problem => ({ text: `${a} × ${b}`, answer: a * b });
const plusOrMinus = (a: number, b: number): Problem =>
  Math.random() < 0.5 ? plus(a, b) : minus(Math.max(a, b), Math.min(a, b));

const add1: Kind = () => plus(randi(1, 9), randi(1, 9));
const add2: Kind = () => plusOrMinus(randi(12, 89), randi(11, 59));
const mul: Kind = () => times(randi(2, 9), randi(2, 9));
const mul2: Kind = () => times(randi(11, 19), randi(3, 9));
const mul3: Kind = () => times(randi(21, 49), randi(3, 9));

function addsub(): Problem {
  const a = randi(5, 20);
  return plusOrMinus(a, randi(1, a));
}
function div(): Problem {
  const [divisor, answer] = [randi(3, 12), randi(3, 12)];
  return { text: `${divisor * answer} ÷ ${divisor}`, answer };
}
function mix(): Problem {
  const [{ text, answer }, added] = [mul(), randi(1, 20)];
  return { text: `${text} + ${added}`, answer: answer + added };
}
function mix2(): Problem {
  const { text, answer } = times(randi(3, 12), randi(3, 9));
  const taken = randi(1, answer - 1);
  return { text: `${text} − ${taken}`, answer: answer - taken };
}

/** The kind of problem of each early stage. */
const STAGES: readonly Kind[] = [add1, addsub, mul, add2];

export interface Pace {
  /** The first stage and the highest. */
  readonly start: number;
  readonly top: number;
  /** Right answers per stage. */
  readonly per: number;
  /** The kinds that all later stages draw from. */
  readonly mixed: readonly Kind[];
}
const MIXED = [mul2, add2, div, mix];
export const LV: PerLevel<Pace> = {
  easy: { start: 0, top: 2, per: 6, mixed: MIXED },
  normal: { start: 0, top: 99, per: 5, mixed: MIXED },
  hard: { start: 3, top: 99, per: 4, mixed: [mul2, mul3, div, mix, mix2] },
};

export const stageOf = ({ start, top, per }: Pace, correct: number): number =>
  Math.min(top, start + Math.floor(correct / per));

export const problemOf = ({ mixed }: Pace, stage: number): Problem => (STAGES[stage] ?? pick(mixed))();

/** The answer and three near misses, in random order. */
export function choicesFor(answer: number): number[] {
  const reversed = Number([...String(answer)].reverse().join(''));
  const misses = [...[1, -1, 2, -2, 10, -10, 3].map((off) => answer + off), reversed];
  const distinct = new Set([answer, ...shuffle(misses).filter((miss) => miss >= 0)]);
  return shuffle([...distinct].slice(0, CHOICES));
}

/** The points of a right answer that is the `streak`th in a row. */
export const pointsFor = (streak: number): number => 10 + 2 * Math.min(streak - 1, 10);
