// Connect four, reversi, checkers and dots: two browsers play each to its end, and one drops out on the way.

import { expect, test } from '@playwright/test';
import { watchTexts } from './canvas.ts';
import { arrive, button, heading, isIn, matched, type Player } from './players.ts';
import { join } from './signup.ts';

/** Repeats the input until the server has confirmed move `n`: it is ignored while the last move is animated. */
const untilMove = (player: Player, n: number, input: () => Promise<unknown>) =>
  expect.poll(() => input().then(() => player.moves), { intervals: [150] }).toBe(n);

/** Steers the cursor to the top left corner of an 8 × 8 board, then to each square in turn, and presses it. */
async function pressSquares({ page }: Player, squares: readonly number[]): Promise<void> {
  const steer = async (by: number, back: string, forth: string) => {
    for (let i = 0; i < Math.abs(by); i++) await page.keyboard.press(`Arrow${by < 0 ? back : forth}`);
  };
  let at = 71;
  for (const [i, square] of [0, ...squares].entries()) {
    await steer((square >> 3) - (at >> 3), 'Up', 'Down');
    await steer((square % 8) - (at % 8), 'Left', 'Right');
    if (i) await page.keyboard.press('Enter');
    at = square;
  }
}

/** Games that the last mover wins. A move is a key, or the squares to press. */
const GAMES: readonly (readonly [game: string, moves: string, enter: (by: Player, move: string) => Promise<void>])[] = [
  ['connect4', '1 2 2 3 3 4 3 4 4 7 4', ({ page }, key) => page.keyboard.press(key)],
  ['reversi', '44 29 20 45 38 43 52 37 34', (player, cell) => pressSquares(player, [Number(cell)])],
  [
    'checkers',
    '42-33 17-26 44-37 21-28 51-42 8-17 60-51 17-24 46-39 28-60 42-35 60-28 58-51 24-60 40-33 26-58 39-30 23-37 62-53 60-46 56-49 58-40',
    (player, move) => {
      const squares = move.split('-').map(Number);
      return pressSquares(player, player.seat ? squares.map((square) => 63 - square) : squares); // white's board is turned
    },
  ],
];

for (const [game, line, enter] of GAMES) {
  test(`${game}: one loses the socket, the other the page, and the game is played out`, async ({ browser }) => {
    test.slow(game === 'checkers', 'its 22 moves take hundreds of key presses');
    const players = await matched(browser, game);
    const moves = line.split(' ');
    for (const [i, move] of moves.entries()) {
      const player = players[i % 2];
      if (i === 3) await player.drop();
      if (i === 6) await player.reload().then(() => isIn(player));
      await untilMove(player, i + 1, () => enter(player, move));
    }
    await heading(players[(moves.length - 1) % 2], '승리!');
    await heading(players[moves.length % 2], '패배');
  });
}

test('dots: two friends draw every line, and the result lists their boxes', async ({ browser }) => {
  const host = await arrive(browser, '/play/dots');
  await watchTexts(host.page, /차례/);
  await host.page.reload();
  await button(host, '온라인 2~4명').tap();
  await button(host, /^2명/).tap();
  await button(host, '공개방 만들기').tap();
  const code = (await host.page.getByText(/^#\d{4} · 1\/2명/).innerText()).slice(1, 5);
  const friend = await arrive(browser, `/play/dots#party=${code}`);
  await heading(friend, '방장이 시작하기를 기다려요');
  await button(host, '시작하기').tap();
  for (const player of [host, friend]) await isIn(player);

  // The board is 48 px narrower than the page, and ends 48 px above the status line.
  const [centre, status] = await host.page.evaluate(() => Object.values(seenTexts)[0]);
  const cell = (2 * centre - 48) / 5;
  for (let l = 0; l < 60; l++) {
    const [column, row] = l < 30 ? [(l % 5) + 0.5, Math.floor(l / 5)] : [l % 6, Math.floor(l / 6) - 4.5];
    const tap = ({ page }: Player) => page.touchscreen.tap(24 + column * cell, status - 48 - (5 - row) * cell);
    if (l === 20) await friend.drop(); // on the host's turn, so that the AI does not stand in
    await untilMove(host, l + 1, () => Promise.all([tap(host), tap(friend)])); // only the one to move is heard
  }
  // The first line of each row lets the other player take all of it.
  for (const { page } of [host, friend]) await expect(page.getByText(/^칸 \d+개$/)).toHaveText(['칸 15개', '칸 10개']);
});

test("connect4: the server's AI opens a ranked match and wins it", async ({ browser }) => {
  const me = await arrive(browser, '/');
  await join(me.page, '/play/connect4');
  await button(me, 'AI가 먼저').tap();
  await me.page.locator('[data-start]').tap();
  await expect.poll(() => me.moves).toBe(1);
  const result = me.page.getByRole('heading', { name: '패배' });
  const dropLeftmost = async () => {
    for (const key of '1234567') await me.page.keyboard.press(key);
    return result.isVisible();
  };
  await expect.poll(dropLeftmost, { intervals: [300], timeout: 90_000 }).toBe(true);
});
