// Turns keys and swipes into directions.

import { DIRS, type Direction } from '../base/geometry.ts';
import { E } from '../engine/e.ts';

const ARROWS = new Map<string, Direction>([
  ['ArrowUp', DIRS.up],
  ['ArrowDown', DIRS.down],
  ['ArrowLeft', DIRS.left],
  ['ArrowRight', DIRS.right],
]);
const WASD = new Map<string, Direction>([
  ['w', DIRS.up],
  ['s', DIRS.down],
  ['a', DIRS.left],
  ['d', DIRS.right],
]);

/** The direction of an arrow key; undefined for any other key. */
export const arrowDirection = (key: string): Direction | undefined => ARROWS.get(key);

/** The direction of an arrow key or of W, A, S or D; undefined for any other key. */
export const keyDirection = (key: string): Direction | undefined => ARROWS.get(key) ?? WASD.get(key);

const KEYS_OF = {
  up: ['ArrowUp', 'w'],
  down: ['ArrowDown', 's'],
  left: ['ArrowLeft', 'a'],
  right: ['ArrowRight', 'd'],
} as const;

/** Whether the arrow key or the WASD key of that side is held. */
export const isHeld = (side: keyof typeof KEYS_OF): boolean => KEYS_OF[side].some((key) => E.keys[key]);

/** The held arrow or WASD keys as two axes, each -1, 0 or 1. Opposite keys cancel; a diagonal is not normalised. */
export function heldAxes(): { x: number; y: number } {
  return {
    x: Number(isHeld('right')) - Number(isHeld('left')),
    y: Number(isHeld('down')) - Number(isHeld('up')),
  };
}

/** The main direction of a drag by (dx, dy); undefined under `minLength` pixels. An exact diagonal is vertical. */
export function swipeDirection(dx: number, dy: number, minLength: number): Direction | undefined {
  if (Math.hypot(dx, dy) < minLength) return undefined;
  if (Math.abs(dx) > Math.abs(dy)) return dx > 0 ? DIRS.right : DIRS.left;
  return dy > 0 ? DIRS.down : DIRS.up;
}
