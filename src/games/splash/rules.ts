// The state of a splash battle and what a unit can do: see, move, fire, and take damage. `step.ts` runs the match.
// Pure: the server runs it too. Lengths are field units, times seconds, angles radians with 0 to the right.

import type { Level } from '../../base/terms.ts';
import { clamp, patch } from '../../base/util.ts';
import { ahead, angleTo, distance, inBush, keepClear, type Position, spawnOf, type Team, UR, WH, WW } from './field.ts';
import { type Entrant, HEROES, type HeroDef } from './heroes.ts';

/** The length of a match. */
export const TIME = 150;
const RESPAWN = 3;
/** The damage that a unit must deal to charge its special. */
const FULL_CHARGE_DAMAGE = 95;
/** The value of `hurtT` and `shotT` for a unit that has just spawned. */
export const LONG_AGO = 9;
export const SHOT_SPEED = { drop: 520, jet: 760 } as const;
export const BALLOON_FLIGHT = 0.55;
const BALLOON_RADIUS = 58;
export const DROPLET = '#BFEFFF';

/** "mate" is the strength of the player's team-mates, and of every AI seat online. */
export type AiLevelId = Level | 'mate';

/** What the AI remembers about a unit between steps. */
interface Mind {
  /** Seconds until it plans again. */
  aiT: number;
  goal: Position;
  /** The direction in which it circles and sidesteps: 1 or -1. */
  side: number;
  /** Seconds until it reacts to its target. */
  react: number;
  /** Seconds of sidestep left. */
  stuck: number;
  /** Seconds since the last check for being stuck, and the position at that check. */
  stuckT: number;
  checkedAt: Position;
  /** The factor on the cooldown of shots. */
  slow: number;
}
export interface SplashUnit extends Entrant, Position {
  /** The seat. */
  readonly i: number;
  readonly H: HeroDef;
  vx: number;
  vy: number;
  /** The angle of the last shot. */
  ang: number;
  hp: number;
  /** Seconds until the next normal shot. */
  cd: number;
  /** 0 to 1; the special needs 1. */
  charge: number;
  /** Seconds of rest left after a knock-out; 0 while in play. */
  dead: number;
  kills: number;
  deaths: number;
  /** Seconds since the last damage taken, and since the last shot. */
  hurtT: number;
  shotT: number;
  /** Drops left in the squirrel's special, and seconds until the next one. */
  burst: number;
  bT: number;
  ai: boolean;
  readonly mind: Mind;
}
export interface SplashShot extends Position {
  readonly id: number;
  readonly team: Team;
  readonly kind: 'drop' | 'jet';
  /** The shooter. */
  readonly o: SplashUnit;
  readonly vx: number;
  readonly vy: number;
  /** The range still to fly. */
  left: number;
  readonly dmg: number;
}
export interface Segment {
  readonly x0: number;
  readonly y0: number;
  readonly x1: number;
  readonly y1: number;
}
export interface SplashBalloon extends Segment {
  readonly id: number;
  readonly team: Team;
  /** The thrower. */
  readonly o: SplashUnit;
  /** Seconds flown, out of `dur`. */
  t: number;
  readonly dur: number;
  readonly dmg: number;
  readonly r: number;
}
/** Beams and rings are only for show; `t` is the time left. */
export interface SplashBeam extends Segment {
  t: number;
  readonly team: Team;
}
interface SplashRing extends Position {
  t: number;
  readonly r: number;
  readonly c: string;
}
/** The team that holds the zone alone, or -1. */
export type Owner = Team | -1;

/** Called as things happen. The app plays its effects here; the server records events. */
export interface SplashHooks {
  fire?(unit: SplashUnit): void;
  burst?(unit: SplashUnit): void;
  special?(unit: SplashUnit): void;
  pop?(thrower: SplashUnit): void;
  hit?(victim: SplashUnit, from: SplashUnit | undefined, dmg: number): void;
  kill?(victim: SplashUnit, from: SplashUnit | undefined): void;
  ring?(ring: SplashRing): void;
  beam?(beam: SplashBeam): void;
  owner?(owner: Owner): void;
}
export interface SplashState {
  /** By seat. */
  readonly units: readonly SplashUnit[];
  shots: SplashShot[];
  balloons: SplashBalloon[];
  beams: SplashBeam[];
  rings: SplashRing[];
  /** By team: the bloom in percent, and the units in the zone. */
  zone: [number, number];
  count: [number, number];
  owner: Owner;
  /** Seconds left, and seconds elapsed. */
  time: number;
  t: number;
  /** Set by whoever runs the match. From then on nothing fires and nothing hurts. */
  over: boolean;
  readonly lv: readonly [AiLevelId, AiLevelId];
  fx: SplashHooks;
  /** The last id given to a shot or balloon. */
  sid: number;
  /** Units act in seat order and in reverse by turns, so that neither team always shoots first. */
  flip: boolean;
}

