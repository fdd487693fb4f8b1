// Draws the gap runner's floor, its walls and the ball.

import { clamp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { drawTrail, type Trail } from '../../kits/ball.ts';
import { darken, lighten, withAlpha } from '../../kits/color.ts';
import { type Ctx, disc, line, linear, plate, radial } from '../../kits/draw.ts';
import { isVisible } from '../../kits/flight.ts';
import { BIRTH, RADIUS, type Run, WALL_H, type Wall } from './rules.ts';

export interface Scene extends Run {
  /** Pixels travelled. */
  dist: number;
  trail: Trail;
  dead: boolean;
}

export const MINT = '#5FFFD9';
const BAR = { fixed: '#12B596', moving: '#1EE3BD' };
/** The warning stripes of a moving wall: pixels apart, and their speed in px/s. */
const STRIPES = { apart: 24, speed: 60 };
const FLOOR_LINES_APART = 48;
/** A wall fades in over its first pixels, so that it does not cover the HUD. */
const FADE_IN = 70;
/** Bars reach this far beyond the canvas, which hides their outer ends. */
const BLEED = 32;

/** Lines that fan out from the top, and a light on the floor around the ball's line. */
const floor = spriteCache(() =>
  E.sprite(E.W, E.H, (c, w, h) => {
    c.fillStyle = linear(c, [0, 0.4 * h], [0, h], '#0E8FD100', '#0E8FD130');
    c.fillRect(0, 0, w, h);
    const ink = linear(c, [0, 0], [0, h], withAlpha(MINT, 0), withAlpha(MINT, 0.16));
    for (let i = -6; i <= 6; i++) line(c, [w / 2 + 18 * i, 0], [w / 2 + 0.22 * w * i, h], ink, 1);
  }),
);

const ball = spriteCache(() =>
  E.sprite(2 * RADIUS, 2 * RADIUS, (c) => {
    const lit = radial(c, [0.65 * RADIUS, 0.65 * RADIUS], 1.5 * RADIUS, '#FFFFFF', '#C8FFF2', '#5FE6C8');
    disc(c, RADIUS, RADIUS, RADIUS, lit);
  }),
);

export function draw(c: Ctx, scene: Scene): void {
  const { x, lane, walls, trail, dist } = scene;
  floor().draw(0, 0);
  c.fillStyle = MINT;
  for (let y = dist % FLOOR_LINES_APART; y < E.H; y += FLOOR_LINES_APART) {
    c.globalAlpha = (0.11 * y) / E.H;
    c.fillRect(0, y, E.W, 1);
  }
  c.globalAlpha = 1;
  for (const wall of walls) drawWall(c, wall, clamp((wall.y - lane.top + BIRTH) / FADE_IN, 0, 1));
  if (!isVisible(scene)) return;
  drawTrail(c, trail, RADIUS, MINT, 0.3);
  E.glow(x, lane.y, 3 * RADIUS, MINT, 0.4);
  ball().drawCentered(x, lane.y);
}

function drawWall(c: Ctx, { y, gx, gw, moving, passed }: Wall, fadeIn: number): void {
  const middle = y + WALL_H / 2;
  for (const edge of [gx, gx + gw]) E.glow(edge, middle, 26, MINT, 0.35 * fadeIn);
  c.globalAlpha = fadeIn * (passed ? 0.45 : 1);
  drawBar(c, -BLEED, gx, y, moving);
  drawBar(c, gx + gw, E.W + BLEED, y, moving);
  for (const x of [gx - 7, gx + gw + 7]) disc(c, x, middle, 3.2, '#EFFFFB');
  c.globalAlpha = 1;
}

function drawBar(c: Ctx, left: number, right: number, y: number, moving: boolean): void {
  const color = moving ? BAR.moving : BAR.fixed;
  const w = right - left;
  plate(c, left, y + 4, w, WALL_H, WALL_H / 2, 'rgba(0,0,0,.4)');
  const body = linear(c, [0, y], [0, y + WALL_H], lighten(color, 0.15), color, darken(color, 0.35));
  plate(c, left, y, w, WALL_H, WALL_H / 2, body);
  if (moving) drawStripes(c, left, right, y);
  plate(c, left + 8, y + 3, w - 16, 2, 1, 'rgba(255,255,255,.4)');
}

/** Fills the current path, a bar, with sliding diagonal stripes. */
function drawStripes(c: Ctx, left: number, right: number, y: number): void {
  const { apart, speed } = STRIPES;
  c.save();
  c.clip();
  c.transform(1, 0, -1, 1, 0, y); // shears upright stripes by 45°
  c.fillStyle = 'rgba(3,48,44,.5)';
  for (let x = left - apart + ((speed * E.clock) % apart); x < right + WALL_H; x += apart) c.fillRect(x, 0, 10, WALL_H);
  c.restore();
}
