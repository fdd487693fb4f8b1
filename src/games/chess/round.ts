import type { Board } from '../../kits/turn/board.ts';
import { type ChessMove, initial } from './core.ts';
import { type ChessPayload, type ChessTurn, sideOf } from './rules.ts';

export interface Round extends Board<ChessTurn, ChessPayload> {
  /** The selected square, or -1, and the moves of its piece. */
  sel: number;
  legal: readonly ChessMove[];
  /** The four promotions on offer while the player chooses one; else empty. */
  promo: readonly ChessMove[];
  /** The pieces that each seat has captured, from queen to pawn. */
  taken: number[][];
  /** When, by `E.clock`, the player last selected a piece that cannot leave its king unguarded. */
  pinnedAt: number;
  /** The title of the result, once the round is over. */
  msg: string;
}

export const MOVE_SECONDS = 0.22;

const START = initial().b;

/**
 * Works out a seat's captures from the board, for moves that this device has not seen. The number is exact, but a
 * promoted piece that was captured shows as a pawn.
 */
export function capturesOn(b: readonly number[], seat: number): number[] {
  const side = sideOf(1 - seat);
  const count = (board: readonly number[], piece: number) => board.filter((at) => at === piece).length;
  const missing = [5, 4, 3, 2, 1].map((code) => count(START, code * side) - count(b, code * side));
  const promoted = missing.reduce((sum, n) => sum + Math.max(0, -n), 0);
  missing[4] -= promoted; // a promoted pawn was not captured
  return missing.flatMap((n, i) => Array(Math.max(0, n)).fill((5 - i) * side));
}
