// The numbers of a race, and the running order. Lengths are world units, times seconds, angles radians.

import type { PerLevel } from '../../engine/levels.ts';

export type TrackId = 'park' | 'harbor' | 'ridge';

export interface Tuning {
  readonly track: TrackId;
  /** The top-speed factors of the three AI cars. */
  readonly ai: readonly number[];
  /** How fast the AI takes a bend. */
  readonly grip: number;
  /** How much the AI's steering wobbles. */
  readonly err: number;
  /** The share of top speed that an AI car gives up far ahead of the player, or gains far behind. */
  readonly band: number;
}

const lv: PerLevel<Tuning> = {
  easy: { track: 'park', ai: [0.8, 0.83, 0.86], grip: 0.85, err: 0.5, band: 0.04 },
  normal: { track: 'harbor', ai: [0.88, 0.91, 0.94], grip: 0.95, err: 0.25, band: 0.04 },
  hard: { track: 'ridge', ai: [0.95, 0.98, 1], grip: 1.05, err: 0.1, band: 0.02 },
};

export const RACE = {
  laps: 3,
  /** Top speed on the road. */
  vmax: 560,
  acc: 430,
  /** Turning rate at full steering. */
  turn: 2.7,
  /** The rate at which the direction of travel follows the heading: normally, and in a drift. */
  grip: 9,
  drift: 5.5,
  /** How long one side must be held to start a drift. */
  driftHold: 0.28,
  /** Boost levels 1 and 2: the drift charge needed, the duration, and the speed added at the release. */
  boost: [
    { need: 0.5, t: 0.55, kick: 110 },
    { need: 1.1, t: 0.95, kick: 170 },
  ],
  /** Duration of a pad's boost. */
  pad: 0.7,
  /** Top-speed factors: while boosting, on grass, on a kerb. */
  boostMax: 1.3,
  grass: 0.5,
  kerb: 0.92,
  kerbW: 14,
  /** How far beyond the road edge a car's centre can go. */
  wall: 95,
  /** A car's radius in collisions with other cars. */
  carR: 17,
  /** A race that lasts longer ends without a record. */
  timeout: 240,
  lv,
} as const;

/** The boost level, 0 to 2, that a drift with this charge has earned. */
export const boostLevel = (charge: number): number => RACE.boost.filter(({ need }) => charge >= need).length;

export interface Standing {
  /** The distance driven along the road since the start line: negative on the grid. */
  dist: number;
  /** When the car finished; null while it races. */
  doneT: number | null;
}

function isAhead(a: Standing, b: Standing): boolean {
  if (a.doneT === null) return b.doneT === null && a.dist > b.dist;
  return b.doneT === null || a.doneT < b.doneT;
}

/** A car's place in the running order, from 1. Cars that are level share a place. */
export const placeOf = (cars: readonly Standing[], car: Standing): number =>
  1 + cars.filter((other) => isAhead(other, car)).length;
