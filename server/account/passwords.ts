// Checks passwords, and locks out whoever keeps guessing.

import type { Db } from '../base/db.ts';
import { hash, verifyPassword } from '../base/secrets.ts';
import { refuse } from '../http/refusal.ts';

const MAX_FAILURES = 10;
const LOCK_MS = 600_000;
const DEVICES_KEPT = 20;

interface Attempt {
  readonly account: string;
  readonly password: string;
  /** Failures are counted per source, so a stranger's guesses cannot lock the owner out: see `sourceOf`. */
  readonly source: string;
}

/** Each device that has signed in to the account before is a source of its own. All other devices share one. */
export function sourceOf(db: Db, account: string, deviceId: string): string {
  const known = db.one('select 1 from devices where account = ? and hash = ?', account, hash(deviceId));
  return known ? hash(deviceId) : '';
}

export function rememberDevice(db: Db, account: string, deviceId: string, now: number): void {
  db.run('replace into devices (account, hash, at) values (?, ?, ?)', account, hash(deviceId), now);
  const latest = 'select hash from devices where account = ? order by at desc, rowid desc limit ?';
  db.run(`delete from devices where account = ? and hash not in (${latest})`, account, account, DEVICES_KEPT);
}

/** Throws the refusal `password` for a wrong password, and `locked` for any while the source is locked. */
export async function confirmPassword(db: Db, { account, password, source }: Attempt, now: number): Promise<void> {
  const readHash = () => db.one<{ password: string }>('select password from accounts where id = ?', account)?.password;
  const stored = readHash() ?? refuse('password');
  // Counted before the slow hashing, or parallel guesses would all pass the lock.
  countFailure(db, account, source, now);
  // The password may be changed while the hashing runs.
  if (!(await verifyPassword(password, stored)) || readHash() !== stored) refuse('password');
  db.run('delete from password_failures where account = ? and source = ?', account, source);
}

function countFailure(db: Db, account: string, source: string, now: number): void {
  // A lock from before the clock was set back must not last until then.
  const sql = 'select n from password_failures where account = ? and source = ? and abs(at - ?) < ?';
  const { n = 0 } = db.one<{ n: number }>(sql, account, source, now, LOCK_MS) ?? {};
  if (n >= MAX_FAILURES) refuse('locked');
  db.run('replace into password_failures (account, source, n, at) values (?, ?, ?, ?)', account, source, n + 1, now);
}

export function sweepFailures(db: Db, now: number): void {
  db.run('delete from password_failures where at <= ?', now - LOCK_MS);
}
