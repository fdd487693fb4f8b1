import { DIRS, type Direction } from '../../base/geometry.ts';
import { pick } from '../../base/util.ts';
import type { PerLevel } from '../../engine/levels.ts';

/** Cells per side, and the tile that earns a banner. */
export const LV: PerLevel<{ readonly n: number; readonly target: number }> = {
  easy: { n: 5, target: 4096 },
  normal: { n: 4, target: 2048 },
  hard: { n: 3, target: 256 },
};
const CHANCE_OF_TWO = 0.9;

/** Row by row from the top left: the value of each tile, 0 for an empty cell. */
export type Board = readonly number[];

/** The way of one tile in a move, with the value that it had before. Two tiles that merge end on the same cell. */
interface Travel {
  readonly value: number;
  readonly from: number;
  readonly to: number;
}
export interface Move {
  readonly board: Board;
  readonly travels: readonly Travel[];
  /** The cells of the tiles that merges made, and the sum of their values. */
  readonly merged: readonly number[];
  readonly gain: number;
}

/** The rows or the columns, each starting at the wall that the tiles move towards. */
function lanes(n: number, [dx, dy]: Direction): number[][] {
  const side = Array.from({ length: n }, (_, i) => i);
  const steps = dx + dy > 0 ? [...side].reverse() : side;
  return side.map((lane) => steps.map((step) => (dx ? lane * n + step : step * n + lane)));
}

/** Pushes all tiles to one side; a tile merges at most once. Returns null when nothing would change. */
export function slide(before: Board, direction: Direction): Move | null {
  const board = before.map(() => 0);
  const travels: Travel[] = [];
  const merged: number[] = [];
  for (const lane of lanes(Math.sqrt(before.length), direction)) {
    let filled = 0;
    for (const from of lane.filter((cell) => before[cell])) {
      const value = before[from];
      const ahead = lane[filled - 1];
      const merges = filled > 0 && board[ahead] === value && !merged.includes(ahead);
      const to = merges ? ahead : lane[filled++];
      if (merges) merged.push(to);
      board[to] += value;
      travels.push({ value, from, to });
    }
  }
  if (travels.every(({ from, to }) => from === to)) return null;
  return { board, travels, merged, gain: merged.reduce((sum, cell) => sum + board[cell], 0) };
}

export const canMove = (board: Board): boolean => Object.values(DIRS).some((direction) => slide(board, direction));

/** Puts a 2 or a 4 on a random empty cell. There is one after every move. */
export function spawn(before: Board): { board: Board; cell: number } {
  const cell = pick(before.flatMap((value, i) => (value ? [] : [i])));
  const board = [...before];
  board[cell] = Math.random() < CHANCE_OF_TWO ? 2 : 4;
  return { board, cell };
}
