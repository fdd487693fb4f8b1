import type {
  BoardLevel,
  Cosmetics,
  CosmeticsSet,
  Dev,
  GardenLayout,
  GardenVisibility,
  Outcome,
} from '../base/terms.ts';
import type { AdminLiveRecord } from './admin.ts';

// The types of every HTTP request and reply, shared by client and server. A route is a method and a path; `send` is the
// JSON body of a POST or the query of a GET. Instants are milliseconds since the epoch, days are dates in Korea time,
// and durations are seconds.

export interface User {
  /** "u" and lower-case letters and digits; the guest's is "guest". */
  id: string;
  email: string;
  nick: string;
  points: number;
  guest: boolean;
  admin: boolean;
  /** The former nickname of a device account that had to be renamed when it moved to the server. */
  movedFrom?: string;
}
export interface Attendance {
  readonly claimable: boolean;
  /** 1 to 7: the day that a claim would pay, else the day last paid. */
  readonly day: number;
  readonly table: readonly number[];
}
/** `kind` "web": the server set a login cookie and the page keeps no token. */
export interface Login {
  readonly token?: string;
  readonly kind?: 'web';
}
/** The result of a referral code: "wait" is linked, "blocked" brings no reward, "none" is no such code. */
export type RefOutcome = 'wait' | 'blocked' | 'none';

/** The solved board of a daily puzzle: the server builds the same puzzle and compares. */
export interface PuzzleProof {
  readonly date: string;
  readonly sol: unknown;
  readonly v: number;
}
export interface GameRecord {
  readonly game: string;
  readonly lv: BoardLevel;
  readonly outcome?: Outcome;
  readonly score?: number;
  readonly dur: number;
  /** The record's id, 16 URL-safe characters. A repeated record counts once. */
  readonly rid: string;
  readonly at: number;
  /** The version of the ticket scheme. */
  readonly tkv: 1;
  readonly dev: Dev;
  /** The start ticket, from POST /play/start. */
  readonly tk?: string;
  readonly pz?: PuzzleProof;
}
/** `rank` is null while the player is not placed. */
export interface Place {
  readonly rank: number | null;
  readonly total: number;
}
export interface PointsGot {
  readonly got: number;
  readonly bal: number;
}
export interface RecordReply {
  readonly before: Place;
  readonly after: Place;
  readonly pts?: PointsGot;
  readonly dev?: Dev;
  /** Score boards: the record is the player's best of the week. */
  readonly best?: boolean;
  readonly all?: { readonly rank: number | null };
  /** Versus boards: the games played this week, and how many a listing needs. */
  readonly n?: number;
  readonly min?: number;
  readonly trophy?: boolean;
  /** The referral reward that this record has earned the player. */
  readonly invite?: { readonly me: number };
}
export type Week = 'cur' | 'prev' | 'all';
export interface BoardEntry {
  readonly uid: string;
  readonly nick: string;
  readonly cos: Cosmetics;
  /** The best score; on a versus board the win rate, 0 to 1. */
  readonly v: number;
  readonly rank: number;
  readonly w?: number;
  readonly d?: number;
  readonly l?: number;
  readonly n?: number;
}
export interface BoardReply {
  readonly top: readonly BoardEntry[];
  readonly total: number;
  readonly me: BoardEntry | null;
  readonly progress?: { readonly n: number };
  readonly min?: number;
  /** False: the board pays no weekly rewards. Absent counts as true. */
  readonly paid?: boolean;
  readonly week: Week;
  readonly ends: number;
  readonly dev?: Dev;
}
export interface RankMeta {
  readonly ends: number;
  readonly ticketFrom: number;
  readonly rewards: {
    readonly top10: readonly number[];
    readonly top3: readonly number[];
    readonly bands: readonly (readonly [lastRank: number, points: number])[];
    readonly minPlayers: number;
    readonly cutRatio: number;
    readonly bonusMinPlayers: number;
    readonly capPoints: number;
  };
}
export interface DailyPlace {
  readonly rank: number;
  readonly nick: string;
  readonly score: number;
}
export interface DailyView {
  readonly top: readonly DailyPlace[];
  readonly total: number;
  readonly all?: number;
  readonly at?: { readonly rank: number };
  readonly dv: Dev;
}
/** The reason for a line in the points history. */
export type LedgerWhy =
  | 'checkin'
  | 'play'
  | 'rank'
  | 'bet'
  | 'bet-win'
  | 'bet-refund'
  | 'welcome'
  | 'usage'
  | 'ad'
  | 'shop'
  | 'farm'
  | 'invite'
  | 'invited';
