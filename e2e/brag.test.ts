import { expect, type Page } from '@playwright/test';
import jsQR from 'jsqr';
import { test } from './contexts.ts';
import { button, fillSignup, input, join, newcomer } from './signup.ts';

// Few pixels and no offline downloads: two rounds are drawn in software here.
test.use({ permissions: ['clipboard-read', 'clipboard-write'] });

const clipboard = (page: Page) => page.evaluate(() => navigator.clipboard.readText());

/** Reads the QR code in the lower left corner of the card that the brag sheet shows. */
async function scanCard(page: Page): Promise<string> {
  const SIZE = 240;
  // The pixels travel as one string. As an array of numbers they take seconds.
  const pixels = await page.getByRole('img', { name: '결과 카드' }).evaluate(async (card: HTMLImageElement, size) => {
    await card.decode();
    const ctx = new OffscreenCanvas(size, size).getContext('2d');
    ctx?.drawImage(card, -40, -1080);
    return ctx?.getImageData(0, 0, size, size).data.join() ?? '';
  }, SIZE);
  return jsQR(Uint8ClampedArray.from(pixels.split(','), Number), SIZE, SIZE)?.data ?? '';
}

async function openReferralSheet(page: Page): Promise<void> {
  await page.route('**/assets/miniature-*.js', (route) => route.abort()); // slow in software, and not needed
  await page.locator('.tab[data-tab="profile"]').click();
  await page.getByRole('button', { name: /친구 초대/ }).click();
}

test("a friend scans a member's card, lands in the game, and signs up as the member's referral", async ({
  page,
  browser,
}) => {
  await join(page, '/play/snake');
  await button(page, '게임 시작').click(); // left alone, the snake runs into the wall
  // Not awaited: on a busy machine the offer to go on may run out before the press, which also leads to the result.
  const giveUp = page.getByRole('button', { name: '그만하고 결과 보기' });
  giveUp.click().catch(() => {});
  await button(page, '친구에게 도전장 보내기').click();
  const link = await scanCard(page);
  const [saved] = await Promise.all([page.waitForEvent('download'), button(page, '그림 저장').click()]);
  expect(saved.suggestedFilename()).toBe('morasol-snake.png');
  await page.goto('about:blank');

  const invited = async () => (await page.request.get('/api/invite')).json();
  const friend = await (await browser.newContext()).newPage();
  await friend.goto(link);
  await expect(friend.locator('#game.done')).toBeVisible();
  await friend.goto('/auth.html?auth=signup');
  await expect(input(friend, '친구 초대 코드 (선택)')).toHaveValue((await invited()).code);
  const form = newcomer();
  await fillSignup(friend, form);
  await button(friend, '가입하기').click();
  await expect(friend.locator('#toast')).toContainText('친구 초대로 가입했어요!');
  expect((await invited()).list).toMatchObject([{ nick: form.nick, state: 'wait' }]);
});

test('a member copies the referral code, and a friend enters it by hand', async ({ page, browser }) => {
  const { nick } = await join(page);
  await openReferralSheet(page);
  await button(page, '복사').click();
  await expect(page.locator('#toast')).toHaveText('초대 코드를 복사했어요');
  const code = await clipboard(page);
  await button(page, '초대 링크 보내기').click(); // copies, as this browser has no share sheet
  await expect.poll(() => clipboard(page)).toBe(new URL(`/?r=${code}`, page.url()).href);

  const friend = await (await browser.newContext()).newPage();
  await join(friend);
  await openReferralSheet(friend);
  await input(friend, '초대 코드').fill(code.toLowerCase());
  await button(friend, '넣기').click();
  await expect(friend.getByRole('listitem').filter({ hasText: nick })).toContainText('0/10판 · 0/2일');
  await expect(button(friend, '넣기')).toBeHidden();
});
