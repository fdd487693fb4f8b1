import { expect, test } from '@playwright/test';
import { button, join } from './signup.ts';

test('the day’s sudoku is solved once, and the server believes it', async ({ page }) => {
  await join(page, '/play/sudoku');
  await button(page, '어려움').click(); // slow to make, so both the page and the server use a worker
  await button(page, '게임 시작').click();
  const made = await page.waitForFunction(() => localStorage.getItem('qm.pzcache.sudoku.hard'));
  const { puzzle, solution } = JSON.parse((await made.jsonValue()) ?? '').puzzle;
  await page.locator('#game.done').waitFor();

  await page.keyboard.press('ArrowRight'); // the cursor starts in the middle
  for (let n = 0; n < 81; n++) {
    const cell = (41 + n) % 81;
    if (!puzzle[cell]) await page.keyboard.press(String(solution[cell]));
    await page.keyboard.press('ArrowRight');
    if (cell % 9 === 8) await page.keyboard.press('ArrowDown'); // the cursor wraps within its row
  }
  await expect(page.getByRole('heading', { name: '완성!' })).toBeVisible();
  await expect(page.getByRole('button', { name: /어려움 랭킹 \d+위/ })).toBeVisible();
  await button(page, '다시 하기').click();
  await expect(page.locator('#hudRight')).toHaveText('오늘의 문제 · 연습');
});
