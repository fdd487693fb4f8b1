import type { Level } from '../../base/terms.ts';
import { generate as sudoku } from '../../games/sudoku/make.ts';
import type { PuzzleKind, PuzzleRequest } from '../../kits/puzzle/seeds.ts';

/** The generator of every logic puzzle, by kind. The page's worker uses them, and the server to verify records. */
export const MAKERS = {
  sudoku,
} as const satisfies Record<PuzzleKind, (seed: number, level: Level) => object>;

export const make = ({ kind, seed, level }: PuzzleRequest) => ({ puzzle: MAKERS[kind](seed, level) });
