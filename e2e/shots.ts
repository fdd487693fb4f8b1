/*
 * Brings the app into one state after another and saves a picture of each, named after the state
 * and, as a rule, the window size. Tables of screens, static pages and games are turned into tests
 * by loops, while states that need an account, a second player or an altered reply have tests of
 * their own. A screen is reached by steps, functions that take the page and are awaited in order.
 * Nothing compares the pictures: a test fails when something it waits for or presses does not
 * appear.
 */
import type { Page } from '@playwright/test';
import { inPage, openRound } from '../bench/in-page.ts';
import { dailyToday } from '../src/catalogue/daily.ts';
import { GAMES } from '../src/catalogue/index.ts';
import { makeAdmin } from './admin.ts';
import { test } from './contexts.ts';
import { arrivedIn, enter3D, prepare3D } from './garden3d.ts';
import { SOURCE_ORIGIN } from './shots.config.ts';
import { button, grant, join, secondDevice } from './signup.ts';
import { solve, watchNumbers } from './slide.ts';

type Step = (page: Page) => Promise<unknown>;
const tab = (id: string): Step => {
  return (page) => page.locator(`.tab[data-tab="${id}"]`).click();
};
/**
 * Matches either label, as the same steps run in both languages. Leave out `en` where the two are
 * equal.
 */
const press = (ko: string, en = ko): Step => {
  return (page) => button(page, ko).or(button(page, en)).click();
};
const wait = (ms: number): Step => {
  return (page) => page.waitForTimeout(ms);
};
const playedToday: Step = (page) => {
  // Stores a result for today's game, as if it had been played. The page must already be open, as
  // the storage belongs to its origin.
  const { date, game } = dailyToday();
  const days = JSON.stringify({ [date]: { game, score: 87, dv: 't', at: Date.now() } });
  return page.evaluate((stored) => localStorage.setItem('qm.daily', stored), days);
};
/** Steers the snake into the wall. */
const crash: Step = async (page) => {
  await page.locator('#game.done').waitFor();
  await page.keyboard.press('ArrowUp');
  await page.locator('[data-act="revive"]').waitFor();
};

