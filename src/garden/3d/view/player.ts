// What the player does in a space: walking, swimming, jumping, sitting, lying and riding the slide.

import type { Curve, Vector3 } from 'three';
import { clamp, patch } from '../../../base/util.ts';
import {
  type Bed,
  type GardenSpace,
  type Seat,
  type SpaceTrigger,
  type Spot,
  SWIM,
  type WalkGrid,
} from '../world/space.ts';
import { LEVEL_LOOK, type ViewState } from './state.ts';
import { cell, findPath, tryMove } from './walk.ts';

// In metres and seconds.
const WALK_SPEED = 2.6;
const SWIM_SPEED = 1.4;
const JUMP_SPEED = 4.6;
const GRAVITY = 13;
const RIDE_SECONDS = 3.2;
const WAYPOINT_REACH = 0.12;
/** How fast the doll sinks into the pool and climbs out of it. */
const CLIMB_SPEED = 6;

/** The height of the doll's origin: in water, below a seat, and below the slide's curve. */
const SWIM_Y = -0.95;
const BELOW_SEAT = 0.6;
const BELOW_SLIDE = 0.98;
/** From the sleeper's feet to the middle of the body. */
export const HALF_BODY = 0.8;
const SPLASHDOWN: Spot = { x: 8.4, z: 8.4 };

/** Ends a walk, a jump and a ride. */
const halt = (s: ViewState) => patch(s, { path: [], seat: null, jy: 0, vy: 0, curve: null, rideT: 0 });

/** Puts the player at the space's spawn for those who come `from` there. */
export function arrive(s: ViewState, { spawns }: GardenSpace, from: string): void {
  const { x, z, ry } = spawns[from] ?? spawns.start ?? Object.values(spawns)[0];
  halt(s);
  patch(s, { pos: { x, z }, baseY: 0, ry, st: 'walk' });
}

export function sit(s: ViewState, seat: Seat): void {
  halt(s);
  patch(s, { seat, st: 'sit', pos: seat, baseY: seat.y - BELOW_SEAT, ry: seat.ry });
  patch(s, { yaw: seat.ry + Math.PI, look: -0.15 });
}

export function lie(s: ViewState, bed: Bed): void {
  halt(s);
  patch(s, { seat: bed, st: 'lie', pos: { x: bed.x, z: bed.z - HALF_BODY }, baseY: bed.y, ry: 0 });
  // The third person looks down from above the feet, the first person at the ceiling.
  patch(s, { yaw: 0, look: 1, pitch: 1.15, dist: Math.max(s.dist, 4) });
}

export function ride(s: ViewState, curve: Curve<Vector3>): void {
  halt(s);
  patch(s, { curve, st: 'ride' });
}

export function stand(s: ViewState): void {
  if (s.seat) patch(s, { pos: s.seat.out, baseY: 0, seat: null, st: 'walk', look: LEVEL_LOOK });
}

export function jump(s: ViewState): void {
  if (s.st === 'walk' && s.jy === 0) patch(s, { vy: JUMP_SPEED, jy: 0.001 });
}

/** Starts walking to the cell under `target`. Returns false, and changes nothing, when there is no way. */
export function walkTo(s: ViewState, grid: WalkGrid, target: Spot): boolean {
  const path = findPath(grid, s.seat?.out ?? s.pos, target);
  if (!path) return false;
  stand(s);
  s.path = path;
  return true;
}

export type Offer = Pick<SpaceTrigger, 'label' | 'act'>;

/** The action on offer: standing up, or the nearest trigger within reach. */
export function nearTrigger(s: ViewState, triggers: readonly SpaceTrigger[]): Offer | null {
  if (s.curve) return null;
  if (s.seat) return { label: () => (s.st === 'lie' ? '🛏️ 일어나기' : '일어나기'), act: () => stand(s) };
  const distance = ({ x, z }: Spot) => Math.hypot(x - s.pos.x, z - s.pos.z);
  return triggers.filter((each) => distance(each) < each.r).sort((a, b) => distance(a) - distance(b))[0] ?? null;
}

/** What happened in one frame. */
interface Step {
  readonly moving: boolean;
  /** The slide's direction, while riding. */
  readonly tangent?: Vector3;
  /** The ride has just ended in the pool. */
  readonly splashed?: boolean;
}

function slide(s: ViewState, curve: Curve<Vector3>, dt: number): Step {
  s.rideT = Math.min(1, s.rideT + dt / RIDE_SECONDS);
  const [{ x, y, z }, tangent] = [curve.getPointAt(s.rideT), curve.getTangentAt(s.rideT)];
  patch(s, { pos: { x, z }, baseY: y - BELOW_SLIDE, ry: Math.atan2(tangent.x, tangent.z) });
  const splashed = s.rideT === 1;
  if (splashed) patch(s, { curve: null, st: 'swim', pos: SPLASHDOWN });
  return { moving: true, tangent, splashed };
}

/** The direction in which pad and keys push, seen from the camera. At most 1 long; null without input. */
function steering({ joy, keys, yaw }: ViewState): Spot | null {
  const held = (letter: string, arrow: string) => Number(keys.has(letter) || keys.has(arrow));
  const right = joy.x + held('d', 'arrowright') - held('a', 'arrowleft');
  const ahead = joy.y + held('w', 'arrowup') - held('s', 'arrowdown');
  if (!right && !ahead) return null;
  const [sin, cos, length] = [Math.sin(yaw), Math.cos(yaw), Math.max(1, Math.hypot(right, ahead))];
  return { x: (cos * right - sin * ahead) / length, z: (-sin * right - cos * ahead) / length };
}

/** The direction to the next waypoint. A waypoint that is reached is dropped, and the next one taken at once. */
function towardWaypoint(s: ViewState): Spot | null {
  for (; s.path.length > 0; s.path.shift()) {
    const [dx, dz] = [s.path[0].x - s.pos.x, s.path[0].z - s.pos.z];
    const distance = Math.hypot(dx, dz);
    if (distance >= WAYPOINT_REACH) return { x: dx / distance, z: dz / distance };
  }
  return null;
}

function fall(s: ViewState, dt: number): void {
  s.vy -= GRAVITY * dt;
  s.jy = Math.max(0, s.jy + s.vy * dt);
  if (s.jy === 0) s.vy = 0;
}

/** Moves the player on by `dt` seconds. */
export function updateMe(s: ViewState, grid: WalkGrid, dt: number): Step {
  if (s.curve) return slide(s, s.curve, dt);

  const steered = steering(s);
  if (steered) {
    stand(s);
    s.path = [];
  }
  if (s.seat) return { moving: false };

  const direction = steered ?? towardWaypoint(s);
  const swims = cell(grid, s.pos.x, s.pos.z) === SWIM;
  if (direction) {
    const stride = (swims ? SWIM_SPEED : WALK_SPEED) * dt;
    s.pos = tryMove(grid, s.pos, direction.x * stride, direction.z * stride);
    s.ry = Math.atan2(direction.x, direction.z);
  }
  if (s.jy > 0) fall(s, dt);
  s.baseY += clamp((swims ? SWIM_Y : 0) - s.baseY, -CLIMB_SPEED * dt, CLIMB_SPEED * dt);
  if (swims) s.st = 'swim';
  else s.st = s.jy > 0 ? 'jump' : 'walk';
  return { moving: direction !== null };
}
