import { expect, test } from '@playwright/test';

test('a first visitor sees a game to play at once, and a tap opens it', async ({ page }) => {
  await page.goto('/');
  const game = page.getByRole('link', { name: /^시작/ }).first();
  await expect(game).toBeInViewport({ ratio: 1 });
  const name = await game.locator('b').innerText();
  await game.click();
  await expect(page.getByRole('dialog').getByRole('heading', { name })).toBeVisible();
  expect(new URL(page.url()).pathname).toMatch(/^\/play\//); // the same page, not the link's
});

test.describe('on a desk', () => {
  test.use({ viewport: { width: 1440, height: 900 }, isMobile: false, hasTouch: false });

  test('a game is found by its initials, also when home is drawn again meanwhile', async ({ page, context }) => {
    await page.goto('/');
    const find = page.getByRole('searchbox', { name: '게임 찾기' });
    const found = page
      .getByRole('list')
      .filter({ has: page.getByText('퍼즐·두뇌') })
      .getByRole('link');
    await expect(found).toHaveCount(48);
    await page.keyboard.press('/');
    await page.keyboard.type('ㅅㅈ');
    await context.setOffline(true);
    await expect(page.getByText('오프라인으로 즐기는 중')).toBeVisible();
    await page.keyboard.type(' ㅁㄱ');
    await expect(find).toHaveValue('ㅅㅈ ㅁㄱ');
    await expect(found).toHaveText([/숫자 밀기/]);
    await context.setOffline(false);
    await expect(page.getByText('오프라인으로 즐기는 중')).toBeHidden();
    await page.keyboard.press('Enter');
    await expect(page.getByRole('dialog').getByRole('heading', { name: '숫자 밀기' })).toBeVisible();
  });
});
