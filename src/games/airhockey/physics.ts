import type { Rng } from '../../base/seed.ts';
import { clamp } from '../../base/util.ts';

// The physics and the match rules of air hockey. The page runs them in pixels for local play, and the server in arena
// units for online play. `me` is the bottom side and `ai` the top side, whoever plays them.

/** Goals that win at once, and seconds of the match clock. */
export const WIN = 5;
export const TIME = 180;

const SERVE_WAIT = 0.8;
const SUB_STEPS = 4; // a fast mallet must hit the puck, not pass through it
const GLIDE = 0.55; // the share of its speed that the puck keeps after a second
const BOUNCE = 0.9;

// Speeds, in screen pixels per second.
export const MALLET_SPEED = 2600;
const PUCK_SPEED = 1500;
const SQUEEZED_OUT = 260;

export interface Table {
  /** Walls, end lines and the centre line; y grows downwards. */
  l: number;
  r: number;
  t: number;
  b: number;
  mid: number;
  /** Radii of puck, mallets and corners, and the width of the goals. */
  pr: number;
  mr: number;
  cr: number;
  gw: number;
  /** Table units per screen pixel. */
  px: number;
}
export interface Vec {
  x: number;
  y: number;
}
export interface Body extends Vec {
  vx: number;
  vy: number;
}
export interface Rink extends Table {
  p: Body;
  me_: Body;
  ai_: Body;
  me: number;
  ai: number;
  /** Seconds until the puck is served. */
  wait: number;
  clock: number;
  /** The next goal decides. */
  golden: boolean;
  done: boolean;
}
/** Where a mallet should go, and its speed limit. */
export interface Target extends Vec {
  readonly maxV?: number;
}
export type RinkEvent =
  | { readonly type: 'wall' }
  | { readonly type: 'golden' }
  /** `x` and `y`: the point of contact. */
  | ({ readonly type: 'hit'; readonly me: boolean } & Readonly<Vec>)
  | { readonly type: 'goal'; readonly me: boolean };

const resting = (x: number, y: number): Body => ({ x, y, vx: 0, vy: 0 });
const middle = ({ l, r }: Table): number => (l + r) / 2;

/** A new match, about to be served to the bottom half. */
export function newRink(table: Table, rnd?: Rng): Rink {
  const { t, b, mr } = table;
  const x = middle(table);
  const rink: Rink = {
    ...table,
    p: resting(x, 0),
    me_: resting(x, b - 2.2 * mr),
    ai_: resting(x, t + 2.2 * mr),
    me: 0,
    ai: 0,
    wait: 0,
    clock: TIME,
    golden: false,
    done: false,
  };
  serve(rink, true, rnd);
  return rink;
}

function serve(rink: Rink, toMe: boolean, rnd: Rng = Math.random): void {
  const { t, b, mid, px } = rink;
  const x = middle(rink) + (rnd() * 40 - 20) * px;
  rink.p = resting(x, mid + (toMe ? 0.14 : -0.14) * (b - t));
  rink.wait = SERVE_WAIT;
}

/** Advances the match by `dt` seconds and returns the events, in order. */
export function step(rink: Rink, dt: number, me: Target, ai: Target, rnd?: Rng): RinkEvent[] {
  const events: RinkEvent[] = [];
  if (rink.done || !(dt > 0)) return events;
  if (rink.wait > 0) {
    moveMallet(rink, rink.me_, me, dt);
    moveMallet(rink, rink.ai_, ai, dt);
    rink.wait = Math.max(0, rink.wait - dt);
    return events;
  }
  tick(rink, dt, events);
  for (let i = 0; i < SUB_STEPS && !rink.done && !rink.wait; i++) {
    const h = dt / SUB_STEPS;
    moveMallet(rink, rink.me_, me, h);
    moveMallet(rink, rink.ai_, ai, h);
    slide(rink, h, events);
    if (rink.p.y < rink.t - rink.pr) goal(rink, true, events, rnd);
    else if (rink.p.y > rink.b + rink.pr) goal(rink, false, events, rnd);
    else for (const mallet of [rink.me_, rink.ai_]) collide(rink, mallet, events);
  }
  return events;
}

function tick(rink: Rink, dt: number, events: RinkEvent[]): void {
  if (rink.golden) return;
  rink.clock = Math.max(0, rink.clock - dt);
  if (rink.clock > 0) return;
  if (rink.me !== rink.ai) {
    rink.done = true;
  } else {
    rink.golden = true;
    events.push({ type: 'golden' });
  }
}

function goal(rink: Rink, me: boolean, events: RinkEvent[], rnd?: Rng): void {
  rink[me ? 'me' : 'ai']++;
  events.push({ type: 'goal', me });
  if (rink.golden || Math.max(rink.me, rink.ai) >= WIN) rink.done = true;
  else serve(rink, !me, rnd);
}

