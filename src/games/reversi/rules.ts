import type { Direction } from '../../base/geometry.ts';
import type { Seat } from '../../base/terms.ts';
import { int, otherSeat, type TurnState, turnRules } from '../../kits/turn/rules.ts';
import { rayFrom } from '../../kits/turn/runs.ts';

// A disc must enclose opposing discs, which it flips. A side without a move is passed over; when neither side has one,
// the side with more discs wins.

/** 64 cells, row by row from the top: 0 empty, else the colour of the disc, 1 black (seat 0) or 2 white. */
export type RvBoard = readonly number[];
export interface RvMove {
  /** The cell played, and the cells that it flips. */
  readonly i: number;
  readonly f: readonly number[];
}
export interface RvState extends TurnState {
  b: RvBoard;
  /** The cell of the last move; -1 before the first. */
  last: number;
  /** The seat that was passed over after the last move, or -1. */
  pass: Seat | -1;
}

export const RV_N = 8;
const CELLS = RV_N * RV_N;
const DIRECTIONS: readonly Direction[] = [
  [1, 0],
  [-1, 0],
  [0, 1],
  [0, -1],
  [1, 1],
  [1, -1],
  [-1, 1],
  [-1, -1],
];
/** For every cell, the rays that are long enough to enclose a disc. */
const RAYS = Array.from({ length: CELLS }, (_, cell) =>
  DIRECTIONS.map((direction) => rayFrom(RV_N, RV_N, cell, direction)).filter((ray) => ray.length >= 2),
);

export const rvStart = (): number[] => Array(CELLS).fill(0).with(27, 2).with(28, 1).with(35, 1).with(36, 2);

export const rvCount = (b: RvBoard, color: number): number => b.filter((each) => each === color).length;

/** The number of opposing discs at the start of the ray that a disc of `color` encloses. */
function enclosed(b: RvBoard, ray: readonly number[], color: number): number {
  let length = 0;
  while (length < ray.length - 1 && b[ray[length]] === 3 - color) length++;
  return b[ray[length]] === color ? length : 0;
}

/** The cells that a disc on `cell` would flip, direction by direction and nearest first. Empty: the move is illegal. */
export function rvFlips(b: RvBoard, cell: number, color: number): number[] {
  const flips: number[] = [];
  if (b[cell] !== 0) return flips;
  for (const ray of RAYS[cell]) {
    const length = enclosed(b, ray, color);
    for (let i = 0; i < length; i++) flips.push(ray[i]);
  }
  return flips;
}

function isLegal(b: RvBoard, cell: number, color: number): boolean {
  if (b[cell] !== 0) return false;
  for (const ray of RAYS[cell]) if (enclosed(b, ray, color)) return true;
  return false;
}

/** The legal moves, by ascending cell. */
export function rvMoves(b: RvBoard, color: number): RvMove[] {
  const moves: RvMove[] = [];
  for (let i = 0; i < CELLS; i++) if (isLegal(b, i, color)) moves.push({ i, f: rvFlips(b, i, color) });
  return moves;
}

/** The number of legal moves. Builds no list, as the AI asks at every leaf of its search. */
export function rvMobility(b: RvBoard, color: number): number {
  let count = 0;
  for (let cell = 0; cell < CELLS; cell++) if (isLegal(b, cell, color)) count++;
  return count;
}

/** Returns a new board. */
export function rvApply(b: RvBoard, { i, f }: RvMove, color: number): number[] {
  const next = b.slice();
  next[i] = color;
  for (const cell of f) next[cell] = color;
  return next;
}

export const reversi = turnRules<RvState>({
  time: 40,
  init: () => ({ turn: 0, moves: 0, last: -1, over: null, b: rvStart(), pass: -1 }),
  play(state, seat, m) {
    const [i, color, opponent] = [int(m), seat + 1, otherSeat(seat)];
    const f = i >= 0 && i < CELLS ? rvFlips(state.b, i, color) : [];
    if (!f.length) return false;
    const b = rvApply(state.b, { i, f }, color);
    state.b = b;
    state.moves++;
    state.last = i;
    state.pass = -1;
    if (rvMobility(b, opponent + 1)) state.turn = opponent;
    else if (rvMobility(b, color)) state.pass = opponent;
    else {
      const [black, white] = [rvCount(b, 1), rvCount(b, 2)];
      state.over = { winner: black === white ? null : black > white ? 0 : 1, why: 'count', count: [black, white] };
    }
    return true;
  },
});
