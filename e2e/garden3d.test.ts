import { expect, type Page, test } from '@playwright/test';
import { DATA } from '../playwright.config.ts';
import { openDb } from '../server/base/db.ts';
import { readFarm, writeFarm } from '../server/garden/farm-store.ts';
import { arrivedIn, enter3D, prepare3D, skipDrawing } from './garden3d.ts';
import { button, grant, join } from './signup.ts';

// On a busy machine the view plays in slow motion. So the window is small, long walks are skipped, and every step
// waits for the view's state, never for a time.

const SIZE = { width: 320, height: 480 };
const SLOW = { timeout: 60_000 };
test.use({ trace: 'off' });

let errors: Error[];
test.beforeEach(async ({ page }) => {
  errors = [];
  page.on('pageerror', (error) => errors.push(error));
  await prepare3D(page, 'low');
  await skipDrawing(page);
});
test.afterEach(() => expect(errors).toEqual([]));

const toast = (page: Page) => page.locator('.g3d-toast');
const state = (page: Page) => page.evaluate(() => __g3d.state());
const standAt = (page: Page, x: number, z: number) => page.evaluate((at) => __g3d.standAt(at.x, at.z), { x, z });

type Goal = readonly [field: 'x' | 'z' | 'jy', is: '<' | '>', limit: number];

/**
 * Gives the input and waits for the goal. The page watches every frame from before the input, and lets go of the keys
 * itself, so that a slow test runner neither misses the moment nor walks too far.
 */
async function until(page: Page, goal: Goal, input: () => Promise<unknown>): Promise<void> {
  const watch = await page.evaluateHandle(([field, is, limit]) => {
    const watching = async () => {
      const sign = is === '>' ? 1 : -1;
      while (sign * (__g3d.state()[field] - limit) <= 0) await new Promise(requestAnimationFrame);
      dispatchEvent(new Event('blur'));
    };
    return { reached: watching() };
  }, goal);
  await input();
  await watch.evaluate(({ reached }) => reached);
}

async function walk(page: Page, key: string, ...goal: Goal): Promise<void> {
  await until(page, goal, () => page.keyboard.down(key));
  await page.keyboard.up(key);
}

async function enterPastHint(page: Page): Promise<void> {
  await enter3D(page, SIZE);
  await page.getByText('(눌러서 닫기)').tap();
}

test('a guest walks into the house, sits down, rides the slide, and leaves one back press at a time', async ({
  page,
}) => {
  await page.goto('/');
  await enterPastHint(page);
  await button(page, '1인칭').press('Enter');
  await button(page, '3인칭').press('Space');
  await standAt(page, 4.6, 12.5);
  await walk(page, 'a', 'x', '<', 4);
  await button(page, '🏠 집 들어가기').tap();
  await arrivedIn(page, 'house');
  await expect(page.getByRole('heading', { name: '내 정원 › 집' })).toBeVisible();
  await standAt(page, 2.5, 4.4);
  await walk(page, 'ArrowUp', 'z', '<', 3.7);
  await page.keyboard.press('e');
  await expect(button(page, '일어나기')).toBeVisible();

  await page.evaluate(() => __g3d.go('water', 'fromGarden'));
  await arrivedIn(page, 'water');
  await standAt(page, 12.5, 5.3);
  await button(page, '🛝 미끄럼틀 타기').press('Enter'); // so soon after the way in, a tap would not count
  await expect(toast(page)).toHaveText('풍덩! 🌊', SLOW);
  expect((await state(page)).st).toBe('swim');

  await page.keyboard.press('Escape');
  await arrivedIn(page, 'garden');
  await expect(button(page, '🛒 워터파크 짓기 (상점)')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.locator('.g3d')).toHaveCount(0);
});

