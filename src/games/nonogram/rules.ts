// The nonogram's board and clues. A clue lists the lengths of the runs of filled cells in one row or column.

/** The states of a cell. `EMPTY` is known to be blank, and shown as an X. */
export const UNKNOWN = 0;
export const FILL = 1;
export const EMPTY = 2;

/** Cell states, row by row. A solution holds only 1 and 0. */
export type Board = readonly number[];
export type Clue = readonly number[];
export interface Clues {
  readonly rows: readonly Clue[];
  readonly cols: readonly Clue[];
}

/** A row ("r") or a column ("c"), with its index `k`. */
export interface Line {
  readonly t: 'r' | 'c';
  readonly k: number;
  readonly clue: Clue;
  readonly cells: readonly number[];
}

export function clueOf(line: Board): number[] {
  const runs: number[] = [];
  line.forEach((cell, i) => {
    if (cell !== FILL) return;
    if (line[i - 1] === FILL) runs[runs.length - 1]++;
    else runs.push(1);
  });
  return runs;
}

const rowCells = (w: number, y: number): number[] => Array.from({ length: w }, (_, x) => y * w + x);
const columnCells = (w: number, h: number, x: number): number[] => Array.from({ length: h }, (_, y) => y * w + x);

export function cluesOf(sol: Board, w: number, h: number): Clues {
  const clueAt = (cells: readonly number[]) => clueOf(cells.map((i) => sol[i]));
  return {
    rows: Array.from({ length: h }, (_, y) => clueAt(rowCells(w, y))),
    cols: Array.from({ length: w }, (_, x) => clueAt(columnCells(w, h, x))),
  };
}

/** The rows from the top, then the columns from the left. */
export const linesOf = (w: number, h: number, { rows, cols }: Clues): Line[] => [
  ...rows.map((clue, k): Line => ({ t: 'r', k, clue, cells: rowCells(w, k) })),
  ...cols.map((clue, k): Line => ({ t: 'c', k, clue, cells: columnCells(w, h, k) })),
];

/** Whether the filled cells of a line match its clue. */
export function lineOk({ clue, cells }: Line, board: Board): boolean {
  const runs = clueOf(cells.map((i) => board[i]));
  return runs.length === clue.length && runs.every((run, j) => run === clue[j]);
}
