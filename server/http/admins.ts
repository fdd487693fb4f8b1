// Who is an admin. No request can change that: only the command in server/admin.ts does.

import type { Db } from '../base/db.ts';
import { hash } from '../base/secrets.ts';

export const isAdmin = (db: Db, account: string): boolean =>
  Boolean(db.one('select 1 from admins where account = ?', account));

/** True for a device on which an admin has signed in, whoever uses it now. */
export const isAdminDevice = (db: Db, deviceId: string): boolean =>
  Boolean(db.one('select 1 from admin_devices where hash = ?', hash(deviceId)));

/** Gives or takes the right. Returns the account's nickname, or null if no account has this e-mail address. */
export function setAdmin(db: Db, email: string, admin: boolean): string | null {
  const sql = 'select id, nick from accounts where email = ?';
  const account = db.one<{ id: string; nick: string }>(sql, email.trim().toLowerCase());
  if (!account) return null;
  db.run(admin ? 'replace into admins (account) values (?)' : 'delete from admins where account = ?', account.id);
  return account.nick;
}
