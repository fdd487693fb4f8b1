// Standard chess. Squares run from a8 = 0 along the ranks to h1 = 63. White's pieces are their codes, black's are negated,
// an empty square is 0; the sides are 1 and -1, so `piece * side > 0` means "one of ours".

export const P = 1;
export const N = 2;
export const B = 3;
export const R = 4;
export const Q = 5;
export const K = 6;

export type Side = 1 | -1;
type Right = 'wk' | 'wq' | 'bk' | 'bq';
type Castle = Readonly<Record<Right, boolean>>;

export interface ChessState {
  b: number[];
  turn: Side;
  castle: Castle;
  /** The square that a pawn's double step has just passed over, else -1. */
  ep: number;
  /** Half-moves since the last capture or pawn move. */
  half: number;
  full: number;
}
export interface ChessMove {
  readonly from: number;
  readonly to: number;
  /** The captured piece as it stood on the board, 0 for none. */
  readonly cap: number;
  readonly promo?: number;
  readonly dbl?: true;
  readonly ep?: true;
  readonly castle?: 'k' | 'q';
}
interface Undo {
  readonly piece: number;
  readonly target: number;
  readonly castle: Castle;
  readonly ep: number;
  readonly half: number;
  readonly full: number;
}

// ── where pieces reach from each square ──────────────────────────────────────────────────────────────────────────────

type Step = readonly [rows: number, columns: number];
/** The squares along one direction, nearest first. The first piece on them blocks the rest. */
type Line = readonly number[];
type Lines = readonly Line[];

function line(from: number, [rows, columns]: Step, longest: number): Line {
  const squares: number[] = [];
  let [row, column] = [(from >> 3) + rows, (from & 7) + columns];
  while (squares.length < longest && row >= 0 && row < 8 && column >= 0 && column < 8) {
    squares.push(row * 8 + column);
    row += rows;
    column += columns;
  }
  return squares;
}
const BOARD = Array.from({ length: 64 }, (_, square) => square);
const lines = (longest: number, ...steps: Step[]): readonly Lines[] =>
  BOARD.map((from) => steps.map((step) => line(from, step, longest)).filter((squares) => squares.length));

// The order of the steps is the order of the moves, which breaks ties in the AI's search.
const KNIGHT = lines(1, [-2, -1], [-2, 1], [-1, -2], [-1, 2], [1, -2], [1, 2], [2, -1], [2, 1]);
const KING = lines(1, [-1, -1], [-1, 0], [-1, 1], [0, -1], [0, 1], [1, -1], [1, 0], [1, 1]);
const DIAGONAL = lines(7, [-1, -1], [-1, 1], [1, -1], [1, 1]);
const STRAIGHT = lines(7, [-1, 0], [1, 0], [0, -1], [0, 1]);
const EVERY_WAY = BOARD.map((from) => [...DIAGONAL[from], ...STRAIGHT[from]]);
/** By piece code. Pawns are handled separately. */
const WAYS = [[], [], KNIGHT, DIAGONAL, STRAIGHT, EVERY_WAY, KING];
const WHITE_TAKES = lines(1, [-1, -1], [-1, 1]);
const BLACK_TAKES = lines(1, [1, -1], [1, 1]);
const pawnTakes = (side: Side): readonly Lines[] => (side === 1 ? WHITE_TAKES : BLACK_TAKES);
/** Whether two squares share a line, so that a piece leaving the second can expose the first. */
const IN_LINE = BOARD.map((king) => BOARD.map((from) => EVERY_WAY[king].some((way) => way.includes(from))));

// ── positions ────────────────────────────────────────────────────────────────────────────────────────────────────────

const BACK = [R, N, B, Q, K, B, N, R];

export const initial = (): ChessState => ({
  b: [...BACK.map((p) => -p), ...Array(8).fill(-P), ...Array(32).fill(0), ...Array(8).fill(P), ...BACK],
  turn: 1,
  castle: { wk: true, wq: true, bk: true, bq: true },
  ep: -1,
  half: 0,
  full: 1,
});

export const clone = (st: ChessState): ChessState => ({ ...st, b: [...st.b], castle: { ...st.castle } });

const other = (side: Side): Side => (side === 1 ? -1 : 1);
export const kingSq = (b: readonly number[], side: Side): number => b.indexOf(K * side);

