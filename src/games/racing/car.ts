// How a car moves: steering, grip, drift and boost, surfaces, the tyre wall, pads and collisions. The player's car and
// the AI's take the same step.

import { patch } from '../../base/util.ts';
import { boostLevel, RACE, type Standing } from './rules.ts';
import { gridSlot, nearest, STEP, type Track, where, wrapA } from './track.ts';

type Surface = 'road' | 'kerb' | 'grass';

export interface Car extends Standing {
  /** The car's number: 0 is the player's. */
  readonly k: number;
  x: number;
  y: number;
  /** The heading. In a slide it differs from the direction of the velocity. */
  a: number;
  vx: number;
  vy: number;
  /** The sideways speed. */
  slide: number;
  /** The smoothed steering, -1 (left) to 1 (right). */
  steer: number;
  /** The top-speed factor. */
  skill: number;

  /** The nearest point of the centre line, and the position along the lap. */
  idx: number;
  prog: number;
  surf: Surface;
  /** Seconds of driving the wrong way without a break. */
  wrong: number;

  /** The side being held (-1, 0 or 1), and for how many seconds. */
  holdDir: number;
  hold: number;
  /** The side of the drift; 0 when the car is not drifting. */
  drift: number;
  /** Seconds of drift, counted towards a boost. */
  charge: number;
  /** Seconds of boost left, and the boost's level. */
  boostT: number;
  boostLv: number;
  /** Seconds until a pad can boost the car again. */
  padT: number;
}

export interface Input {
  readonly steer: number;
  readonly brake: boolean;
}

/** What driving reports, for sounds and effects. */
export interface CarEvents {
  boost(car: Car, level: number): void;
  pad(car: Car): void;
  /** `speed` is that into the wall. */
  wall(car: Car, speed: number): void;
  /** `speed` is that at which the two cars closed in. */
  bump(first: Car, second: Car, speed: number): void;
}
export interface Circuit {
  readonly track: Track;
  readonly fx?: CarEvents;
}

/** What each surface does to the top speed, the acceleration and the grip, and how fast it sheds excess speed. */
const SURFACES: Readonly<Record<Surface, { top: number; acc: number; grip: number; shed: number }>> = {
  road: { top: 1, acc: 1, grip: RACE.grip, shed: 260 },
  kerb: { top: RACE.kerb, acc: 1, grip: RACE.grip, shed: 260 },
  grass: { top: RACE.grass, acc: 0.6, grip: 6, shed: 820 },
};
const DRIFT = {
  startSpeed: 0.55 * RACE.vmax,
  stallSpeed: 0.35 * RACE.vmax,
  turnFactor: 1.32,
  /** With less sideslip a drift charges at half the rate. */
  fullChargeSlip: 0.12,
};
/** In units per second²: at full steering and top speed, in a drift, and when sliding fully sideways. */
const DRAG = { steering: 45, drift: 30, slip: 90 };
const BRAKING = 700;
const COASTING = 200;
const BOOST_ACC_FACTOR = 1.8;
/** Below this speed a car turns more slowly. */
const FULL_TURN_SPEED = 200;
/** The share of the speed into the wall that comes back, the share of all speed kept, and the least speed reported. */
const WALL = { rebound: 0.35, kept: 0.82, noticed: 80 };
/** This close to the wall a car turns at least as fast as at this speed: it has no reverse to get its nose off. */
const AT_WALL = { distance: 5, turnSpeed: 120 };
/** A pad's reach along the road in points and across it in units, and the seconds between two pad boosts. */
const PAD = { points: 4, halfWidth: 34, rest: 1 };
/** The share of the closing speed that each of two colliding cars takes up. */
const BUMP_SHARE = 0.6;

export const speedOf = (car: Car): number => Math.hypot(car.vx, car.vy);

function setVelocity(car: Car, direction: number, speed: number): void {
  car.vx = Math.cos(direction) * speed;
  car.vy = Math.sin(direction) * speed;
}

export function newCar(track: Track, k: number, slot: number): Car {
  const { x, y, a, i } = gridSlot(track, slot);
  const motion = { x, y, a, vx: 0, vy: 0, slide: 0, steer: 0, skill: 1 };
  const progress = { idx: i, prog: i * STEP, dist: i * STEP - track.L, wrong: 0, doneT: null };
  const drift = { holdDir: 0, hold: 0, drift: 0, charge: 0, boostT: 0, boostLv: 0, padT: 0 };
  return { k, surf: 'road', ...motion, ...progress, ...drift };
}

