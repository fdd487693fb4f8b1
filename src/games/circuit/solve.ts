// Solves circuit with a person's deductions. Rule 1 fits a tile to its neighbours, rule 2 avoids loops, rule 3 keeps groups
// from being shut off, and rule 4 tries a mask and follows it to a contradiction.
//
// The order of the scans decides which rule a puzzle needs, and so which puzzle a seed gives: never change it.

import { groupMembers, groupRoots, type Link } from '../../kits/puzzle/groups.ts';
import { type Board, D, degree, isSolved, neighbour, opposite, orients, R, SIDES, type Side } from './rules.ts';

/** The deduction that fixed a line between two tiles. */
export type Reason = 'tile' | 'loop' | 'closed' | 'exit';

/** What is known of one tile. A line between two tiles is recorded on both. */
interface Tile {
  /** The masks still possible. */
  readonly cand: readonly number[];
  /** The sides known to be joined, and those known to be cut, the board's edge included. */
  readonly joined: number;
  readonly cut: number;
  readonly why: Readonly<Partial<Record<Side, Reason>>>;
}

/** A line between the tile `i` and the tile `j`, which lies across the side `s` of `i`. */
interface Line {
  readonly i: number;
  readonly j: number;
  readonly s: Side;
}

export interface CircuitState {
  readonly tiles: Tile[];
  /** Per tile, the lines to its neighbours. */
  readonly linesAt: readonly (readonly Line[])[];
  /** Every line once: per tile, the right one and then the lower one. */
  readonly lines: readonly Line[];
  /** A contradiction was met. */
  bad: boolean;
}

export const TRIAL_RULE = 4;

export function startState({ w, h, masks }: Board): CircuitState {
  const around = masks.map((_, i) => SIDES.map((s) => ({ i, j: neighbour(w, h, i, s), s })));
  const linesAt = around.map((four) => four.filter(({ j }) => j >= 0));
  const borderOf = (i: number) => around[i].reduce((sides, { j, s }) => (j < 0 ? sides | s : sides), 0);
  return {
    tiles: masks.map((m, i) => ({ cand: orients(m), joined: 0, cut: borderOf(i), why: {} })),
    linesAt,
    lines: linesAt.flat().filter(({ s }) => s === R || s === D),
    bad: false,
  };
}

const isOpen = ({ tiles }: CircuitState, { i, s }: Line): boolean => !((tiles[i].joined | tiles[i].cut) & s);

function setEdge({ tiles }: CircuitState, { i, j, s }: Line, to: 'joined' | 'cut', reason: Reason): void {
  const fix = (tile: Tile, side: number): Tile => ({
    cand: tile.cand,
    joined: to === 'joined' ? tile.joined | side : tile.joined,
    cut: to === 'cut' ? tile.cut | side : tile.cut,
    why: { ...tile.why, [side]: reason },
  });
  tiles[i] = fix(tiles[i], s);
  tiles[j] = fix(tiles[j], opposite(s));
}

/** Returns the lowest tile of each tile's group. */
const groups = ({ tiles, lines }: CircuitState): number[] =>
  groupRoots(
    tiles.length,
    lines.filter(({ i, s }) => tiles[i].joined & s).map(({ i, j }): Link => [i, j]),
  );

// ── the deductions: each applies its first find, and returns whether it had one ──────────────────────────────────────

function fitTile(state: CircuitState, i: number): boolean {
  const tile = state.tiles[i];
  const { cand, joined, cut } = tile;
  let inAll = 15;
  let inAny = 0;
  for (const m of cand) {
    inAll &= m;
    inAny |= m;
  }
  if (joined & ~inAll || cut & inAny) {
    const fitting = cand.filter((m) => (m & joined) === joined && !(m & cut));
    state.tiles[i] = { ...tile, cand: fitting };
    state.bad = !fitting.length;
    return true;
  }
  const agreed = (inAll | ~inAny) & ~(joined | cut) & 15;
  const line = agreed ? state.linesAt[i].find(({ s }) => agreed & s) : undefined;
  if (line) setEdge(state, line, inAll & line.s ? 'joined' : 'cut', 'tile');
  return Boolean(line);
}

function cutLoop(state: CircuitState): boolean {
  const roots = groups(state);
  const line = state.lines.find((each) => isOpen(state, each) && roots[each.i] === roots[each.j]);
  if (line) setEdge(state, line, 'cut', 'loop');
  return Boolean(line);
}

/** A line must not use up the last loose ends of two groups while other tiles remain outside them. */
function cutClosing(state: CircuitState): boolean {
  const { tiles } = state;
  const roots = groups(state);
  const members = groupMembers(roots);
  const looseEnds = (i: number) => degree(tiles[i].cand[0]) - degree(tiles[i].joined);
  const closes = ({ i, j }: Line) => {
    if (looseEnds(i) !== 1 || looseEnds(j) !== 1) return false;
    const both = [i, j].flatMap((end) => members.get(roots[end]) ?? []);
    return both.length < tiles.length && both.every((tile) => tile === i || tile === j || !looseEnds(tile));
  };
  const line = state.lines.find((each) => isOpen(state, each) && closes(each));
  if (line) setEdge(state, line, 'cut', 'closed');
  return Boolean(line);
}

/** Joins a group's only way out. A group without one is a contradiction. */
function joinOnlyExit(state: CircuitState): boolean {
  const members = groupMembers(groups(state));
  if (members.size === 1) return false;
  for (const group of members.values()) {
    // Rule 2 has cut the lines inside a group, so every open line leads out.
    const exits = group.flatMap((i) => state.linesAt[i].filter((line) => isOpen(state, line)));
    if (exits.length > 1) continue;
    if (exits.length) setEdge(state, exits[0], 'joined', 'exit');
    else state.bad = true;
    return true;
  }
  return false;
}

function refuteMask(state: CircuitState, i: number): boolean {
  const tile = state.tiles[i];
  if (tile.cand.length < 2) return false;
  const refuted = tile.cand.find((m) => {
    const trial = { ...state, tiles: state.tiles.with(i, { ...tile, cand: [m] }) };
    run(trial, TRIAL_RULE - 1);
    return trial.bad;
  });
  if (refuted) state.tiles[i] = { ...tile, cand: tile.cand.filter((m) => m !== refuted) };
  return Boolean(refuted);
}

/** The deductions of rules 1 to 4. */
const RULES: readonly ((state: CircuitState) => boolean)[] = [
  (state) => state.tiles.some((_, i) => fitTile(state, i)),
  cutLoop,
  (state) => cutClosing(state) || joinOnlyExit(state),
  (state) => state.tiles.some((_, i) => refuteMask(state, i)),
];

/** Applies the first deduction of the lowest rule that has one. Returns that rule, or 0 when there is none. */
export const step = (state: CircuitState, maxRule: number): number =>
  1 + RULES.findIndex((apply, index) => index < maxRule && apply(state));

/** Applies deductions until none is left or a contradiction shows. Returns the highest rule that was used. */
function run(state: CircuitState, maxRule: number): number {
  let highest = 1;
  while (!state.bad) {
    const rule = step(state, maxRule);
    if (!rule) break;
    highest = Math.max(highest, rule);
  }
  return highest;
}

export function solveLogic(board: Board, maxRule = TRIAL_RULE) {
  const state = startState(board);
  const rule = run(state, maxRule);
  const masks = state.tiles.map(({ cand }) => cand[0]);
  const decided = !state.bad && state.tiles.every(({ cand }) => cand.length === 1);
  return { solved: decided && isSolved(board.w, board.h, masks), rule, masks };
}
