// Times the database work of a ranking request and of a match's end, on a board of 100,000 players.

import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type Db, openDb } from '../../server/base/db.ts';
import { DEFAULTS } from '../../server/base/settings.ts';
import { recordResult } from '../../server/ranking/results.ts';
import { ALL_TIME, findBoard, listOf, weekEnd } from '../../server/ranking/standings.ts';
import { median, row, type Section, timed } from '../section.ts';

const PLAYERS = 100_000;
const RUNS = 21;

/**
 * Inserts accounts u1 to u100000, then one standing for each of them in the given week and one in
 * the all-time period.
 */
function fill(db: Db, week: number): void {
  db.run(
    `with recursive n(i) as (select 1 union all select i + 1 from n where i < ?)
     insert into accounts (id, email, nick, password, agreed, points, cos, garden)
     select 'u' || i, i, i, '', 0, 0, '{}', '{}' from n`,
    PLAYERS,
  );
  for (const period of [week, ALL_TIME]) {
    // The value spreads the players over 1,000 steps in mixed order: rowid 1 gives 7919 % 1000 =
    // 919, so 0.919, and rowid 2 gives 0.838. Dividing by 1000.0 rather than 1000 avoids an
    // integer division, which would make them all 0.
    db.run(
      `insert into standings (game, lv, dev, week, account, value, w, d, l, games, since)
       select 'chess', 'online', '-', ?, id, (rowid * 7919 % 1000) / 1000.0, 10, 0, 10, 20, rowid from accounts`,
      period,
    );
  }
}

/** Each run gets another player, at another rank. */
const medianMs = (run: (account: string) => unknown): number =>
  median(Array.from({ length: RUNS }, (_, i) => timed(() => run(`u${i + 1}`))));

function measure(db: Db): void {
  const now = Date.now();
  const board = findBoard('chess', 'online', 't', DEFAULTS.listedFrom, weekEnd(now));
  if (!board) throw new Error('Chess has no online board');
  fill(db, board.week);
  const record = (account: string, outcome: 'win' | 'loss') =>
    recordResult(db, account, { game: 'chess', lv: 'online', outcome }, now, DEFAULTS);

  // Measured before the match ends below, which change the standings.
  const request = medianMs((account) => listOf(db, board, 100, account));
  // The winners are u1 to u21 and the losers u100, u200 up to u2100, so no account plays twice and
  // all of them are among the filled ones. Both results share one transaction, so its commit is
  // timed once per match.
  const matchEnd = medianMs((account) =>
    db.transaction(() => [record(account, 'win'), record(`${account}00`, 'loss')]),
  );
  row('top 100 and own rank among 100,000 standings', request, 'ms', 20);
  row("a match's end: both players, this week and all time", matchEnd, 'ms');
}

export default {
  run() {
    const folder = mkdtempSync(join(tmpdir(), 'morasol-bench-'));
    const db = openDb(folder);
    try {
      measure(db);
    } finally {
      // The database is closed before its folder goes, and both happen even if measure() throws.
      db.close();
      rmSync(folder, { recursive: true, force: true });
    }
  },
} satisfies Section;
