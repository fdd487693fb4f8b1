// The state of a round, shared by the hooks and the picture.

import type { Field } from './rules.ts';

/** Seconds that the ripple of a tap lasts. */
export const RIPPLE_SECONDS = 0.25;

interface Ripple {
  readonly x: number;
  readonly y: number;
  /** The `E.clock` of the tap. */
  readonly at: number;
}

export interface Round {
  readonly field: Field;
  /** Seconds on the clock. */
  left: number;
  readonly ripples: Ripple[];
}
