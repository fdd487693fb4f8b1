// The endpoints of the daily challenge: one entry per device and day, guests included.

import * as v from 'valibot';
import { kstDay } from '../../src/base/seed.ts';
import type { Dev } from '../../src/base/terms.ts';
import { DAILY, dailyOf } from '../../src/catalogue/daily.ts';
import type { DailyPlace } from '../../src/net/routes.ts';
import type { Db } from '../base/db.ts';
import { hash } from '../base/secrets.ts';
import type { Endpoints } from '../http/endpoint.ts';
import { count, dev, device, digits, score, text } from '../http/fields.ts';
import { refuse } from '../http/refusal.ts';
import { pay } from '../wallet/points.ts';
import { MAX_CLOCK_DRIFT_MS } from './proofs.ts';

/** For this long after midnight, entries for the previous day are accepted: their round began before it. */
const GRACE_MS = 3_600_000;
const TOP = 10;

/** Equal scores share a rank. */
const rankOf = (db: Db, date: string, dv: Dev, score: number): number =>
  1 + countEntries(db, 'date = ? and dv = ? and score > ?', date, dv, score);
const countEntries = (db: Db, which: string, ...values: (string | number)[]): number =>
  db.one<{ n: number }>(`select count(*) as n from daily where ${which}`, ...values)?.n ?? 0;

/** Lists members only. Guests still take up places, so ranks can skip. */
function topOf(db: Db, date: string, dv: Dev): DailyPlace[] {
  const sql = `select nick, score from daily join accounts on id = account
    where date = ? and dv = ? order by score desc, at limit ?`;
  const rows = db.all<Omit<DailyPlace, 'rank'>>(sql, date, dv, TOP);
  return rows.map((row) => ({ ...row, rank: rankOf(db, date, dv, row.score) }));
}

export const daily: Endpoints = {
  'POST /daily': {
    who: 'anyone',
    send: {
      date: text,
      game: text,
      score,
      dur: v.pipe(count, v.minValue(3)),
      dev: device,
      dv: dev,
    },
    run({ db, me, now, sent: { date, game, score, dev: deviceId, dv } }) {
      const isOpen = [now - GRACE_MS, now, now + MAX_CLOCK_DRIFT_MS].some((at) => kstDay(at) === date);
      if (!isOpen || dailyOf(date).game !== game) refuse('bad');
      const deviceHash = hash(deviceId);
      return db.transaction(() => {
        // An account gets the points once a day, however many devices it plays on.
        const pays = me && !countEntries(db, 'date = ? and account = ?', date, me.account);
        const isFirst =
          db.run(
            'insert or ignore into daily (date, device, account, dv, score, at) values (?, ?, ?, ?, ?, ?)',
            date,
            deviceHash,
            me?.account ?? null,
            dv,
            score,
            now,
          ) > 0;
        const entry = db.one<{ dv: Dev; score: number }>(
          'select dv, score from daily where date = ? and device = ?',
          date,
          deviceHash,
        );
        const mine = entry ?? { dv, score };
        return {
          me: { score: mine.score, rank: rankOf(db, date, mine.dv, mine.score) },
          total: countEntries(db, 'date = ? and dv = ?', date, mine.dv),
          dv: mine.dv,
          ...(pays && isFirst && { pts: { got: DAILY.points, bal: pay(db, me.account, 'play', DAILY.points, now) } }),
        };
      });
    },
  },

  'GET /daily': {
    who: 'anyone',
    send: { date: text, dv: dev, score: v.optional(digits) },
    run: ({ db, sent: { date, dv, score } }) => ({
      top: topOf(db, date, dv),
      total: countEntries(db, 'date = ? and dv = ?', date, dv),
      all: countEntries(db, 'date = ?', date),
      ...(score !== undefined && { at: { rank: rankOf(db, date, dv, score) } }),
      dv,
    }),
  },
};
