import type { Direction } from '../../base/geometry.ts';
import type { Seat } from '../../base/terms.ts';
import { otherSeat, repeat, type TurnState, turnRules } from '../../kits/turn/rules.ts';
import { rayFrom } from '../../kits/turn/runs.ts';

// American checkers: men move and capture forwards only, kings one square in any diagonal direction. Capturing is
// compulsory, and a piece jumps on for as long as it can.

/** 1 starts at the bottom and moves first (seat 0); -1 starts at the top. */
export type CkSide = 1 | -1;
/** 64 squares, row by row from the top: 0 empty, else `CK_MAN` or `CK_KING` times the side. */
export type CkBoard = readonly number[];
export interface CkMove {
  /** The start square, then every landing square. */
  readonly path: readonly number[];
  /** The captured squares, in the order of the jumps. */
  readonly caps: readonly number[];
  readonly crown: boolean;
}
/** A move as it is sent. */
export type CkPayload = Pick<CkMove, 'path'>;
export interface CkState extends TurnState {
  b: CkBoard;
  last: CkMove | null;
  /** Plies since the last capture or move of a man. */
  quiet: number;
}

export const CK_MAN = 1;
export const CK_KING = 2;
export const CK_MEN = 12;
const QUIET_LIMIT = 80;

/** The two upward diagonals, then the two downward ones. */
const DIAGONALS: readonly Direction[] = [
  [-1, -1],
  [1, -1],
  [-1, 1],
  [1, 1],
];
const raysOf = (directions: readonly Direction[]) =>
  Array.from({ length: 64 }, (_, square) =>
    directions.map((direction) => rayFrom(8, 8, square, direction)).filter((ray) => ray.length),
  );
const [UP_RAYS, DOWN_RAYS, KING_RAYS] = [DIAGONALS.slice(0, 2), DIAGONALS.slice(2), DIAGONALS].map(raysOf);

/** The diagonals along which a piece may leave a square. */
const raysFor = (piece: number, square: number): readonly (readonly number[])[] =>
  (piece === CK_MAN ? UP_RAYS : piece === -CK_MAN ? DOWN_RAYS : KING_RAYS)[square];

const crowns = (piece: number, square: number): boolean =>
  (piece === CK_MAN && square < 8) || (piece === -CK_MAN && square >= 56);

export const ckSide = (seat: Seat): CkSide => (seat === 0 ? 1 : -1);
const isDark = (square: number): boolean => ((square >> 3) + square) % 2 === 1;
export const DARK_SQUARES = Array.from({ length: 64 }, (_, square) => square).filter(isDark);
export const endOf = ({ path }: CkPayload): number => path[path.length - 1];

export function ckStart(): number[] {
  const b = Array(64).fill(0);
  for (const square of DARK_SQUARES.slice(0, CK_MEN)) b[square] = -CK_MAN;
  for (const square of DARK_SQUARES.slice(-CK_MEN)) b[square] = CK_MAN;
  return b;
}

/** The legal moves, by ascending start square: every complete capture if there is any, else every step. */
export function ckMoves(b: CkBoard, side: number): CkMove[] {
  const moves: CkMove[] = [];
  for (const square of DARK_SQUARES) if (b[square] * side > 0) addCaptures(b, [square], NONE, moves);
  if (moves.length) return moves;
  for (const square of DARK_SQUARES) {
    const piece = b[square];
    if (piece * side <= 0) continue;
    for (const ray of raysFor(piece, square)) {
      if (!b[ray[0]]) moves.push({ path: [square, ray[0]], caps: NONE, crown: crowns(piece, ray[0]) });
    }
  }
  return moves;
}
const NONE: readonly number[] = [];

/**
 * Adds every complete capture that begins with `path`. Captured pieces stay on the board until the move ends. A man keeps
 * its forward directions throughout, so its move ends on the far row.
 */
function addCaptures(b: CkBoard, path: readonly number[], caps: readonly number[], moves: CkMove[]): void {
  const start = path[0];
  const at = path[path.length - 1];
  const piece = b[start];
  const found = moves.length;
  for (const ray of raysFor(piece, at)) {
    if (ray.length < 2 || b[ray[0]] * piece >= 0) continue;
    const [jumped, landing] = ray;
    if (caps.includes(jumped) || (b[landing] && landing !== start)) continue;
    addCaptures(b, [...path, landing], [...caps, jumped], moves);
  }
  if (caps.length && moves.length === found) moves.push({ path, caps, crown: crowns(piece, at) });
}

/** Returns a new board. */
export function ckApply(b: CkBoard, move: CkMove): number[] {
  const piece = b[move.path[0]];
  const next = b.slice();
  next[move.path[0]] = 0;
  for (const square of move.caps) next[square] = 0;
  next[endOf(move)] = move.crown ? CK_KING * piece : piece;
  return next;
}

/** The legal move whose path `m` names. */
function findMove(b: CkBoard, side: CkSide, m: unknown): CkMove | undefined {
  const path = m && typeof m === 'object' && 'path' in m ? m.path : null;
  if (!Array.isArray(path)) return undefined;
  return ckMoves(b, side).find(
    (move) => move.path.length === path.length && move.path.every((at, i) => at === path[i]),
  );
}

export const checkers = turnRules<CkState>({
  time: 40,
  init: () => ({ turn: 0, moves: 0, last: null, over: null, b: ckStart(), quiet: 0 }),
  play(state, seat, m) {
    const side = ckSide(seat);
    const move = findMove(state.b, side, m);
    if (!move) return false;
    const isProgress = move.caps.length > 0 || state.b[move.path[0]] === side * CK_MAN;
    state.b = ckApply(state.b, move);
    state.moves++;
    state.last = move;
    state.quiet = isProgress ? 0 : state.quiet + 1;
    state.turn = otherSeat(seat);
    const occurred = repeat(state, state.b.join('') + state.turn);
    if (!ckMoves(state.b, -side).length) state.over = { winner: seat, why: 'nomove' };
    else if (occurred >= 3) state.over = { winner: null, why: 'repeat' };
    else if (state.quiet >= QUIET_LIMIT) state.over = { winner: null, why: 'quiet' };
    return true;
  },
});
