import type { Page } from '@playwright/test';
import { watchTexts } from './canvas.ts';

// Plays sliding numbers on the small board as a person does: reads the numbers off the canvas and taps them.

const SOLVED = '123456780';
const SIDE = 3;

/** Call it before opening the page. */
export const watchNumbers = (page: Page): Promise<unknown> => watchTexts(page, /^[1-8]$/);

/** Solves the board of a round that has just begun. */
export async function solve(page: Page): Promise<void> {
  await page.getByText(/^0\.\d$/).waitFor(); // the clock runs
  const seen = await page.evaluate(() => seenTexts);
  const [xs, ys] = [0, 1].map((axis) => {
    const all = Object.values(seen).map((at) => at[axis]);
    const [first, last] = [Math.min(...all), Math.max(...all)];
    return (cell: number) => first + (cell * (last - first)) / (SIDE - 1);
  });
  const cells = Array.from({ length: SIDE * SIDE }, (_, i) => [xs(i % SIDE), ys(Math.floor(i / SIDE))] as const);
  const near = (a: readonly number[], b: readonly number[]) => Math.hypot(a[0] - b[0], a[1] - b[1]) < 20;
  const board = cells.map((cell) => Object.keys(seen).find((number) => near(seen[number], cell)) ?? '0').join('');
  for (const cell of path(board)) await page.touchscreen.tap(...cells[cell]);
}

/** Returns the shortest sequence of cells to tap, by breadth-first search. */
function path(board: string): number[] {
  const from = new Map<string, { before: string; tapped: number } | null>([[board, null]]);
  for (const state of from.keys()) {
    if (state === SOLVED) break;
    const blank = state.indexOf('0');
    for (const cell of beside(blank)) {
      const next = [...state];
      [next[blank], next[cell]] = [next[cell], next[blank]];
      const key = next.join('');
      if (!from.has(key)) from.set(key, { before: state, tapped: cell });
    }
  }
  const taps: number[] = [];
  for (let step = from.get(SOLVED); step; step = from.get(step.before)) taps.unshift(step.tapped);
  return taps;
}
const beside = (cell: number): number[] =>
  [cell - SIDE, cell + SIDE, ...(cell % SIDE ? [cell - 1] : []), ...(cell % SIDE < SIDE - 1 ? [cell + 1] : [])].filter(
    (to) => to >= 0 && to < SIDE * SIDE,
  );
