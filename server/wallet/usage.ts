// Points for time in the app: the client signals once a minute while it is in use.

import { randomInt } from 'node:crypto';
import * as v from 'valibot';
import { kstDay } from '../../src/base/seed.ts';
import { hash } from '../base/secrets.ts';
import type { Endpoints } from '../http/endpoint.ts';
import { count, device } from '../http/fields.ts';
import { balance, pay } from './points.ts';

const MINUTES_PER_DAY = 60;
const MINUTES_PER_REWARD = 10;
const REWARD = 10;
// The gap between two signals that counts as a minute. Clients signal every 60 s, the second time after 58 s.
const MIN_GAP_MS = 50_000;
const MAX_GAP_MS = 90_000;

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
        const gap = last ? Math.abs(now - last.at) : Infinity; // the clock may have been set back
        let minutes = last?.day === day ? last.minutes : 0;

        // One window counts at a time. The signal of another device, or of an idle window that is not in the chain, earns
        // nothing and does not break the chain.
        const isIdleWindow = sent.act === 0 && sent.n !== undefined && sent.n !== last?.n;
        const elsewhere = gap <= MAX_GAP_MS && (last?.device !== dev || isIdleWindow);
        const counts =
          gap >= MIN_GAP_MS && gap <= MAX_GAP_MS && sent.n === last?.n && sent.act > 0 && minutes < MINUTES_PER_DAY;
        if (counts && !elsewhere) {
          minutes++;
          if (minutes % MINUTES_PER_REWARD === 0) pay(db, me.account, 'usage', REWARD, now);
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
        return { n, today: { minutes, usageCap: MINUTES_PER_DAY }, bal: balance(db, me.account) };
      }),
  },
};
