// A board of equal squares: fitting it into the playfield, and converting between squares and pixels.

import type { Box, Point } from '../base/geometry.ts';
import { clamp } from '../base/util.ts';
import { E } from '../engine/e.ts';
import type { Ctx } from './shapes.ts';
import { arrowDirection } from './steer.ts';

/** The board's box on the canvas. Squares are numbered row by row from the top left. */
export interface Grid extends Box {
  /** The side of one square, in pixels. */
  readonly cell: number;
  readonly columns: number;
  readonly rows: number;
  /** Rotated by 180°, for the player of the far side. */
  readonly flip?: boolean;
}

/** A board's rows and columns alone: enough to step from square to square, also where the cells are not square. */
export type GridShape = Pick<Grid, 'columns' | 'rows' | 'flip'>;

interface GridFit {
  /** Pixels kept free to the left and to the right, each. */
  readonly margin?: number;
  /** Pixels of the playfield kept free above and below the board. */
  readonly above?: number;
  readonly below?: number;
  readonly maxCell?: number;
  readonly flip?: boolean;
}
const MIN_CELL = 8;

/** The largest board that fits the playfield, centred in the space left. Whole pixels keep its lines crisp. */
export function fitGrid(columns: number, rows: number, fit: GridFit = {}): Grid {
  const { margin = 12, above = 0, below = 0, maxCell = Number.POSITIVE_INFINITY, flip } = fit;
  const [top, bottom] = [E.top + above, E.bottom - below];
  const largest = Math.min((E.W - 2 * margin) / columns, (bottom - top) / rows, maxCell);
  const cell = Math.max(MIN_CELL, Math.floor(largest));
  const [w, h] = [columns * cell, rows * cell];
  return { x: Math.round((E.W - w) / 2), y: Math.round((top + bottom - h) / 2), w, h, cell, columns, rows, flip };
}

/** Converts a square's number to its position on the screen, and back. */
const flipped = ({ columns, rows, flip }: GridShape, square: number): number =>
  flip ? columns * rows - 1 - square : square;

/** The centre of a square. */
export function middle(grid: Grid, square: number): Point {
  const { x, y, cell, columns } = grid;
  const at = flipped(grid, square);
  return [x + ((at % columns) + 0.5) * cell, y + (Math.floor(at / columns) + 0.5) * cell];
}

export function squareBox(grid: Grid, square: number): Box {
  const { cell } = grid;
  const [x, y] = middle(grid, square);
  return { x: x - cell / 2, y: y - cell / 2, w: cell, h: cell };
}

export function fillSquare(c: Ctx, grid: Grid, square: number, color: string): void {
  const { x, y, w, h } = squareBox(grid, square);
  c.fillStyle = color;
  c.fillRect(x, y, w, h);
}

/** The square under a point; -1 outside the board. */
export function squareAt(grid: Grid, x: number, y: number): number {
  const inside = x >= grid.x && x < grid.x + grid.w && y >= grid.y && y < grid.y + grid.h;
  return inside ? nearestSquare(grid, x, y) : -1;
}

/** The square under a point, or the nearest one: for a drag that may leave the board. */
export function nearestSquare(grid: Grid, x: number, y: number): number {
  const column = clamp(Math.floor((x - grid.x) / grid.cell), 0, grid.columns - 1);
  const row = clamp(Math.floor((y - grid.y) / grid.cell), 0, grid.rows - 1);
  return flipped(grid, row * grid.columns + column);
}

/** The square to which an arrow key moves a cursor. At the edge, and for any other key, the cursor stays. */
export function squareBeside(grid: GridShape, square: number, key: string): number {
  const [dx, dy] = arrowDirection(key) ?? [0, 0];
  const { columns, rows } = grid;
  const at = flipped(grid, square);
  const column = clamp((at % columns) + dx, 0, columns - 1);
  const row = clamp(Math.floor(at / columns) + dy, 0, rows - 1);
  return flipped(grid, row * columns + column);
}
