// The course of a janggi game under tournament rules: arrangements, legal moves, passes, bikjang (kings facing each
// other), the repetition limit and the four ways to end. The move cap stands in for the tournament's clock.

import {
  A,
  type Board,
  C,
  CHO,
  COLUMNS,
  E,
  facing,
  H,
  HAN,
  inCheck,
  type JanggiMove,
  K,
  other,
  P,
  pseudo,
  R,
  ROWS,
  type Side,
} from './board.ts';

/** Points by piece code. */
export const VAL = [0, 0, 3, 3, 5, 7, 13, 2];
/** Han's bonus for moving second. The half point rules out a draw. */
export const DUM = 1.5;
const MOVE_CAP = 200;
/** The most times that one position may arise. A side in check is free of the limit: a perpetual check is no mate. */
const REP_MAX = 3;
/** Horses (마) and elephants (상) on the back row, read from the side's own left. */
export const SETUPS = ['마상마상', '상마상마', '마상상마', '상마마상'];

interface Score {
  readonly cho: number;
  readonly han: number;
}
interface JanggiEnd extends Score {
  readonly winner: Side;
  readonly why: 'mate' | 'bik' | 'pass' | 'cap';
}
export interface JanggiState {
  b: number[];
  phase: 'setup' | 'play';
  /** Each side's index into `SETUPS`, -1 until chosen. */
  sets: Record<Side, number>;
  turn: Side;
  /** Captures so far. The kings may face each other only after the first. */
  caps: number;
  /** The last move left the kings facing, and the side to move has to answer. */
  bik: boolean;
  /** Passes since the last move. */
  passes: number;
  /** Counts neither arrangements nor passes. */
  moves: number;
  last: JanggiMove | { readonly pass: true } | null;
  /** How often each position has arisen, by `posKey`. */
  rep: Record<string, number>;
  over: JanggiEnd | null;
}
export type JanggiAction =
  { readonly setup: number } | { readonly pass: true } | { readonly from: number; readonly to: number };

// ── positions ────────────────────────────────────────────────────────────────────────────────────────────────────────

/** One side's half of the board, back row first. The arrangement fills the gaps of the back row. */
const HALF = [
  [R, 0, 0, A, 0, A, 0, 0, R],
  [0, 0, 0, 0, K, 0, 0, 0, 0],
  [0, C, 0, 0, 0, 0, 0, C, 0],
  [P, 0, P, 0, P, 0, P, 0, P],
  [0, 0, 0, 0, 0, 0, 0, 0, 0],
].flat();

export const initial = (): JanggiState => ({
  b: [...HALF.map((kind) => kind && -kind), ...HALF.toReversed()],
  phase: 'setup',
  sets: { [CHO]: -1, [HAN]: -1 },
  turn: HAN,
  caps: 0,
  bik: false,
  passes: 0,
  moves: 0,
  last: null,
  rep: {},
  over: null,
});

export const clone = (st: JanggiState): JanggiState => structuredClone(st);

/** Its form is part of the state that the server sends. */
const posKey = (st: JanggiState): string => `${st.b.join()}|${st.turn}`;

function countPosition(st: JanggiState): void {
  const key = posKey(st);
  st.rep[key] = (st.rep[key] ?? 0) + 1;
}

export function score(b: Board): Score {
  const total = (side: Side) => b.reduce((sum, piece) => sum + (piece * side > 0 ? VAL[piece * side] : 0), 0);
  return { cho: total(CHO), han: total(HAN) + DUM };
}

/** The side that wins if the score decides. */
export function leader(b: Board): Side {
  const { cho, han } = score(b);
  return cho > han ? CHO : HAN;
}

// ── arrangements ─────────────────────────────────────────────────────────────────────────────────────────────────────

const setupCols = (side: Side): number[] => (side === CHO ? [1, 2, 6, 7] : [7, 6, 2, 1]);

export function placeSetup(b: number[], side: Side, index: number): void {
  const backRow = side === CHO ? ROWS - 1 : 0;
  setupCols(side).forEach((column, i) => {
    b[backRow * COLUMNS + column] = (SETUPS[index][i] === '마' ? H : E) * side;
  });
}

