import type { Point } from '../base/geometry.ts';
import { itemById } from '../wallet/items/index.ts';

// The geometry of the 2D garden, in units of its picture. Columns run down to the right and rows down to the left, so
// cell 0 is the top corner.

/** Half a diamond tile's width and height. */
export const HALF_W = 26;
export const HALF_H = 13;
/** The height of the sky above the board's top corner. */
export const SKY = 80;
/** The depth of the board's side faces. */
export const SLAB = 14;

export const viewWidth = (n: number): number => Math.max(340, 2 * HALF_W * n + 36);
export const viewHeight = (n: number): number => SKY + 2 * HALF_H * n + SLAB + 10;

/** The centre of a cell's tile on a board of side `n`. */
export function tileXY(n: number, cell: number): Point {
  const [row, column] = [Math.floor(cell / n), cell % n];
  return [viewWidth(n) / 2 + (column - row) * HALF_W, SKY + (column + row + 1) * HALF_H];
}

export const cellsOf = (n: number): number[] => Array.from({ length: n * n }, (_, cell) => cell);

/** A decoration's art key; empty for any other id. */
export function artOf(id?: string): string {
  const item = itemById(id);
  return item?.slot === 'garden' ? item.data.art : '';
}
