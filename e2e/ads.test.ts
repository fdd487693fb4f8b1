/*
 * Plays through the ad places of a site built with all ad settings, and of the ordinary test
 * server without any. The `site` fixture builds and serves the first, with a fake network that
 * marks what it draws, so a test can read from the text which unit or zone stands where. The tests
 * cover a phone, a desk with display rail and zones, the sign-in page and the app's shell. Many
 * also collect the requests that leave the site and expect none.
 */
import { test as base, expect, type Page } from '@playwright/test';
import { fakeShell, startAdSite, ZONES } from './ad-site.ts';
import { button, fillSignup, newcomer, tab } from './signup.ts';

const test = base.extend<object, { site: Awaited<ReturnType<typeof startAdSite>> }>({
  site: [
    // biome-ignore lint/correctness/noEmptyPattern: Playwright reads a fixture's dependencies from this pattern
    async ({}, use) => {
      // Two builds run in here, hence the long timeout. The scope shares the result among the
      // tests of a worker.
      const site = await startAdSite();
      await use(site);
      await site.stop();
    },
    { scope: 'worker', timeout: 240_000 },
  ],
});
test.describe.configure({ mode: 'default' }); // one worker, so one build

/**
 * Finds a zone only if its own key was drawn in its own place, so a mix-up of two zones' options
 * fails the test.
 */
const zone = (page: Page, key: string) => page.locator(`#ad-slot-${key} [data-zone="${key}"]`);

/** Records the requests of `page` that do not go to `origin`. */
function foreignRequests(page: Page, origin = ''): string[] {
  const urls: string[] = [];
  // The list goes on growing after it is returned, so a test can check it at several moments. With
  // the default origin '' nothing is recorded, since each address starts with it.
  page.on('request', (request) => request.url().startsWith(origin) || urls.push(request.url()));
  return urls;
}

/** Starts a round of snake and lets it run into the wall. */
async function crash(page: Page): Promise<void> {
  await page.locator('#game.done').waitFor();
  await page.keyboard.press('ArrowUp');
  await page.getByRole('heading', { name: '이어서 할까요?' }).waitFor();
}
async function startSnake(page: Page): Promise<void> {
  await page.locator('#homeGames [data-game="snake"]').click();
  await page.locator('[data-start]').click();
}

test('without settings no ad shows, nothing foreign loads, and the revive is free', async ({ page, baseURL }) => {
  // Listens before goto(), so the requests of the first load count.
  const foreign = foreignRequests(page, baseURL);
  await page.goto('/');
  await startSnake(page);
  await crash(page);
  await button(page, '무료 이어하기').click();
  await expect(page.locator('#pause')).toBeHidden();
  await expect(page.locator('.ad-box, [data-home-ad]:visible')).toHaveCount(0);
  // Without ad settings there are no sellers to name, so the lists must be missing rather than
  // empty.
  for (const list of ['/ads.txt', '/app-ads.txt']) expect((await page.request.get(list)).status()).toBe(404);
  expect(foreign).toEqual([]);
});

test('a phone gets the banner, a revive ad, and a unit from the second result on', async ({ page, site }) => {
  await page.goto(site.url);
  await expect(zone(page, ZONES.mobile)).toHaveText('320 × 50');
  await startSnake(page);
  await crash(page);
  await button(page, '광고 보고 이어하기').click();
  // The fake break stays until it is clicked, and the game goes on only after that.
  await page.locator('#fakeBreak').click();
  await expect(page.locator('#pause')).toBeHidden();
  // The second crash of the same round offers no further revive and leads straight to the result.
  await page.keyboard.press('ArrowUp');
  await button(page, '다시 하기').waitFor();
  // The first result of the visit carries no ad. The second, below, does.
  await expect(page.locator('#result .ad-box')).toHaveCount(0);
  await button(page, '다시 하기').click();
  await crash(page);
  // Declines the revive, so the round ends here and its result is the second one.
  await page.locator('[data-act="end"]').click();
  await expect(page.locator('#result .ad-box')).toContainText('unit 333333');
  expect(await (await page.request.get(`${site.url}/ads.txt`)).text()).toContain('pub-1234567890');
});

test('a guide shows its banner on a phone, and keeps the place closed in a wider window', async ({ page, site }) => {
  await page.goto(`${site.url}/guide/help.html`);
  await expect(zone(page, ZONES.mobile)).toHaveText('320 × 50');
  // 500 px is wider than the phone of these tests. The reload is needed for the guide to choose
  // again by the new width.
  await page.setViewportSize({ width: 500, height: 800 });
  await page.reload();
  await expect(page.locator('[data-adsterra="guide"]')).toBeHidden();
});

