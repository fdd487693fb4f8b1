// The geometry of the sudoku board, and digit sets as bit masks.

/** Row by row from the top left: 1 to 9, or 0 for an empty cell. */
export type Board = readonly number[];

export const rowOf = (i: number): number => Math.floor(i / 9);
export const colOf = (i: number): number => i % 9;
/** Boxes are numbered like cells: from the top left, row by row. */
export const boxOf = (i: number): number => 3 * Math.floor(rowOf(i) / 3) + Math.floor(colOf(i) / 3);

const NINE = [0, 1, 2, 3, 4, 5, 6, 7, 8];
export const CELLS: readonly number[] = Array.from({ length: 81 }, (_, i) => i);
/** Each row, column and box must hold every digit once: rows are the units 0 to 8, columns 9 to 17, boxes 18 to 26. */
export const UNITS: readonly (readonly number[])[] = [rowOf, colOf, boxOf].flatMap((groupOf) =>
  NINE.map((n) => CELLS.filter((i) => groupOf(i) === n)),
);
/** The cells of a unit that are not in `cells`. */
export const others = (unit: number, cells: readonly number[]): number[] =>
  UNITS[unit].filter((i) => !cells.includes(i));
/** The three units of each cell: its row, column and box. */
export const UNITS_OF = CELLS.map((i) => [rowOf(i), 9 + colOf(i), 18 + boxOf(i)] as const);
/** The 20 cells that may not repeat a cell's digit. */
export const PEERS: readonly (readonly number[])[] = CELLS.map((i) => [
  ...new Set(UNITS_OF[i].flatMap((unit) => UNITS[unit]).filter((other) => other !== i)),
]);

/** A set of digits: bit d stands for the digit d. */
export type Mask = number;
export const ALL: Mask = 0x3fe;
const DIGITS = [1, 2, 3, 4, 5, 6, 7, 8, 9];
const LISTS: readonly (readonly number[])[] = Array.from({ length: ALL + 1 }, (_, mask) =>
  DIGITS.filter((d) => mask & (1 << d)),
);
export const digitsOf = (mask: Mask): readonly number[] => LISTS[mask];

/** The digits in a unit. Bit 0 is set when the unit has an empty cell. */
export const heldIn = (unit: number, g: Board): Mask => UNITS[unit].reduce((held, i) => held | (1 << g[i]), 0);

/** The candidates of a cell are the digits that none of its peers holds. A filled cell has none. */
export const candidates = (g: Board): Mask[] =>
  CELLS.map((i) => (g[i] ? 0 : ALL & ~PEERS[i].reduce((seen, other) => seen | (1 << g[other]), 0)));

export const conflicts = (g: Board): Set<number> =>
  new Set(CELLS.filter((i) => g[i] && PEERS[i].some((other) => g[other] === g[i])));

export const isSolved = (g: Board): boolean => g.every((d) => d > 0) && !conflicts(g).size;
