// Purchases. Every purchase id is decided once: it is either charged, or blocked so that a late copy cannot be.

import * as v from 'valibot';
import type { Bought } from '../../src/net/routes.ts';
import { itemById } from '../../src/wallet/items/index.ts';
import { PURCHASE_ID } from '../../src/wallet/items/item.ts';
import type { Db } from '../base/db.ts';
import { isAdmin } from '../http/admins.ts';
import type { Endpoints } from '../http/endpoint.ts';
import { text } from '../http/fields.ts';
import { Refused, refusal, refuse } from '../http/refusal.ts';
import { ownedBy } from './inventory.ts';
import { balance, pay, tooFewPoints } from './points.ts';

const CANCELED = { canceled: true } as const;

export const shop: Endpoints = {
  'POST /shop/buy': {
    who: 'members',
    send: { item: text, rid: v.string() },
    run({ db, me: { account }, now, sent: { item, rid } }) {
      const known = findPurchase(db, account, rid);
      if (known?.item) return receipt(db, account, known.item);
      const price = priceFor(db, account, item);
      if (price instanceof Refused) {
        block(db, account, rid, now); // an earlier try may still be on its way, and the balance may have grown by then
        throw price;
      }
      if (known) return CANCELED;
      return db.transaction(() => {
        db.run('insert into purchases (account, rid, item, at) values (?, ?, ?, ?)', account, rid, item, now);
        db.run(
          'insert into owned (account, item, n) values (?, ?, 1) on conflict do update set n = n + 1',
          account,
          item,
        );
        pay(db, account, 'shop', -price, now);
        return receipt(db, account, item);
      });
    },
  },

  'POST /shop/resolve': {
    who: 'members',
    send: { rid: v.string() },
    run({ db, me: { account }, now, sent: { rid } }) {
      const known = findPurchase(db, account, rid);
      if (known?.item) return receipt(db, account, known.item);
      block(db, account, rid, now);
      return CANCELED;
    },
  },
};

/** `item` is null for a blocked id. Refuses an id of the wrong form. */
function findPurchase(db: Db, account: string, rid: string) {
  if (!PURCHASE_ID.test(rid)) refuse('rid');
  return db.one<{ item: string | null }>('select item from purchases where account = ? and rid = ?', account, rid);
}

function block(db: Db, account: string, rid: string, now: number): void {
  db.run('insert or ignore into purchases (account, rid, item, at) values (?, ?, null, ?)', account, rid, now);
}

/** Returns the item's price, or the reason why this account cannot buy it now. An admin pays at most the balance. */
function priceFor(db: Db, account: string, id: string): number | Refused {
  const item = itemById(id);
  if (!item?.price || item.earned) return refusal('not_for_sale');
  const owned = ownedBy(db, account);
  if (!item.stack && owned[id]) return refusal('owned');
  if (item.need && !owned[item.need]) return refusal('need');
  const price = item.price.p;
  if (isAdmin(db, account)) return Math.min(price, balance(db, account));
  return balance(db, account) >= price ? price : new Refused(400, { error: 'points', m: tooFewPoints(price) });
}

const receipt = (db: Db, account: string, item: string): Bought => ({
  item,
  n: ownedBy(db, account)[item],
  bal: balance(db, account),
});
