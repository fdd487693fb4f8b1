import { expect, test } from '@playwright/test';

declare global {
  interface Window {
    answers: number;
  }
}

test('the computer thinks in a worker of the built page', async ({ page }) => {
  await page.addInitScript(() => {
    window.answers = 0;
    window.Worker = class extends Worker {
      constructor(url: string | URL, options?: WorkerOptions) {
        super(url, options);
        this.addEventListener('message', () => window.answers++);
      }
    };
  });
  await page.goto('/play/chess');
  await page.getByText('흑 (나중)').tap(); // so the computer opens
  await page.locator('[data-start]').tap();
  await expect.poll(() => page.evaluate(() => window.answers)).toBe(1);
});
