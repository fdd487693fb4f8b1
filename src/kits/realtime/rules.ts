// What the server needs to simulate a real-time 1:1 game, and the helpers with which a game writes its snapshots.

import type { Point } from '../../base/geometry.ts';
import type { Seat } from '../../base/terms.ts';
import type { HockeyArena, HockeySnapshot, PongArena, PongSnapshot, Snapshot } from '../../net/wire.ts';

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
  /** Pong: the most paddle hits in one rally. */
  readonly rally?: number;
  readonly over: { readonly winner: Seat; readonly why: 'score' | 'time' } | null;
}

/** Two decimals are enough to draw from, and keep a snapshot small. */
export const rounded = (v: number): number => Math.round(v * 100) / 100;

/** A position as a seat sees it. Seat 0 plays the bottom side; for seat 1 the arena is rotated by 180°. */
export function seenBy(seat: Seat, { w, h }: RealtimeRules['arena'], { x, y }: { x: number; y: number }): Point {
  return seat === 0 ? [rounded(x), rounded(y)] : [rounded(w - x), rounded(h - y)];
}

/** `me`: the bottom side hit, or scored. */
export type PlayEvent = { readonly type: 'wall' } | { readonly type: 'hit' | 'goal'; readonly me: boolean };

/** The events of a step as a seat's snapshot names them, each code once. */
export function eventCodes(seat: Seat, events: readonly PlayEvent[]): Snapshot['ev'] {
  const codes = events.map((event) => {
    if (event.type === 'wall') return 'wl';
    const own = event.me === (seat === 0);
    if (event.type === 'goal') return own ? 'gm' : 'go';
    return own ? 'hm' : 'ho';
  });
  return [...new Set(codes)];
}
