import type { Seat } from '../../base/terms.ts';
import { E } from '../../engine/e.ts';
import { type ChessMove, initial, type Side } from './core.ts';
import type { ChessTurn } from './rules.ts';

/** What is noted as "at" is a moment of `E.clock`. */
export interface Round extends ChessTurn {
  readonly own: Seat;
  sel: number;
  /** The square that the arrow keys have reached, -1 while they are not in use. */
  cursor: number;
  legal: readonly ChessMove[];
  movedAt: number;
  /** The four moves between which a pawn on its last step has to choose. */
  promo: readonly ChessMove[];
  thinking: boolean;
  /** The last press that could do nothing. `king`: the piece has to guard its king. */
  refused: { readonly square: number; readonly king: boolean; readonly at: number };
  /** The verdict, once the round is over. */
  msg: string;
}

export const MOVING = 0.22;
/** 0 to 1. Nobody acts before the last move has arrived. */
export const travelled = ({ movedAt }: Round): number => E.progress(movedAt, MOVING);

const START = initial().b;
/** What a side has lost, greatest first. Read off the board, so that it is right after a rejoined match, too. */
export function lost(b: readonly number[], side: Side): number[] {
  const count = (board: readonly number[], piece: number) => board.filter((at) => at === piece).length;
  const missing = [5, 4, 3, 2, 1].map((code) => count(START, code * side) - count(b, code * side));
  const promoted = missing.reduce((sum, n) => sum + Math.max(0, -n), 0);
  missing[4] -= promoted; // a promoted pawn was not taken
  return missing.flatMap((n, i) => Array(Math.max(0, n)).fill((5 - i) * side));
}
