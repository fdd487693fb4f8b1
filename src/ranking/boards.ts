import { Auth } from '../account/auth.ts';
import { kstDate } from '../base/seed.ts';
import type { BoardLevel, Cosmetics, Dev, GardenLayout } from '../base/terms.ts';
import { fmtPct, fmtScore } from '../base/util.ts';
import { byId, defLevel, hasLevels, isVersus } from '../catalogue/index.ts';
import type { GameData } from '../engine/data.ts';
import { deviceDev } from '../engine/inputdev.ts';
import { unitOf } from '../engine/levels.ts';
import { Api } from '../net/api.ts';
import type { BoardEntry, BoardReply, Place, RankMeta, Reply, Week } from '../net/routes.ts';
import { cleanFacilities, myFacilities } from '../wallet/look.ts';
import { readGarden } from '../wallet/record.ts';
import { Wallet } from '../wallet/wallet.ts';

// Reads rankings from the server: boards, the player's own places, the week's rules and other players' profiles.

/** Games at one level that a player needs in a week to be listed. */
export const VERSUS_MIN = 10;

/** The board that a round at this level counts for. */
export function boardLv(gameId: string, level?: BoardLevel | null): BoardLevel {
  const g = byId(gameId);
  if (level !== 'online' && !(g && hasLevels(g))) return '-';
  return level ?? (g ? defLevel(g) : '-');
}

/** Formats the value of a board's row: a win rate or a score. */
export const fmtRankValue = (g: GameData, { v }: Pick<BoardEntry, 'v'>, level?: BoardLevel | null): string =>
  isVersus(g) ? fmtPct(v) : fmtScore(v, unitOf(g, level));

export const memberId = (): string | undefined => Auth.member?.id;

/** Returned in place of a board that could not be loaded. */
export interface NoBoard {
  readonly top: readonly [];
  readonly total: 0;
  readonly me: null;
  readonly offline: true;
  readonly error: string;
}
const noBoard = (error: string): NoBoard => ({ top: [], total: 0, me: null, offline: true, error });

/** The server learns of the player's new look some seconds late. */
const withOwnLook = (entry: BoardEntry): BoardEntry =>
  Wallet.syncedWith(entry.uid) ? { ...entry, cos: Wallet.equipOf(entry.uid) } : entry;

export async function board(
  gameId: string,
  limit = 100,
  level?: BoardLevel | null,
  week: Week = 'cur',
  dev: Dev = deviceDev(),
): Promise<BoardReply | NoBoard> {
  try {
    const reply = await Api.get('/board', { game: gameId, lv: boardLv(gameId, level), week, limit, dev });
    if (!reply) return noBoard('');
    return { ...reply, top: reply.top.map(withOwnLook), me: reply.me && withOwnLook(reply.me) };
  } catch (error) {
    return noBoard(error instanceof Error ? error.message : '');
  }
}

// ── the player's own places ──────────────────────────────────────────────────────────────────────────────────────────

/** A player's place on this week's board of a level. */
export interface LevelPlace extends Place {
  readonly lv: BoardLevel;
}

/** The member's place in a game; without a level, the best over all but the online board. */
export const mine = async (gameId: string, level?: BoardLevel): Promise<LevelPlace> =>
  placeIn(await ownRanks(), gameId, level);

/** The member's best place in a game as last fetched today. Null while it is not known. */
export function lastMine(gameId: string): LevelPlace | null {
  const ranks = knownRanks();
  return ranks && placeIn(ranks, gameId);
}

function placeIn(ranks: Ranks, gameId: string, level?: BoardLevel): LevelPlace {
  const places = ranks[gameId] ?? {};
  const lv = boardLv(gameId, level);
  if (level || lv === '-') return { rank: null, total: 0, ...places[lv], lv };
  const [best] = (Object.entries(places) as [BoardLevel, Place][])
    .flatMap(([at, { rank, total }]) => (at === 'online' || rank === null ? [] : [{ rank, total, lv: at }]))
    .sort((a, b) => a.rank - b.rank);
  return best ?? { rank: null, total: 0, lv };
}

type Ranks = Reply<'GET /mine'>['ranks'];
const CACHE_MS = 20_000;
let own:
  | { readonly uid: string; readonly day: string; readonly at: number; readonly ranks: Promise<Ranks> }
  | undefined;
/** The last reply. It stands in for a later one that does not come, but not on another day: the week may be over. */
let known: { readonly uid: string; readonly day: string; readonly ranks: Ranks } | undefined;
const knownRanks = () => (known && known.uid === memberId() && known.day === kstDate() ? known.ranks : null);
/** Clears the cache, as a new record may have changed the places. */
export function forgetOwnRanks(): void {
  own = undefined;
}

/** The member's places in all games, cached. A failed request is not cached. */
function ownRanks(): Promise<Ranks> {
  const uid = memberId();
  if (!uid) return Promise.resolve({});
  const day = kstDate();
  if (own?.uid === uid && own.day === day && Date.now() - own.at < CACHE_MS) return own.ranks;
  const ranks = Api.get('/mine', { dev: deviceDev() })
    .catch(() => null)
    .then((reply) => {
      const isLatest = !own || own.ranks === ranks;
      if (isLatest && reply?.ranks) known = { uid, day, ranks: reply.ranks };
      else if (isLatest) own = undefined;
      return reply?.ranks ?? knownRanks() ?? {};
    });
  own = { uid, day, at: Date.now(), ranks };
  return ranks;
}

// ── rules and players ────────────────────────────────────────────────────────────────────────────────────────────────

/** The last known rules, which may be those of a week that is over. */
let knownMeta: RankMeta | null = null;
/** The rules of the current week, or the last known ones if the request fails. */
export async function rankMeta(): Promise<RankMeta | null> {
  if (knownMeta && Date.now() < knownMeta.ends) return knownMeta;
  knownMeta = (await Api.get('/meta', {}, { auth: false }).catch(() => null)) ?? knownMeta;
  return knownMeta;
}

/** True if only rounds with a start ticket count. That is assumed until the rules are known, as after an offline start. */
export const needsTicket = (): boolean => Date.now() >= (knownMeta?.ticketFrom ?? 0);

/** What others may see of a player. */
interface Visit {
  readonly cos: Cosmetics;
  /** Null if the garden is hidden or the request failed. */
  readonly garden: GardenLayout | null;
  readonly fac: readonly string[];
  readonly hidden?: boolean;
  readonly offline?: boolean;
}

export async function visitOf(uid: string): Promise<Visit> {
  if (uid === Auth.user?.id) return { cos: Wallet.equipOf(uid), garden: Wallet.garden(), fac: myFacilities() };
  const found = await Api.get('/user', { id: uid }, { auth: false }).catch(() => null);
  if (!found) return { cos: {}, garden: null, fac: [], offline: true };
  const { cos = {}, hidden } = found;
  if (hidden) return { cos, garden: null, fac: [], hidden };
  return { cos, garden: readGarden(found.garden ?? {}), fac: cleanFacilities(found.fac), hidden };
}
