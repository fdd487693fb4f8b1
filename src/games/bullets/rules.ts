// The enemy planes and their bullets: when they come, how they fly and fire, and what touches the player's plane.
// Lengths are pixels, times seconds, angles radians with y pointing down.

import { TAU } from '../../base/geometry.ts';
import { dist, keep, pick, rand } from '../../base/util.ts';
import type { PerLevel } from '../../engine/levels.ts';

interface Tuning {
  /** Factors on the bullets' speed and on how often enemies come. */
  readonly speed: number;
  readonly rate: number;
  /** The head start of the difficulty clock. */
  readonly t0: number;
}

const lv: PerLevel<Tuning> = {
  easy: { speed: 0.8, rate: 0.7, t0: 0 },
  normal: { speed: 1, rate: 1, t0: 0 },
  hard: { speed: 1.15, rate: 1.25, t0: 20 },
};

export const BD = {
  /** Points for each second survived, and for each bullet grazed. */
  perSec: 10,
  graze: 5,
  /** The radius of the plane's hit point, and how close a bullet's edge must pass for a graze. */
  hitR: 4,
  grazeR: 22,
  bossEvery: 45,
  /** On the difficulty clock: when sweepers come, when gunships come, and when fighters begin to fire twice. */
  sweepT: 15,
  gunT: 30,
  spreadT: 20,
  lv,
} as const;

interface Position {
  readonly x: number;
  readonly y: number;
}
interface Body {
  x: number;
  y: number;
  vx: number;
  vy: number;
  readonly r: number;
}
export interface Bullet extends Body {
  readonly big: boolean;
  grazed: boolean;
}

interface Plane extends Body {
  /** The countdown to the next shot. */
  fire: number;
}
interface Fighter extends Plane {
  readonly kind: 'fighter';
  shots: number;
  /** Fires fans of three. */
  readonly spread: boolean;
}
interface Sweeper extends Plane {
  readonly kind: 'sweep';
}
/** A plane that descends to the height `stop`, fires from there for `stay` seconds, and climbs away. */
interface Hoverer extends Plane {
  readonly stop: number;
  stay: number;
  /** The angle of its turning pattern. */
  rot: number;
}
interface Gunship extends Hoverer {
  readonly kind: 'gun';
}
interface Bomber extends Hoverer {
  readonly kind: 'boss';
  /** The countdown to the aimed fan. */
  aimT: number;
}
export type Foe = Fighter | Sweeper | Gunship | Bomber;
export type FoeKind = Foe['kind'];

/** The canvas's size and the top of the playfield. */
interface Area {
  readonly W: number;
  readonly H: number;
  readonly top: number;
}

export interface Battle {
  readonly tuning: Tuning;
  readonly area: Area;
  /** The player's plane. */
  readonly target: Position;
  /** The difficulty clock. */
  tt: number;
  readonly foes: Foe[];
  readonly bullets: Bullet[];
  /** The countdown to the next plane of each kind. */
  readonly next: Record<FoeKind, number>;
  /** Bombers that have flown off. */
  bosses: number;
  onShot(x: number, y: number): void;
}

export function newBattle(tuning: Tuning, area: Area, target: Position, onShot: Battle['onShot']): Battle {
  const next = { fighter: 1, sweep: 6, gun: 8, boss: BD.bossEvery - (tuning.t0 % BD.bossEvery) };
  return { tuning, area, target, onShot, next, tt: tuning.t0, foes: [], bullets: [], bosses: 0 };
}

// ── arrivals ─────────────────────────────────────────────────────────────────────────────────────────────────────────

