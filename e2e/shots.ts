import { type Page, test } from '@playwright/test';
import { inPage, openRound } from '../bench/in-page.ts';
import { GAMES } from '../src/catalogue/index.ts';
import { makeAdmin } from './admin.ts';
import { arrivedIn, enter3D, prepare3D } from './garden3d.ts';
import { SOURCE_ORIGIN } from './shots.config.ts';
import { button, grant, join } from './signup.ts';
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

/** The screens: what to open, and what to do there. The games' rounds need no entry. */
const SCREENS: readonly (readonly [name: string, path: string, ...steps: Step[]])[] = [
  ['home', '/'],
  ['home-games', '/', (page) => page.locator('#homeGrid').evaluate((grid) => grid.scrollIntoView())],
  ['home-foot', '/', (page) => page.locator('.home-foot').scrollIntoViewIfNeeded()],
  ['home-video', '/?from=yt&c=07'],
  ['rank', '/', tab('rank')],
  ['shop', '/', tab('shop')],
  ['shop-character', '/', tab('shop'), press('캐릭터'), wait(2000)],
  [
    'shop-item',
    '/',
    tab('shop'),
    press('캐릭터'),
    (page) => page.locator('[data-item="c_hat_crown"]').click(),
    wait(2000),
  ],
  ['garden-editor', '/', tab('shop'), (page) => page.locator('[data-edit-garden]').click()],
  ['profile', '/', tab('profile')],
  ['settings', '/', tab('settings')],
  ['welcome', '/auth.html?auth=1'],
  ['login', '/auth.html?auth=login'],
  ['signup', '/auth.html?auth=signup'],
  ['sheet', '/play/apple10'],
  ['sheet-versus', '/play/chess'],
  ['lobby', '/play/tictactoe', press('온라인')],
  ['party', '/play/yut', press('온라인 2~4명')],
  ['pause', '/play/sudoku?go=1', wait(1000), press('일시정지')],
];

/** One static page of each kind. */
const SITE_PAGES = {
  index: '/guide/',
  guide: '/guide/tictactoe.html',
  'guide-en': '/en/guide/tictactoe.html',
  help: '/guide/help.html',
  articles: '/read/',
  article: '/read/gomoku-renju.html',
  about: '/about.html',
  app: '/app.html',
  privacy: '/en/privacy.html',
  delete: '/delete.html',
};

const settle = (page: Page) => page.waitForTimeout(900); // lets animations finish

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

for (const [name, path] of Object.entries(SITE_PAGES)) {
  test(`site-${name}`, async ({ page }, { project }) => {
    await page.goto(path);
    for (const colorScheme of ['dark', 'light'] as const) {
      await page.emulateMedia({ colorScheme });
      await page.screenshot({ path: `shots/site-${name}-${colorScheme}-${project.name}.png`, fullPage: true });
    }
  });
}

for (const { id } of GAMES) {
  test(`round-${id}`, async ({ page }, { project }) => {
    await openRound(page, SOURCE_ORIGIN, id);
    await inPage(page, 'playForPicture', id);
    // The banners of a first round run on real time, and would cover the fast-forwarded game and its HUD.
    const style = '#banner { display: none } .hud-center, .hud-right, .hud-lives { opacity: 1 !important }';
    await page.screenshot({ path: `shots/round-${id}-${project.name}.png`, style });
  });
}

test('farm', async ({ page }, { project }) => {
  await join(page);
  await grant(page, 300);
  await page.request.post('/api/shop/buy', { data: { item: 'fm_4', rid: `b${'0'.repeat(20)}` } });
  await page.request.post('/api/farm/plant', { data: { slot: 0, crop: 'carrot' } });
  await Promise.all([page.waitForResponse('/api/inventory'), page.reload()]);
  await tab('shop')(page);
  await page.locator('[data-item="fm_4"]').click();
  await button(page, '텃밭 열기').click();
  await settle(page);
  await page.screenshot({ path: `shots/farm-${project.name}.png` });
});

test('result', async ({ page }, { project }) => {
  await watchNumbers(page);
  await join(page, '/play/slide');
  await button(page, '3×3').click();
  await button(page, '게임 시작').click();
  await solve(page);
  await page.getByRole('heading', { name: '게임 종료' }).waitFor();
  await page.waitForTimeout(1500);
  await page.screenshot({ path: `shots/result-${project.name}.png` });
  await button(page, '결과 자랑하기').click();
  await settle(page);
  await page.screenshot({ path: `shots/brag-${project.name}.png` });
});

test('admin', async ({ page }, { project }) => {
  makeAdmin((await join(page)).email);
  await page.reload();
  await page.getByRole('button', { name: '운영 현황' }).click();
  await settle(page);
  await page.screenshot({ path: `shots/admin-${project.name}.png` });
});

test('garden-3d', async ({ page, viewport }, { project }) => {
  await prepare3D(page, 'mid');
  await page.goto('/');
  await enter3D(page, viewport ?? { width: 390, height: 844 });
  await page.getByText('(눌러서 닫기)').click();
  for (const space of ['house', 'water', 'garden'] as const) {
    await page.evaluate((id) => __g3d.go(id, 'start'), space);
    await arrivedIn(page, space);
    await settle(page);
    await page.screenshot({ path: `shots/${space}-3d-${project.name}.png` });
  }
});

test('invite', async ({ page }, { project }) => {
  async function shoot(name: string): Promise<void> {
    await settle(page);
    await page.screenshot({ path: `shots/${name}-${project.name}.png` });
  }
  await join(page);
  await tab('profile')(page);
  await page.getByText('정원을 서버에 저장했어요').waitFor();
  await shoot('profile-member');
  await button(page, '초대하기').click();
  const link = await page.locator('.invite-link').innerText();
  await shoot('invite');
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: /공개 범위/ }).click();
  await shoot('visibility');
  await page.goto(link);
  await shoot('visit-page');
  await page.getByRole('link', { name: '정원 들어가기' }).click();
  await page.getByText('초대 링크로 놀러 왔어요').waitFor();
  await shoot('visit');
});

for (const sheet of ['dolls', 'grounds']) {
  test(`garden-${sheet}`, async ({ page }, { project }) => {
    test.skip(project.name !== 'desk');
    await page.route(`${SOURCE_ORIGIN}/`, (route) =>
      route.fulfill({ contentType: 'text/html', body: '<body style="margin: 0">' }),
    );
    await page.goto(SOURCE_ORIGIN);
    await page.evaluate(`import('/bench/page/garden-sheets.ts').then((sheets) => sheets.${sheet}())`);
    await page.screenshot({ path: `shots/garden-${sheet}.png`, fullPage: true });
  });
}
