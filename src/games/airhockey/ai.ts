import type { Rng } from '../../base/seed.ts';
import { clamp, patch } from '../../base/util.ts';
import type { PerLevel } from '../../engine/levels.ts';
import type { Body, Rink, Target, Vec } from './physics.ts';

// The AI plays the top mallet like a person: it sees the puck late, lines up behind it and swings through it,
// predicts where an incoming puck will cross its guard line, and frees a stuck puck.

interface Tuning {
  /** The mallet's top speed, and its growth with every goal of the player. */
  readonly spd: number;
  readonly grow: number;
  /** Seconds that the seen puck lags behind the true one. */
  readonly react: number;
  /** Spread of the shots, in widths of the goal, and the share that goes off a side wall. */
  readonly aim: number;
  readonly bank: number;
  /** How near its spot behind the puck the mallet must be before it swings, in mallet radii. */
  readonly tol: number;
  /** How much the AI relies on its prediction of an incoming puck, 0 to 1. */
  readonly read: number;
}
export const AI_LV: PerLevel<Tuning> = {
  easy: { spd: 500, react: 0.3, aim: 1.1, tol: 0.9, read: 0.3, bank: 0, grow: 0.03 },
  normal: { spd: 650, react: 0.2, aim: 0.75, tol: 0.6, read: 0.55, bank: 0.05, grow: 0.03 },
  hard: { spd: 650, react: 0.14, aim: 0.4, tol: 0.5, read: 0.75, bank: 0.08, grow: 0.02 },
};

export interface Mind {
  /** The puck as the AI sees it, with its lag. */
  view: Body | null;
  /** The point aimed at; during a swing, the point where the swing ends. */
  shot: { readonly aim: Vec; end: Vec | null } | null;
  /** Seconds left of a swing. */
  strike: number;
  /** Where the puck came to rest in the own half, and for how long it has stayed. */
  anchor: Vec | null;
  trap: number;
  /** Seconds left of a step back from a stuck puck. */
  back: number;
}
/** A fresh state for every serve. Only a step back that is under way carries over. */
export const newMind = (back = 0): Mind => ({ view: null, shot: null, strike: 0, anchor: null, trap: 0, back });

const SWING = 0.35;
const SWING_SPEED = 1.35;

const apart = (a: Vec, b: Vec): number => Math.hypot(a.x - b.x, a.y - b.y);
const towards = (from: Vec, to: Vec): Vec => {
  const d = apart(from, to) || 1;
  return { x: (to.x - from.x) / d, y: (to.y - from.y) / d };
};
/** The point at distance `far` from another, in a direction. */
const along = ({ x, y }: Vec, way: Vec, far: number): Vec => ({ x: x + way.x * far, y: y + way.y * far });
const dot = (a: Vec, b: Vec): number => a.x * b.x + a.y * b.y;
const middle = ({ l, r }: Rink): number => (l + r) / 2;

/** The top mallet's target for this frame. */
export function aiThink(rink: Rink, mind: Mind, dt: number, tuning: Tuning, rnd: Rng = Math.random): Target {
  const { p, mid, wait, me } = rink;
  const live = wait <= 0;
  const v = see(mind, p, Math.min(1, dt / tuning.react));
  const here = v.y < mid && live;
  const passing = (v.vy < -250 || v.vy > 300) && !mind.strike;
  if (!here) patch(mind, { shot: null, strike: 0 });
  const wanted = here && !passing ? aiShoot(rink, mind, v, tuning, rnd) : aiGuard(rink, v, tuning);
  const { x, y } = workFree(rink, mind, dt) ?? wanted;

  mind.back = Math.max(0, mind.back - dt);
  if (mind.strike) {
    mind.strike = Math.max(0, mind.strike - dt);
    if (!mind.strike) mind.shot = null; // the next swing aims anew
  }
  return { x, y, maxV: tuning.spd * (1 + me * tuning.grow) * (mind.strike ? SWING_SPEED : 1) };
}

function see(mind: Mind, p: Body, share: number): Body {
  mind.view ??= { ...p, vx: 0, vy: 0 };
  const { view } = mind;
  for (const part of ['x', 'y', 'vx', 'vy'] as const) view[part] += (p[part] - view[part]) * share;
  return view;
}

// ── attack ───────────────────────────────────────────────────────────────────────────────────────────────────────────

