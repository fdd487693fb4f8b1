// Keeps a second server off a data folder: at its start it would refund the stakes of the first one's matches.

import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import Database from 'libsql';

/** A server that is stopping holds its lock for a second while its sockets close. */
const WAIT_MS = 2000;

/**
 * Returns the function that frees the folder, or null if another server holds it. The lock is SQLite's, on an empty
 * file that stays there. The system frees it when the server is killed.
 */
export function lockData(folder: string): (() => void) | null {
  mkdirSync(folder, { recursive: true });
  const file = new Database(join(folder, 'server.lock'));
  try {
    // The write is never committed. It fails on a read-only file, where `begin exclusive` succeeds without a lock.
    file.exec(`pragma busy_timeout = ${WAIT_MS}; pragma journal_mode = memory`);
    file.exec('begin exclusive; pragma user_version = 1');
    return () => file.close();
  } catch (error) {
    file.close();
    if ((error as { code?: string }).code === 'SQLITE_BUSY') return null;
    throw error;
  }
}
