import type { Rng } from '../../base/seed.ts';
import type { Seat } from '../../base/terms.ts';
import type { MatchOptions } from '../../net/wire.ts';

// What the rules of all turn-based 1:1 games share. Pure: the screens and the server run the same rules.

/** Sent as JSON: only plain values, and null rather than undefined. */
export interface TurnState {
  turn: Seat;
  /** Accepted moves; also the number that the next move is sent under. */
  moves: number;
  last: unknown;
  over?: TurnOver | null;
  /** How often each position has occurred, in games that end by repetition. */
  keys?: Record<string, number>;
  /** Go: the moves are over, the points are not counted yet. */
  counting?: boolean;
  /** Go: the second pass sets `counting` and leaves the slow count to the caller. */
  defer?: boolean;
}
export interface TurnOver {
  /** Null: a draw. */
  readonly winner: Seat | null;
  readonly why: string;
  readonly [extra: string]: unknown;
}

export interface TurnRules<S extends TurnState = TurnState> {
  /** Seconds for a move. */
  readonly time: number;
  init(opt?: MatchOptions, rnd?: Rng): S;
  /** Applies the move. Returns false and changes nothing if it is illegal. Never throws, whatever `m` is. */
  play(state: S, seat: Seat, m: unknown, rnd?: Rng): boolean;
  /** Go: estimates the dead stones of a `counting` state. Slow, so the server runs it on a worker thread. */
  findDead?(state: S): number[];
  /** Go: ends a counted game. */
  finish?(state: S, dead: readonly number[]): void;
}

/** Wraps a game's rules so that they refuse moves out of turn, during counting and after the end. */
export const turnRules = <S extends TurnState>(own: TurnRules<S>): TurnRules<S> => ({
  ...own,
  play: (state, seat, m, rnd) => !state.over && !state.counting && state.turn === seat && own.play(state, seat, m, rnd),
});

export const otherSeat = (seat: Seat): Seat => (seat === 0 ? 1 : 0);

/** Returns `m` if it is an integer, else NaN. Check its range with `!(m >= 0 && m < n)`, which also rejects NaN. */
export const int = (m: unknown): number => (Number.isInteger(m) ? Number(m) : Number.NaN);

/** Counts a position and returns how often it has occurred. */
export function repeat(state: TurnState, key: string): number {
  state.keys ??= {};
  return (state.keys[key] = (state.keys[key] ?? 0) + 1);
}
