import { dayIndex, kstDay, kstStart } from '../../src/base/seed.ts';
import type { BoardLevel, Dev, Outcome } from '../../src/base/terms.ts';
import { DAY } from '../../src/base/util.ts';
import { byId, hasLevels, isVersus, levelsOf } from '../../src/catalogue/index.ts';
import type { GameData } from '../../src/engine/data.ts';
import { lowerOf } from '../../src/engine/levels.ts';
import type { BoardEntry, Place } from '../../src/net/routes.ts';
import type { Db } from '../base/db.ts';

// The ranking boards. Score games rank each player's best record, per input class; versus games rank wins, draws and
// losses.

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
  /** '-' on versus boards. */
  readonly dev: Dev | '-';
  /** The instant the week ends, or `ALL_TIME`. */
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

/** The order of the index `standings_rank`. Queries that keep to it walk the index and sort nothing. */
const RANK_ORDER = 'value desc, games desc, since, account';

interface Standing {
  readonly value: number;
  readonly w: number;
  readonly d: number;
  readonly l: number;
}
interface Row extends Standing {
  readonly account: string;
  readonly nick: string;
  readonly cos: string;
  readonly games: number;
  readonly since: number;
}
const SELECT_ROWS = `
  select account, nick, cos, value, w, d, l, games, since
  from standings join accounts on id = account where ${OF_BOARD}`;

/** The account's row, whether it is listed or not. */
const rowOf = (db: Db, board: Board, account: string): Row | undefined =>
  db.one<Row>(`${SELECT_ROWS} and account = ?`, ...keys(board), account);

/** Counts the listed players who meet the SQL `condition`. */
function countListed(db: Db, board: Board, condition = 'true', ...values: (string | number)[]): number {
  const sql = `select count(*) as n from standings where ${OF_BOARD} and games >= ? and ${condition}`;
  return db.one<{ n: number }>(sql, ...keys(board), board.min, ...values)?.n ?? 0;
}

/** Counts above and below the row separately, so that rank and total together take one pass over the index. */
function placeOf(db: Db, board: Board, row?: Row): Place {
  if (!row || row.games < board.min) return { rank: null, total: countListed(db, board) };
  const { value, games, since, account } = row;
  const better = countListed(db, board, 'value > ?', value);
  const winsTie = 'value = ? and (-games, since, account) < (?, ?, ?)';
  const tiedAhead = countListed(db, board, winsTie, value, -games, since, account);
  return { rank: better + tiedAhead + 1, total: better + countListed(db, board, 'value <= ?', value) };
}
export const placeOn = (db: Db, board: Board, account: string): Place => placeOf(db, board, rowOf(db, board, account));

/** Returns the first `limit` entries, and the account's own entry at any rank. */
export function listOf(db: Db, board: Board, limit: number, account = '') {
  const sql = `${SELECT_ROWS} and games >= ? order by ${RANK_ORDER} limit ?`;
  const top = db.all<Row>(sql, ...keys(board), board.min, limit).map((row, i) => entryOf(board, row, i + 1));
  const own = rowOf(db, board, account);
  const { rank, total } = placeOf(db, board, own);
  return { top, me: own && rank ? entryOf(board, own, rank) : null, total };
}

function entryOf({ game, lv }: Board, { account, nick, cos, value, w, d, l, games }: Row, rank: number): BoardEntry {
  const player = { uid: account, nick, cos: JSON.parse(cos), rank };
  if (!isVersus(game)) return { ...player, v: lowerOf(game, lv) ? -value : value };
  return { ...player, v: (w + d / 2) / games, w, d, l, n: games };
}

/** The account's games on this board, even when they are too few for it to be listed. */
export const gamesOn = (db: Db, board: Board, account: string): number => rowOf(db, board, account)?.games ?? 0;

// ── writing ──────────────────────────────────────────────────────────────────────────────────────────────────────────

/** The outcome of a versus round, or the score of any other. */
export type Achieved = { readonly outcome: Outcome } | { readonly score: number };

/** Returns false if the account already has a better score on this board. */
export function updateStanding(db: Db, board: Board, account: string, achieved: Achieved, now: number): boolean {
  const before = rowOf(db, board, account);
  const after = 'outcome' in achieved ? withOutcome(before, achieved.outcome) : fromScore(board, achieved.score);
  if (before && after.value <= before.value && 'score' in achieved) return after.value === before.value;
  const { value, w, d, l } = after;
  const sql = `replace into standings (game, lv, dev, week, account, value, w, d, l, games, since)
    values (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)`;
  db.run(sql, ...keys(board), account, value, w, d, l, w + d + l, now);
  return true;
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
 * The lower bound of the Wilson score interval for the win rate, at 95 % confidence. It ranks 60 wins of 80 above 3 of
 * 3.
 */
export function wilsonLowerBound(wins: number, n: number): number {
  const p = wins / n;
  const z2 = 1.96 ** 2;
  return (p + z2 / (2 * n) - 1.96 * Math.sqrt((p * (1 - p) + z2 / (4 * n)) / n)) / (1 + z2 / n);
}
