import type { Rng } from '../../base/seed.ts';

export const APPLE = {
  cols: 10,
  rows: 16,
  /** What the digits in a rectangle must add up to. */
  sum: 10,
  /** Seconds of a round. */
  time: { easy: 180, normal: 120, hard: 90 },
  /** Seconds without any clear after which a hint is shown. */
  hintAt: 7,
  /** Seconds after which the practice ends by itself. */
  practiceMax: 20,
} as const;
const { cols: COLS, rows: ROWS, sum: TEN } = APPLE;

/** Row by row from the top left: the digit of each apple, 0 where none is left. */
export type Board = readonly number[];
export type Rect = readonly [top: number, left: number, bottom: number, right: number];

/** Takes exactly 160 draws per board, and repeats while the board has no move, so one seed gives everybody one board. */
export function freshBoard(rand: Rng): Board {
  const board = Array.from({ length: ROWS * COLS }, () => 1 + Math.floor(9 * rand()));
  return hasMove(board) ? board : freshBoard(rand);
}

/** The rectangle that has two cells at opposite corners. */
export function rectBetween(a: number, b: number): Rect {
  const rows = [Math.floor(a / COLS), Math.floor(b / COLS)];
  const columns = [a % COLS, b % COLS];
  return [Math.min(...rows), Math.min(...columns), Math.max(...rows), Math.max(...columns)];
}

/** The cells in a rectangle that still hold an apple. */
export function applesIn(board: Board, [top, left, bottom, right]: Rect): number[] {
  const cells: number[] = [];
  for (let row = top; row <= bottom; row++)
    for (let cell = row * COLS + left; cell <= row * COLS + right; cell++) if (board[cell]) cells.push(cell);
  return cells;
}
export const sumOf = (board: Board, cells: readonly number[]): number => cells.reduce((sum, i) => sum + board[i], 0);

export const hasMove = (board: Board): boolean => !tens(board).next().done;

/** The rectangle of ten with the fewest apples; of equal ones the first by top, left, bottom, right. */
export function findMove(board: Board): Rect | null {
  let best: Rect | null = null;
  let fewest = Number.POSITIVE_INFINITY;
  for (const rect of tens(board)) {
    const n = applesIn(board, rect).length;
    if (n < fewest) [best, fewest] = [rect, n];
  }
  return best;
}

/** Every rectangle whose digits add up to ten. */
export function* tens(board: Board): Generator<Rect> {
  const above = sumsAbove(board);
  for (let top = 0; top < ROWS; top++)
    for (let left = 0; left < COLS; left++)
      for (let bottom = top; bottom < ROWS; bottom++)
        for (let right = left, sum = 0; right < COLS && sum <= TEN; right++) {
          sum += above[bottom + 1][right] - above[top][right];
          if (sum === TEN) yield [top, left, bottom, right];
        }
}

/** Prefix sums: for each row and column, the sum of that column above that row. */
function sumsAbove(board: Board): number[][] {
  const sums = [new Array<number>(COLS).fill(0)];
  for (let row = 0; row < ROWS; row++) sums.push(sums[row].map((sum, column) => sum + board[row * COLS + column]));
  return sums;
}
