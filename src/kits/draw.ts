// Shapes and fills for a game's picture. Everything here, and `E.rr`, `E.text` and `E.glow` too, works both on
// the main canvas and inside the painter of a sprite.

import { E } from '../engine/e.ts';
import { font } from '../engine/paint.ts';
import { withAlpha } from './color.ts';
import type { Ctx } from './shapes.ts';

export * from './shapes.ts';

/** Rounds to whole device pixels, at which a sprite is copied without blurring. */
export const snapToPixel = (length: number): number => Math.round(length * E.dpr) / E.dpr;

/** A restless value from 0 to 1 for flames and sparks; it stands still during a pause. `phase` tells two flames apart. */
export const flicker = (phase = 0): number =>
  0.5 + 0.3 * Math.sin(53 * E.clock + phase) + 0.2 * Math.sin(131 * E.clock + 2 * phase);

/** Seconds that a `headshake` lasts. */
export const HEADSHAKE = 0.3;

/** The sideways offset, in pixels, of something that refused a press when `E.clock` was `since`; 0 once it is over. */
export function headshake(since: number): number {
  const progress = E.progress(since, HEADSHAKE);
  return 5 * (1 - progress) * Math.sin(progress * 5 * Math.PI);
}

/** A pulsing line of text, centred on the canvas, that tells how a waiting round begins. */
export function startPrompt(text: string, y: number, size = 15, color = '#FFFFFF'): void {
  const pulse = 0.6 + 0.4 * Math.sin(E.clock / 0.3);
  E.text(text, E.W / 2, y, size, withAlpha(color, pulse), 800, 'center', 'middle', E.W - 32);
}

/** Heavy text with a dark outline, legible over any ground. It is squeezed to fit the canvas's width. */
export function label(
  c: Ctx,
  text: string,
  x: number,
  y: number,
  size: number,
  color = '#fff',
  align: CanvasTextAlign = 'center',
): void {
  const maxWidth = E.W - 32;
  c.font = font(size, 900);
  c.textAlign = align;
  c.textBaseline = 'middle';
  c.lineJoin = 'round';
  c.lineWidth = Math.max(3, 0.22 * size);
  c.strokeStyle = 'rgba(15,25,45,.85)';
  c.strokeText(text, x, y, maxWidth);
  c.fillStyle = color;
  c.fillText(text, x, y, maxWidth);
}
