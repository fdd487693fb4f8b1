// What driving leaves behind and sets off: skid marks, particles, sounds and haptics. Only the player's car is heard.

import type { Point } from '../../base/geometry.ts';
import { keep, pick, rand } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { type Car, type CarEvents, speedOf } from './car.ts';
import { announce, type Particle, type Race } from './round.ts';

/** By boost level; the same colours mark a drift's charge. */
export const BOOST_COLORS = ['#CCCCCC', '#FFD23F', '#FF4D4D'];
const MAX_SKIDS = 700;
/** The least closing speed of a bump that is felt, and the seconds until the next one is. */
const BUMP = { speed: 60, rest: 0.3 };

type Look = Pick<Particle, 'kind' | 'col' | 'r' | 'max'>;
const SMOKE: Look = { kind: 'smoke', col: '#E4E6EA', r: 5, max: 0.7 };
const DIRT: Look = { kind: 'dirt', col: '#6B4A2B', r: 3, max: 0.5 };
const WALL_SPARK: Look = { kind: 'spark', col: '#FFE27A', r: 2, max: 0.35 };
const BUMP_SPARK: Look = { ...WALL_SPARK, max: 0.3 };

/** The world point that lies so far ahead of a car's centre and so far to its right. */
function onCar({ x, y, a }: Car, ahead: number, right: number): Point {
  return [x + Math.cos(a) * ahead - Math.sin(a) * right, y + Math.sin(a) * ahead + Math.cos(a) * right];
}

/** Adds a particle whose velocity is scattered by up to `scatter` on each axis. */
function emit(race: Race, look: Look, [x, y]: Point, scatter: number, [vx, vy]: Point = [0, 0]): void {
  race.parts.push({ ...look, x, y, vx: vx + rand(-scatter, scatter), vy: vy + rand(-scatter, scatter), life: 0 });
}

/** Adds flames behind a car. */
function puff(race: Race, car: Car, level: number, count: number): void {
  for (let i = 0; i < count; i++) {
    const flame: Look = { kind: 'flame', col: BOOST_COLORS[level], r: rand(3, 6), max: 0.45 };
    emit(race, flame, onCar(car, -20, 0), 70, [-120 * Math.cos(car.a), -120 * Math.sin(car.a)]);
  }
}

function feelImpact(shake: number): void {
  E.sfx.bounce();
  E.haptic('light');
  E.shake(shake);
}

export const eventHandlers = (race: Race): CarEvents => ({
  boost(car, level) {
    puff(race, car, level, 10);
    if (car !== race.me) return;
    E.sfx.point();
    E.haptic('medium');
    announce(race, level === 1 ? '부스트!' : '부스트!!');
  },
  pad(car) {
    if (car !== race.me) return;
    E.sfx.graze();
    E.haptic('light');
  },
  wall(car, speed) {
    for (let i = 0; i < 8; i++) emit(race, WALL_SPARK, [car.x, car.y], 150);
    if (car === race.me) feelImpact(Math.min(5, speed / 80));
  },
  bump(first, second, speed) {
    if (first !== race.me || speed <= BUMP.speed || race.bumpT > 0) return;
    race.bumpT = BUMP.rest;
    feelImpact(2);
    for (let i = 0; i < 6; i++) emit(race, BUMP_SPARK, [(first.x + second.x) / 2, (first.y + second.y) / 2], 130);
  },
});

export function moveEffects(race: Race, dt: number): void {
  race.bumpT -= dt;
  const drag = 0.92 ** (60 * dt);
  keep(race.parts, (part) => {
    part.x += part.vx * dt;
    part.y += part.vy * dt;
    part.vx *= drag;
    part.vy *= drag;
    part.life += dt;
    return part.life < part.max;
  });
  for (const car of race.cars) leaveTraces(race, car);
}

const isSkidding = (car: Car): boolean =>
  (car.drift !== 0 || Math.abs(car.slide) > 90) && car.surf !== 'grass' && speedOf(car) > 120;

function leaveTraces(race: Race, car: Car): void {
  const wheels = [onCar(car, -14, -9), onCar(car, -14, 9)];
  if (isSkidding(car)) skid(race, car, wheels);
  else race.lastWheels.delete(car);
  if (car.surf === 'grass' && speedOf(car) > 150 && Math.random() < 0.4) {
    emit(race, DIRT, pick(wheels), 30, [-0.2 * car.vx, -0.2 * car.vy]);
  }
  if (car.boostT > 0 && Math.random() < 0.8) puff(race, car, car.boostLv, 1);
}

function skid(race: Race, car: Car, wheels: readonly Point[]): void {
  for (const [i, from] of race.lastWheels.get(car)?.entries() ?? []) race.skid.push([from, wheels[i]]);
  race.lastWheels.set(car, wheels);
  while (race.skid.length > MAX_SKIDS) race.skid.shift();
  if (Math.random() < 0.5) emit(race, SMOKE, pick(wheels), 15);
}
