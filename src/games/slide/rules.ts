import { DIRS, type Direction } from '../../base/geometry.ts';
import { pick } from '../../base/util.ts';
import type { PerLevel } from '../../engine/levels.ts';

/** Row by row from the top left; 0 is the blank. Cell i is home to the number i + 1. */
export type Board = readonly number[];

/** Cells per side. */
export const SIZE: PerLevel<number> = { easy: 3, normal: 4, hard: 5 };

/** How many numbers are in their home cell. */
export const solvedCount = (board: Board): number => board.filter((v, i) => v === i + 1).length;
export const isSolved = (board: Board): boolean => solvedCount(board) === board.length - 1;

/** The cell one step away, or null outside the board. */
export function beside(cell: number, [dx, dy]: Direction, n: number): number | null {
  const [x, y] = [(cell % n) + dx, Math.floor(cell / n) + dy];
  return x >= 0 && x < n && y >= 0 && y < n ? y * n + x : null;
}

/** Walks the blank through a solved board, never straight back, until at most `n` numbers are left at home. */
export function scrambled(n: number): Board {
  const board = Array.from({ length: n * n }, (_, i) => (i + 1) % (n * n));
  let blank = board.length - 1;
  let before = -1;
  for (let steps = 0; steps < 40 * n * n || solvedCount(board) > n; steps++) {
    const around = Object.values(DIRS)
      .map((step) => beside(blank, step, n))
      .filter((cell) => cell !== null);
    const next = pick(around.filter((cell) => cell !== before));
    board[blank] = board[next];
    board[next] = 0;
    before = blank;
    blank = next;
  }
  return board;
}

/** The board after the number in `cell`, and all between it and the blank, slide by one; null when it cannot move. */
export function pushed(board: Board, cell: number, n: number): Board | null {
  const blank = board.indexOf(0);
  const sameRow = Math.floor(cell / n) === Math.floor(blank / n);
  const sameColumn = cell % n === blank % n;
  if (sameRow === sameColumn) return null; // neither, or both: the blank itself
  const step = (sameRow ? 1 : n) * Math.sign(cell - blank);
  const next = [...board];
  for (let at = blank; at !== cell; at += step) next[at] = next[at + step];
  next[cell] = 0;
  return next;
}
