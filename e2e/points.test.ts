/*
 * Follows a member's points and chosen look through the shop, the online box, the points sheet, a
 * second device and the mailbox of weekly rewards. Tests begin with join, and the balances they
 * expect build on the 500P of a new member. Server state comes from real requests, from faked
 * replies, or, for last week's ranking, from writing straight to the database at the path that the
 * Playwright config exports. Pages are led away from the app where its own writes or requests
 * would interfere.
 */
import { expect, type Page } from '@playwright/test';
import { DATA } from '../playwright.config.ts';
import { openDb } from '../server/base/db.ts';
import { DEFAULTS } from '../server/base/settings.ts';
import { payWeekly } from '../server/ranking/payout.ts';
import { findBoard, updateStanding, WEEK, weekEnd } from '../server/ranking/standings.ts';
import { test } from './contexts.ts';
import { button, join, secondDevice, tab } from './signup.ts';

test("checking in clears the shop tab's dot and shows in the points sheet", async ({ page }) => {
  await join(page);
  await expect(tab(page, 'shop')).toHaveClass(/dot/);
  await page.getByRole('button', { name: /오늘의 출석 보상/ }).click();
  await expect(tab(page, 'shop')).not.toHaveClass(/dot/);
  await tab(page, 'rank').click();
  await button(page, '보상 보기').click();
  const sheet = page.getByRole('dialog', { name: '내 게임 포인트' });
  // 520P is the 500P of a new member plus the 20P of the check-in. Rank and prize run together, as
  // in '1위150P', because text content puts nothing between neighbouring elements.
  for (const text of ['520P', '1위150P', '21~50위5P', '가입 축하', '+20P']) await expect(sheet).toContainText(text);
});

test("a game's online box counts points earned since the page opened as stakeable", async ({ page }) => {
  await join(page);
  // The app fetches the account twice as it starts: for the login, and for the mailbox.
  await page.waitForFunction(() => performance.getEntriesByName(`${location.origin}/api/me`).length >= 2);
  await page.getByRole('button', { name: /오늘의 출석 보상/ }).click();
  await expect(page.locator('#screen-home [data-wallet]')).toHaveText('520P');
  await page.locator('#homeGrid [data-game="tictactoe"]').press('Enter'); // so soon, a click might count as a second one
  await page.getByRole('button', { name: '온라인', exact: true }).click();
  // A box that relied on the account as fetched at the start would still say 500P.
  await expect(page.locator('[data-stake-note]')).toContainText('내 포인트 520P');
});

test('a look chosen on one device reaches a second one at its sign-in', async ({ page, browser }) => {
  const me = await join(page);
  // Takes 300P: the 500P of a new member become the 200P that the second device shows at the end.
  await page.request.post('/api/shop/buy', { data: { item: 'av_cat', rid: `b${'0'.repeat(20)}` } });
  await expect.poll(async () => (await (await page.request.get('/api/inventory')).json()).grev).toBe(1);
  await page.goto('/manifest.webmanifest'); // closes the app, which would write its own record back
  await page.evaluate(() => {
    const key = Object.keys(localStorage).find((name) => name.startsWith('qm.wallet.u')) ?? '';
    const record = JSON.parse(localStorage[key]);
    // Plants a choice that is marked by cdirty as still to be sent; the next start of the app has
    // to pass it on.
    localStorage[key] = JSON.stringify({ ...record, equip: { avatar: 'av_cat' }, cdirty: true });
  });
  // The wait is set up together with the navigation, so a quick reply cannot be missed. The second
  // device signs in after this reply, or it could still get the old look.
  await Promise.all([page.waitForResponse('/api/profile'), page.goto('/')]);

  const second = await secondDevice(browser, me);
  await expect(second.locator('#screen-home .avatar.art')).toBeVisible();
  await expect(second.locator('#screen-home [data-wallet]')).toHaveText('200P');
});

