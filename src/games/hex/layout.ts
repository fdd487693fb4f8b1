// Where the cells are. They have flat tops; each column stands half a cell lower than the one to its left.

import type { Point } from '../../base/geometry.ts';
import { dist } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { rowAndColumn } from './core.ts';

const SQRT3 = Math.sqrt(3);
const MAX_RADIUS = 34;
/** Rows and columns from the outer cells' centres to the board's edge. */
export const MARGIN = 1.1;
/** The rounding of the board's corners, in cell radii. */
export const CORNER = 0.8;
/** Pixels under the board, for its front edge and the status line. */
const BELOW = 52;

/** `R` is a cell's radius, (`ox`, `oy`) the first cell's centre, `bottom` the lowest y of the board's face. */
export let view: {
  readonly n: number;
  readonly R: number;
  readonly ox: number;
  readonly oy: number;
  readonly bottom: number;
};

export function fitBoard(n: number): void {
  const span = n - 1 + 2 * MARGIN;
  const [across, down] = [1.5 * span, 1.5 * SQRT3 * span - 1.5 * CORNER]; // in radii
  const [top, room] = [E.top + 6, E.bottom - E.top - 6 - BELOW];
  const R = Math.min((E.W - 12) / across, room / down, MAX_RADIUS);
  const [middle, half] = [top + room / 2, (n - 1) / 2];
  view = { n, R, ox: E.W / 2 - 1.5 * R * half, oy: middle - 1.5 * SQRT3 * R * half, bottom: middle + (down * R) / 2 };
}

/** The position of a row and a column, which need not be whole or on the board. */
export const place = (row: number, column: number): Point => [
  view.ox + 1.5 * view.R * column,
  view.oy + SQRT3 * view.R * (row + column / 2),
];

export const center = (cell: number): Point => place(...rowAndColumn(view.n, cell));

/** The corners of the rhombus that lies `margin` cells outside the outer centres, clockwise from the top left. */
export function rhombus(margin: number): Point[] {
  const [near, far] = [-margin, view.n - 1 + margin];
  return [place(near, near), place(near, far), place(far, far), place(far, near)];
}

export function hexagon(cell: number, radius = view.R): Point[] {
  const [x, y] = center(cell);
  return [0, 1, 2, 3, 4, 5].map((i) => [
    x + radius * Math.cos((i * Math.PI) / 3),
    y + radius * Math.sin((i * Math.PI) / 3),
  ]);
}

/** The cell whose centre is nearest to a point; null off the board. */
export function cellAt(x: number, y: number): number | null {
  const distances = Array.from({ length: view.n ** 2 }, (_, cell) => dist(x, y, ...center(cell)));
  const least = Math.min(...distances);
  return least <= 0.95 * view.R ? distances.indexOf(least) : null;
}
