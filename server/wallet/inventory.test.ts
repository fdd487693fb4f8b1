/*
 * Checks the two filters that cut a requested outfit or garden down to what the player owns.
 */
import { expect, test } from 'vitest';
import { placed, worn } from './inventory.ts';

test('a player wears only owned items, each in its own slot', () => {
  // The fox is owned but is no `name` item, the gold frame is not owned, and `constructor` must
  // not match an inherited object property.
  const wish = { avatar: 'av_fox', frame: 'fr_gold', name: 'av_fox', c_hat: 'constructor' };
  expect(worn(wish, { av_fox: 1 })).toMatchObject({
    avatar: 'av_fox',
    frame: 'fr_none',
    name: 'nm_default',
    c_hat: 'c_hat_none',
  });
});

test('a garden keeps only owned items that fit on the land', () => {
  const tiles = {
    0: 'gd_rock',
    1: 'gd_rock',
    2: 'gd_cabin',
    8: 'gd_bush',
    15: 'gd_bush',
    16: 'av_fox',
    '-1': 'gd_bush',
  };
  // One rock is owned, so cell 0 keeps it and cell 1 loses its own.
  const owned = { gd_rock: 1, gd_bush: 9, av_fox: 1 };
  // Cell 8 of a board of 8 is the second row's first, which is cell 6 of a board of 6.
  expect(placed({ n: 8, tiles }, owned)).toEqual({ n: 6, tiles: { 0: 'gd_rock', 6: 'gd_bush' } });
  expect(placed({ n: 0, tiles }, owned)).toEqual({ n: 6, tiles: {} });
});
