import { randomInt } from 'node:crypto';
import * as v from 'valibot';
import { kstDay } from '../../src/base/seed.ts';
import { hash } from '../base/secrets.ts';
import type { Endpoints } from '../http/endpoint.ts';
import { count, device } from '../http/fields.ts';
import { balance, pay } from './points.ts';

const CAP = 60;
const PAID_EVERY = 10;
const REWARD = 10;
// The client signals once a minute, the second time already after 58 seconds.
const SOONEST = 50_000;
const LATEST = 90_000;

interface Usage {
  device: string;
  n: number;
  at: number;
  day: string;
  minutes: number;
}

export const usage: Endpoints = {
  'POST /active': {
    who: 'members',
    send: { dev: device, act: count, n: v.optional(count) },
    run: ({ db, me, now, sent }) =>
      db.transaction(() => {
        const last = db.one<Usage>('select * from usage where account = ?', me.account);
        const day = kstDay(now);
        const n = randomInt(1, 2 ** 47);
        const dev = hash(sent.dev);
        const gap = last ? now - last.at : Infinity;
        let minutes = last?.day === day ? last.minutes : 0;

        // While one device is being counted, another neither earns nor disturbs it.
        const elsewhere = gap <= LATEST && last?.device !== dev;
        const counts = gap >= SOONEST && gap <= LATEST && sent.n === last?.n && sent.act > 0 && minutes < CAP;
        if (counts && !elsewhere) {
          minutes++;
          if (minutes % PAID_EVERY === 0) pay(db, me.account, 'usage', REWARD, now);
        }
        if (!elsewhere) {
          db.run(
            'replace into usage (account, device, n, at, day, minutes) values (?, ?, ?, ?, ?, ?)',
            me.account,
            dev,
            n,
            now,
            day,
            minutes,
          );
        }
        return { n, today: { minutes, usageCap: CAP }, bal: balance(db, me.account) };
      }),
  },
};
