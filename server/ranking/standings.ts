import { dayIndex, kstDay, kstStart } from '../../src/base/seed.ts';
import type { BoardLevel, Dev, Outcome } from '../../src/base/terms.ts';
import { DAY } from '../../src/base/util.ts';
import { byId, hasLevels, isVersus, levelsOf, lowerOf } from '../../src/catalogue/index.ts';
import type { GameData } from '../../src/engine/data.ts';
import type { BoardEntry, Place } from '../../src/net/routes.ts';
import type { Db } from '../base/db.ts';

// Who stands where. A game alone ranks the best record, with a board for each input class; a duel ranks the results.

export const WEEK = 7 * DAY;
export const ALL_TIME = 0;

/** Ranking weeks end when Monday begins in Korea. */
export function weekEnd(now: number): number {
  const today = kstDay(now);
  const sinceMonday = (dayIndex(today) + 3) % 7; // 1970 began on a Thursday
  return kstStart(today) + WEEK - sinceMonday * DAY;
}

export interface Board {
  readonly game: GameData;
  readonly lv: BoardLevel;
  /** '-' for duels. */
  readonly dev: Dev | '-';
  /** When it ends, or `ALL_TIME`. */
  readonly week: number;
  /** Games that a player needs to be listed. */
  readonly min: number;
}

/** Null when the game has no such level. */
export function findBoard(id: string, lv: BoardLevel, dev: Dev, listedFrom: number, week: number): Board | null {
  const game = byId(id);
  if (!game || !isOffered(game, lv)) return null;
  return isVersus(game) ? { game, lv, dev: '-', week, min: listedFrom } : { game, lv, dev, week, min: 0 };
}

function isOffered(game: GameData, lv: BoardLevel): boolean {
  if (lv === 'online') return Boolean(game.online);
  return hasLevels(game) ? levelsOf(game).some(({ id }) => id === lv) : lv === '-';
}

// ── reading ──────────────────────────────────────────────────────────────────────────────────────────────────────────

const OF_BOARD = 'game = ? and lv = ? and dev = ? and week = ?';
const keys = ({ game, lv, dev, week }: Board) => [game.id, lv, dev, week] as const;

const LISTED = `
  select *, count(*) over () as total,
    row_number() over (order by value desc, w + d + l desc, since, account) as rank
  from standings where ${OF_BOARD} and w + d + l >= ?`;

export const placeOn = (db: Db, board: Board, account: string): Place =>
  db.one<Place>(
    `select max(iif(account = ?, rank, null)) as rank, count(*) as total from (${LISTED})`,
    account,
    ...keys(board),
    board.min,
  ) ?? { rank: null, total: 0 };

interface Row {
  readonly uid: string;
  readonly nick: string;
  readonly cos: string;
  readonly value: number;
  readonly w: number;
  readonly d: number;
  readonly l: number;
  readonly rank: number;
  readonly total: number;
}
/** The first so many, and the account's own entry wherever it stands. */
export function listOf(db: Db, board: Board, limit: number, account = '') {
  const rows = db.all<Row>(
    `select account as uid, nick, accounts.cos, value, w, d, l, rank, total
     from (${LISTED}) join accounts on id = account where rank <= ? or account = ? order by rank`,
    ...keys(board),
    board.min,
    limit,
    account,
  );
  const entries = rows.map((row) => entryOf(board, row));
  return {
    top: entries.filter(({ rank }) => rank <= limit),
    me: entries.find(({ uid }) => uid === account) ?? null,
    total: rows[0]?.total ?? 0,
  };
}

function entryOf({ game, lv }: Board, { uid, nick, cos, value, w, d, l, rank }: Row): BoardEntry {
  const who = { uid, nick, cos: JSON.parse(cos), rank };
  if (!isVersus(game)) return { ...who, v: lowerOf(game, lv) ? -value : value };
  const n = w + d + l;
  return { ...who, v: (w + d / 2) / n, w, d, l, n };
}

interface Standing {
  readonly value: number;
  readonly w: number;
  readonly d: number;
  readonly l: number;
}
const standing = (db: Db, board: Board, account: string): Standing | undefined =>
  db.one<Standing>(`select value, w, d, l from standings where ${OF_BOARD} and account = ?`, ...keys(board), account);

/** Games that count for the board, also while the player is not listed. */
export function gamesOn(db: Db, board: Board, account: string): number {
  const { w, d, l } = standing(db, board, account) ?? { w: 0, d: 0, l: 0 };
  return w + d + l;
}

// ── writing ──────────────────────────────────────────────────────────────────────────────────────────────────────────

/** What a round was: a result, or a score. */
export type Achieved = { readonly outcome: Outcome } | { readonly score: number };

export function updateStanding(db: Db, board: Board, account: string, achieved: Achieved, now: number): void {
  const before = standing(db, board, account);
  const after = 'outcome' in achieved ? withOutcome(before, achieved.outcome) : fromScore(board, achieved.score);
  if (before && after.value <= before.value && 'score' in achieved) return;
  db.run(
    'replace into standings (game, lv, dev, week, account, value, w, d, l, since) values (?, ?, ?, ?, ?, ?, ?, ?, ?, ?)',
    ...keys(board),
    account,
    after.value,
    after.w,
    after.d,
    after.l,
    now,
  );
}

const fromScore = ({ game, lv }: Board, score: number): Standing => ({
  value: lowerOf(game, lv) ? -score : score,
  w: 0,
  d: 0,
  l: 0,
});

function withOutcome({ w, d, l }: Standing = { value: 0, w: 0, d: 0, l: 0 }, outcome: Outcome): Standing {
  const next = {
    w: w + Number(outcome === 'win'),
    d: d + Number(outcome === 'draw'),
    l: l + Number(outcome === 'loss'),
  };
  return { ...next, value: wilsonLowerBound(next.w + next.d / 2, next.w + next.d + next.l) };
}

/**
 * The share of wins that so many games prove, with 95 % confidence: the lower bound of Wilson's score interval. So 60 of
 * 80 ranks above 3 of 3.
 */
function wilsonLowerBound(wins: number, n: number): number {
  const p = wins / n;
  const z2 = 1.96 ** 2;
  return (p + z2 / (2 * n) - 1.96 * Math.sqrt((p * (1 - p) + z2 / (4 * n)) / n)) / (1 + z2 / n);
}
