// Backgammon, gomoku and hex between two browsers, and gomoku against the server's AI.

import { expect } from '@playwright/test';
import type { Point } from '../src/base/geometry.ts';
import type { GomokuMove } from '../src/games/gomoku/rules.ts';
import type { HexMove } from '../src/games/hex/core.ts';
import { playMoves, squareOn, tapBoard, untilMove } from './board-moves.ts';
import { test } from './contexts.ts';
import { arrive, button, heading, isIn, matched, type Player } from './players.ts';
import { join } from './signup.ts';

/**
 * Turns a move into taps by its type. A number is a single stone, whose point is tapped twice. A
 * string is a choice made with one tap under the board, 60 pixels left of the middle for 'swap'
 * and 60 right for the other. An array taps each point, and after each the middle below.
 */
const tapGomoku = (player: Player, move: GomokuMove) =>
  tapBoard(player, (face) => {
    const point = (cell: number) => squareOn(face, 15, 4, cell);
    const below = (aside: number): Point => [face.x + face.w / 2 + aside, face.y + face.h + 84];
    if (typeof move === 'number') return [point(move), point(move)];
    if (typeof move === 'string') return [below(move === 'swap' ? -60 : 60)];
    return move.flatMap((cell) => [point(cell), below(0)]);
  });

const HEX_SIDE = 7;
const tapHex = (player: Player, move: HexMove) =>
  tapBoard(player, ({ x, y, w, h }) => {
    if (move === 'swap') return [[x + 30, y + h - 40]];
    // On this slanted board a step to the right also goes down half a row. Cell 3 is row 0, column
    // 3, so the fractions are 1.1 / 8.2 = 0.13 and 4.1 / 8.2 = 0.5, and the tap lands at half the
    // width and (0.13 + 0.25) / 1.5 = 0.26 of the height.
    const [row, column] = [Math.floor(move / HEX_SIDE), move % HEX_SIDE].map((at) => (at + 1.1) / (HEX_SIDE + 1.2));
    const point: Point = [x + w * column, y + (h * (row + column / 2)) / 1.5];
    return [point, point];
  });

/** Enter chooses a checker that can move, and then its first destination. A turn has up to four steps. */
async function enterBackgammonTurn({ page }: Player): Promise<void> {
  // Four steps of two presses need eight, so nine cover the longest turn.
  for (let i = 0; i < 9; i++) await page.keyboard.press('Enter');
}

test('gomoku: two play the swap opening and on to the end, and one loses the page between', async ({ browser }) => {
  const players = await matched(browser, 'gomoku', /^3수 교환/);
  await playMoves<GomokuMove>(players, [112, 97, 113, 'swap', 0, [114, 111]], tapGomoku);
  await players[1].reload();
  await isIn(players[1]);
  // 114 is one of the two cells just offered. It completes 112 to 116, five in a row, for
  // players[1], who took over those stones with the swap.
  await playMoves(players, [114, 1, 115, 2, 116], tapGomoku);
  await heading(players[1], '승리!');
  await heading(players[0], '패배');
});

test('hex: two play on 7 × 7 to the end, and one loses the socket between', async ({ browser }) => {
  const players = await matched(browser, 'hex', /^7×7/);
  // The swap mirrors the stone from row 0, column 3 to row 3, column 0, which is cell 21. That is
  // why 3 can be played again below, and why 22 to 27 complete a full row for players[1].
  await playMoves<HexMove>(players, [3, 'swap', 0, 22], tapHex);
  await players[0].drop();
  await playMoves(players, [1, 23, 2, 24, 3, 25, 4, 26, 5, 27], tapHex);
  await heading(players[1], '승리! 두 변을 이었어요');
  await heading(players[0], '패배');
});

test("backgammon: two play with the server's dice, and go on after one has lost the page", async ({ browser }) => {
  const players = await matched(browser, 'backgammon');
  // The numbers only count the turns here, since enterBackgammonTurn takes no move and the dice
  // decide what is possible.
  await playMoves(players, [1], enterBackgammonTurn);
  await players[1].reload();
  await isIn(players[1]);
  await playMoves(players, [2, 3], enterBackgammonTurn);
});

test("gomoku: the server's AI opens a ranked match as black when asked to", async ({ browser }) => {
  const me = await arrive(browser, '/');
  await join(me.page, '/play/gomoku');
  await button(me, 'AI가 먼저').tap();
  await me.page.locator('[data-start]').tap();
  await isIn(me);
  await untilMove(me, 3, () => tapGomoku(me, 0));
  await expect(me.page.getByText('나(백) vs AI')).toBeVisible();
});
