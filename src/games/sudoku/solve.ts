import {
  type Board,
  CELLS,
  candidates,
  conflicts,
  digitsOf,
  type Mask,
  others,
  PEERS,
  UNITS,
  UNITS_OF,
} from './board.ts';

// A solver that uses human techniques. Each one searches in a fixed order and returns its first find: the daily puzzles,
// which the server makes too, depend on that order.

/** Techniques are grouped in stages of rising difficulty. */
export type Stage = 1 | 2 | 3;
export const TECH = {
  hiddenBox: 1,
  naked: 1,
  hiddenLine: 1,
  pointing: 2,
  claiming: 2,
  nakedPair: 2,
  hiddenPair: 3,
  nakedTriple: 3,
  xwing: 3,
} as const satisfies Record<string, Stage>;

/** A digit that is certain. */
export type Placement =
  | {
      /** The only cell of its unit that can take the digit. */
      readonly kind: 'hiddenBox' | 'hiddenLine';
      readonly unit: number;
      readonly i: number;
      readonly d: number;
    }
  /** The only digit that is left for the cell. */
  | { readonly kind: 'naked'; readonly i: number; readonly d: number };

interface Removal {
  /** The cells that prove it. */
  readonly cells: readonly number[];
  /** The candidates that are eliminated. */
  readonly elim: readonly (readonly [cell: number, digit: number])[];
}
export type Elimination = Removal &
  (
    | { readonly kind: 'pointing' | 'claiming'; readonly box: number; readonly unit: number; readonly d: number }
    | {
        readonly kind: 'nakedPair' | 'hiddenPair' | 'nakedTriple';
        readonly unit: number;
        readonly ds: readonly number[];
      }
    | {
        readonly kind: 'xwing';
        readonly d: number;
        readonly units: readonly number[];
        readonly crossUnits: readonly number[];
      }
  );
export type Step = Placement | Elimination;

const ROWS = [0, 1, 2, 3, 4, 5, 6, 7, 8];
const COLUMNS = ROWS.map((n) => 9 + n);
const BOXES = ROWS.map((n) => 18 + n);
const LINES = [...ROWS, ...COLUMNS];
const DIGITS = [1, 2, 3, 4, 5, 6, 7, 8, 9];
const isOne = (mask: Mask): boolean => mask !== 0 && (mask & (mask - 1)) === 0;
const lowest = (mask: Mask): number => 31 - Math.clz32(mask & -mask);

// ── certain digits ───────────────────────────────────────────────────────────────────────────────────────────────────

export function findPlacement(cand: readonly Mask[]): Placement | null {
  return hiddenSingle(cand, 'hiddenBox', BOXES) ?? nakedSingle(cand) ?? hiddenSingle(cand, 'hiddenLine', LINES);
}

function hiddenSingle(
  cand: readonly Mask[],
  kind: 'hiddenBox' | 'hiddenLine',
  units: readonly number[],
): Placement | null {
  for (const unit of units) {
    let once = 0;
    let more = 0;
    for (const i of UNITS[unit]) {
      more |= once & cand[i];
      once |= cand[i];
    }
    const single = once & ~more;
    if (!single) continue;
    const d = lowest(single);
    const i = UNITS[unit].find((cell) => cand[cell] & (1 << d)) ?? -1;
    return { kind, unit, i, d };
  }
  return null;
}

function nakedSingle(cand: readonly Mask[]): Placement | null {
  const i = cand.findIndex(isOne);
  return i < 0 ? null : { kind: 'naked', i, d: lowest(cand[i]) };
}

// ── eliminations ─────────────────────────────────────────────────────────────────────────────────────────────────────

export function findElimination(cand: readonly Mask[], maxLevel: Stage): Elimination | null {
  if (maxLevel < 2) return null;
  const places = placesOf(cand);
  const simple = pointing(cand, places) ?? claiming(cand, places) ?? nakedPair(cand);
  if (simple || maxLevel < 3) return simple;
  return hiddenPair(cand, places) ?? nakedTriple(cand) ?? xwing(cand, places);
}

