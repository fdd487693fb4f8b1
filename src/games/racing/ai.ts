// The AI drivers: each aims at a point ahead on its own lane, cuts to the inside of bends and brakes before them.

import { clamp, rand } from '../../base/util.ts';
import { type Car, type Input, speedOf } from './car.ts';
import { RACE, type Tuning } from './rules.ts';
import { STEP, spotAt, type Track, wrapA } from './track.ts';

export interface Driver {
  readonly car: Car;
  readonly tuning: Tuning;
  /** The preferred lateral offset. */
  readonly lane: number;
  /** The top-speed factor before the rubber band. */
  readonly base: number;
  /** The current steering error, a damped random walk. */
  wob: number;
}

/** The rubber band acts on a car that leads the player, or trails the player, by more than this. */
const BAND = { lead: 350, lag: 450 };
/** In bends of this radius or less the car takes the innermost lane. */
const TIGHT_RADIUS = 300;
/** The sideways acceleration that a driver with a grip of 1 accepts in a bend. */
const CORNERING = 1000;
/** How many points ahead a driver looks for bends, and how much faster the car may be for each point still to go. */
const BRAKE_LOOK = { points: 48, speedPerPoint: 8.5 };
const BRAKE_TOLERANCE = 25;

/** The driver of car 1, 2 or 3. */
export function newDriver(track: Track, car: Car, tuning: Tuning): Driver {
  return { car, tuning, lane: (car.k - 2) * 0.12 * track.w, base: tuning.ai[car.k - 1], wob: 0 };
}

/** The top-speed factor that keeps the driver's car near the player's. */
export function rubberBand({ car, base, tuning }: Driver, player: Car): number {
  const lead = car.dist - player.dist;
  if (lead > BAND.lead) return base * (1 - tuning.band);
  return lead < -BAND.lag ? base * (1 + tuning.band) : base;
}

/** The driver's input for one frame. */
export function aiInput(track: Track, driver: Driver): Input {
  driver.wob = (driver.wob + rand(-0.3, 0.3)) * 0.9;
  return {
    steer: clamp(2.8 * angleToAim(track, driver) + driver.wob * driver.tuning.err, -1, 1),
    brake: speedOf(driver.car) > safeSpeed(track, driver) + BRAKE_TOLERANCE,
  };
}

function angleToAim(track: Track, { car, lane }: Driver): number {
  const target = car.idx + Math.round((80 + 0.3 * speedOf(car)) / STEP);
  const bend = track.k[(target + 6) % track.n];
  const inside = clamp(bend * TIGHT_RADIUS, -1, 1) * 0.28 * track.w;
  const aim = spotAt(track, target, clamp(lane + inside, -0.36 * track.w, 0.36 * track.w));
  return wrapA(Math.atan2(aim.y - car.y, aim.x - car.x) - car.a);
}

function safeSpeed(track: Track, { car, tuning }: Driver): number {
  let speed = RACE.vmax * car.skill;
  for (let ahead = 3; ahead <= BRAKE_LOOK.points; ahead += 3) {
    const bend = Math.abs(track.k[(car.idx + ahead) % track.n]);
    const inBend = Math.sqrt((CORNERING * tuning.grip) / bend); // infinite on a straight
    speed = Math.min(speed, inBend + BRAKE_LOOK.speedPerPoint * ahead);
  }
  return speed;
}
