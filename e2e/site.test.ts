/*
 * Checks the site as a reader meets it: its pages and links, the presence signals it sends, and
 * the way from a guide into the app. The first test walks through the sitemap, inspects one page
 * after another and resolves the collected links only at the end. The presence tests read the
 * bodies of the signals to tell which device or page reports itself, and when.
 */
import { expect, type Page, test } from '@playwright/test';
import { PORT } from '../playwright.config.ts';
import { READS } from '../src/catalogue/articles.ts';
import { GAMES } from '../src/catalogue/index.ts';

const ORIGIN = `http://localhost:${PORT}`;
/** The origin of absolute addresses in a build without `VITE_HOST`. */
const DEFAULT_ORIGIN = 'http://localhost:8799';
/** Every game, the index, help, about, download and two legal pages in two languages; the articles, their index, the app. */
const SITEMAP_SIZE = 2 * (GAMES.length + 6) + READS.length + 2;

/** What the open page refers to, and what is wrong with its looks or language. */
const inspect = (page: Page) =>
  page.evaluate(() => {
    const all = (selector: string) => [...document.querySelectorAll(selector)];
    const { lang, scrollWidth, clientWidth } = document.documentElement;
    // The language switch names the other language, which would count as untranslated text. Its
    // removal also keeps its links out of `addresses`; the width is measured before, with the
    // switch in place.
    for (const own of all('.language')) own.remove();
    return {
      addresses: all('a[href], link[href], img, script[src], [property="og:image"]')
        .map((el) => el.getAttribute('href') ?? el.getAttribute('src') ?? el.getAttribute('content'))
        .map((address) => new URL(address ?? '', location.href).href),
      anchors: all('[id]').map(({ id }) => id),
      isTooWide: scrollWidth > clientWidth,
      untranslated: lang === 'en' && /[가-힣]+/.exec(document.documentElement.outerHTML)?.[0],
    };
  });

test('every page fits a phone, keeps to its language and origin, and has no dead link', async ({ page, request }) => {
  test.slow();
  const local = (address: string) => address.replace(DEFAULT_ORIGIN, ORIGIN);
  const sitemap = await (await request.get('/sitemap.xml')).text();
  const pages = new Set([...sitemap.matchAll(/<loc>(.+?)<\/loc>/g)].map(([, address]) => local(address)));
  // Guards the loop below, which could pass on an empty or shortened sitemap.
  expect(pages.size).toBe(SITEMAP_SIZE);

  // Collected instead of thrown, so that one run reports the faults of all pages.
  const faults: string[] = [];
  const fault = (what: string) => faults.push(`${page.url()}: ${what}`);
  // The console reports failed requests and violations of the content policy.
  page.on('console', (message) => message.type() === 'error' && fault(message.text()));
  page.on('pageerror', (error) => fault(error.message));
  page.on('request', (sent) => sent.url().startsWith(ORIGIN) || fault(`requests ${sent.url()}`));
  await page.route('**/api/presence', (route) => route.fulfill({ json: {} })); // one reader is never this fast
  await page.setViewportSize({ width: 360, height: 640 });

  const found = new Set<string>();
  const referrers = new Map<string, string>();
  for (const address of [...pages, `${ORIGIN}/delete.html`]) {
    await page.goto(address);
    // Home's links are complete only once its footer is drawn.
    if (address === `${ORIGIN}/`) await page.locator('.home-foot').waitFor();
    const { addresses, anchors, isTooWide, untranslated } = await inspect(page);
    if (isTooWide) fault('is wider than the window');
    if (untranslated) fault(`says ${untranslated}`);
    found.add(address);
    for (const id of anchors) found.add(`${address}#${id}`);
    for (const target of addresses) referrers.set(local(target), address);
  }

  // Waits until the walk is over, as a page may link to one visited later.
  for (const [target, referrer] of referrers) {
    if (found.has(target)) continue;
    // What was not visited passes only as a file of this origin. A '#' rules that out, because the
    // server never sees the fragment and would answer for the page even if the anchor is missing.
    const isFile = target.startsWith(ORIGIN) && !target.includes('#') && (await request.head(target)).ok();
    if (!isFile) faults.push(`${referrer}: leads to ${target}`);
  }
  expect(faults).toEqual([]);
});

test('a reader counts as one device from an English guide into the running game', async ({ page }) => {
  const beat = async (plat: string) => {
    const reply = await page.waitForResponse((to) => to.request().postData()?.includes(`"plat":"${plat}"`) ?? false);
    expect(reply.ok()).toBe(true);
    return reply.request().postDataJSON();
  };
  // The wait starts before the navigation, so the first beat is not missed. Of the two `from`
  // values, 'NO' is passed over and 'blog' is kept.
  const [onGuide] = await Promise.all([beat('guide'), page.goto('/guide/tictactoe.html?from=NO&from=blog')]);
  expect(onGuide).toMatchObject({ src: 'blog', wd: 1 });

  const english = page.getByRole('link', { name: 'English' });
  await expect(english).toBeInViewport({ ratio: 1 });
  await english.tap();
  const [inApp] = await Promise.all([beat('web'), page.locator('.play-box').tap()]);
  // The same `dev` ties guide and game to one device, and the source outlives the change of page.
  expect(inApp).toMatchObject({ dev: onGuide.dev, src: 'blog' });
  await expect(page.getByRole('button', { name: 'Pause' })).toBeVisible();
});

test('a static page beats while it is visible, and says goodbye when it is hidden or left', async ({ page }) => {
  const signals: { sid: string; bye?: true }[] = [];
  await page.context().route('**/api/presence', (route) => {
    signals.push(JSON.parse(route.request().postData() ?? ''));
    return route.fulfill({ json: {} });
  });
  const expectSignals = (kinds: string) =>
    expect.poll(() => signals.map(({ bye }) => (bye ? 'bye' : 'beat')).join(' ')).toBe(kinds);
  // Shadows the browser's own `hidden` with a fixed value; `configurable` lets the next call
  // replace it.
  const setHidden = (value: boolean) =>
    page.evaluate((value) => {
      Object.defineProperty(document, 'hidden', { value, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }, value);

  // Installed before the page loads, so its timers run on the fake clock.
  await page.clock.install();
  await page.goto('/about.html');
  // One beat comes on loading and one within 30 seconds. The 60 hidden seconds below add only the
  // goodbye, and showing the page again beats without the clock being moved on.
  await page.clock.runFor(30_000);
  await expectSignals('beat beat');
  await setHidden(true);
  await page.clock.runFor(60_000);
  await expectSignals('beat beat bye');
  await setHidden(false);
  await expectSignals('beat beat bye beat');
  await page.evaluate(() => dispatchEvent(new Event('pagehide')));
  await expectSignals('beat beat bye beat bye');
  expect(signals.at(-1)).toEqual({ sid: signals[0].sid, bye: true });
});

test("home's footer leads to the guides in the language of the page", async ({ page }) => {
  await page.goto('/');
  await expect(page.getByRole('region', { name: '처음이라면' })).toBeVisible();
  await page.goto('/?lang=en');
  const help = page.locator('.home-foot').getByRole('link', { name: 'Help' });
  await help.waitFor();
  // A count of 0 also passes on a page not drawn yet, hence the wait for the help link first.
  await expect(page.locator('a[href^="/read/"]:visible')).toHaveCount(0);
  await help.tap();
  await expect(page.getByRole('heading', { name: 'Getting started' })).toBeVisible();
});
