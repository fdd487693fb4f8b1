import { copy, SITE, shareLink } from '../base/share.ts';
import { fields, storage } from '../base/store.ts';
import type { Dev } from '../base/terms.ts';
import { tr } from '../base/tr.ts';
import { fmtNum } from '../base/util.ts';
import { type DailyInfo, dailyToday, msToNext, streakOf, topPct } from '../catalogue/daily.ts';
import { byId } from '../catalogue/index.ts';
import { DEV_NAME } from '../engine/inputdev.ts';
import { Api } from '../net/api.ts';
import type { DailyView } from '../net/routes.ts';

/** This device's first play of a day, whoever was signed in. */
export interface DailyEntry {
  readonly game: string;
  readonly score: number;
  readonly dv: Dev;
  readonly at: number;
  /** The place that the server last gave, and when. */
  readonly rank?: number;
  readonly total?: number;
  readonly rankedAt?: number;
  /** Set until the server's final reply: who played, and for how many seconds. */
  readonly unsent?: { readonly uid: string; readonly dur: number };
}

const KEY = 'qm.daily';
const DAYS_KEPT = 60;
export const TIMEOUT_MS = 6000;
/** A place is shown and shared for this long: others pass it all day. */
const PLACE_MS = 3_600_000;
const DAILY_URL = `${SITE}/play/daily`;
const EMOJI = new Map([
  ['apple10', '🍎'],
  ['watermelon', '🍉'],
]);

/** The stored entries by date. A damaged entry counts as a day not played. */
export const entries = (): Readonly<Record<string, DailyEntry>> =>
  Object.fromEntries(
    Object.entries(fields(storage.read(KEY, null))).filter((day): day is [string, DailyEntry] => isEntry(day[1])),
  );

function isEntry(stored: unknown): boolean {
  const { game, score, dv, rank, total } = fields(stored);
  return (
    typeof game === 'string' && (dv === 't' || dv === 'p') && [score, rank ?? 0, total ?? 0].every(Number.isFinite)
  );
}

export function keep(date: string, entry: DailyEntry): void {
  const all = Object.entries({ ...entries(), [date]: entry }).sort(([a], [b]) => (a < b ? -1 : 1));
  storage.write(KEY, Object.fromEntries(all.slice(-DAYS_KEPT)));
}

/** The entry has its place only while that is fresh. */
function mine(date = dailyToday().date): DailyEntry | undefined {
  const entry = entries()[date];
  return entry && { ...entry, rank: Date.now() - (entry.rankedAt ?? 0) < PLACE_MS ? entry.rank : undefined };
}
const streak = (): number => streakOf(Object.keys(entries()), dailyToday().date);

/** The daily challenge: everybody gets the same board, and a device's first play counts. */
export const Daily = {
  today: dailyToday,
  mine,
  /** Days in a row on this device. */
  streak,
  msToNext,

  /** The day's ranking, with the place of this device's entry, which it renews. Null if the request fails. */
  async view(date = dailyToday().date): Promise<DailyView | null> {
    const entry = entries()[date];
    const { dv = 't', score } = entry ?? {};
    const view = await Api.get(
      '/daily',
      { date, dv, score: score && Math.round(score) },
      { timeout: TIMEOUT_MS },
    ).catch(() => null);
    // An entry that had no place before the request may be missing from the total.
    if (view?.at && entry?.rank) keep(date, { ...entry, rank: view.at.rank, total: view.total, rankedAt: Date.now() });
    return view;
  },

  /** The text to share: score and place, with no spoiler about the board. */
  shareText({ no, game }: DailyInfo, entry: DailyEntry, days = streak()): string {
    const { score = 0, rank, total = 0, dv } = entry;
    const top = rank ? topPct(rank, total) : 0;
    const place = rank && ` · ${DEV_NAME[dv]} ${total}명 중 ${rank}위${total ? ` (상위 ${top}%)` : ''}`;
    return [
      `모라솔 오늘의 한판 #${no} ${EMOJI.get(game) ?? '🎮'}`,
      `${byId(game)?.name ?? game} ${fmtNum(score)}점${place ?? ''}`,
      rank && total >= 5 && bar(top),
      days > 1 && `🔥 ${days}일 연속`,
      '누구나 똑같은 판 · 나도 도전 👉',
    ]
      .flatMap((line) => (line ? tr(line) : []))
      .join('\n');
  },

  async share(info: DailyInfo, entry: DailyEntry): Promise<'ok' | 'copied' | 'cancel' | 'fail'> {
    const link = {
      title: tr(`모라솔 오늘의 한판 #${info.no}`),
      text: Daily.shareText(info, entry),
      url: `${DAILY_URL}?from=share`,
    };
    const shared = await shareLink(link);
    if (shared !== 'fail') return shared;
    try {
      await copy(`${link.text}\n${link.url}`);
      return 'copied';
    } catch {
      return 'fail';
    }
  },
};

/** A bar of ten squares. The higher the place, the more of them are green. */
function bar(top: number): string {
  const green = Math.min(10, Math.max(1, Math.round((100 - top) / 10) + 1));
  return '🟩'.repeat(green) + '⬜'.repeat(10 - green);
}