export interface LedgerEntry {
  readonly why: LedgerWhy;
  readonly ts: number;
  readonly delta: number;
}
/** A weekly ranking reward that waits in the mailbox. */
export interface RankRewardEntry {
  /** An ISO week, such as "2026-W05". */
  readonly week: string;
  readonly rank: number;
  readonly total: number;
  readonly game: string;
  readonly lv: BoardLevel;
  readonly points: number;
}
/** A purchase that went through. `n` is how many of the item are owned now. */
export interface Bought {
  readonly item: string;
  readonly n: number;
  readonly bal: number;
  readonly canceled?: false;
}
/** `canceled`: the purchase was not made, and its id is blocked for good. */
type PurchaseOutcome = Bought | { readonly canceled: true };
/** What a rewarded ad pays: points, or time of automatic farming. */
export type AdKind = 'pts' | 'farm';
/** Ad views for points: those credited today, their daily limit, and the points of each. */
export interface AdStatus {
  readonly ads: number;
  readonly cap: number;
  readonly each: number;
}
/** A one-time ticket for an ad view, or the reason for none. `boosts` and `boostCap` count the farm's views. */
export type AdStart = AdStatus & { readonly boosts: number; readonly boostCap: number } & (
    | { readonly ok: true; readonly tok: string }
    | { readonly ok: false; readonly why?: 'cap' | 'full' }
  );
/** The garden behind an invite link. `fac` lists the kinds of its facilities. */
export interface InvitedGarden {
  readonly nick: string;
  readonly cos: Cosmetics;
  readonly garden: GardenLayout;
  readonly fac: readonly string[];
  readonly expires: number;
}
/** A planted plot of the farm. Slots count row by row, in rows of 3. */
export interface FarmPlot {
  readonly slot: number;
  readonly crop: string;
  readonly planted: number;
  /** The crop is ripe but its storehouse was full. Automatic farming skips the plot until a harvest by hand. */
  readonly held: boolean;
}
/** The whole farm, which every farm route replies with. Its durations are milliseconds. */
export interface FarmState {
  /** The server's time. */
  readonly now: number;
  readonly size: number;
  /** An empty plot has no entry. */
  readonly plots: readonly FarmPlot[];
  /** Units in the storehouse, by crop. */
  readonly store: Readonly<Record<string, number>>;
  readonly storeMax: number;
  /** Points that sales may earn today, and have earned. */
  readonly cap: number;
  readonly sold: number;
  /** Automatic farming. `until` lies in the past when it is not running. */
  readonly auto: { readonly until: number; readonly on: boolean };
  /** Today's ad views for automatic farming, their limit, and the time that each adds. */
  readonly boosts: number;
  readonly boostCap: number;
  readonly boostMs: number;
  readonly aheadMax: number;
  /** The balance; only in the reply to an action. */
  readonly bal?: number;
}
export interface HarvestReply extends FarmState {
  /** Units harvested, by crop. */
  readonly got: Readonly<Record<string, number>>;
  /** A ripe crop stayed in the field because its storehouse is full. */
  readonly full: boolean;
}
/** An invited friend must play `games` rounds on `days` different days, within `windowMs` of signing up. */
export interface InviteRule {
  readonly windowMs: number;
  readonly days: number;
  readonly games: number;
  /** The points paid to each side. */
  readonly inviter: number;
  readonly invitee: number;
}
export interface RefProgress {
  /** "blocked": the referral brings no reward. */
  readonly state: 'wait' | 'paid' | 'expired' | 'blocked';
  /** The points paid to the member who asks. */
  readonly got: number;
  readonly games: number;
  readonly days: number;
  readonly until: number;
}
export interface InviteStatus {
  readonly code: string;
  readonly rule: InviteRule;
  /** How many more friends can earn the member a reward in the current 30 days. */
  readonly left: number;
  /** The invited friends, newest first. `at` is the sign-up. */
  readonly list: readonly (RefProgress & { readonly nick: string; readonly at: number })[];
  /** The member's own referral. `by` is the inviter's nickname. */
  readonly mine?: RefProgress & { readonly by: string };
  /** Whether the member may still enter a friend's code by hand. */
  readonly canClaim: boolean;
}
/** A page's "still here" signal. A goodbye carries only `sid` and `bye`. */
export interface PresencePing {
  readonly sid: string;
  readonly dev?: string;
  readonly plat?: 'app' | 'web' | 'guide';
  readonly src?: string;
  readonly cid?: string;
  readonly wd?: 1;
  readonly ev?: string;
  readonly game?: string;
  readonly stage?: string;
  readonly sec?: number;
  readonly inp?: 0 | 1;
  readonly bye?: true;
}

type Nothing = Record<string, never>;

interface Routes {
  'POST /signup': {
    send: {
      agree: true;
      nick: string;
      email: string;
      password: string;
      cos: CosmeticsSet;
      garden: GardenLayout;
      dev: string;
      ref?: string;
    };
    reply: Login & { user: User; ref: RefOutcome | null; welcome: number };
  };
  'POST /login': {
    send: { email: string; password: string; dev: string; admin?: true };
    reply: Login & { user: User };
  };
  'POST /logout': { send: Nothing; reply: unknown };
  'POST /logout-all': { send: { password: string }; reply: Login };
  'POST /password': { send: { password: string; newPassword: string }; reply: Login };
  'POST /nick': { send: { nick: string }; reply: { user: User } };
  'POST /delete': { send: { password: string }; reply: unknown };
  'POST /session/rotate': { send: Nothing; reply: { token: string } };
  'GET /me': {
    send: Nothing;
    reply: { user: User; daily?: Attendance; stakeable?: number; rewards?: boolean };
  };

