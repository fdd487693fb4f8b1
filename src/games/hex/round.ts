import type { Seat } from '../../base/terms.ts';
import { E } from '../../engine/e.ts';
import type { CanvasButton } from '../../kits/buttons.ts';
import { type Board, hasTurn } from '../../kits/turn/board.ts';
import { net, seatName } from '../../kits/turn/net.ts';
import about from './about.ts';
import { canSwap, type HexMove } from './core.ts';
import type { HexTurn } from './rules.ts';

export interface Round extends Board<HexTurn, HexMove> {
  /** The previewed cell, or -1. A second tap on it places the stone. */
  pick: number;
  /** The press under way. It counts only if it is released where it began. */
  press: { readonly id: number; readonly on: HexMove } | null;
  readonly swapBtn: CanvasButton<'swap'>;
  /** The keyboard focus is on the swap button. */
  onButton: boolean;
}

/** Each seat's edges. */
const EDGES = ['위 · 아래', '왼쪽 · 오른쪽'] as const;

export const maySwap = (round: Round): boolean => hasTurn(round) && canSwap(round.pos.st);

/** The line under the board. */
export function status(round: Round): string {
  const { over, turn } = round.pos;
  const color = about.seatNames[turn];
  if (over) return endLine(round, over.winner ?? turn);
  if (!hasTurn(round)) return net() ? `${seatName(turn)}님 차례…` : 'AI가 생각 중…';
  if (maySwap(round)) return '돌을 놓거나, 빨강의 첫 돌을 가져올 수 있어요';
  if (round.pick >= 0) return '한 번 더 탭하면 놓아요';
  return E.p2 ? `${color} 차례 · ${EDGES[turn]} 변을 이으세요` : `${EDGES[turn]} 변을 이으세요 (${color})`;
}

function endLine({ own }: Round, winner: Seat): string {
  if (E.p2) return `${about.seatNames[winner]}이 두 변을 이었어요!`;
  if (winner === own) return '두 변을 이었어요! 승리';
  return net() ? `${seatName(winner)}님이 두 변을 이었어요` : 'AI가 두 변을 이었어요';
}
