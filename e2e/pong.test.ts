/*
 * Plays a whole online match of pong between two browser contexts with delayed sockets, then
 * compares the two result screens. Key presses go to both pages in turn until one page shows a
 * result, and the winner's screen supplies the numbers that the loser's must repeat.
 */
import { expect } from '@playwright/test';
import { test } from './contexts.ts';
import { arrive, button, isIn, online } from './players.ts';

/**
 * Applied in each direction, so a message and its answer take at least 200 ms longer.
 */
const DELAY_MS = 100;

test('two players on slow sockets play pong to the end, and see the same result', async ({ browser }) => {
  const players = [await arrive(browser, '/play/pong', DELAY_MS), await arrive(browser, '/play/pong', DELAY_MS)];
  for (const player of players) {
    await online(player);
    await button(player, '빠른 매칭').tap();
  }
  for (const player of players) await isIn(player);

  // Both keep to a corner, which ends the match soon. A paddle that rests for 45 seconds would lose it by idleness.
  const result = (seat: number) => players[seat].page.locator('#result');
  // A result that is not there yet fails the check after 1 ms, and toPass then runs the whole
  // block again, key presses included.
  await expect(async () => {
    for (const { page } of players) {
      await page.keyboard.press('ArrowRight', { delay: 60 });
      await page.keyboard.press('ArrowLeft', { delay: 400 });
    }
    await expect(result(0)).toBeVisible({ timeout: 1 });
  }).toPass({ timeout: 90_000 });

  const winner = (await result(0).getByRole('heading', { name: '승리!' }).count()) ? 0 : 1;
  // The winner's own score comes first: "5 : 3" gives conceded = 3, and the loser has to show "3 :
  // 5". The rally is the first number before 회 after the score.
  const [, conceded, rally] = (await result(winner).innerText()).match(/5 : ([0-4])[\s\S]*?(\d+회)/) ?? [];
  await expect(result(1 - winner).getByRole('heading', { name: '패배' })).toBeVisible();
  await expect(result(1 - winner)).toContainText(`${conceded} : 5`);
  await expect(result(1 - winner)).toContainText(rally);
});
