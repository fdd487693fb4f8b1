import type { Level, Seat } from '../base/terms.ts';
import type {
  HockeyArena,
  MatchEnd,
  MatchOptions,
  NetMessage,
  PartyEnd,
  PartyPlayer,
  PartySnapshot,
  Person,
  PongArena,
  Snapshot,
  TurnPosition,
} from './wire.ts';

// What a round is given online: the server's view of the match, and the way to act in it. The play screen hands in the
// messages, the game reads every frame. A game names its own types: `E.online as TurnMatch<ChessState, ChessMove>`.

export type Match = RealtimeMatch | TurnMatch | PartyMatch;

/** The server no longer knows the match, or the player could not get back to it. */
export interface LostEnd {
  readonly r: 'unknown';
  readonly why: 'lost';
  readonly st?: undefined;
  readonly winner?: undefined;
}
export const LOST: LostEnd = { r: 'unknown', why: 'lost' };

/** A snapshot with the monotonic millisecond of its arrival. */
export type Arrived<S> = S & { readonly at: number };
/** The snapshots around the drawing moment, which lies `f` (0 to 1) of the way from `a` to `b`. */
export interface SnapSample<S> {
  readonly a: Arrived<S>;
  readonly b: Arrived<S>;
  readonly f: number;
}

/** Air hockey and pong: the server moves everything but the own mallet or paddle. */
export interface RealtimeMatch<A = HockeyArena | PongArena, S = Snapshot> {
  readonly kind?: undefined;
  readonly game: string;
  readonly you: Seat;
  readonly opp: Person;
  readonly stake: number;
  readonly opt: MatchOptions;
  readonly arena: A;
  readonly win: unknown;
  /** The last second, oldest first. */
  readonly snaps: readonly Arrived<S>[];
  // From the newest snapshot.
  readonly sc: readonly [own: number, theirs: number];
  readonly ph: 'count' | 'play';
  readonly cd: number;
  readonly wait: number;
  result: MatchEnd | null;
  lost: boolean;
  /** Own position as fractions of the arena. Call it every frame: what comes too soon after the last is not sent. */
  input(x: number, y: number): void;
  /** What to draw: the state `delay` ms ago, so that there is a next snapshot to move towards. Null before the first. */
  sample(delay?: number): SnapSample<S> | null;
  /** The event codes that the drawn picture has reached, each once. */
  take(delay?: number): readonly string[];
  leave(): void;
  onMessage(msg: NetMessage): void;
}

export type TurnEvent<S, M> =
  /** The server accepted a move; the player's own come back too. */
  | { readonly type: 'mv'; readonly seat: Seat; readonly m: M; readonly st: S }
  /** Take over the whole position. `bad`: the server refused what the player did. */
  | { readonly type: 'load'; readonly st: S; readonly bad: boolean }
  | { readonly type: 'end'; readonly st: S };

export interface TurnMatch<S extends TurnPosition = TurnPosition, M = unknown> {
  readonly kind: 'turn';
  readonly game: string;
  readonly you: Seat;
  readonly opp: Person;
  readonly stake: number;
  readonly opt: MatchOptions;
  /** The level of the server's AI in a ranked AI match. */
  readonly ai: Level | null;
  /** Seconds for a move. */
  readonly time: number;
  /** Rejoins the match after a drop. */
  readonly rk: string;
  /** The position that the server last accepted. */
  readonly st: S;
  readonly turn: Seat;
  /** Moves made. */
  readonly n: number;
  /** Seconds that whoever moves has left. */
  readonly left: number;
  readonly myTurn: boolean;
  /** An own move is sent and not confirmed yet. */
  readonly waiting: boolean;
  /** The monotonic millisecond until which the server waits for an opponent who dropped; 0 when he is there. */
  readonly oppWait: number;
  /** The opponent offers a draw; false again once the player was asked. */
  drawOffer: boolean;
  /** The player offered one since the last move. */
  readonly drawSent: boolean;
  result: MatchEnd | LostEnd | null;
  lost: boolean;
  /** Kept by the engine: the game's own end, until the server's verdict arrives. */
  localEnd: {
    readonly stats: readonly (readonly [string, string])[];
    readonly title?: string;
    readonly delay: number;
  } | null;
  /** Kept by the engine: the verdict was taken. */
  _ended: boolean;
  /** False, and nothing is sent, when the player may not move now. The server judges the move again. */
  move(m: M): boolean;
  resign(): void;
  /** Also accepts the opponent's offer. */
  offerDraw(): void;
  leave(): void;
  /** What happened since the last call, in order. */
  take(): readonly TurnEvent<S, M>[];
  onMessage(msg: NetMessage): void;
}

type Fields = Readonly<Record<string, unknown>>;
export type PartyNews<S, A> =
  /** An action of any player, the own included, with the game's own fields `A`. */
  | ({ readonly type: 'ev'; readonly seat: number; readonly n: number; readonly st: S; readonly left: number } & A)
  | { readonly type: 'load'; readonly st: S };

export interface PartyMatch<S = unknown, A = Fields> {
  readonly kind: 'party';
  readonly game: string;
  readonly code: string;
  readonly you: number;
  /** By seat. */
  readonly players: readonly PartyPlayer[];
  /** Seconds for a turn. */
  readonly time: number;
  readonly rk: string;
  readonly st: S;
  /** Number of the last action. */
  readonly n: number;
  /** Seconds left for the turn. */
  readonly left: number;
  /** Round trip in ms; null before it was measured. */
  readonly rtt: number | null;
  /** The last second of a real-time game, oldest first. */
  readonly snaps: readonly Arrived<PartySnapshot>[];
  /** Its effect events that the game has not taken yet; the game empties the list. */
  rtEv: unknown[];
  result: PartyEnd | LostEnd | null;
  lost: boolean;
  /** Sends at once: the game keeps the pace. */
  input(fields: Fields): void;
  act(action: Fields): void;
  sample(delay?: number): SnapSample<PartySnapshot> | null;
  take(): readonly PartyNews<S, A>[];
  leave(): void;
  onMessage(msg: NetMessage): void;
}

/** A match in the hands of its maker, who alone changes what is read-only to everybody else. */
export type Held<M extends Match> = { -readonly [K in keyof M]: M[K] };
