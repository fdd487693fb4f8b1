/*
 * Checks that the hand-written tables agree with each other and that lookups and garden resizing
 * handle odd input. The first test walks the whole catalogue and compares it with the defaults,
 * the size functions and the pictures. The others use small fixed examples.
 */
import { expect, test } from 'vitest';
import { avatarArt } from './avatars.ts';
import {
  DEFAULTS,
  farmSize,
  GARDEN_MIN,
  ITEMS,
  itemById,
  landSize,
  remapGarden,
  SLOTS,
  STARTER,
  slotName,
} from './index.ts';

test('the defaults, the sizes of land and farm and the avatar pictures fit the catalogue', () => {
  // A duplicate id would shrink the set, so this guards uniqueness as well as the count. Adding an
  // item means raising the number.
  expect(new Set(ITEMS.map((row) => row.id)).size).toBe(145);
  const free = SLOTS.map(({ id }) => [id, ITEMS.find((row) => row.slot === id && !row.price)?.id] as const);
  expect(DEFAULTS).toEqual(Object.fromEntries(free.filter(([, id]) => id)));
  // Together with the line above, this rules out a second free item in a slot. The trophy has no
  // price either, but it is earned.
  expect(ITEMS.filter((row) => !row.price && !row.earned)).toHaveLength(free.filter(([, id]) => id).length);
  for (const row of ITEMS) {
    if (row.slot === 'land') expect(landSize({ [row.id]: 1 })).toBe(row.data.n);
    if (row.slot === 'farm') expect(farmSize({ [row.id]: 1 })).toBe(row.data.n);
    if (row.need) expect(itemById(row.need)?.slot).toBe(row.slot);
    if (row.slot === 'avatar') expect(Boolean(avatarArt(row.data.art))).toBe(row.id !== DEFAULTS.avatar);
  }
});

test('the largest expansion counts, whatever came before it', () => {
  expect([landSize(), landSize({ ld_8: 1, ld_12: 1 }), landSize({ ld_8: 0 })]).toEqual([6, 12, 6]);
  expect([farmSize(), farmSize({ fm_9: 1, fm_4: 1 })]).toEqual([2, 9]);
});

test('ids that other players send find nothing but items', () => {
  for (const id of ['constructor', '__proto__', '', undefined]) expect(itemById(id)).toBeUndefined();
  expect(avatarArt('constructor')).toBeUndefined();
  expect([slotName('cele'), slotName('garden'), slotName('toString')]).toEqual(['신기록 축하', '', '']);
});

test('a garden keeps its rows and columns when the board changes', () => {
  const eight = remapGarden(STARTER.garden, 8);
  expect(eight.tiles).toMatchObject({ 18: 'gd_flower', 5: 'gd_fence', 35: 'gd_rock' });
  expect(remapGarden(eight, 10).tiles[22]).toBe('gd_flower');
  expect(remapGarden(eight, GARDEN_MIN)).toEqual(STARTER.garden);
  // On the old board 6 is column 6 and 48 is row 6, both outside; 9 is row 1, column 1, hence 1 *
  // 6 + 1 = 7. The key 'x' gives NaN, which fails both comparisons.
  expect(remapGarden({ n: 8, tiles: { 6: 'gd_rock', 48: 'gd_rock', 9: 'gd_bush', x: 'gd_bush' } }, 6)).toEqual({
    n: 6,
    tiles: { 7: 'gd_bush' },
  });
  expect(remapGarden(null, 8)).toEqual({ n: 8, tiles: {} });
});
