import type { Level, Seat } from '../../../src/base/terms.ts';
import type { TurnState } from '../../../src/kits/turn/rules.ts';
import type { MatchEnd, MatchOptions, RealtimeStart, ServerMessage, TurnStart } from '../../../src/net/wire.ts';
import type { PlayerMessage } from '../hall/player.ts';
import type { Timers } from '../hall/timers.ts';

// The interface between a duel (duel.ts) and the two kinds of match that it runs (turns.ts, realtime.ts).

export interface Terms {
  readonly game: string;
  readonly stake: number;
  readonly opt: MatchOptions;
  /** The AI's level in a ranked AI match; absent between two people. */
  readonly ai?: Level;
}
export interface Verdict {
  /** Null for a draw and for a void match. */
  readonly winner: Seat | null;
  readonly why: string;
  /** The match does not count, and stakes are refunded. */
  readonly void?: true;
}

/** What the duel provides to its match. */
export interface MatchContext extends Terms {
  readonly timers: Timers;
  /** Drops the message while the seat's player is disconnected. */
  send(seat: Seat, message: ServerMessage): void;
  /** Returns a key with which the seat's player can rejoin after a drop. */
  newRejoinKey(seat: Seat): string;
  isAi(seat: Seat): boolean;
  /** Finds a go position's dead stones on a worker thread. `take` is not called once the match has ended. */
  findDead(state: TurnState, take: (dead: number[]) => void): void;
  end(verdict: Verdict): void;
}
type Own<S> = Omit<S, 't' | 'game' | 'you' | 'opp' | 'stake' | 'opt'>;
/** The play between the start and the verdict: by turns or in real time. */
export interface Match {
  start(seat: Seat): Own<TurnStart> | Own<RealtimeStart>;
  receive(seat: Seat, message: PlayerMessage): void;
  drop(seat: Seat): void;
  /** Called when a dropped player is back. Absent in a match that cannot be rejoined. */
  rejoin?(seat: Seat): void;
  /** Whether the seat's player has done anything yet. */
  moved(seat: Seat): boolean;
  /** The match's own fields of the `end` message. */
  final(seat: Seat): Partial<MatchEnd>;
}

/** Two lines that fail together are noticed up to a heartbeat apart. Within this time neither player went first. */
export const TOGETHER_MS = 3000;

export const SEATS = [0, 1] as const;
