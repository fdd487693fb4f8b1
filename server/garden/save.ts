// Saves a garden under a new revision. A save that builds on an older revision is refused, never merged.

import * as v from 'valibot';
import type { GardenLayout } from '../../src/base/terms.ts';
import { type Counts, itemById, landSize } from '../../src/wallet/items/index.ts';
import type { Endpoints } from '../http/endpoint.ts';
import { count, garden } from '../http/fields.ts';
import { refuse } from '../http/refusal.ts';
import { ownedBy, storedGarden } from '../wallet/inventory.ts';

/** How many of an account's saves are remembered by their id. The repeat of an older one counts as a conflict. */
const KEPT_SAVES = 20;

export const gardenSave: Endpoints = {
  'POST /garden/save': {
    who: 'members',
    send: { base: count, mid: v.pipe(v.string(), v.regex(/^g[0-9a-z]{22}$/)), garden },
    run: ({ db, me: { account }, sent }) =>
      db.transaction(() => {
        const repeated = db.one<{ rev: number; garden: string }>(
          'select rev, garden from garden_saves where account = ? and mid = ?',
          account,
          sent.mid,
        );
        if (repeated) return { rev: repeated.rev, garden: JSON.parse(repeated.garden) };

        const current = storedGarden(db, account);
        if (sent.base !== current.rev) refuse('conflict', current);
        checkLayout(sent.garden, ownedBy(db, account));

        const [rev, json] = [current.rev + 1, JSON.stringify(sent.garden)];
        db.run('update accounts set garden = ?, grev = ? where id = ?', json, rev, account);
        db.run(
          'insert into garden_saves (account, mid, rev, garden) values (?, ?, ?, ?)',
          account,
          sent.mid,
          rev,
          json,
        );
        db.run('delete from garden_saves where account = ? and rev <= ?', account, rev - KEPT_SAVES);
        return { rev, garden: sent.garden };
      }),
  },
};

/** Refuses a layout that does not fit the owned land, or shows more of a decoration than is owned. */
function checkLayout({ n, tiles }: GardenLayout, owned: Counts): void {
  if (n !== landSize(owned)) refuse('size');
  const isOnBoard = (cell: string) => /^(0|[1-9]\d*)$/.test(cell) && Number(cell) < n * n;
  if (!Object.keys(tiles).every(isOnBoard)) refuse('bad');

  const placed = Object.values(tiles);
  const copiesOf = (id: string) => placed.filter((other) => other === id).length;
  const items = [...new Set(placed)].filter((id) => itemById(id)?.slot !== 'garden' || copiesOf(id) > (owned[id] ?? 0));
  if (items.length) refuse('items', { items });
}
