/*
 * Plays through the shop in a browser against the running server, from a first purchase to lost,
 * late and doubled ones. Helpers open an item's sheet, press its buy button and wait until the
 * item is worn; the tests chain them and read the outcome from the toast, the balance and the
 * item's card. The expected balances are running sums, so a purchase added or moved in a test
 * shifts the amounts after it. Lost and late replies are staged by intercepting the shop's API,
 * double taps by freezing animations at a fixed moment.
 */
import { expect, type Page } from '@playwright/test';
import { test } from './contexts.ts';
import { button, grant, join, returnTo, secondDevice, tab } from './signup.ts';
import { solve, watchNumbers } from './slide.ts';

const card = (page: Page, id: string) => page.locator(`[data-item="${id}"]`);
const balance = (page: Page) => page.locator('#screen-shop [data-wallet]');
const brand = (page: Page) => page.evaluate(() => document.documentElement.style.getPropertyValue('--brand'));

async function openItem(page: Page, chip: string, id: string): Promise<void> {
  await page.locator('#shopTabs').getByText(chip, { exact: true }).click();
  await card(page, id).click();
}
const buy = (page: Page) => page.locator('[data-buy]').click();
/**
 * The disabled '착용 중' button shows that the purchase or change has gone through. Escape then
 * closes the sheet, so that the next item can be opened.
 */
async function closeWhenWorn(page: Page): Promise<void> {
  await expect(button(page, '착용 중')).toBeDisabled();
  await page.keyboard.press('Escape');
}

/** Starts a round of snake, and waits until the canvas shows the coral skin's body colour. */
async function expectCoralSnake(page: Page): Promise<void> {
  await page.goto('/play/snake?go=1');
  // A missing canvas gives undefined, which counts as not yet, and the check runs again. Each
  // pixel is read as one 32-bit number with red in the lowest byte, so only a fully opaque pixel
  // of exactly this colour matches.
  await page.waitForFunction(() => {
    const canvas = document.querySelector<HTMLCanvasElement>('#game.done canvas');
    const pixels = canvas?.getContext('2d')?.getImageData(0, 0, canvas.width, canvas.height).data;
    return pixels && new Uint32Array(pixels.buffer).includes(0xff5b8aff); // #FF8A5B as ABGR
  });
}

test('what a new member buys shows in the ranking, the colours and the game, also on a second device', async ({
  page,
  browser,
}) => {
  await watchNumbers(page);
  const me = await join(page);
  await tab(page, 'shop').click();
  await button(page, '보상 받기').click();
  await expect(page.getByText('내일 또 만나요!')).toBeVisible();
  await expect(balance(page)).toHaveText('520P');

  await openItem(page, '아바타', 'av_cat');
  // Listens before the press, so that a fast reply is not missed. It is awaited below, before the
  // reload could cut the upload off.
  const uploaded = page.waitForResponse('/api/profile');
  await buy(page);
  await closeWhenWorn(page);
  await uploaded;
  await openItem(page, '앱 테마', 'th_sunset');
  await buy(page);
  await expect(page.locator('#toast')).toContainText('포인트가 모자라요 (1,000P 필요)');

  // The grant goes straight into the database, so the page learns of it by the reload: 520 - 300
  // for the cat + 1,500 = 1,720.
  await grant(page, 1500);
  await page.reload();
  await tab(page, 'shop').click();
  await expect(balance(page)).toHaveText('1,720P');
  await openItem(page, '앱 테마', 'th_sunset');
  await buy(page);
  // The theme asks for a second press, which the cat and the skin do not. 1,720 - 1,000 - 500 for
  // the skin leaves 220.
  await button(page, '구매').click();
  await closeWhenWorn(page);
  expect(await brand(page)).toBe('#FF5A79');
  await openItem(page, '게임 스킨', 'sk_snake_coral');
  await buy(page);
  await closeWhenWorn(page);
  await expect(balance(page)).toHaveText('220P');
  await expectCoralSnake(page);

  await page.goto('/play/slide');
  await button(page, '3×3').click();
  await button(page, '게임 시작').click();
  await solve(page);
  await page.getByRole('button', { name: /3×3 랭킹 \d+위/ }).click();
  await expect(page.locator('#screen-rank ol .me .avatar.art')).toBeVisible();

  // The avatar follows the account. Themes and skins are owned everywhere, but chosen on each device.
  const second = await secondDevice(browser, me);
  await expect(second.locator('#screen-home .avatar.art')).toBeVisible();
  await tab(second, 'shop').click();
  for (const [chip, id] of [
    ['앱 테마', 'th_sunset'],
    ['게임 스킨', 'sk_snake_coral'],
  ]) {
    await openItem(second, chip, id);
    await button(second, '착용하기').click();
    await closeWhenWorn(second);
  }
  expect(await brand(second)).toBe('#FF5A79');
  await expectCoralSnake(second);
});

