import type { Rng } from '../src/base/seed.ts';
import type { RoundOptions } from '../src/engine/round.ts';
import type { Hands } from '../src/testing/hands.ts';

/**
 * The default export of bots/<game id>.ts: drives a game to its busiest frame, for the bench and the screenshots. It runs
 * in the page and may import its game, whose `_s` is the round. A game without a bot gets seeded random input.
 */
export interface Bot {
  /** Laid over the defaults: the highest level, default options, and two players on one device for games by turns. */
  readonly options?: RoundOptions;
  /** Seconds of play that are fast-forwarded before the measuring or the picture. */
  readonly warmUp?: number;
  /** Runs after the round's `init`, and in a puzzle game once the puzzle is there: the place to set up a position. */
  start?(hands: Hands): void;
  /** Runs before every frame of play, 60 times a second. Absent: random input. */
  play?(hands: Hands, rand: Rng): void;
}
