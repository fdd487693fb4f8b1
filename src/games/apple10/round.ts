// The state of a round, shared by the hooks and the picture.

import type { Board, Rect } from './rules.ts';

/** A rectangle being dragged, between two cells. */
interface Drag {
  /** The pointer that owns the drag. */
  readonly id: number;
  readonly from: number;
  to: number;
}
/** A rectangle that was released without adding up to ten. */
export interface Miss {
  readonly rect: Rect;
  readonly at: number;
}
/** The animation of one cleared apple. */
export interface Pop {
  readonly cell: number;
  /** The apple's digit; 0 during the practice, where the apple stays. */
  readonly digit: number;
  readonly at: number;
}
/** Seconds that a `Pop` lasts. */
export const POP = 0.3;

export interface Round {
  board: Board;
  /** Seconds of the whole round, and those left. */
  readonly time: number;
  left: number;
  /** Seconds of practice so far; null once the clock runs. */
  practice: number | null;
  drag: Drag | null;
  /** Rectangles cleared so far. */
  groups: number;
  hint: Rect | null;
  /** Seconds of play before the first clear. */
  wait: number;
  pops: readonly Pop[];
  miss: Miss | null;
}
