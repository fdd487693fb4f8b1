// What travels between the server and the players of an online match, and how the server writes and reads it. Pure.
//
// Every player sees the own team as team 0 at the bottom: messages for team 1 are turned by half a turn, and its input
// is turned back. Seat numbers never change.

import { clamp, patch } from '../../base/util.ts';
import { otherTeam, type Team, turned } from './field.ts';
import { type HeroId, lineUp } from './heroes.ts';
import {
  aimAuto,
  fire,
  moveUnit,
  newGame,
  type Owner,
  type Segment,
  type SplashBalloon,
  type SplashHooks,
  type SplashShot,
  type SplashState,
  type SplashUnit,
  seen,
  special,
} from './rules.ts';

const COUNTDOWN = 3;
/** Seconds for which a tap waits for the cooldown, as the network may deliver it a little early. */
const TAP_WINDOW = 0.15;

/** 0: hold fire; 1: fire at the nearest visible enemy; 2: fire at the given angle. */
export type FireMode = 0 | 1 | 2;
/** The fields of "pin", in the sender's view. The first form stays in force until the next one of its kind. */
export type SplashInput =
  | { x: number; y: number; f: FireMode; a: number }
  /** One shot at the nearest visible enemy. */
  | { tap: 1 }
  /** The special, at the angle `sa` or else at the nearest visible enemy. */
  | { sp: 1; sa?: number };

/** A player's input as the server holds it, on the real field. */
interface HeldInput {
  x: number;
  y: number;
  f: FireMode;
  a: number;
  tapT: number;
  sp: boolean;
  sa?: number;
}

type Line = readonly [x0: number, y0: number, x1: number, y1: number];
/** A seat of -1 means that there is no attacker. */
export type SplashEvent =
  /** A person's unit fired, used its special, or had its balloon pop. */
  | readonly [kind: 'f' | 's' | 'p', seat: number]
  | readonly [hit: 'h', victim: number, from: number, dmg: number]
  | readonly [knockOut: 'k', victim: number, from: number]
  | readonly [ring: 'r', x: number, y: number, t: number, r: number, color: string]
  | readonly [beam: 'b', ...Line, t: number, team: Team];

export type UnitEntry = readonly [seat: number, x: number, y: number, hp: number, dead: number, charge: number];
type ShotEntry = readonly [id: number, jet: 0 | 1, team: Team, x: number, y: number, vx: number, vy: number];
type BalloonEntry = readonly [id: number, team: Team, seat: number, ...Line, t: number, dur: number, r: number];

export type SplashSnapshot = {
  readonly t: 'ps';
  /** Seconds left in the match, and in the countdown. */
  readonly tm: number;
  readonly cd: number;
  /** The zone: bloom, owner and unit count. */
  readonly z: [number, number];
  readonly o: Owner;
  readonly c: [number, number];
  /** Enemies that the receiver's team cannot see are left out. */
  readonly u: readonly UnitEntry[];
  readonly sh: readonly ShotEntry[];
  readonly bl: readonly BalloonEntry[];
};

/** The `st` of the start, resume and end messages. Only `snap` is turned; the lists are by seat. */
export interface SplashView {
  readonly tm: readonly Team[];
  readonly hero: readonly HeroId[];
  readonly k: readonly number[];
  readonly zone: readonly number[];
  readonly kd: readonly (readonly [kills: number, deaths: number])[];
  readonly snap: SplashSnapshot;
}

interface OnlineState extends SplashState {
  /** Seconds of countdown left. */
  cd: number;
  /** The events since the last snapshot was sent. */
  readonly ev: SplashEvent[];
  /** By seat. */
  readonly inputs: Map<number, HeldInput>;
}

const r1 = (value: number): number => Math.round(10 * value) / 10;
export const r2 = (value: number): number => Math.round(100 * value) / 100;

/** `picks`: a hero id for each seat that has chosen one. */
export function newOnline(picks: readonly unknown[]): OnlineState {
  const ev: SplashEvent[] = [];
  return { ...newGame(lineUp(picks)), fx: recordInto(ev), cd: COUNTDOWN, ev, inputs: new Map() };
}

function recordInto(ev: SplashEvent[]): SplashHooks {
  const forPeople = (kind: 'f' | 's' | 'p') => (unit: SplashUnit) => {
    if (!unit.ai) ev.push([kind, unit.i]);
  };
  return {
    fire: forPeople('f'),
    burst: forPeople('f'),
    special: forPeople('s'),
    pop: forPeople('p'),
    hit: (victim, from, dmg) => ev.push(['h', victim.i, from?.i ?? -1, Math.round(dmg)]),
    kill: (victim, from) => ev.push(['k', victim.i, from?.i ?? -1]),
    ring: ({ x, y, t, r, c }) => ev.push(['r', ...pointFor(0, x, y), t, r, c]),
    beam: (beam) => ev.push(['b', ...lineFor(0, beam), beam.t, beam.team]),
  };
}

// ── to the players ───────────────────────────────────────────────────────────────────────────────────────────────────

