import { type Rng, rng, shuffled } from '../../base/seed.ts';
import type { Level } from '../../base/terms.ts';
import { knownLevel, spareOf } from '../../kits/puzzle/bank.ts';
import { BANK } from './bank.ts';
import { ALL, type Board, CELLS, digitsOf, PEERS } from './board.ts';
import { type Stage, solveLogic } from './solve.ts';

// Generates sudokus. Every device and the server make the daily puzzle from its seed, so the order in which random numbers
// are drawn must never change.

interface LevelRow {
  /** The hardest stage of techniques that the puzzle must need. */
  readonly tech: Stage;
  readonly minClues: number;
}
export const LEVELS: Readonly<Record<Level, LevelRow>> = {
  easy: { tech: 1, minClues: 36 },
  normal: { tech: 2, minClues: 28 },
  hard: { tech: 3, minClues: 22 },
};
const ATTEMPTS = 400;

export interface SudokuData {
  readonly puzzle: Board;
  readonly solution: Board;
  readonly level: Stage;
  readonly clues: number;
  /** The attempt that succeeded; -1 for a puzzle of the bank. */
  readonly attempt: number;
  readonly bank?: true;
}

/** Returns a puzzle with a single solution that human techniques find without guessing. */
export function generate(seed: number, levelId: string, attempts = ATTEMPTS): SudokuData {
  const row = LEVELS[knownLevel(levelId)];
  const rnd = rng(seed);
  for (let attempt = 0; attempt < attempts; attempt++) {
    const solution = fullGrid(rnd);
    const puzzle = thinned(solution, rnd, row);
    const { level } = solveLogic(puzzle, row.tech);
    if (level === row.tech) return { puzzle, solution, level, clues: cluesOf(puzzle), attempt };
  }
  return fromBank(seed, knownLevel(levelId));
}

const cluesOf = (puzzle: Board): number => puzzle.filter(Boolean).length;

function fullGrid(rnd: Rng): number[] {
  const grid = Array<number>(81).fill(0);
  fill(grid, 0, rnd);
  return grid;
}

function fill(grid: number[], i: number, rnd: Rng): boolean {
  if (i === 81) return true;
  const taken = PEERS[i].reduce((seen, other) => seen | (1 << grid[other]), 0);
  for (const d of shuffled(rnd, digitsOf(ALL & ~taken))) {
    grid[i] = d;
    if (fill(grid, i + 1, rnd)) return true;
  }
  grid[i] = 0;
  return false;
}

/** Empties cells in point-symmetric pairs, for as long as the puzzle stays solvable. */
function thinned(solution: Board, rnd: Rng, { tech, minClues }: LevelRow): number[] {
  const puzzle = [...solution];
  let clues = 81;
  for (const i of shuffled(rnd, CELLS.slice(0, 41))) {
    const pair = i === 40 ? [40] : [i, 80 - i];
    if (clues - pair.length < minClues) continue;
    for (const cell of pair) puzzle[cell] = 0;
    if (solveLogic(puzzle, tech).solved) clues -= pair.length;
    else for (const cell of pair) puzzle[cell] = solution[cell];
  }
  return puzzle;
}

function fromBank(seed: number, level: Level): SudokuData {
  const puzzle = Array.from(spareOf(BANK, level, seed), (cell) => Number(cell) || 0);
  const { grid, level: stage } = solveLogic(puzzle, LEVELS[level].tech);
  return { puzzle, solution: grid, level: stage, clues: cluesOf(puzzle), attempt: -1, bank: true };
}
