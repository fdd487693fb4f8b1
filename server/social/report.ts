// Builds the admin's report from the figures that stats.ts keeps.

import { kstDay, kstStart } from '../../src/base/seed.ts';
import { DAY } from '../../src/base/util.ts';
import type { AdminLiveRecord, DayFigures, Funnel, PromoSteps, QuitCount, SourceCount } from '../../src/net/admin.ts';
import type { Db } from '../base/db.ts';

/**
 * Today is one of them.
 */
const DAYS_SHOWN = 7;
/** Anybody can invent source labels and content tags, so only the largest entries are listed. */
const MAX_SOURCES = 30;
/**
 * A row is one combination of source, content tag and game.
 */
const MAX_PROMO_ROWS = 60;

/** All of the report but the pages that are online, which only the running server knows. */
export function storedFigures(db: Db, now: number): Omit<AdminLiveRecord, 'online' | 'onlineBy' | 'onlineMembers'> {
  // Oldest day first: `i` = 0 goes back six days and `i` = 6 is today. On 2026-11-01 the list
  // starts with 2026-10-26.
  const week = Array.from({ length: DAYS_SHOWN }, (_, i) => kstDay(now - (DAYS_SHOWN - 1 - i) * DAY));
  // Days are written year first, so the queries below can compare them as text with `day >= ?`.
  const [firstDay, today] = [week[0], kstDay(now)];
  return {
    today: dayFigures(db, today),
    users: numberOf(db, 'select count(*) as n from accounts'),
    sources: { today: sourcesSince(db, today), week: sourcesSince(db, firstDay) },
    funnel: funnel(db, today, week),
    promo: promoSince(db, firstDay),
    quits: { week: quitsSince(db, firstDay) },
    days: week.map((day) => ({
      day,
      visitors: numberOf(db, 'select count(*) as n from visits where day = ?', day),
      peak: peakOf(db, day).peak,
    })),
    adminDevs: numberOf(db, 'select count(distinct hash) as n from admin_devices'),
  };
}

/**
 * `day` has to be today, because `joined` counts all accounts from the start of that day on, with
 * no upper end.
 */
function dayFigures(db: Db, day: string): DayFigures {
  // An aggregate without `group by` returns one row even for a day without visits, so there is
  // always something to take apart. `total` then gives 0 where `sum` would give null. A comparison
  // is 1 or 0, so its total counts the matching rows.
  const [{ visitors, members, app, web, guide }] = db.all<Record<string, number>>(
    `select count(*) as visitors, total(member) as members,
       total(plat = 'app') as app, total(plat = 'web') as web, total(plat = 'guide') as guide
     from visits where day = ?`,
    day,
  );
  const joined = numberOf(db, 'select count(*) as n from accounts where agreed >= ?', kstStart(day));
  const plays = totalOf(db, day, 'plays');
  return { visitors, members, guests: visitors - members, app, web, guide, joined, plays, ...peakOf(db, day) };
}

/**
 * `today` counts a step once for a run, while `games` adds up `times`, every repetition. One page
 * that starts snake twice gives a `start` of 1 and `starts` of 2.
 */
function funnel(db: Db, today: string, week: readonly string[]): Funnel {
  const [visit, open, start, end] = ['visit', 'open', 'start', 'end'].map((step) => totalOf(db, today, step));
  return {
    today: { visit, open, start, end },
    games: db.all(
      `select game, total(times * (step = 'open')) as opens, total(times * (step = 'start')) as starts,
         total(times * (step = 'end')) as ends
       from game_steps where day = ? group by game order by starts desc, opens desc, game`,
      today,
    ),
    days: week.map((day) => ({ day, start: totalOf(db, day, 'start') })),
  };
}

/**
 * The label settles ties, which keeps the order and the cut at the limit the same from one call to
 * the next.
 */
const sourcesSince = (db: Db, day: string): SourceCount[] =>
  db.all(
    'select src, count(*) as n from visits where day >= ? group by src order by n desc, src limit ?',
    day,
    MAX_SOURCES,
  );

/**
 * Turns the rows, one step each, into one column per step. It adds up `runs`, not the `times` of
 * the funnel's games, so playing again does not inflate a source.
 */
const promoSince = (db: Db, day: string): PromoSteps[] =>
  db.all(
    `select src, cid, game, total(runs * (step = 'open')) as open, total(runs * (step = 'start')) as start,
       total(runs * (step = 'valid')) as valid, total(runs * (step = 'play30')) as play30,
       total(runs * (step = 'end')) as ended, total(runs * (step = 'again')) as again,
       total(runs * (step = 'valid2')) as valid2
     from game_steps where day >= ? group by src, cid, game order by open desc, start desc, src, cid, game limit ?`,
    day,
    MAX_PROMO_ROWS,
  );

/**
 * Adds the days together: a combination has one entry for the whole period.
 */
const quitsSince = (db: Db, day: string): QuitCount[] =>
  db.all(
    'select game, stage, bucket, inp, sum(n) as n from quits where day >= ? group by game, stage, bucket, inp',
    day,
  );

/**
 * A day without a peak gives 0 for both, so a `peakAt` of 0 means that there was none.
 */
function peakOf(db: Db, day: string): Pick<DayFigures, 'peak' | 'peakAt'> {
  const row = db.one<{ online: number; at: number }>('select online, at from peaks where day = ?', day);
  return { peak: row?.online ?? 0, peakAt: row?.at ?? 0 };
}

/**
 * A total that was not counted on that day has no row and reads as 0.
 */
const totalOf = (db: Db, day: string, name: string): number =>
  numberOf(db, 'select n from day_totals where day = ? and name = ?', day, name);
/** The column `n` of the query's first row; 0 without a row. */
const numberOf = (db: Db, sql: string, ...values: (string | number)[]): number =>
  db.one<{ n: number }>(sql, ...values)?.n ?? 0;
