// The state of a round, shared by the hooks and the picture. Every `at` is the `E.clock` at which an animation begins.

import type { Point } from '../../base/geometry.ts';
import type { Field } from './rules.ts';

/** Seconds that a cell is held to flag it. */
export const HOLD = 0.32;

/** What the fingers are doing. A `press` that wanders becomes a `pan`; a second finger makes either a `pinch`. */
export type Gesture =
  | {
      readonly kind: 'press';
      readonly id: number;
      readonly from: Point;
      /** -1 beside the board, and once the hold has acted. */
      cell: number;
      /** Seconds of play since the press. */
      held: number;
    }
  | { readonly kind: 'pan'; readonly id: number }
  | { readonly kind: 'pinch'; readonly startSpan: number; readonly startZoom: number };

export interface Round {
  readonly field: Field;
  /** Seconds since the first cell was opened. */
  time: number;
  /** Taps set flags instead of opening. */
  flagMode: boolean;
  /** When the mode was switched last. */
  switchedAt: number;
  gesture: Gesture | null;
  /** What each uncovered cell shows: its number or, after a loss, a mine. */
  readonly shown: Map<number, { readonly content: number | 'mine'; readonly at: number }>;
  /** When each flag was set. */
  readonly flaggedAt: Map<number, number>;
  /** The last press on a flag, or on a number that has too few or too many flags around it. */
  refused: { readonly cell: number; readonly at: number } | null;
  /** The mine that ended the round. */
  boom: number | null;
  wonAt: number | null;
}