function pointFor(receiver: Team, x: number, y: number): readonly [x: number, y: number] {
  const [seenX, seenY] = turned(receiver, x, y);
  return [Math.round(seenX), Math.round(seenY)];
}
const lineFor = (receiver: Team, { x0, y0, x1, y1 }: Segment): Line => [
  ...pointFor(receiver, x0, y0),
  ...pointFor(receiver, x1, y1),
];
export const teamFor = (receiver: Team, team: Team): Team => (team === receiver ? 0 : 1);

export function snapshot(state: OnlineState, team: Team): SplashSnapshot {
  const { zone, count, owner } = state;
  const other = otherTeam(team);
  return {
    t: 'ps',
    tm: r1(Math.max(0, state.time)),
    cd: r1(Math.max(0, state.cd)),
    z: [r1(zone[team]), r1(zone[other])],
    o: owner === -1 ? -1 : teamFor(team, owner),
    c: [count[team], count[other]],
    u: state.units.filter((unit) => unit.team === team || seen(state, unit, team)).map((unit) => unitFor(team, unit)),
    sh: state.shots.map((shot) => shotFor(team, shot)),
    bl: state.balloons.map((balloon) => balloonFor(team, balloon)),
  };
}

function unitFor(receiver: Team, { i, x, y, hp, dead, charge, team }: SplashUnit): UnitEntry {
  // Rounded to 0, the last moment of a rest would show the unit back in play where it fell.
  const rest = dead ? Math.max(0.1, r1(dead)) : 0;
  return [i, ...pointFor(receiver, x, y), Math.max(0, Math.ceil(hp)), rest, team === receiver ? r2(charge) : 0];
}

function shotFor(receiver: Team, { id, kind, team, x, y, vx, vy }: SplashShot): ShotEntry {
  const sign = receiver ? -1 : 1;
  const velocity = [Math.round(sign * vx), Math.round(sign * vy)] as const;
  return [id, kind === 'jet' ? 1 : 0, teamFor(receiver, team), ...pointFor(receiver, x, y), ...velocity];
}

function balloonFor(receiver: Team, balloon: SplashBalloon): BalloonEntry {
  const { id, team, o, t, dur, r } = balloon;
  return [id, teamFor(receiver, team), o.i, ...lineFor(receiver, balloon), r2(t), dur, r];
}

export function eventsFor(events: readonly SplashEvent[], receiver: Team): SplashEvent[] {
  return events.map((event) => {
    if (event[0] === 'r') {
      const [, x, y, ...look] = event;
      return ['r', ...pointFor(receiver, x, y), ...look];
    }
    if (event[0] !== 'b') return event;
    const [, x0, y0, x1, y1, t, team] = event;
    return ['b', ...lineFor(receiver, { x0, y0, x1, y1 }), t, teamFor(receiver, team)];
  });
}

export function view(state: OnlineState, team: Team): SplashView {
  const { units } = state;
  return {
    tm: units.map((unit) => unit.team),
    hero: units.map((unit) => unit.hero),
    k: units.map((unit) => unit.k),
    zone: state.zone.map(r1),
    kd: units.map((unit) => [unit.kills, unit.deaths]),
    snap: snapshot(state, team),
  };
}

// ── from the players ─────────────────────────────────────────────────────────────────────────────────────────────────

const finite = (value: unknown): number | undefined =>
  typeof value === 'number' && Number.isFinite(value) ? value : undefined;

/** Stores a "pin" message, whose fields may hold anything. Returns true when it moves or fires. */
export function setInput(state: OnlineState, unit: SplashUnit, message: Readonly<Record<string, unknown>>): boolean {
  const held = state.inputs.get(unit.i) ?? { x: 0, y: 0, f: 0, a: 0, tapT: 0, sp: false };
  state.inputs.set(unit.i, held);
  const [sign, turn] = unit.team ? [-1, Math.PI] : [1, 0];
  const axis = (value: unknown) => sign * clamp(finite(value) ?? 0, -1, 1);
  const { x, y, f, a, tap, sp } = message;
  const steers = typeof x === 'number';
  if (steers) patch(held, { x: axis(x), y: axis(y), f: f === 1 || f === 2 ? f : 0, a: (finite(a) ?? 0) + turn });
  if (tap) held.tapT = TAP_WINDOW;
  if (sp) {
    const sa = finite(message.sa);
    patch(held, { sp: true, sa: sa === undefined ? undefined : sa + turn });
  }
  return Boolean((steers && (held.x || held.y || held.f)) || tap || sp);
}

/** Plays one step of a person's unit from the input that is held for it. */
export function applyInput(state: OnlineState, unit: SplashUnit, dt: number): void {
  const held = state.inputs.get(unit.i);
  if (!held) return;
  const length = Math.hypot(held.x, held.y);
  if (length > 0.01) moveUnit(unit, held.x / Math.max(1, length), held.y / Math.max(1, length), dt);
  if (held.sp) special(state, unit, held.sa === undefined ? aimAuto(state, unit) : { ang: held.sa });
  held.sp = false;
  if (held.tapT > 0) held.tapT = fire(state, unit, aimAuto(state, unit)) ? 0 : held.tapT - dt;
  if (held.f) fire(state, unit, held.f === 2 ? { ang: held.a } : aimAuto(state, unit));
}
