/*
 * Drives the home screen and its neighbours in a real browser: the daily reward, the list of games
 * with its search and filters, keyboard focus, scrolling and the change of day. Two means bend the
 * world around the page. Routes delay, abort or rewrite replies of the server, and Playwright's
 * clock moves the page's time while the server stays on its own. A route must be in place before
 * the request it is to catch, and a wait for a request or response must begin before the action
 * that causes it.
 */
import { expect, type Locator, type Page, test } from '@playwright/test';
import { kstDate, kstStart } from '../src/base/seed.ts';
import { DAY } from '../src/base/util.ts';
import { GAMES } from '../src/catalogue/index.ts';
import { makeAdmin } from './admin.ts';
import { button, grant, join, returnTo, tab } from './signup.ts';

test('a first visitor sees a game to play at once, and a tap opens it', async ({ page }) => {
  await page.goto('/');
  const game = page.getByRole('link', { name: /^시작/ }).first();
  await expect(game).toBeInViewport({ ratio: 1 });
  const name = await game.locator('b').innerText();
  await game.click();
  await expect(page.getByRole('dialog').getByRole('heading', { name })).toBeVisible();
  expect(new URL(page.url()).pathname).toMatch(/^\/play\//); // the app opened the game and did not follow the link
});

test('nothing moves when the server tells late of the reward of the day', async ({ page }) => {
  await page.emulateMedia({ reducedMotion: 'reduce' }); // the screen's entry animation would move the layout too
  await join(page);
  // Holds the account back for a second, so that the reloaded page first draws without it. The
  // place of the heading is measured in that gap, while the reward is still disabled, and compared
  // once the reply has enabled it.
  await page.route('/api/me', async (route) => {
    await new Promise((done) => setTimeout(done, 1000));
    await route.continue();
  });
  await page.reload();
  const games = page.getByRole('heading', { name: '모든 게임' });
  const reward = page.getByRole('button', { name: '오늘의 출석 보상' });
  await expect(reward).toBeDisabled();
  const place = await games.boundingBox();
  await expect(reward).toBeEnabled();
  expect(await games.boundingBox()).toEqual(place);

  // The first press fails on the network. It must say so and leave the reward there to be taken by
  // a second press.
  await page.route('/api/checkin', (route) => route.abort());
  await reward.click();
  await expect(page.locator('#toast')).toContainText('서버에 연결할 수 없어요');
  await page.unroute('/api/checkin');
  await expect(page.locator('#toast.show')).toHaveCount(0); // by then a press is no second tap
  await reward.click();
  await expect(page.getByText('1일째 출석! +20P')).toBeVisible();
  await page.reload();
  await expect(games).toBeVisible();
  await expect(reward).toBeHidden();
});

test('a double tap presses nothing that moves into the place of the pressed button', async ({ page }) => {
  await page.clock.install();
  await join(page);
  // Taps the same point twice and returns how many clicks reached the body. A result of 1 means
  // that the second tap, which fell on whatever had moved into the button's place, was swallowed
  // on the way.
  const pressTwice = async (button: Locator) => {
    await button.tap({ trial: true }); // scrolls to it
    // The box has to be read before the first tap, because the button is gone after it.
    const { x, y, width, height } = (await button.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
    // The handle keeps the array itself in the page, so the count read at the end includes the
    // clicks that were added later.
    const presses = await page.evaluateHandle(() => {
      const seen: Event[] = [];
      document.body.addEventListener('click', (e) => seen.push(e));
      return seen;
    });
    // So the second tap is immediate, however slow the machine is.
    await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 60_000);
    // Two rounds. Waiting for the button to vanish after the first tap makes sure that the second
    // one meets the new layout.
    for (const _ of 'ab') {
      await page.touchscreen.tap(x + width / 2, y + height / 2);
      await expect(button).toHaveCount(0);
    }
    // The page's timers stand still until here, and the steps that follow need them running.
    await page.clock.resume();
    return presses.evaluate((seen) => seen.length);
  };
  expect(await pressTwice(page.locator('[data-checkin]:enabled'))).toBe(1);
  await tab(page, 'profile').tap();
  await page.locator('[data-act="farm"]').tap();
  await page.getByRole('button', { name: '심기' }).first().tap();
  expect(await pressTwice(page.locator('[data-do="cancel"]'))).toBe(1);
});

test('after a start in a tunnel, the reward of the day can be taken as soon as the server answers', async ({
  page,
}) => {
  await join(page);
  await page.goto('about:blank'); // ends the first page's own requests
  let asked = 0;
  await page.route('/api/**', (route) => {
    // Adds 1 for the account's address and 0 for any other.
    asked += Number(route.request().url().endsWith('/api/me'));
    return route.abort();
  });
  await page.goto('/');
  await expect.poll(() => asked).toBe(2); // for the login, and for the mailbox
  await page.unroute('/api/**');
  // The requests were aborted by the route while the browser itself stayed online, so it would
  // send no such event of its own.
  await page.evaluate(() => dispatchEvent(new Event('online')));
  await expect(page.getByRole('button', { name: '오늘의 출석 보상' })).toBeEnabled({ timeout: 8000 });
  await expect(page.getByText(/지금 \d+명 접속 중/)).toBeVisible({ timeout: 2000 });
});

test('a chip stays under the thumb, however few games it finds', async ({ page }) => {
  await page.goto('/');
  const cards = page.getByRole('button', { name: /^카드 / });
  await expect(page.getByRole('link', { name: '숫자 터치' })).toBeAttached();
  // Scrolling comes before measuring. Otherwise the click might scroll the chip into view itself
  // and change its place.
  await cards.evaluate((chip) => chip.scrollIntoView());
  const { y } = (await cards.boundingBox()) ?? {};
  await cards.click();
  await expect(page.getByRole('link', { name: '숫자 터치' })).toBeHidden();
  expect((await cards.boundingBox())?.y).toBe(y);
});

test('a page left open overnight wakes up on the new day', async ({ page }) => {
  await page.clock.install();
  await page.goto('/');
  const day = page.getByText(/^오늘의 한판 #/);
  // Splitting "오늘의 한판 #12" at the sign gives "12" as the second part. It is still text, so it goes
  // through Number below to make 13 and not "121".
  const [, today] = (await day.innerText()).split('#');
  await page.clock.fastForward('24:00:00');
  await expect(day).toHaveText(`오늘의 한판 #${Number(today) + 1}`);

  const board = () => page.waitForResponse(/\/api\/board/);
  // Both start together, with the wait first, so that even a very quick response is not missed.
  await Promise.all([board(), tab(page, 'rank').click()]);
  const games = page.getByRole('navigation', { name: '게임' });
  // The new day makes the page ask for the board again, and the list of games must not jump back
  // to its start when that happens.
  await games.evaluate((list) => list.scrollTo({ left: 900, behavior: 'instant' }));
  await Promise.all([board(), page.clock.fastForward('24:00:00')]); // the week may be over
  expect(await games.evaluate((list) => list.scrollLeft)).toBe(900);
  await Promise.all([board(), returnTo(page)]);
});

test('after a night offline the reward of the new day is asked for', async ({ page, context }) => {
  await join(page);
  await page.clock.install();
  await page.goto('/');
  await expect(page.getByRole('button', { name: '오늘의 출석 보상' })).toBeEnabled();
  await context.setOffline(true);
  await page.clock.fastForward('24:00:00');
  // Waits until the page has noticed that it is offline, so that the request awaited below can
  // only come from the return of the network.
  await expect(page.getByText('오프라인으로 즐기는 중')).toBeVisible();
  const asked = page.waitForRequest('/api/me', { timeout: 10_000 });
  await context.setOffline(false);
  await asked;
});

/** Takes the reward of the day as a new member, in a page whose clock the test can set. Returns the button. */
async function takeReward(page: Page): Promise<Locator> {
  await join(page);
  await page.clock.install();
  await page.goto('/');
  const reward = page.getByRole('button', { name: '오늘의 출석 보상' });
  await reward.click();
  await expect(reward).toBeHidden();
  return reward;
}
/** Lets the server tell of the next day's reward. */
const startNewDay = (page: Page): Promise<unknown> =>
  page.route('/api/me', async (route) => {
    // Takes the real reply and changes only the reward in it. The server's own day has not
    // changed, so it would still call the reward taken. Day 2 follows from the one reward that
    // this member has had.
    const reply = await (await route.fetch()).json();
    await route.fulfill({ json: { ...reply, daily: { ...reply.daily, claimable: true, day: 2 } } });
  });

test('in the morning the reward of the new day can be taken as soon as the account has come', async ({ page }) => {
  const reward = await takeReward(page);
  await page.route('/api/presence', () => {}); // a line on which one reply takes long
  await startNewDay(page);
  // Setting the time moves the date but fires no timers, so it is the return to the page that has
  // to bring the new reward.
  await page.clock.setSystemTime(Date.now() + 24 * 3_600_000);
  await returnTo(page);
  await expect(reward).toBeEnabled({ timeout: 5000 });
});

test('a clock that is ahead does not hide the reward of the new day', async ({ page }) => {
  const reward = await takeReward(page);
  // The start of today in Korea plus one day is the coming midnight there, so the page believes in
  // tomorrow while the server does not.
  await page.clock.setSystemTime(kstStart(kstDate()) + DAY);
  const nextBeat = () => Promise.all([page.waitForResponse('/api/me'), page.clock.fastForward(30_000)]);
  await nextBeat(); // the server is still on yesterday
  await expect(reward).toBeHidden();
  await startNewDay(page);
  await nextBeat();
  await expect(reward).toBeEnabled();
});

test.describe('on a desk', () => {
  test.use({ viewport: { width: 1440, height: 900 }, isMobile: false, hasTouch: false });

  test('a game is found by its initials, also when home is drawn again meanwhile', async ({ page, context }) => {
    await page.goto('/');
    const find = page.getByRole('searchbox', { name: '게임 찾기' });
    // The locator is looked up afresh at each use, so it goes on working after the list has been
    // drawn again.
    const found = page
      .getByRole('list')
      .filter({ has: page.getByText('퍼즐·두뇌') })
      .getByRole('link');
    await expect(found).toHaveCount(GAMES.length);
    await page.getByRole('button', { name: /^카드 / }).click();
    await expect(found).toHaveCount(5);
    await page.keyboard.press('/');
    await page.keyboard.type('ㅅㅈ');
    // Going offline in the middle of the typing makes home draw itself again. The rest of the text
    // must still arrive in the same field, behind what was typed before.
    await context.setOffline(true);
    await expect(page.getByText('오프라인으로 즐기는 중')).toBeVisible();
    await page.keyboard.type(' ㅁㄱ');
    await expect(find).toHaveValue('ㅅㅈ ㅁㄱ');
    // The search and the chosen category apply together, and no card game has these initials.
    await expect(page.getByText('이 분류 · 방식에 맞는 게임이 없어요')).toBeVisible();
    await page.getByRole('button', { name: /^전체 \d/ }).click();
    // ㅅㅈ ㅁㄱ are the first consonants of 숫자 밀기, syllable by syllable.
    await expect(found).toHaveText([/숫자 밀기/]);
    // The narrow layout shows every game again, search or not. Back at the wide size the search
    // must still hold.
    await page.setViewportSize({ width: 800, height: 900 });
    await expect(found).toHaveCount(GAMES.length);
    await page.setViewportSize({ width: 1440, height: 900 });
    await expect(found).toHaveText([/숫자 밀기/]);
    await context.setOffline(false);
    await expect(page.getByText('오프라인으로 즐기는 중')).toBeHidden();
    await page.keyboard.press('/');
    await page.keyboard.press('Enter');
    await expect(page.getByRole('dialog').getByRole('heading', { name: '숫자 밀기' })).toBeVisible();
  });

  test('the keys scroll a screen before any click in it, and Tab goes on as before', async ({ page }) => {
    const pageDown = async (id: string) => {
      await page.keyboard.press('PageDown');
      await expect.poll(() => page.locator(`#screen-${id}`).evaluate((screen) => screen.scrollTop)).toBeGreaterThan(0);
    };
    await page.goto('/');
    await expect(page.locator('#homeGrid [data-game]')).toHaveCount(GAMES.length);
    await pageDown('home');
    await tab(page, 'profile').click();
    await expect(page.locator('#screen-profile.enter')).toBeVisible();
    await pageDown('profile');
    // The tab clicked last was the profile's, so Tab has to reach its neighbour. Had the scrolling
    // keys moved the starting point into the screen, the focus would land there instead.
    await page.keyboard.press('Tab');
    await expect(tab(page, 'settings')).toBeFocused();
  });

  test('the focus survives redraws, and the keys scroll a new sheet', async ({ page }) => {
    await join(page);
    await page.locator('[data-checkin]:enabled').press('Enter');
    await expect(page.locator('[data-checkin]')).toHaveCount(0);
    // The pressed button no longer exists. Without a new place for the focus, a keyboard user
    // would have to start again from the top of the page.
    await expect(page.locator('#screen-home :focus')).toBeVisible();
    await page.keyboard.press('Tab'); // otherwise the next Enter might count as a second one
    await button(page, '내 지갑').press('Enter');
    await expect(page.locator('#screen-shop')).toBeFocused();
    await tab(page, 'home').click();

    const card = page.locator('#homeGrid [data-game="flappy"]');
    await card.press('Enter');
    await page.locator('#sheet .btn.go').press('Enter');
    // One key press may come before the game listens, or may not end the run. So each round
    // presses again and gives the result three seconds to appear.
    await expect(async () => {
      await page.keyboard.press('ArrowUp');
      await expect(page.locator('#result')).toBeVisible({ timeout: 3000 });
    }).toPass();
    await expect(card).toContainText('최고');
    await page.locator('[data-r="home"]').press('Enter');
    // The card now shows a best score that it did not have before, and still has to get the focus
    // back.
    await expect(card).toBeFocused();

    await tab(page, 'rank').click();
    await button(page, '휴대폰 순위').press('Enter');
    await expect(page.locator('[data-dev="t"].active')).toBeFocused();

    await button(page, '보상 보기').press('Enter');
    await expect(page.locator('.pts-prizes')).toBeVisible();
    await page.keyboard.press('PageDown');
    await expect.poll(() => page.locator('#sheetBody').evaluate((body) => body.scrollTop)).toBeGreaterThan(0);
  });
});

test('a jump to the end of home gets there, also if its cards were dealt behind another tab', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await page.addInitScript(() =>
    new MutationObserver((_, watch) => {
      if (!document.querySelector('#homeGrid')) return;
      watch.disconnect();
      document.querySelector<HTMLElement>('.tab[data-tab="rank"]')?.click();
    }).observe(document, { childList: true, subtree: true }),
  );
  await page.goto('/?lang=en');
  await expect(page.locator('#homeGrid [data-game]')).toHaveCount(GAMES.length);
  await tab(page, 'home').tap();
  const missed = await page.locator('#screen-home').evaluate(async (home) => {
    home.scrollTop = home.scrollHeight;
    // Cards that come into view may change the height of the page after the jump. A few frames let
    // that happen before the distance still left to the end is measured.
    for (let frames = 0; frames < 5; frames++) await new Promise(requestAnimationFrame);
    return home.scrollHeight - home.clientHeight - home.scrollTop;
  });
  // The scroll position can be a fraction while the two heights are rounded, so a difference of
  // about a pixel still counts as the end.
  expect(missed).toBeLessThan(2);
});

test("a six-digit balance and an admin's live line fit the title bar of a small phone", async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  makeAdmin((await join(page)).email);
  await grant(page, 888_000);
  await page.reload();
  const bar = page.locator('.home .title-bar');
  // The 888,000 granted come on top of 500 that the new member already has. The s flag lets the
  // pattern run across line breaks between the two texts.
  await expect(bar).toContainText(/운영 현황.*888,500/s);
  // A ratio of 1 asks for the whole button, so one that is cut off at the edge by even a little
  // fails.
  for (const button of await bar.getByRole('button').all()) await expect(button).toBeInViewport({ ratio: 1 });
});
