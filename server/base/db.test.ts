/*
 * Checks two promises of the database wrapper on real files: closing leaves nothing behind in the
 * log, and a failed transaction does not block the next.
 */
import { copyFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { newFolder } from '../testing/server.ts';
import { fileOf, openDb } from './db.ts';

const addRow = 'insert into peaks (day, online, at) values (?, 1, 0)';

test('after closing, the database file alone holds everything', () => {
  const [folder, copy] = [newFolder(), newFolder()];
  const db = openDb(folder);
  db.run(addRow, '2026-10-26');
  db.close();
  // Only the main file is copied, so a row still in the write-ahead log would be missing.
  copyFileSync(fileOf(folder), fileOf(copy));
  const copied = openDb(copy);
  expect(copied.all('select day from peaks')).toEqual([{ day: '2026-10-26' }]);
  copied.close();
});

test('a transaction that fails on a full disk says so, and the next one works', () => {
  const db = openDb(newFolder());
  db.all('pragma max_page_count = 1'); // no page more than there are
  expect(() => db.transaction(() => db.run(addRow, 'x'.repeat(100_000)))).toThrow('disk is full');
  // This could not begin if the failed transaction were still open.
  db.transaction(() => db.run(addRow, '2026-10-26'));
  expect(db.all('select day from peaks')).toEqual([{ day: '2026-10-26' }]);
  db.close();
});
