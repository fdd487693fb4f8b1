/*
 * Opens the app while some of its files fail, come late or are gone, and checks that it still
 * starts, says what is wrong, or recovers with the next press or reload. Routes stand between the
 * page and the server and abort, hold, fake or pass on a request. They are set before the step
 * that asks for the file, as a module that has loaded is not requested again. Further tests cover
 * the update lock, the focus behind fixed bars and the page without scripts.
 */
import { expect, type Route, test } from '@playwright/test';
import { button, join, tab } from './signup.ts';

for (const [file, address, text] of [
  ['main-*.js', '/', '체스'],
  ['app-*.css', '/', '체스'],
  ['game-*.css', '/', '체스'],
  ['english-*.js', '/?lang=en', 'Chess'],
  ['layer-*.js', '/auth.html?auth=signup', '이메일'],
]) {
  test(`the app starts whole although ${file} fails to load once`, async ({ page }) => {
    await page.route(`**/assets/${file}`, (route) => route.abort(), { times: 1 });
    await page.goto(address);
    await expect(page.locator('#app, #auth').getByText(text).first()).toBeVisible();
    // The text can be there without its style sheet, so this checks that the rules were applied
    // too.
    for (const id of ['sheet', 'tabbar']) await expect(page.locator(`#${id}`)).toHaveCSS('position', 'fixed');
  });
}

test('a screen whose code did not come is fetched by the next press', async ({ page }) => {
  const code = '**/assets/settings-*.js';
  await page.route(code, (route) => route.abort());
  await page.goto('/');
  const settings = page.getByRole('button', { name: '설정' });
  await settings.tap();
  await expect(page.getByText('화면을 불러오지 못했어요')).toBeVisible();
  await page.unroute(code);
  await settings.tap();
  await expect(page.getByRole('heading', { name: '설정' })).toBeVisible();

  // A single lost request is repeated unseen. As in WebKit, an import fails until something else has fetched the file.
  let isFetched = false;
  await page.route('**/assets/shop-*.js', (route) => {
    // An import asks with the type script and is aborted at first; the first request of type fetch
    // sets the flag for good, and imports pass from then on.
    isFetched ||= route.request().resourceType() === 'fetch';
    return isFetched ? route.continue() : route.abort();
  });
  await tab(page, 'shop').tap();
  await expect(page.getByRole('heading', { name: '상점' })).toBeVisible();
});

test('a screen that throws while it is drawn says so, and the next press draws it whole', async ({ page }) => {
  // The pattern ends at js, so the address with ?real does not match and the module below gets the
  // real file.
  await page.route(/settings-[^?]*js$/, async (route) => {
    // draws++ gives 0 on the first call, which throws, and 1 on the second, which draws. The
    // module keeps the count between presses.
    const body = `import { renderSettings as draw } from '${route.request().url()}?real';
      let draws = 0;
      export const renderSettings = () => { if (!draws++) throw new Error('broken'); draw(); };`;
    await route.fulfill({ contentType: 'text/javascript', body });
  });
  await page.goto('/');
  await tab(page, 'settings').tap();
  await expect(button(page, '다시 열기')).toBeVisible();
  await tab(page, 'settings').tap();
  await expect(page.getByRole('heading', { name: '설정' })).toBeVisible();
  await expect(page.getByRole('switch', { name: '효과음' })).toBeVisible();
});

test('after a deploy has removed their scripts, a tab and a game open through a reload', async ({ page }) => {
  let loads = 0;
  // remove takes the count at its call: set up at 1, it answers 404 while loads is 1 and lets the
  // file through once a reload makes it 2.
  page.on('request', (request) => request.isNavigationRequest() && loads++);
  /** The files are gone until the page is loaded anew. */
  const remove = (files: string, at = loads) =>
    page.route(files, (route) => (loads === at ? route.fulfill({ status: 404 }) : route.fallback()));
  await page.goto('/');
  await remove('**/assets/settings-*.js');
  await tab(page, 'settings').tap();
  await button(page, '다시 열기').tap();
  await expect(page.getByRole('heading', { name: '설정' })).toBeVisible();

  await tab(page, 'home').tap();
  await remove('**/assets/slide-*.js');
  // Holds the offer's first moment, however slow the machine is.
  const hold = await page.addStyleTag({ content: '#dialog > * { animation-play-state: paused !important }' });
  await page.locator('.game-card[data-game="slide"]').tap();
  await expect(button(page, '다시 열기')).toBeVisible();
  // Waits for the animations of the dialog itself. Those of its children are paused by the style
  // above and would not finish.
  await page.locator('#dialog').evaluate((el) => Promise.all(el.getAnimations().map(({ finished }) => finished)));
  await page.touchscreen.tap(9, 9); // the second tap of a double one would cancel it
  await hold.evaluate((style) => (style as HTMLElement).remove());
  await button(page, '다시 열기').tap();
  await expect(page.getByRole('dialog').getByRole('heading', { name: '숫자 밀기' })).toBeVisible();
});

