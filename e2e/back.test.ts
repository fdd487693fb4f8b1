import { expect, type Page, test } from '@playwright/test';
import { input, join } from './signup.ts';

const home = (page: Page) => page.locator('#screen-home');
const tab = (page: Page, name: string) => page.getByRole('navigation').getByRole('button', { name });
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const startRound = async (page: Page) => {
  await home(page).getByRole('link', { name: '숫자 밀기' }).first().tap();
  await page.locator('[data-start]').tap();
  await page.locator('#game.done').waitFor();
};

test('back presses undo one thing after another, and the last one leaves', async ({ page }) => {
  await page.goto('/manifest.webmanifest');
  await page.goto('/');
  await button(page, '내 지갑').tap();
  await expect(tab(page, '상점')).toHaveAttribute('aria-current');
  await page.goBack();
  await expect(home(page)).toBeVisible();

  await home(page).getByRole('link', { name: '틱택토' }).first().tap();
  const sheet = page.locator('#sheet');
  await sheet.getByRole('button', { name: '온라인' }).tap();
  await sheet.getByRole('button', { name: '비번방' }).tap();
  const question = page.getByRole('alertdialog');
  await expect(question).toBeVisible();
  await page.goBack();
  await expect(question).toBeHidden();
  await expect(sheet).toBeVisible();
  await page.goBack();
  await expect(sheet).toBeHidden();
  await expect(page).toHaveURL('/');

  await tab(page, '설정').tap();
  await page.goBack();
  await expect(home(page)).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL('/manifest.webmanifest');
});

test('a round is paused by a back press, not by a new fragment', async ({ page }) => {
  await page.goto('/');
  await startRound(page);
  await page.evaluate(() => {
    location.hash = 'invite=somebody';
  });
  const menu = page.locator('#pause');
  await expect(menu).toBeHidden();
  await page.goBack();
  await expect(menu).toBeVisible();
});

test('on an iPhone, a drag from the side of an action game is no swipe back', async ({ page }) => {
  const swipesBack = (x: number) =>
    page.locator('#stage').evaluate((target, clientX) => {
      const touch = new Touch({ identifier: 0, target, clientX });
      return target.dispatchEvent(new TouchEvent('touchstart', { cancelable: true, changedTouches: [touch] }));
    }, x);
  await page.goto('/play/stack?go=1');
  await expect(page.locator('#game.done')).toBeVisible();
  await expect.poll(() => swipesBack(5)).toBe(false);
  expect(await swipesBack(200)).toBe(true);
  await button(page, '일시정지').tap();
  expect(await swipesBack(5)).toBe(true);
});

test('with nothing behind the page, home stays and a round is still safe', async ({ page, context }) => {
  await page.goto('/');
  const opened = context.waitForEvent('page');
  await page.evaluate(() => void open('/'));
  const alone = await opened;
  await tab(alone, '랭킹').tap();
  const back = () => alone.evaluate(() => history.back()); // the browser's own back button would be disabled
  await back();
  await expect(home(alone)).toBeVisible();
  await back();
  await startRound(alone);
  await back();
  await expect(alone.locator('#pause')).toBeVisible();
});

test('a guest who goes back from the sign-up is in the app, and is asked first once something is written', async ({
  page,
}) => {
  const openSignup = async () => {
    await tab(page, '설정').tap();
    await button(page, /^회원가입/).tap();
  };
  await page.goto('/manifest.webmanifest');
  await page.goto('/');
  await openSignup();
  const nick = page.getByRole('textbox', { name: /^닉네임/ });
  await expect(nick).toBeVisible();
  await page.goBack(); // before any touch of the page
  await expect(home(page)).toBeVisible();

  await openSignup();
  await nick.tap();
  await nick.fill('민트');
  await page.goBack();
  await page.goBack(); // cancels the question
  await expect(nick).toHaveValue('민트');
  await page.goBack();
  await button(page, '그만두기').tap();
  await expect(home(page)).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL('/manifest.webmanifest');
});

test('a sign-up in a window of its own, with no app below, leads to the app', async ({ page, context }) => {
  await page.goto('/');
  const opened = context.waitForEvent('page');
  await page.evaluate(() => void open('/auth.html?auth=signup&next=/&above=1'));
  const alone = await opened;
  await button(alone, '뒤로').tap();
  await expect(home(alone)).toBeVisible();
});

for (const [what, link, shown] of [
  ['game', '/play/slide', '숫자 밀기'],
  ['room', '/play/tictactoe#room=0000', '#0000 방은 이미 시작했거나 닫혔어요'],
  ['invite', `/#invite=${'a'.repeat(22)}`, '초대 링크가 만료됐거나 취소됐어요'],
]) {
  test(`who signs in again, as the login ran out, is back at the ${what} of the link`, async ({ page, context }) => {
    const { email, password } = await join(page);
    await page.goto('about:blank'); // a page left open would react to the change
    await context.clearCookies();
    await page.goto(link);
    await button(page, '로그인').tap();
    expect(new URL(page.url()).search, 'what the server sees').not.toMatch(/room|invite/);
    await input(page, '이메일').fill(email);
    await input(page, '비밀번호').fill(password);
    await button(page, '로그인').tap();
    await expect(page).toHaveURL(link.split('#')[0]);
    await expect(page.locator('#sheet, #toast').filter({ hasText: shown })).toBeVisible();
  });
}
