import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import Database from 'libsql';
import { MIGRATIONS } from './schema.ts';

type Value = string | number | null;

export interface Db {
  all<Row>(sql: string, ...values: Value[]): Row[];
  one<Row>(sql: string, ...values: Value[]): Row | undefined;
  /** Answers how many rows changed. */
  run(sql: string, ...values: Value[]): number;
  /** All of it or nothing. Not to be nested, and nothing in it may wait. */
  transaction<T>(work: () => T): T;
  close(): void;
}

export function openDb(folder: string): Db {
  mkdirSync(folder, { recursive: true });
  const file = new Database(join(folder, 'morasol.db'));
  // FULL: what was answered has reached the disk.
  file.exec('pragma journal_mode = wal; pragma synchronous = full; pragma foreign_keys = on');

  // The driver takes its values as one list, and a boolean among them would end the process.
  const safe = (values: Value[]) => values.map((value) => (typeof value === 'boolean' ? Number(value) : value));
  const db: Db = {
    all: <Row>(sql: string, ...values: Value[]) => file.prepare(sql).all(safe(values)) as Row[],
    one: <Row>(sql: string, ...values: Value[]) => db.all<Row>(sql, ...values)[0],
    run: (sql, ...values) => file.prepare(sql).run(safe(values)).changes,
    transaction: (work) => file.transaction(work).immediate(),
    close: () => file.close(),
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
