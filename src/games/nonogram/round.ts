// The state of a nonogram round, and the strokes that change its board.

import { E } from '../../engine/e.ts';
import type { PuzzleRound } from '../../kits/puzzle/index.ts';
import type { NonogramHint } from './hint.ts';
import type { NonogramData } from './make.ts';
import { EMPTY, FILL, type Line, linesOf, UNKNOWN } from './rules.ts';

/** What a stroke draws: fills or X marks. */
type Mode = typeof FILL | typeof EMPTY;

/** The cells that a stroke changed, each with its state before. */
type Changes = Map<number, number>;

interface Stroke {
  readonly id: number;
  readonly start: number;
  /** Fixed by the first move onto another cell. */
  axis: 'row' | 'column' | null;
  /** The stroke changes only cells that hold `from`, so a fill never becomes an X, nor an X a fill. */
  readonly from: number;
  readonly to: number;
  readonly rec: Changes;
}

export interface State extends NonogramData {
  readonly lines: readonly Line[];
  /** The player's board. */
  g: number[];
  mode: Mode;
  drag: Stroke | null;
  readonly undo: Changes[];

  // Animations, each with the `E.clock` of its start.
  readonly paintedAt: number[];
  switchedAt: number;
  solvedAt: number;
}
export type Round = State & PuzzleRound<NonogramHint>;

export const start = (puzzle: NonogramData): State => ({
  ...puzzle,
  lines: linesOf(puzzle.w, puzzle.h, puzzle.clues),
  g: puzzle.sol.map(() => UNKNOWN),
  mode: FILL,
  drag: null,
  undo: [],
  paintedAt: puzzle.sol.map(() => -1),
  switchedAt: -1,
  solvedAt: -1,
});

export const otherMode = (mode: Mode): Mode => (mode === FILL ? EMPTY : FILL);

/** A stroke that starts on a cell of its own mode erases. */
export function beginStroke(round: Round, id: number, cell: number, mode: Mode): void {
  const [from, to] = round.g[cell] === mode ? [mode, UNKNOWN] : [UNKNOWN, mode];
  round.drag = { id, start: cell, axis: null, from, to, rec: new Map() };
  paint(round, round.drag, [cell]);
}

/** Paints from the stroke's start to `cell`, projected onto the stroke's axis. */
export function extendStroke(round: Round, stroke: Stroke, cell: number): void {
  if (cell === stroke.start) return;
  const { w } = round;
  const dx = (cell % w) - (stroke.start % w);
  const dy = Math.floor(cell / w) - Math.floor(stroke.start / w);
  stroke.axis ??= Math.abs(dx) >= Math.abs(dy) ? 'row' : 'column';
  const [distance, stride] = stroke.axis === 'row' ? [dx, 1] : [dy, w];
  const cells = Array.from(
    { length: Math.abs(distance) },
    (_, n) => stroke.start + (n + 1) * Math.sign(distance) * stride,
  );
  paint(round, stroke, cells);
}

function paint(round: Round, { from, to, rec }: Stroke, cells: readonly number[]): void {
  const changed = cells.filter((cell) => round.g[cell] === from);
  if (!changed.length) return;
  for (const cell of changed) {
    rec.set(cell, from);
    round.g[cell] = to;
    round.paintedAt[cell] = E.clock;
  }
  round.hint = null;
  E.sfx.tap();
  E.haptic('light');
}

export function endStroke(round: Round, { rec }: Stroke): void {
  round.drag = null;
  if (!rec.size) return;
  round.undo.push(rec);
  round.commit();
}

export function cancelStroke(round: Round, { rec }: Stroke): void {
  round.drag = null;
  revert(round, rec);
}

export function undo(round: Round): boolean {
  const last = round.undo.pop();
  if (last) revert(round, last);
  return Boolean(last);
}

function revert({ g }: Round, changes: Changes): void {
  for (const [cell, before] of changes) g[cell] = before;
}
