import type { Rng } from '../../base/seed.ts';
import { patch } from '../../base/util.ts';
import { int } from '../../kits/turn/rules.ts';

// A piece at home stands at -1. The outer ring runs from 1 to 20, with the corners 5, 10 and 15, and leaves the board after
// 20, where it also began. The diagonals are 21 to 25 (from corner 5) and 26 to 29 (from corner 10); both cross 23.

export const YUT_HOME = -1;
export const YUT_OUT = 99;

const RING = [YUT_HOME, ...Array.from({ length: 20 }, (_, i) => i + 1), YUT_OUT];
/** The routes that a piece takes after stopping on one of their stations. Where two cross, the first listed is taken. */
const SHORTCUTS = [
  [23, 28, 29, 20, YUT_OUT],
  [5, 21, 22, 23, 24, 25, 15, 16, 17, 18, 19, 20, YUT_OUT],
  [10, 26, 27, 23, 28, 29, 20, YUT_OUT],
];
const CORNERS = [5, 10];

/** The name of every throw, by the steps that it gives. */
export const YUT_NAMES: Readonly<Record<number, string>> = {
  '-1': '빽도',
  1: '도',
  2: '개',
  3: '걸',
  4: '윷',
  5: '모',
};

interface YutPiece {
  at: number;
  /** The stations that the piece came by, for stepping back. */
  tr: readonly number[];
}
export interface YutOption {
  readonly from: number;
  /** The pieces that stand there, and move together. */
  readonly pieces: readonly number[];
  /** The stations passed, the destination last. */
  readonly path: readonly number[];
  readonly dest: number;
  /** From a corner, round the outer ring instead of the shortcut. */
  readonly alt?: boolean;
}
export interface YutMove extends YutOption {
  readonly r: number;
  readonly alt: boolean;
  /** Pieces caught. */
  readonly got: number;
}
export interface YutState {
  /** Seats. */
  n: number;
  /** Pieces of a side. */
  P: number;
  /** The side of every seat, in team play. */
  tm?: readonly number[];
  /** By side. */
  pc: YutPiece[][];
  turn: number;
  /** Throws that are not used yet, and how many more are due before the next move. */
  pend: number[];
  bonus: number;
  /** Pieces that each seat has caught. */
  caught: number[];
  moves: number;
  last: (YutMove & { readonly seat: number; readonly a: 'move' }) | { seat: number; a: 'throw'; r: number } | null;
  /** Throws that the last check discarded as unusable. */
  dropped?: number;
  over: { readonly winner: number; readonly why: 'home'; readonly side?: number } | null;
}

/** The stations passed with `n` steps. `outer`: past a corner's shortcut. */
export function yutSteps(st: number, n: number, outer = false): number[] {
  const staysOnRing = RING.includes(st) && (outer || !CORNERS.includes(st));
  const road = (staysOnRing ? null : SHORTCUTS.find((stations) => stations.includes(st))) ?? RING;
  const next = road.indexOf(st) + 1;
  return road.slice(next, next + n);
}
/** Steps that are left until a piece is out. */
export const yutRem = (st: number): number => yutSteps(st, YUT_OUT).length;

/** Four sticks, each as likely to land flat as not. The first is marked: flat on its own, it means one step back. */
export function yutThrow(rnd: Rng = Math.random): number {
  const flat = [0, 1, 2, 3].map(() => rnd() < 0.5);
  const n = flat.filter(Boolean).length;
  if (n === 1 && flat[0]) return -1;
  return n || 5;
}

export function yutNew(n: number, team = false): YutState {
  const seats = team ? 4 : n;
  const sides = team ? 2 : n;
  const P = sides === 2 ? 4 : 3;
  return {
    n: seats,
    P,
    ...(team && { tm: [0, 1, 0, 1] }),
    pc: Array.from({ length: sides }, () => Array.from({ length: P }, () => ({ at: YUT_HOME, tr: [] }))),
    turn: 0,
    pend: [],
    bonus: 1,
    caught: Array(seats).fill(0),
    moves: 0,
    last: null,
    over: null,
  };
}

