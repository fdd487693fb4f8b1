import type { Browser, Page } from '@playwright/test';
import { DATA } from '../playwright.config.ts';
import { openDb } from '../server/base/db.ts';
import { pay } from '../server/wallet/points.ts';

export const newcomer = () => {
  const nick = `e${Date.now().toString(36)}${Math.floor(Math.random() * 1000)}`.slice(0, 12);
  return { nick, email: `${nick}@example.com`, password: 'secret123' };
};
type Newcomer = ReturnType<typeof newcomer>;

export const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
export const input = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });
export const tab = (page: Page, id: string) => page.locator(`.tab[data-tab="${id}"]`);
export const consent = (page: Page, name: string) => page.getByRole('checkbox', { name });

export async function fillSignup(page: Page, { nick, email, password }: Newcomer): Promise<void> {
  await input(page, '닉네임 (랭킹에 공개돼요)').fill(nick);
  await input(page, '이메일').fill(email);
  await input(page, '비밀번호').fill(password);
  await input(page, '비밀번호 확인').fill(password);
  await consent(page, '모두 동의합니다').check();
}

/** Signs up a new member and waits for the page `next`. */
export async function join(page: Page, next = '/'): Promise<Newcomer> {
  const me = newcomer();
  await page.goto(`/auth.html?auth=signup&next=${encodeURIComponent(next)}`);
  await fillSignup(page, me);
  await button(page, '가입하기').click();
  await page.waitForURL(next);
  return me;
}

/** Signs the member in on a second device, which shares no storage with the first, and waits for its home. */
export async function secondDevice(browser: Browser, { email, password }: Newcomer): Promise<Page> {
  const page = await (await browser.newContext()).newPage();
  await page.goto('/auth.html?auth=login');
  await input(page, '이메일').fill(email);
  await input(page, '비밀번호').fill(password);
  await button(page, '로그인').click();
  await page.waitForURL('/');
  return page;
}

/** Makes the page check the server, as when the player comes back to it. Works once a minute. */
export const returnTo = (page: Page) => page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));

/** Credits points in the server's database, as earning them would take weeks. */
export async function grant(page: Page, points: number): Promise<void> {
  const { user } = await (await page.request.get('/api/me')).json();
  const db = openDb(DATA);
  db.transaction(() => pay(db, user.id, 'rank', points, Date.now()));
  db.close();
}
