/*
 * Checks who moves into a garden and where its walkers can go. Rocks fill the board except for
 * chosen cells, which leaves the movers only a few known ways.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { rng } from '../base/seed.ts';
import { cellsOf, tileXY } from './board.ts';
import { moversOf } from './movers.ts';

afterEach(() => void vi.restoreAllMocks());

const rocks = (n: number, ...free: number[]) =>
  Object.fromEntries(cellsOf(n).flatMap((cell) => (free.includes(cell) ? [] : [[cell, 'gd_rock']])));

// With side 12 all three residents qualify, but the gardener takes cell 5, the only free one, so
// the loop stops before the neighbor.
test.each([
  [6, {}, []],
  [10, {}, ['gardener', 'neighbor']],
  [12, rocks(12, 5), ['gardener']],
])('residents move in by the side of the garden (%i), while tiles are free', (n, tiles, roles) => {
  expect(moversOf({ n, tiles }).map(({ role }) => role)).toEqual(roles);
});

test('walkers keep off decorations and each other, and do not wrap around the edge', () => {
  vi.spyOn(Math, 'random').mockImplementation(rng(7));
  // A corridor along the end of the first row. Cell 6 is free too, but begins the next row.
  const movers = moversOf({ n: 6, tiles: { ...rocks(6, 4, 6), 3: 'gd_puppy', 5: 'gd_bunny' } });
  const stops = movers.map(() => new Set<number>());
  for (let frame = 0; frame < 3000; frame++) {
    movers.forEach((mover, i) => {
      mover.advance(0.05);
      const cell = cellsOf(6).find((c) => tileXY(6, c).every((value, axis) => Math.abs(value - mover.at[axis]) < 0.01));
      if (cell !== undefined) stops[i].add(cell);
    });
    expect(movers[1].at[0] - movers[0].at[0]).toBeGreaterThan(25);
  }
  // Both animals can use cell 4, but only in turn, so neither gets past the other.
  expect(stops).toEqual([new Set([3, 4]), new Set([4, 5])]);
});
