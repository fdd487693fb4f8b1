// Backgammon, gomoku and hex between two browsers. They have no keys, so the tests tap the moves that the AI suggests.

import { expect, type Page, test } from '@playwright/test';
import type { Box, Point } from '../src/base/geometry.ts';
import { aiMove } from '../src/catalogue/tables/ai.ts';
import type { TurnState } from '../src/catalogue/tables/turn.ts';
import type { BgMove, Step } from '../src/games/backgammon/rules.ts';
import type { GomokuMove } from '../src/games/gomoku/rules.ts';
import type { HexMove } from '../src/games/hex/core.ts';
import { arrive, button, heading, isIn, matched, type Player } from './players.ts';
import { join } from './signup.ts';

/** The taps that make a move, given the box of the board's face. */
type Taps<M> = (move: M, face: Box) => Point[];

/** Finds the board's face: the largest sprite of a frame, less its shadow and its front edge. */
const boardFace = (page: Page): Promise<Box> =>
  page.evaluate(async () => {
    const context = CanvasRenderingContext2D.prototype;
    const { drawImage } = context;
    let face = { x: 0, y: 0, w: 0, h: 0 };
    context.drawImage = function (this: CanvasRenderingContext2D, ...args: unknown[]) {
      const [, x, y, w, h] = args as number[];
      if (x !== 0 && w - 56 > face.w) face = { x: x + 28, y: y + 28, w: w - 56, h: h - 65 };
      Reflect.apply(drawImage, this, args);
    };
    while (!face.w) await new Promise(requestAnimationFrame);
    context.drawImage = drawImage;
    return face;
  });

const gomokuTaps: Taps<GomokuMove> = (move, { x, y, w, h }) => {
  const cell = (w - 8) / 15;
  const point = (i: number): Point => [x + 4 + ((i % 15) + 0.5) * cell, y + 4 + (Math.floor(i / 15) + 0.5) * cell];
  const below = (aside: number): Point => [x + w / 2 + aside, y + h + 84];
  if (typeof move === 'number') return [point(move), point(move)];
  if (typeof move === 'string') return [below(move === 'swap' ? -60 : 60)];
  return move.flatMap((i) => [point(i), below(0)]);
};

const hexTaps =
  (n: number): Taps<HexMove> =>
  (move, { x, y, w, h }) => {
    if (move === 'swap') return [[x + 30, y + h - 40]];
    const [row, column] = [Math.floor(move / n), move % n].map((at) => (at + 1.1) / (n + 1.2));
    const point: Point = [x + w * column, y + (h * (row + column / 2)) / 1.5];
    return [point, point];
  };

/** Starts with undo, in case an earlier try has got halfway. */
const backgammonTaps: Taps<BgMove> = ({ seq }, { x, y, w, h }) => {
  const at = (place: Step['from'] | Step['to']): Point => {
    const across = (column: number) => x + 8 + ((column + 0.5) * (w - 16)) / 14;
    if (typeof place === 'string') return [across(place === 'bar' ? 6 : 13), y + h / 2];
    const nth = place < 12 ? 11 - place : place - 12;
    return [across(nth < 6 ? nth : nth + 1), y + h * (place < 12 ? 0.75 : 0.25)];
  };
  return [[x + w / 2, y + h + 123], ...seq.flatMap(({ from, to }) => [at(from), at(to)])];
};

/**
 * Plays until the game ends or has `limit` moves; uneven levels keep it short. A move is tapped again until the server
 * confirms it.
 */
async function play<M>(players: Player[], game: string, taps: Taps<M>, limit = Number.POSITIVE_INFINITY) {
  const latest = () => players[0].st as TurnState;
  for (let st = latest(); !st.over && st.moves < limit; st = latest()) {
    const { page } = players.find(({ seat }) => seat === st.turn) ?? {};
    const points = page ? taps(aiMove(game, st, st.turn ? 'easy' : 'hard') as M, await boardFace(page)) : [];
    await expect(async () => {
      if (latest().moves === st.moves) for (const point of points) await page?.touchscreen.tap(...point);
      expect(latest().moves).toBeGreaterThan(st.moves);
    }).toPass({ intervals: [300], timeout: 30_000 });
  }
}

async function expectResults(players: Player[]): Promise<void> {
  for (const player of players) {
    const { seat, st } = player;
    const { winner } = (st as TurnState).over ?? {};
    const name = winner === null ? '무승부' : winner === seat ? /^승리!/ : '패배';
    await heading(player, name);
  }
}

test('gomoku: two play the swap opening and on to the end, and one loses the page between', async ({ browser }) => {
  const players = await matched(browser, 'gomoku', /^3수 교환/);
  await play(players, 'gomoku', gomokuTaps, 6);
  expect(players[0].st).toMatchObject({ phase: 'pick' });
  await players[1].reload();
  await isIn(players[1]);
  await play(players, 'gomoku', gomokuTaps);
  await expectResults(players);
});

test('hex: two play on 7 × 7 to the end, and one loses the socket between', async ({ browser }) => {
  const players = await matched(browser, 'hex', /^7×7/);
  await play(players, 'hex', hexTaps(7), 4);
  await players[0].drop();
  await play(players, 'hex', hexTaps(7));
  await expectResults(players);
});

test("backgammon: two play with the server's dice, and go on after one has lost the page", async ({ browser }) => {
  const players = await matched(browser, 'backgammon');
  await play(players, 'backgammon', backgammonTaps, 2);
  await players[1].reload();
  await isIn(players[1]);
  await play(players, 'backgammon', backgammonTaps, 4);
});

test("gomoku: the server's AI opens a ranked match as black when asked to", async ({ browser }) => {
  const me = await arrive(browser, '/');
  await join(me.page, '/play/gomoku');
  await button(me, 'AI가 먼저').tap();
  await me.page.locator('[data-start]').tap();
  await isIn(me);
  await play([me], 'gomoku', gomokuTaps, 3);
  await expect(me.page.getByText('나(백) vs AI')).toBeVisible();
});
