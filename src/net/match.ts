import type { Level, Outcome, Seat } from '../base/terms.ts';
import type {
  HockeyArena,
  MatchEnd,
  MatchOptions,
  NetMessage,
  PartyEnd,
  PartyEvent,
  PartyPlayer,
  PartySnapshot,
  Person,
  PongArena,
  Snapshot,
  TurnPosition,
} from './wire.ts';

// What a round is given online. Times are monotonic milliseconds, but `left` and `time` are seconds.

/** The server no longer knows the match, or the player could not get back to it. */
export interface LostEnd {
  readonly r: 'unknown';
  readonly why: 'lost';
}
export interface SnapSample<S> {
  readonly a: S;
  readonly b: S;
  /** How far the drawing moment lies between the two, 0 to 1. */
  readonly f: number;
}
export type Arrived<S> = S & { readonly at: number };

export interface RealtimeMatch {
  readonly kind?: undefined;
  readonly game: string;
  readonly you: Seat;
  readonly opp: Person;
  readonly stake: number;
  readonly opt: MatchOptions;
  readonly arena: HockeyArena | PongArena;
  readonly win: unknown;
  readonly snaps: readonly Arrived<Snapshot>[];
  readonly sc: readonly [number, number];
  readonly ph: 'count' | 'play';
  readonly cd: number;
  readonly wait: number;
  readonly result: MatchEnd | null;
  readonly lost: boolean;
  /** Own position as fractions of the arena; sent at most every 33 ms. */
  input(x: number, y: number): void;
  sample(delay?: number): SnapSample<Arrived<Snapshot>> | null;
  /** The event codes of the snapshots that the drawn picture has reached. */
  take(delay?: number): readonly string[];
  leave(): void;
  onMessage(msg: NetMessage): void;
}

export type TurnEvent<S, M> =
  | { readonly type: 'mv'; readonly seat: Seat; readonly m: M; readonly st: S }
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
  readonly time: number;
  readonly rk: string;
  readonly st: S;
  readonly turn: Seat;
  readonly n: number;
  readonly left: number;
  readonly myTurn: boolean;
  /** An own move is sent and not confirmed yet. */
  readonly waiting: boolean;
  /** Until when the server waits for the opponent who dropped; 0 when he is there. */
  readonly oppWait: number;
  drawOffer: boolean;
  readonly drawSent: boolean;
  result: MatchEnd | LostEnd | null;
  lost: boolean;
  /** Kept by the engine: the game's own end, until the server's verdict arrives. */
  localEnd: {
    readonly stats: readonly (readonly [string, string])[];
    readonly title?: string;
    readonly delay: number;
  } | null;
  _ended: boolean;
  /** False when it is not the player's turn; the server judges the move again. */
  move(m: M): boolean;
  resign(): void;
  offerDraw(): void;
  leave(): void;
  take(): readonly TurnEvent<S, M>[];
  onMessage(msg: NetMessage): void;
}

export type PartyNews<S> =
  ({ readonly type: 'ev' } & Omit<PartyEvent, 't'>) | { readonly type: 'load'; readonly st: S };

export interface PartyMatch<S = unknown> {
  readonly kind: 'party';
  readonly game: string;
  readonly code: string;
  readonly you: number;
  readonly players: readonly PartyPlayer[];
  readonly time: number;
  readonly rk: string;
  readonly st: S;
  readonly n: number;
  readonly left: number;
  readonly rtt: number | null;
  readonly snaps: readonly Arrived<PartySnapshot>[];
  /** Effect events that the game has not taken yet; it empties the list. */
  rtEv: unknown[];
  result: PartyEnd | { readonly winner?: undefined; readonly why: 'lost' } | null;
  lost: boolean;
  input(o: Readonly<Record<string, unknown>>): void;
  act(a: Readonly<Record<string, unknown>>): void;
  sample(delay?: number): SnapSample<Arrived<PartySnapshot>> | null;
  take(): readonly PartyNews<S>[];
  leave(): void;
  onMessage(msg: NetMessage): void;
}
export type Match = RealtimeMatch | TurnMatch | PartyMatch;
export type MatchOutcome = Outcome | 'void' | 'unknown';
