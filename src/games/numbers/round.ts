// The state of a round, shared by the hooks and the picture.

export interface Round {
  /** Cells per side. */
  readonly n: number;
  /** The number of each cell, row by row from the top left. */
  readonly nums: readonly number[];
  /** The number to touch next; every smaller one is cleared. */
  next: number;
  /** Seconds left to study the board before the clock starts. */
  prep: number;
  /** Seconds since the clock started, without the penalty. */
  time: number;
  /** Wrong touches. */
  wrong: number;
  /** The `E.clock` of the last touch that counted, right or wrong, by cell. */
  readonly touchedAt: Map<number, number>;
  finishedAt: number | null;
}
