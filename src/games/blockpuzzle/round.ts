// The state of a round, shared by the hooks and the picture. Every `at` is the `E.clock` at which an animation began.

import type { Point } from '../../base/geometry.ts';
import type { Board, Piece } from './rules.ts';

export interface Drag {
  /** The pointer that owns the drag. */
  readonly id: number;
  readonly slot: number;
  readonly piece: Piece;
  pointer: Point;
  readonly at: number;
}

export interface Round {
  board: Board;
  /** A slot is empty once its piece is placed. */
  tray: (Piece | null)[];
  dealtAt: number;
  drag: Drag | null;
  /** The last drag that placed nothing: its piece flies back to the tray. */
  returning: Drag | null;
  placed: number;
  lines: number;
  /** Placements in a row that cleared a line, and the longest such run. */
  streak: number;
  best: number;
  /** The squares of the last piece placed. */
  landed: { readonly squares: readonly number[]; readonly at: number } | null;
  /** The lines cleared last, and the board as it was with them. */
  clearFx: { readonly squares: ReadonlySet<number>; readonly board: Board; readonly at: number } | null;
  overAt: number | null;
}