export function newGame(
  seats: readonly Entrant[],
  { lv = ['mate', 'mate'], time = TIME }: Partial<Pick<SplashState, 'lv' | 'time'>> = {},
): SplashState {
  return {
    units: seats.map(newUnit),
    shots: [],
    balloons: [],
    beams: [],
    rings: [],
    zone: [0, 0],
    count: [0, 0],
    owner: -1,
    time,
    t: 0,
    over: false,
    lv,
    fx: {},
    sid: 0,
    flip: false,
  };
}

function newUnit(entrant: Entrant, i: number): SplashUnit {
  const { team, k, hero } = entrant;
  const home = spawnOf(team, k);
  return {
    ...entrant,
    ...home,
    i,
    H: HEROES[hero],
    vx: 0,
    vy: 0,
    ang: team ? Math.PI / 2 : -Math.PI / 2,
    hp: HEROES[hero].hp,
    cd: 0.5,
    charge: 0,
    dead: 0,
    kills: 0,
    deaths: 0,
    hurtT: LONG_AGO,
    shotT: LONG_AGO,
    burst: 0,
    bT: 0,
    ai: true,
    mind: { aiT: 0, goal: home, side: k === 1 ? 1 : -1, react: 0, stuck: 0, stuckT: 0, checkedAt: home, slow: 1 },
  };
}

// ── seeing and moving ────────────────────────────────────────────────────────────────────────────────────────────────

/** A bush hides a unit unless it has just fired, has just been hit, or a viewer stands this close. */
const BUSH_SIGHT = 110;
/** Auto-aim follows enemies this far beyond the hero's range. */
const AIM_MARGIN = 60;

export function seen(state: SplashState, unit: SplashUnit, viewers: Team): boolean {
  if (unit.dead) return false;
  if (!inBush(unit) || unit.shotT < 1 || unit.hurtT < 0.6) return true;
  return state.units.some((one) => one.team === viewers && !one.dead && distance(one, unit) < BUSH_SIGHT);
}

/** The nearest enemy within `range` that the unit's team can see. */
export function nearestEnemy(state: SplashState, unit: SplashUnit, range: number): SplashUnit | undefined {
  let nearest: SplashUnit | undefined;
  let least = range;
  for (const enemy of state.units) {
    const away = distance(unit, enemy);
    if (enemy.team === unit.team || away >= least || !seen(state, enemy, unit.team)) continue;
    nearest = enemy;
    least = away;
  }
  return nearest;
}

/** A direction of fire. The point `at` only sets how far a balloon flies; without it, the full range. */
export interface Aim {
  readonly ang: number;
  readonly at?: Position;
}

/** Aims at the nearest visible enemy; without one, along the last shot. */
export function aimAuto(state: SplashState, unit: SplashUnit): Aim {
  const at = nearestEnemy(state, unit, unit.H.range + AIM_MARGIN);
  return { ang: at ? angleTo(unit, at) : unit.ang, at };
}

/** Walks in the direction (dx, dy), whose length is at most 1. Units pass through each other. */
export function moveUnit(unit: SplashUnit, dx: number, dy: number, dt: number): void {
  unit.x += unit.H.speed * dt * dx;
  unit.y += unit.H.speed * dt * dy;
  keepClear(unit);
}

// ── water ────────────────────────────────────────────────────────────────────────────────────────────────────────────

const BURST_DROPS = 14;
/** The hedgehog's special: one balloon on the aimed spot and four around it. */
const RAIN = { dmg: 16, spread: 72, angles: [0, 1, 2, 3].map((i) => 0.6 + i * 1.5708) };
/** The rabbit's special, which passes through fences and enemies. */
const BEAM = { dmg: 38, length: 620, halfWidth: UR + 12, seconds: 0.28 };

