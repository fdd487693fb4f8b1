// The AI of a seat: it walks to its place in the zone or circles an enemy, retreats when soaked, and leads its shots.

import { rand } from '../../base/util.ts';
import { ahead, angleTo, blocked, distance, type Position, spawnOf, Z } from './field.ts';
import {
  type AiLevelId,
  BALLOON_FLIGHT,
  fire,
  moveUnit,
  nearestEnemy,
  SHOT_SPEED,
  type SplashState,
  type SplashUnit,
  special,
} from './rules.ts';

interface AiLevel {
  /** The largest aim error, in radians. */
  readonly err: number;
  /** Seconds for which a target must stay in sight before the first shot. */
  readonly react: number;
  /** The factor on the cooldown of shots. */
  readonly slow: number;
  /** A charged special is used three times this often per second. */
  readonly special: number;
}
const AI_LV: Readonly<Record<AiLevelId, AiLevel>> = {
  easy: { err: 0.34, react: 0.55, slow: 1.45, special: 0.25 },
  normal: { err: 0.165, react: 0.3, slow: 1.13, special: 0.55 },
  hard: { err: 0.1, react: 0.2, slow: 1.03, special: 0.9 },
  mate: { err: 0.15, react: 0.28, slow: 1.1, special: 0.6 },
};

/** How far beyond the hero's range an enemy is noticed, circled, and fired at. */
const MARGIN = { notice: 150, circle: 40, fire: 6 };
/** Below this share of its health a unit retreats. */
const WEAK = 0.3;
const NEAR_ZONE = Z.r + 60;
const ARRIVED = 6;
/** A unit that has moved less than `distance` in `seconds` walks sideways for `sidestep` seconds. */
const STUCK = { distance: 12, seconds: 0.5, sidestep: 0.7 };

/** Plays one step for a unit that is in play. */
export function think(state: SplashState, unit: SplashUnit, dt: number): void {
  const { mind } = unit;
  const level = AI_LV[state.lv[unit.team]];
  const target = nearestEnemy(state, unit, unit.H.range + MARGIN.notice);
  mind.slow = level.slow;
  mind.aiT -= dt;
  if (mind.aiT <= 0) {
    mind.aiT = rand(0.3, 0.5);
    if (target && Math.random() < 0.25) mind.side = -mind.side;
    mind.goal = goalOf(unit, target);
  }
  walk(unit, dt);
  mind.react = target ? mind.react - dt : level.react;
  if (target && mind.react <= 0) attack(state, unit, target, level, dt);
}

function goalOf(unit: SplashUnit, target: SplashUnit | undefined): Position {
  const { H, hp, k, team, mind } = unit;
  const holdsZone = distance(unit, Z) < NEAR_ZONE && hp > WEAK * H.hp;
  if (target && !holdsZone && distance(unit, target) < H.range + MARGIN.circle) {
    return ahead(target, angleTo(target, unit) + 0.7 * mind.side, 0.72 * H.range);
  }
  const inZoneSquare = Math.abs(unit.x - Z.x) < Z.r && Math.abs(unit.y - Z.y) < Z.r;
  if (hp < WEAK * H.hp && !inZoneSquare) return spawnOf(team, k);
  return ahead(Z, 2.09 * k + 3.14 * team, 0.55 * Z.r);
}

function walk(unit: SplashUnit, dt: number): void {
  const { mind, x, y } = unit;
  const away = distance(unit, mind.goal);
  const [dx, dy] = away > ARRIVED ? [(mind.goal.x - x) / away, (mind.goal.y - y) / away] : [0, 0];
  mind.stuckT += dt;
  if (mind.stuckT > STUCK.seconds) {
    if (away > STUCK.distance && distance(unit, mind.checkedAt) < STUCK.distance) mind.stuck = STUCK.sidestep;
    mind.checkedAt = { x, y };
    mind.stuckT = 0;
  }
  if (mind.stuck > 0) {
    mind.stuck -= dt;
    moveUnit(unit, -dy * mind.side, dx * mind.side, dt);
  } else moveUnit(unit, dx, dy, dt);
}

function attack(state: SplashState, unit: SplashUnit, target: SplashUnit, level: AiLevel, dt: number): void {
  const { range, shot } = unit.H;
  const away = distance(unit, target);
  if (away > range + MARGIN.fire || (shot !== 'balloon' && blocked(unit, target))) return;
  const flight = shot === 'balloon' ? BALLOON_FLIGHT : away / SHOT_SPEED[shot];
  const at = { x: target.x + target.vx * flight, y: target.y + target.vy * flight };
  const aim = { ang: angleTo(unit, at) + rand(-level.err, level.err), at };
  if (unit.charge >= 1 && Math.random() < 3 * level.special * dt) special(state, unit, aim);
  else fire(state, unit, aim);
}
