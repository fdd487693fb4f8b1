// The state of a light-up round, and the changes that a player makes to its marks.

import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { isIntList, type PuzzleRound, type Saved } from '../../kits/puzzle/index.ts';
import type { LightupHint } from './hint.ts';
import type { LightupData } from './make.ts';
import { BLANK, BULB, check, DOT, type LightupStatus, WHITE } from './rules.ts';

export interface State {
  readonly puzzle: LightupData;
  /** The player's mark on each cell. */
  cur: number[];
  status: LightupStatus;
  /** The pointer that is down on a white cell. */
  press: { readonly id: number; readonly cell: number } | null;
  readonly undo: (readonly [cell: number, before: number])[];
  /** The last change, from which the light and the wave of a solved board spread. `at` is its `E.clock`. */
  change: { readonly cell: number; readonly at: number; readonly litBefore: readonly number[] };
}
export type Round = State & PuzzleRound<LightupHint>;

export function start(puzzle: LightupData): State {
  const cur = puzzle.cells.map(() => BLANK);
  const status = check(puzzle, cur);
  return { puzzle, cur, status, press: null, undo: [], change: { cell: 0, at: -1, litBefore: status.lit } };
}

export function restore(round: Round, { cur }: Saved): boolean {
  const { puzzle } = round;
  if (!isIntList(cur, round.cur.length, DOT) || cur.some((mark, i) => mark && puzzle.cells[i] !== WHITE)) return false;
  patch(round, { cur, status: check(puzzle, cur) });
  return true;
}

function set(round: Round, cell: number, mark: number): void {
  const { puzzle, cur, status } = round;
  cur[cell] = mark;
  patch(round, { status: check(puzzle, cur), hint: null, change: { cell, at: E.clock, litBefore: status.lit } });
}

const NEXT_MARK = [BULB, DOT, BLANK];

/** Moves a cell's mark on from blank to bulb, to dot, and back to blank. */
export function cycle(round: Round, cell: number): void {
  const before = round.cur[cell];
  round.undo.push([cell, before]);
  set(round, cell, NEXT_MARK[before]);
}

export function undo(round: Round): boolean {
  const last = round.undo.pop();
  if (last) set(round, ...last);
  return Boolean(last);
}
