// A farm as one record, read from the database and written back whole.

import { kstDay } from '../../src/base/seed.ts';
import type { FarmPlot } from '../../src/net/routes.ts';
import type { Db } from '../base/db.ts';

export type StoredPlot = { -readonly [K in keyof FarmPlot]: FarmPlot[K] };

export interface StoredFarm {
  plots: StoredPlot[];
  /** Units in the storehouse, by crop. */
  readonly store: Record<string, number>;
  /** The latest window of automatic farming. */
  from: number;
  until: number;
  /** Today's points from sales, and today's ad views. */
  sold: number;
  boosts: number;
}

interface Row {
  readonly plots: string;
  readonly store: string;
  readonly auto_from: number;
  readonly auto_until: number;
  readonly day: string;
  readonly sold: number;
  readonly boosts: number;
}

export function readFarm(db: Db, account: string, now: number): StoredFarm {
  const row = db.one<Row>('select * from farms where account = ?', account);
  if (!row) return { plots: [], store: {}, from: 0, until: 0, sold: 0, boosts: 0 };
  const isToday = row.day === kstDay(now);
  return {
    plots: JSON.parse(row.plots),
    store: JSON.parse(row.store),
    from: row.auto_from,
    until: row.auto_until,
    sold: isToday ? row.sold : 0,
    boosts: isToday ? row.boosts : 0,
  };
}

export function writeFarm(db: Db, account: string, farm: StoredFarm, now: number): void {
  db.run(
    'replace into farms (account, plots, store, auto_from, auto_until, day, sold, boosts) values (?, ?, ?, ?, ?, ?, ?, ?)',
    account,
    JSON.stringify(farm.plots),
    JSON.stringify(farm.store),
    farm.from,
    farm.until,
    kstDay(now),
    farm.sold,
    farm.boosts,
  );
}