function slide(rink: Rink, h: number, events: RinkEvent[]): void {
  const { p } = rink;
  p.x += p.vx * h;
  p.y += p.vy * h;
  p.vx *= GLIDE ** h;
  p.vy *= GLIDE ** h;
  if (confine(rink, true)) events.push({ type: 'wall' });
}

/** Moves a mallet towards its target, within its own half. A coordinate that is not finite is ignored. */
function moveMallet(rink: Rink, m: Body, { x, y, maxV = MALLET_SPEED * rink.px }: Target, dt: number): void {
  const { l, r, t, b, mid, mr } = rink;
  const [top, bottom] = m === rink.ai_ ? [t + mr, mid - 0.6 * mr] : [mid + 0.6 * mr, b - mr];
  const dx = clamp(Number.isFinite(x) ? x : m.x, l + mr, r - mr) - m.x;
  const dy = clamp(Number.isFinite(y) ? y : m.y, top, bottom) - m.y;
  const share = Math.min(1, (maxV * dt) / (Math.hypot(dx, dy) || 1));
  m.vx = (dx * share) / dt;
  m.vy = (dy * share) / dt;
  m.x += dx * share;
  m.y += dy * share;
}

/** Puts the puck back inside the walls; the goals are open. Returns true if it had to be moved. */
function confine(rink: Rink, bounce: boolean): boolean {
  const { p, l, r, t, b, pr, gw } = rink;
  const { x, y } = p;
  const inMouth = Math.abs(x - middle(rink)) < gw / 2 - 0.3 * pr;
  p.x = clamp(x, l + pr, r - pr);
  if (!inMouth) p.y = clamp(y, t + pr, b - pr);
  if (bounce && p.x !== x) p.vx = Math.sign(p.x - x) * BOUNCE * Math.abs(p.vx);
  if (bounce && p.y !== y) p.vy = Math.sign(p.y - y) * BOUNCE * Math.abs(p.vy);
  return roundCorner(rink, bounce) || p.x !== x || p.y !== y;
}

function roundCorner({ p, l, r, t, b, pr, cr }: Rink, bounce: boolean): boolean {
  const centre = { x: clamp(p.x, l + cr, r - cr), y: clamp(p.y, t + cr, b - cr) };
  const [dx, dy] = [p.x - centre.x, p.y - centre.y];
  const d = Math.hypot(dx, dy);
  if (!dx || !dy || cr <= pr || d <= cr - pr) return false;
  const n = { x: dx / d, y: dy / d };
  p.x = centre.x + n.x * (cr - pr);
  p.y = centre.y + n.y * (cr - pr);
  if (bounce) reflect(p, n, Math.max(0, p.vx * n.x + p.vy * n.y));
  return true;
}

/** Reflects the velocity's component `vn` along the normal `n`. */
function reflect(p: Body, n: Vec, vn: number): void {
  p.vx -= (1 + BOUNCE) * vn * n.x;
  p.vy -= (1 + BOUNCE) * vn * n.y;
}

function collide(rink: Rink, m: Body, events: RinkEvent[]): void {
  const { p, pr, mr, mid, px } = rink;
  const d = Math.hypot(p.x - m.x, p.y - m.y);
  const touching = pr + mr;
  if (d >= touching || d === 0) return;
  const n = { x: (p.x - m.x) / d, y: (p.y - m.y) / d };
  p.x = m.x + n.x * touching;
  p.y = m.y + n.y * touching;
  if (confine(rink, false)) {
    yieldTo(p, m, touching, px);
    // Pressed against a wall, the puck slips out towards the middle.
    const side = Math.sign(-n.y * (middle(rink) - p.x) + n.x * (mid - p.y)) || 1;
    p.vx -= side * n.y * SQUEEZED_OUT * px;
    p.vy += side * n.x * SQUEEZED_OUT * px;
  }
  const vn = (p.vx - m.vx) * n.x + (p.vy - m.vy) * n.y;
  if (vn < 0) {
    reflect(p, n, vn);
    events.push({ type: 'hit', me: m === rink.me_, x: p.x - n.x * pr, y: p.y - n.y * pr });
  }
  const share = Math.min(1, (PUCK_SPEED * px) / (Math.hypot(p.vx, p.vy) || 1));
  p.vx *= share;
  p.vy *= share;
}

/** Pushes the mallet back when the puck is against a wall and cannot move. */
function yieldTo(p: Body, m: Body, touching: number, px: number): void {
  const d = Math.hypot(m.x - p.x, m.y - p.y);
  if (touching - d <= 0.5 * px || d === 0) return;
  m.x = p.x + ((m.x - p.x) / d) * touching;
  m.y = p.y + ((m.y - p.y) / d) * touching;
}
