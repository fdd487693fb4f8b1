import { expect, type Page, test } from '@playwright/test';
import jsQR from 'jsqr';
import { button, fillSignup, input, join, newcomer } from './signup.ts';
import { solve, watchNumbers } from './slide.ts';

/** Reads the QR code in the lower left corner of the card that the brag sheet shows. */
async function scanCard(page: Page): Promise<string> {
  const SIZE = 240;
  const pixels = await page.getByRole('img', { name: '결과 카드' }).evaluate(async (card: HTMLImageElement, size) => {
    await card.decode();
    const ctx = new OffscreenCanvas(size, size).getContext('2d');
    ctx?.drawImage(card, -40, -1080);
    return [...(ctx?.getImageData(0, 0, size, size).data ?? [])];
  }, SIZE);
  return jsQR(Uint8ClampedArray.from(pixels), SIZE, SIZE)?.data ?? '';
}

test("a friend scans a member's card, lands in the game, and signs up as the member's referral", async ({
  page,
  browser,
}) => {
  await watchNumbers(page);
  await join(page, '/play/slide');
  await button(page, '3×3').click();
  await button(page, '게임 시작').click();
  await solve(page);
  await button(page, '친구에게 도전장 보내기').click();
  const link = await scanCard(page);
  const [saved] = await Promise.all([page.waitForEvent('download'), button(page, '그림 저장').click()]);
  expect(saved.suggestedFilename()).toBe('morasol-slide.png');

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
