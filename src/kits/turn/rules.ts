import type { Rng } from '../../base/seed.ts';
import type { Seat } from '../../base/terms.ts';
import type { MatchOptions } from '../../net/wire.ts';

// What the rules of a game by turns have in common. The local server judges matches with them and the screens play with
// the same ones.

/** Travels as JSON: only plain values, and null rather than undefined. */
export interface TurnState {
  turn: Seat;
  /** Accepted moves; also the number that the next move is sent under. */
  moves: number;
  last: unknown;
  over?: TurnOver | null;
  /** How often each position has stood, where repeating it ends the game. */
  keys?: Record<string, number>;
  /** Go: the moves are over, the points are not counted yet. */
  counting?: boolean;
  /** Go: the server counts, away from the thread that judges moves. */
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
  /** Plays the move into the state. False: refused, and nothing has changed. Never throws, whatever `m` is. */
  play(state: S, seat: Seat, m: unknown, rnd?: Rng): boolean;
  /** Go: ends a counted game. */
  finish?(state: S, dead: readonly number[]): void;
}

/** Every game's rules pass through here: no move out of turn, none while points are counted, none after the end. */
export const turnRules = <S extends TurnState>(own: TurnRules<S>): TurnRules<S> => ({
  ...own,
  play: (state, seat, m, rnd) => !state.over && !state.counting && state.turn === seat && own.play(state, seat, m, rnd),
});

/** A move that should be a whole number. All else becomes NaN, so ask `!(m >= 0 && m < n)`, which NaN fails. */
export const int = (m: unknown): number => (Number.isInteger(m) ? Number(m) : Number.NaN);

/** Counts a position and answers how often it has stood. */
export function repeat(state: TurnState, key: string): number {
  state.keys ??= {};
  return (state.keys[key] = (state.keys[key] ?? 0) + 1);
}
