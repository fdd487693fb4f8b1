// What an account owns, and the checks that keep worn items and gardens within it.

import type { Cosmetics, CosmeticsSet, GardenLayout, GardenVisibility } from '../../src/base/terms.ts';
import { type Counts, DEFAULTS, itemById, landSize, PUBLIC_SLOTS, remapGarden } from '../../src/wallet/items/index.ts';
import type { Db } from '../base/db.ts';
import { refuse } from '../http/refusal.ts';

export function ownedBy(db: Db, account: string): Counts {
  const rows = db.all<{ item: string; n: number }>('select item, n from owned where account = ?', account);
  return Object.fromEntries(rows.map(({ item, n }) => [item, n]));
}

export function storedGarden(db: Db, account: string): { rev: number; garden: GardenLayout } {
  const row = db.one<{ garden: string; grev: number }>('select garden, grev from accounts where id = ?', account);
  return row ? { rev: row.grev, garden: JSON.parse(row.garden) } : refuse('login');
}

export const visibilityOf = (db: Db, account: string): GardenVisibility =>
  db.one<{ gvis: GardenVisibility }>('select gvis from accounts where id = ?', account)?.gvis ?? refuse('login');

/** Returns the `wanted` items that the player owns, and the free default in every other slot. */
export function worn(wanted: Cosmetics, owned: Counts): CosmeticsSet {
  const choice = PUBLIC_SLOTS.map((slot) => {
    const item = itemById(wanted[slot]);
    return [slot, item?.slot === slot && owned[item.id] ? item.id : DEFAULTS[slot]] as const;
  });
  return Object.fromEntries(choice) as CosmeticsSet;
}

/** Fits the layout to the player's land and removes the decorations beyond those owned. */
export function placed(garden: GardenLayout, owned: Counts): GardenLayout {
  const left = { ...owned };
  const { n, tiles } = remapGarden(garden, landSize(owned));
  const kept = Object.entries(tiles).filter(([cell, id]) => {
    const item = itemById(id);
    return /^\d+$/.test(cell) && item?.slot === 'garden' && left[item.id]-- > 0;
  });
  return { n, tiles: Object.fromEntries(kept) };
}
