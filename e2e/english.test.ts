import { expect, type Page, test } from '@playwright/test';
import { button, consent, input, newcomer, tab } from './signup.ts';
import { solve, watchNumbers } from './slide.ts';

/** The texts that this page has shown in Korean, in its markup or on a canvas. */
const missing = (page: Page) => page.evaluate<string[]>('[...__i18nMissing]');

async function closeSheet(page: Page): Promise<void> {
  await page.keyboard.press('Escape');
  await expect(page.locator('#sheet')).toBeHidden();
}

// The service worker stores the dictionaries for everybody, which would hide whether the page asks for them.
test.use({ serviceWorkers: 'block' });

test('a Korean page loads no dictionary until its language is switched, in the settings and back on home', async ({
  page,
}) => {
  const scripts: Promise<string>[] = [];
  page.on('response', (response) => response.url().endsWith('.js') && scripts.push(response.text().catch(() => '')));
  const hasDictionary = async () => (await Promise.all(scripts)).some((code) => code.includes('Recently played'));
  await page.goto('/');
  await tab(page, 'settings').click();
  await page.getByRole('button', { name: '언어' }).click();
  await expect(page.getByText('Switch to English?')).toBeVisible();
  expect(await hasDictionary()).toBe(false);

  await button(page, 'English').click();
  await expect(page).toHaveTitle(/\d+ Mini Games/);
  expect(await hasDictionary()).toBe(true);
  await tab(page, 'home').click();
  await expect(button(page, 'Language')).toHaveText('한국어');
  await button(page, 'Language').click();
  await expect(page.getByRole('heading', { name: '모든 게임' })).toBeVisible();
});

test('without its dictionaries an English page works in Korean', async ({ page }) => {
  await page.route('**/assets/english-*.js', (route) => route.abort());
  await page.goto('/?lang=en');
  await tab(page, 'settings').click();
  await expect(page.getByRole('button', { name: '언어' })).toContainText('English');
});

test.describe(() => {
  test.use({ locale: 'en-US' });

  test('who takes the offer on home while the invitation still loads is led on, too', async ({ page }) => {
    let isStalled = true;
    await page.route('**/assets/play-*.js', (route) => (isStalled ? undefined : route.continue()));
    await page.goto('/play/yut#party=1234');
    await page.locator('[data-lang-en]').waitFor();
    isStalled = false;
    await button(page, 'English').click();
    await expect(page.locator('#toast')).toHaveText('That room has already started or closed');
  });

  test('a visitor takes the offer of English, signs up, plays, shops, invites, and meets no Korean but their own name', async ({
    page,
    context,
  }) => {
    // The dictionaries have an entry for this word.
    const me = { ...newcomer(), nick: '다이아몬드' };
    await watchNumbers(page);
    await context.grantPermissions(['clipboard-read', 'clipboard-write']);
    await page.addInitScript(() => {
      navigator.share = (shared) => navigator.clipboard.writeText(`${shared?.title}: ${shared?.text}`);
    });
    await page.route('**/assets/miniature-*.js', (route) => route.abort()); // slow in software, and without text
    await page.goto('/');
    await button(page, 'English').click();
    await expect(page.getByRole('heading', { name: 'All games' })).toBeVisible();
    expect(await missing(page)).toEqual([]);

    await page.goto('/auth.html?auth=signup');
    await input(page, 'Nickname (shown in rankings)').fill(me.nick);
    await input(page, 'Email').fill(me.email);
    await input(page, 'Password').fill(me.password);
    await input(page, 'Confirm password').fill(me.password);
    await expect(consent(page, '[Required] I agree to the Terms of Service')).toBeVisible();
    await consent(page, 'I agree to all').check();
    expect(await missing(page)).toEqual([]);
    await button(page, 'Sign up').click();
    await expect(page.locator('#toast')).toContainText(`Welcome aboard, ${me.nick.normalize('NFD')}!`);

    await page.locator('#homeGrid [data-game="slide"]').click();
    await button(page, '3×3').click();
    await button(page, 'Start game').click();
    await solve(page);
    await button(page, 'Challenge a friend').click();
    await expect(page.getByText('a friend who signs up counts as your invite')).toBeVisible();
    await closeSheet(page);
    await page.getByRole('button', { name: /Weekly ranking.*#\d/ }).click();
    await expect(page.locator('#screen-rank').getByText(me.nick, { exact: true }).first()).toBeVisible();

    await tab(page, 'shop').click();
    await page.locator('[data-item*="bench"]').click();
    await button(page, 'Buy for 250').click();
    await expect(page.locator('#toast')).toHaveText('Bench purchased!');
    await closeSheet(page);

    await tab(page, 'profile').click();
    await expect(page.getByRole('heading', { name: `${me.nick}'s garden` })).toBeVisible();
    await page.getByRole('button', { name: /^Invite friends/ }).click();
    await expect(page.locator('.ref-rule')).toHaveText(
      "When a friend signs up with your link and plays 10+ games on 2+ different days within 14 days, you're both rewarded: You 200P · friend 100P.",
    );
    await button(page, 'Send invite link').click();
    await expect
      .poll(() => page.evaluate(() => navigator.clipboard.readText()))
      .toContain(`Join me on Morasol: ${me.nick} invited you`);
    await closeSheet(page);
    await button(page, 'Invite').click();
    const link = await page.locator('.invite-link').innerText();
    await closeSheet(page);

    await tab(page, 'settings').click();
    await button(page, 'Privacy Policy').click();
    await expect(page.getByText('Effective date: October 27, 2026')).toBeVisible();
    expect(await missing(page)).toEqual([]);

    await page.goto(link);
    await expect(page.getByText(`This is ${me.nick}'s garden.`)).toBeVisible();
    expect(await missing(page)).toEqual([]);
    await page.getByRole('link', { name: 'Enter garden' }).click();
    await expect(page.getByRole('dialog', { name: me.nick })).toContainText(`with an invite link from ${me.nick}`);
    expect(await missing(page)).toEqual([]);
  });
});
