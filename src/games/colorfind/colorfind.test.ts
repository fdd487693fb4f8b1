/*
 * Checks the difficulty curve on generated boards, then plays one round on a simulated stage. The
 * round test finds the answer in the game's exposed state, so it works on random boards.
 */
import { expect, test } from 'vitest';
import { lvPick } from '../../engine/levels.ts';
import { middle } from '../../kits/grid.ts';
import { fakeStage } from '../../testing/stage.ts';
import colorfind from './game.ts';
import { gridOf } from './picture.ts';
import { LV, newBoard } from './rules.ts';

// Easy stage 5 gives floor(2.5) + 2 = 4 cells per side and 26 - 5 × 0.6 = 23 points; by stage 40
// both the longest side and the smallest difference apply.
test.each([
  ['easy', 1, 2, 25.4],
  ['easy', 2, 3, 24.8],
  ['easy', 5, 4, 23],
  ['easy', 40, 7, 5],
  ['normal', 1, 2, 23.1],
  ['normal', 8, 8, 16.8],
  ['normal', 24, 8, 3.2],
  ['hard', 8, 9, 11.2],
  ['hard', 20, 9, 2.4],
] as const)(
  '%s, stage %i: side %i, and the odd cell differs by %f towards the middle',
  (level, stage, n, difference) => {
    for (let i = 0; i < 20; i++) {
      const board = newBoard(lvPick(LV, level), stage);
      expect(board.n).toBe(n);
      expect(board.odd).toBeLessThan(n * n);
      expect(board.oddLightness - board.lightness).toBeCloseTo(board.lightness > 52 ? -difference : difference);
    }
  },
);

const phone = fakeStage();
/** Taps the odd cell, or the cell so many places after it. */
function tapOdd(offset = 0): void {
  const { board } = colorfind._s;
  phone.tap(...middle(gridOf(board), (board.odd + offset) % board.n ** 2));
}

test('a find scores a stage, a miss costs three seconds, and the last miss ends the round', () => {
  phone.start(colorfind, { level: 'normal' });
  tapOdd();
  tapOdd();
  tapOdd(1);
  phone.tap(2, 400); // beside the grid
  phone.frame();
  expect(phone.hud).toMatchObject({ center: '2', right: '57초', barColor: '#E85DFF' });

  // About 2 of the 57 seconds remain, less than a miss costs, so the next miss must stop at zero
  // instead of going below it.
  phone.wait(55);
  tapOdd(1);
  phone.frame();
  expect(phone.hud).toMatchObject({ right: '0초', bar: 0, barColor: '#FF5A79' });
  tapOdd(); // too late
  phone.wait(1.3);
  expect(phone.result).toMatchObject({
    score: 2,
    title: '시간 종료',
    stats: [
      ['통과', '2라운드'],
      ['마지막 칸', '4×4'],
      ['실수', '2회'],
    ],
  });
});