function aiShoot(rink: Rink, mind: Mind, v: Body, tuning: Tuning, rnd: Rng): Vec {
  const { ai_, l, r, t, pr, mr } = rink;
  const R = pr + mr;
  mind.shot ??= { aim: aimed(rink, tuning, rnd), end: null };
  const { shot } = mind;
  const way = towards(v, shot.aim);
  const setUp = along(v, way, -R - 0.35 * mr);
  if (setUp.y < t + mr - 2 || setUp.x < l + mr - 2 || setUp.x > r - mr + 2) {
    mind.shot = null;
    return pushOut(rink, v);
  }
  if (mind.strike && shot.end) return shot.end;

  mind.strike = 0;
  const from = { x: ai_.x - v.x, y: ai_.y - v.y };
  if (dot(from, way) > -0.5 * R || blocks(v, ai_, setUp, R + 2)) {
    const aside = { x: -way.y, y: way.x };
    const side = dot(from, aside) >= 0 ? 1 : -1;
    return along(along(v, aside, side * (R + 0.7 * mr)), way, -0.6 * R);
  }
  if (apart(ai_, setUp) > tuning.tol * mr) return setUp;
  const contact = along(v, way, -R);
  mind.strike = SWING;
  shot.end = along(contact, towards(ai_, contact), 2.5 * mr);
  return shot.end;
}

/** Aims at the corner that the player's mallet leaves open, sometimes off a side wall. */
function aimed(rink: Rink, { aim, bank }: Pick<Tuning, 'aim' | 'bank'>, rnd: Rng): Vec {
  const { me_, l, r, b, pr, gw } = rink;
  const centre = middle(rink);
  const open = me_.x < centre ? 1 : -1;
  const side = rnd() < 0.5 + 0.45 * (1 - aim / 1.2) ? open : -open;
  const x = centre + side * 0.3 * gw + (rnd() - 0.5) * gw * aim;
  const wall = x < centre ? l + pr : r - pr;
  return { x: rnd() < bank ? 2 * wall - x : x, y: b + pr };
}

/** Whether the puck lies in the mallet's way. */
function blocks(puck: Vec, from: Vec, to: Vec, reach: number): boolean {
  const way = { x: to.x - from.x, y: to.y - from.y };
  const share = clamp(dot({ x: puck.x - from.x, y: puck.y - from.y }, way) / (dot(way, way) || 1), 0, 1);
  return apart(puck, along(from, way, share)) < reach;
}

/** For a puck so close to a wall that the mallet cannot get behind it. */
function pushOut(rink: Rink, v: Body): Vec {
  const { ai_, pr, mr, gw } = rink;
  const R = pr + mr;
  const centre = middle(rink);
  if (Math.hypot(v.vx, v.vy) > 150) return { x: v.x + 0.25 * (centre - v.x), y: v.y + 1.4 * R };
  const beforeGoal = Math.abs(v.x - centre) < gw / 2 + pr;
  const way = beforeGoal ? { x: v.x < centre ? -1 : 1, y: 0 } : towards(ai_, v);
  const start = along(v, way, -R - 4);
  if (apart(ai_, start) <= 0.6 * mr) return along(v, way, mr);
  // Going straight through the puck would knock it into the AI's own goal.
  return blocks(v, ai_, start, R + 2) ? { x: start.x, y: v.y + R + 4 } : start;
}

// ── defence ──────────────────────────────────────────────────────────────────────────────────────────────────────────

function aiGuard(rink: Rink, v: Body, { read }: Tuning): Vec {
  const { t, mr, gw } = rink;
  const centre = middle(rink);
  const line = t + 1.6 * mr;
  let x = centre + 0.55 * (v.x - centre);
  if (v.vy < -60) {
    const time = (v.y - line) / -v.vy;
    x += (crossing(rink, v, time) - x) * read * clamp(1.25 - time / 0.7, 0, 1);
  }
  return { x: clamp(x, centre - 0.7 * gw, centre + 0.7 * gw), y: line };
}

/** Predicts the puck's x, including bounces off the side walls. */
function crossing({ l, r, pr }: Rink, v: Body, time: number): number {
  const span = r - l - 2 * pr;
  const far = v.x + v.vx * time - l - pr;
  const folded = ((far % (2 * span)) + 2 * span) % (2 * span);
  return l + pr + (folded > span ? 2 * span - folded : folded);
}

// ── a stuck puck ─────────────────────────────────────────────────────────────────────────────────────────────────────

/** Frees a puck that has lain still for a second: steps back, then hits it. Null when it is not stuck. */
function workFree(rink: Rink, mind: Mind, dt: number): Vec | null {
  const { p, ai_, mid, wait, pr, mr } = rink;
  const R = pr + mr;
  if (wait > 0 || p.y >= mid || !mind.anchor || apart(p, mind.anchor) > 1.5 * R) {
    mind.anchor = { x: p.x, y: p.y };
    mind.trap = 0;
  } else mind.trap += dt;
  if (mind.trap <= 1) return null;

  const d = apart(p, ai_);
  const way = towards(ai_, p);
  if (d < R - 0.5 || (d < R + 3 && Math.hypot(p.vx, p.vy) > 120)) mind.back = 0.4;
  if (mind.back > 0 || (mind.trap - 1) % 1.2 < 0.3) {
    const off = along(ai_, way, -1.6 * mr);
    return { x: off.x + 0.3 * (middle(rink) - ai_.x), y: off.y + 0.6 * mr };
  }
  return along(p, way, mr);
}
