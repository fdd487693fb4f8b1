// The janggi board and how the pieces move on it. A point is row × 9 + column; row 0 is Han's back row. Cho's pieces are
// their codes, Han's are negated and an empty point is 0, so `piece * side > 0` means "a piece of that side".

/** King, guard, elephant, horse, cannon, chariot, soldier. */
export const K = 1;
export const A = 2;
export const E = 3;
export const H = 4;
export const C = 5;
export const R = 6;
export const P = 7;

export const CHO = 1;
export const HAN = -1;
export type Side = typeof CHO | typeof HAN;

export const ROWS = 10;
export const COLUMNS = 9;

export type Board = readonly number[];
export interface JanggiMove {
  readonly from: number;
  readonly to: number;
  /** The captured piece as it stood on the board, 0 for none. */
  readonly cap: number;
}

export const other = (side: Side): Side => (side === CHO ? HAN : CHO);
export const rowOf = (point: number): number => Math.floor(point / COLUMNS);
export const columnOf = (point: number): number => point % COLUMNS;

// ── paths from each point ────────────────────────────────────────────────────────────────────────────────────────────

type Step = readonly [rows: number, columns: number];
/** Points one behind the other, nearest first. */
type Ray = readonly number[];
/** A move that is possible while the points `via` are empty. */
interface Hop {
  readonly from: number;
  readonly via: readonly number[];
  readonly to: number;
}

export const POINTS = Array.from({ length: ROWS * COLUMNS }, (_, point) => point);
// The order of the steps is the order of the moves, which decides between equal moves of the AI.
// biome-ignore format: up, down, left, right
const STRAIGHT: readonly Step[] = [[-1, 0], [1, 0], [0, -1], [0, 1]];
// biome-ignore format: one line
const DIAGONAL: readonly Step[] = [[-1, -1], [-1, 1], [1, -1], [1, 1]];

export const inPalace = (point: number): boolean =>
  Math.abs(columnOf(point) - 4) <= 1 && (rowOf(point) <= 2 || rowOf(point) >= 7);
export const PALACE_CENTRES = [1, 8].map((row) => row * COLUMNS + 4);

function ray(from: number, [rows, columns]: Step): Ray {
  const [row, column] = [rowOf(from) + rows, columnOf(from) + columns];
  if (row < 0 || row >= ROWS || column < 0 || column >= COLUMNS) return [];
  const next = row * COLUMNS + column;
  return [next, ...ray(next, [rows, columns])];
}

/** The rays along the palace diagonals: four from a centre, one from a corner, none from any other point. */
export const palDiag: readonly (readonly Ray[])[] = POINTS.map((from) =>
  DIAGONAL.map((step) => ray(from, step).slice(0, 2).filter(inPalace)).filter(
    ([first]) => inPalace(from) && (PALACE_CENTRES.includes(from) || PALACE_CENTRES.includes(first)),
  ),
);

/** Where chariots and cannons travel. */
const RAYS = POINTS.map((from) =>
  [...STRAIGHT.map((step) => ray(from, step)), ...palDiag[from]].filter((points) => points.length),
);

/** One step along a line of the board, wherever `allowed` says so. */
const steps = (allowed: (from: number, to: number) => boolean): Hop[][] =>
  POINTS.map((from) => RAYS[from].filter(([to]) => allowed(from, to)).map(([to]) => ({ from, via: [], to })));

/** One straight step, then `diagonals` diagonal steps outward. */
function leaps(from: number, diagonals: number): Hop[] {
  return STRAIGHT.flatMap(([rows, columns]) =>
    [-1, 1].flatMap((sideways) => {
      const [first] = ray(from, [rows, columns]);
      if (first === undefined) return [];
      const path = [first, ...ray(first, [rows || sideways, columns || sideways])];
      return path.length > diagonals ? [{ from, via: path.slice(0, diagonals), to: path[diagonals] }] : [];
    }),
  );
}

const PALACE_STEPS = steps((_, to) => inPalace(to));
const ELEPHANT_LEAPS = POINTS.map((from) => leaps(from, 2));
const HORSE_LEAPS = POINTS.map((from) => leaps(from, 1));

