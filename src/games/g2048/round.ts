// The state of a round, shared by the hooks and the picture. Every `at` is the `E.clock` at which an animation began.

import type { Direction, Point } from '../../base/geometry.ts';
import type { Board, Move } from './rules.ts';

/** What the picture animates of the last move. The board itself has changed already. */
export interface LastMove extends Pick<Move, 'travels' | 'merged'> {
  /** The cells of new tiles. */
  readonly born: readonly number[];
  readonly at: number;
}

export interface Round {
  /** Cells per side. */
  readonly n: number;
  readonly target: number;
  board: Board;
  moves: number;
  /** The target has been reached; play goes on. */
  won: boolean;
  /** Where the primary pointer went down; null once that touch has made its move. */
  swipeFrom: Point | null;
  last: LastMove;
  /** The last push that moved nothing. */
  refused: { readonly direction: Direction; readonly at: number } | null;
  overAt: number | null;
}