/** For each unit and digit, the cells of the unit that can take the digit: bit n stands for the unit's n-th cell. */
type Places = readonly (readonly number[])[];
function placesOf(cand: readonly Mask[]): Places {
  return UNITS.map((cells) => {
    const places = Array<number>(10).fill(0);
    for (let n = 0; n < 9; n++) for (const d of digitsOf(cand[cells[n]])) places[d] |= 1 << n;
    return places;
  });
}
const cellsAt = (unit: number, places: number): number[] => UNITS[unit].filter((_, n) => places & (1 << n));
const isPair = (places: number): boolean => isOne(places & (places - 1));

/** The candidates that removing these digits from these cells would eliminate. */
function removed(cand: readonly Mask[], from: readonly number[], digits: Mask): Removal['elim'] {
  return from.filter((i) => cand[i] & digits).flatMap((i) => digitsOf(cand[i] & digits).map((d) => [i, d] as const));
}

/** The first pair of a list, in the list's order, for which `find` returns a result. */
function firstPair<T, R>(list: readonly T[], find: (a: T, b: T) => R | null): R | null {
  for (let n = 0; n < list.length - 1; n++) {
    for (let m = n + 1; m < list.length; m++) {
      const found = find(list[n], list[m]);
      if (found) return found;
    }
  }
  return null;
}

// A box and a line (a row or a column) share three cells. Within a box, positions 0 to 8 form three rows of three; within
// a line, each three consecutive positions lie in one box.
const THIRDS = [0o007, 0o070, 0o700];
const UPRIGHT = [0o111, 0o222, 0o444];
const within = (places: number, thirds: readonly number[]): boolean => thirds.some((third) => !(places & ~third));

/** If a digit fits only one line of a box, it is eliminated from the rest of that line. */
function pointing(cand: readonly Mask[], places: Places): Elimination | null {
  for (const box of BOXES) {
    for (const d of DIGITS) {
      const at = places[box][d];
      if (!at || isOne(at)) continue;
      const line = within(at, THIRDS) ? 0 : within(at, UPRIGHT) ? 1 : null;
      if (line === null) continue;
      const cells = cellsAt(box, at);
      const unit = UNITS_OF[cells[0]][line];
      const elim = removed(cand, others(unit, cells), 1 << d);
      if (elim.length) return { kind: 'pointing', box, unit, d, cells, elim };
    }
  }
  return null;
}

/** If a digit fits only one box of a line, it is eliminated from the rest of that box. */
function claiming(cand: readonly Mask[], places: Places): Elimination | null {
  for (const unit of LINES) {
    for (const d of DIGITS) {
      const at = places[unit][d];
      if (!at || isOne(at) || !within(at, THIRDS)) continue;
      const cells = cellsAt(unit, at);
      const box = UNITS_OF[cells[0]][2];
      const elim = removed(cand, others(box, cells), 1 << d);
      if (elim.length) return { kind: 'claiming', unit, box, d, cells, elim };
    }
  }
  return null;
}

/** If two cells have the same two candidates, both digits are eliminated from the rest of the unit. */
function nakedPair(cand: readonly Mask[]): Elimination | null {
  for (const [unit, all] of UNITS.entries()) {
    const found = firstPair(
      all.filter((i) => isPair(cand[i])),
      (a, b) => (cand[a] === cand[b] ? nakedSet(cand, 'nakedPair', unit, [a, b]) : null),
    );
    if (found) return found;
  }
  return null;
}

function nakedTriple(cand: readonly Mask[]): Elimination | null {
  for (const [unit, all] of UNITS.entries()) {
    const few = all.filter((i) => digitsOf(cand[i]).length === 2 || digitsOf(cand[i]).length === 3);
    for (const [n, a] of few.entries()) {
      const found = firstPair(few.slice(n + 1), (b, c) =>
        digitsOf(cand[a] | cand[b] | cand[c]).length === 3 ? nakedSet(cand, 'nakedTriple', unit, [a, b, c]) : null,
      );
      if (found) return found;
    }
  }
  return null;
}

/** Eliminates the candidates of these cells from the other cells of the unit. */
function nakedSet(
  cand: readonly Mask[],
  kind: 'nakedPair' | 'nakedTriple',
  unit: number,
  cells: readonly number[],
): Elimination | null {
  const digits = cells.reduce((mask, i) => mask | cand[i], 0);
  const elim = removed(cand, others(unit, cells), digits);
  return elim.length ? { kind, unit, ds: digitsOf(digits), cells, elim } : null;
}