/** The screens: what to open, and what to do there. The games' rounds need no entry. */
const SCREENS: readonly (readonly [name: string, path: string, ...steps: Step[]])[] = [
  ['home', '/'],
  ['home-games', '/', (page) => page.locator('#homeGrid').evaluate((grid) => grid.scrollIntoView())],
  ['home-foot', '/', (page) => page.locator('.home-foot').scrollIntoViewIfNeeded()],
  ['home-video', '/?from=yt&c=07'],
  ['rank', '/', tab('rank')],
  ['shop', '/', tab('shop')],
  ['shop-character', '/', tab('shop'), press('캐릭터', 'Character'), wait(2000)],
  [
    'shop-item',
    '/',
    tab('shop'),
    press('캐릭터', 'Character'),
    (page) => page.locator('[data-item="c_hat_crown"]').click(),
    wait(2000),
  ],
  ['garden-editor', '/', tab('shop'), (page) => page.locator('[data-edit-garden]').click()],
  ['profile', '/', tab('profile')],
  ['settings', '/', tab('settings')],
  ['legal', '/', tab('settings'), press('개인정보 처리방침', 'Privacy Policy')],
  ['welcome', '/auth.html?auth=1'],
  ['login', '/auth.html?auth=login'],
  ['signup', '/auth.html?auth=signup'],
  ['sheet', '/play/apple10'],
  ['sheet-versus', '/play/chess'],
  ['sheet-daily', '/', playedToday, (page) => page.locator('.hero button').first().click()],
  ['lobby', '/play/tictactoe', press('온라인', 'Online')],
  ['matching', '/play/hex', press('온라인', 'Online'), (page) => page.locator('.gs-start .go').click()],
  ['party', '/play/yut', press('온라인 2~4명', 'Online · 2–4 players')],
  ['pause', '/play/sudoku?go=1', wait(1000), press('일시정지', 'Pause')],
  ['revive', '/play/snake?go=1', crash],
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

/**
 * The project's name in the file name keeps the window sizes from overwriting one another. `style`
 * applies only while the picture is taken.
 */
async function shoot(page: Page, name: string, style?: string): Promise<void> {
  await settle(page);
  await page.screenshot({ path: `shots/${name}-${test.info().project.name}.png`, style });
}

/** Pictures what `open` shows in Korean, and as `<name>-en` in English. */
function inBothLanguages(name: string, open: Step, style?: string): void {
  // For 'home' this gives the tests 'home' in Korean and 'home-en' in English; the title also
  // names the picture.
  for (const [title, lang] of Object.entries({ [name]: 'ko', [`${name}-en`]: 'en' })) {
    test(title, async ({ page }) => {
      // Runs before the page's own scripts at each load, so the first drawing can already use the
      // language.
      await page.addInitScript((choice) => localStorage.setItem('qm.lang', choice), lang);
      await open(page);
      await shoot(page, title, style);
    });
  }
}

for (const [name, path, ...steps] of SCREENS) {
  inBothLanguages(name, async (page) => {
    await page.goto(path);
    // Entries open either the app or the sign-up page; `first` keeps the wait valid if both match.
    await page.locator('#app:visible, #auth:visible').first().waitFor();
    await settle(page);
    for (const step of steps) await step(page);
  });
}

for (const [name, path] of Object.entries(SITE_PAGES)) {
  test(`site-${name}`, async ({ page }, { project }) => {
    await page.goto(path);
    for (const colorScheme of ['dark', 'light'] as const) {
      // Switches the scheme on the loaded page, which has to follow without a reload.
      await page.emulateMedia({ colorScheme });
      await page.screenshot({ path: `shots/site-${name}-${colorScheme}-${project.name}.png`, fullPage: true });
    }
  });
}

// The banners of a first round run on real time, and would cover the fast-forwarded game and its HUD.
const NO_BANNER = '#banner { display: none } .hud-center, .hud-right, .hud-lives { opacity: 1 !important }';
// A game added to the catalogue gets its two pictures here without an entry of its own.
for (const { id } of GAMES) {
  const open: Step = async (page) => {
    await openRound(page, SOURCE_ORIGIN, id);
    await inPage(page, 'playForPicture', id);
  };
  inBothLanguages(`round-${id}`, open, NO_BANNER);
}

test('duel', async ({ page, browser }) => {
  // `browser.newPage` opens a context of its own, so the second player shares no storage with the
  // first. The first waits for an opponent until the second presses start.
  const players = [page, await browser.newPage()];
  for (const player of players) {
    await player.goto('/play/tictactoe');
    await button(player, '온라인').click();
    await player.locator('.gs-start .go').click();
  }
  await page.locator('#game.done').waitFor();
  await button(page, '채팅').click();
  await shoot(page, 'duel-chat');
  await button(page, '닫기').click();
  // The second player resigns, so `page` shows the winner's result.
  await button(players[1], '일시정지').click();
  await button(players[1], '기권').click();
  // Looks inside the confirmation, as the button just pressed has the same name.
  await players[1].getByRole('alertdialog').getByRole('button', { name: '기권' }).click();
  await page.locator('#result').waitFor();
  await shoot(page, 'duel-result');
});

test('points', async ({ page }) => {
  await join(page);
  await tab('profile')(page);
  for (const [name, row] of Object.entries({ points: /^게임 포인트/, referral: /^친구 초대/ })) {
    await page.getByRole('button', { name: row }).click();
    await shoot(page, name);
    await page.keyboard.press('Escape');
  }
  const list = [{ week: '2026-W45', rank: 2, total: 38, game: 'chess', lv: 'online', points: 120 }];
  // Keeps the member's real data and changes only `rewards` in the reply that the reloaded page
  // gets. The request shares the page's cookies.
  const me = await (await page.request.get('/api/me')).json();
  await page.route('/api/me', (route) => route.fulfill({ json: { ...me, rewards: true } }));
  await page.route('/api/rewards', (route) => route.fulfill({ json: { list } }));
  await page.reload();
  await page.getByRole('dialog', { name: '주간 랭킹 보상' }).waitFor();
  await shoot(page, 'mailbox');
});

test('offline', async ({ page, context }) => {
  await join(page, '/play/snake');
  // Comes after joining, which needs the server. Pages and scripts still load; just the API fails.
  await context.route('/api/**', (route) => route.abort());
  await button(page, '게임 시작').click();
  await crash(page);
  await page.getByRole('button', { name: /^그만하고/ }).click();
  await page.locator('#result').waitFor();
  await shoot(page, 'offline-result');
  await button(page, '홈으로').click();
  await shoot(page, 'offline-home');
  await context.unroute('/api/**');
  await page.reload();
  await button(page, '자세히').click();
  await shoot(page, 'lost-records');
});

test('garden-conflict', async ({ page, browser }) => {
  // `join` runs first, as the second device signs in with its member. `page` stands last in the
  // list, because the conflict is to appear there.
  const devices = [await secondDevice(browser, await join(page)), page];
  for (const device of devices) {
    await tab('shop')(device);
    await device.locator('#screen-shop [data-edit-garden]').click();
    await device.getByText('정원을 서버에 저장했어요').waitFor();
  }
  // Cell 0 goes to the second device and cell 1 to `page`. Each save is answered before the next
  // begins, so `page` saves a garden that lacks the other's sprout and is offered the choice.
  for (const [cell, device] of devices.entries()) {
    await device.locator('.editor-tray [data-item="gd_sprout"]').click();
    await Promise.all([
      device.waitForResponse('/api/garden/save'),
      device.locator(`.editing [data-tile="${cell}"]`).click(),
    ]);
  }
  await button(page, '고르기').click();
  await shoot(page, 'garden-conflict');
});

test('farm', async ({ page }) => {
  await join(page);
  await grant(page, 300);
  // Goes past the shop's buttons, with the page's own session. The order counts: points, then the
  // plot, then a crop in its slot 0.
  await page.request.post('/api/shop/buy', { data: { item: 'fm_4', rid: `b${'0'.repeat(20)}` } });
  await page.request.post('/api/farm/plant', { data: { slot: 0, crop: 'carrot' } });
  // The page learns of these changes by loading again, and the wait for the inventory starts
  // before the reload.
  await Promise.all([page.waitForResponse('/api/inventory'), page.reload()]);
  await tab('shop')(page);
  await page.locator('[data-item="fm_4"]').click();
  await button(page, '텃밭 열기').click();
  await shoot(page, 'farm');
});

test('result', async ({ page }) => {
  // Has to come before `join`, which opens the page whose numbers are watched.
  await watchNumbers(page);
  await join(page, '/play/slide');
  await button(page, '3×3').click();
  await button(page, '게임 시작').click();
  await solve(page);
  await page.getByRole('heading', { name: '게임 종료' }).waitFor();
  await page.waitForTimeout(600); // the score counts up
  await shoot(page, 'result');
  await button(page, '결과 자랑하기').click();
  await shoot(page, 'brag');
});

test('admin', async ({ page }) => {
  makeAdmin((await join(page)).email);
  await page.reload();
  await page.getByRole('button', { name: '운영 현황' }).click();
  await shoot(page, 'admin');
});

test('garden-3d', async ({ page, viewport }) => {
  await prepare3D(page, 'mid');
  await page.goto('/');
  await enter3D(page, viewport ?? { width: 390, height: 844 });
  await page.getByText('(눌러서 닫기)').click();
  for (const space of ['house', 'water', 'garden'] as const) {
    await page.evaluate((id) => __g3d.go(id, 'start'), space);
    // Waits for the arrival, so that the picture does not show the space being left.
    await arrivedIn(page, space);
    await shoot(page, `${space}-3d`);
  }
});

test('invite', async ({ page }) => {
  await join(page);
  await tab('profile')(page);
  // The garden has to be on the server before the link below is opened.
  await page.getByText('정원을 서버에 저장했어요').waitFor();
  await shoot(page, 'profile-member');
  await button(page, '초대하기').click();
  const link = await page.locator('.invite-link').innerText();
  await shoot(page, 'invite');
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: /공개 범위/ }).click();
  await shoot(page, 'visibility');
  await page.goto(link);
  await shoot(page, 'visit-page');
  await page.getByRole('link', { name: '정원 들어가기' }).click();
  await page.getByText('초대 링크로 놀러 왔어요').waitFor();
  await shoot(page, 'visit');
});

for (const sheet of ['dolls', 'grounds']) {
  test(`garden-${sheet}`, async ({ page }, { project }) => {
    // The file name has no window size, so the projects would otherwise write the same file.
    test.skip(project.name !== 'desk');
    // Puts an empty page in place of the start page, so the sheet stands alone while its modules
    // still come from the source server.
    await page.route(`${SOURCE_ORIGIN}/`, (route) =>
      route.fulfill({ contentType: 'text/html', body: '<body style="margin: 0">' }),
    );
    await page.goto(SOURCE_ORIGIN);
    // Passed as text, so the import is resolved in the page. The promise it returns holds the
    // picture back until the sheet's function has finished.
    await page.evaluate(`import('/bench/page/garden-sheets.ts').then((sheets) => sheets.${sheet}())`);
    await page.screenshot({ path: `shots/garden-${sheet}.png`, fullPage: true });
  });
}