/** Puts the member first of ten on last week's board of online chess, and runs that week's payout again. */
async function winLastWeek(page: Page): Promise<void> {
  const { user } = await (await page.request.get('/api/me')).json();
  // The board and the standings both derive from this moment, so they fall into the same week.
  const at = Date.now() - WEEK;
  const board = findBoard('chess', 'online', 't', 1, weekEnd(at));
  if (!board) throw new Error('Chess has no online board');
  const db = openDb(DATA);
  db.run('delete from standings where week = ?', board.week); // left by an earlier run of this test
  updateStanding(db, board, user.id, { outcome: 'win' }, at);
  // Nine rivals, rival1 to rival9, each with a draw, make ten entries with the member, whose win
  // puts them first.
  for (let i = 1; i < 10; i++) {
    // Rivals from an earlier run stay in the database, hence "or ignore". The one bound value
    // fills id, email and nick.
    const sql = `insert or ignore into accounts (id, email, nick, password, agreed, points, cos, garden)
      values (?1, ?1, ?1, '', 0, 0, '{}', '{}')`;
    db.run(sql, `rival${i}`);
    updateStanding(db, board, `rival${i}`, { outcome: 'draw' }, at);
  }
  // With the record of earlier payouts gone, last week can be paid again.
  db.run('delete from payouts');
  // Overrides a single default. The function that comes back ends the payer, and it is called at
  // once, so what counts is the payout made during the call itself; the database can then be
  // closed.
  const stop = payWeekly(db, { ...DEFAULTS, listedFrom: 1 });
  stop();
  db.close();
}

test('the mailbox waits until a new nickname has been written', async ({ page }) => {
  await join(page);
  const me = await (await page.request.get('/api/me')).json();
  const list = [{ week: '2026-W44', rank: 1, total: 10, game: 'chess', lv: 'online', points: 100 }];
  const field = page.getByRole('alertdialog').getByRole('textbox');
  // Starts to poll now, before the field exists, so its time limit also covers the load and the
  // clicks up to the dialog.
  const isOpen = expect(field).toBeFocused();
  await page.route('/api/me', (route) => route.fulfill({ json: { ...me, rewards: true } }));
  await page.route('/api/rewards', async (route) => {
    // Holds the rewards back until the nickname field has focus, so that they arrive in the middle
    // of the writing.
    await isOpen;
    await route.fulfill({ json: { list } });
  });
  await page.goto('/');
  await tab(page, 'settings').click();
  await Promise.all([page.waitForResponse('/api/rewards'), page.getByRole('button', { name: /^닉네임/ }).click()]);
  // Typed slowly into whatever has focus: a mailbox that opened now would take the focus and some
  // of the letters with it.
  await page.keyboard.type('mint', { delay: 100 });
  await expect(field).toHaveValue('mint');
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog', { name: '주간 랭킹 보상' })).toBeVisible();
});

test.describe(() => {
  test("the mailbox waits for a game's sheet to close, and a failed claim can be repeated", async ({ page }) => {
    await join(page);
    await page.goto('/manifest.webmanifest'); // closes the app, whose first look into the mailbox may still be due
    await winLastWeek(page);
    // Waits for the rewards, so the mailbox already has something to show while the sheet is still
    // open.
    await Promise.all([page.waitForResponse('/api/rewards'), page.goto('/play/chess')]);
    await expect(page.getByRole('dialog', { name: '체스' })).toBeVisible();
    await page.keyboard.press('Escape');

    const mailbox = page.getByRole('dialog', { name: '주간 랭킹 보상' });
    for (const text of [/\d{4}년 \d\d주차/, '1위', '체스 · 온라인', '10명 중'])
      await expect(mailbox).toContainText(text);
    // The claim is cut off before it reaches the server, so the prize is still there for the
    // second press.
    await page.route('/api/rewards/claim', (route) => route.abort());
    await button(page, '모두 받기').click();
    await expect(page.locator('#toast')).toContainText('서버에 연결할 수 없어요');
    await page.unroute('/api/rewards/claim');
    await button(page, '모두 받기').click();
    await expect(page.locator('#toast')).toHaveText('보상을 받았어요! 100P');
    await expect(mailbox).toBeHidden();
    // 500P of a new member plus the prize of 100P, credited once in spite of two presses.
    await expect(page.locator('#screen-home [data-wallet]')).toHaveText('600P');
  });
});