/** Han arranges first; Cho arranges second and then moves first. Returns false when refused. */
export function setup(st: JanggiState, side: Side, index: number): boolean {
  if (st.phase !== 'setup' || side !== st.turn || !Number.isInteger(index) || !SETUPS[index]) return false;
  placeSetup(st.b, side, index);
  st.sets[side] = index;
  st.turn = CHO;
  if (side === CHO) {
    st.phase = 'play';
    countPosition(st);
  }
  return true;
}

// ── moves ────────────────────────────────────────────────────────────────────────────────────────────────────────────

type Undo = Pick<JanggiState, 'bik' | 'passes' | 'last'>;

/** Plays a move without judging it; `unmake` takes it back. */
export function make(st: JanggiState, move: JanggiMove): Undo {
  const undo = { bik: st.bik, passes: st.passes, last: st.last };
  st.b[move.to] = st.b[move.from];
  st.b[move.from] = 0;
  if (move.cap) st.caps++;
  st.turn = other(st.turn);
  st.moves++;
  st.passes = 0;
  st.last = move;
  return undo;
}

export function unmake(st: JanggiState, move: JanggiMove, undo: Undo): void {
  st.b[move.from] = st.b[move.to];
  st.b[move.to] = move.cap;
  if (move.cap) st.caps--;
  st.turn = other(st.turn);
  st.moves--;
  st.bik = undo.bik;
  st.passes = undo.passes;
  st.last = undo.last;
}

/** Whether the move just made keeps the mover's king safe and declares no bikjang before an earlier capture. */
export function wasAllowed(st: JanggiState, move: JanggiMove): boolean {
  const earlierCaptures = st.caps - (move.cap ? 1 : 0);
  return !inCheck(st.b, other(st.turn)) && (earlierCaptures > 0 || !facing(st.b));
}

const isRunning = (st: JanggiState): boolean => st.phase === 'play' && !st.over;

/** The legal moves of the side to act. With `rep` false the repetition limit is not applied. */
export function legal(st: JanggiState, rep = true): JanggiMove[] {
  if (!isRunning(st)) return [];
  const isLimited = rep && !inCheck(st.b, st.turn);
  return pseudo(st.b, st.turn).filter((move) => {
    const undo = make(st, move);
    const allowed = wasAllowed(st, move) && !(isLimited && st.rep[posKey(st)] >= REP_MAX);
    unmake(st, move, undo);
    return allowed;
  });
}

function end(st: JanggiState, why: JanggiEnd['why'], winner = leader(st.b)): void {
  st.over = { winner, why, ...score(st.b) };
}

/** Plays a move out of `legal` and judges whether it ends the game. */
function play(st: JanggiState, move: JanggiMove): void {
  const mover = st.turn;
  make(st, move);
  countPosition(st);
  if (st.bik && facing(st.b)) {
    end(st, 'bik');
    return;
  }
  st.bik = facing(st.b);
  if (inCheck(st.b, st.turn) && !legal(st).length) end(st, 'mate', mover);
  else if (st.moves >= MOVE_CAP) end(st, 'cap');
}

export const canPass = (st: JanggiState): boolean => isRunning(st) && !inCheck(st.b, st.turn);

/** Returns false when refused. */
function pass(st: JanggiState): boolean {
  if (!canPass(st)) return false;
  st.passes++;
  st.turn = other(st.turn);
  st.last = { pass: true };
  if (st.bik) end(st, 'bik');
  else if (st.passes >= 2) end(st, 'pass');
  st.bik = false;
  return true;
}

/** One whole turn of a side. Returns false, and changes nothing, when it is refused. */
export function act(st: JanggiState, side: Side, action: JanggiAction | null): boolean {
  if (!action || side !== st.turn) return false;
  if ('setup' in action) return setup(st, side, action.setup);
  if ('pass' in action) return pass(st);
  const move = legal(st).find(({ from, to }) => from === action.from && to === action.to);
  if (move) play(st, move);
  return Boolean(move);
}

/** Counts the move sequences of a length, without the repetition limit. For checking the move generator. */
export function perft(st: JanggiState, depth: number): number {
  if (depth === 0) return 1;
  let leaves = 0;
  for (const move of legal(st, false)) {
    const undo = make(st, move);
    leaves += perft(st, depth - 1);
    unmake(st, move, undo);
  }
  return leaves;
}
