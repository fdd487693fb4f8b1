// Points, boxes and directions. Free of the DOM, so rules that the server runs can use them too.

import { lerp } from './util.ts';

/** A full turn in radians. */
export const TAU = 2 * Math.PI;

export type Point = readonly [x: number, y: number];

/** The point at `share` of the way from `a` to `b`. */
export const between = (a: Point, b: Point, share: number): Point => [lerp(a[0], b[0], share), lerp(a[1], b[1], share)];

/** An upright rectangle by its top-left corner. */
export interface Box {
  readonly x: number;
  readonly y: number;
  readonly w: number;
  readonly h: number;
}

/** One step on a grid; y grows downwards. */
export type Direction = readonly [dx: number, dy: number];
export const DIRS = {
  up: [0, -1],
  down: [0, 1],
  left: [-1, 0],
  right: [1, 0],
} as const satisfies Record<string, Direction>;
