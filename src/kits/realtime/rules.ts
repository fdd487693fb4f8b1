import type { Seat } from '../../base/terms.ts';
import type { HockeyArena, HockeySnapshot, PongArena, PongSnapshot } from '../../net/wire.ts';

type InPlay<S> = Omit<S, 't' | 'ph' | 'cd'>;

/** A real-time game of two, as the server plays it. Each player is told of it in his own view: his side at the bottom. */
export interface RealtimeRules {
  readonly arena: HockeyArena | PongArena;
  /** The score that wins. */
  readonly win: number;
  /** A new match, to be served so many seconds later than usual. */
  start(countdown: number): RealtimeSim;
}
export interface RealtimeSim {
  /** Where a player wants his own piece: fractions of the arena. */
  put(seat: Seat, x: number, y: number): void;
  step(dt: number): void;
  /** With what happened in the last step. */
  view(seat: Seat): InPlay<HockeySnapshot> | InPlay<PongSnapshot>;
  readonly over: { readonly winner: Seat; readonly why: 'score' | 'time' } | null;
}
