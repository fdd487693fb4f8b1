// The state of a round, shared by the hooks and the picture. Fields that end in "At" hold a value of `E.clock`.

import type { Board } from './rules.ts';

export interface Round {
  /** The current stage, from 1. */
  stage: number;
  board: Board;
  shownAt: number;
  /** Seconds on the clock. */
  left: number;
  /** Misses in the round. */
  wrong: number;
  /** The last miss on the current board. */
  miss: { readonly cell: number; readonly at: number } | null;
  /** Set when the time is up, to show where the odd cell was. */
  revealedAt: number | null;
}
