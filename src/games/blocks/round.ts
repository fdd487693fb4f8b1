// The state of a round, shared by the moves and the picture. Every `at` is the `E.clock` at which an animation began.

import type { Kind, Piece, Well } from './rules.ts';

/** Seconds in which full rows burst before the stack collapses. */
export const CLEAR_TIME = 0.28;

export interface Round {
  well: Well;
  readonly bag: Kind[];
  /** The three kinds to come, the first of them next. */
  next: readonly Kind[];
  /** The falling piece; null while rows are cleared and after the end. */
  piece: Piece | null;
  /** Pieces that have entered, which is also the number of the falling one. */
  pieces: number;
  lines: number;
  readonly start: number;
  level: number;
  /** Seconds since the piece last fell a row. */
  grav: number;
  /** Seconds that the piece has lain on the ground, and how often a move has restarted that count. */
  lock: number;
  resets: number;
  /** The `E.clock` at which a piece last locked without a hard drop. */
  selfLockedAt: number;
  /** The full rows, and the seconds until they are removed. */
  clearing: { readonly rows: readonly number[]; left: number } | null;
  /** The last piece that locked, and the rows that it fell in a hard drop. */
  landed: { readonly piece: Piece; readonly id: number; readonly fell: number; readonly at: number } | null;
  over: boolean;
}
