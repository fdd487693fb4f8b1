// The balance and its ledger, points for playing, and the daily check-in.

import { dayIndex, kstDay } from '../../src/base/seed.ts';
import type { Attendance, LedgerWhy, PointsGot } from '../../src/net/routes.ts';
import type { Db } from '../base/db.ts';
import type { Endpoints } from '../http/endpoint.ts';

const CHECKIN = [20, 20, 30, 30, 40, 40, 100];
const MAX_PER_GAME = 6;
const MAX_PER_DAY = 60;
/** Ads and referrals pay points that cannot be staked. A purchase spends those first. */
const CHANGES_UNSTAKEABLE: ReadonlySet<LedgerWhy> = new Set(['ad', 'invite', 'invited', 'shop']);

export const tooFewPoints = (needed: number): string => `포인트가 모자라요 (${needed}P 필요)`;

export const balance = (db: Db, account: string): number =>
  db.one<{ points: number }>('select points from accounts where id = ?', account)?.points ?? 0;

/** The part of the balance that may be staked on a duel. */
export const stakeable = (db: Db, account: string): number =>
  db.one<{ n: number }>('select max(0, points - unstakeable) as n from accounts where id = ?', account)?.n ?? 0;

/** Changes a balance, adds the ledger line and returns the new balance. Call it inside a transaction. */
export function pay(db: Db, account: string, why: LedgerWhy, delta: number, now: number): number {
  db.run('insert into ledger (account, why, delta, at) values (?, ?, ?, ?)', account, why, delta, now);
  db.run('update accounts set points = points + ? where id = ?', delta, account);
  if (CHANGES_UNSTAKEABLE.has(why)) {
    db.run('update accounts set unstakeable = max(0, unstakeable + ?) where id = ?', delta, account);
  }
  return balance(db, account);
}

/** Pays for a round: one point plus one for each whole minute, within the limits per game and per day. */
export function payForPlay(db: Db, account: string, seconds: number, now: number): PointsGot {
  const today = kstDay(now);
  const last = db.one<{ day: string; points: number }>('select day, points from earned where account = ?', account);
  const before = last?.day === today ? last.points : 0;
  const got = Math.min(1 + Math.floor(seconds / 60), MAX_PER_GAME, MAX_PER_DAY - before);
  if (!got) return { got, bal: balance(db, account) };
  db.run('replace into earned (account, day, points) values (?, ?, ?)', account, today, before + got);
  return { got, bal: pay(db, account, 'play', got, now) };
}

/** The state of the attendance card. After a missed day it starts again at day 1. */
export function attendance(db: Db, account: string, now: number): Attendance {
  const last = db.one<{ day: string; step: number }>('select day, step from attendance where account = ?', account);
  const daysSince = last ? dayIndex(kstDay(now)) - dayIndex(last.day) : Infinity;
  if (last && daysSince <= 0) return { claimable: false, day: last.step, table: CHECKIN };
  return { claimable: true, day: last && daysSince === 1 ? (last.step % CHECKIN.length) + 1 : 1, table: CHECKIN };
}

export const points: Endpoints = {
  'POST /checkin': {
    who: 'members',
    send: {},
    run: ({ db, me, now }) =>
      db.transaction(() => {
        const { claimable, day, table } = attendance(db, me.account, now);
        if (!claimable) return { got: 0, day, bal: balance(db, me.account) };
        db.run('replace into attendance (account, day, step) values (?, ?, ?)', me.account, kstDay(now), day);
        const got = table[day - 1];
        return { got, day, bal: pay(db, me.account, 'checkin', got, now) };
      }),
  },

  'GET /ledger': {
    who: 'members',
    send: {},
    run: ({ db, me }) => ({
      bal: balance(db, me.account),
      list: db.all('select why, at as ts, delta from ledger where account = ? order by id desc limit 100', me.account),
    }),
  },
};
