/*
 * Plays the app in a browser with touch and checks what surrounds a round: back presses, the pause
 * menu, repainting, double taps, several fingers, the keyboard and matches left unfinished. Tests
 * load a page with open, and those that start from a tile go on with start, which returns once
 * #game has the class done. Where timing matters, the page's clock is installed before the load
 * and then moved by hand. Guest losses are read from local storage, which tabs of one context
 * share.
 */
import { expect, type Page, test } from '@playwright/test';
import { loseGraphics, meanColor } from './canvas.ts';

declare global {
  // Set inside the second tab by an init script; the declaration lets the callbacks that run there
  // compile.
  var gaveUp: Promise<unknown>;
}

const open = async (page: Page, path = '/') => {
  await page.goto(path);
  await page.locator('#app').waitFor();
};
/**
 * Needs a page on which the game has a tile. The first match is taken because a strict locator
 * fails when several elements carry the same data-game.
 */
const start = async (page: Page, game: string) => {
  await page.locator(`[data-game="${game}"]`).first().tap();
  await page.locator('[data-start]').tap();
  await page.locator('#game.done').waitFor();
};
/** Fakes the page's visibility, as a browser under test never hides a page. */
const hide = (page: Page) =>
  page.evaluate(() => {
    // An own property shadows the getter that the document inherits. Defining it fires nothing, so
    // the event follows by hand, when listeners already read true.
    Object.defineProperty(document, 'hidden', { value: true, configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
  });
/**
 * A missing record, game or counter reads as 0, so a test can tell "no loss yet" from one loss
 * without preparing storage.
 */
const losses = (page: Page) =>
  page.evaluate(() => JSON.parse(localStorage.getItem('qm.stats.guest') ?? '{}').games?.tictactoe?.l ?? 0);

test('a back press goes one step back, and never out of the app', async ({ page }) => {
  // Installed before the load, so that the app's timers and dates come from the clock that runFor
  // moves.
  await page.clock.install();
  await open(page);
  await page.locator('[data-game="slide"]').first().tap();
  await expect(page).toHaveURL('/play/slide');
  await page.goBack();
  await expect(page.locator('#sheet')).toBeHidden();
  await expect(page).toHaveURL('/');

  await start(page, 'slide');
  await page.clock.runFor(1500); // earlier than this, leaving is free and needs no confirmation
  const menu = page.locator('#pause');
  // The first back press opens the menu, the second closes it and the third opens it again, which
  // leaves it open for the taps below.
  for (const shown of [true, false, true]) {
    await page.goBack();
    await expect(menu).toBeVisible({ visible: shown });
  }
  await page.locator('[data-act="how"]').tap();
  await page.locator('[data-act="back"]').tap();
  await page.locator('[data-act="exit"]').tap();
  await page.goBack(); // closes only the dialog
  await expect(page.locator('#dialog')).toBeHidden();
  await page.locator('[data-act="exit"]').tap();
  await page.locator('#dlgOk').tap();
  await expect(page.locator('#game')).toBeHidden();
  await expect(page).toHaveURL('/');
  await expect(page.locator('#app')).toBeVisible();
});

test('the board is painted again after the phone has ended the graphics process', async ({ page }) => {
  await open(page);
  await start(page, 'chess');
  const canvas = page.locator('#stage');
  await loseGraphics(canvas);
  // Polled below instead of read once, as the repaint may come some time after the loss.
  const red = async () => (await meanColor(canvas))[0];
  await expect.poll(red).toBeGreaterThan(80); // 30 without the board
});

test('the second tap of a double one presses nothing of what comes to light', async ({ page }) => {
  await page.clock.install();
  await open(page);
  await start(page, 'slide');
  await page.clock.runFor(1500);
  await page.goBack();
  await page.locator('[data-act="exit"]').tap();
  // Not awaited here, since it settles only when a click reaches #app, which a passing run never
  // sees. The listener has to be in place before the taps.
  const pressed = page.evaluate(
    () => new Promise((done) => document.getElementById('app')?.addEventListener('click', () => done('pressed'))),
  );
  const ok = page.locator('#dlgOk');
  await ok.tap({ trial: true }); // waits until the button takes presses
  // Measured before the first tap, after which the button may be gone. Tapping by coordinates hits
  // whatever lies there at that moment, while a locator would wait for the button.
  const { x, y, width, height } = (await ok.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
  await page.clock.pauseAt(Date.now() + 60_000); // so the second tap is immediate, however slow the machine is
  for (const _ of 'ab') await page.touchscreen.tap(x + width / 2, y + height / 2);
  // Time has to move again before the wait, or a timer that closing depends on would never fire.
  await page.clock.resume();
  const closed = page.locator('#game').waitFor({ state: 'hidden' });
  // A finished waitFor yields undefined and a click yields 'pressed', so undefined means that the
  // game closed before any click reached #app.
  expect(await Promise.race([pressed, closed])).toBeUndefined();
});

test('while a thumb steers, another finger pauses the round and goes on with it', async ({ page }) => {
  // With go=1 the round begins without a press on the start button, so the test waits for done
  // right away.
  await open(page, '/play/pong?go=1');
  await page.locator('#game.done').waitFor();
  // The touchscreen of Playwright taps with one finger; holding a thumb down while another finger
  // presses needs raw events, which Chromium takes over its devtools protocol.
  const devtools = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchEnd', ...touchPoints: { id: number; x: number; y: number }[]) =>
    devtools.send('Input.dispatchTouchEvent', { type, touchPoints });
  const thumb = { id: 0, x: 200, y: 600 };
  await touch('touchStart', thumb);
  for (const button of ['#btnPause', '[data-act="resume"]']) {
    const { x, y } = (await page.locator(button).boundingBox()) ?? thumb;
    // 24 pixels in from the button's top left corner, so that the finger lands on the button and
    // not on its edge.
    const finger = { id: 1, x: x + 24, y: y + 24 };
    // The thumb is listed again because the points of a touchStart are all those now on the
    // screen, not just the new one.
    await touch('touchStart', thumb, finger);
    await touch('touchEnd', finger);
    await expect(page.locator('#pause')).toBeVisible({ visible: button === '#btnPause' });
  }
});

test('the side panels of a wide window have names', async ({ page }) => {
  await page.setViewportSize({ width: 1440, height: 900 });
  await open(page);
  await start(page, 'slide');
  // Searching by role and accessible name makes a panel without a name fail, even if it is
  // visible.
  for (const name of ['게임 방법', '내 기록 · 랭킹'])
    await expect(page.getByRole('complementary', { name })).toBeVisible();
});

test('Enter starts the game of a new sheet, and never presses the pause button again', async ({ page }) => {
  await open(page);
  await page.locator('[data-game="slide"]').first().click();
  // Enter has to wait until the open sheet has lost the class guarded.
  await page.locator('.sheet.open:not(.guarded)').waitFor();
  await page.keyboard.press('Enter');
  await page.locator('#game.done').waitFor();

  const pause = page.locator('#btnPause');
  // Pauses once by pointer and once by keyboard. If focus were back on the pause button after the
  // resume, the Enter that follows would open the menu again.
  for (const press of [() => pause.click(), () => pause.press('Enter')]) {
    await press();
    await page.locator('[data-act="resume"]').click();
    await page.keyboard.press('Enter');
    await expect(page.locator('#pause')).toBeHidden();
  }
});

test('a match that is left by closing the app is lost, but not while another tab plays it', async ({
  page,
  context,
}) => {
  await page.clock.install();
  await open(page);
  await start(page, 'tictactoe');
  await page.clock.runFor(1500);
  await hide(page);
  await expect(page.locator('#pause')).toContainText('일시정지');

  // A page of the same context shares local storage and locks with the first one, as a second tab
  // would.
  const other = await context.newPage();
  await other.addInitScript(() => {
    const { request } = LockManager.prototype;
    globalThis.gaveUp = new Promise((done) => {
      LockManager.prototype.request = function (...args: unknown[]) {
        // The native method needs its LockManager as this, so the call is passed on with the
        // receiver and arguments unchanged.
        const answer = Reflect.apply(request, this, args);
        // Only listens: the app gets the same promise back and sees the rejection itself. The
        // first rejected request settles gaveUp.
        answer.catch(done);
        return answer;
      };
    });
  });
  await open(other);
  await other.evaluate(() => gaveUp); // the second tab's wait for the first has timed out
  expect(await losses(other)).toBe(0);

  // Closing the tab frees the locks it held, so the reload finds the match abandoned and counts
  // one loss.
  await page.close();
  await other.reload();
  await expect(other.locator('#toast')).toHaveText('지난번에 끝내지 않은 틱택토 대결은 패배로 기록됐어요');
  expect(await losses(other)).toBe(1);
});

test('what a newcomer is told covers nothing of the board', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await open(page, '/play/apple10?go=1');
  const tip = page.getByRole('status').filter({ hasText: '합이 10이 되게 사과를 묶어 지우세요' });
  await expect(tip).toBeVisible();
  // Compares bottom edges: a tip that ends no lower than #hud cannot reach a board that begins
  // beneath it.
  const lowerEdge = (it: typeof tip) => it.evaluate((el) => el.getBoundingClientRect().bottom);
  expect(await lowerEdge(tip)).toBeLessThanOrEqual(await lowerEdge(page.locator('#hud')));
});
