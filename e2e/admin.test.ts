/*
 * Checks the admin page from outside: who gets in, which code it loads, and what it does to other
 * logins and to typed text. The first test takes one account through both answers, refused as a
 * plain member and admitted after makeAdmin() has changed its rights in the tests' database.
 */
import { expect, test } from '@playwright/test';
import { makeAdmin } from './admin.ts';
import { button, input, join } from './signup.ts';

test('the admin page admits an admin only, loads nothing of the app, and leaves its login alone', async ({ page }) => {
  const me = await join(page);
  // Reports an opened game, so that the live view has a known line to show; both views below are
  // recognised by it.
  await page.request.post('/api/presence', {
    data: { sid: 'sadmintest', dev: me.nick, src: 'band', ev: 'open', game: 'hashi' },
  });
  await page.goto('/admin/');
  await input(page, '관리자 이메일').fill(me.email);
  await input(page, '비밀번호').fill(me.password);
  await button(page, '로그인').click();
  await expect(page.getByRole('alert')).toHaveText('관리자 계정이 아니에요.');
  // The refusal holds on the server as well, not just in the page's form.
  expect((await page.request.get('/api/admin/live')).status()).toBe(403);

  makeAdmin(me.email);
  // The form still holds the email and password, so a second press is enough once the right is
  // given.
  await button(page, '로그인').click();
  await expect(page.getByRole('main')).toContainText('밴드 · 다리 잇기');

  // Reads the text of each script the page has loaded and searches it for strings of the app.
  // `qm.admin` must be found, which proves that the search works at all.
  const loaded = await page.evaluate(() => performance.getEntriesByType('resource').map(({ name }) => name));
  const scripts = loaded.filter((address) => address.endsWith('.js'));
  const code = (await Promise.all(scripts.map(async (address) => (await page.request.get(address)).text()))).join();
  // A text of the page itself, then texts of the presence signal, the catalogue and the language choice.
  expect(['qm.admin', '/presence', 'tagline', 'qm.lang'].filter((text) => code.includes(text))).toEqual(['qm.admin']);

  // The wait is set up together with the click, so a quick answer is not missed. It also makes
  // sure the logout is over before the app opens.
  await Promise.all([page.waitForResponse('/api/logout'), button(page, '나가기').click()]);
  await expect(button(page, '로그인')).toBeVisible();
  await page.goto('/');
  // The app still shows the member, now with the admin's button: leaving the admin page has ended
  // its own login and not this one.
  await page.getByRole('button', { name: '운영 현황' }).click();
  await expect(page.getByRole('dialog', { name: '운영 현황' })).toContainText('밴드 · 다리 잇기');
});

test('no restart for a lost file wipes a login that is being typed', async ({ page }) => {
  await page.goto('/admin/');
  await input(page, '관리자 이메일').fill('me@example.org');
  await page.evaluate(() => globalThis.lostFiles?.restart());
  await expect(input(page, '관리자 이메일')).toHaveValue('me@example.org');
});
