/*
 * Checks the tower rules directly through `place`, then plays whole rounds on a fake stage with
 * `performance.now` mocked, so that block positions follow from the speeds in `LV`. The stage and
 * `E` are shared by the tests, hence the clean-up after each.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { E } from '../../engine/e.ts';
import { fakeStage } from '../../testing/stage.ts';
import game from './game.ts';
import { LV, newTower, place, topBlock } from './rules.ts';

const phone = fakeStage();
afterEach(() => {
  vi.restoreAllMocks();
  E.onRevive = null;
});

/** A tower of a starting width of 250, whose top floor has that width at x = 100. */
function towerOf(w: number, combo = 0) {
  const tower = { ...newTower(LV.normal, 500), combo };
  tower.blocks.push({ x: 100, w });
  return tower;
}

// Normal tuning forgives 5 px, so 105 is perfect and 106 is cut. In the last row 4 px is within
// that, but a block 3 px wide no longer overlaps, which makes it a miss.
test.each([
  { w: 80, x: 105, kind: 'perfect', floor: { x: 100, w: 80 } },
  { w: 80, x: 106, kind: 'cut', floor: { x: 106, w: 74 }, piece: { x: 180, w: 6 } },
  { w: 80, x: 70, kind: 'cut', floor: { x: 100, w: 50 }, piece: { x: 70, w: 30 } },
  { w: 80, x: 180, kind: 'miss', floor: { x: 100, w: 80 }, piece: { x: 180, w: 80 } },
  { w: 3, x: 104, kind: 'miss', floor: { x: 100, w: 3 }, piece: { x: 104, w: 3 } },
])('a block $w wide dropped at $x: $kind', ({ w, x, floor, ...drop }) => {
  const tower = towerOf(w, 1);
  expect(place(tower, { x, w })).toMatchObject(drop);
  expect([topBlock(tower), tower.combo]).toEqual([floor, drop.kind === 'perfect' ? 2 : 0]);
});

// Growth is split between both sides: from 245 only 5 px are left, so x moves by 2.5.
test.each([
  [250, { x: 100, w: 250 }],
  [245, { x: 97.5, w: 250 }],
  [210, { x: 94, w: 222 }],
])('the third perfect drop in a row widens a block of %d up to the starting width', (w, floor) => {
  const tower = towerOf(w, 2);
  place(tower, { x: 100, w });
  expect(topBlock(tower)).toEqual(floor);
});

// The first block starts 0.46 canvas widths to the left and moves at 190 + 7 = 197 px/s. The 200
// ms press is capped at 0.05 s, or 9.85 px.
test.each([
  [20, 0.02],
  [200, 0.05],
])('a press %d ms after the last frame is judged %d s further on', (ms, seconds) => {
  const clock = vi.spyOn(performance, 'now').mockReturnValue(1000);
  phone.start(game, { level: 'normal' });
  const { tower } = game._s;
  clock.mockReturnValue(1000 + ms);
  phone.tap(10, 400);
  expect(tower.blocks[1].w).toBeCloseTo(tower.w0 - 0.46 * 390 + 197 * seconds);
});

test('a miss, a revive with the same block, and a second miss', () => {
  vi.spyOn(performance, 'now').mockReturnValue(0);
  E.onRevive = () => {};
  phone.start(game, { level: 'normal' });
  const { tower } = game._s;
  phone.wait((0.46 * 390) / 197);
  phone.key(' '); // perfect
  phone.key('Enter'); // cut at the far end of its way
  // Copied, because the miss sets `tower.cur` to null.
  const missed = { ...tower.cur };
  phone.key(' ');
  expect([E.state, E.score]).toEqual(['revive', 2]);
  E.reviveNow();
  expect(tower.cur).toEqual(missed);
  phone.tap(10, 400);
  phone.wait(1.2);
  expect(phone.result?.stats).toEqual([
    ['층', '2층'],
    ['퍼펙트', '1회'],
    ['최대 연속', '1회'],
  ]);
});
