import type { Point } from '../base/geometry.ts';
import type { ChatLine, ChatRefusal, Cosmetics, Level, Seat, Side } from '../base/terms.ts';
import type { RecordReply } from './routes.ts';

// The real-time protocol, shared by client and server: one WebSocket with JSON text frames, in which `t` names the
// message. `left` is always in milliseconds; `sec` and `time` are in seconds. `at` is the server's time of sending in
// milliseconds, from an arbitrary start.

export interface Person {
  readonly nick: string;
  readonly cos: Cosmetics;
}
/** A seat of a party match. `ai`: the AI plays it now; `bot`: it never had a person. */
export interface PartyPlayer extends Person {
  readonly ai?: boolean;
  readonly bot?: boolean;
  readonly gone?: boolean;
  readonly afk?: boolean;
}
/** The options of an online match: what the game's `onlineOpt` returns for the sheet's choices. */
export type MatchOptions = Readonly<Record<string, string | number>>;
export type Stake = 0 | 10 | 50 | 100 | 300;

// ── from the client ──────────────────────────────────────────────────────────────────────────────────────────────────

export type ClientMessage =
  /** First frame of every socket. `rk` rejoins a dropped match. The server closes an older socket of the same `page`. */
  | { t: 'hello'; v: number; build: number; nick: string; cos: Cosmetics; tok?: string; rk?: string; page?: string }
  | { t: 'ping'; c: number }
  | { t: 'chat'; q?: number; x?: string }
  // lobby and matching
  | { t: 'lobby'; game: string }
  | { t: 'queue'; game: string; stake: number; opt: MatchOptions }
  | { t: 'room'; game: string; pw: string | null; stake: number; opt: MatchOptions }
  | { t: 'join'; id: string; pw: string | null }
  | { t: 'ai'; game: string; lv: Level; opt: MatchOptions }
  | { t: 'cancel' }
  | { t: 'away'; on: boolean }
  | { t: 'reclaim'; id: string; key: string }
  | { t: 'rematch' }
  // a 1:1 match
  | { t: 'in'; x: number; y: number }
  | { t: 'leave' }
  | { t: 'mv'; m: unknown; n: number }
  | { t: 'resign' }
  | { t: 'draw' }
  // a party
  | { t: 'pmake'; game: string; max: number; pw: string | null }
  | { t: 'pjoin'; code: string; pw: string | null; key?: string }
  | { t: 'pquick'; game: string; max?: number }
  | { t: 'popt'; team: boolean; fill: boolean }
  | { t: 'pteam'; side: Side }
  | { t: 'psides'; sides: readonly Side[] }
  | { t: 'pshuffle' }
  | { t: 'pstart' }
  | { t: 'ppick'; v: string }
  | ({ t: 'pin' } & Readonly<Record<string, unknown>>)
  | ({ t: 'pact'; n: number } & Readonly<Record<string, unknown>>)
  | { t: 'pleave' };

// ── from the server ──────────────────────────────────────────────────────────────────────────────────────────────────

export interface RoomRow {
  readonly id: string;
  readonly lock: boolean;
  readonly stake: number;
  readonly host: Person;
  readonly age: number;
  readonly opt: MatchOptions;
}
export interface PartyRow {
  readonly id: string;
  readonly lock: boolean;
  readonly host: Person;
  readonly age: number;
  readonly n: number;
  readonly max: number;
}
/** In arena units: field size, radii of puck, mallet and corner, goal width, and the top speed of a mallet. */
export interface HockeyArena {
  readonly w: number;
  readonly h: number;
  readonly pr: number;
  readonly mr: number;
  readonly gw: number;
  readonly cr?: number;
  readonly maxMallet: number;
}
/** In arena units: field size, paddle size, ball radius, and the y of the own and the opponent's paddle. */
export interface PongArena {
  readonly w: number;
  readonly h: number;
  readonly pw: number;
  readonly ph: number;
  readonly br: number;
  readonly py0: number;
  readonly py1: number;
}

interface StartCommon {
  readonly t: 'start';
  readonly game: string;
  readonly you: Seat;
  readonly opp: Person;
  readonly stake?: number;
  readonly opt?: MatchOptions;
}
export interface RealtimeStart extends StartCommon {
  readonly kind?: undefined;
  readonly arena: HockeyArena | PongArena;
  readonly win?: unknown;
}
export interface TurnStart extends StartCommon {
  readonly kind: 'turn';
  /** The AI's level when the server plays the opponent in a ranked match. */
  readonly ai?: Level;
  readonly time: number;
  readonly rk: string;
  readonly st: TurnPosition;
  readonly turn: Seat;
  readonly left: number;
  readonly paused?: boolean;
  readonly at?: number;
}
/** The part of the state that all turn games share. */
export interface TurnPosition {
  readonly moves: number;
}
type Winner = number | null;

