import type { ChallengeLink } from '../../base/route.ts';
import type { Level } from '../../base/terms.ts';
import type { DailyInfo } from '../../catalogue/daily.ts';
import type { GameDef } from '../../engine/game.ts';
import type { Match, PartyMatch } from '../../net/match.ts';
import type { MatchOptions, PartyRoom, PartyStart, Stake } from '../../net/wire.ts';
import type { BragCard } from '../../social/brag-card.ts';
import type { KeptRoom } from './kept-match.ts';

// The state shared by the files of the play screen.

export interface OpenOptions {
  /** Skip the sheet and start at once. */
  readonly auto?: boolean;
  readonly challenge?: ChallengeLink;
  readonly daily?: DailyInfo;
  /** The level that a friend's link or a ranking board names. */
  readonly level?: Level;
  /** The opponent to choose on the sheet. */
  readonly opponent?: Opponent;
}

export type Opponent = 'ai' | 'p2' | 'on';

/** How a round is played. An absent flag is off. `power`, `free` and `friendly` apply only with `practice`. */
export interface PlayKind {
  /** Two players on one device. */
  readonly p2?: boolean;
  readonly online?: Match | null;
  /** Against the app's own AI, without a record on the server. */
  readonly practice?: boolean;
  /** The AI's strength, for games in which the level means something else. */
  readonly power?: Level | null;
  /** Chosen on the sheet in place of a ranked match. */
  readonly free?: boolean;
  /** The name of the chosen option that makes the round a friendly one. */
  readonly friendly?: string;
}

/** The daily challenge being played in the game layer. */
interface DailyRound extends DailyInfo {
  /** The next round that counts becomes this device's record of the day. */
  official: boolean;
}

interface PlayState {
  /** The game in the layer. It stays set after the layer has closed. */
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
  /** A friend's challenge link: the board's seed and the score to beat. */
  chal: ChallengeLink | null;
  /** Set while the daily challenge's board is opened or played, also for practice. */
  dly: DailyRound | null;
  /** The level of a link or a ranking board, played in place of the one last chosen until the layer closes. */
  linkLv: Level | null;
  /** The brag card of the result on the screen. */
  brag: BragCard | null;
  /** Counts rounds. Async work notes it, and drops its result if it has changed. */
  playSeq: number;
  /** Counts requests to open a game, so that a start that waits cannot override a later request. */
  wantSeq: number;
  /** The canvas or a key was pressed in this round. */
  touched: boolean;
  /** A press that leaves the result waits for an interstitial. Other presses are ignored meanwhile. */
  leavingResult: boolean;

  // Chosen on the sheets, for this run of the app.
  readonly oppOf: Map<string, Opponent>;
  stakeSel: Stake;
  /** The size of a party room. */
  partyMax: number;

  /** The game whose room list is shown: its sheet holds the connection. */
  lobbyG: string | null;
  /** The stake and options of the last match found, reused by "새 상대 찾기". */
  onMode: { readonly stake: number; readonly opt: MatchOptions };
  /** The room whose sheet is open. A page that is reloaded returns to it. */
  room: KeptRoom | null;
  /** The party room's latest state, shown again on return from a round. */
  partyRoom: PartyRoom | null;
  /** The password of the party room that this player last made or joined, for its invitation link. */
  partyPw: string | null;
  /** The next party round, if the host started it while this player still sees the last one. */
  partyNext: { readonly start: PartyStart; readonly after: PartyMatch; readonly match: PartyMatch } | null;
  /** The rematch: `asked` by the opponent, `sent` by this player; `gone` is the reason why there can be none. */
  rm: { asked: boolean; sent: boolean; gone: string };
}

/** The one state record of the play screen. */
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
  linkLv: null,
  brag: null,
  playSeq: 0,
  wantSeq: 0,
  touched: false,
  leavingResult: false,

  oppOf: new Map(),
  stakeSel: 0,
  partyMax: 4,

  lobbyG: null,
  onMode: { stake: 0, opt: {} },
  room: null,
  partyRoom: null,
  partyPw: null,
  partyNext: null,
  rm: { asked: false, sent: false, gone: '' },
};

/** Callbacks by which lower floors of `play/` reach higher ones. `play.ts` sets them when it loads. */
export const above = {
  openGame(_id: string, _opts?: OpenOptions): void {},
  /** Handles a back press while the game layer is open. */
  back(): void {},
  /** Attaches the engine to the page's canvas. */
  mount(): void {},
  /** Rejoins a match that was cut off. */
  reconnect(): void {},
  /** Stores where the player is, for the next page of this tab. */
  storePlace(): void {},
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
