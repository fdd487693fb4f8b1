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

// The types of `E.online`: the server's view of a match, and the calls that act in it. The play screen feeds in server
// messages, and the game reads the state every frame, through the turn, party or real-time kit.

export type Match = RealtimeMatch | TurnMatch | PartyMatch;

/** The server no longer knows the match, or the player could not rejoin it. */
export interface LostEnd {
  readonly r: 'unknown';
  readonly why: 'lost';
  readonly dur?: undefined;
  readonly st?: undefined;
  readonly winner?: undefined;
  readonly over?: undefined;
}
export const LOST: LostEnd = { r: 'unknown', why: 'lost' };

/** A snapshot with its arrival time, by `performance.now()`. */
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
  /** The snapshots of about the last second, oldest first. */
  readonly snaps: readonly Arrived<S>[];
  // From the newest snapshot.
  readonly sc: readonly [own: number, theirs: number];
  readonly ph: 'count' | 'play';
  readonly cd: number;
  readonly wait: number;
  result: MatchEnd | null;
  lost: boolean;
  /** Sends the player's position as fractions of the arena. Throttled, so call it every frame. */
  input(x: number, y: number): void;
  /** The state `delay` ms ago, so that there is a next snapshot to interpolate to. Null before the first snapshot. */
  sample(delay?: number): SnapSample<S> | null;
  /** Returns the event codes of the snapshots older than `delay` ms, each only once. */
  take(delay?: number): readonly string[];
  leave(): void;
  onMessage(msg: NetMessage): void;
}

type TurnEvent<S, M> =
  /** The server accepted a move; the player's own come back too. */
  | { readonly type: 'mv'; readonly seat: Seat; readonly m: M; readonly st: S }
  /** Replaces the whole position. `bad`: the server refused the player's move. */
  | { readonly type: 'load'; readonly st: S; readonly bad: boolean }
  | { readonly type: 'end'; readonly st: S };

export interface TurnMatch<S extends TurnPosition = TurnPosition, M = unknown> {
  readonly kind: 'turn';
  readonly game: string;
  /** Of the room in which the players met; none after a quick match. */
  readonly code?: string;
  readonly you: Seat;
  readonly opp: Person;
  readonly stake: number;
  readonly opt: MatchOptions;
  /** The level of the server's AI in a ranked AI match. */
  readonly ai: Level | null;
  /** Seconds for a move. */
  readonly time: number;
  /** The key for rejoining after a lost connection. */
  readonly rk: string;
  /** The first `rk`, which names the match on this device: the server sends another after each return. */
  id: string;
  /** The position that the server last accepted. */
  readonly st: S;
  readonly turn: Seat;
  /** Moves made. */
  readonly n: number;
  /** Seconds left for the side to move. */
  readonly left: number;
  readonly myTurn: boolean;
  /** An own move is sent and not confirmed yet. */
  readonly waiting: boolean;
  /** Until when, by `performance.now()`, the server waits for a disconnected opponent; 0 while connected. */
  readonly oppWait: number;
  /** The opponent offers a draw; false again once the player has answered. */
  readonly drawOffer: boolean;
  /** The position, by its `n`, in which the player declined an offer. The server repeats the offer after a rejoin. */
  drawDeclined: number | null;
  /** The player offered a draw since the last move. */
  readonly drawSent: boolean;
  result: MatchEnd | LostEnd | null;
  lost: boolean;
  /** Set by the engine: what the game passed to `E.end`, held until the server's result arrives. */
  localEnd: {
    readonly stats: readonly (readonly [string, string])[];
    readonly title?: string;
    readonly delay: number;
  } | null;
  /** Set by the engine once it has ended the round with `result`. */
  _ended: boolean;
  /** Sends a move. Returns false and sends nothing when it is not the player's turn. */
  move(m: M): boolean;
  resign(): void;
  offerDraw(): void;
  /** Answers the opponent's offer. */
  answerDraw(accept: boolean): void;
  leave(): void;
  /** Events that the game has not taken yet, oldest first. */
  readonly evs: TurnEvent<S, M>[];
  /** Empties `evs` and returns what it held. */
  take(): readonly TurnEvent<S, M>[];
  onMessage(msg: NetMessage): void;
}

type Fields = Readonly<Record<string, unknown>>;
export type PartyMatchEvent<S, A> =
  /** An action of any player, the own included, with the game's own fields `A`. */
  | ({ readonly type: 'ev'; readonly seat: number; readonly n: number; readonly st: S; readonly left: number } & A)
  | { readonly type: 'load'; readonly st: S };

export interface PartyMatch<S = unknown, A = Fields, Snap = PartySnapshot> {
  readonly kind: 'party';
  readonly game: string;
  readonly code: string;
  readonly you: number;
  /** By seat. */
  readonly players: readonly PartyPlayer[];
  /** Seconds for a turn. */
  readonly time: number;
  readonly rk: string;
  /** The first `rk`, as in `TurnMatch`. */
  id: string;
  readonly st: S;
  /** Number of the last action. */
  readonly n: number;
  /** Seconds left for the turn. */
  readonly left: number;
  /** Round trip in ms; null before it was measured. */
  readonly rtt: number | null;
  /** Real-time games: the snapshots of about the last second, oldest first. */
  readonly snaps: readonly Arrived<Snap>[];
  /** Effect events from those snapshots. The game empties the list as it plays them. */
  rtEv: unknown[];
  result: PartyEnd | LostEnd | null;
  lost: boolean;
  /** Sends at once: the game must throttle its calls. */
  input(fields: Fields): void;
  act(action: Fields): void;
  sample(delay?: number): SnapSample<Snap> | null;
  take(): readonly PartyMatchEvent<S, A>[];
  leave(): void;
  onMessage(msg: NetMessage): void;
}

/** A match as its factory sees it: the fields that are read-only elsewhere can be written. */
export type Writable<M extends Match> = { -readonly [K in keyof M]: M[K] };