test('with reduced motion too, a new dialog is not answered by the second tap of a double one', async ({ page }) => {
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await page.goto('/');
  await tab(page, 'shop').click();
  await openItem(page, '아바타', 'av_cat');
  // Holds the dialog 150 ms into its entry, however slow the machine is.
  await page.addStyleTag({ content: '#dialog { animation-play-state: paused !important }' });
  // Without an account, the press opens a dialog instead of buying.
  await buy(page);
  const dialog = page.locator('#dialog');
  await expect(dialog).toBeVisible();
  await dialog.evaluate((el) => {
    for (const animation of el.getAnimations()) animation.currentTime = 150;
  });
  // `force` skips the wait for a button that is free to receive the tap, so the touch lands at its
  // position even if the dialog now covers it.
  await page.locator('[data-buy]').tap({ force: true });
  await expect(dialog).toBeVisible();
});

test('a purchase whose replies were lost shows after a sync, and the promised press charges nothing', async ({
  page,
}) => {
  await join(page);
  await tab(page, 'shop').click();
  // The server carries the request out, and only then does the page see a failed connection: the
  // purchase is made, its reply lost.
  await page.route('/api/shop/*', (route) => route.fetch().then(() => route.abort()));
  await openItem(page, '정원', 'gd_rock');
  await buy(page);
  await expect(page.locator('#toast')).toContainText('두 번 차감되지 않아요');
  await page.unrouteAll({ behavior: 'wait' });
  await returnTo(page);
  await expect(page.locator('#toast')).toHaveText('앞서 누른 구매가 이미 완료돼 있었어요 · 돌');
  await expect(page.locator('.item-box')).toContainText('보유 2개');
  await expect(card(page, 'gd_rock')).toContainText('보유 2');

  // The lost purchase took 40P of the 500P a new member has. This press is covered by it and
  // leaves 460P; the next is a purchase of its own, down to 420P.
  await buy(page);
  await expect(page.locator('#toast')).toHaveText('돌 구매 완료!');
  await expect(balance(page)).toHaveText('460P');
  await buy(page);
  await expect(balance(page)).toHaveText('420P');
});

test('with reduced motion too, a double tap buys one decoration', async ({ page }) => {
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await join(page);
  await tab(page, 'shop').click();
  await openItem(page, '정원', 'gd_rock');
  // A trial run waits until the button could be tapped, without tapping it. The pause added next
  // could otherwise freeze the box before its first tap.
  await page.locator('[data-buy]').tap({ trial: true });
  // Holds the redrawn box 150 ms after the purchase, however slow the machine is.
  await page.addStyleTag({ content: '.item-box > .item-acts { animation-play-state: paused !important }' });
  await page.locator('[data-buy]').tap();
  await expect(page.locator('.item-box')).toContainText('보유 2개');
  await page.locator('.item-acts').evaluate((el) => {
    for (const animation of el.getAnimations()) animation.currentTime = 150;
  });
  await page.route('/api/shop/buy', () => {}); // a second purchase would keep the button disabled
  await page.locator('[data-buy]').tap({ force: true });
  await expect(page.locator('[data-buy]')).toBeEnabled();
});

test.describe(() => {
  test("a late reply reaches the grid and the balance, but not the next item's sheet", async ({ page }) => {
    await join(page);
    await tab(page, 'shop').click();
    // Resolves when the purchase request arrives, with a function that lets it go on to the
    // server. Later requests to this address stay unanswered, as a promise settles once.
    const held = new Promise<() => Promise<void>>((hold) => {
      void page.route('/api/shop/buy', (route) => hold(() => route.continue()));
    });
    await openItem(page, '아바타', 'av_cat');
    await buy(page);
    await expect(page.locator('[data-buy]')).toBeDisabled();
    await page.keyboard.press('Escape');
    await card(page, 'av_dog').click();
    await (await held)();

    await expect(card(page, 'av_cat')).toContainText('착용 중');
    const sheet = page.getByRole('dialog', { name: '강아지' });
    await expect(sheet.getByRole('heading')).toHaveText('강아지');
    await expect(sheet.locator('[data-wallet]')).toHaveText('200P');
    // 500P - 300P for the cat leaves 200P, too little for the dog. Since a second request would
    // get no reply here, the toast has to come from the page's own balance.
    await buy(page); // was affordable when the sheet opened
    await expect(page.locator('#toast')).toContainText('포인트가 모자라요 (300P 필요) · 게임');
  });

  test('a guest follows a link to an item and is asked to sign up; 3D loads only for the doll', async ({ page }) => {
    const asked: string[] = [];
    page.on('request', (request) => asked.push(request.url()));
    await page.goto('/');
    await tab(page, 'shop').click();
    // Starts from another shelf, so that the link has to switch to the garden's.
    await button(page, '이펙트').click();
    const detail = { tab: 'shop', shopTab: 'garden', item: 'fm_4' };
    await page.evaluate((detail) => dispatchEvent(new CustomEvent('qm:go', { detail })), detail);
    await expect(page.getByRole('dialog', { name: '텃밭 4칸' })).toBeVisible();
    await expect(card(page, 'fm_4')).toBeAttached();
    await buy(page);
    await expect(page.getByRole('alertdialog', { name: '가입이 필요해요' })).toBeVisible();
    expect(asked.filter((url) => /shop\/buy|doll-view|miniature/.test(url))).toEqual([]);

    await button(page, '취소').click();
    await page.keyboard.press('Escape');
    await button(page, '캐릭터').click();
    await expect(page.getByRole('img', { name: /3D 캐릭터/ })).toBeVisible();
    expect(asked.some((url) => url.includes('doll-view'))).toBe(true);
  });
});
