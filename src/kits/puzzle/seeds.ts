import { hashStr, kstStart } from '../../base/seed.ts';
import type { Level } from '../../base/terms.ts';
import { DAY } from '../../base/util.ts';

export { dayIndex, hashStr, kstDate, randInt, rng, shuffled } from '../../base/seed.ts';

// The day's puzzles. The server builds the same ones, so everything here is frozen: a change is a new version of the
// makers, from a date after its release.

export type PuzzleKind = 'sudoku';

export interface PuzzleRequest {
  readonly kind: PuzzleKind;
  readonly seed: number;
  readonly level: Level;
}

/** The version of the puzzle makers whose puzzles are those of a date. */
export const pzVersion = (_date: string): number => 1;

export const dailySeed = (game: string, lv: Level, date: string): number => hashStr(`${game}|${lv}|${date}`);

/** Marks what belongs to one puzzle: neither another day's nor one of older makers bears the same number. */
export const puzzleId = (game: string, lv: Level, date: string): number =>
  hashStr(`${pzVersion(date)}|${game}|${lv}|${date}`);

/** The clock stands still in a pause, midnight does not. */
const PAUSES = 3_600_000;

/**
 * Whether a puzzle that was finished at `at` after `ms` may still be recorded for its date: it was begun before the day
 * was over, and ended before the next one was. With penalties for hints `ms` is longer than the round was, which is why
 * the start is not held against the beginning of the day.
 */
export function pzDateOk(date: string, at: number, ms: number): boolean {
  const day = kstStart(date);
  return at >= day && at < day + 2 * DAY && at - ms < day + DAY + PAUSES;
}
