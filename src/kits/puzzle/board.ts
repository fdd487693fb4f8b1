// What the puzzles' boards have in common: the backing, the outline of a hinted cell, and the wave of a solved board.

import type { Box } from '../../base/geometry.ts';
import { E } from '../../engine/e.ts';
import { type Ctx, type Fill, outline, plate } from '../draw.ts';

/** Pixels by which the backing reaches beyond the board. */
export const FRAME = 6;

export function drawBacking(c: Ctx, { x, y, w, h }: Box, fill: Fill): void {
  plate(c, x - FRAME, y - FRAME, w + 2 * FRAME, h + 2 * FRAME, 14, fill);
  outline(c, 'rgba(255,255,255,.12)', 1);
}

export function outlineCell(c: Ctx, { x, y, w, h }: Box, color: string): void {
  const width = Math.min(3, w / 9);
  E.rr(x + 2, y + 2, w - 4, h - 4, Math.min(6, w / 6));
  outline(c, color, width);
}

/** Seconds that a wave takes to pass one cell, and that it takes from one cell to the next. */
const WAVE = { pass: 0.45, delay: 0.04 };

/** The progress, 0 to 1, of a wave that began when `E.clock` was `since`, at `distance` cells from its origin. */
export const waveProgress = (since: number, distance: number): number =>
  E.progress(since + WAVE.delay * distance, WAVE.pass);

/** Rises from 0 to 1 and falls back while the wave passes. */
export const waveHeight = (since: number, distance: number): number =>
  Math.sin(Math.PI * waveProgress(since, distance));

/** The distance between two cells of a board, in cells. */
export const cellDistance = (columns: number, a: number, b: number): number =>
  Math.hypot((a % columns) - (b % columns), Math.floor(a / columns) - Math.floor(b / columns));

/** Sparks for a solved puzzle. */
export function cheer(x: number, y: number, ...colors: readonly string[]): void {
  for (const color of colors) E.burst(x, y, color, 24, 380, 4);
}