test('the pad walks while a second finger jumps, a pinch zooms, a tap walks, and a lost context closes the view', async ({
  page,
}) => {
  await page.goto('/');
  await enterPastHint(page);
  const touch = await page.context().newCDPSession(page);
  const fingers = (
    type: 'touchStart' | 'touchMove' | 'touchEnd',
    ...touchPoints: { id: number; x: number; y: number }[]
  ) => touch.send('Input.dispatchTouchEvent', { type, touchPoints });
  const padUp = { id: 0, x: 80, y: SIZE.height - 140 };
  const jumpButton = { id: 1, x: SIZE.width - 54, y: SIZE.height - 62 };
  await until(page, ['z', '<', 12], () => fingers('touchStart', padUp));
  await until(page, ['jy', '>', 0], () => fingers('touchStart', padUp, jumpButton));
  expect((await state(page)).joy).toEqual({ x: 0, y: 1 });
  await fingers('touchEnd');
  await expect.poll(async () => (await state(page)).joy).toEqual({ x: 0, y: 0 });

  const apart = (by: number) => [-1, 1].map((side, id) => ({ id, x: 160 + (side * by) / 2, y: 200 }));
  await fingers('touchStart', ...apart(80));
  await fingers('touchMove', ...apart(160));
  await fingers('touchEnd');
  await expect.poll(async () => (await state(page)).dist).toBeCloseTo(5.2 / 2);

  await page.evaluate(() => __g3d.go('house', 'fromGarden'));
  await arrivedIn(page, 'house');
  // Both events carry one time, however long the machine takes between them.
  const tapAt = async (x: number, y: number) => {
    const timestamp = Date.now() / 1000;
    await touch.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x, y }], timestamp });
    await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp });
  };
  await tapAt(160, 165); // the table
  await expect(toast(page)).toHaveText('그곳으로는 갈 수 없어요');
  await until(page, ['x', '<', 3], () => tapAt(60, 250)); // the floor to the left

  await page.locator('.g3d canvas').evaluate((canvas: HTMLCanvasElement) => {
    canvas.getContext('webgl2')?.getExtension('WEBGL_lose_context')?.loseContext();
  });
  await expect(page.locator('#toast')).toContainText('3D 정원을 불러오지 못했어요');
  await expect(page.locator('.g3d')).toHaveCount(0);
});

/** Moves the planting times in the server's database back, as even lettuce takes ten minutes. */
async function ripen(page: Page): Promise<void> {
  const { user } = await (await page.request.get('/api/me')).json();
  const db = openDb(DATA);
  const farm = readFarm(db, user.id, Date.now());
  writeFarm(db, user.id, { ...farm, plots: farm.plots.map((plot) => ({ ...plot, planted: 0 })) }, Date.now());
  db.close();
}

test('a member whose farm arrives late walks out of its beds, plants, harvests and goes to the shop', async ({
  page,
}) => {
  await join(page);
  await grant(page, 300);
  await page.request.post('/api/shop/buy', { data: { item: 'fm_4', rid: `b${'0'.repeat(20)}` } });
  await page.route('/api/farm', (route) => route.abort(), { times: 1 });
  await enterPastHint(page);
  await standAt(page, 12, 2.3); // in front of two beds, and inside the second row of four
  await button(page, '🌱 텃밭 돌보기').tap(); // opening the panel loads the farm
  await expect(page.getByText('4/9칸')).toBeVisible();
  await page.keyboard.press('Escape');
  await walk(page, 's', 'z', '>', 3.3);

  await button(page, '🌱 텃밭 돌보기').tap();
  await page.getByRole('button', { name: '심기' }).first().tap();
  await page.getByRole('button', { name: '상추' }).press('Enter'); // so soon, a tap would count as the second of a double one
  await expect(toast(page)).toContainText('4칸에 심었어요');
  await page.keyboard.press('Escape');
  await ripen(page);
  await button(page, '🌱 텃밭 돌보기').tap();
  await page.getByText('다 자람!').first().tap();
  await expect(toast(page)).toHaveText('🥬상추 1개 거뒀어요 · 다시 심었어요');
  await button(page, '닫기').tap();

  await page.route('/api/farm/harvest', (route) => route.abort(), { times: 1 });
  await button(page, '🧺 거두기 (3칸)').tap();
  await expect(toast(page)).toContainText('서버에 연결할 수 없어요');
  await page.keyboard.press('Enter');
  await expect(toast(page)).toHaveText('🥬상추 3개 거뒀어요 · 다시 심었어요');

  await button(page, '🌱 텃밭 돌보기').tap();
  await button(page, '잠긴 칸').first().tap();
  await expect(page.locator('.g3d')).toHaveCount(0);
  await expect(page.locator('#sheet')).toContainText('6칸');
});

test("a logout in another tab closes the member's garden", async ({ page }) => {
  await join(page);
  await enterPastHint(page);
  const other = await page.context().newPage();
  await other.goto('/robots.txt');
  await page.context().clearCookies(); // a login is taken up again as long as its cookies are there
  await other.evaluate(() => localStorage.removeItem('qm.session'));
  await expect(page.locator('.g3d')).toHaveCount(0);
});

test('an invite that arrives during a walk opens once the garden is left', async ({ page }) => {
  await page.goto('/');
  await enterPastHint(page);
  await page.evaluate(() => {
    location.hash = `invite=${'a'.repeat(22)}`;
  });
  await expect(page).toHaveURL('/');
  await expect(page.locator('#sheet')).toBeHidden();
  await page.keyboard.press('Escape');
  await expect(page.getByText('초대 링크가 만료됐거나 취소됐어요')).toBeVisible();
});
