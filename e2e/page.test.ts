import { expect, test } from '@playwright/test';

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
});

test('a style sheet that fails does not hold up the first screen', async ({ page }) => {
  await page.route('**/assets/shop-*.css', (route) => route.abort());
  // The start-up gives up on style sheets after 8 seconds. Without that timer, waiting for one would last for ever.
  await page.addInitScript(() => {
    const real = window.setTimeout;
    Object.assign(window, { setTimeout: (fn: () => void, ms = 0, ...args: []) => ms < 8000 && real(fn, ms, ...args) });
  });
  await page.goto('/');
  await expect(page.locator('#app')).toBeVisible();
});

test.describe('without scripts', () => {
  test.use({ javaScriptEnabled: false });

  test('the page leads to the guides', async ({ page }) => {
    await page.goto('/');
    await expect(page.getByText('불러오는 중')).toBeHidden();
    await page.getByRole('link', { name: '틱택토' }).tap();
    await expect(page.getByRole('heading', { name: '게임 방법' })).toBeVisible();
  });
});
