import type { Seat } from '../../base/terms.ts';
import { E } from '../../engine/e.ts';
import { type Board, isMoving } from '../../kits/turn/board.ts';
import { net, seatName } from '../../kits/turn/net.ts';
import { turnLine } from '../../kits/turn/screen.ts';
import about from './about.ts';
import type { C4State } from './rules.ts';

/** Seat 0 is yellow. While the board is moving, the disc on `pos.last` is still in the air. */
export interface Round extends Board<C4State, number> {
  /** The pointer whose release will drop a disc. */
  held: number | null;
  /** The previewed column, or -1. */
  hover: number;
  /** Seconds from the last disc's release until it first hits the pile. */
  fallSeconds: number;
  /** The sound of that disc's bounce is still to be played. */
  bounceDue: boolean;
}

/** The line under the board. */
export function status(round: Round): string {
  const { own, pos } = round;
  if (isMoving(round)) return '';
  if (pos.over) return endLine(pos.over.winner, own);
  const color = about.seatNames[pos.turn];
  if (E.p2) return `${color} 차례 · 줄을 탭하세요`;
  if (pos.turn !== own) return turnLine(pos.turn, own, about.seatNames);
  return net() ? `내 차례 (${color}) · 줄을 탭하세요` : `떨어뜨릴 줄을 탭하세요 (${color})`;
}

function endLine(winner: Seat | null, own: Seat): string {
  if (winner === null) return '무승부';
  if (E.p2) return `${about.seatNames[winner]} 4개 연결!`;
  if (winner === own) return '4개 연결! 이겼어요';
  return net() ? `${seatName(winner)}님이 4개를 이었어요` : 'AI가 4개를 이었어요';
}
