/*
 * Follows garden invitations and visits through real browser pages: a guest opens a link, an owner
 * copies and revokes one, and ranking rows lead to gardens. These tests sign up a new member and
 * use the running server, with only the ranking list made up. The last test needs no account,
 * because it answers the visit page's request itself to produce one failure after another. Guests
 * live in a browser context of their own, so they share no login or storage with the owner.
 */
import { readFileSync } from 'node:fs';
import { type Browser, expect, type Page, type Route } from '@playwright/test';
import { test } from './contexts.ts';
import { skipDrawing } from './garden3d.ts';
import { button, join, tab } from './signup.ts';

const ENDED = '초대 링크가 만료됐거나 취소됐어요';
/**
 * Has the form of an invitation, so the page sends a request for it. One letter fewer is already
 * refused without asking the server.
 */
const ANY_LINK = `/visit/#invite=${'a'.repeat(22)}`;
const stranger = async (browser: Browser) => (await browser.newContext()).newPage();
/** The miniature is slow in software, and these steps need only the 2D picture. */
const without3D = (page: Page) => page.route('**/assets/miniature-*.js', (route) => route.abort());

async function chooseVisibility(page: Page, label: string): Promise<void> {
  await page.getByRole('button', { name: /공개 범위/ }).click();
  await expect(page.getByText('쓸 수 있는 초대 링크')).toBeVisible();
  // The label is matched only at the start of a button's name, so the name may go on with more
  // text, and a label in the middle of another name does not count.
  await page.getByRole('button', { name: new RegExp(`^${label}`) }).click();
}

test('a stranger walks in the garden of a link, until its owner makes the garden private', async ({
  page,
  browser,
}) => {
  await without3D(page);
  const { nick } = await join(page);
  await tab(page, 'profile').click();
  // The link leads to the garden as the server has it, so the test waits for the first save before
  // it invites anyone.
  await expect(page.getByText('정원을 서버에 저장했어요')).toBeVisible();
  await button(page, '초대하기').click();
  const link = await page.locator('.invite-link').innerText();
  await page.keyboard.press('Escape');

  const guest = await stranger(browser);
  await without3D(guest);
  await skipDrawing(guest);
  const fetched: string[] = [];
  // Listening starts before the page is opened; otherwise the first scripts and requests would be
  // missing from the list.
  guest.on('request', (request) => fetched.push(new URL(request.url()).pathname));
  await guest.goto(link);
  await expect(guest.getByRole('heading', { name: nick })).toBeVisible();
  await expect(guest.getByText('링크는 7일 안에 만료돼요')).toBeVisible();
  await expect(guest.getByRole('img', { name: '정원 6×6' })).toBeVisible();
  // The whole visit costs a single API request. A further call, such as one for an account, would
  // fail this.
  expect(fetched.filter((path) => path.startsWith('/api/'))).toEqual(['/api/garden/resolve']);
  // The paths are read back from the build in dist, relative to the working directory. This proves
  // that code for presence and ads is not even loaded here, which a look at the requests alone
  // would not show.
  const scripts = fetched.filter((path) => path.endsWith('.js')).map((path) => readFileSync(`dist${path}`, 'utf8'));
  expect(scripts.filter((script) => /\/presence|\/ads\/start/.test(script))).toEqual([]);
  expect(await guest.evaluate(() => localStorage.length + sessionStorage.length)).toBe(0);

  await guest.getByRole('link', { name: '정원 들어가기' }).click();
  await expect(guest.getByText('초대 링크로 놀러 왔어요')).toBeVisible();
  await expect(guest).toHaveURL('/');
  await button(guest, '정원 들어가기').click();
  await expect(guest.locator('.g3d')).toContainText(`${nick}님의 정원`, { timeout: 60_000 });
  // Unloads the garden page, so that it does not go on running while the owner changes the
  // settings.
  await guest.goto('about:blank');

  await chooseVisibility(page, '나만 보기');
  // Going private has to be confirmed, as it also cancels the open link. The way back to public
  // below takes one click.
  await page.getByRole('alertdialog').getByRole('button', { name: '나만 보기' }).click();
  await expect(page.locator('#toast')).toHaveText('정원 공개 범위: 나만 보기 · 초대 링크 1개를 취소했어요');
  await page.getByRole('button', { name: /^모두 공개/ }).click();
  await expect(page.locator('#toast')).toHaveText('정원 공개 범위: 모두 공개');
  // The garden is public again at this point, yet the cancelled link must stay dead, both on the
  // visit page and at the app's root. No retry is offered, as it could not help.
  for (const address of [link, link.replace('/visit/', '/')]) {
    await guest.goto(address);
    await expect(guest.getByText(ENDED)).toBeVisible();
    await expect(button(guest, '다시 시도')).toBeHidden();
  }
});

