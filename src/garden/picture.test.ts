/*
 * Checks the garden's SVG through the `data-art` attributes, whose order in the markup is the
 * drawing order.
 */
import { expect, test } from 'vitest';
import { ITEMS } from '../wallet/items/index.ts';
import { gardenSVG } from './picture.ts';

const drawnArt = (tiles: Record<string, string>) =>
  [...String(gardenSVG({ tiles })).matchAll(/data-art="(\w+)"/g)].map(([, art]) => art);

test('every decoration of the catalogue has a sprite', () => {
  for (const item of ITEMS) if (item.slot === 'garden') expect(drawnArt({ 0: item.id })).toEqual([item.data.art]);
});

test('sprites are drawn from the back to the front, and what is no decoration on the board is left out', () => {
  // Cells 6 and 1 are equally far back, so the left one comes first. `constructor` is a name that
  // plain objects inherit.
  const tiles = { 5: 'gd_tree', 6: 'gd_rock', 1: 'gd_bush', 2: 'av_cat', 3: 'constructor', 36: 'gd_tent' };
  expect(drawnArt(tiles)).toEqual(['rock', 'bush', 'tree']);
});
