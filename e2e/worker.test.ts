/*
 * Starts each listed game against the computer in the built app and waits until its worker has
 * sent one message. This catches a worker that was left out of the build or fails to load.
 */
import { expect, test } from '@playwright/test';

declare global {
  interface Window {
    answers: number;
  }
}

for (const [game, choice] of [
  ['chess', '흑 (나중)'], // so the computer opens
  ['janggi', '초 (먼저 둠)'], // so the computer arranges first
  ['go', '백 (나중 · 덤 6.5)'],
  ['checkers', 'AI가 먼저 (나는 하양)'],
  ['gomoku', 'AI가 먼저'],
  ['connect4', 'AI가 먼저'],
  ['reversi', 'AI가 먼저 (나는 백)'],
  ['hex', '파랑 (나중)'],
  ['sudoku', '새 문제 (연습)'],
] as const) {
  test(`the built page has a worker that answers for ${game}`, async ({ page }) => {
    await page.addInitScript(() => {
      window.answers = 0;
      // Replaced before the page's own scripts run. The listener is added in the constructor, so
      // no message can come before it.
      window.Worker = class extends Worker {
        constructor(url: string | URL, options?: WorkerOptions) {
          super(url, options);
          this.addEventListener('message', () => window.answers++);
        }
      };
    });
    await page.goto(`/play/${game}`);
    await page.getByText(choice).tap();
    await page.locator('[data-start]').tap();
    await expect.poll(() => page.evaluate(() => window.answers)).toBe(1);
  });
}
