import type { Level, Seat } from '../../../src/base/terms.ts';
import type { MatchEnd, MatchOptions, RealtimeStart, ServerMessage, TurnStart } from '../../../src/net/wire.ts';
import type { PlayerMessage } from '../hall/player.ts';
import type { Timers } from '../hall/timers.ts';

// What two players have to do with their match.

export interface Terms {
  readonly game: string;
  readonly stake: number;
  readonly opt: MatchOptions;
  /** The level of a ranked AI match, in which one of the players is the computer. */
  readonly ai?: Level;
}
export interface Verdict {
  /** Null: a draw. */
  readonly winner: Seat | null;
  readonly why: string;
  /** Nobody won or lost. */
  readonly void?: true;
}

/** What a match has of the two who play it. */
export interface MatchContext extends Terms {
  readonly timers: Timers;
  /** Reaches nobody while the seat's player is away. */
  send(seat: Seat, message: ServerMessage): void;
  /** A key that brings the seat's player back after a drop. */
  newRejoinKey(seat: Seat): string;
  isAi(seat: Seat): boolean;
  end(verdict: Verdict): void;
}
type Own<S> = Omit<S, 't' | 'game' | 'you' | 'opp' | 'stake' | 'opt'>;
/** A kind of match: what happens between the start and the verdict. */
export interface Match {
  start(seat: Seat): Own<TurnStart> | Own<RealtimeStart>;
  receive(seat: Seat, message: PlayerMessage): void;
  drop(seat: Seat): void;
  /** Whoever got a key is back. */
  rejoin?(seat: Seat): void;
  /** Whether the seat's player has done anything yet. */
  moved(seat: Seat): boolean;
  /** What the verdict comes with. */
  final(seat: Seat): Partial<MatchEnd>;
}

export const SEATS = [0, 1] as const;
export const other = (seat: Seat): Seat => (seat === 0 ? 1 : 0);
