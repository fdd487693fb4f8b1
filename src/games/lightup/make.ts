// Generates light-up puzzles. Every device and the server make the daily puzzle from its seed, so the order in which random
// numbers are drawn must never change.

import { type Rng, rng, shuffled } from '../../base/seed.ts';
import type { Level } from '../../base/terms.ts';
import { knownLevel } from '../../kits/puzzle/bank.ts';
import { BLANK, type Board, BULB, bulbsBeside, geometryOf, type Marks, numberedWalls, WALL, WHITE } from './rules.ts';
import { solveLogic } from './solve.ts';

interface LevelRow {
  readonly w: number;
  readonly h: number;
  /** The chance that a symmetric pair of cells becomes walls. */
  readonly walls: number;
  /** The highest rule that the solver may use, and the rule that the puzzle must need. */
  readonly rule: number;
  readonly need?: number;
}
export const LEVELS: Readonly<Record<Level, LevelRow>> = {
  easy: { w: 7, h: 7, walls: 0.22, rule: 2 },
  normal: { w: 9, h: 9, walls: 0.2, rule: 2 },
  hard: { w: 10, h: 10, walls: 0.19, rule: 3, need: 3 },
};
const ATTEMPTS = 600;
const MIN_WHITE_SHARE = 0.62;

export interface LightupData extends Board {
  readonly solution: Marks;
  /** The highest rule that the puzzle needs. */
  readonly level: number;
  readonly attempt: number;
}
interface Draft extends Board {
  readonly cells: number[];
}

/** When no attempt needs the level's rule, returns the first easier puzzle. Throws when there is none either. */
export function generate(seed: number, levelId: string, { attempts = ATTEMPTS } = {}): LightupData {
  const row = LEVELS[knownLevel(levelId)];
  const rnd = rng(seed);
  let spare: LightupData | undefined;
  for (let attempt = 0; attempt < attempts; attempt++) {
    const draft = randomWalls(rnd, row);
    const { whites, walls } = geometryOf(draft);
    if (whites.length < MIN_WHITE_SHARE * draft.cells.length) continue;
    const solution = randomBulbs(rnd, draft);
    for (const wall of walls) draft.cells[wall] = bulbsBeside(draft, wall, solution);
    if (!solveLogic(draft, row.rule).solved) continue;
    removeNumbers(rnd, draft, row.rule);
    const puzzle = { ...draft, solution, level: solveLogic(draft, row.rule).rule, attempt };
    if (puzzle.level >= (row.need ?? 0)) return puzzle;
    spare ??= puzzle;
  }
  if (spare) return spare;
  throw new Error('lightup: 문제를 만들지 못했어요');
}

/** The walls are point-symmetric about the centre. */
function randomWalls(rnd: Rng, { w, h, walls }: LevelRow): Draft {
  const cells = Array<number>(w * h).fill(WHITE);
  for (let i = 0, opposite = cells.length - 1; i <= opposite; i++, opposite--) {
    if (rnd() < walls) cells[i] = cells[opposite] = WALL;
  }
  return { w, h, cells };
}

/** Visits the white cells in random order and puts a bulb on each that is still dark. */
function randomBulbs(rnd: Rng, board: Board): Marks {
  const { whites, sees } = geometryOf(board);
  const bulbs = board.cells.map((): number => BLANK);
  for (const cell of shuffled(rnd, whites)) {
    if (!sees[cell].some((i) => bulbs[i])) bulbs[cell] = BULB;
  }
  return bulbs;
}

/** Removes numbers in symmetric pairs, for as long as the puzzle stays solvable. */
function removeNumbers(rnd: Rng, draft: Draft, rule: number): void {
  const { cells } = draft;
  for (const wall of shuffled(rnd, numberedWalls(draft))) {
    const opposite = cells.length - 1 - wall;
    if (wall > opposite) continue;
    const numbers = [cells[wall], cells[opposite]];
    cells[wall] = cells[opposite] = WALL;
    if (!solveLogic(draft, rule).solved) [cells[wall], cells[opposite]] = numbers;
  }
}
