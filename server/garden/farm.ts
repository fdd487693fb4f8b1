// The farm: planting, harvesting and selling on the server's clock. No timer runs automatic farming: each request first
// works out what has been harvested since the farm was last written.

import * as v from 'valibot';
import { autoHarvest, CROPS, FARM, growMs, isReady, sellable } from '../../src/garden/farm/rules.ts';
import type { FarmState } from '../../src/net/routes.ts';
import { farmSize } from '../../src/wallet/items/index.ts';
import type { Db } from '../base/db.ts';
import type { Endpoints } from '../http/endpoint.ts';
import { count } from '../http/fields.ts';
import { refuse } from '../http/refusal.ts';
import type { Session } from '../http/sessions.ts';
import { ownedBy } from '../wallet/inventory.ts';
import { balance, pay } from '../wallet/points.ts';
import { readFarm, type StoredFarm, type StoredPlot, writeFarm } from './farm-store.ts';

const cropId = v.picklist(CROPS.map(({ id }) => id));
/** Selling the dearest crops first leaves the cheap ones to fill what remains of the day's cap. */
const DEAREST_FIRST = CROPS.toSorted((a, b) => b.price - a.price);

export const farm: Endpoints = {
  'GET /farm': {
    who: 'members',
    send: {},
    run: ({ db, me: { account }, now }) => report(db, account, currentFarm(db, account, now), now),
  },

  'POST /farm/plant': {
    who: 'members',
    send: { slot: count, crop: cropId },
    run: (call) =>
      change(call, ({ plots }) => {
        const { slot, crop } = call.sent;
        if (slot >= farmSize(ownedBy(call.db, call.me.account))) refuse('bad');
        const standing = plots.find((plot) => plot.slot === slot);
        if (!standing) plots.push({ slot, crop, planted: call.now, held: false });
        else if (standing.crop !== crop) refuse('planted'); // the same crop is a repeat after a lost reply
        return {};
      }),
  },

  'POST /farm/clear': {
    who: 'members',
    send: { slot: count },
    run: (call) =>
      change(call, (stored) => {
        stored.plots = stored.plots.filter(({ slot }) => slot !== call.sent.slot);
        return {};
      }),
  },

  'POST /farm/harvest': {
    who: 'members',
    send: { slot: v.optional(count), again: v.optional(v.boolean()) },
    run: (call) => change(call, (stored) => harvest(stored, call.sent, call.now)),
  },

  'POST /farm/sell': {
    who: 'members',
    send: { crop: v.optional(cropId) },
    run: (call) =>
      change(call, (stored) => {
        const points = sell(stored, call.sent.crop);
        if (points) pay(call.db, call.me.account, 'farm', points, call.now);
        return { pay: points };
      }),
  },
};

/** Credits one ad view: starts automatic farming, or extends it. Call it inside a transaction. */
export function boostFarm(db: Db, account: string, now: number): void {
  const stored = currentFarm(db, account, now);
  if (stored.boosts >= FARM.boostCap) return;
  const until = Math.min(Math.max(stored.until, now) + FARM.boostMs, now + FARM.aheadMax);
  writeFarm(db, account, { ...stored, from: now, until, boosts: stored.boosts + 1 }, now);
}

/** The farm with its automatic harvests up to `now`. */
function currentFarm(db: Db, account: string, now: number): StoredFarm {
  const stored = readFarm(db, account, now);
  for (const plot of stored.plots) if (!plot.held) settle(stored, plot, now);
  return stored;
}

function settle({ store, from, until }: StoredFarm, plot: StoredPlot, now: number): void {
  const { n, planted } = autoHarvest(plot, from, until, now);
  const fitting = Math.min(n, roomFor(store, plot.crop));
  plot.held = fitting < n;
  if (!fitting) return;
  store[plot.crop] = (store[plot.crop] ?? 0) + fitting;
  plot.planted = planted - (n - fitting) * growMs(plot.crop);
}

const roomFor = (store: StoredFarm['store'], crop: string): number => FARM.storeMax - (store[crop] ?? 0);

/** Runs an action atomically. Replies with the new farm, the balance and what the action returns. */
function change<Extra>(
  { db, me: { account }, now }: { db: Db; me: Session; now: number },
  action: (stored: StoredFarm) => Extra,
): FarmState & Extra {
  return db.transaction(() => {
    const stored = currentFarm(db, account, now);
    const extra = action(stored);
    writeFarm(db, account, stored, now);
    return { ...report(db, account, stored, now), bal: balance(db, account), ...extra };
  });
}

function harvest(stored: StoredFarm, { slot, again }: { slot?: number; again?: boolean }, now: number) {
  const got: Record<string, number> = {};
  const ripe = stored.plots.filter((plot) => (slot === undefined || plot.slot === slot) && isReady(plot, now));
  for (const plot of ripe) {
    plot.held = roomFor(stored.store, plot.crop) <= 0;
    if (plot.held) continue;
    for (const units of [got, stored.store]) units[plot.crop] = (units[plot.crop] ?? 0) + 1;
    if (again) plot.planted = now;
    else stored.plots = stored.plots.filter((other) => other !== plot);
  }
  return { got, full: ripe.some((plot) => plot.held) };
}

/** Sells as much as the day's cap allows, of one crop or of all. Returns the points earned. */
function sell(stored: StoredFarm, only?: string): number {
  const { store, sold: soldBefore } = stored;
  const offered = DEAREST_FIRST.filter(({ id }) => store[id] && (!only || id === only));
  for (const { id, price } of offered) {
    const units = sellable(price, store[id], FARM.dayCap - stored.sold);
    stored.sold += units * price;
    store[id] -= units;
    if (!store[id]) delete store[id];
  }
  if (offered.length && stored.sold === soldBefore) refuse('day_cap');
  return stored.sold - soldBefore;
}

function report(db: Db, account: string, { plots, store, until, sold, boosts }: StoredFarm, now: number): FarmState {
  const { storeMax, dayCap: cap, boostCap, boostMs, aheadMax } = FARM;
  return {
    now,
    size: farmSize(ownedBy(db, account)),
    plots: plots.toSorted((a, b) => a.slot - b.slot),
    store,
    storeMax,
    cap,
    sold,
    auto: { until, on: until > now },
    boosts,
    boostCap,
    boostMs,
    aheadMax,
  };
}
