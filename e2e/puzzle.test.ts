/*
 * Solves the puzzles of the day with real keys and taps, and checks that the server ranks the
 * result. The sudoku's solution is read from the page's cache. The other four are generated here
 * by the game's own code from the day's seed or index, so test and app have to agree on the date
 * in Korea. A walkthrough turns a solution into cells to tap, watchBacking notes where the board
 * was drawn, and tapAll turns cells into positions on the canvas.
 */
import { expect, type Page, test } from '@playwright/test';
import type { Box } from '../src/base/geometry.ts';
import { dayIndex, kstDate } from '../src/base/seed.ts';
import { generate as circuit } from '../src/games/circuit/make.ts';
import { turnsTo } from '../src/games/circuit/rules.ts';
import { generate as hashi } from '../src/games/hashi/make.ts';
import { generate as lightup } from '../src/games/lightup/make.ts';
import { dailyPicture } from '../src/games/nonogram/make.ts';
import { dailySeed } from '../src/kits/puzzle/seeds.ts';
import { button, join } from './signup.ts';

test('the day’s sudoku is solved once, and the server believes it', async ({ page }) => {
  await join(page, '/play/sudoku');
  await button(page, '어려움').click(); // slow to make, so both the page and the server use a worker
  await button(page, '게임 시작').click();
  // Waits until the page has stored the puzzle, as making it in a worker takes a while.
  const made = await page.waitForFunction(() => localStorage.getItem('qm.pzcache.sudoku.hard'));
  const { puzzle, solution } = JSON.parse((await made.jsonValue()) ?? '').puzzle;
  await page.locator('#game.done').waitFor();

  await page.keyboard.press('ArrowRight'); // the cursor starts in the middle
  for (let n = 0; n < 81; n++) {
    // The cursor starts on cell 40, and one step right makes it 41. The loop goes on to 80,
    // continues at 0 and ends on 40.
    const cell = (41 + n) % 81;
    if (!puzzle[cell]) await page.keyboard.press(String(solution[cell]));
    await page.keyboard.press('ArrowRight');
    // From the last column the step right goes back to the first: 44 leads to 36, and the step
    // down then to 45. After 80 it is 72 and then 0, as columns wrap too.
    if (cell % 9 === 8) await page.keyboard.press('ArrowDown'); // the cursor wraps within its row
  }
  await expect(page.getByRole('heading', { name: '완성!' })).toBeVisible();
  await expect(page.getByRole('button', { name: /어려움 랭킹 \d+위/ })).toBeVisible();
  await button(page, '다시 하기').click();
  // A second round of the same day's puzzle is practice and no longer counts.
  await expect(page.locator('#hudRight')).toHaveText('오늘의 문제 · 연습');
});

declare global {
  interface Window {
    /** The rounded rectangle last drawn behind a puzzle's board. */
    backing?: Box;
  }
}

/** The taps that solve today's easy puzzle, as cells of a square board with `side` cells a side. */
interface Walkthrough {
  readonly side: number;
  /**
   * Cells are numbered row by row from the top left. One that needs several taps is listed as many
   * times.
   */
  readonly taps: readonly number[];
  /** The width of the clues to the left of the board, in cells. */
  readonly clueWidth?: number;
}

const todays = (game: string) => [dailySeed(game, 'easy', kstDate()), 'easy'] as const;
/**
 * Lists each index as often as its count says: [2, 0, 1] becomes [0, 0, 2].
 */
const repeated = (counts: readonly number[]) => counts.flatMap((count, i) => Array<number>(count).fill(i));

const WALKTHROUGHS: Record<string, () => Walkthrough> = {
  nonogram() {
    const { w, sol, clues } = dailyPicture('easy', dayIndex(kstDate()));
    // Each number of the longest row clue takes 0.62 of a cell, so four numbers make the clues
    // 2.48 cells wide.
    return { side: w, taps: repeated(sol), clueWidth: 0.62 * Math.max(...clues.rows.map((clue) => clue.length)) };
  },
  lightup() {
    const { w, solution } = lightup(...todays('lightup'));
    return { side: w, taps: repeated(solution) };
  },
  hashi() {
    const { w, edges, islands, solution } = hashi(...todays('hashi'));
    // The solution counts bridges per edge, and a bridge takes a tap on both of its islands. An
    // edge with two bridges gives a, b, a, b.
    const ends = repeated(solution).flatMap((k) => [islands[edges[k].a], islands[edges[k].b]]);
    return { side: w, taps: ends.map(({ x, y }) => y * w + x) };
  },
  circuit() {
    const { w, masks, solution } = circuit(...todays('circuit'));
    return { side: w, taps: repeated(masks.map((m, i) => turnsTo(m, solution[i]))) };
  },
};

/**
 * Has to be called before the page loads, since an init script takes effect from the next
 * navigation on.
 */
const watchBacking = (page: Page) =>
  page.addInitScript(() => {
    const { prototype } = CanvasRenderingContext2D;
    const { roundRect } = prototype;
    prototype.roundRect = function (x, y, w, h, radius) {
      // Radius and height pick the board out from other rounded rectangles. A later drawing
      // overwrites the earlier one, so the last layout counts.
      if (radius === 14 && h > 200) window.backing = { x, y, w, h };
      roundRect.call(this, x, y, w, h, radius);
    };
  });

/** Counts cells from the bottom right corner, where every board lies 6 pixels inside its backing. */
async function tapAll(page: Page, { side, taps, clueWidth = 0 }: Walkthrough): Promise<void> {
  const { x, y, w, h } = (await (await page.waitForFunction(() => window.backing)).jsonValue()) as Box;
  // The 6 pixels on both sides come off first. With w = 332, ten cells and no clues, a cell is 32
  // pixels wide.
  const cell = (w - 12) / (side + clueWidth);
  // Distance from the right or bottom edge to the middle of a cell. In that example the last cell,
  // 9, is 22 pixels away and cell 0 is 310, so clues at the left or top do not shift the result.
  const fromEnd = (index: number) => 6 + (side - index - 0.5) * cell;
  for (const i of taps) {
    const position = { x: x + w - fromEnd(i % side), y: y + h - fromEnd(Math.floor(i / side)) };
    await page.locator('#game canvas').tap({ position });
  }
}

for (const [game, walkthrough] of Object.entries(WALKTHROUGHS)) {
  test(`a member who solves the day’s ${game} by touch is on its board`, async ({ page }) => {
    await watchBacking(page);
    const me = await join(page, `/play/${game}`);
    await button(page, '게임 시작').click();
    await page.locator('#game.done').waitFor();
    await tapAll(page, walkthrough());
    await page.getByRole('button', { name: /랭킹 \d+위/ }).click();
    await expect(page.locator('#screen-rank ol .me')).toContainText(me.nick);
  });
}