/** The moves of one side's pieces that do not slide: `from` by kind and start point, `onto` by target point. */
function hopTable(side: Side) {
  const soldierSteps = steps((from, to) => (rowOf(from) - rowOf(to)) * side >= 0);
  const from = [[], PALACE_STEPS, PALACE_STEPS, ELEPHANT_LEAPS, HORSE_LEAPS, [], [], soldierSteps];
  const onto = POINTS.map((): (Hop & { piece: number })[] => []);
  for (const kind of [H, E, P]) for (const hop of from[kind].flat()) onto[hop.to].push({ ...hop, piece: kind * side });
  return { from, onto };
}
const CHO_HOPS = hopTable(CHO);
const HAN_HOPS = hopTable(HAN);
const hopsOf = (side: Side) => (side === CHO ? CHO_HOPS : HAN_HOPS);

function isOpen(b: Board, { via }: Hop): boolean {
  for (const point of via) if (b[point]) return false;
  return true;
}

/** The index of the first piece on a ray at or after `start`; the ray's length when there is none. */
function firstPiece(b: Board, points: Ray, start: number): number {
  let i = start;
  while (i < points.length && !b[points[i]]) i++;
  return i;
}
const isCannon = (piece: number): boolean => piece === C || piece === -C;

// ── moves and attacks ────────────────────────────────────────────────────────────────────────────────────────────────

/** The moves of a side as its pieces go, before the tests for check, bikjang and repetition. */
export function pseudo(b: Board, side: Side, capturesOnly = false): JanggiMove[] {
  const hops = hopsOf(side).from;
  const out: JanggiMove[] = [];
  const add = (from: number, to: number) => {
    const cap = b[to];
    if (cap ? cap * side < 0 : !capturesOnly) out.push({ from, to, cap });
  };
  for (let from = 0; from < POINTS.length; from++) {
    const kind = b[from] * side;
    if (kind === R || kind === C) for (const points of RAYS[from]) slide(b, from, points, add);
    else if (kind > 0) for (const hop of hops[kind][from]) if (isOpen(b, hop)) add(from, hop.to);
  }
  return out;
}

/** Reports the points that a chariot or cannon reaches on a ray. A cannon starts behind its screen. */
function slide(b: Board, from: number, points: Ray, reach: (from: number, to: number) => void): void {
  const cannon = isCannon(b[from]);
  const start = cannon ? firstPiece(b, points, 0) + 1 : 0;
  if (start >= points.length || (cannon && isCannon(b[points[start - 1]]))) return;
  for (let i = start; i < points.length; i++) {
    const target = b[points[i]];
    if (!(cannon && isCannon(target))) reach(from, points[i]);
    if (target) return;
  }
}

/** Whether `side` could capture on the point. Meant for the other king's point: kings and guards are not considered. */
export function attacked(b: Board, point: number, side: Side): boolean {
  for (const points of RAYS[point]) {
    const near = firstPiece(b, points, 0);
    if (near === points.length) continue;
    if (b[points[near]] === R * side) return true;
    if (isCannon(b[points[near]])) continue;
    const far = firstPiece(b, points, near + 1);
    if (far < points.length && b[points[far]] === C * side) return true;
  }
  for (const hop of hopsOf(side).onto[point]) if (b[hop.from] === hop.piece && isOpen(b, hop)) return true;
  return false;
}

/** The point of a side's king, or -1. The search starts at that side's end of the board. */
export const kingSq = (b: Board, side: Side): number => (side === CHO ? b.lastIndexOf(K) : b.indexOf(-K));

export function inCheck(b: Board, side: Side): boolean {
  const king = kingSq(b, side);
  return king >= 0 && attacked(b, king, other(side));
}

/** Whether the kings stand in one column with nothing between them. */
export function facing(b: Board): boolean {
  const king = kingSq(b, HAN);
  if (king < 0) return false;
  for (let point = king + COLUMNS; point < POINTS.length; point += COLUMNS) if (b[point]) return b[point] === K;
  return false;
}
