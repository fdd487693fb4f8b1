// Rigid balls in a box that is open at the top. All speeds and lengths grow with the box, so that every screen plays alike.

import type { Box } from '../../base/geometry.ts';

export interface Ball {
  readonly kind: number;
  r: number;
  x: number;
  y: number;
  vx: number;
  vy: number;
  /** Already paired for a merge in this step: it still pushes others, but cannot pair again. */
  met: boolean;
}

/** Seconds per step. The frame rate decides only how many steps a frame has. */
export const STEP = 1 / 480;
/** In box widths per second². */
const GRAVITY = 2.6;
/** Rounds of collision solving per step. */
const PASSES = 3;

/** Advances the balls by one step. Returns the pairs of one kind that touched, in the order of touching. */
export function step<B extends Ball>(balls: readonly B[], box: Box): (readonly [B, B])[] {
  const pairs: (readonly [B, B])[] = [];
  for (const ball of balls) {
    ball.vy += GRAVITY * box.w * STEP;
    ball.x += ball.vx * STEP;
    ball.y += ball.vy * STEP;
  }
  for (let pass = 0; pass < PASSES; pass++) {
    for (let i = 0; i < balls.length; i++)
      for (let j = i + 1; j < balls.length; j++) if (touch(balls[i], balls[j])) pairs.push([balls[i], balls[j]]);
    for (const ball of balls) keepIn(ball, box);
  }
  for (const ball of balls) {
    ball.vx *= 0.995;
    ball.vy *= 0.999;
  }
  return pairs;
}

/** Pushes two overlapping balls apart. Returns true when they are of one kind and merge instead. */
function touch(a: Ball, b: Ball): boolean {
  const reach = a.r + b.r;
  const dx = b.x - a.x;
  const dy = b.y - a.y;
  const squared = dx * dx + dy * dy;
  if (squared >= reach * reach || squared === 0) return false;
  if (a.kind === b.kind && !a.met && !b.met) {
    a.met = b.met = true;
    return true;
  }
  const apart = Math.sqrt(squared);
  const nx = dx / apart || 0.01; // never exactly 0, so that no ball balances on top of another
  const ny = dy / apart;
  // The heavier ball moves less.
  const shareA = b.r ** 2 / (a.r ** 2 + b.r ** 2);
  const shareB = 1 - shareA;
  shift(a, nx, ny, (apart - reach) * shareA);
  shift(b, nx, ny, (reach - apart) * shareB);
  const closing = (b.vx - a.vx) * nx + (b.vy - a.vy) * ny;
  if (closing < 0) {
    kick(a, nx, ny, 1.1 * closing * shareA);
    kick(b, nx, ny, -1.1 * closing * shareB);
  }
  return false;
}
function shift(ball: Ball, nx: number, ny: number, by: number): void {
  ball.x += nx * by;
  ball.y += ny * by;
}
function kick(ball: Ball, nx: number, ny: number, by: number): void {
  ball.vx += nx * by;
  ball.vy += ny * by;
}

function keepIn(ball: Ball, { x, y, w, h }: Box): void {
  const { r } = ball;
  if (ball.x < x + r) {
    ball.x = x + r;
    ball.vx = 0.2 * Math.abs(ball.vx);
  }
  if (ball.x > x + w - r) {
    ball.x = x + w - r;
    ball.vx = -0.2 * Math.abs(ball.vx);
  }
  if (ball.y > y + h - r) {
    ball.y = y + h - r;
    ball.vy = -0.1 * Math.abs(ball.vy);
    ball.vx *= 0.92;
  }
}
