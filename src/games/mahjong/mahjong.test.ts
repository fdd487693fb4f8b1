/*
 * Deals boards from a seeded Math.random and plays them by tapping tile centres and buttons on a
 * simulated stage. The tests cover the deal, which tiles are free, whether both layouts can be
 * cleared, matching with undo, and shuffling with its penalty. Where a case needs certain faces or
 * gaps, it writes them straight into the round's tiles.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { rng } from '../../base/seed.ts';
import { E } from '../../engine/e.ts';
import { fakeStage } from '../../testing/stage.ts';
import mahjong from './game.ts';
import { type Place, pyramid, turtle } from './layouts.ts';
import { centerOf } from './picture.ts';
import type { Tile } from './round.ts';
import { allPairs, assign, type Face, isFree, matchKey } from './rules.ts';

const phone = fakeStage();
const realRandom = Math.random;
const round = () => mahjong._s;
const tap = (...tiles: readonly Tile[]) => {
  for (const tile of tiles) phone.tap(...centerOf(tile));
};
/**
 * Taps just inside the button's corner. An id without a button taps nothing.
 */
function press(id: string): void {
  for (const { x, y } of round().btns.filter((button) => button.id === id)) phone.tap(x + 9, y + 9);
}
function tileAt(x: number, y: number, z: number): Tile {
  const found = round().tiles.find((tile) => tile.x === x && tile.y === y && tile.z === z);
  if (!found) throw new Error(`no tile at ${x}, ${y}, ${z}`);
  return found;
}

beforeEach(() => {
  Math.random = rng(1);
  phone.start(mahjong, { level: 'normal' });
});
afterEach(() => {
  Math.random = realRandom;
});

// The 36 keys are 9 for each of three suits, 4 winds, 3 dragons, and one each for the flowers and
// the seasons: 27 + 4 + 3 + 2.
test.each([
  ['easy', 72, 2],
  ['hard', 144, 4],
] as const)('%s deals %d tiles, %d for each of the 36 keys', (level, total, perKey) => {
  phone.start(mahjong, { level });
  const keys = round().tiles.map(({ kind }) => matchKey(kind));
  const counts = [...new Set(keys)].map((key) => keys.filter((each) => each === key).length);
  expect([phone.hud.right, counts]).toEqual([`남은 패 ${total}`, Array(36).fill(perKey)]);
  expect(phone.texts.includes('힌트')).toBe(level === 'easy');
});

// In half tiles, the top covers 7 to 9 across and 13 to 15 down, and so overlaps a corner of the
// tile at 6, 12 below it. The tile at 7, 26 starts where the row at y = 24 ends, and touching does
// not block.
test.each([
  ['the top of the turtle', 7, 13, 4, true],
  ['a tile that is partly under it', 6, 12, 3, false],
  ['a tile between two others', 2, 6, 0, false],
  ['a tile with one neighbour', 0, 6, 0, true],
  ['a single tile that only touches the row above', 7, 26, 0, true],
])('whether %s is free', (_, x, y, z, free) => {
  expect(tileAt(x, y, z).free).toBe(free);
});

test.each([turtle, pyramid])('a deal of %o can be cleared', (layout) => {
  // With pairs that match only themselves, taking any open pair never spoils the game.
  const pairs = allPairs(layout().length).map((_, n): [Face, Face] => [
    { suit: 'dot', n },
    { suit: 'dot', n },
  ]);
  const faces = assign(layout(), pairs) ?? [];
  let left: (Place & Face)[] = layout().map((place, i) => ({ ...place, ...faces[i] }));
  // A tile goes when it and its twin are both free. As long as each pass clears at least one pair,
  // one pass per pair is enough.
  for (const _ of pairs) {
    const free = left.filter((tile) => isFree(tile, left));
    left = left.filter((tile) => free.filter(({ n }) => n === tile.n).length < 2);
  }
  expect(left).toEqual([]);
});

test('a flower matches another flower but no season; a blocked tile leaves the selection; undo brings a pair back', () => {
  const [first, second, third] = [tileAt(7, 0, 0), tileAt(7, 26, 0), tileAt(7, 13, 4)];
  first.kind = { suit: 'season', n: 0 };
  second.kind = { suit: 'flower', n: 0 };
  third.kind = { suit: 'flower', n: 3 };
  // The season is selected, then the flower takes its place, and the blocked tile does not disturb
  // that.
  tap(first, second, tileAt(2, 6, 0));
  expect([round().sel, phone.hud.right]).toEqual([second, '남은 패 144']);
  tap(third);
  expect([phone.hud.right, tileAt(6, 12, 3).free]).toEqual(['남은 패 142', true]);
  phone.key('z');
  expect([phone.hud.right, tileAt(6, 12, 3).free]).toEqual(['남은 패 144', false]);
});

test('two stacked tiles cannot be shuffled, which costs nothing and keeps the history', () => {
  tap(...(mahjong.findPair() ?? []));
  for (const tile of round().tiles) tile.goneAt = 0;
  // The lower tile is free only once the upper one is gone, but these two are the last pair and
  // would have to go together.
  for (const tile of [tileAt(6, 12, 0), tileAt(6, 12, 1)]) {
    tile.goneAt = null;
    tile.kind = { suit: 'wind', n: 0 };
  }
  press('shuffle');
  expect([round().shuffles, round().hist.length]).toEqual([0, 1]);
  expect(phone.hud.banner).toMatch(/^섞어도 풀 수 없는/);
});

test.each([
  ['normal', 30],
  ['hard', 60],
] as const)('at %s a shuffle keeps the faces, clears the history and adds %d s to the record', (level, penalty) => {
  phone.start(mahjong, { level });
  const faces = () => mahjong.live().map(({ kind }) => `${kind.suit}${kind.n}`);
  tap(...(mahjong.findPair() ?? []));
  const before = faces();
  press('shuffle');
  // Has to come before the next check, which sorts `before` in place.
  expect(faces()).not.toEqual(before);
  expect([faces().sort(), round().hist]).toEqual([before.sort(), []]);

  E.t = 300;
  // The 142 tiles left are 71 pairs, so 29 steps remain for shuffles. The cap ends a game that
  // would never finish.
  for (let step = 0; step < 100 && E.state === 'play'; step++) {
    const pair = mahjong.findPair();
    if (pair) tap(...pair);
    else press('shuffle');
  }
  phone.wait(1.1);
  expect(phone.result).toMatchObject({ title: '클리어!', score: 1000 * (300 + penalty * round().shuffles) });
});