/** If two digits fit only the same two cells of a unit, the other candidates of those cells are eliminated. */
function hiddenPair(cand: readonly Mask[], places: Places): Elimination | null {
  for (const unit of UNITS.keys()) {
    const at = places[unit];
    const found = firstPair(
      DIGITS.filter((d) => isPair(at[d])),
      (a, b) => {
        if (at[a] !== at[b]) return null;
        const cells = cellsAt(unit, at[a]);
        const elim = removed(cand, cells, ~((1 << a) | (1 << b)));
        return elim.length ? ({ kind: 'hiddenPair', unit, ds: [a, b], cells, elim } as const) : null;
      },
    );
    if (found) return found;
  }
  return null;
}

/** If in two parallel lines a digit fits only the same two cross lines, it is eliminated from the rest of those. */
function xwing(cand: readonly Mask[], places: Places): Elimination | null {
  for (const [lines, cross] of [[ROWS, 1] as const, [COLUMNS, 0] as const]) {
    for (const d of DIGITS) {
      const found = firstPair(
        lines.filter((unit) => isPair(places[unit][d])),
        (a, b) => {
          const at = places[a][d];
          if (at !== places[b][d]) return null;
          const cells = [...cellsAt(a, at), ...cellsAt(b, at)];
          const crossUnits = cells.slice(0, 2).map((i) => UNITS_OF[i][cross]);
          const rest = crossUnits.flatMap((unit) => others(unit, cells));
          const elim = removed(cand, rest, 1 << d);
          return elim.length ? ({ kind: 'xwing', d, units: [a, b], crossUnits, cells, elim } as const) : null;
        },
      );
      if (found) return found;
    }
  }
  return null;
}

// ── the solver ───────────────────────────────────────────────────────────────────────────────────────────────────────

/** Applies a step to the board and its candidates. */
export function apply(step: Step, grid: number[], cand: Mask[]): void {
  if ('elim' in step) {
    for (const [i, d] of step.elim) cand[i] &= ~(1 << d);
    return;
  }
  const { i, d } = step;
  grid[i] = d;
  cand[i] = 0;
  for (const peer of PEERS[i]) cand[peer] &= ~(1 << d);
}

interface Solved {
  readonly solved: boolean;
  /** The hardest stage that was needed. */
  readonly level: Stage;
  /** The steps taken; empty unless the caller asks for them. */
  readonly steps: readonly Step[];
  /** The board as far as the solver got. */
  readonly grid: Board;
  /** An empty cell was left without any digit: there is no solution. */
  readonly broken?: true;
}

function isBroken(grid: Board, cand: readonly Mask[]): boolean {
  for (let i = 0; i < 81; i++) if (!(grid[i] || cand[i])) return true;
  return false;
}

export function solveLogic(board: Board, maxLevel: Stage = 3, keepSteps = false): Solved {
  const grid = [...board];
  const cand = candidates(board);
  const steps: Step[] = [];
  let level: Stage = 1;
  while (grid.includes(0)) {
    if (isBroken(grid, cand)) return { solved: false, level, steps, grid, broken: true };
    const step = findPlacement(cand) ?? findElimination(cand, maxLevel);
    if (!step) break;
    level = Math.max(level, TECH[step.kind]) as Stage;
    if (keepSteps) steps.push(step);
    apply(step, grid, cand);
  }
  return { solved: !grid.includes(0) && !conflicts(grid).size, level, steps, grid };
}

/** Counts solutions up to `limit`, by search: the tests check the maker with it. */
export function countSolutions(board: Board, limit = 2): number {
  return count([...board], candidates(board), limit);
}

function count(grid: number[], cand: Mask[], limit: number): number {
  const i = tightest(grid, cand);
  if (i < 0) return 1;
  let found = 0;
  for (const d of digitsOf(cand[i])) {
    const [next, left] = [[...grid], [...cand]];
    apply({ kind: 'naked', i, d }, next, left);
    found += count(next, left, limit - found);
    if (found >= limit) break;
  }
  return found;
}

/** The first empty cell with the fewest candidates, -1 on a full board. */
export function tightest(grid: Board, cand: readonly Mask[]): number {
  let best = -1;
  for (const i of CELLS) {
    if (!grid[i] && (best < 0 || digitsOf(cand[i]).length < digitsOf(cand[best]).length)) best = i;
  }
  return best;
}
