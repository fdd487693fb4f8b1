/*
 * Plays the number game on a simulated phone, checking that the preview blocks touches and that
 * the record combines time and penalties.
 */
import { expect, test } from 'vitest';
import { middle } from '../../kits/grid.ts';
import { fakeStage } from '../../testing/stage.ts';
import numbers from './game.ts';
import { grid } from './picture.ts';

const phone = fakeStage();
/**
 * The board is shuffled, so the cell is looked up by its number.
 */
const touch = (number: number) => phone.tap(...middle(grid, numbers._s.nums.indexOf(number)));

test.each([
  ['easy', 16, 5],
  ['normal', 25, 4],
  ['hard', 36, 3],
] as const)('%s: %i numbers ignore touches for %i seconds', (level, count, seconds) => {
  phone.start(numbers, { level });
  expect(phone.hud.center).toBe(`외우기 ${seconds}`);
  // Keeps the texts that read as nonzero numbers; the set drops any drawn more than once.
  expect(new Set(phone.texts.filter(Number)).size).toBe(count);
  phone.wait(seconds - 0.1);
  touch(1);
  touch(5);
  phone.wait(0.12);
  expect(phone.hud).toMatchObject({ center: '0.0', right: '다음 1', banner: '시작!' });
});

test('the record is the net time plus a second for each wrong number; a cleared number costs nothing', () => {
  phone.start(numbers, { level: 'easy' });
  phone.wait(5.01);
  phone.wait(2.5);
  // Only 3 and 16 are wrong, as both come before 2 is cleared; the repeated 1s are ignored.
  for (const number of [1, 1, 3, 16, 2, 1]) touch(number);
  phone.tap(2, 400); // beside the board
  expect(phone.hud).toMatchObject({ center: '4.5', right: '다음 3' });
  for (let number = 3; number <= 16; number++) touch(number);
  phone.wait(0.6);
  expect(phone.hud.right).toBe('');
  // A precision of -2 accepts a score less than 50 away from 4500.
  expect(phone.result).toMatchObject({
    score: expect.closeTo(4500, -2),
    stats: [
      ['순수 시간', '2.5초'],
      ['실수', '2회'],
      ['벌칙', '+2초'],
    ],
  });
});
