// Solves light-up with a person's deductions. Rule 1 counts around bulbs and walls, rule 2 finds the only cell that can
// light a dark one, and rule 3 tries a mark and follows it to a contradiction.
//
// The order of the scans decides which rule a puzzle needs, and so which puzzle a seed gives: never change it.

import {
  BLANK,
  type Board,
  BULB,
  bulbsBeside,
  bulbsOf,
  check,
  clashing,
  DOT,
  geometryOf,
  litOf,
  type Marks,
  numberedWalls,
  WHITE,
} from './rules.ts';

export interface LightupConflict {
  readonly kind: 'clash' | 'over' | 'under' | 'dark';
  /** The bulb, the wall or the dark cell. */
  readonly cell: number;
}

/** One deduction: `cell` gets the mark `v`. */
export type LightupStep = { readonly cell: number; readonly v: number; readonly rule: number } & (
  | { readonly kind: 'lit' }
  | { readonly kind: 'full' | 'need'; readonly wall: number }
  | { readonly kind: 'only'; readonly src: number }
  | { readonly kind: 'tryBulb' | 'tryNo'; readonly why: LightupConflict }
);

export const TRIAL_RULE = 3;

export const startMarks = ({ cells }: Board): number[] => cells.map((cell) => (cell === WHITE ? BLANK : DOT));

function findConflict(board: Board, marks: Marks): LightupConflict | null {
  const { whites, sees, adj } = geometryOf(board);
  const [clash] = clashing(board, marks);
  if (clash !== undefined) return { kind: 'clash', cell: clash };

  const lit = litOf(board, marks);
  const isFree = (i: number) => marks[i] === BLANK && !lit[i];
  for (const wall of numberedWalls(board)) {
    const missing = board.cells[wall] - bulbsBeside(board, wall, marks);
    if (missing < 0) return { kind: 'over', cell: wall };
    if (adj[wall].filter(isFree).length < missing) return { kind: 'under', cell: wall };
  }
  const dark = whites.find((i) => !lit[i] && marks[i] === DOT && !sees[i].some(isFree));
  return dark === undefined ? null : { kind: 'dark', cell: dark };
}

/** Returns the first deduction of the lowest rule that has one. */
export function findStep(board: Board, marks: Marks, maxRule: number): LightupStep | null {
  const lit = litOf(board, marks);
  const cell = geometryOf(board).whites.find((i) => marks[i] === BLANK && lit[i]);
  if (cell !== undefined) return { kind: 'lit', cell, v: DOT, rule: 1 };
  return (
    wallStep(board, marks) ??
    (maxRule >= 2 ? onlyLightStep(board, marks, lit) : null) ??
    (maxRule >= TRIAL_RULE ? trialStep(board, marks) : null)
  );
}

function wallStep(board: Board, marks: Marks): LightupStep | null {
  const { adj } = geometryOf(board);
  for (const wall of numberedWalls(board)) {
    const open = adj[wall].filter((i) => marks[i] === BLANK);
    if (!open.length) continue;
    const missing = board.cells[wall] - bulbsBeside(board, wall, marks);
    if (missing === 0) return { kind: 'full', cell: open[0], v: DOT, rule: 1, wall };
    if (missing === open.length) return { kind: 'need', cell: open[0], v: BULB, rule: 1, wall };
  }
  return null;
}

function onlyLightStep(board: Board, marks: Marks, lit: readonly number[]): LightupStep | null {
  const { whites, sees } = geometryOf(board);
  for (const src of whites) {
    if (lit[src]) continue;
    const open = sees[src].filter((i) => marks[i] === BLANK);
    if (marks[src] === BLANK) open.push(src);
    if (open.length === 1) return { kind: 'only', cell: open[0], v: BULB, rule: 2, src };
  }
  return null;
}

const TRIALS = [
  { kind: 'tryBulb', tried: BULB, v: DOT },
  { kind: 'tryNo', tried: DOT, v: BULB },
] as const;

function trialStep(board: Board, marks: Marks): LightupStep | null {
  for (const cell of geometryOf(board).whites) {
    if (marks[cell] !== BLANK) continue;
    for (const { kind, tried, v } of TRIALS) {
      const why = propagate(board, marks.with(cell, tried), TRIAL_RULE - 1).conflict;
      if (why) return { kind, cell, v, rule: TRIAL_RULE, why };
    }
  }
  return null;
}

/** Applies deductions to `marks` until none is left or a contradiction shows. */
function propagate(board: Board, marks: number[], maxRule: number) {
  const steps: LightupStep[] = [];
  for (;;) {
    // Most steps dot a lit cell, which cannot cause a contradiction: the search for one already counts that cell as taken.
    const conflict: LightupConflict | null = steps.at(-1)?.kind === 'lit' ? null : findConflict(board, marks);
    const step = conflict ? null : findStep(board, marks, maxRule);
    if (!step) return { conflict, steps };
    marks[step.cell] = step.v;
    steps.push(step);
  }
}

/** `rule` is the highest rule that was used. */
export function solveLogic(board: Board, maxRule = TRIAL_RULE) {
  const marks = startMarks(board);
  const { steps } = propagate(board, marks, maxRule);
  return {
    solved: !marks.includes(BLANK) && check(board, marks).done,
    rule: Math.max(0, ...steps.map((step) => step.rule)),
    bulbs: bulbsOf(marks),
    steps,
  };
}