for (const answer of ['다시 열기', '나중에']) {
  test(`a member whose background code keeps failing is offered a reload, and is synced after "${answer}"`, async ({
    page,
  }) => {
    await page.clock.install();
    await join(page);
    const code = '**/assets/member-*.js';
    await page.route(code, (route) => route.abort());
    await page.reload();
    await button(page, answer).waitFor();
    await page.unroute(code);
    const synced = page.waitForResponse('**/api/inventory');
    await button(page, answer).tap();
    // Sets off the timers of a whole minute at once, so work put off by the page comes due without
    // a real wait.
    await page.clock.runFor(60_000);
    await synced;
  });
}

test('under the update lock of the Android app no key opens anything', async ({ page }) => {
  await page.addInitScript('globalThis.MorasolShell = { native: true, plugins: {} }');
  const json = { version: '99.0.0', code: 990000, file: '/download/morasol.apk' };
  await page.route('/download/version.json', (route) => route.fulfill({ json }));
  await page.goto('/');
  await page.getByText('업데이트가 필요해요').waitFor();
  await page.keyboard.press('Escape');
  await page.locator('#auth button').first().focus();
  // From the first button Tab must stay within the lock and not reach the app behind it.
  await page.keyboard.press('Tab');
  await expect(button(page, '지금 업데이트')).toBeFocused();
});

for (const { what, from, press, code, sign } of [
  { what: 'game', from: 'home', press: '.game-card[data-game="slide"]', code: 'play', sign: '.toast.show' },
  { what: 'garden', from: 'profile', press: '.garden-door', code: 'open', sign: '.garden-door[aria-busy="true"]' },
]) {
  test(`a ${what} whose code is slow shows that it loads, and a change of tab drops it`, async ({ page }) => {
    // The promise's own resolve function is the handler: it hands over the route of the first
    // request, which stays unanswered until the test continues it.
    const held = new Promise<Route>((hold) => page.route(`**/assets/${code}-*.js`, hold));
    await page.route('**/assets/miniature-*.js', (route) => route.abort()); // slow in software
    await page.goto('/');
    await tab(page, from).tap();
    await page.locator(press).tap();
    await expect(page.locator(sign)).toBeVisible();
    await tab(page, 'settings').tap();
    await expect(page.locator(sign)).toHaveCount(0);

    const route = await held;
    await route.continue();
    // The app's own import settles first, as it was made first.
    await page.evaluate(
      (url) => import(url).then(() => new Promise((done) => setTimeout(done))),
      route.request().url(),
    );
    // By now the late code has run, and the timeout has given the app a turn to act on it; nothing
    // may open.
    await expect(page.locator('.game-sheet, .g3d')).toHaveCount(0);
  });
}

for (const [path, controls, bar] of [
  ['/', '#screen-home :is(a, button)', '#tabbar'],
  ['/play/chess', '.sheet-in > :not(footer) button', '.gs-start'],
]) {
  test(`no control at ${path} has the focus behind ${bar}`, async ({ page }) => {
    await page.setViewportSize({ width: 390, height: 640 });
    await page.goto(path);
    const cover = page.locator(bar);
    await expect(cover).toBeInViewport({ ratio: 1 });
    // Focus scrolls a control into view, and its lower edge is then compared with the bar's upper
    // one: 600 against 580 is reported, 570 is not. Without a bar the limit is 0, so visible
    // controls would be reported and the test would fail.
    const hidden = await page.locator(`${controls}:visible`).evaluateAll(
      (all, above) => {
        const isBehind = (el: Element) => {
          (el as HTMLElement).focus();
          return el.getBoundingClientRect().bottom > (above?.getBoundingClientRect().top ?? 0);
        };
        return all.filter(isBehind).map((el) => el.textContent);
      },
      await cover.elementHandle(),
    );
    expect(hidden).toEqual([]);
  });
}

test('a style sheet that fails does not hold up the first screen', async ({ page }) => {
  await page.route('**/assets/shop-*.css', (route) => route.abort());
  // The start-up gives up on style sheets after 8 seconds. Without that timer, waiting for one would last for ever.
  await page.addInitScript(() => {
    const real = window.setTimeout;
    // A delay of 8000 or more starts no timer and returns false; 7999 still goes to the real
    // function.
    Object.assign(window, { setTimeout: (fn: () => void, ms = 0, ...args: []) => ms < 8000 && real(fn, ms, ...args) });
  });
  await page.goto('/');
  await expect(page.locator('#app')).toBeVisible();
});

test.describe('without scripts', () => {
  test.use({ javaScriptEnabled: false });

  test('the page leads to the guides', async ({ page }) => {
    await page.goto('/');
    // Without scripts nothing would take this text away later, so the page has to hide it by
    // itself.
    await expect(page.getByText('불러오는 중')).toBeHidden();
    await page.getByRole('link', { name: '틱택토' }).tap();
    await expect(page.getByRole('heading', { name: '게임 방법' })).toBeVisible();
  });
});
