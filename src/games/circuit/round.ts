// The state of a circuit round, and the turning and locking of its tiles.

import type { Point } from '../../base/geometry.ts';
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { isAmount, isIntList, type PuzzleRound, type Saved } from '../../kits/puzzle/index.ts';
import type { CircuitHint } from './hint.ts';
import type { CircuitData } from './make.ts';
import { lit, rotN, turnsTo } from './rules.ts';

/** Seconds for which a tile is held to lock or unlock it. */
export const LONG_PRESS_SEC = 0.38;

export interface State {
  readonly puzzle: CircuitData;
  /** The player's mask of each tile. */
  m: number[];
  lit: ReadonlySet<number>;
  turns: number;
  lock: Set<number>;
  /** The turned tiles. */
  readonly undo: number[];
  /** The pointer that is down on a tile and has not acted yet, where it went down, and the seconds since. */
  press: { readonly id: number; readonly tile: number; readonly from: Point; held: number } | null;

  // Animations, each with the `E.clock` of its start.
  /** Per turned tile, the degrees by which its lines were drawn behind its mask. */
  readonly anim: Map<number, { readonly degrees: number; readonly at: number }>;
  /** The locked tile that the player last tried to turn. */
  refused: { readonly tile: number; readonly at: number };
  solvedAt: number;
}
export type Round = State & PuzzleRound<CircuitHint>;

export const start = (puzzle: CircuitData): State => ({
  puzzle,
  m: [...puzzle.masks],
  lit: lit(puzzle.w, puzzle.h, puzzle.masks),
  turns: 0,
  lock: new Set(),
  undo: [],
  press: null,
  anim: new Map(),
  refused: { tile: -1, at: -1 },
  solvedAt: -1,
});

/** A saved board fits when every tile has the shape that the puzzle gives it. */
export function restore(round: Round, { m, turns, lock }: Saved): boolean {
  const { w, h, masks } = round.puzzle;
  if (!isIntList(m, masks.length, 15) || m.some((mask, i) => turnsTo(masks[i], mask) < 0)) return false;
  const locked = [...m.keys()].filter((i) => Array.isArray(lock) && lock.includes(i));
  patch(round, { m, lit: lit(w, h, m), turns: isAmount(turns) ? turns : 0, lock: new Set(locked) });
  return true;
}

/** The share of a tile's drawing angle that is left after one second. */
const SWING_DECAY = 1e-6;
const MIN_SWING_DEGREES = 0.5;

/** The degrees, clockwise, by which a tile is drawn away from its mask while it swings into place. */
export function swingOf({ anim }: Round, tile: number): number {
  const swing = anim.get(tile);
  const degrees = swing ? swing.degrees * SWING_DECAY ** (E.clock - swing.at) : 0;
  return Math.abs(degrees) < MIN_SWING_DEGREES ? 0 : degrees;
}

/** Turns a tile by a quarter: 1 clockwise, -1 back. */
function rotate(round: Round, tile: number, quarters: 1 | -1): void {
  const { puzzle, m, turns } = round;
  m[tile] = rotN(m[tile], quarters);
  round.anim.set(tile, { degrees: swingOf(round, tile) - 90 * quarters, at: E.clock });
  patch(round, { lit: lit(puzzle.w, puzzle.h, m), turns: Math.max(0, turns + quarters), hint: null });
}

export function turn(round: Round, tile: number): void {
  round.undo.push(tile);
  rotate(round, tile, 1);
}

/** Turns the last tile back, also when it has been locked since. */
export function undo(round: Round): boolean {
  const tile = round.undo.pop();
  if (tile !== undefined) rotate(round, tile, -1);
  return tile !== undefined;
}
