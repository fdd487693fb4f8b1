// The daily challenge's game, level and seed, which the client and the server both derive from the date.

import { dayIndex, hashStr, kstDate, kstDay, kstStart } from '../base/seed.ts';
import type { Level } from '../base/terms.ts';
import { DAY } from '../base/util.ts';

type Challenge = readonly [game: string, level: Level];
interface Era {
  readonly from: string;
  readonly games: readonly Challenge[];
}
/**
 * The games that rotate in the newest era. Never edit an era: add one that starts after its release, so that all versions
 * of the app agree on today's game and on past ones.
 */
const games: readonly Challenge[] = [
  ['apple10', 'normal'],
  ['watermelon', 'normal'],
];

export const DAILY = {
  /** The date of challenge number 1. */
  epoch: '2026-10-27',
  games,
  /** Points that a member gets for the day's first play. */
  points: 30,
  /** Each era lists the games that rotate from its date on. */
  eras: [{ from: '2026-10-27', games }] as readonly Era[],
} as const;

export interface DailyInfo {
  readonly date: string;
  readonly no: number;
  readonly game: string;
  readonly lv: Level;
  readonly seed: number;
}

export const dayNo = (date: string): number => dayIndex(date) - dayIndex(DAILY.epoch) + 1;
export const msToNext = (at = Date.now()): number => kstStart(kstDay(at)) + DAY - at;
const prevDay = (date: string): string => kstDay(kstStart(date) - DAY);

export function dailyOf(date: string): DailyInfo {
  const era = DAILY.eras.findLast(({ from }) => from <= date) ?? DAILY.eras[0];
  const n = era.games.length;
  const turn = (((dayIndex(date) - dayIndex(era.from)) % n) + n) % n;
  const [game, lv] = era.games[turn];
  return { date, no: dayNo(date), game, lv, seed: hashStr(`kivo-daily|${date}`) || 1 };
}
export const dailyToday = (): DailyInfo => dailyOf(kstDate());

/** Consecutive days played, counted back from today, or from yesterday if today has not been played yet. */
export function streakOf(dates: readonly string[], today: string): number {
  const played = new Set(dates);
  let day = played.has(today) ? today : prevDay(today);
  let n = 0;
  for (; played.has(day); day = prevDay(day)) n++;
  return n;
}

/** The p in "top p percent" for a rank among `total` players. */
export const topPct = (rank: number, total: number): number =>
  total ? Math.max(1, Math.ceil((rank / total) * 100)) : 100;