/** Fires a normal shot. Returns false when the unit cannot fire yet. */
export function fire(state: SplashState, unit: SplashUnit, aim: Aim): boolean {
  if (unit.dead || unit.cd > 0 || state.over) return false;
  const { cd, dmg, range, shot } = unit.H;
  patch(unit, { ang: aim.ang, cd: cd * (unit.ai ? unit.mind.slow : 1), shotT: 0 });
  if (shot === 'balloon') lob(state, unit, landingOf(unit, aim), dmg);
  else shoot(state, unit, aim.ang, { kind: shot, speed: SHOT_SPEED[shot], range, dmg });
  state.fx.fire?.(unit);
  return true;
}

/** Uses the hero's special, whatever the cooldown. Returns false unless it is fully charged. */
export function special(state: SplashState, unit: SplashUnit, aim: Aim): boolean {
  if (unit.dead || unit.charge < 1 || state.over) return false;
  patch(unit, { charge: 0, ang: aim.ang, shotT: 0 });
  if (unit.hero === 'squirrel') patch(unit, { burst: BURST_DROPS, bT: 0 });
  else if (unit.hero === 'hedgehog') rain(state, unit, landingOf(unit, aim));
  else pierce(state, unit);
  state.fx.special?.(unit);
  return true;
}

export function shoot(
  state: SplashState,
  unit: SplashUnit,
  ang: number,
  { kind, speed, range, dmg }: Pick<SplashShot, 'kind' | 'dmg'> & { speed: number; range: number },
): void {
  const { team, x, y } = unit;
  const [vx, vy] = [speed * Math.cos(ang), speed * Math.sin(ang)];
  state.shots.push({ id: ++state.sid, team, kind, o: unit, x, y, vx, vy, left: range, dmg });
}

const landingOf = (unit: SplashUnit, { ang, at }: Aim): Position =>
  ahead(unit, ang, at ? Math.min(unit.H.range, distance(unit, at)) : unit.H.range);

function lob(state: SplashState, unit: SplashUnit, to: Position, dmg: number): void {
  const path = { x0: unit.x, y0: unit.y, x1: clamp(to.x, 0, WW), y1: clamp(to.y, 0, WH) };
  const flight = { t: 0, dur: BALLOON_FLIGHT };
  state.balloons.push({ id: ++state.sid, team: unit.team, o: unit, ...path, ...flight, dmg, r: BALLOON_RADIUS });
}

function rain(state: SplashState, unit: SplashUnit, centre: Position): void {
  lob(state, unit, centre, RAIN.dmg);
  for (const ang of RAIN.angles) lob(state, unit, ahead(centre, ang, RAIN.spread), RAIN.dmg);
}

function pierce(state: SplashState, unit: SplashUnit): void {
  const { x, y, ang, team } = unit;
  const end = ahead(unit, ang, BEAM.length);
  const beam = { x0: x, y0: y, x1: end.x, y1: end.y, t: BEAM.seconds, team };
  state.beams.push(beam);
  state.fx.beam?.(beam);
  for (const enemy of enemiesOf(state, team)) {
    const [dx, dy] = [enemy.x - x, enemy.y - y];
    const along = dx * Math.cos(ang) + dy * Math.sin(ang);
    const beside = Math.abs(dx * Math.sin(ang) - dy * Math.cos(ang));
    if (along > 0 && along < BEAM.length && beside < BEAM.halfWidth) damage(state, enemy, BEAM.dmg, unit);
  }
}

/** The other team's units that are in play, seen or not. */
export const enemiesOf = (state: SplashState, team: Team): SplashUnit[] =>
  state.units.filter((unit) => unit.team !== team && !unit.dead);

export function damage(state: SplashState, victim: SplashUnit, dmg: number, from?: SplashUnit): void {
  if (victim.dead || state.over) return;
  victim.hp -= dmg;
  victim.hurtT = 0;
  if (from && from !== victim) {
    const charge = from.charge + dmg / FULL_CHARGE_DAMAGE;
    from.charge = charge > 1 - 1e-9 ? 1 : charge; // 19 times 5 / 95 adds up to 0.9999999999999996
  }
  state.fx.hit?.(victim, from, dmg);
  if (victim.hp > 0) return;
  patch(victim, { dead: RESPAWN, deaths: victim.deaths + 1, burst: 0 });
  if (from) from.kills++;
  addRing(state, { x: victim.x, y: victim.y, t: 0.5, r: 40, c: DROPLET });
  state.fx.kill?.(victim, from);
}

export function addRing(state: SplashState, ring: SplashRing): void {
  state.rings.push(ring);
  state.fx.ring?.(ring);
}