export const yutSide = ({ tm }: YutState, seat: number): number => tm?.[seat] ?? seat;

/** What a seat can do with a throw. */
export function yutOptions(state: YutState, seat: number, r: number): YutOption[] {
  const own = state.pc[yutSide(state, seat)];
  const options: YutOption[] = [];
  const add = (from: number, pieces: number[], path: number[], alt?: true) =>
    options.push({ from, pieces, path, dest: path[path.length - 1], ...(alt && { alt }) });

  for (const from of new Set(own.map(({ at }) => at))) {
    if (from === YUT_HOME || from === YUT_OUT) continue;
    const stack = [...own.keys()].filter((i) => own[i].at === from);
    const back = own[stack[0]].tr.at(-2);
    if (r > 0) add(from, stack, yutSteps(from, r));
    else if (back !== undefined) add(from, stack, [back]);
    if (r > 0 && CORNERS.includes(from)) add(from, stack, yutSteps(from, r, true), true);
  }
  const waiting = own.findIndex(({ at }) => at === YUT_HOME);
  if (r > 0 && waiting >= 0) add(YUT_HOME, [waiting], yutSteps(YUT_HOME, r));
  return options;
}

/** Throws for the seat to act and returns the result, or null if no throw is due. */
export function yutThrowIn(state: YutState, rnd?: Rng): number | null {
  if (state.over || !state.bonus) return null;
  const r = yutThrow(rnd);
  if (r < 4) state.bonus--; // yut and mo earn another throw
  state.pend.push(r);
  state.last = { seat: state.turn, a: 'throw', r };
  settle(state);
  return r;
}

/** Moves the stack at `from` by throw `ri` of the seat to act. Returns null and changes nothing if that is illegal. */
export function yutMoveIn(state: YutState, ri: unknown, from: unknown, alt: unknown = false): YutMove | null {
  const { turn: seat, pend } = state;
  const r = pend[int(ri)];
  if (state.over || state.bonus || !r) return null;
  const option = yutOptions(state, seat, r).find((way) => way.from === from && Boolean(way.alt) === (alt === true));
  if (!option) return null;

  pend.splice(int(ri), 1);
  state.moves++;
  const got = carry(state, option, r);
  if (got) {
    state.caught[seat] += got;
    state.bonus++;
  }
  const side = yutSide(state, seat);
  if (state.pc[side].every(({ at }) => at === YUT_OUT)) {
    state.over = { winner: seat, why: 'home', ...(state.tm && { side }) };
  }
  const move = { r, ...option, alt: alt === true, got };
  state.last = { seat, a: 'move', ...move };
  settle(state);
  return move;
}

/** Moves the pieces, sends home the opposing pieces at the destination, and returns their number. */
function carry(state: YutState, { from, pieces, path, dest }: YutOption, r: number): number {
  const own = state.pc[yutSide(state, state.turn)];
  const out = dest === YUT_OUT;
  const before = from === YUT_HOME ? [20] : own[pieces[0]].tr;
  const tr = r < 0 ? before.slice(0, -1) : [...before, ...path];
  for (const i of pieces) own[i] = { at: dest, tr: out ? [] : tr };
  if (out) return 0;

  const met = state.pc.filter((side) => side !== own).flatMap((side) => side.filter(({ at }) => at === dest));
  for (const piece of met) patch(piece, { at: YUT_HOME, tr: [] });
  return met.length;
}

/** Discards unusable throws. A step back is kept while another throw could still bring a piece onto the board. */
function settle(state: YutState): void {
  const { turn, pend, bonus, over } = state;
  if (over || bonus) return;
  const forward = pend.some((r) => r > 0);
  state.pend = pend.filter((r) => yutOptions(state, turn, r).length || (r < 0 && forward));
  state.dropped = pend.length - state.pend.length;
  if (state.pend.length) return;
  state.turn = (turn + 1) % state.n;
  state.bonus = 1;
}
