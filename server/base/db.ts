// A thin synchronous wrapper around the SQLite file. All values are bound, never put into the SQL.

import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import Database from 'libsql';
import { MIGRATIONS } from './schema.ts';

type Value = string | number | null;

export interface Db {
  all<Row>(sql: string, ...values: Value[]): Row[];
  one<Row>(sql: string, ...values: Value[]): Row | undefined;
  /** Returns the number of changed rows. */
  run(sql: string, ...values: Value[]): number;
  /** Runs `work` atomically. Transactions do not nest, and `work` must be synchronous. */
  transaction<T>(work: () => T): T;
  /**
   * Moves the write-ahead log into the database file and empties it: until then it still holds what was deleted. Does
   * not wait for other processes that use the database, and then leaves the log to the next call.
   */
  checkpoint(): void;
  close(): void;
}

export const fileOf = (folder: string): string => join(folder, 'morasol.db');

export function openDb(folder: string): Db {
  mkdirSync(folder, { recursive: true });
  const file = new Database(fileOf(folder));
  const wait = 'pragma busy_timeout = 5000'; // in ms: waits out a write by another process instead of failing
  file.exec(wait);
  // With `synchronous = full`, a commit is on the disk before its reply is sent.
  file.exec('pragma journal_mode = wal; pragma synchronous = full; pragma foreign_keys = on');
  file.exec('pragma secure_delete = on'); // overwrites what is deleted: an erased account must not stay readable

  // The driver aborts the process on a boolean value, so booleans are bound as numbers.
  const safe = (values: Value[]) => values.map((value) => (typeof value === 'boolean' ? Number(value) : value));
  const db: Db = {
    all: <Row>(sql: string, ...values: Value[]) => file.prepare(sql).all(safe(values)) as Row[],
    one: <Row>(sql: string, ...values: Value[]) => db.all<Row>(sql, ...values)[0],
    run: (sql, ...values) => file.prepare(sql).run(safe(values)).changes,
    // The driver's own `transaction` loses the error after which SQLite has rolled back by itself, as on a full disk.
    transaction(work) {
      file.exec('begin immediate');
      try {
        const result = work();
        file.exec('commit');
        return result;
      } catch (error) {
        if (file.inTransaction) file.exec('rollback');
        throw error;
      }
    },
    checkpoint() {
      try {
        file.exec('pragma busy_timeout = 0; pragma wal_checkpoint(truncate)');
      } catch (error) {
        console.error(error); // nothing is lost: the log is still there
      } finally {
        file.exec(wait);
      }
    },
    close() {
      db.checkpoint();
      file.close();
    },
  };
  migrate(db, file.exec.bind(file));
  return db;
}

/** Always writes, so a read-only database fails at the start and not at the first request. */
function migrate(db: Db, exec: (sql: string) => unknown): void {
  db.transaction(() => {
    const { user_version: applied = 0 } = db.one<{ user_version: number }>('pragma user_version') ?? {};
    for (const migration of MIGRATIONS.slice(applied)) exec(migration);
    exec(`pragma user_version = ${Math.max(applied, MIGRATIONS.length)}`);
  });
}