test('a link is copied, or selected where the clipboard refuses, and can be revoked', async ({ page, context }) => {
  await without3D(page);
  await join(page);
  await tab(page, 'profile').click();
  await expect(page.getByText('정원을 서버에 저장했어요')).toBeVisible();
  await button(page, '초대하기').click();
  const link = await page.locator('.invite-link').innerText();
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  // Only writeText is made to fail. The copy must then succeed by way of execCommand, and readText
  // still works to check it.
  await page.evaluate(() => Object.assign(navigator.clipboard, { writeText: () => Promise.reject(new Error()) }));
  await button(page, '링크 복사').click();
  await expect(page.locator('#toast')).toHaveText('초대 링크를 복사했어요');
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(link);
  // With both ways of copying closed, the page is left to select the link and ask the user to copy
  // it by hand.
  await page.evaluate(() => Object.assign(document, { execCommand: () => false }));
  await button(page, '링크 복사').click();
  await expect(page.locator('#toast')).toHaveText('링크를 길게 눌러 복사해 주세요');
  expect(await page.evaluate(() => String(getSelection()).trim())).toBe(link);
  // dispatchEvent returns false when a listener has called preventDefault on a cancelable event,
  // so true means that the browser's own menu would open. The link counts as selected text because
  // the step before has selected it.
  const menus = await page.evaluate(
    (selectors) =>
      selectors.map((selector) =>
        document.querySelector(selector)?.dispatchEvent(new Event('contextmenu', { bubbles: true, cancelable: true })),
      ),
    ['.invite-link', '#homeFind', '.invite-notes', '[data-send]'],
  );
  expect(menus, 'only selected text and fields have a menu').toEqual([true, true, false, false]);

  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: /공개 범위/ }).click();
  await button(page, '모든 초대 링크 취소').click();
  await button(page, '모두 취소').click();
  // The disabled button shows that the cancellation has gone through; opening the link earlier
  // could still find it valid.
  await expect(button(page, '모든 초대 링크 취소')).toBeDisabled();
  await page.goto(link);
  await expect(page.getByText(ENDED)).toBeVisible();
});

test('a ranking row opens its garden, a hidden one only for its owner', async ({ page, browser }) => {
  const guest = await stranger(browser);
  await Promise.all([page, guest].map(without3D));
  const { nick } = await join(page);
  const { user } = await (await page.request.get('/api/me')).json();
  // The same member fills four ranks, so that one row falls to the list below the podium. A click
  // on a locator fails if it matches several buttons, so the list must have exactly one.
  const top = [1, 2, 3, 4].map((rank) => ({ uid: user.id, nick, cos: {}, v: 1, rank }));
  async function visit(visitor: Page, place: string) {
    await visitor.route('**/api/board?*', (route) => route.fulfill({ json: { top, total: 4, me: null, ends: 0 } }));
    await visitor.goto('/');
    await tab(visitor, 'rank').click();
    await visitor.locator(`${place} button`).click();
    return visitor.getByRole('dialog');
  }

  await expect((await visit(guest, '.podium .p1')).getByRole('img', { name: '정원 6×6' })).toBeVisible();
  await tab(page, 'profile').click();
  await chooseVisibility(page, '링크로만');
  await expect(page.locator('#toast')).toHaveText('정원 공개 범위: 링크로만');
  await expect(await visit(guest, '.rank-list')).toContainText('정원이 공개되지 않았어요');
  await expect(guest.locator('#sheet .garden-box')).toHaveCount(0);

  const own = await visit(page, '.rank-list');
  await expect(own).toContainText('내 정원이에요. 초대 링크를 받은 사람만 볼 수 있어요.');
  await own.getByRole('button', { name: '내 정원 꾸미기' }).click();
  await expect(page.locator('.garden-svg.editing')).toBeVisible();
});

test('the visit page tells its failures apart, and a retry recovers', async ({ page }) => {
  const garden = { nick: '이웃', garden: { n: 6, tiles: {} }, expires: Date.now() + 30 * 60_000 };
  // Each entry is one way to answer a request, with the text the page must then show. They are
  // used in order, one for each request. The third never replies and moves the page's clock on by
  // 10 seconds instead, which sets off the timeout. The last expires in 30 minutes, which the page
  // rounds up to 1 day.
  const tries: [reply: (route: Route) => Promise<unknown>, text: string][] = [
    [(route) => route.abort(), '인터넷 연결을 확인한 뒤 다시 시도해 주세요'],
    [(route) => route.fulfill({ body: '{"nick":"이' }), '잠시 뒤에 다시 시도해 주세요'],
    [() => page.clock.fastForward(10_000), '응답이 너무 늦어요 · 잠시 뒤에 다시 시도해 주세요'],
    [(route) => route.fulfill({ status: 500, json: { m: '서버에 문제가 생겼어요.' } }), '서버에 문제가 생겼어요.'],
    [(route) => route.fulfill({ json: garden }), '정원에 초대받았어요 · 링크는 1일 안에 만료돼요'],
  ];
  let requests = 0;
  await page.route('**/api/garden/resolve', (route) => tries[requests++][0](route));
  // The clock must be replaced before the page loads, or fastForward would not reach the timers it
  // sets.
  await page.clock.install();
  await page.goto(ANY_LINK.slice(0, -1));
  await expect(page.getByText('초대 링크가 올바르지 않아요')).toBeVisible();
  expect(requests).toBe(0);

  // Only the fragment differs from the address before, so the browser does not reload, and the
  // page itself has to notice the new link.
  await page.goto(ANY_LINK);
  for (const [i, [, text]] of tries.entries()) {
    if (i > 0) await button(page, '다시 시도').click();
    await expect(page.getByText(text, { exact: true })).toBeVisible();
  }
});
