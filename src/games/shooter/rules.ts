// The enemy ships and the player's missiles: when they come, how they fly, and what hits what.
// Lengths are pixels, times seconds.

import { clamp, dist, keep, rand } from '../../base/util.ts';
import type { PerLevel } from '../../engine/levels.ts';

/** The difficulty clock starts at `t0` and runs `k` times as fast as the play time. */
export const LV: PerLevel<{ readonly t0: number; readonly k: number }> = {
  easy: { t0: 0, k: 0.6 },
  normal: { t0: 0, k: 1 },
  hard: { t0: 25, k: 1.3 },
};

export const TYPES = {
  drone: { r: 14, hp: 1, pts: 10, color: '#FF6B8B' },
  zig: { r: 12, hp: 1, pts: 20, color: '#FFC43D' },
  tank: { r: 24, hp: 4, pts: 40, color: '#C069FF' },
} as const;
export type FoeType = keyof typeof TYPES;
/**
 * After second `from` of the difficulty clock, new tanks gain a hit point each `every` seconds. Without that, three
 * missiles destroy everything that could ram the ship, and a ship that nobody steers never dies.
 */
const ARMOUR = { from: 180, every: 10 };

/** By fire power, from 1: the score that earns it, and each missile's offset from the ship and sideways speed. */
// biome-ignore format: one row a power
const VOLLEYS = [
  { from: 0, missiles: [[0, 0]] },
  { from: 350, missiles: [[-7, 0], [7, 0]] },
  { from: 900, missiles: [[-10, -90], [0, 0], [10, 90]] },
];
const VOLLEY_EVERY = 0.13;
const MISSILE_SPEED = 820;
const SHIP_RADIUS = 13;
const HIT_FLASH = 0.08;
/** A zig's weave: radians per second, and its greatest sideways speed. */
const WEAVE = { rate: 3, speed: 140 };

interface Position {
  readonly x: number;
  readonly y: number;
}
interface Mover {
  x: number;
  y: number;
  /** `y` before this frame's move. */
  py: number;
}
interface Missile extends Mover {
  readonly vx: number;
}
export interface Foe extends Mover {
  readonly type: FoeType;
  readonly vy: number;
  hp: number;
  readonly maxHp: number;
  /** The angle of a tank's picture, and its speed. */
  rot: number;
  readonly vr: number;
  /** The phase of a zig's weave. */
  ph: number;
  /** Seconds of white flash left after a hit. */
  hit: number;
}

export interface Battle {
  readonly bullets: Missile[];
  readonly foes: Foe[];
  /** The countdowns to the next volley and to the next enemy. */
  fire: number;
  spawn: number;
}

export const newBattle = (): Battle => ({ bullets: [], foes: [], fire: 0, spawn: 0.6 });

/** The fire power, 1 to 3. */
export const power = (score: number): number => VOLLEYS.filter(({ from }) => score >= from).length;

/** Runs the countdown to the next volley, and returns whether one was fired. */
export function fireVolley(battle: Battle, ship: Position, score: number, dt: number): boolean {
  battle.fire -= dt;
  if (battle.fire > 0) return false;
  battle.fire = VOLLEY_EVERY;
  const y = ship.y - 16;
  for (const [offset, vx] of VOLLEYS[power(score) - 1].missiles) {
    battle.bullets.push({ x: ship.x + offset, y, py: y, vx });
  }
  return true;
}

export function moveMissiles({ bullets }: Battle, dt: number): void {
  keep(bullets, (missile) => {
    missile.py = missile.y;
    missile.y -= MISSILE_SPEED * dt;
    missile.x += missile.vx * dt;
    return missile.y >= -20;
  });
}

/** `tt` is the difficulty clock. */
function pickType(tt: number): FoeType {
  if (tt > 25 && Math.random() < 0.18) return 'tank';
  return tt > 10 && Math.random() < 0.3 ? 'zig' : 'drone';
}

function hitPoints(type: FoeType, tt: number): number {
  const armour = Math.floor(Math.max(0, tt - ARMOUR.from) / ARMOUR.every);
  return TYPES[type].hp + (type === 'tank' ? armour : 0);
}

/** An enemy just above a canvas of that width. */
export function newFoe(type: FoeType, tt: number, width: number): Foe {
  const { r } = TYPES[type];
  const hp = hitPoints(type, tt);
  const [x, y] = [rand(r + 6, width - r - 6), -r - 10];
  const vy = rand(90, 150) * (type === 'tank' ? 0.6 : 1) + 2.2 * tt;
  return { type, x, y, py: y, vy, hp, maxHp: hp, rot: rand(0, 6), vr: rand(-2, 2), ph: rand(0, 6), hit: 0 };
}

export function spawnFoes(battle: Battle, tt: number, width: number, dt: number): void {
  battle.spawn -= dt;
  if (battle.spawn > 0) return;
  battle.spawn = Math.max(0.28, 0.85 - 0.01 * tt);
  battle.foes.push(newFoe(pickType(tt), tt, width));
}

export function moveFoes({ foes }: Battle, width: number, height: number, dt: number): void {
  keep(foes, (foe) => {
    foe.py = foe.y;
    foe.y += foe.vy * dt;
    foe.rot += foe.vr * dt;
    foe.hit = Math.max(0, foe.hit - dt);
    if (foe.type === 'zig') {
      foe.ph += WEAVE.rate * dt;
      foe.x = clamp(foe.x + Math.cos(foe.ph) * WEAVE.speed * dt, TYPES.zig.r, width - TYPES.zig.r);
    }
    return foe.y <= height + 40;
  });
}

/** A swept test: the two can pass each other within one frame, so their offsets before and after it both count. */
function meets(missile: Missile, foe: Foe): boolean {
  const { r } = TYPES[foe.type];
  const [before, after] = [missile.py - foe.py, missile.y - foe.y];
  const reach = r + 8;
  return Math.abs(missile.x - foe.x) < r + 3 && Math.min(before, after) < reach && Math.max(before, after) > -reach;
}

/** Lets each missile hit at most one enemy. Removes the destroyed enemies and returns them. */
export function strike({ bullets, foes }: Battle): Foe[] {
  keep(bullets, (missile) => {
    const struck = foes.find((foe) => foe.hp > 0 && meets(missile, foe));
    if (!struck) return true;
    struck.hp--;
    struck.hit = HIT_FLASH;
    return false;
  });
  const destroyed = foes.filter(({ hp }) => hp === 0);
  keep(foes, ({ hp }) => hp > 0);
  return destroyed;
}

export const isRammed = ({ foes }: Battle, ship: Position): boolean =>
  foes.some(({ type, x, y }) => dist(ship.x, ship.y, x, y) < 0.85 * TYPES[type].r + SHIP_RADIUS);