/** Advances a car by `dt` seconds. */
export function drive(circuit: Circuit, car: Car, input: Input, dt: number): void {
  const { track } = circuit;
  car.padT = Math.max(0, car.padT - dt);
  car.boostT = Math.max(0, car.boostT - dt);
  if (car.boostT === 0) car.boostLv = 0;
  car.steer += (input.steer - car.steer) * Math.min(1, 10 * dt);

  const speed = speedOf(car); // before a boost adds to it
  trackHold(car, input.steer, dt);
  if (car.drift) endDriftIfOver(circuit, car, input);
  else if (canStartDrift(car, input)) car.drift = car.holdDir;
  const turnSpeed = isAtWall(track, car) ? Math.max(speed, AT_WALL.turnSpeed) : speed;
  const turnRate = RACE.turn * Math.min(1, turnSpeed / FULL_TURN_SPEED) * (car.drift ? DRIFT.turnFactor : 1);
  car.a = wrapA(car.a + turnRate * car.steer * dt);
  roll(car, input, dt);

  car.idx = nearest(track, car.x, car.y, car.idx);
  meetRoadside(circuit, car);
  const { d, s } = where(track, car);
  if (car.padT === 0 && isOnPad(track, car.idx, d)) takePad(circuit, car);
  countProgress(track, car, s);
  car.wrong = isGoingWrongWay(track, car) ? car.wrong + dt : 0;
}

function trackHold(car: Car, steer: number, dt: number): void {
  const side = steer >= 0.5 ? 1 : steer < -0.5 ? -1 : 0;
  if (side !== car.holdDir) patch(car, { holdDir: side, hold: 0 });
  if (side) car.hold += dt;
}

const canStartDrift = (car: Car, { brake }: Input): boolean =>
  car.hold > RACE.driftHold && speedOf(car) > DRIFT.startSpeed && car.surf !== 'grass' && !brake;

/** Letting go of the side turns the charge into a boost; braking or stalling loses it. */
function endDriftIfOver({ fx }: Circuit, car: Car, { brake }: Input): void {
  const spoilt = brake || speedOf(car) < DRIFT.stallSpeed;
  if (!spoilt && car.holdDir === car.drift) return;
  const level = spoilt ? 0 : boostLevel(car.charge);
  patch(car, { drift: 0, charge: 0 });
  if (!level) return;
  const { t, kick } = RACE.boost[level - 1];
  boost(car, level, t);
  setVelocity(car, car.a, speedOf(car) + kick);
  fx?.boost(car, level);
}

/** A stronger or longer boost that is still running stays. */
function boost(car: Car, level: number, seconds: number): void {
  car.boostT = Math.max(car.boostT, seconds);
  car.boostLv = Math.max(car.boostLv, level);
}

/** Pulls the direction of travel towards the heading, then sets the speed and moves the car. */
function roll(car: Car, input: Input, dt: number): void {
  const grip = car.drift ? RACE.drift : SURFACES[car.surf].grip;
  const before = speedOf(car) > 1 ? Math.atan2(car.vy, car.vx) : car.a;
  const direction = before + wrapA(car.a - before) * Math.min(1, grip * dt);
  const slip = wrapA(car.a - direction);
  if (car.drift) car.charge += Math.abs(slip) > DRIFT.fullChargeSlip ? dt : dt / 2;

  const driven = input.brake ? Math.max(0, speedOf(car) - BRAKING * dt) : accelerated(car, slip, dt);
  const steeringDrag = (Math.abs(car.steer) * DRAG.steering * driven) / RACE.vmax;
  const drag = steeringDrag + (car.drift ? DRAG.drift : 0) + Math.abs(Math.sin(slip)) * DRAG.slip;
  const speed = Math.max(0, driven - drag * dt);
  setVelocity(car, direction, speed);
  car.slide = speed * Math.sin(slip);
  car.x += car.vx * dt;
  car.y += car.vy * dt;
}