/** Whether a piece of `side` attacks the square. */
export const attacked = (b: readonly number[], square: number, side: Side): boolean =>
  meets(b, KNIGHT[square], N * side) ||
  meets(b, DIAGONAL[square], B * side, Q * side) ||
  meets(b, STRAIGHT[square], R * side, Q * side) ||
  meets(b, pawnTakes(other(side))[square], P * side) || // a pawn attacks from where one on this square would take
  meets(b, KING[square], K * side);

function meets(b: readonly number[], ways: Lines, piece: number, or = piece): boolean {
  for (const way of ways) {
    for (const square of way) {
      const first = b[square];
      if (first === piece || first === or) return true;
      if (first) break;
    }
  }
  return false;
}

export const inCheck = (st: ChessState, side: Side = st.turn): boolean =>
  attacked(st.b, kingSq(st.b, side), other(side));

// ── moves ────────────────────────────────────────────────────────────────────────────────────────────────────────────

/** Every legal move; with `capturesOnly` those that capture or promote. */
export function moves(st: ChessState, capturesOnly = false): ChessMove[] {
  const list = reachable(st, capturesOnly);
  const king = kingSq(st.b, st.turn);
  const checked = attacked(st.b, king, other(st.turn));
  let legal = 0;
  for (const move of list) if (keepsKing(st, move, king, checked)) list[legal++] = move;
  list.length = legal;
  return list;
}

export function canMove(st: ChessState): boolean {
  const king = kingSq(st.b, st.turn);
  const checked = attacked(st.b, king, other(st.turn));
  return reachable(st, false).some((move) => keepsKing(st, move, king, checked));
}

/** Pseudo-legal moves: they may leave the mover's king in check. */
function reachable(st: ChessState, capturesOnly: boolean): ChessMove[] {
  const { b, turn: side } = st;
  const out: ChessMove[] = [];
  for (let from = 0; from < 64; from++) {
    const piece = b[from] * side;
    if (piece <= 0) continue;
    if (piece === P) addPawnMoves(st, from, capturesOnly, out);
    else for (const way of WAYS[piece][from]) addAlong(st, from, way, capturesOnly, out);
    if (piece === K && !capturesOnly) addCastling(st, from, out);
  }
  return out;
}

function addAlong({ b, turn }: ChessState, from: number, way: Line, capturesOnly: boolean, out: ChessMove[]): void {
  for (const to of way) {
    const cap = b[to];
    if (cap ? cap * turn < 0 : !capturesOnly) out.push({ from, to, cap });
    if (cap) return;
  }
}

function addPawnMoves(st: ChessState, from: number, capturesOnly: boolean, out: ChessMove[]): void {
  const { b, turn: side } = st;
  const ahead = from - 8 * side;
  const promotes = ahead < 8 || ahead >= 56;
  const arrive = (to: number, cap: number) => {
    if (promotes) for (const promo of [Q, R, B, N]) out.push({ from, to, cap, promo });
    else out.push({ from, to, cap });
  };
  if (!b[ahead] && (promotes || !capturesOnly)) arrive(ahead, 0);
  const home = from >> 3 === (side === 1 ? 6 : 1);
  if (home && !b[ahead] && !b[ahead - 8 * side] && !capturesOnly) {
    out.push({ from, to: ahead - 8 * side, cap: 0, dbl: true });
  }
  for (const [to] of pawnTakes(side)[from]) {
    if (b[to] * side < 0) arrive(to, b[to]);
    else if (to === st.ep) out.push({ from, to, cap: -P * side, ep: true });
  }
}

function addCastling({ b, turn: side, castle }: ChessState, home: number, out: ChessMove[]): void {
  const [short, long] = side === 1 ? [castle.wk, castle.wq] : [castle.bk, castle.bq];
  if (home !== (side === 1 ? 60 : 4) || !(short || long)) return;
  const safe = (square: number) => !attacked(b, square, other(side));
  const free = (...squares: number[]) => squares.every((square) => !b[square]);
  if (!safe(home)) return;
  if (short && free(home + 1, home + 2) && b[home + 3] === R * side && safe(home + 1) && safe(home + 2)) {
    out.push({ from: home, to: home + 2, cap: 0, castle: 'k' });
  }
  if (long && free(home - 1, home - 2, home - 3) && b[home - 4] === R * side && safe(home - 1) && safe(home - 2)) {
    out.push({ from: home, to: home - 2, cap: 0, castle: 'q' });
  }
}

