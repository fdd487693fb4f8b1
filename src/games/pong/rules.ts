// The physics and the match rules of pong. The page runs them in pixels for local play, and the server in arena units
// for online play. `me` is the bottom side and `ai` the top side, whoever plays them.

import { clamp, patch, rand } from '../../base/util.ts';
import type { PlayEvent } from '../../kits/realtime/rules.ts';

export const WIN = 5;
const SERVE_WAIT = 0.9;
/** In px/s: at the serve, more for each hit of the rally, and at most. */
export const SPEED = { serve: 400, perHit: 22, max: 880 };
/** In radians from straight: the most at a serve, and off the very end of a paddle. */
const SERVE_ANGLE = 0.5;
const END_ANGLE = 0.95;
/** In pixels: the longest sub-step, and how far beyond the court's end the ball is out. */
const SUB_STEP = 5;
const OUT = 20;

export interface Court {
  /** The side walls stand at 0 and `w`; the court ends at `top` and `bot`. */
  w: number;
  top: number;
  bot: number;
  /** The centre lines of the top and the bottom paddle. */
  ay: number;
  py: number;
  /** A paddle's width and height, and the ball's radius. */
  pw: number;
  ph: number;
  br: number;
  /** Court units per pixel. */
  unit: number;
}

export interface Play extends Court {
  me: number;
  ai: number;
  /** Paddle hits since the serve, and in the match's longest rally. */
  rally: number;
  maxRally: number;
  /** The centres of the bottom and the top paddle. */
  px: number;
  ax: number;
  /** The ball and its velocity. */
  bx: number;
  by: number;
  bvx: number;
  bvy: number;
  /** Seconds until the serve, and its direction: 1 is downwards. */
  wait: number;
  dir: 1 | -1;
  done: boolean;
}

/** A new match, about to be served to the bottom side. */
export function newPlay(court: Court): Play {
  const middle = court.w / 2;
  return { ...court, ...served(court, 1), me: 0, ai: 0, maxRally: 0, px: middle, ax: middle, done: false };
}

function served({ w, ay, py }: Court, dir: Play['dir']) {
  return { bx: w / 2, by: (ay + py) / 2, bvx: 0, bvy: 0, wait: SERVE_WAIT, dir, rally: 0 };
}

/** The ball's speed in px/s. */
export const speed = ({ rally }: Play): number => Math.min(SPEED.max, SPEED.serve + SPEED.perHit * rally);

/** The nearest x at which a paddle is inside the walls. */
export const paddleX = ({ w, pw }: Pick<Court, 'w' | 'pw'>, x: number): number => clamp(x, pw / 2, w - pw / 2);

/** Advances the ball by `dt` seconds and returns the events, in order. The caller moves the paddles. */
export function step(play: Play, dt: number): PlayEvent[] {
  const events: PlayEvent[] = [];
  if (play.done) return events;
  if (play.wait > 0) {
    play.wait = Math.max(0, play.wait - dt);
    if (play.wait === 0) launch(play, rand(-SERVE_ANGLE, SERVE_ANGLE), play.dir);
    return events;
  }
  const steps = Math.ceil((speed(play) * dt) / SUB_STEP);
  for (let i = 0; i < steps; i++) {
    play.bx += (play.bvx * dt) / steps;
    play.by += (play.bvy * dt) / steps;
    if (bounceOffWall(play)) events.push({ type: 'wall' });
    const me = play.bvy > 0;
    if (bounceOffPaddle(play, me)) events.push({ type: 'hit', me });
  }
  if (play.by < play.top - OUT * play.unit) events.push(point(play, true));
  else if (play.by > play.bot + OUT * play.unit) events.push(point(play, false));
  return events;
}

function launch(play: Play, angle: number, dir: Play['dir']): void {
  const v = speed(play) * play.unit;
  play.bvx = Math.sin(angle) * v;
  play.bvy = Math.cos(angle) * v * dir;
}

function bounceOffWall(play: Play): boolean {
  const inside = clamp(play.bx, play.br, play.w - play.br);
  if (inside === play.bx) return false;
  play.bvx = Math.sign(inside - play.bx) * Math.abs(play.bvx);
  play.bx = inside;
  return true;
}

/** The angle of the return depends only on where the ball meets the paddle. */
function bounceOffPaddle(play: Play, me: boolean): boolean {
  const { bx, by, pw, ph, br } = play;
  const [x, y, dir] = me ? ([play.px, play.py, -1] as const) : ([play.ax, play.ay, 1] as const);
  const reach = ph / 2 + br;
  if (Math.abs(by - y) >= reach || Math.abs(bx - x) >= pw / 2 + br) return false;
  play.rally++;
  play.maxRally = Math.max(play.maxRally, play.rally);
  launch(play, clamp((bx - x) / (pw / 2), -1, 1) * END_ANGLE, dir);
  play.by = y + dir * reach;
  return true;
}

/** The next serve goes to the side that lost the point. */
function point(play: Play, me: boolean): PlayEvent {
  play.done = ++play[me ? 'me' : 'ai'] >= WIN;
  if (!play.done) patch(play, served(play, me ? -1 : 1));
  return { type: 'goal', me };
}
