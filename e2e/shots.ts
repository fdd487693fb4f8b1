import { type Page, test } from '@playwright/test';
import { button, join } from './signup.ts';
import { solve, watchNumbers } from './slide.ts';

type Step = (page: Page) => Promise<unknown>;
const tab = (id: string): Step => {
  return (page) => page.locator(`.tab[data-tab="${id}"]`).click();
};
const press = (name: string): Step => {
  return (page) => button(page, name).click();
};
const wait = (ms: number): Step => {
  return (page) => page.waitForTimeout(ms);
};
const round = (game: string): [string, string, Step] => [`round-${game}`, `/play/${game}?go=1`, wait(4500)];

/** Every screen that exists: what to open, and what to do there. */
const SCREENS: readonly (readonly [name: string, path: string, ...steps: Step[]])[] = [
  ['home', '/'],
  ['home-games', '/', (page) => page.locator('#homeGrid').evaluate((grid) => grid.scrollIntoView())],
  ['rank', '/', tab('rank')],
  ['shop', '/', tab('shop')],
  ['profile', '/', tab('profile')],
  ['settings', '/', tab('settings')],
  ['welcome', '/auth.html?auth=1'],
  ['login', '/auth.html?auth=login'],
  ['signup', '/auth.html?auth=signup'],
  ['sheet', '/play/apple10'],
  ['sheet-versus', '/play/chess'],
  ['lobby', '/play/tictactoe', press('온라인')],
  ['party', '/play/yut', press('온라인 2~4명')],
  ...['apple10', 'watermelon', 'snake', 'reaction', 'slide', 'sudoku', 'klondike'].map(round),
  ...['tictactoe', 'chess', 'yut', 'airhockey'].map(round),
  ['pause', '/play/sudoku?go=1', wait(1000), press('일시정지')],
];

const settle = (page: Page) => page.waitForTimeout(900); // let what moves come to rest

for (const [name, path, ...steps] of SCREENS) {
  test(name, async ({ page }, { project }) => {
    await page.goto(path);
    await page.locator('#app:visible, #auth:visible').first().waitFor();
    await settle(page);
    for (const step of steps) await step(page);
    await settle(page);
    await page.screenshot({ path: `shots/${name}-${project.name}.png` });
  });
}

test('result', async ({ page }, { project }) => {
  await watchNumbers(page);
  await join(page, '/play/slide');
  await button(page, '3×3').click();
  await button(page, '게임 시작').click();
  await solve(page);
  await page.getByRole('heading', { name: '게임 종료' }).waitFor();
  await page.waitForTimeout(1500);
  await page.screenshot({ path: `shots/result-${project.name}.png` });
});
