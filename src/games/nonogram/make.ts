// Makes nonograms: the daily puzzle from a drawing, a practice puzzle from a seed.

import { type Rng, rng } from '../../base/seed.ts';
import type { Level } from '../../base/terms.ts';
import { knownLevel, spareOf } from '../../kits/puzzle/bank.ts';
import { type Drawing, PICTURES } from './drawings.ts';
import { type Board, type Clues, cluesOf } from './rules.ts';
import { solveLines } from './solve.ts';

/** The side of the square board. */
export const LEVELS: Readonly<Record<Level, number>> = { easy: 5, normal: 10, hard: 15 };

const ATTEMPTS = 500;
const FILL_CHANCE = 0.58;
const MIRROR_CHANCE = 0.6;
/** The share of filled cells that a pattern may have. */
const DENSITY = { min: 0.35, max: 0.75 };

interface Picture {
  /** Empty for a generated pattern. */
  readonly name: string;
  readonly w: number;
  readonly h: number;
  readonly sol: Board;
}

export interface NonogramData extends Picture {
  readonly clues: Clues;
  /** Of a practice puzzle: the attempt that succeeded, or -1 when a drawing stands in. */
  readonly attempt?: number;
  readonly bank?: true;
}

function parse({ name, art }: Drawing): Picture {
  const rows = art.trim().split(/\s+/);
  return { name, w: rows[0].length, h: rows.length, sol: Array.from(rows.join(''), (cell) => Number(cell === '#')) };
}

const withClues = (picture: Picture): NonogramData => ({
  ...picture,
  clues: cluesOf(picture.sol, picture.w, picture.h),
});

export const picturesOf = (level: Level): Picture[] => PICTURES[level].map(parse);

/** The pictures come in list order, one a day. `day` may be negative. */
export function dailyPicture(level: Level, day: number): NonogramData {
  const pictures = picturesOf(level);
  const count = pictures.length;
  return withClues(pictures[((day % count) + count) % count]);
}

/** Returns a random pattern that can be solved line by line. */
export function randomPuzzle(seed: number, levelId: string, { attempts = ATTEMPTS } = {}): NonogramData {
  const level = knownLevel(levelId);
  const n = LEVELS[level];
  const rnd = rng(seed);
  for (let attempt = 0; attempt < attempts; attempt++) {
    const sol = randomPattern(rnd, n);
    const density = sol.filter(Boolean).length / sol.length;
    if (density < DENSITY.min || density > DENSITY.max) continue;
    const puzzle = withClues({ name: '', w: n, h: n, sol });
    if (solveLines(n, n, puzzle.clues).solved) return { ...puzzle, attempt };
  }
  return { ...withClues(parse(spareOf(PICTURES, level, seed))), attempt: -1, bank: true };
}

function randomPattern(rnd: Rng, n: number): Board {
  const noise = Array.from({ length: n * n }, () => Number(rnd() < FILL_CHANCE));
  const pattern = smoothed(noise, n);
  return rnd() < MIRROR_CHANCE ? mirrored(pattern, n) : pattern;
}

/** Fills cells with three or four filled neighbours, and clears those with none. */
function smoothed(pattern: Board, n: number): Board {
  const at = (x: number, y: number) => (x >= 0 && x < n && y >= 0 && y < n ? pattern[y * n + x] : 0);
  return pattern.map((cell, i) => {
    const [x, y] = [i % n, Math.floor(i / n)];
    const around = at(x - 1, y) + at(x + 1, y) + at(x, y - 1) + at(x, y + 1);
    if (around >= 3) return 1;
    return around === 0 ? 0 : cell;
  });
}

/** Copies the left half onto the right half. */
const mirrored = (pattern: Board, n: number): Board =>
  pattern.map((_, i) => {
    const x = i % n;
    return pattern[i - x + Math.min(x, n - 1 - x)];
  });
