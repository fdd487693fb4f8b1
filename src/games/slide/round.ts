// The state of a round, shared by the hooks and the picture.

import type { Point } from '../../base/geometry.ts';
import type { Board } from './rules.ts';

/** The animation of a tile: where it was drawn when it started to slide, in cells, and the `E.clock` of that moment. */
interface Slide {
  readonly from: Point;
  readonly at: number;
}

export interface Round {
  /** Cells per side. */
  readonly n: number;
  board: Board;
  /** The last slide of each tile, by its number. */
  readonly slides: Map<number, Slide>;
  moves: number;
  /** Seconds left to look at the board before the clock starts. */
  prep: number;
  /** Seconds since the clock started. */
  time: number;
  solvedAt: number | null;
  /** The last press that moved nothing. */
  refused: { readonly cell: number; readonly at: number } | null;
}
