import { trAs } from '../../base/tr.ts';
import { E } from '../../engine/e.ts';
import { nameOf, serverNote } from '../../kits/party/seats.ts';
import { hasTurn, type Table } from '../../kits/party/table.ts';
import { type DotsState, dotsSide } from './rules.ts';

/** What an event says of a line: its number, and the boxes that it closed. */
export interface Drawn {
  readonly l: number;
  readonly got?: readonly number[];
}

/** Times are those of `E.clock`. */
export interface Round extends Table<DotsState, Drawn> {
  /** When each line began to be drawn in, and each box to be filled. Without an entry it is shown complete. */
  readonly drawnAt: Map<number, number>;
  readonly filledAt: Map<number, number>;
  /** Until this time the AI's next line, or the server's next event, waits. */
  restUntil: number;
  /** The free line under a pressed pointer, or -1. */
  hover: number;
  /** The line under the keyboard cursor; -1 while the cursor is hidden. */
  cursor: number;
  /** The last refused press. */
  refusedAt: number;
  /** The status line once the round is over. */
  msg: string;
}

export const SIDES = ['#3D8BFF', '#FF5A79', '#2FD18B', '#FFB020'] as const;

export const col = (g: DotsState, seat: number): string => SIDES[dotsSide(g, seat)];

/** The boxes of a seat's side. */
export const boxesOf = (g: DotsState, seat: number): number => g.sc[dotsSide(g, seat)];

/** The line under the board. */
export function status(round: Round): string {
  const { g, over, msg } = round;
  if (over || g.over) return msg;
  const name = nameOf(round, g.turn);
  if (hasTurn(round)) return `${E.p2 ? name : '내'} 차례 · 두 점 사이를 탭하세요`;
  return serverNote(round) || (g.turn === round.me ? '' : `${name} 차례`);
}

export const boxCount = (boxes: number): string => trAs(`${boxes}칸`, `칸 ${boxes}개`);
