/*
 * Checks that a result reaches the server and counts once, whether it is sent at once, kept while
 * offline, or sent again after a lost reply. Most tests solve a 3×3 sliding board through play or
 * its single steps. The ledger's entries for play show how often the server has counted a game,
 * while the ranking and home screens show what the player sees of it.
 */
import { expect, type Page, test } from '@playwright/test';
import { dailyToday } from '../src/catalogue/daily.ts';
import { button, join, tab } from './signup.ts';
import { solve, watchNumbers } from './slide.ts';

// Runs before the first navigation of a test, ahead of any board that solve will have to read.
test.beforeEach(({ page }) => watchNumbers(page));

/**
 * Expects the sheet of the sliding game to be open, and returns when solve is through, not when
 * the record has been sent.
 */
async function play(page: Page): Promise<void> {
  await button(page, '3×3').click();
  await button(page, '게임 시작').click();
  await solve(page);
}
/** Points that the server has given for games. */
async function earned(page: Page): Promise<number[]> {
  const { list } = await (await page.request.get('/api/ledger')).json();
  // Other entries, such as the sign-up gift, are left out. One counted game gives [1]; the same
  // record counted twice would give [1, 1].
  return list.filter(({ why }: { why: string }) => why === 'play').map(({ delta }: { delta: number }) => delta);
}

test('a solved board is on the ranking before the player has looked up', async ({ page }) => {
  const me = await join(page, '/play/slide');
  await play(page);
  await expect(page.getByRole('heading', { name: '게임 종료' })).toBeVisible();
  await page.getByRole('button', { name: /이번 주 휴대폰 3×3 랭킹 \d+위/ }).click();
  await expect(page.getByText('내 순위 · 휴대폰')).toBeVisible();
  await expect(page.locator('#screen-rank ol .me')).toContainText(me.nick);
  await button(page, '지난주').click();
  await expect(page.getByText('지난주에는 순위에 오른 사람이 없어요')).toBeVisible();
  // The switch to last week must keep the chosen size.
  await expect(button(page, '3×3')).toHaveAttribute('aria-pressed', 'true');
  await tab(page, 'home').click();
  await page.getByRole('button', { name: /위 숫자 밀기 · 3×3/ }).click();
  await expect(page.locator('#screen-rank ol .me')).toContainText(me.nick); // this week's board again
  expect(await earned(page)).toEqual([1]);
});

test('a record made in a tunnel arrives by itself when the network is back', async ({ page, context }) => {
  await join(page, '/play/slide');
  await button(page, '3×3').click();
  const begun = page.waitForResponse('/api/play/start');
  await button(page, '게임 시작').click();
  // The start has to be answered by the server before the network goes, so that only the record
  // itself is held back.
  await begun;
  await context.setOffline(true);
  await solve(page);
  await expect(page.getByText('기록을 보내지 못했어요')).toBeVisible();
  await button(page, '홈으로').click();
  await expect(page.getByText(/보낼 기록 1개는 연결되면 보내요/)).toBeVisible();
  await tab(page, 'rank').click();
  await expect(page.getByText('화면을 불러오지 못했어요')).toBeVisible();
  await context.setOffline(false);
  // Nothing is pressed after the network returns: the record has to go out by itself, and the
  // ranking that failed to load has to recover too.
  await expect.poll(() => earned(page)).toEqual([1]);
  const place = page.locator('#screen-rank ol .me');
  await expect(place).toBeVisible();
  await tab(page, 'home').click();
  await expect(page.getByText(/보낼 기록/)).toBeHidden();

  await page.route('/api/board?*', (route) => route.abort());
  // Waiting for the failed request makes sure that the board is shown in spite of it, not before
  // it.
  await Promise.all([page.waitForEvent('requestfailed'), tab(page, 'rank').click()]);
  await expect(place, 'the board as last fetched').toBeVisible();
});

test("a daily challenge that ended in a tunnel counts at the app's next start", async ({ page }) => {
  await join(page);
  const { date, game } = dailyToday();
  await page.evaluate(
    ([day, id]) => {
      const unsent = { uid: JSON.parse(localStorage['qm.session']).uid, dur: 60 };
      // Plants a finished challenge for today whose unsent part names the member, as if the app
      // had closed before sending it.
      localStorage['qm.daily'] = JSON.stringify({ [day]: { game: id, score: 9, dv: 't', at: 0, unsent } });
    },
    [date, game],
  );
  await page.reload();
  await expect(page.locator('.hero')).toContainText(/내 기록 9점 · \d+명 중 \d+위/);
  // 30P more than the 500P of a new member.
  await expect(page.locator('#screen-home [data-wallet]')).toHaveText('530P');
});

test('a record whose reply got lost counts once, in whichever tab it is sent again', async ({ page, context }) => {
  await join(page, '/play/slide');
  // Set on the context, so it also covers tabs opened later, until it is removed.
  await context.route('/api/record', async (route) => {
    await route.fetch(); // the server gets the record
    await route.abort();
  });
  await play(page);
  await expect(page.getByText('기록을 보내지 못했어요')).toBeVisible();
  expect(await earned(page)).toEqual([1]);

  // Listens on the whole context, as either tab may be the one that sends the record again. It is
  // set up before the route goes, so an early retry is not missed.
  const again = context.waitForEvent('response', (response) => response.url().endsWith('/api/record'));
  await context.unroute('/api/record');
  const other = await context.newPage();
  await other.goto('/');
  expect((await again).status()).toBe(200);
  await expect
    .poll(() => other.evaluate(() => Object.entries(localStorage).find(([key]) => key.startsWith('qm.outbox'))?.[1]))
    .toBe('[]');
  // The server accepted the same record twice with success, but there is still a single entry for
  // it.
  expect(await earned(page)).toEqual([1]);
});
