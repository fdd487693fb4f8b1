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

test.describe('without scripts', () => {
  test.use({ javaScriptEnabled: false });

  test('the page tells what there is to play', async ({ page }) => {
    await page.goto('/');
    await expect(page.getByRole('listitem')).toHaveCount(48);
    await expect(page.getByText('불러오는 중')).toBeHidden();
  });
});