const NEW_FOE: { readonly [Kind in FoeKind]: (area: Area, tt: number) => Extract<Foe, { kind: Kind }> } = {
  fighter({ W, top }, tt) {
    const late = tt > BD.spreadT;
    const body = { x: rand(30, W - 30), y: top - 30, vx: rand(-30, 30), vy: rand(110, 150), r: 15 };
    return { kind: 'fighter', ...body, fire: rand(0.5, 0.9), shots: late ? 2 : 1, spread: late && Math.random() < 0.6 };
  },
  sweep({ W, H, top }) {
    const heading = pick([-1, 1]);
    const [x, y] = [heading > 0 ? -30 : W + 30, top + rand(70, 0.3 * H)];
    return { kind: 'sweep', x, y, vx: heading * rand(120, 160), vy: 0, r: 15, fire: 0.4 };
  },
  gun({ W, top }) {
    const body = { x: rand(70, W - 70), y: top - 40, vx: 0, vy: 90, r: 24 };
    return { kind: 'gun', ...body, fire: 0.6, stop: top + rand(90, 160), stay: 3.6, rot: rand(0, 6) };
  },
  boss({ W, top }) {
    const body = { x: W / 2, y: top - 70, vx: 0, vy: 60, r: 40 };
    return { kind: 'boss', ...body, fire: 1, stop: top + 120, stay: 9, rot: 0, aimT: 1.5 };
  },
};

export function spawn(battle: Battle, kind: FoeKind): void {
  battle.foes.push(NEW_FOE[kind](battle.area, battle.tt));
}

/** Runs the spawn countdowns, and returns whether a bomber has just arrived. */
export function spawnFoes(battle: Battle, dt: number): boolean {
  const { next, tt } = battle;
  const paced = dt * battle.tuning.rate;
  const bomberPresent = battle.foes.some(({ kind }) => kind === 'boss');

  function countDown(kind: FoeKind, seconds: number, restartAt: () => number): boolean {
    next[kind] -= seconds;
    if (next[kind] > 0) return false;
    next[kind] = restartAt();
    spawn(battle, kind);
    return true;
  }

  countDown('fighter', bomberPresent ? paced / 2 : paced, () => Math.max(0.4, 1.1 - 0.013 * tt));
  if (tt > BD.sweepT) countDown('sweep', paced, () => rand(5.5, 8.5));
  if (tt > BD.gunT && !bomberPresent) countDown('gun', paced, () => rand(9, 13));
  return countDown('boss', dt, () => BD.bossEvery);
}

// ── flying and firing ────────────────────────────────────────────────────────────────────────────────────────────────

const CLIMB_SPEED = 70;
const FIGHTER_FAN = [-0.26, 0, 0.26];
const BOMBER_FAN = [-0.4, -0.2, 0, 0.2, 0.4];
const RING = Array.from({ length: 12 }, (_, i) => (i * TAU) / 12);

/** The factor on a bullet's base speed; it stops growing at 90 on the difficulty clock. */
const speedFactor = ({ tuning, tt }: Battle): number => tuning.speed * Math.min(1.6, 1 + tt / 150);
const aim = ({ target }: Battle, from: Position): number => Math.atan2(target.y - from.y, target.x - from.x);
const below = ({ x, y }: Position, distance: number): Position => ({ x, y: y + distance });

function shoot(battle: Battle, { x, y }: Position, angle: number, baseSpeed: number, big = false): void {
  const speed = baseSpeed * speedFactor(battle);
  const [vx, vy] = [Math.cos(angle) * speed, Math.sin(angle) * speed];
  battle.bullets.push({ x, y, vx, vy, r: big ? 7 : 5, big, grazed: false });
  battle.onShot(x, y);
}

/** Fires one bullet at each offset from the angle to the player's plane. */
function shootAimed(battle: Battle, from: Position, offsets: readonly number[], baseSpeed: number): void {
  for (const offset of offsets) shoot(battle, from, aim(battle, from) + offset, baseSpeed);
}

/** Moves every enemy plane, lets it fire, and removes those that have left. */
export function moveFoes(battle: Battle, dt: number): void {
  keep(battle.foes, (foe) => {
    foe.x += foe.vx * dt;
    foe.y += foe.vy * dt;
    if (foe.kind === 'fighter') return flyFighter(battle, foe, dt);
    if (foe.kind === 'sweep') return flySweeper(battle, foe, dt);
    return flyHoverer(battle, foe, dt);
  });
}

// Each of the three returns whether the plane is still there.

