// Advances a match by one step: the units, the water in flight, and the flower zone. Pure.

import { patch, rand } from '../../base/util.ts';
import { think } from './ai.ts';
import { distance, inFence, inField, spawnOf, type Team, UR, Z } from './field.ts';
import {
  addRing,
  DROPLET,
  damage,
  enemiesOf,
  LONG_AGO,
  type Owner,
  type SplashBalloon,
  type SplashShot,
  type SplashState,
  type SplashUnit,
  shoot,
} from './rules.ts';

/** Percent of bloom per second for one unit in the zone; each further unit adds a fifth of it. */
const FILL = 100 / 34;
/** A unit that has neither fired nor been hit for `after` seconds regains `rate` of its health per second. */
const DRYING = { after: 2.5, rate: 0.14 };
/** The drops of the squirrel's special. */
const BURST = { gap: 0.06, spread: 0.25, speed: 540, extraRange: 30, dmg: 5 };
const SHOT_REACH = UR + 5;
/** A balloon's burst also hits units whose centre is this far outside it. */
const BURST_MARGIN = 0.6 * UR;

/** Acts for a unit in play that a person controls. */
type Control = (unit: SplashUnit, dt: number) => void;

/** Returns true when the match must end. */
export function step(state: SplashState, dt: number, control?: Control): boolean {
  state.t += dt;
  state.time -= dt;
  state.flip = !state.flip;
  for (const unit of state.flip ? state.units : state.units.toReversed()) stepUnit(state, unit, dt, control);
  state.shots = state.shots.filter((shot) => flyShot(state, shot, dt));
  state.balloons = state.balloons.filter((balloon) => flyBalloon(state, balloon, dt));
  fadeMarks(state, dt);
  bloom(state, dt);
  return Math.max(...state.zone) >= 100 || state.time <= 0;
}

/** The team with more bloom, unrounded; -1 for a draw. */
export const winnerOf = ({ zone: [a, b] }: SplashState): Team | -1 => (a === b ? -1 : a > b ? 0 : 1);

function stepUnit(state: SplashState, unit: SplashUnit, dt: number, control?: Control): void {
  const { x, y, H } = unit;
  unit.cd -= dt;
  unit.hurtT += dt;
  unit.shotT += dt;
  if (unit.dead) {
    unit.dead -= dt;
    if (unit.dead <= 0) respawn(unit);
    return;
  }
  if (Math.min(unit.hurtT, unit.shotT) > DRYING.after) unit.hp = Math.min(H.hp, unit.hp + DRYING.rate * H.hp * dt);
  if (unit.burst) continueBurst(state, unit, dt);
  if (unit.ai) think(state, unit, dt);
  else control?.(unit, dt);
  unit.vx = (unit.x - x) / Math.max(dt, 0.001);
  unit.vy = (unit.y - y) / Math.max(dt, 0.001);
}

function respawn(unit: SplashUnit): void {
  const home = spawnOf(unit.team, unit.k);
  patch(unit, { ...home, dead: 0, hp: unit.H.hp, hurtT: LONG_AGO, shotT: LONG_AGO, vx: 0, vy: 0 });
  unit.mind.checkedAt = home;
}

function continueBurst(state: SplashState, unit: SplashUnit, dt: number): void {
  unit.bT -= dt;
  if (unit.bT > 0) return;
  const { gap, spread, speed, extraRange, dmg } = BURST;
  patch(unit, { bT: gap, burst: unit.burst - 1 });
  shoot(state, unit, unit.ang + rand(-spread, spread), { kind: 'drop', speed, range: unit.H.range + extraRange, dmg });
  state.fx.burst?.(unit);
}

/** Returns whether the shot flies on. */
function flyShot(state: SplashState, shot: SplashShot, dt: number): boolean {
  shot.x += shot.vx * dt;
  shot.y += shot.vy * dt;
  shot.left -= Math.hypot(shot.vx, shot.vy) * dt;
  if (shot.left <= 0 || !inField(shot) || inFence(shot)) return false;
  const victim = enemiesOf(state, shot.team).find((enemy) => distance(enemy, shot) < SHOT_REACH);
  if (!victim) return true;
  damage(state, victim, shot.dmg, shot.o);
  addRing(state, { x: shot.x, y: shot.y, t: 0.18, r: 14, c: DROPLET });
  return false;
}

/** Returns whether the balloon flies on. */
function flyBalloon(state: SplashState, balloon: SplashBalloon, dt: number): boolean {
  balloon.t += dt;
  if (balloon.t < balloon.dur) return true;
  const { x1: x, y1: y, r, o: thrower } = balloon;
  addRing(state, { x, y, t: 0.35, r, c: '#8FE3FF' });
  for (const enemy of enemiesOf(state, balloon.team)) {
    if (distance(enemy, { x, y }) < r + BURST_MARGIN) damage(state, enemy, balloon.dmg, thrower);
  }
  state.fx.pop?.(thrower);
  return false;
}

/** Counts the rings and beams down, and drops those whose time is up. */
export function fadeMarks(state: SplashState, dt: number): void {
  const lasts = (mark: { t: number }) => {
    mark.t -= dt;
    return mark.t > 0;
  };
  state.rings = state.rings.filter(lasts);
  state.beams = state.beams.filter(lasts);
}

function bloom(state: SplashState, dt: number): void {
  const count: [number, number] = [0, 0];
  for (const unit of state.units) if (!unit.dead && distance(unit, Z) < Z.r) count[unit.team]++;
  state.count = count;
  const owner = count[0] && !count[1] ? 0 : count[1] && !count[0] ? 1 : -1;
  if (owner !== -1) state.zone[owner] = Math.min(100, state.zone[owner] + FILL * (0.8 + 0.2 * count[owner]) * dt);
  setOwner(state, owner);
}

export function setOwner(state: SplashState, owner: Owner): void {
  if (owner === state.owner) return;
  state.owner = owner;
  state.fx.owner?.(owner);
}
