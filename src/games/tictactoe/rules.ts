import { int, otherSeat, type TurnState, turnRules } from '../../kits/turn/rules.ts';

// Each side keeps its three newest marks: a fourth takes the oldest off the board. Cells run from 0 to 8, row by row.

/** Oldest first. */
export type Marks = readonly number[];
export interface TttState extends TurnState {
  q: [seat0: Marks, seat1: Marks];
  last: number;
}

export const TTT_MAX = 3;
/** Marks never fill the board, so the number of moves is what ends an endless game. */
export const TTT_CAP = 60;
export const TTT_LINES: readonly Marks[] = [
  [0, 1, 2],
  [3, 4, 5],
  [6, 7, 8],
  [0, 3, 6],
  [1, 4, 7],
  [2, 5, 8],
  [0, 4, 8],
  [2, 4, 6],
];

export const tttLine = (q: Marks): Marks | null =>
  q.length < 3 ? null : (TTT_LINES.find((line) => line.every((cell) => q.includes(cell))) ?? null);

export const tttPlaced = (q: Marks, cell: number): Marks => [...q, cell].slice(-TTT_MAX);

export const tttEmpties = (a: Marks, b: Marks): number[] =>
  [0, 1, 2, 3, 4, 5, 6, 7, 8].filter((cell) => !a.includes(cell) && !b.includes(cell));

export const tictactoe = turnRules<TttState>({
  time: 30,
  init: () => ({ turn: 0, moves: 0, last: -1, over: null, q: [[], []] }),
  play(state, seat, m) {
    const cell = int(m);
    // A player's own oldest mark still holds its cell, though this move would take it away.
    if (!tttEmpties(...state.q).includes(cell)) return false;
    state.q[seat] = tttPlaced(state.q[seat], cell);
    state.moves++;
    state.last = cell;
    if (tttLine(state.q[seat])) state.over = { winner: seat, why: 'line' };
    else if (state.moves >= TTT_CAP) state.over = { winner: null, why: 'moves' };
    else state.turn = otherSeat(seat);
    return true;
  },
});
