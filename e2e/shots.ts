import { type Page, test } from '@playwright/test';

type Step = (page: Page) => Promise<unknown>;
const tab = (id: string): Step => (page) => page.locator(`[data-tab="${id}"].tab`).click();

/** Every screen that exists: what to open, and what to do there. */
const SCREENS: [name: string, path: string, ...steps: Step[]][] = [
  ['home', '/'],
  ['rank', '/', tab('rank')],
  ['shop', '/', tab('shop')],
  ['profile', '/', tab('profile')],
  ['settings', '/', tab('settings')],
  ['welcome', '/auth.html?auth=1'],
  ['login', '/auth.html?auth=login'],
  ['signup', '/auth.html?auth=signup'],
];

for (const [name, path, ...steps] of SCREENS) {
  test(name, async ({ page }, { project }) => {
    await page.goto(path);
    await page.locator('#app:visible, #auth:visible').waitFor();
    for (const step of steps) await step(page);
    await page.waitForTimeout(700); // let what moves come to rest
    await page.screenshot({ path: `shots/${name}-${project.name}.png` });
  });
}
