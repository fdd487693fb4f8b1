// Connect four, reversi, checkers and dots: two browsers play each to its end, and one drops out on the way.

import { expect } from '@playwright/test';
import { playMoves, squareOn, tapBoard } from './board-moves.ts';
import { test } from './contexts.ts';
import { arrive, button, heading, isIn, matched, type Player } from './players.ts';
import { join } from './signup.ts';

const tapSquares = (player: Player, rim: number, squares: readonly number[]) =>
  tapBoard(player, (face) => squares.map((square) => squareOn(face, 8, rim, square)));

/** Short games that the last mover wins. A move is a key, or the squares to tap. */
const GAMES: readonly (readonly [game: string, moves: string, enter: (by: Player, move: string) => Promise<void>])[] = [
  ['connect4', '1 2 1 2 1 2 1', ({ page }, key) => page.keyboard.press(key)],
  ['reversi', '44 29 20 45 38 43 52 37 34', (player, cell) => tapSquares(player, 10, [Number(cell)])],
  [
    'checkers',
    '42-33 17-26 44-37 21-28 51-42 8-17 60-51 17-24 46-39 28-60 42-35 60-28 58-51 24-60 40-33 26-58 39-30 23-37 62-53 60-46 56-49 58-40',
    (player, move) => {
      const squares = move.split('-').map(Number);
      return tapSquares(player, 8, player.seat ? squares.map((square) => 63 - square) : squares); // white's board is turned
    },
  ],
];

for (const [game, line, enter] of GAMES) {
  test(`${game}: one loses the socket, the other the page, and the game is played out`, async ({ browser }) => {
    const players = await matched(browser, game);
    const moves = line.split(' ');
    await playMoves(players, moves.slice(0, 3), enter);
    await players[1].drop();
    await playMoves(players, moves.slice(3, 6), enter);
    await players[0].reload();
    await isIn(players[0]);
    await playMoves(players, moves.slice(6), enter);
    await heading(players[(moves.length - 1) % 2], '승리!');
    await heading(players[moves.length % 2], '패배');
  });
}

/** Taps the middle of a line: the 30 horizontal ones come first. The outer dots lie 17 px inside the board. */
const tapLine = (player: Player, l: number) =>
  tapBoard(player, ({ x, y, w }) => {
    const cell = (w - 34) / 5;
    const [column, row] = l < 30 ? [(l % 5) + 0.5, Math.floor(l / 5)] : [l % 6, Math.floor(l / 6) - 4.5];
    return [[x + 17 + column * cell, y + 17 + row * cell]];
  });

test('dots: two friends draw every line, and the result lists their boxes', async ({ browser }) => {
  const host = await arrive(browser, '/play/dots');
  await button(host, '온라인 2~4명').tap();
  await button(host, /^2명/).tap();
  await button(host, '공개방 만들기').tap();
  const code = (await host.page.getByText(/^#\d{4} · 1\/2명/).innerText()).slice(1, 5);
  const friend = await arrive(browser, `/play/dots#party=${code}`);
  await heading(friend, '방장이 시작하기를 기다려요');
  await button(host, '시작하기').tap();
  for (const player of [host, friend]) await isIn(player);

  const lines = [...Array(60).keys()];
  await playMoves([host, friend], lines.slice(0, 20), tapLine);
  await friend.drop(); // on the host's turn, so that the AI does not stand in
  await playMoves([host, friend], lines.slice(20), tapLine);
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
  await Promise.all([me.page.waitForRequest(/api\/mine/), button(me, '홈으로').tap()]); // the places have changed
});
