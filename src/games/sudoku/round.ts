import type { PuzzleSession, Rect } from '../../kits/puzzle/index.ts';
import { ALL, type Board, type Mask, PEERS } from './board.ts';
import type { Hint } from './hint.ts';
import type { SudokuData } from './make.ts';

/** A cell as it was before an action. */
type Before = readonly [cell: number, digit: number, notes: Mask];

/** A hint stays lit on the board until the board changes. */
export interface Explained {
  readonly hint: Hint;
  readonly text: string;
  /** What is lit around the cell that it is about. */
  readonly area: readonly number[];
  /** Its words are shown. */
  open: boolean;
  /** Where they stand. */
  panel: Rect | null;
}

export interface Round {
  readonly session: PuzzleSession;
  /** The puzzle has arrived. */
  ready: boolean;
  over: boolean;
  /** Seconds on this puzzle, in earlier runs of the app too. */
  time: number;
  hints: number;
  /** Seconds since the progress was last kept. */
  unsaved: number;

  solution: Board;
  given: readonly boolean[];
  grid: number[];
  notes: Mask[];
  /** -1: none. */
  sel: number;
  memo: boolean;
  readonly undo: (readonly Before[])[];

  hint: Explained | null;

  // For the picture.
  /** The button last used, by touch or key. */
  used: { readonly button: number | Tool; readonly at: number };
  /** The given digit that was last to be overwritten. */
  refused: { readonly cell: number; readonly at: number };
  /** The digit last written. */
  written: { readonly cell: number; readonly at: number };
  /** A light that runs through cells which have become complete. */
  wave: { readonly cells: readonly number[]; readonly from: number; readonly at: number };
}
export type Tool = 'undo' | 'erase' | 'memo' | 'hint';

export const newRound = (session: PuzzleSession): Round => ({
  session,
  ready: false,
  over: false,
  time: 0,
  hints: 0,
  unsaved: 0,
  solution: [],
  given: [],
  grid: [],
  notes: [],
  sel: -1,
  memo: false,
  undo: [],
  hint: null,
  used: { button: 0, at: -1 },
  refused: { cell: -1, at: -1 },
  written: { cell: -1, at: -1 },
  wave: { cells: [], from: 0, at: -1 },
});

export function start(round: Round, { puzzle, solution }: SudokuData): void {
  Object.assign(round, { solution, given: puzzle.map(Boolean), grid: [...puzzle], notes: puzzle.map(() => 0) });
  round.ready = true;
}

export type Progress = Pick<Round, 'grid' | 'notes' | 'time' | 'hints'>;
const isList = (list: unknown, max: number): list is number[] =>
  Array.isArray(list) && list.length === 81 && list.every((n) => Number.isInteger(n) && n >= 0 && n <= max);
const isAmount = (n: unknown): n is number => Number.isFinite(n) && Number(n) >= 0;

/** Answers whether the kept progress is one of this puzzle. */
export function resume(round: Round, kept: Readonly<Record<string, unknown>> | null): boolean {
  if (!kept || !isList(kept.grid, 9) || !isAmount(kept.time) || !isAmount(kept.hints)) return false;
  const { grid, notes, time, hints } = kept;
  if (round.given.some((given, i) => given && grid[i] !== round.solution[i])) return false;
  Object.assign(round, { grid, time, hints } satisfies Partial<Round>);
  if (isList(notes, ALL)) round.notes = notes;
  return true;
}

// ── what a player does to the board ──────────────────────────────────────────────────────────────────────────────────

function remember(round: Round, cells: readonly number[]): void {
  const { undo, grid, notes } = round;
  undo.push(cells.map((i) => [i, grid[i], notes[i]]));
  round.hint = null;
}

/** Writes, notes or takes away a digit in the selected cell. */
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

/** False when there is nothing of the player's to take away. */
export function erase(round: Round): boolean {
  const { sel, given, grid, notes } = round;
  if (sel < 0 || given[sel] || !(grid[sel] || notes[sel])) return false;
  remember(round, [sel]);
  grid[sel] = notes[sel] = 0;
  return true;
}

/** False when there is nothing to take back. */
export function takeBack(round: Round): boolean {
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
