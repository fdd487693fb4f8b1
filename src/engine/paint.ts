// The drawing tools of `E`: text, rounded rectangles and glows.

import { clamp } from '../base/util.ts';
import { measures, runtime, stage } from './runtime.ts';
import { spriteCache } from './sprite.ts';

/** The app's font as a value for `c.font`. */
export const font = (size: number, weight = 800): string => `${weight} ${size}px ${measures.font}`;

export const progress = (since: number, seconds: number): number => clamp((runtime.clock - since) / seconds, 0, 1);

export function rr(x: number, y: number, w: number, h: number, r: number): void {
  const { c } = runtime;
  c.beginPath();
  c.roundRect(x, y, w, h, r);
}

export function text(
  str: string,
  x: number,
  y: number,
  size = 16,
  color = '#fff',
  weight = 800,
  align: CanvasTextAlign = 'center',
  base: CanvasTextBaseline = 'middle',
  maxWidth?: number,
): void {
  const { c } = runtime;
  c.font = font(size, weight);
  c.fillStyle = color;
  c.textAlign = align;
  c.textBaseline = base;
  c.fillText(str, x, y, maxWidth);
}

const GLOW = 64;

/** A soft disc of the colour. */
export const glowOf = spriteCache((color: string): CanvasImageSource => {
  const c = stage.layer(GLOW, GLOW);
  const middle = GLOW / 2;
  const fade = c.createRadialGradient(middle, middle, 0, middle, middle, middle);
  fade.addColorStop(0.35, '#000');
  fade.addColorStop(1, '#0000');
  c.fillStyle = fade;
  c.fillRect(0, 0, GLOW, GLOW);
  c.globalCompositeOperation = 'source-in';
  c.fillStyle = color;
  c.fillRect(0, 0, GLOW, GLOW);
  return c.canvas;
});

export function glow(x: number, y: number, r: number, color: string, alpha = 1): void {
  const { c } = runtime;
  c.globalCompositeOperation = 'lighter';
  c.globalAlpha = alpha;
  c.drawImage(glowOf(color), x - r, y - r, 2 * r, 2 * r);
  c.globalAlpha = 1;
  c.globalCompositeOperation = 'source-over';
}
