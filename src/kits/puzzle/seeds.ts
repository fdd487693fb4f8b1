import { hashStr, kstStart } from '../../base/seed.ts';
import type { Level } from '../../base/terms.ts';
import { DAY } from '../../base/util.ts';

// Seeds and ids of the daily puzzles. The server builds the same puzzles to verify records, so these functions are frozen:
// a change needs a new version of the makers, starting on a date after its release.

export type PuzzleKind = 'sudoku' | 'nonogram' | 'lightup' | 'hashi' | 'circuit';

export interface PuzzleRequest {
  readonly kind: PuzzleKind;
  readonly seed: number;
  readonly level: Level;
}

/** The version of the puzzle makers that is in force on a date. */
export const pzVersion = (_date: string): number => 1;

export const dailySeed = (game: string, lv: Level, date: string): number => hashStr(`${game}|${lv}|${date}`);

/** Identifies a daily puzzle in saved progress and in the cache. It changes with the date and the makers' version. */
export const puzzleId = (game: string, lv: Level, date: string): number =>
  hashStr(`${pzVersion(date)}|${game}|${lv}|${date}`);

/** Allowance for pauses, which pass on the wall clock but are not part of the recorded time. */
const PAUSE_ALLOWANCE_MS = 3_600_000;

/**
 * Whether a puzzle finished at the instant `at`, with a recorded time of `ms`, still counts for its date: it must have been
 * started before that day ended and finished before the next day ended. Hint penalties make `ms` longer than the round
 * was, so a start that seems to lie before the day is accepted.
 */
export function pzDateOk(date: string, at: number, ms: number): boolean {
  const day = kstStart(date);
  return at >= day && at < day + 2 * DAY && at - ms < day + DAY + PAUSE_ALLOWANCE_MS;
}
