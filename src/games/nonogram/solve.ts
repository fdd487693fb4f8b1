// Solves nonograms as a person does, one line at a time. A puzzle that can be finished that way has exactly one solution.

import { type Board, type Clue, type Clues, EMPTY, FILL, type Line, linesOf, UNKNOWN } from './rules.ts';

interface Placements {
  /** The number of ways to place the clue on the line; 0 when the line contradicts it. */
  readonly total: number;
  /** Per position, how many of those placements cover it. */
  readonly fill: readonly number[];
}

/** Counts the placements of a clue without listing them: each run's start is weighed by the ways before and after it. */
export function lineSolve(cells: Board, clue: Clue): Placements {
  const after = waysFrom(cells, clue);
  const fill = cells.map(() => 0);
  // Per position, the ways to place the earlier runs so that the next run may start there.
  let before = [1, ...fill];
  clue.forEach((length, j) => {
    const next = before.map(() => 0);
    for (let start = 0; start < cells.length; start++) {
      if (start > 0 && cells[start - 1] !== FILL) before[start] += before[start - 1];
      if (!fits(cells, start, length)) continue;
      const free = nextFree(cells, start, length);
      next[free] += before[start];
      for (let i = start; i < start + length; i++) fill[i] += before[start] * after[j + 1][free];
    }
    before = next;
  });
  return { total: after[0][0], fill };
}

function fits(cells: Board, start: number, length: number): boolean {
  const end = start + length;
  return end <= cells.length && cells[end] !== FILL && !cells.slice(start, end).includes(EMPTY);
}

const nextFree = (cells: Board, start: number, length: number): number => Math.min(cells.length, start + length + 1);

/** Entry [j][p] counts the ways to place the runs from j on at the positions from p on, covering every filled cell. */
function waysFrom(cells: Board, clue: Clue): number[][] {
  const n = cells.length;
  const ways = Array.from({ length: clue.length + 1 }, () => Array<number>(n + 1).fill(0));
  ways[clue.length][n] = 1;
  for (let j = clue.length; j >= 0; j--) {
    for (let p = n - 1; p >= 0; p--) {
      if (cells[p] !== FILL) ways[j][p] = ways[j][p + 1];
      if (j < clue.length && fits(cells, p, clue[j])) ways[j][p] += ways[j + 1][nextFree(cells, p, clue[j])];
    }
  }
  return ways;
}

/** What one line's clue decides about the line's unknown cells. */
export interface Deduction {
  readonly total: number;
  /** The board's cells that every placement fills, and those that none fills. */
  readonly fill: readonly number[];
  readonly empty: readonly number[];
}

/** Returns null for a line without unknown cells. */
export function deduce({ cells, clue }: Line, board: Board): Deduction | null {
  const states = cells.map((i) => board[i]);
  if (!states.includes(UNKNOWN)) return null;
  const { total, fill } = lineSolve(states, clue);
  const coveredBy = (count: number) => cells.filter((_, p) => states[p] === UNKNOWN && fill[p] === count);
  return { total, fill: coveredBy(total), empty: coveredBy(0) };
}

interface Outcome {
  readonly solved: boolean;
  /** A line contradicts its clue. */
  readonly broken?: true;
  readonly grid: Board;
}

/** Sweeps the rows and columns until no line decides another cell. */
export function solveLines(w: number, h: number, clues: Clues, start?: Board): Outcome {
  const grid = start ? [...start] : Array<number>(w * h).fill(UNKNOWN);
  const lines = linesOf(w, h, clues);
  for (let decided = true; decided; ) {
    decided = false;
    for (const line of lines) {
      const found = deduce(line, grid);
      if (!found) continue;
      if (!found.total) return { solved: false, broken: true, grid };
      for (const i of found.fill) grid[i] = FILL;
      for (const i of found.empty) grid[i] = EMPTY;
      decided ||= found.fill.length + found.empty.length > 0;
    }
  }
  return { solved: !grid.includes(UNKNOWN), grid };
}
