import { int, otherSeat, type TurnState, turnRules } from '../../kits/turn/rules.ts';
import { runsOf } from '../../kits/turn/runs.ts';

// Discs drop to the lowest empty cell of a column, and four in a row win.

/** 42 cells, row by row from the top: 0 empty, else the colour of the disc, which is its seat + 1. */
export type C4Board = readonly number[];
export interface C4State extends TurnState {
  b: number[];
  /** The cell of the last disc; -1 before the first. */
  last: number;
}

export const C4_C = 7;
export const C4_R = 6;
export const C4_LINES = runsOf(C4_C, C4_R, 4);

/** For every cell, the other three cells of each line through it. */
const PARTNERS = Array.from({ length: C4_C * C4_R }, (_, cell) =>
  C4_LINES.filter((line) => line.includes(cell)).map((line) => line.filter((other) => other !== cell)),
);

/** The row in which a disc comes to rest; -1 if the column is full. */
export function c4Drop(b: C4Board, column: number): number {
  let row = C4_R - 1;
  while (row >= 0 && b[row * C4_C + column]) row--;
  return row;
}

/** True if a disc of `color` on this cell makes four in a row. The cell's own content is ignored. */
export const c4WinsAt = (b: C4Board, row: number, column: number, color: number): boolean =>
  PARTNERS[row * C4_C + column].some(
    (cells) => b[cells[0]] === color && b[cells[1]] === color && b[cells[2]] === color,
  );

/** The cells of the colour's first four in a row, if it has any. */
export const c4WinLine = (b: C4Board, color: number): number[] | null =>
  C4_LINES.find((line) => line.every((cell) => b[cell] === color))?.slice() ?? null;

export const connect4 = turnRules<C4State>({
  time: 30,
  init: () => ({ turn: 0, moves: 0, last: -1, over: null, b: Array(C4_C * C4_R).fill(0) }),
  play(state, seat, m) {
    const { b } = state;
    const column = int(m);
    const row = column >= 0 && column < C4_C ? c4Drop(b, column) : -1;
    if (row < 0) return false;
    const color = seat + 1;
    state.last = row * C4_C + column;
    b[state.last] = color;
    state.moves++;
    if (c4WinsAt(b, row, column, color)) state.over = { winner: seat, why: 'four', cells: c4WinLine(b, color) };
    else if (!b.includes(0)) state.over = { winner: null, why: 'full' };
    else state.turn = otherSeat(seat);
    return true;
  },
});