/** Whether a move is legal. The move is only tried out if it could expose the mover's king. */
function keepsKing({ b, turn: side }: ChessState, move: ChessMove, king: number, checked: boolean): boolean {
  const { from, to } = move;
  if (!checked && !IN_LINE[king][from] && from !== king && !move.ep) return true;
  const [piece, target, passed] = [b[from], b[to], to + 8 * side];
  b[to] = piece;
  b[from] = 0;
  if (move.ep) b[passed] = 0;
  const safe = !attacked(b, from === king ? to : king, other(side));
  b[from] = piece;
  b[to] = target;
  if (move.ep) b[passed] = -P * side;
  return safe;
}

/** A castling right is lost with the first move from or to one of its squares. */
const HOMES: Readonly<Partial<Record<number, readonly Right[]>>> = {
  0: ['bq'],
  4: ['bk', 'bq'],
  7: ['bk'],
  56: ['wq'],
  60: ['wk', 'wq'],
  63: ['wk'],
};
function castleAfter(castle: Castle, square: number): Castle {
  const lost = HOMES[square]?.filter((right) => castle[right]);
  return lost?.length ? { ...castle, ...Object.fromEntries(lost.map((right) => [right, false])) } : castle;
}

/** Applies a move that `moves` returned; `unmake` takes it back. */
export function make(st: ChessState, move: ChessMove): Undo {
  const { b, turn: side } = st;
  const { from, to } = move;
  const piece = b[from];
  const undo = { piece, target: b[to], castle: st.castle, ep: st.ep, half: st.half, full: st.full };
  b[to] = move.promo ? move.promo * side : piece;
  b[from] = 0;
  if (move.ep) b[to + 8 * side] = 0;
  if (move.castle) swap(b, rookTrip(move));
  st.castle = castleAfter(castleAfter(st.castle, from), to);
  st.ep = move.dbl ? (from + to) / 2 : -1;
  st.half = move.cap || piece === P * side ? 0 : st.half + 1;
  if (side === -1) st.full++;
  st.turn = other(side);
  return undo;
}

export function unmake(st: ChessState, move: ChessMove, undo: Undo): void {
  const { b } = st;
  const { from, to } = move;
  const side = other(st.turn);
  b[from] = undo.piece;
  b[to] = undo.target;
  if (move.ep) b[to + 8 * side] = move.cap;
  if (move.castle) swap(b, rookTrip(move));
  st.castle = undo.castle;
  st.ep = undo.ep;
  st.half = undo.half;
  st.full = undo.full;
  st.turn = side;
}

/** The rook's origin and destination in a castling move. */
export const rookTrip = ({ from, castle }: ChessMove): readonly [from: number, to: number] =>
  castle === 'k' ? [from + 3, from + 1] : [from - 4, from - 1];

function swap(b: number[], [from, to]: readonly [number, number]): void {
  [b[from], b[to]] = [b[to], b[from]];
}

// ── repeated and dead positions ──────────────────────────────────────────────────────────────────────────────────────

/** A key that is equal for positions that count as a repetition. These keys are part of the server's state. */
export function posKey(st: ChessState): string {
  const { wk, wq, bk, bq } = st.castle;
  const rights = [wk, wq, bk, bq].map(Number).join('');
  const ep = st.ep >= 0 && moves(st, true).some((move) => move.ep) ? st.ep : -1;
  return `${st.b.join()}|${st.turn}|${rights}|${ep}`;
}

/** No sequence of moves can give mate any more. */
export function insufficient(b: readonly number[]): boolean {
  const rest = BOARD.filter((square) => b[square] && Math.abs(b[square]) !== K);
  const kinds = rest.map((square) => Math.abs(b[square]));
  if (rest.length < 2) return kinds.every((kind) => kind === N || kind === B);
  const shade = (square: number) => ((square >> 3) + square) & 1;
  return kinds.every((kind) => kind === B) && rest.every((square) => shade(square) === shade(rest[0]));
}
