// The first visit on the built app: script size, first content, longest task, and the way from a tap to a game's sheet.
import { readFileSync } from 'node:fs';
import { gzipSync } from 'node:zlib';
import type { Page } from '@playwright/test';
import { builtApp, onPhone } from '../app.ts';
import { median, row, type Section } from '../section.ts';

const VISITS = 5;

/**
 * Adds up the gzipped size of each script that dist/index.html names in a src or href, every file
 * compressed on its own. It needs the built dist folder in the working directory, so run() awaits
 * builtApp() first.
 */
function startScriptKb(): number {
  const scripts = readFileSync('dist/index.html', 'utf8').matchAll(/(?:src|href)="\/(assets\/[^"]+\.js)"/g);
  const files = new Set([...scripts].map(([, file]) => file)); // some are both run and preloaded
  return [...files].reduce((sum, file) => sum + gzipSync(readFileSync(`dist/${file}`)).length, 0) / 1000;
}

/**
 * Runs the visits one after the other, each with its own onPhone() call, so that no two compete
 * for the processor while they are timed.
 */
async function visits<T>(visit: (page: Page) => Promise<T>): Promise<T[]> {
  const results: T[] = [];
  for (let i = 0; i < VISITS; i++) results.push(await onPhone(visit));
  return results;
}

async function slowVisit(page: Page) {
  const devtools = await page.context().newCDPSession(page);
  // Must come before goto(), or the scripts of the first load would run at full speed.
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  await page.goto(await builtApp());
  await page.locator('.game-card').first().waitFor();
  await page.waitForTimeout(3000); // what is fetched ahead counts too
  return page.evaluate(() => {
    const tasks = new PerformanceObserver(() => {});
    // With `buffered`, tasks that ended before this observer existed are delivered too;
    // takeRecords() fetches them at once, without waiting for the callback.
    tasks.observe({ type: 'longtask', buffered: true });
    return {
      firstContent: performance.getEntriesByName('first-contentful-paint')[0].startTime,
      // The browser reports only tasks of 50 ms and more.
      longestTask: Math.max(0, ...tasks.takeRecords().map(({ duration }) => duration)),
    };
  });
}

async function tapToSheet(page: Page): Promise<number> {
  await page.goto(await builtApp());
  const card = page.locator('.game-card[data-game="slide"]');
  await card.scrollIntoViewIfNeeded();
  return card.evaluate(
    (el: HTMLElement) =>
      new Promise<number>((done) => {
        const sheet = document.getElementById('sheet') as HTMLElement;
        const began = performance.now();
        // Any attribute change of the sheet calls this, but the promise resolves only once
        // `hidden` is false. Both times come from the page's own clock, so the test driver's delay
        // is not counted.
        const observer = new MutationObserver(() => sheet.hidden || done(performance.now() - began));
        observer.observe(sheet, { attributes: true });
        el.click();
      }),
  );
}

export default {
  async run() {
    await builtApp();
    row('script before home answers a tap, gzipped', startScriptKb(), 'kB', 85);
    const slow = await visits(slowVisit);
    row('first content, processor 4 times slower', median(slow.map((visit) => visit.firstContent)), 'ms', 500);
    row('longest task, processor 4 times slower', median(slow.map((visit) => visit.longestTask)), 'ms', 100);
    row('from the tap on a game to its sheet, code not loaded', median(await visits(tapToSheet)), 'ms', 150);
  },
} satisfies Section;
