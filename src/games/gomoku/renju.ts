// The board, and the renju rule: black wins with exactly five, and may not make two open threes, two fours or an
// overline (six or more). A four is one stone short of five. A straight four can be completed at either end, and an open
// three is one allowed stone short of a straight four.

import type { Direction, Point } from '../../base/geometry.ts';

export const GM_N = 15;
export const CELLS = GM_N * GM_N;
export const CENTRE = (CELLS - 1) / 2;
export const EMPTY = 0;
export const BLACK = 1;
export const WHITE = 2;
export type Color = typeof BLACK | typeof WHITE;
/** Row by row: `EMPTY` or a colour. */
export type Stones = number[];

export const GM_BAN_NAME = { 33: '3-3', 44: '4-4', 6: '장목(6목 이상)' } as const;
type Ban = `${keyof typeof GM_BAN_NAME}`;

const GM_DIRS: readonly Direction[] = [
  [1, 0],
  [0, 1],
  [1, 1],
  [1, -1],
];
const OFF_BOARD = -1;
/** Whether a three is open depends on another point's ban, and so on. At this depth the point counts as allowed. */
const MAX_NESTING = 2;

export const otherColor = (color: Color): Color => (color === BLACK ? WHITE : BLACK);
export const xyOf = (cell: number): Point => [cell % GM_N, Math.floor(cell / GM_N)];
export const cellOf = ([x, y]: Point): number => y * GM_N + x;

/** The content of the cell `steps` away from `cell`. */
function along(b: Stones, cell: number, [dx, dy]: Direction, steps: number): number {
  const x = (cell % GM_N) + steps * dx;
  const y = Math.floor(cell / GM_N) + steps * dy;
  return x < 0 || x >= GM_N || y < 0 || y >= GM_N ? OFF_BOARD : b[y * GM_N + x];
}

/** The stones of a colour that follow `cell` without a gap, forwards (`sense` 1) or backwards (-1). */
function reach(b: Stones, cell: number, dir: Direction, sense: number, color: Color): number {
  let count = 0;
  while (along(b, cell, dir, sense * (count + 1)) === color) count++;
  return count;
}

const runLength = (b: Stones, cell: number, dir: Direction, color: Color): number =>
  1 + reach(b, cell, dir, 1, color) + reach(b, cell, dir, -1, color);

/** The winning run that a stone of `color` on (x, y) is part of: that stone, then those after it, then those before it. */
export function fiveAt(b: Stones, x: number, y: number, color: Color): Point[] | null {
  const cell = cellOf([x, y]);
  const wins = (length: number) => length === 5 || (length > 5 && color === WHITE);
  const dir = GM_DIRS.find((each) => wins(runLength(b, cell, each, color)));
  if (!dir) return null;
  const run: Point[] = [[x, y]];
  for (const sense of [1, -1]) {
    const count = reach(b, cell, dir, sense, color);
    for (let i = 1; i <= count; i++) run.push([x + sense * i * dir[0], y + sense * i * dir[1]]);
  }
  return run;
}

/**
 * Black's fours through `cell` along one line, each as a bit mask of its stones. A four is listed once for each point
 * that makes it exactly five, so a straight four is listed twice.
 */
function foursAt(b: Stones, cell: number, dir: Direction): number[] {
  const fours: number[] = [];
  for (let start = -4; start <= 0; start++) {
    let mask = 0;
    let [blacks, empties] = [0, 0];
    for (let steps = start; steps < start + 5; steps++) {
      const content = along(b, cell, dir, steps);
      if (content === EMPTY) empties++;
      if (content !== BLACK) continue;
      blacks++;
      mask |= 1 << (steps + 4);
    }
    if (blacks !== 4 || empties !== 1) continue;
    if (along(b, cell, dir, start - 1) !== BLACK && along(b, cell, dir, start + 5) !== BLACK) fours.push(mask);
  }
  return fours;
}

/** Runs `test` with a black stone on the empty cell. */
function withBlack<T>(b: Stones, cell: number, test: () => T): T {
  b[cell] = BLACK;
  try {
    return test();
  } finally {
    b[cell] = EMPTY;
  }
}

function isOpenThree(b: Stones, cell: number, dir: Direction, depth: number): boolean {
  for (let steps = -4; steps <= 4; steps++) {
    if (along(b, cell, dir, steps) !== EMPTY) continue;
    const added = cell + steps * cellOf(dir);
    const fours = withBlack(b, added, () => foursAt(b, cell, dir));
    const isStraight = fours.length > 1 && new Set(fours).size < fours.length;
    if (isStraight && (depth >= MAX_NESTING || !gmForbidden(b, added, depth + 1))) return true;
  }
  return false;
}

/** Why black may not play on a cell; the empty text if it may, or if the cell is taken. The board is left as it was. */
export function gmForbidden(b: Stones, cell: number, depth = 0): Ban | '' {
  if (b[cell] !== EMPTY) return '';
  return withBlack(b, cell, () => {
    const runs = GM_DIRS.map((dir) => runLength(b, cell, dir, BLACK));
    if (runs.includes(5)) return '';
    if (runs.some((length) => length > 5)) return '6';
    const fours = GM_DIRS.map((dir) => new Set(foursAt(b, cell, dir)).size);
    if (fours.reduce((sum, count) => sum + count) >= 2) return '44';
    const threes = GM_DIRS.filter((dir, i) => !fours[i] && isOpenThree(b, cell, dir, depth));
    return threes.length >= 2 ? '33' : '';
  });
}

export const isAllowed = (b: Stones, cell: number, color: Color): boolean =>
  b[cell] === EMPTY && (color === WHITE || !gmForbidden(b, cell));

/** The first cell on which a colour may play; -1 if there is none. */
export const firstAllowed = (b: Stones, color: Color): number => b.findIndex((_, cell) => isAllowed(b, cell, color));
