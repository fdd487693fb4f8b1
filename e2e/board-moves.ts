// Makes moves on the wooden boards of the turn games.

import { expect, type Page } from '@playwright/test';
import type { Box, Point } from '../src/base/geometry.ts';
import type { Player } from './players.ts';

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

/** Repeats the input until the server has confirmed move `n`: it is ignored while the last move is animated. */
export const untilMove = (player: Player, n: number, input: () => Promise<unknown>) =>
  expect(async () => {
    if (player.moves < n) await input();
    await expect.poll(() => player.moves, { intervals: [25], timeout: 400 }).toBeGreaterThanOrEqual(n);
  }).toPass({ intervals: [0], timeout: 30_000 });

/** Taps the points that `find` gives for the box of the board's face. */
export async function tapBoard({ page }: Player, find: (face: Box) => readonly Point[]): Promise<void> {
  for (const point of find(await boardFace(page))) await page.touchscreen.tap(...point);
}

/** The centre of a square on a board of `n` × `n` squares within a frame of `rim` pixels. */
export function squareOn({ x, y, w }: Box, n: number, rim: number, square: number): Point {
  const cell = (w - 2 * rim) / n;
  return [x + rim + ((square % n) + 0.5) * cell, y + rim + (Math.floor(square / n) + 0.5) * cell];
}

/** Makes the moves in order, each by the player whose turn it is. */
export async function playMoves<M>(
  players: Player[],
  moves: readonly M[],
  enter: (by: Player, move: M) => Promise<void>,
) {
  for (const move of moves) {
    await expect.poll(() => new Set(players.map((player) => player.moves)).size, { intervals: [25] }).toBe(1);
    const { turn } = players[0].st as { turn: number };
    await untilMove(players[turn], players[turn].moves + 1, () => enter(players[turn], move));
  }
}
