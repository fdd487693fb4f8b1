// The bird's flight and the pillars that scroll towards it. Lengths are in pixels, and y grows downwards.

import { clamp, keep, rand } from '../../base/util.ts';
import type { Resizable } from '../../kits/flight.ts';

interface Tuning {
  /** The world's speed in px/s: at the start, and more for each point. */
  readonly v0: number;
  readonly dv: number;
  /** A gap's height: at the start, at least, and less for each point. */
  readonly gap0: number;
  readonly gapMin: number;
  readonly dgap: number;
}
export const LV = {
  easy: { v0: 150, dv: 2, gap0: 230, gapMin: 170, dgap: 1.4 },
  normal: { v0: 175, dv: 2.2, gap0: 200, gapMin: 150, dgap: 1.6 },
  hard: { v0: 205, dv: 2.4, gap0: 180, gapMin: 135, dgap: 1.6 },
} satisfies Record<string, Tuning>;

/** A pillar's width. */
export const PW = 66;
/** In px/s and px/s². */
export const FLAP_SPEED = -430;
const GRAVITY = 1500;
const MAX_FALL = 760;
/** The least y of the bird's centre. */
const CEILING = 14;
/** How near the bird's centre may come to a pillar, and to the ground. */
const CLEARANCE = { pillar: 13, ground: 15 };
/** The most that a gap's centre differs from the one before. */
const MAX_CLIMB = 180;

/** The canvas: its width, the top of its playfield, and the ground line. */
export interface Sky {
  readonly w: number;
  readonly top: number;
  readonly ground: number;
}

export interface Pillar {
  /** The left edge. */
  x: number;
  /** The gap's centre and height. */
  gy: number;
  readonly gap: number;
  passed: boolean;
}

/** `inv` is safety from the pillars only. */
export interface Flight extends Resizable {
  readonly tuning: Tuning;
  sky: Sky;
  /** The height of the bird's centre, and its vertical speed. */
  y: number;
  vy: number;
  /** Oldest first. */
  pipes: Pillar[];
  /** How far the world has moved. */
  scroll: number;
}

export const birdX = ({ sky }: Flight): number => 0.3 * sky.w;

/** How hard the flight is at a score. */
export function pace({ v0, dv, gap0, gapMin, dgap }: Tuning, score: number) {
  return {
    speed: v0 + Math.min(score, 60) * dv,
    gap: Math.max(gapMin, gap0 - score * dgap),
    spacing: Math.max(210, 250 - 1.2 * score),
  };
}

export function fall(flight: Flight, dt: number): void {
  flight.inv = Math.max(0, flight.inv - dt);
  // The speed that a frame of 1/60 s ends with, corrected for other lengths: a flap is as high at every frame rate.
  const speed = Math.min(flight.vy + (GRAVITY / 2) * (dt + 1 / 60), MAX_FALL);
  flight.vy = Math.min(flight.vy + GRAVITY * dt, MAX_FALL);
  flight.y += speed * dt;
  if (flight.y >= CEILING) return;
  flight.y = CEILING;
  flight.vy = 0;
}

/** Scrolls the world. Returns true when the bird has just passed a pillar. */
export function scrollOn(flight: Flight, score: number, dt: number): boolean {
  const { sky, pipes } = flight;
  const { speed, gap, spacing } = pace(flight.tuning, score);
  const newest = pipes.at(-1);
  if (!newest || newest.x < sky.w - spacing) pipes.push(newPillar(sky, gap, newest));
  flight.scroll += speed * dt;
  for (const pipe of pipes) pipe.x -= speed * dt;
  const cleared = pipes.find(({ x, passed }) => !passed && x + PW < birdX(flight));
  if (cleared) cleared.passed = true;
  keep(pipes, ({ x }) => x > -PW - 10);
  return Boolean(cleared);
}

function newPillar(sky: Sky, gap: number, previous?: Pillar): Pillar {
  const [highest, lowest] = gapBand(sky, gap);
  const gy = clamp((previous?.gy ?? (highest + lowest) / 2) + rand(-MAX_CLIMB, MAX_CLIMB), highest, lowest);
  return { x: sky.w + (previous ? 20 : 160), gy, gap, passed: false };
}

/** The range of a gap's centre. It is never empty: the least playfield is higher than the widest gap. */
const gapBand = ({ top, ground }: Sky, gap: number) => [top + gap / 2 + 10, ground - gap / 2 - 30] as const;

export const hitsGround = ({ y, sky }: Flight): boolean => y + CLEARANCE.ground > sky.ground;

export function hitsPillar(flight: Flight): boolean {
  const [x, reach] = [birdX(flight), CLEARANCE.pillar];
  const touches = (pipe: Pillar) =>
    x + reach > pipe.x && x - reach < pipe.x + PW && Math.abs(flight.y - pipe.gy) + reach > pipe.gap / 2;
  return flight.inv === 0 && flight.pipes.some(touches);
}

/** Moves the bird and the pillars to the same relative places in another sky. Returns false if nothing had to move. */
export function refit(flight: Flight, sky: Sky): boolean {
  const [kx, ky] = [sky.w / flight.sky.w, sky.ground / flight.sky.ground];
  flight.sky = sky;
  if (kx === 1 && ky === 1) return false;
  flight.y = clamp(flight.y * ky, CEILING, sky.ground - 30);
  for (const pipe of flight.pipes) {
    pipe.x *= kx;
    pipe.gy = clamp(pipe.gy * ky, ...gapBand(sky, pipe.gap));
  }
  return true;
}
