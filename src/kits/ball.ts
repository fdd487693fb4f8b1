// A ball in flight: its comet tail, and the white ball of the paddle games.

import { E } from '../engine/e.ts';
import { type Ctx, disc, linear } from './draw.ts';

/** A ball's positions in the last frames, oldest first. */
export type Trail = { readonly x: number; y: number }[];

/** Appends a position, and drops the oldest one beyond `length`. */
export function extendTrail(trail: Trail, x: number, y: number, length: number): void {
  if (trail.push({ x, y }) > length) trail.shift();
}

/** Draws discs that grow towards the ball, up to its radius `r` and the opacity `alpha`. */
export function drawTrail(c: Ctx, trail: Trail, r: number, color: string, alpha: number): void {
  for (const [i, { x, y }] of trail.entries()) {
    const share = i / trail.length;
    c.globalAlpha = alpha * share;
    disc(c, x, y, r * share, color);
  }
  c.globalAlpha = 1;
}

/** A white ball in its own light. */
export function drawBall(c: Ctx, x: number, y: number, r: number, alpha = 1): void {
  E.glow(x, y, 3.1 * r, '#FFFFFF', 0.3 * alpha);
  c.globalAlpha = alpha;
  disc(c, x, y, r, linear(c, [x, y], [x + r, y + r], '#FFFFFF', '#C9D6E8'));
  c.globalAlpha = 1;
}

const RECOIL = { pixels: 4, seconds: 0.18 };

/** How far a paddle has given way, in pixels, to a ball that struck it when `E.clock` was `since`. */
export const recoil = (since: number): number => RECOIL.pixels * (1 - E.progress(since, RECOIL.seconds)) ** 2;
