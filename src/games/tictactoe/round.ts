import type { Seat } from '../../base/terms.ts';
import { E } from '../../engine/e.ts';
import type { Board } from '../../kits/turn/board.ts';
import { net } from '../../kits/turn/net.ts';
import { turnLine, whoPlays } from '../../kits/turn/screen.ts';
import about from './about.ts';
import { TTT_CAP, type TttState } from './rules.ts';

/** Seat 0 plays X. Times are those of `E.clock`. */
export interface Round extends Board<TttState, number> {
  readonly first: Seat;
  /** When each cell got its mark. */
  readonly placedAt: number[];
  /** The mark that the last move took off the board. */
  gone: { readonly cell: number; readonly seat: Seat; readonly at: number } | null;
}

/** The names of two players on one device. */
export const PLAYERS = ['1P', '2P'] as const;

export const nameOf = ({ own }: Round, seat: Seat): string => whoPlays(seat, own, PLAYERS);

/** The line under the board. */
export function status(round: Round): string {
  const { over, turn } = round.pos;
  if (over) return endLine(round, over.winner);
  if (E.p2) return `${PLAYERS[turn]} 차례 (${about.seatNames[turn]})`;
  if (net() && turn !== round.own) return `${nameOf(round, turn)} 차례…`;
  return turnLine(turn, round.own, about.seatNames);
}

function endLine(round: Round, winner: Seat | null): string {
  if (winner === null) return `${TTT_CAP}수 · 무승부`;
  if (E.p2) return `${PLAYERS[winner]} 승리!`;
  return winner === round.own ? '이겼어요!' : `${nameOf(round, winner)} 승리`;
}
