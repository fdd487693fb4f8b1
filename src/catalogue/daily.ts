import { dayIndex, hashStr, kstDate, kstDay, kstStart } from '../base/seed.ts';
import type { Level } from '../base/terms.ts';
import { DAY } from '../base/util.ts';

// The day's game, level and seed: the same for everybody, client and server alike.

type Turn = readonly [game: string, level: Level];
interface Era {
  readonly from: string;
  readonly games: readonly Turn[];
}
const games: readonly Turn[] = [
  ['apple10', 'normal'],
  ['watermelon', 'normal'],
];

export const DAILY = {
  /** Day number 1. */
  epoch: '2026-10-27',
  games,
  /** Points that a member gets for the day's first play. */
  points: 30,
  /**
   * The games in turn, from a date on. An era is never edited: a change is a new one, from a date after its release, so
   * that today and every day before keep their game in all versions.
   */
  eras: [{ from: '2026-10-27', games }] as readonly Era[],
} as const;

export interface DailyInfo {
  readonly date: string;
  readonly no: number;
  readonly game: string;
  readonly lv: Level;
  readonly seed: number;
}

export { kstDay };

export const dayNo = (date: string): number => dayIndex(date) - dayIndex(DAILY.epoch) + 1;
export const msToNext = (at = Date.now()): number => kstStart(kstDay(at)) + DAY - at;
export const prevDay = (date: string): string => kstDay(kstStart(date) - DAY);

export function dailyOf(date: string): DailyInfo {
  const era = DAILY.eras.findLast(({ from }) => from <= date) ?? DAILY.eras[0];
  const n = era.games.length;
  const turn = (((dayIndex(date) - dayIndex(era.from)) % n) + n) % n;
  const [game, lv] = era.games[turn];
  return { date, no: dayNo(date), game, lv, seed: hashStr(`kivo-daily|${date}`) || 1 };
}
export const dailyToday = (): DailyInfo => dailyOf(kstDate());

/** Days in a row, counted back from today, or from yesterday while today is still open. */
export function streakOf(dates: readonly string[], today: string): number {
  const played = new Set(dates);
  let day = played.has(today) ? today : prevDay(today);
  let n = 0;
  for (; played.has(day); day = prevDay(day)) n++;
  return n;
}

/** "The top p percent" of a place among all. */
export const topPct = (rank: number, total: number): number =>
  total ? Math.max(1, Math.ceil((rank / total) * 100)) : 100;
