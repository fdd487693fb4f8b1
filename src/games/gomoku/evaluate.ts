// Values cells and boards by their windows: the runs of five cells that one colour alone could still fill.

import { runsOf } from '../../kits/turn/runs.ts';
import {
  BLACK,
  CELLS,
  type Color,
  EMPTY,
  fiveAt,
  GM_N,
  gmForbidden,
  otherColor,
  type Stones,
  WHITE,
  xyOf,
} from './renju.ts';

/** A cell with this value makes five. */
export const FIVE = 1_000_000;
/** A window's value by its stones. */
const W5 = [0, 12, 120, 1400, 16_000, FIVE];
/** Every forbidden shape is worth at least two threes, so cheaper cells need no test. */
const LEAST_FORBIDDEN = 2 * W5[3];
/** Only cells within this many lines of a stone are considered. */
const NEAR = 2;
const DEFENCE_WEIGHT = 0.9;

const ALL_CELLS = [...Array(CELLS).keys()];
const WINDOWS = runsOf(GM_N, GM_N, 5);
const WINDOWS_AT = ALL_CELLS.map((): number[] => []);
for (const [window, cells] of WINDOWS.entries()) for (const cell of cells) WINDOWS_AT[cell].push(window);

const CELLS_NEAR = ALL_CELLS.map(xyOf).map(([x, y], _, points) =>
  ALL_CELLS.filter((cell) => Math.abs(points[cell][0] - x) <= NEAR && Math.abs(points[cell][1] - y) <= NEAR),
);

/** A board that counts the stones of each window as they come and go, so that no evaluation has to. */
export interface Field {
  readonly b: Stones;
  readonly inWindow: Readonly<Record<Color, Uint8Array>>;
  /** Per cell, the stones near it. */
  readonly near: Uint8Array;
}
export interface Candidate {
  readonly cell: number;
  /** The cell's value for the colour to move, and for its opponent. */
  readonly at: number;
  readonly df: number;
}

export function fieldOf(stones: Stones): Field {
  const inWindow = { [BLACK]: new Uint8Array(WINDOWS.length), [WHITE]: new Uint8Array(WINDOWS.length) };
  const field = { b: stones.map(() => EMPTY), inWindow, near: new Uint8Array(CELLS) };
  for (const [cell, color] of stones.entries()) if (color === BLACK || color === WHITE) count(field, cell, color, 1);
  return field;
}

/** Puts a stone (`change` 1) or lifts it (-1). */
function count({ b, inWindow, near }: Field, cell: number, color: Color, change: number): void {
  b[cell] = change > 0 ? color : EMPTY;
  for (const window of WINDOWS_AT[cell]) inWindow[color][window] += change;
  for (const other of CELLS_NEAR[cell]) near[other] += change;
}

/** Evaluates with one more stone on the field. If `evaluate` throws, the stone stays and the field must be dropped. */
export function withStone(field: Field, cell: number, color: Color, evaluate: () => number): number {
  count(field, cell, color, 1);
  const value = evaluate();
  count(field, cell, color, -1);
  return value;
}

/** The value for a colour of playing on an empty cell. */
function gmCell({ b, inWindow }: Field, cell: number, color: Color): number {
  const own = inWindow[color];
  const opposing = inWindow[otherColor(color)];
  let value = 0;
  for (const window of WINDOWS_AT[cell]) if (!opposing[window]) value += W5[own[window] + 1];
  // Black's overline fills windows without winning, so white need not block it. It keeps the value that `mayPlay` tests.
  return value >= FIVE && !fiveAt(b, ...xyOf(cell), color) ? LEAST_FORBIDDEN : value;
}

/** The board's value for white. */
export function gmEval({ inWindow: { [BLACK]: blacks, [WHITE]: whites } }: Field): number {
  let value = 0;
  for (let window = 0; window < WINDOWS.length; window++) {
    if (!blacks[window]) value += W5[whites[window]];
    else if (!whites[window]) value -= W5[blacks[window]];
  }
  return value;
}

/** Every empty cell near a stone, in board order. Black's forbidden points are included. */
export function nearCells(field: Field, color: Color): Candidate[] {
  const opponent = otherColor(color);
  const found: Candidate[] = [];
  for (let cell = 0; cell < CELLS; cell++) {
    if (!field.near[cell] || field.b[cell]) continue;
    found.push({ cell, at: gmCell(field, cell, color), df: gmCell(field, cell, opponent) });
  }
  return found;
}

export const mayPlay = ({ b }: Field, { cell, at }: Candidate, color: Color): boolean =>
  color === WHITE || at < LEAST_FORBIDDEN || !gmForbidden(b, cell);

const urgency = ({ at, df }: Candidate): number => at + DEFENCE_WEIGHT * df;

/** The `k` most urgent cells that the colour may play, most urgent first. */
export function gmCands(field: Field, color: Color, k: number): Candidate[] {
  const best: Candidate[] = [];
  for (const candidate of nearCells(field, color)) {
    let place = best.length;
    while (place > 0 && urgency(best[place - 1]) < urgency(candidate)) place--;
    if (place >= k || !mayPlay(field, candidate, color)) continue;
    best.splice(place, 0, candidate);
    if (best.length > k) best.pop();
  }
  return best;
}
