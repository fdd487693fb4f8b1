/*
 * Plays rounds on a fake stage: a test starts a game, sends it taps, keys or frames, then reads
 * the state through `_s` or what the stage has recorded. `begin` swaps the round's fruits for a
 * chosen arrangement, so that a merge or an overflow is set up at once. The stage and the game are
 * shared by all tests, so each must start its own round first.
 */
import { expect, test } from 'vitest';
import type { Level } from '../../base/terms.ts';
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { pauseGame, resumeGame } from '../../engine/round.ts';
import { fakeStage } from '../../testing/stage.ts';
import watermelon from './game.ts';
import type { Fruit } from './picture.ts';
import { radius, WM } from './rules.ts';

const phone = fakeStage();
/**
 * The digits expected in the drop test belong to this seed.
 */
const SEED = 20261028;

/** A box that holds these fruits at rest, placed by shares of its width and height. */
function begin(level: Level, ...fruits: [kind: number, x: number, y: number][]): void {
  phone.start(watermelon, { level, seed: SEED });
  const { box } = watermelon._s;
  // An age of 9 is past `WM.grace`, so a placed fruit gets no time above the line for free.
  const still = { vx: 0, vy: 0, met: false, age: 9, mergedAt: null, lean: 0, squash: 0, lastVy: 0 };
  watermelon._s.fruits = fruits.map(
    ([kind, x, y]): Fruit => ({ kind, r: radius(kind, box), x: box.x + x * box.w, y: box.y + y * box.h, ...still }),
  );
}
const kinds = () => watermelon._s.fruits.map(({ kind }) => kind).join(' ');

test.each([
  ['normal', 0.6],
  ['hard', 0.52],
] as const)('one seed drops the same fruits for everybody: %s', (level, rhythm) => {
  phone.start(watermelon, { level, seed: SEED });
  const seen: number[] = [];
  for (let i = 0; i < 20; i++) {
    seen.push(watermelon._s.cur);
    phone.tap(30 + 16 * i, 300);
    phone.tap(200, 300); // too soon: refused, and it draws nothing
    phone.wait(rhythm);
  }
  expect(seen.join('')).toBe('03100121221112012144');
});

test('what lands comes to rest inside the box, at any frame rate', () => {
  const places = [1 / 120, 1 / 60, 1 / 40].map((frame) => {
    begin('normal');
    phone.key(' ');
    // The frames may add up to just under 3; the margin prevents an extra one.
    for (let t = 0; t < 3 - 1e-9; t += frame) phone.frame(frame);
    return watermelon._s.fruits[0].y;
  });
  const { box, fruits } = watermelon._s;
  for (const y of places) expect(y).toBeCloseTo(box.y + box.h - fruits[0].r, 0);
});

test('nothing balances on a point: dropped on one spot, the fruits roll off each other', () => {
  begin('normal', [3, 0.5, 0.9], [1, 0.5, 0.8]);
  phone.wait(4);
  const { box, fruits } = watermelon._s;
  for (const { y, r } of fruits) expect(y + r).toBeCloseTo(box.y + box.h, 0);
});

test('two of a kind become the next, once in a step; a third one stays', () => {
  // All three overlap: they touch at 0.14 widths, while the lower two are 0.1 apart and the upper
  // one is about 0.12 from each.
  begin('normal', [2, 0.4, 0.9], [2, 0.5, 0.9], [2, 0.45, 0.82]);
  phone.frame();
  expect([kinds(), E.score, phone.hud.right, watermelon._s.merges]).toEqual(['2 3', WM.pts[3], '귤', 1]);
});

test('in a chain the newest popups replace those at the same place', () => {
  // The 2s make a 3 for 6 points, which meets the waiting 3 and makes a 4 for 10; only the second
  // popup is left.
  begin('normal', [2, 0.48, 0.9], [2, 0.52, 0.9], [3, 0.5, 0.8]);
  phone.wait(0.3);
  expect(phone.texts.filter((text) => text !== '다음')).toEqual([`+${WM.pts[4]}`, '연쇄 ×2']);
});

test('two watermelons vanish for a bonus', () => {
  begin('normal', [10, 0.3, 0.7], [10, 0.7, 0.7]);
  phone.frame();
  expect([kinds(), E.score]).toEqual(['', 100]);
});

test('the race ends with the first watermelon: its time is the record, and no points are added to it', () => {
  begin('hard', [9, 0.2, 0.8], [9, 0.8, 0.8]);
  phone.wait(2);
  expect(phone.hud).toMatchObject({ label: '걸린 시간 · 기록전', center: '2.0초' });
  // The two 9s start 0.6 widths apart and touch at 0.454, so they cannot merge until one is put 5
  // px beside the other.
  patch(watermelon._s.fruits[1], { ...watermelon._s.fruits[0], x: watermelon._s.fruits[0].x + 5 });
  phone.wait(1.5);
  // The score is the time in thousandths of a second, without the 55 points for a watermelon.
  expect(phone.result).toMatchObject({ score: 2000, title: '수박 완성! 🍉' });
  expect(phone.result?.stats[0]).toEqual(['걸린 시간', '2.0초']);
});

test.each([
  ['normal', '상자가 넘쳤어요', 0],
  ['hard', '상자가 넘쳤어요 · 수박까지 못 갔어요', null],
] as const)('two seconds above the line end the round: %s', (level, title, score) => {
  begin(level, [5, 0.5, 0]);
  const [{ ...perch }] = watermelon._s.fruits;
  const rest = (seconds: number) => {
    for (let frame = 0; frame < 60 * seconds; frame++) {
      patch(watermelon._s.fruits[0], perch);
      phone.frame();
    }
  };
  // These 1.5 s fade to nothing during the fall. The next 1.7 s therefore stay under the limit of
  // 2, and 0.4 s more pass it.
  rest(1.5);
  phone.wait(1); // it falls, and the warning fades twice as fast as it grew
  rest(1.7);
  expect(E.state).toBe('play');
  rest(0.4);
  phone.wait(1.3);
  expect(phone.result).toMatchObject({ title, score });
});

test('a pause or a system cancel drops nothing, even when the finger is lifted later', () => {
  begin('normal');
  phone.press(100, 300);
  pauseGame();
  resumeGame();
  phone.move(120, 300);
  phone.release(120, 300);
  phone.press(100, 300);
  phone.cancel();
  // The box is 390 - 24 = 366 px wide and begins at x = 12.
  expect([watermelon._s.drops, watermelon._s.aim]).toEqual([0, expect.closeTo((100 - 12) / 366)]);
});

test('held keys aim, a resize keeps every fruit at its place in the box', () => {
  begin('normal', [5, 0.3, 0.9]);
  phone.keyDown('ArrowRight');
  phone.wait(0.5);
  phone.keyUp('ArrowRight');
  expect(watermelon._s.aim).toBeCloseTo(0.8);
  const place = () => {
    const { box, fruits } = watermelon._s;
    return [(fruits[0].x - box.x) / box.w, (fruits[0].y - box.y) / box.h, fruits[0].r / box.w];
  };
  const before = place();
  phone.resize(320, 568);
  for (const [i, share] of place().entries()) expect(share).toBeCloseTo(before[i]);
  // The stage is shared, so it gets back the width that the test above counts on.
  phone.resize(390, 844);
});
