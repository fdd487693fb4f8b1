// Generates circuit puzzles. Every device and the server make the daily puzzle from its seed, so the order in which random
// numbers are drawn must never change.

import { type Rng, randInt, rng } from '../../base/seed.ts';
import type { Level } from '../../base/terms.ts';
import { knownLevel, spareOf } from '../../kits/puzzle/bank.ts';
import { BANK } from './bank.ts';
import { type Board, degree, hubOf, isSolved, type Masks, neighbour, opposite, rotN, SIDES, turnsTo } from './rules.ts';
import { solveLogic } from './solve.ts';

interface LevelRow {
  readonly w: number;
  readonly h: number;
  /** The highest rule that the puzzle must need. */
  readonly rule: number;
}
export const LEVELS: Readonly<Record<Level, LevelRow>> = {
  easy: { w: 5, h: 5, rule: 2 },
  normal: { w: 7, h: 7, rule: 3 },
  hard: { w: 9, h: 9, rule: 4 },
};
const ATTEMPTS = 2000;
/** A tile with four lines could not be turned. */
const MAX_DEGREE = 3;
const SCRAMBLE = { tries: 50, minShareTurned: 0.6 };

export interface CircuitData extends Board {
  readonly solution: Masks;
  readonly rule: number;
  /** The fewest clockwise turns that solve the puzzle. */
  readonly par: number;
  /** The attempt that succeeded; -1 for a puzzle of the bank. */
  readonly attempt: number;
  readonly bank?: true;
}

/** Returns a puzzle with a single solution that needs exactly the level's rule. */
export function generate(seed: number, levelId: string, { attempts = ATTEMPTS } = {}): CircuitData {
  const level = knownLevel(levelId);
  const row = LEVELS[level];
  const { w, h } = row;
  const rnd = rng(seed);
  for (let attempt = 0; attempt < attempts; attempt++) {
    const solution = growTree(rnd, row);
    if (solution.includes(0)) continue;
    const { solved, rule } = solveLogic({ w, h, masks: solution }, row.rule);
    if (!solved) continue;
    // Before the test of the rule: a puzzle that is too easy draws its scramble too.
    const masks = scrambled(rnd, row, solution);
    if (rule === row.rule) return { w, h, masks, solution, rule, par: parOf(masks, solution), attempt };
  }
  return fromBank(seed, level);
}

const parOf = (masks: Masks, solution: Masks): number => masks.reduce((sum, m, i) => sum + turnsTo(m, solution[i]), 0);

/** Grows a random tree from the power source. A tile that it cannot reach keeps the mask 0. */
function growTree(rnd: Rng, { w, h }: LevelRow): Masks {
  const masks = Array<number>(w * h).fill(0);
  const sidesOf = (tile: number) => SIDES.map((side) => ({ tile, side }));
  const frontier = sidesOf(hubOf(w, h));
  let size = 1;
  while (frontier.length && size < masks.length) {
    const [{ tile, side }] = frontier.splice(randInt(rnd, frontier.length), 1);
    const next = neighbour(w, h, tile, side);
    if (next < 0 || masks[next] || degree(masks[tile]) === MAX_DEGREE) continue;
    masks[tile] |= side;
    masks[next] = opposite(side);
    frontier.push(...sidesOf(next));
    size++;
  }
  return masks;
}

function scrambled(rnd: Rng, { w, h }: LevelRow, solution: Masks): Masks {
  for (let tries = 1; ; tries++) {
    const masks = solution.map((m) => rotN(m, randInt(rnd, 4)));
    const turned = masks.filter((m, i) => m !== solution[i]).length;
    const isMixed = turned >= SCRAMBLE.minShareTurned * masks.length && !isSolved(w, h, masks);
    if (isMixed || tries === SCRAMBLE.tries) return masks;
  }
}

function fromBank(seed: number, level: Level): CircuitData {
  const { w, h, rule: maxRule } = LEVELS[level];
  const { start, sol } = spareOf(BANK, level, seed);
  const [masks, solution] = [start, sol].map((text) => Array.from(text, (digit) => Number.parseInt(digit, 16)));
  const { rule } = solveLogic({ w, h, masks }, maxRule);
  return { w, h, masks, solution, rule, par: parOf(masks, solution), attempt: -1, bank: true };
}
