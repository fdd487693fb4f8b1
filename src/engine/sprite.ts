// Sprites: pictures painted once on a canvas of their own, so that drawing them costs next to nothing per frame.

import { drawingOn, runtime, stage } from './runtime.ts';

/** A canvas at the screen's pixel ratio. To stretch it, pass it to `c.drawImage`. */
export interface Sprite extends HTMLCanvasElement {
  /** The size in layout pixels. */
  readonly w: number;
  readonly h: number;
  /** Draws the sprite with its top-left corner at (x, y). */
  draw(x: number, y: number): void;
  drawCentered(x: number, y: number, scale?: number): void;
}
export type Painter = (c: CanvasRenderingContext2D, w: number, h: number) => void;

export function sprite(w: number, h: number, paint: Painter): Sprite {
  const pixels = (length: number) => Math.ceil(length * runtime.dpr - 1e-6); // 50 * 1.1 is 55.00000000000001
  const c = stage.layer(pixels(w), pixels(h));
  const { canvas } = c;
  c.scale(canvas.width / w, canvas.height / h);
  drawingOn(c, () => paint(c, w, h));
  return Object.assign(canvas, {
    w,
    h,
    draw: (x: number, y: number) => runtime.c.drawImage(canvas, x, y, w, h),
    drawCentered: (x: number, y: number, scale = 1) =>
      runtime.c.drawImage(canvas, x - (scale * w) / 2, y - (scale * h) / 2, scale * w, scale * h),
  });
}

/** A cache that reaches this size starts over, so that keys which never repeat cannot fill the memory. */
const CACHE_LIMIT = 400;
const caches: Map<string, unknown>[] = [];

/**
 * Wraps a function that makes a sprite, or anything else that holds painted pixels, so that each set of arguments is
 * painted once, when it is first needed. Every cache is emptied when a round starts, when the canvas is resized and when
 * the browser has lost its pixels; whatever else changes the picture must be an argument. Call it at the top level of a
 * module:
 *
 *     const stone = spriteCache((color: string) => E.sprite(grid.cell, grid.cell, (c) => paintStone(c, color)));
 *     stone('#fff').drawCentered(x, y);
 */
export function spriteCache<Key extends readonly (string | number | boolean)[], Picture>(
  make: (...key: Key) => Picture,
): (...key: Key) => Picture {
  const cache = new Map<string, Picture>();
  caches.push(cache);
  return (...key) => {
    const id = key.join('|');
    const known = cache.get(id);
    if (known) return known;
    if (cache.size >= CACHE_LIMIT) cache.clear();
    const made = make(...key);
    cache.set(id, made);
    return made;
  };
}

export function clearSpriteCaches(): void {
  for (const cache of caches) cache.clear();
}
