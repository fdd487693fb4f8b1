/*
 * Checks that a board keeps to its limits, and that squares and pixels convert both ways, rotated
 * or not.
 */
import { expect, test } from 'vitest';
import { E } from '../engine/e.ts';
import { fakeStage } from '../testing/stage.ts';
import { fitGrid, middle, nearestSquare, squareAt, squareBeside } from './grid.ts';

fakeStage(390, 844);

// Margin 15 leaves 360 of 390 pixels for 8 columns, so 45 each; `below: 9999` makes the height
// negative, which the minimum of 8 overrides.
test.each([
  ['the width', 8, { margin: 15 }, 45],
  ['the height', 30, { above: 100, below: 52 }, 20],
  ['the largest cell', 8, { maxCell: 30 }, 30],
  ['the smallest cell', 8, { below: 9999 }, 8],
])('a grid is limited by %s, and centred in the space left', (_, rows, fit, cell) => {
  const { above, below } = { above: 0, below: 0, ...fit };
  const grid = fitGrid(8, rows, fit);
  expect(grid.cell).toBe(cell);
  expect(grid.x + grid.w / 2).toBe(E.W / 2);
  // `fitGrid` rounds `y` to a whole pixel, which can shift the centre by half a pixel.
  expect(Math.abs(grid.y + grid.h / 2 - (E.top + above + E.bottom - below) / 2)).toBeLessThanOrEqual(0.5);
});

// Flipping 12 squares turns n into 11 - n, so the top left is 11.
test.each([
  [false, 0, 1],
  [true, 11, 10],
])('squares and pixels convert both ways (flipped: %s)', (flip, topLeft, toItsRight) => {
  const grid = fitGrid(4, 3, { flip });
  expect(squareAt(grid, ...middle(grid, 6))).toBe(6);
  expect([squareAt(grid, grid.x, grid.y), squareAt(grid, grid.x + grid.w, grid.y)]).toEqual([topLeft, -1]);
  expect(nearestSquare(grid, -50, -50)).toBe(topLeft);
  const after = (key: string) => squareBeside(grid, topLeft, key);
  expect(['ArrowRight', 'ArrowLeft', 'x'].map(after)).toEqual([toItsRight, topLeft, topLeft]);
});
