// Straight runs of cells on a board that is stored row by row, for games that are won by so many in a row.

import type { Direction } from '../../base/geometry.ts';

/** Right, down, down-right, down-left: with their opposites, all eight directions. */
const AXES: readonly Direction[] = [
  [1, 0],
  [0, 1],
  [1, 1],
  [-1, 1],
];

/** Every straight run of `length` cells that fits on the board: by first cell, then in the order of `AXES`. */
export function runsOf(columns: number, rows: number, length: number): number[][] {
  return Array.from({ length: columns * rows }, (_, cell) =>
    AXES.map((axis) => [cell, ...rayFrom(columns, rows, cell, axis)].slice(0, length)),
  )
    .flat()
    .filter((run) => run.length === length);
}

/** The cells from the neighbour of `cell` to the board's edge, nearest first. */
export function rayFrom(columns: number, rows: number, cell: number, [dx, dy]: Direction): number[] {
  const ray: number[] = [];
  let [x, y] = [(cell % columns) + dx, Math.floor(cell / columns) + dy];
  for (; x >= 0 && x < columns && y >= 0 && y < rows; x += dx, y += dy) ray.push(y * columns + x);
  return ray;
}