/** The speed after `dt` seconds at full throttle. */
function accelerated(car: Car, slip: number, dt: number): number {
  const surface = SURFACES[car.surf];
  const boosting = car.boostT > 0;
  const speed = speedOf(car);
  const top = RACE.vmax * car.skill * surface.top * (boosting ? RACE.boostMax : 1);
  if (speed >= top) return Math.max(top, speed - surface.shed * dt);
  const acc = RACE.acc * (boosting ? BOOST_ACC_FACTOR : 1) * surface.acc * Math.max(0.3, Math.cos(slip));
  return Math.min(top, speed + acc * dt);
}

/** Finds the surface under the car, and keeps the car inside the tyre wall. */
function meetRoadside({ track, fx }: Circuit, car: Car): void {
  const { d } = where(track, car);
  const beyondEdge = Math.abs(d) - track.w / 2;
  car.surf = beyondEdge < 0 ? 'road' : beyondEdge < RACE.kerbW ? 'kerb' : 'grass';
  if (beyondEdge <= RACE.wall) return;
  const [outX, outY] = [-track.ty[car.idx] * Math.sign(d), track.tx[car.idx] * Math.sign(d)];
  car.x -= outX * (beyondEdge - RACE.wall);
  car.y -= outY * (beyondEdge - RACE.wall);
  const intoWall = car.vx * outX + car.vy * outY;
  if (intoWall <= 0) return;
  car.vx = (car.vx - (1 + WALL.rebound) * intoWall * outX) * WALL.kept;
  car.vy = (car.vy - (1 + WALL.rebound) * intoWall * outY) * WALL.kept;
  if (intoWall > WALL.noticed) fx?.wall(car, intoWall);
}

const isAtWall = (track: Track, car: Car): boolean =>
  Math.abs(where(track, car).d) > track.w / 2 + RACE.wall - AT_WALL.distance;

function isOnPad({ pads, n }: Track, idx: number, d: number): boolean {
  return pads.some((pad) => {
    const apart = Math.abs(idx - pad.i);
    return Math.min(apart, n - apart) < PAD.points && Math.abs(d - pad.d) < PAD.halfWidth;
  });
}

function takePad({ fx }: Circuit, car: Car): void {
  boost(car, 1, RACE.pad);
  car.padT = PAD.rest;
  fx?.pad(car);
}

/** Crossing the start line counts the short way round, in either direction. */
function countProgress({ L }: Track, car: Car, s: number): void {
  const gained = s - car.prog;
  car.dist += gained - L * Math.round(gained / L);
  car.prog = s;
}

function isGoingWrongWay(track: Track, car: Car): boolean {
  const [tx, ty] = [track.tx[car.idx], track.ty[car.idx]];
  const facesBack = Math.cos(car.a) * tx + Math.sin(car.a) * ty < -0.4;
  return car.vx * tx + car.vy * ty < -60 || (facesBack && speedOf(car) > 60);
}

/** Lets a finished AI car roll out in a straight line. Its drift and boost end, or they would show for ever. */
export function coast(track: Track, car: Car, dt: number): void {
  patch(car, { drift: 0, slide: 0, boostT: 0 });
  setVelocity(car, Math.atan2(car.vy, car.vx), Math.max(0, speedOf(car) - COASTING * dt));
  car.x += car.vx * dt;
  car.y += car.vy * dt;
  car.idx = nearest(track, car.x, car.y, car.idx);
}

/** Resolves the overlap of every pair of cars once. */
export function collide({ fx }: Circuit, cars: readonly Car[]): void {
  for (const [i, first] of cars.entries()) {
    for (const second of cars.slice(i + 1)) {
      const closing = separate(first, second);
      if (closing > 0) fx?.bump(first, second, closing);
    }
  }
}

/** Pushes two overlapping cars apart, and returns the speed at which they were closing in. */
function separate(first: Car, second: Car): number {
  const apart = Math.hypot(second.x - first.x, second.y - first.y);
  if (apart >= 2 * RACE.carR || apart < 0.001) return 0;
  const [nx, ny] = [(second.x - first.x) / apart, (second.y - first.y) / apart];
  const closing = Math.max(0, (first.vx - second.vx) * nx + (first.vy - second.vy) * ny);
  const push = (car: Car, sign: number) => {
    car.x += sign * nx * (RACE.carR - apart / 2);
    car.y += sign * ny * (RACE.carR - apart / 2);
    car.vx += sign * nx * BUMP_SHARE * closing;
    car.vy += sign * ny * BUMP_SHARE * closing;
  };
  push(first, -1);
  push(second, 1);
  return closing;
}
