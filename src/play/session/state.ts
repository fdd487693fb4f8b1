import type { ChallengeLink } from '../../base/route.ts';
import type { Level } from '../../base/terms.ts';
import type { DailyInfo } from '../../catalogue/daily.ts';
import type { GameDef } from '../../engine/game.ts';
import type { Match, PartyMatch } from '../../net/match.ts';
import type { MatchOptions, PartyRoom, PartyStart, Stake } from '../../net/wire.ts';

export interface OpenOptions {
  /** Press start at once. */
  readonly auto?: boolean;
  readonly challenge?: ChallengeLink;
  readonly daily?: DailyInfo;
}

export type Opponent = 'ai' | 'p2' | 'on';

/** How a round is played. What is absent is off; the last three are kinds of practice, and ignored without it. */
export interface PlayKind {
  /** Two players on one device. */
  readonly p2?: boolean;
  readonly online?: Match | null;
  /** Against the app's own AI, without a record on the server. */
  readonly practice?: boolean;
  /** The AI's strength, where the level is something else. */
  readonly power?: Level | null;
  /** Chosen on the sheet in place of a ranked match. */
  readonly free?: boolean;
  /** The name of the chosen option that makes the round a friendly one. */
  readonly friendly?: string;
}

/** Today's challenge in the open game window. */
export interface DailyRound extends DailyInfo {
  /** The next round that counts becomes this device's record of the day. */
  official: boolean;
}

interface PlayState {
  /** Of the open game layer; kept after it closed. */
  game: GameDef | null;
  /** The game layer is open. */
  inPlay: boolean;
  /** The account that began the round; null when nobody was signed in. */
  playOwner: string | null;
  playOnline: Match | null;
  playP2: boolean;
  playPractice: boolean;
  playPower: Level | null;
  playFree: boolean;
  playFriendly: string;
  /** Somebody's board, and the score to beat on it. */
  chal: ChallengeLink | null;
  dly: DailyRound | null;
  /** Goes up with every round: what belongs to an older one is late. */
  playSeq: number;
  /** Goes up with every game that is asked for. */
  wantSeq: number;
  /** The canvas or a key was pressed in this round. */
  touched: boolean;

  // Chosen on the sheets, for this run of the app.
  readonly oppOf: Map<string, Opponent>;
  stakeSel: Stake;

  /** The game whose room list is shown: its sheet holds the connection. */
  lobbyG: string | null;
  /** Of the last matching, for "새 상대 찾기". */
  onMode: { readonly stake: number; readonly opt: MatchOptions };
  /** The last look at the party room, for the way back from a round. */
  partyRoom: PartyRoom | null;
  /** The host began the next round while this player still looks at the last one. */
  partyNext: { readonly start: PartyStart; readonly after: PartyMatch; readonly match: PartyMatch } | null;
  /** The rematch question under a result. `gone` says why there can be none. */
  rm: { asked: boolean; sent: boolean; gone: string };
}

/** What the files of the play screen know in common. */
export const state: PlayState = {
  game: null,
  inPlay: false,
  playOwner: null,
  playOnline: null,
  playP2: false,
  playPractice: false,
  playPower: null,
  playFree: false,
  playFriendly: '',
  chal: null,
  dly: null,
  playSeq: 0,
  wantSeq: 0,
  touched: false,

  oppOf: new Map(),
  stakeSel: 0,

  lobbyG: null,
  onMode: { stake: 0, opt: {} },
  partyRoom: null,
  partyNext: null,
  rm: { asked: false, sent: false, gone: '' },
};

/** What lower files ask of higher ones. `play.ts` fills it before anything can happen. */
export const above = {
  openGame(_id: string, _opts?: OpenOptions): void {},
  /** A back press while the game layer is open. */
  back(): void {},
  /** Gives the engine its place on the page. */
  mount(): void {},
  /** Rejoins a match that was cut off. */
  reconnect(): void {},
};

let partyTimer: ReturnType<typeof setTimeout> | undefined;
/** Enters the next party round a little later, so that its announcement can be read. */
export function schedulePartyNext(enter: () => void, ms: number): void {
  clearTimeout(partyTimer);
  partyTimer = setTimeout(enter, ms);
}
export function clearPartyNext(): void {
  clearTimeout(partyTimer);
  state.partyNext = null;
}
