// Rewarded ads. A view starts with a one-time ticket, and is credited when the ad service confirms that ticket.

import * as v from 'valibot';
import { kstDay } from '../../src/base/seed.ts';
import { DAY } from '../../src/base/util.ts';
import { FARM } from '../../src/garden/farm/rules.ts';
import type { AdKind, AdStatus } from '../../src/net/routes.ts';
import type { Db } from '../base/db.ts';
import { hash, newToken } from '../base/secrets.ts';
import { boostFarm } from '../garden/farm.ts';
import { readFarm } from '../garden/farm-store.ts';
import type { Endpoints } from '../http/endpoint.ts';
import { refuse } from '../http/refusal.ts';
import { pay } from '../wallet/points.ts';

const POINTS_PER_VIEW = 20;
const VIEWS_PER_DAY = 5;
const TICKET_LIFE_MS = DAY;

export const ads: Endpoints = {
  'GET /ads/status': {
    who: 'members',
    send: {},
    run: ({ db, me, now }) => status(db, me.account, now),
  },

  'POST /ads/start': {
    who: 'members',
    send: { kind: v.optional(v.picklist(['pts', 'farm'])) },
    run({ db, me: { account }, sent: { kind = 'pts' }, now }) {
      const { boosts } = readFarm(db, account, now);
      const counts = { ...status(db, account, now), boosts, boostCap: FARM.boostCap };
      const why = whyRefused(db, account, kind, now);
      if (why) return { ok: false, why, ...counts };
      const tok = newToken();
      db.run('insert into ad_tickets (hash, account, kind, at) values (?, ?, ?, ?)', hash(tok), account, kind, now);
      return { ok: true, tok, ...counts };
    },
  },
};

/**
 * The hook through which views are confirmed. It exists only with a `key`, which its caller must send: a player knows
 * the account id and the ticket, and could otherwise confirm a view that never took place.
 */
export function adHook(key: string): Endpoints {
  if (!key) return {};
  return {
    'POST /ads/confirm': {
      who: 'anyone',
      send: { key: v.string(), uid: v.string(), tok: v.string() },
      run({ db, sent, now }) {
        // Comparing hashes keeps the time taken from telling anything about the key.
        if (hash(sent.key) !== hash(key)) refuse('bad');
        return { credited: db.transaction(() => redeem(db, sent.uid, sent.tok, now)) };
      },
    },
  };
}

/** Uses up a ticket and credits its view. The limits are checked again, as several tickets may be open at once. */
function redeem(db: Db, account: string, tok: string, now: number): boolean {
  const sql = 'select kind from ad_tickets where hash = ? and account = ? and at > ?';
  const ticket = db.one<{ kind: AdKind }>(sql, hash(tok), account, now - TICKET_LIFE_MS);
  if (!ticket) return false;
  db.run('delete from ad_tickets where hash = ?', hash(tok));
  if (whyRefused(db, account, ticket.kind, now) === 'cap') return false;
  if (ticket.kind === 'farm') boostFarm(db, account, now);
  else payForView(db, account, now);
  return true;
}

function payForView(db: Db, account: string, now: number): void {
  const views = status(db, account, now).ads + 1;
  db.run('replace into ad_views (account, day, views) values (?, ?, ?)', account, kstDay(now), views);
  pay(db, account, 'ad', POINTS_PER_VIEW, now);
}

function status(db: Db, account: string, now: number): AdStatus {
  const today = db.one<{ views: number }>(
    'select views from ad_views where account = ? and day = ?',
    account,
    kstDay(now),
  );
  return { ads: today?.views ?? 0, cap: VIEWS_PER_DAY, each: POINTS_PER_VIEW };
}

function whyRefused(db: Db, account: string, kind: AdKind, now: number): 'cap' | 'full' | null {
  if (kind === 'pts') return status(db, account, now).ads < VIEWS_PER_DAY ? null : 'cap';
  const { boosts, until } = readFarm(db, account, now);
  if (boosts >= FARM.boostCap) return 'cap';
  return until - now > FARM.aheadMax - FARM.boostMs ? 'full' : null;
}

export function sweepAdTickets(db: Db, now: number): void {
  db.run('delete from ad_tickets where at <= ?', now - TICKET_LIFE_MS);
}
