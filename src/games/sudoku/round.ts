// The state of a sudoku round, and the edits that a player makes to the board.

import { isIntList, type PuzzleRound, type Saved } from '../../kits/puzzle/index.ts';
import { ALL, type Board, type Mask, PEERS } from './board.ts';
import type { Hint } from './hint.ts';
import type { SudokuData } from './make.ts';

/** A cell as it was before an edit. */
type Before = readonly [cell: number, digit: number, notes: Mask];
export type Tool = 'erase' | 'memo';

export interface State {
  readonly solution: Board;
  readonly given: readonly boolean[];
  grid: number[];
  notes: Mask[];
  /** The selected cell; -1 for none. */
  sel: number;
  /** Digits are entered as notes. */
  memo: boolean;
  /** One entry per edit, with the edited cell first. */
  readonly undo: (readonly Before[])[];

  // Animations, each with the `E.clock` of its start.
  /** The digit or tool button last used, by touch or key. */
  pressed: { readonly button: number | Tool; readonly at: number };
  /** The given digit that the player last tried to overwrite. */
  refused: { readonly cell: number; readonly at: number };
  /** The digit last written. */
  written: { readonly cell: number; readonly at: number };
  /** A light that spreads through the cells of completed rows, columns and boxes. */
  wave: { readonly cells: readonly number[]; readonly from: number; readonly at: number };
}
export type Round = State & PuzzleRound<Hint>;

export const start = ({ puzzle, solution }: SudokuData): State => ({
  solution,
  given: puzzle.map(Boolean),
  grid: [...puzzle],
  notes: puzzle.map(() => 0),
  sel: -1,
  memo: false,
  undo: [],
  pressed: { button: 0, at: -1 },
  refused: { cell: -1, at: -1 },
  written: { cell: -1, at: -1 },
  wave: { cells: [], from: 0, at: -1 },
});

/** A saved board fits when it holds the puzzle's digit in every given cell. */
export function restore(round: Round, { grid, notes }: Saved): boolean {
  if (!isIntList(grid, 81, 9) || round.given.some((given, i) => given && grid[i] !== round.solution[i])) return false;
  round.grid = grid;
  if (isIntList(notes, 81, ALL)) round.notes = notes;
  return true;
}

// ── edits ────────────────────────────────────────────────────────────────────────────────────────────────────────────

function remember(round: Round, cells: readonly number[]): void {
  const { grid, notes } = round;
  round.undo.push(cells.map((i) => [i, grid[i], notes[i]]));
  round.hint = null;
}

/** Toggles a digit, or in memo mode a note, in the selected cell. A new digit removes that note from its peers. */
export function enter(round: Round, d: number): void {
  const { sel, grid, notes } = round;
  const note = 1 << d;
  if (round.memo && !grid[sel]) {
    remember(round, [sel]);
    notes[sel] ^= note;
  } else if (grid[sel] === d) {
    remember(round, [sel]);
    grid[sel] = 0;
  } else {
    const noted = PEERS[sel].filter((i) => notes[i] & note);
    remember(round, [sel, ...noted]);
    grid[sel] = d;
    notes[sel] = 0;
    for (const i of noted) notes[i] &= ~note;
  }
}

/** Returns false when the selected cell holds nothing that the player entered. */
export function erase(round: Round): boolean {
  const { sel, given, grid, notes } = round;
  if (sel < 0 || given[sel] || !(grid[sel] || notes[sel])) return false;
  remember(round, [sel]);
  grid[sel] = notes[sel] = 0;
  return true;
}

export function undo(round: Round): boolean {
  const last = round.undo.pop();
  if (!last) return false;
  for (const [i, digit, notes] of last) {
    round.grid[i] = digit;
    round.notes[i] = notes;
  }
  round.hint = null;
  round.sel = last[0][0];
  return true;
}
