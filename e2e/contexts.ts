import { test as base } from '@playwright/test';

/**
 * The `test` of every file that opens further browser contexts. Playwright leaves those open after a test, where their
 * games would go on drawing and slow down all later tests of the worker.
 */
export const test = base.extend<{ closeContexts: undefined }>({
  closeContexts: [
    async ({ browser }, use) => {
      await use(undefined);
      await Promise.all(browser.contexts().map((context) => context.close()));
    },
    { auto: true },
  ],
});
