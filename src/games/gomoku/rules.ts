import type { Point } from '../../base/geometry.ts';
import type { Seat } from '../../base/terms.ts';
import { patch } from '../../base/util.ts';
import { int, otherSeat, type TurnOver, type TurnState, turnRules } from '../../kits/turn/rules.ts';
import {
  BLACK,
  CELLS,
  CENTRE,
  type Color,
  EMPTY,
  firstAllowed,
  fiveAt,
  isAllowed,
  otherColor,
  type Stones,
  WHITE,
  xyOf,
} from './renju.ts';

// The course of a game. Under "renju" it is all play; under "swap" an opening comes first, which evens out black's lead.

export type Phase =
  /** The opener places black, white and black around the centre. */
  | 'open'
  /** The other seat chooses its colour. */
  | 'swap'
  /** White places the fourth stone. */
  | 'four'
  /** Black offers two points for the fifth stone, and white picks one. */
  | 'five'
  | 'pick'
  | 'play';
export type Offer = readonly [number, number];
export type GomokuMove = number | 'swap' | 'keep' | Offer;

export interface GomokuState extends TurnState {
  readonly b: Stones;
  readonly rule: 'renju' | 'swap';
  /** The seat that plays black. */
  black: Seat;
  phase: Phase;
  /** Stones on the board. `moves` also counts the colour choice and the offer. */
  stones: number;
  /** The cell of the last stone, or -1. */
  last: number;
  /** The offered points, during "pick". */
  five: Offer | null;
  /** Missing until the colours have been chosen. */
  swapped?: boolean;
  over?: (TurnOver & { readonly cells?: readonly Point[] }) | null;
}

const OPENING_STONES = 3;

export const gmColor = ({ black }: GomokuState, seat: Seat): Color => (seat === black ? BLACK : WHITE);

/** The colour of the next stone. Colours alternate in the opening too, whoever places the stones. */
export const nextColor = ({ stones }: GomokuState): Color => (stones % 2 ? WHITE : BLACK);

/** Whether opening stone `k` (0 to 2) may go on a cell: an empty one at most `k` lines from the centre. */
export function gmOpenOk(b: Stones, k: number, cell: number): boolean {
  const [[x, y], [centre]] = [xyOf(cell), xyOf(CENTRE)];
  const away = Math.max(Math.abs(x - centre), Math.abs(y - centre));
  return b[cell] === EMPTY && (k === 2 ? away <= 2 : k < 2 && away === k);
}

/** The rotations and reflections of a square. */
const SYMMETRIES: readonly ((point: Point) => Point)[] = [
  ([x, y]) => [x, y],
  ([x, y]) => [-y, x],
  ([x, y]) => [-x, -y],
  ([x, y]) => [y, -x],
  ([x, y]) => [-x, y],
  ([x, y]) => [x, -y],
  ([x, y]) => [y, x],
  ([x, y]) => [-y, -x],
];

const topLeft = (points: readonly Point[]): Point => [
  Math.min(...points.map(([x]) => x)),
  Math.min(...points.map(([, y]) => y)),
];

/** Whether a symmetry of the stones, wherever on the board they lie, takes the cell `a` to the cell `c`. */
export function gmSymEq(b: Stones, a: number, c: number): boolean {
  const stones = [...b.keys()].filter((cell) => b[cell]);
  if (!stones.length) return true;
  const points = stones.map(xyOf);
  const [left, top] = topLeft(points);
  return SYMMETRIES.some((turn) => {
    const [turnedLeft, turnedTop] = topLeft(points.map(turn));
    const mapsTo = (from: number, to: number) => {
      const [[x, y], [toX, toY]] = [turn(xyOf(from)), xyOf(to)];
      return x - turnedLeft === toX - left && y - turnedTop === toY - top;
    };
    return mapsTo(a, c) && stones.every((from) => stones.some((to) => b[to] === b[from] && mapsTo(from, to)));
  });
}

function put(state: GomokuState, cell: number, color = nextColor(state)): void {
  state.b[cell] = color;
  patch(state, { stones: state.stones + 1, last: cell });
}

function enter(state: GomokuState, phase: Phase, mover: Color): void {
  patch(state, { phase, turn: mover === BLACK ? state.black : otherSeat(state.black) });
}

/** Each phase's action. It returns false, with nothing changed, for anything that the phase does not allow. */
const ACTIONS: Readonly<Record<Phase, (state: GomokuState, m: unknown) => boolean>> = {
  open(state, m) {
    if (!gmOpenOk(state.b, state.stones, int(m))) return false;
    put(state, int(m));
    if (state.stones === OPENING_STONES) enter(state, 'swap', WHITE);
    return true;
  },
  swap(state, m) {
    if (m !== 'swap' && m !== 'keep') return false;
    state.swapped = m === 'swap';
    if (state.swapped) state.black = otherSeat(state.black);
    enter(state, 'four', WHITE);
    return true;
  },
  four(state, m) {
    if (state.b[int(m)] !== EMPTY) return false;
    put(state, int(m));
    enter(state, 'five', BLACK);
    return true;
  },
  five(state, m) {
    if (!Array.isArray(m) || m.length !== 2) return false;
    const [a, c] = m.map(int);
    if (state.b[a] !== EMPTY || state.b[c] !== EMPTY || gmSymEq(state.b, a, c)) return false;
    state.five = [a, c];
    enter(state, 'pick', WHITE);
    return true;
  },
  pick(state, m) {
    if (!state.five?.includes(int(m))) return false;
    put(state, int(m));
    state.five = null;
    enter(state, 'play', WHITE);
    return true;
  },
  play(state, m) {
    const { b, turn } = state;
    const [cell, color] = [int(m), gmColor(state, turn)];
    if (!isAllowed(b, cell, color)) return false;
    put(state, cell, color);
    const cells = fiveAt(b, ...xyOf(cell), color);
    if (cells) state.over = { winner: turn, why: 'five', cells };
    // A board on which black has only forbidden points left counts as full.
    else if (firstAllowed(b, otherColor(color)) < 0) state.over = { winner: null, why: 'full' };
    else state.turn = otherSeat(turn);
    return true;
  },
};

export const gomoku = turnRules<GomokuState>({
  time: 40,
  init(opt) {
    const rule = opt?.rule === 'swap' ? 'swap' : 'renju';
    const black = opt?.first === 'ai' ? 1 : 0;
    const phase = rule === 'swap' ? 'open' : 'play';
    const b = Array(CELLS).fill(EMPTY);
    return { b, rule, black, turn: black, phase, moves: 0, stones: 0, last: -1, five: null, over: null };
  },
  play(state, _seat, m) {
    if (!ACTIONS[state.phase](state, m)) return false;
    state.moves++;
    return true;
  },
});
