// The short-lived things that a round shows besides the match: spray, puddles, numbers, texts, the feed and the fallen.
// Positions are field units; `life` is the age in seconds.

import { TAU } from '../../base/geometry.ts';
import { patch, rand } from '../../base/util.ts';
import type { Position, Team } from './field.ts';
import type { ShownBalloon, ShownShot } from './round.ts';
import type { Owner, SplashUnit } from './rules.ts';

/** Lifetimes in seconds. */
export const LIFE = { drop: 1.2, puddle: 2.8, number: 0.85, text: 1.1, feed: 3.5, ghost: 0.55 } as const;
/** The durations of the hurt flash, the hit marker and a knock-back, in seconds. */
export const LASTS = { hurtFlash: 0.35, hitMarker: 0.18, knockBack: 0.14 } as const;
const MAX_DROPS = 260;
const MAX_PUDDLES = 40;
const MAX_FEED_ROWS = 3;
/** Hits on one unit within this many seconds add up to one number. */
const NUMBER_MERGE = 0.35;
/** In field units per second². */
const GRAVITY = 620;

interface Aging {
  life: number;
}
interface Drop extends Position, Aging {
  /** The height above the ground. */
  z: number;
  vx: number;
  vy: number;
  vz: number;
  readonly r: number;
  readonly team: Team;
}
interface Puddle extends Position, Aging {
  readonly r: number;
  readonly rot: number;
  readonly team: Team;
}
interface DamageNumber extends Position, Aging {
  readonly unit: SplashUnit;
  /** "me": the player dealt it; "hurt": the player took it. */
  readonly kind: 'me' | 'hurt' | 'plain';
  n: number;
}
interface FloatingText extends Position, Aging {
  readonly text: string;
  readonly color: string;
  readonly size: number;
}
interface FeedRow extends Aging {
  readonly from?: SplashUnit;
  readonly victim: SplashUnit;
}
/** A hero falling over where it was knocked out. */
interface Ghost extends Position, Aging {
  readonly unit: SplashUnit;
  readonly fa: number;
}

export interface Particles {
  drops: Drop[];
  puddles: Puddle[];
  nums: DamageNumber[];
  texts: FloatingText[];
  feed: FeedRow[];
  ghosts: Ghost[];
  /** What was in the air in the previous frame. */
  lastShots: readonly ShownShot[];
  lastBalloons: readonly ShownBalloon[];
  prevOwner: Owner;
  /** Seconds left of the hit-stop, the hurt flash and the hit marker. */
  stopT: number;
  hurtFlash: number;
  hitMarker: number;
  /** Seconds until the hit sound, the hit vibration and a zone message may come again. */
  soundT: number;
  hapticT: number;
  zoneMessageT: number;
}

export const newParticles = (): Particles => ({
  drops: [],
  puddles: [],
  nums: [],
  texts: [],
  feed: [],
  ghosts: [],
  lastShots: [],
  lastBalloons: [],
  prevOwner: -1,
  stopT: 0,
  hurtFlash: 0,
  hitMarker: 0,
  soundT: 0,
  hapticT: 0,
  zoneMessageT: 0,
});

/** Throws `n` drops in all directions, and leaves a puddle of the radius `puddleR` if one is given. */
export function splash(vfx: Particles, at: Position, team: Team, n: number, power: number, puddleR = 0): void {
  const { x, y } = at;
  for (let i = 0; i < n && vfx.drops.length < MAX_DROPS; i++) {
    const [angle, speed] = [rand(0, TAU), rand(50, 180) * power];
    const [vx, vy, vz] = [speed * Math.cos(angle), 0.75 * speed * Math.sin(angle), rand(70, 210) * power];
    vfx.drops.push({ x, y, z: rand(6, 14), vx, vy, vz, r: rand(1.6, 3.6) * Math.min(1.5, power), team, life: 0 });
  }
  if (puddleR) puddle(vfx, at, team, puddleR);
}

/** Throws `n` fine drops in about the direction `aimed`, as from a muzzle. */
export function spray(vfx: Particles, { x, y }: Position, team: Team, n: number, power: number, aimed: number): void {
  for (let i = 0; i < n && vfx.drops.length < MAX_DROPS; i++) {
    const [angle, speed] = [aimed + rand(-0.35, 0.35), rand(110, 240) * power];
    const [vx, vy] = [speed * Math.cos(angle), speed * Math.sin(angle)];
    vfx.drops.push({ x, y, z: 12, vx, vy, vz: rand(30, 90), r: rand(1.2, 2.5), team, life: 0 });
  }
}

function puddle(vfx: Particles, { x, y }: Position, team: Team, r: number): void {
  vfx.puddles.push({ x, y, r, rot: rand(0, 3), team, life: 0 });
  if (vfx.puddles.length > MAX_PUDDLES) vfx.puddles.shift();
}

export function addNumber(vfx: Particles, unit: SplashUnit, n: number, kind: DamageNumber['kind']): void {
  const fresh = vfx.nums.find((one) => one.unit === unit && one.kind === kind && one.life < NUMBER_MERGE);
  if (fresh) patch(fresh, { n: fresh.n + n, life: 0 });
  else vfx.nums.push({ unit, x: unit.x, y: unit.y, n, kind, life: 0 });
}

export function addFeedRow(vfx: Particles, victim: SplashUnit, from?: SplashUnit): void {
  vfx.feed = [...vfx.feed, { victim, from, life: 0 }].slice(-MAX_FEED_ROWS);
}

const TIMERS = ['hurtFlash', 'hitMarker', 'soundT', 'hapticT', 'zoneMessageT'] as const;

export function moveParticles(vfx: Particles, dt: number): void {
  for (const timer of TIMERS) vfx[timer] = Math.max(0, vfx[timer] - dt);
  const aged = <T extends Aging>(list: T[], lifetime: number): T[] => {
    for (const item of list) item.life += dt;
    return list.filter(({ life }) => life < lifetime);
  };
  vfx.drops = aged(vfx.drops, LIFE.drop).filter((drop) => moveDrop(vfx, drop, dt));
  vfx.puddles = aged(vfx.puddles, LIFE.puddle);
  vfx.nums = aged(vfx.nums, LIFE.number);
  vfx.texts = aged(vfx.texts, LIFE.text);
  vfx.feed = aged(vfx.feed, LIFE.feed);
  vfx.ghosts = aged(vfx.ghosts, LIFE.ghost);
  for (const number of vfx.nums) if (!number.unit.dead) patch(number, { x: number.unit.x, y: number.unit.y });
}

/** Returns whether the drop is still in the air. */
function moveDrop(vfx: Particles, drop: Drop, dt: number): boolean {
  const drag = 0.985 ** (60 * dt);
  drop.x += drop.vx * dt;
  drop.y += drop.vy * dt;
  drop.vx *= drag;
  drop.vy *= drag;
  drop.vz -= GRAVITY * dt;
  drop.z += drop.vz * dt;
  if (drop.z > 0) return true;
  if (drop.r > 2.6 && Math.random() < 0.25) puddle(vfx, drop, drop.team, 2 + drop.r);
  return false;
}