function flyFighter(battle: Battle, foe: Fighter, dt: number): boolean {
  foe.fire -= dt;
  if (foe.fire <= 0 && foe.shots > 0 && foe.y > battle.area.top + 20) {
    foe.fire = 0.9;
    foe.shots--;
    if (foe.spread) shootAimed(battle, below(foe, 10), FIGHTER_FAN, 165);
    else shootAimed(battle, below(foe, 10), [0], 185);
  }
  return foe.y <= battle.area.H + 40;
}

function flySweeper(battle: Battle, foe: Sweeper, dt: number): boolean {
  const { W } = battle.area;
  foe.fire -= dt;
  if (foe.fire <= 0 && foe.x > 10 && foe.x < W - 10) {
    foe.fire = 0.38;
    // With y pointing down, a smaller angle leans to the right.
    shoot(battle, below(foe, 8), Math.PI / 2 - (battle.target.x - foe.x) * 0.0006, 150);
  }
  return foe.x >= -50 && foe.x <= W + 50;
}

function flyHoverer(battle: Battle, foe: Gunship | Bomber, dt: number): boolean {
  if (foe.vy > 0 && foe.y >= foe.stop) [foe.y, foe.vy] = [foe.stop, 0];
  if (foe.vy === 0) {
    foe.stay -= dt;
    foe.fire -= dt;
    if (foe.kind === 'gun') fireGunship(battle, foe);
    else fireBomber(battle, foe, dt);
    if (foe.stay <= 0) foe.vy = -CLIMB_SPEED;
  }
  const gone = foe.vy < 0 && foe.y < battle.area.top - 80;
  if (gone && foe.kind === 'boss') battle.bosses++;
  return !gone;
}

function fireGunship(battle: Battle, foe: Gunship): void {
  if (foe.fire > 0) return;
  foe.fire = 1.15;
  foe.rot += 0.35;
  for (const angle of RING) shoot(battle, foe, foe.rot + angle, 120);
}

/** A double spiral of big bullets, and now and then an aimed fan. */
function fireBomber(battle: Battle, foe: Bomber, dt: number): void {
  if (foe.fire <= 0) {
    foe.fire = 0.16;
    foe.rot += 0.42;
    for (const arm of [0, Math.PI]) shoot(battle, below(foe, 10), foe.rot + arm, 135, true);
  }
  foe.aimT -= dt;
  if (foe.aimT <= 0) {
    foe.aimT = 2;
    shootAimed(battle, below(foe, 20), BOMBER_FAN, 175);
  }
}

export function moveBullets({ bullets, area }: Battle, dt: number): void {
  keep(bullets, (bullet) => {
    bullet.x += bullet.vx * dt;
    bullet.y += bullet.vy * dt;
    return bullet.x >= -20 && bullet.x <= area.W + 20 && bullet.y >= area.top - 60 && bullet.y <= area.H + 20;
  });
}

// ── touching the player's plane ──────────────────────────────────────────────────────────────────────────────────────

/** A revive removes the enemy planes within this distance. */
const REVIVE_CLEARING = 160;

const distanceTo = (plane: Position, { x, y }: Position): number => dist(plane.x, plane.y, x, y);

/** A bullet counts only where it is at the end of a step, and grazes at most once. */
export function contact(plane: Position, bullet: Bullet): 'hit' | 'graze' | null {
  const distance = distanceTo(plane, bullet);
  if (distance < BD.hitR + 0.8 * bullet.r) return 'hit';
  return !bullet.grazed && distance < BD.grazeR + bullet.r ? 'graze' : null;
}

export const isRammed = ({ target, foes }: Battle): boolean =>
  foes.some((foe) => distanceTo(target, foe) < 0.7 * foe.r + 6);

/** Makes room for a revived plane. A bomber stays wherever it is. */
export function clearAround({ target, foes, bullets }: Battle): void {
  bullets.length = 0;
  keep(foes, (foe) => foe.kind === 'boss' || distanceTo(target, foe) > REVIVE_CLEARING);
}