  'POST /play/start': { send: { game: string; lv: BoardLevel }; reply: { tk: string } };
  'POST /record': { send: GameRecord; reply: RecordReply };
  'GET /board': { send: { game: string; lv: BoardLevel; week: Week; limit: number; dev?: Dev }; reply: BoardReply };
  'GET /mine': { send: { dev: Dev }; reply: { ranks: Record<string, Partial<Record<BoardLevel, Place>>> } };
  'GET /user': {
    send: { id: string };
    reply: { cos: Cosmetics; garden?: GardenLayout; fac?: readonly string[]; hidden: boolean };
  };
  'GET /meta': { send: Nothing; reply: RankMeta };
  'POST /daily': {
    send: { date: string; game: string; score: number; dur: number; dev: string; dv: Dev };
    reply: { me: { score: number; rank: number }; total: number; dv: Dev; pts?: PointsGot };
  };
  'GET /daily': { send: { date: string; dv: Dev; score?: number }; reply: DailyView };

  'POST /checkin': { send: Nothing; reply: { got: number; day: number; bal: number } };
  'GET /ledger': { send: Nothing; reply: { bal: number; list: readonly LedgerEntry[] } };
  'GET /rewards': { send: Nothing; reply: { list: readonly RankRewardEntry[] } };
  'POST /rewards/claim': { send: Nothing; reply: { bal: number; points: number } };
  'POST /active': {
    send: { dev: string; act: number; n?: number };
    reply: { n: number; today: { minutes: number; usageCap: number }; bal: number };
  };

  'GET /inventory': {
    send: Nothing;
    reply: {
      owned: Readonly<Record<string, number>>;
      bal: number;
      gvis?: GardenVisibility;
      cos?: Cosmetics;
      crev?: number;
      garden?: GardenLayout;
      grev?: number;
    };
  };
  'POST /shop/buy': { send: { item: string; rid: string }; reply: PurchaseOutcome };
  'POST /shop/resolve': { send: { rid: string }; reply: PurchaseOutcome };
  /** Refusals: 409 "conflict" with `rev` and `garden`, 409 "size", 400 "items" with `items`. */
  'POST /garden/save': {
    send: { base: number; mid: string; garden: GardenLayout };
    reply: { rev: number; garden: GardenLayout };
  };
  /** "stale": another device changed the cosmetics first, and nothing was stored. */
  'POST /profile': {
    send: { cos: CosmeticsSet; crev: number };
    reply: { crev: number; cos?: 'stale'; cosNow?: Cosmetics };
  };

  /** `rev` is the garden's saved revision; 409 when it is no longer the newest. */
  'POST /garden/share': { send: { rev: number }; reply: { invite: string; days: number } };
  'POST /garden/share/revoke': { send: Nothing; reply: { revoked: number } };
  /** "private" also revokes every invite link. */
  'POST /garden/vis': { send: { vis: GardenVisibility }; reply: { vis: GardenVisibility; revoked: number } };
  /** `invites` counts the live links. */
  'GET /garden/self': { send: Nothing; reply: { invites: number; vis?: GardenVisibility } };
  /** 404 for a link that has expired, was revoked or never existed. */
  'POST /garden/resolve': { send: { invite: string }; reply: InvitedGarden };

  'GET /farm': { send: Nothing; reply: FarmState };
  'POST /farm/plant': { send: { slot: number; crop: string }; reply: FarmState };
  'POST /farm/clear': { send: { slot: number }; reply: FarmState };
  /** Without `slot`, every ripe plot. `again` replants the same crop. */
  'POST /farm/harvest': { send: { slot?: number; again?: boolean }; reply: HarvestReply };
  /** Without `crop`, every crop. */
  'POST /farm/sell': { send: { crop?: string }; reply: FarmState & { pay: number } };

  'POST /ads/start': { send: { kind?: AdKind }; reply: AdStart };
  'GET /ads/status': { send: Nothing; reply: AdStatus };
  /** Never called by the client: it confirms a finished view on behalf of the ad service. */
  'POST /ads/confirm': { send: { key: string; uid: string; tok: string }; reply: { credited: boolean } };

  'GET /invite': { send: Nothing; reply: InviteStatus };
  'POST /invite/claim': { send: { code: string; dev: string }; reply: { state: RefProgress['state'] } };

  'POST /presence': { send: PresencePing; reply: { online: number } };
  /** Refused with 403 unless the member is an admin. */
  'GET /admin/live': { send: Nothing; reply: AdminLiveRecord };
}
export type Route = keyof Routes;
export type Sent<R extends Route> = Routes[R]['send'];
export type Reply<R extends Route> = Routes[R]['reply'];

/** The body of every refusal. `m` is Korean and shown unchanged; `field` names the form input at fault. */
export interface Refusal {
  readonly error: string;
  readonly m: string;
  readonly field?: string;
}