test.describe('on a desk', () => {
  test.use({ viewport: { width: 2276, height: 1000 }, isMobile: false, hasTouch: false });

  test('the display rail keeps its column on home only', async ({ page, site }) => {
    await page.goto(site.url);
    const rail = page.locator('#app > .ad-box');
    await expect(rail).toContainText('unit 111111');
    // The screens give up 340 px for the rail on home and take them back on the other tabs, where
    // the next check finds 0px.
    await expect(page.locator('.screens')).toHaveCSS('right', '340px');
    await tab(page, 'rank').click();
    await expect(rail).toBeHidden();
    await expect(page.locator('#sideAd')).toBeHidden();
    await expect(page.locator('.screens')).toHaveCSS('right', '0px');
  });

  test('an empty rail gives way to the zones, each of which gets its own options', async ({ page, site }) => {
    // Stored before the page's scripts run, so the fake network reports its units as unfilled from
    // the first one on.
    await page.addInitScript(() => localStorage.setItem('fakeAds.unfilled', '1'));
    await page.goto(site.url);
    for (const key of [ZONES.home, ZONES.rail, ZONES.left]) await expect(zone(page, key)).toBeVisible();
    await expect(page.locator('.ad-box')).toHaveCount(0);
    const rail = page.locator('#pcRail');
    // The distance fits a rail of 160 px: (400 - 160) / 2 = 120.
    await expect(rail).toHaveCSS('right', '120px'); // centred in a margin of 400 px

    // The window is 482 px narrower, which takes 241 px from each side: 400 - 241 = 159, one less
    // than the rail needs.
    await page.setViewportSize({ width: 1794, height: 1000 }); // a margin of 159 px
    await expect(rail).toBeHidden();
    await tab(page, 'rank').click();
    // Widened while another tab is open, so the rail has to find its place when home returns. The
    // margin is now 300 px, and (300 - 160) / 2 = 70.
    await page.setViewportSize({ width: 2076, height: 1000 });
    await tab(page, 'home').click();
    await expect(rail).toHaveCSS('right', '70px');
    // Hiding and showing the rail again must not run its script a second time.
    await expect(rail.locator('script')).toHaveCount(1);
  });
});

test('the sign-in page neither loads nor admits an ad script, and another host gets no zones', async ({
  page,
  site,
}) => {
  const foreign = foreignRequests(page, site.url);
  // The way back leads to a plain file, so no ad of the home page gets into the list of foreign
  // requests.
  const response = await page.goto(`${site.url}/auth.html?auth=signup&next=/manifest.webmanifest`);
  expect(response?.headers()['content-security-policy']).not.toContain(site.network);
  await fillSignup(page, newcomer());
  await button(page, '가입하기').click();
  await page.waitForURL(`${site.url}/manifest.webmanifest`);
  expect(foreign).toEqual([]);

  // The same server under a host other than the one in the settings. Its display units still fill,
  // but no script may be requested under /22/, where the zones are.
  await page.goto(site.url.replace('localhost', '127.0.0.1'));
  await expect(page.locator('[data-home-ad="bottom"]')).toContainText('unit 222222');
  expect(foreign.filter((url) => url.includes('/22/'))).toEqual([]);
});

test('in the shell a confirmed ad pays on the result, in the points sheet, the shop and the farm', async ({
  page,
  site,
}) => {
  const foreign = foreignRequests(page, site.url);
  const tickets: unknown[] = [];
  // Counts the tickets asked of the server, one for each ad started.
  page.on('request', (request) => request.url().endsWith('/ads/start') && tickets.push(request));
  await fakeShell(page);
  await page.goto(site.url);
  const me = newcomer();
  await button(page, '이메일로 시작하기').click();
  await fillSignup(page, me);
  await button(page, '가입하기').click();
  await startSnake(page);
  await crash(page);
  await page.locator('[data-act="end"]').click();
  // The label shows the day's count before the ad; the offers that follow continue from it,
  // whichever screen they are on.
  await button(page, '광고 보고 +20P (오늘 0/5)').click();
  await expect(page.locator('[data-pts]')).toContainText(' · 광고 +20P');
  await expect(button(page, '광고 보고 포인트 더 받기 (남은 4번)')).toBeEnabled();

  await button(page, '랭킹 보기').click();
  await button(page, '보상 보기').click();
  const offer = page.locator('#sheet [data-ad]');
  await expect(offer).toContainText('한 번 +20P · 오늘 1/5');
  await offer.click();
  await expect(page.locator('#toast')).toHaveText('광고 보상 +20P');
  await expect(offer).toContainText('오늘 2/5');
  // 500P from the sign-up and two ads of 20P make 540P. The last digit is left open for the points
  // of the round.
  await expect(page.locator('[data-balance]')).toHaveText(/^54\dP$/);

  site.give(me.nick, 'fm_4');
  // The item was written straight into the database, so the page is loaded again and its inventory
  // awaited before the shop opens.
  await Promise.all([page.waitForResponse('**/api/inventory'), page.reload()]);
  await tab(page, 'shop').click();
  const card = page.locator('#screen-shop [data-ad]');
  // The second click comes while the first ad is under way and must not start another: the balance
  // rises by 20P to 56x.
  await card.dblclick(); // takes one ad
  await expect(page.locator('#screen-shop [data-wallet]')).toHaveText(/^56\dP$/);
  await expect(card).toBeEnabled();
  // One ticket each for the result, the points sheet and the shop.
  expect(tickets).toHaveLength(3);
  await page.locator('[data-item="fm_4"]').click();
  await page.locator('[data-farm]').click();
  await button(page, '▶ 광고 보고 4시간').click();
  await expect(page.locator('#toast')).toHaveText('🤖 자동 농사를 시작했어요');
  await expect(button(page, '▶ 광고 보고 4시간 더')).toBeVisible();
  // In the shell the ads come from its plugin, so the scripts of the web ads must not have been
  // requested at any point.
  expect(foreign).toEqual([]);
});
