/*
 * Walks through the profile screen in one long test, first as a guest and then as a member whose
 * ranks, garden and nickname change. The steps build on each other, so their order matters. Ranks
 * come from faked replies, which lets the test change them at will.
 */
import { expect, test } from '@playwright/test';
import { button, join, newcomer } from './signup.ts';

test("the profile shows a guest the sign-up call, and follows a member's ranks, garden and name", async ({ page }) => {
  await page.route('**/assets/miniature-*.js', (route) => route.abort()); // the 2D picture shows what stands where
  await page.route('**/api/mine?*', (route) => route.fulfill({ json: { ranks: { chess: { hard: { rank: 4 } } } } }));
  const profile = page.locator('#screen-profile');
  const open = () => page.locator('.tab[data-tab="profile"]').click();
  await page.goto('/');
  await open();
  await expect(profile.getByText('가입하면 쓸 수 있어요')).toBeVisible();
  // A guest must not find any of the buttons that belong to an account.
  await expect(profile.getByRole('button', { name: /닉네임|포인트|초대|공개 범위/ })).toHaveCount(0);

  await join(page);
  await open();
  await expect(profile.getByText('체스 · 어려움')).toBeVisible();
  await expect(profile.getByRole('button', { name: /게임 포인트/ })).toContainText('500P');
  await expect(profile.getByText('빈 밭 · 심어 보세요')).toBeVisible();

  const games = () => profile.locator('[data-game]').evaluateAll((rows) => rows.map((row) => row.dataset.game));
  const before = await games();
  // The route added last is asked first, so this reply replaces the one with the chess rank.
  await page.route('**/api/mine?*', (route) => route.fulfill({ json: { ranks: { gomoku: { easy: { rank: 1 } } } } }));
  // Tells the app that the connection is back, upon which the open profile has to fetch the ranks
  // anew.
  await page.evaluate(() => dispatchEvent(new CustomEvent('qm:conn', { detail: { state: 'online' } })));
  await expect(profile.getByText('오목 · 쉬움')).toBeVisible();
  // Gomoku has gained a rank and chess has lost its own, yet the rows keep their order while the
  // screen is open.
  expect(await games()).toEqual(before); // no game has moved under the finger

  await button(page, '꾸미기').click();
  // First picks the sprout from the tray, then the tile to put it on; tile 0 of the editor is cell
  // 0 of the profile's picture.
  await page.locator('.editor-tray [data-item="gd_sprout"]').click();
  await page.locator('.editing [data-tile="0"]').click();
  await button(page, '완료').click();
  await expect(profile.locator('[data-cell="0"]')).toHaveAttribute('data-art', 'sprout');

  const { nick } = newcomer();
  await button(page, '닉네임 변경').click();
  await page.getByRole('alertdialog').getByRole('textbox').fill(nick);
  await button(page, '변경').click();
  // Two headings carry the nickname, and both have to follow the change.
  await expect(profile.getByRole('heading', { level: 2, name: nick })).toHaveCount(2);

  await profile.locator('[data-game="chess"]').click();
  await expect(page).toHaveURL('/play/chess');
});
