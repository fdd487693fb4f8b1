import type { Level } from '../../base/terms.ts';
import { generate as sudoku } from '../../games/sudoku/make.ts';
import type { PuzzleKind, PuzzleRequest } from '../../kits/puzzle/seeds.ts';

/** Every logic puzzle has its maker here: the worker of the page and the server, which proves records, ask by name. */
export const MAKERS = { sudoku } as const satisfies Record<PuzzleKind, (seed: number, level: Level) => object>;

export const make = ({ kind, seed, level }: PuzzleRequest) => ({ puzzle: MAKERS[kind](seed, level) });
