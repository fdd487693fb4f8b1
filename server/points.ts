import { dayIndex, kstDay } from '../src/base/seed.ts';
import type { Attendance, LedgerWhy } from '../src/net/routes.ts';
import type { Db } from './db.ts';
import type { Endpoints } from './endpoint.ts';

const CHECKIN = [20, 20, 30, 30, 40, 40, 100];

export const balance = (db: Db, account: string): number =>
  db.one<{ points: number }>('select points from accounts where id = ?', account)?.points ?? 0;

/** Every change of a balance has its line in the ledger: call it inside a transaction. Answers the new balance. */
export function pay(db: Db, account: string, why: LedgerWhy, delta: number, now: number): number {
  db.run('insert into ledger (account, why, delta, at) values (?, ?, ?, ?)', account, why, delta, now);
  db.run('update accounts set points = points + ? where id = ?', delta, account);
  return balance(db, account);
}

/** A missed day starts again at the first. */
export function attendance(db: Db, account: string, now: number): Attendance {
  const last = db.one<{ day: string; step: number }>('select day, step from attendance where account = ?', account);
  const missed = last ? dayIndex(kstDay(now)) - dayIndex(last.day) : Infinity;
  if (last && missed <= 0) return { claimable: false, day: last.step, table: CHECKIN };
  return { claimable: true, day: last && missed === 1 ? (last.step % CHECKIN.length) + 1 : 1, table: CHECKIN };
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