/** Sent 30 times a second, turned so that the receiver's side is at the bottom. Positions are in arena units. */
export type Snapshot = HockeySnapshot | PongSnapshot;
interface SnapshotCommon {
  readonly t: 's';
  readonly sc: readonly [own: number, theirs: number];
  readonly ph: 'count' | 'play';
  readonly cd: number;
  /** Seconds until the serve. */
  readonly w: number;
  /** Own hit, their hit, wall, own goal, their goal. */
  readonly ev?: readonly ('hm' | 'ho' | 'wl' | 'gm' | 'go')[];
}
export interface HockeySnapshot extends SnapshotCommon {
  /** The puck. */
  readonly p: Point;
  /** The opponent's mallet. */
  readonly o: Point;
  /** Seconds left on the match clock. */
  readonly tl?: number;
  /** Golden goal: the next goal decides. */
  readonly gg?: boolean;
}
export interface PongSnapshot extends SnapshotCommon {
  /** The ball. */
  readonly b: Point;
  /** The x of the opponent's paddle. */
  readonly o: number;
}
export interface MatchEnd {
  readonly t: 'end';
  readonly r: 'win' | 'loss' | 'draw' | 'void';
  readonly why: string;
  /** Seconds from the start of the match to its end. */
  readonly dur?: number;
  readonly st?: TurnPosition;
  readonly over?: unknown;
  /** The match ended while the receiver was disconnected. */
  readonly late?: boolean;
  readonly counted?: boolean;
  /** The server could not settle points and rankings. */
  readonly pending?: boolean;
  readonly pts?: {
    readonly delta: number;
    readonly bal: number;
    readonly rank?: Omit<RecordReply, 'pts' | 'trophy'>;
    readonly trophy?: boolean;
  };
  readonly sc?: readonly [number, number];
  readonly rally?: number;
}
export interface PartyStart {
  readonly t: 'pstart';
  readonly code: string;
  readonly game: string;
  readonly you: number;
  readonly players: readonly PartyPlayer[];
  readonly time: number;
  readonly rk: string;
  readonly st: unknown;
  readonly n: number;
  readonly left: number;
  readonly at?: number;
}
/** An action of any seat. The other fields depend on the game. */
interface PartyEvent {
  readonly t: 'pev';
  readonly seat: number;
  readonly n: number;
  readonly st: unknown;
  readonly left: number;
  readonly at?: number;
  readonly [field: string]: unknown;
}
export interface PartySnapshot {
  readonly t: 'ps';
  readonly ev?: readonly unknown[];
  readonly [field: string]: unknown;
}
export interface PartyEnd {
  readonly t: 'pend';
  readonly st: unknown;
  readonly players: readonly PartyPlayer[];
  /** A seat, -1 for a draw, null when no winner can be named. */
  readonly winner: Winner;
  readonly why?: string;
}
export interface PartyRoom {
  readonly t: 'pstate';
  readonly code: string;
  readonly game?: string;
  /** Sent with `pjoin` after a lost connection, it leads back to the member's own place. */
  readonly key?: string;
  readonly max: number;
  readonly members: readonly (Person & { readonly pick?: string | null; readonly side?: Side })[];
  readonly you: number;
  readonly host: number;
  readonly lock: boolean;
  /** A round is on. A member who came after its start waits for the next one. */
  readonly playing?: boolean;
  readonly opt: { readonly team: boolean; readonly fill: boolean };
}
export interface Clock {
  readonly left?: number;
  readonly paused?: boolean;
  readonly at?: number;
}

export type ServerMessage =
  | { t: 'pong'; c: number }
  | { t: 'me'; points?: number; login?: unknown }
  | ChatLine
  | ChatRefusal
  | { t: 'rooms'; game: string; players: number; list?: readonly RoomRow[]; parties?: readonly PartyRow[] }
  | { t: 'queued'; players: number }
  | { t: 'hold' }
  | { t: 'code'; code: string; key?: string; lock: boolean; back?: boolean }
  | { t: 'err'; m: string }
  | RealtimeStart
  | TurnStart
  | { t: 'rematch' }
  | { t: 'oppgone' }
  | Snapshot
  | MatchEnd
  | ({ t: 'mv'; seat: Seat; m: unknown; st: TurnPosition; turn: Seat; n: number } & Clock)
  | ({ t: 'sync'; st: TurnPosition; turn: Seat; bad?: boolean } & Clock)
  | ({ t: 'resume'; st: TurnPosition; turn: Seat; rk?: string; bad?: boolean } & Clock)
  | { t: 'resume-fail' }
  | { t: 'drawoffer' }
  | ({ t: 'oppwait'; sec: number } & Clock)
  | ({ t: 'oppback' } & Clock)
  | PartyRoom
  | PartyStart
  | PartySnapshot
  | PartyEvent
  | { t: 'psync'; st: unknown; n: number; players: readonly PartyPlayer[]; left: number; at?: number }
  | { t: 'presume'; st: unknown; n: number; players: readonly PartyPlayer[]; left: number; at?: number; rk?: string }
  | { t: 'pplayers'; players: readonly PartyPlayer[] }
  | PartyEnd;

/** What screens receive: every server message, and "closed" when an open socket is lost. */
export type NetMessage = ServerMessage | { t: 'closed' };
