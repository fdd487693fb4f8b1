import type { Level } from '../base/terms.ts';
import { generate as sudoku } from './sudoku/make.ts';

/** Every logic puzzle has its maker here: the worker of the page and the server, which proves records, ask by name. */
export const MAKERS = { sudoku } as const satisfies Record<string, (seed: number, level: Level) => object>;
export type PuzzleKind = keyof typeof MAKERS;

export interface PuzzleRequest {
  readonly kind: PuzzleKind;
  readonly seed: number;
  readonly level: Level;
}
export const make = ({ kind, seed, level }: PuzzleRequest) => ({ puzzle: MAKERS[kind](seed, level) });
