import type { Seat } from '../../base/terms.ts';
import type { HockeyArena, HockeySnapshot, PongArena, PongSnapshot } from '../../net/wire.ts';

type InPlay<S> = Omit<S, 't' | 'ph' | 'cd'>;

/** The rules of a real-time 1:1 game, as the server runs them. Pure. */
export interface RealtimeRules {
  readonly arena: HockeyArena | PongArena;
  /** The score that wins. */
  readonly win: number;
  /** Starts a match whose first serve is delayed by `countdown` seconds. */
  start(countdown: number): RealtimeSim;
}

/** A running match. Positions, in and out, are in the view of the given seat, whose own side is at the bottom. */
export interface RealtimeSim {
  /** Sets the target of a player's mallet or paddle, as fractions of the arena. */
  put(seat: Seat, x: number, y: number): void;
  step(dt: number): void;
  /** A seat's snapshot, with the events of the last step. */
  view(seat: Seat): InPlay<HockeySnapshot> | InPlay<PongSnapshot>;
  readonly over: { readonly winner: Seat; readonly why: 'score' | 'time' } | null;
}
