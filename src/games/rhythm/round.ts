// The state of a round, shared by the hooks and the picture. The song clock is `E.t`; the times of effects, whose names
// end in "at", are values of `E.clock`.

import type { Note, Verdict } from './rules.ts';

export interface Lane {
  /** The last tap, and the last tap that hit a note. */
  pressedAt: number;
  hitAt: number;
}

export interface Round {
  /** Seconds that a note falls. */
  readonly travel: number;
  /** In time order. Judged notes leave the list shortly after their time. */
  readonly notes: Note[];
  readonly lanes: readonly Lane[];
  health: number;
  combo: number;
  maxCombo: number;
  readonly counts: Record<Verdict, number>;
  last: { readonly verdict: Verdict; readonly at: number } | null;
  /** The last slot whose drum has sounded. */
  drummed: number;
}
