// Solves bridges with a person's deductions, each of which narrows the bounds of one edge. Rule 1 counts and looks at
// crossings, rule 2 keeps the islands from falling apart, and rule 3 tries a count and follows it to a contradiction.
//
// The order of the scans decides which rule a puzzle needs, and so which puzzle a seed gives: never change it.

import { groupMembers } from '../../kits/puzzle/groups.ts';
import { type Board, components, isConnected, MAX_BRIDGES, sumOf } from './rules.ts';

/** Per edge, the fewest and the most bridges still possible. */
interface BridgesState {
  readonly lo: number[];
  readonly hi: number[];
}

export type BridgesConflict =
  | { readonly kind: 'range'; readonly k: number }
  | { readonly kind: 'over' | 'under'; readonly island: number }
  | { readonly kind: 'split' };

/** Raises the lower bound of the edge `k`. */
export type RaisingStep = { readonly k: number; readonly rule: number; readonly lo: number } & (
  | { readonly kind: 'atLeast'; readonly island: number; readonly others: number }
  | { readonly kind: 'onlyExit'; readonly group: readonly number[] }
  | { readonly kind: 'tryLess'; readonly why: BridgesConflict }
);
/** Lowers the upper bound of the edge `k`. */
type LoweringStep = { readonly k: number; readonly rule: number; readonly hi: number } & (
  | { readonly kind: 'cross'; readonly by: number }
  | { readonly kind: 'full'; readonly island: number; readonly used: number }
  | { readonly kind: 'isolate'; readonly group: readonly number[]; readonly v: number }
  | { readonly kind: 'tryMore'; readonly why: BridgesConflict }
);
export type BridgesStep = RaisingStep | LoweringStep;

export const TRIAL_RULE = 3;

export const startState = ({ edges, islands }: Board): BridgesState => ({
  lo: edges.map(() => 0),
  hi: edges.map(({ a, b }) => Math.min(MAX_BRIDGES, islands[a].n, islands[b].n)),
});

const isDecided = ({ lo, hi }: BridgesState): boolean => lo.every((count, k) => count === hi[k]);

function brokenWhy(board: Board, state: BridgesState): BridgesConflict | null {
  const { lo, hi } = state;
  const k = lo.findIndex((count, edge) => count > hi[edge]);
  if (k >= 0) return { kind: 'range', k };
  for (const [island, { n }] of board.islands.entries()) {
    if (sumOf(board, lo, island) > n) return { kind: 'over', island };
    if (sumOf(board, hi, island) < n) return { kind: 'under', island };
  }
  return isDecided(state) && !isConnected(board, lo) ? { kind: 'split' } : null;
}

// ── the deductions ───────────────────────────────────────────────────────────────────────────────────────────────────

type Finder = (board: Board, state: BridgesState) => BridgesStep | null;

const crossingStep: Finder = ({ cross }, { lo, hi }) => {
  for (let by = 0; by < lo.length; by++) {
    const k = lo[by] > 0 ? cross[by].find((edge) => hi[edge] > 0) : undefined;
    if (k !== undefined) return { kind: 'cross', rule: 1, k, hi: 0, by };
  }
  return null;
};

const countingStep: Finder = (board, { lo, hi }) => {
  for (const [island, { n }] of board.islands.entries()) {
    const certain = sumOf(board, lo, island);
    const possible = sumOf(board, hi, island);
    for (const k of board.inc[island]) {
      const others = possible - hi[k];
      const used = certain - lo[k];
      if (n - others > lo[k]) return { kind: 'atLeast', rule: 1, k, lo: n - others, island, others };
      if (n - used < hi[k]) return { kind: 'full', rule: 1, k, hi: Math.max(lo[k], n - used), island, used };
    }
  }
  return null;
};

/** A count must not complete every island of a group while other islands remain outside it. */
const isolationStep: Finder = (board, { lo, hi }) => {
  const { edges, islands } = board;
  for (const [k, { a }] of edges.entries()) {
    for (let v = lo[k] + 1; v <= hi[k]; v++) {
      const counts = lo.with(k, v);
      const isComplete = (i: number) => sumOf(board, counts, i) === islands[i].n;
      if (!isComplete(a)) continue;
      const roots = components(board, counts);
      const group = [...roots.keys()].filter((i) => roots[i] === roots[a]);
      const closes = group.length < islands.length && group.every(isComplete);
      if (closes) return { kind: 'isolate', rule: 2, k, hi: v - 1, group, v };
    }
  }
  return null;
};

const onlyExitStep: Finder = (board, { lo, hi }) => {
  const roots = components(board, lo);
  const isExit = (k: number) => hi[k] > 0 && roots[board.edges[k].a] !== roots[board.edges[k].b];
  for (const group of groupMembers(roots).values()) {
    const exits = group.flatMap((island) => board.inc[island]).filter(isExit);
    if (exits.length === 1) return { kind: 'onlyExit', rule: 2, k: exits[0], lo: 1, group };
  }
  return null;
};

const trialStep: Finder = (board, { lo, hi }) => {
  const conflictOf = (tried: BridgesState) => propagate(board, tried, TRIAL_RULE - 1).conflict;
  for (let k = 0; k < lo.length; k++) {
    if (hi[k] <= lo[k]) continue;
    const withMore = conflictOf({ lo: lo.with(k, lo[k] + 1), hi: [...hi] });
    if (withMore) return { kind: 'tryMore', rule: TRIAL_RULE, k, hi: lo[k], why: withMore };
    const withFewer = conflictOf({ lo: [...lo], hi: hi.with(k, hi[k] - 1) });
    if (withFewer) return { kind: 'tryLess', rule: TRIAL_RULE, k, lo: hi[k], why: withFewer };
  }
  return null;
};

const FINDERS: readonly (readonly [rule: number, find: Finder])[] = [
  [1, crossingStep],
  [1, countingStep],
  [2, isolationStep],
  [2, onlyExitStep],
  [TRIAL_RULE, trialStep],
];

/** Returns the first deduction of the lowest rule that has one. */
export function findStep(board: Board, state: BridgesState, maxRule: number): BridgesStep | null {
  for (const [rule, find] of FINDERS) {
    const step = rule <= maxRule && find(board, state);
    if (step) return step;
  }
  return null;
}

export function applyStep({ lo, hi }: BridgesState, step: BridgesStep): void {
  if ('lo' in step) lo[step.k] = step.lo;
  else hi[step.k] = step.hi;
}

/** Applies deductions to `state` until none is left or a contradiction shows. */
function propagate(board: Board, state: BridgesState, maxRule: number) {
  const steps: BridgesStep[] = [];
  for (;;) {
    const conflict = brokenWhy(board, state);
    const step = conflict ? null : findStep(board, state, maxRule);
    if (!step) return { conflict, steps };
    applyStep(state, step);
    steps.push(step);
  }
}

/** `rule` is the highest rule that was used. */
export function solveLogic(board: Board, maxRule = TRIAL_RULE) {
  const state = startState(board);
  const { conflict, steps } = propagate(board, state, maxRule);
  return {
    solved: !conflict && isDecided(state),
    rule: Math.max(1, ...steps.map((step) => step.rule)),
    bridges: state.lo,
    steps,
  };
}
