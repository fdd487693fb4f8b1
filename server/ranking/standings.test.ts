/*
 * Fills an all-time chess board with hand-picked rows and reads it back through `listOf` and
 * `placeOn`, which rank in different ways: one by sorted order, the other by counting rows. The
 * first test requires both to agree, and the second inspects SQLite's plans for the list queries.
 * Both tests share the rows inserted at load.
 */
import { afterAll, expect, test, vi } from 'vitest';
import { openDb } from '../base/db.ts';
import { newFolder } from '../testing/server.ts';
import { ALL_TIME, findBoard, listOf, placeOn } from './standings.ts';

const db = openDb(newFolder());
afterAll(() => db.close());
const board = findBoard('chess', 'online', 't', 10, ALL_TIME) ?? expect.unreachable();

// In rank order. Each row loses to the one before it by the next tie-break; the last has too few games to be listed.
const ROWS = [
  ['ue', 0.6, 10, 9],
  ['ud', 0.5, 20, 9],
  ['uc', 0.5, 10, 1],
  ['ua', 0.5, 10, 2],
  ['ub', 0.5, 10, 2],
  ['uf', 0.9, 9, 1],
] as const;
for (const [id, value, games, since] of ROWS) {
  const account = `insert into accounts (id, email, nick, password, agreed, points, cos, garden)
    values (?, ?, ?, '', 0, 0, '{}', '{}')`;
  db.run(account, id, id, id);
  const standing = `insert into standings (game, lv, dev, week, account, value, w, d, l, games, since)
    values ('chess', 'online', '-', 0, ?, ?, ?, 0, 0, ?, ?)`;
  // The value is written directly, not computed from wins, so that rows can tie on it.
  db.run(standing, id, value, games, games, since);
}

test('a player’s own rank agrees with the list through every tie-break', () => {
  expect(listOf(db, board, 100).top.map(({ uid }) => uid)).toEqual(['ue', 'ud', 'uc', 'ua', 'ub']);
  // For 'ua', one row has a higher value and two win the tie, giving rank 4. 'uf' has 9 games
  // where 10 are needed, so it has no rank.
  expect(ROWS.map(([id]) => placeOn(db, board, id))).toEqual([1, 2, 3, 4, 5, null].map((rank) => ({ rank, total: 5 })));
  expect(listOf(db, board, 3, 'ub')).toMatchObject({ top: { length: 3 }, me: { uid: 'ub', rank: 5 }, total: 5 });
});

test('reading a board neither sorts it nor scans a table', () => {
  const all = vi.spyOn(db, 'all');
  listOf(db, board, 3, 'ub');
  // Copied because the explain calls below go through the same spy.
  const queries = [...all.mock.calls];
  const plans = queries.flatMap(([sql, ...values]) =>
    db.all<{ detail: string }>(`explain query plan ${sql}`, ...values),
  );
  // Without any plans, the next check would pass while proving nothing.
  expect(plans.length).toBeGreaterThan(0);
  expect(plans.filter(({ detail }) => /TEMP B-TREE|^SCAN/.test(detail))).toEqual([]);
});
