// Sessions: a random token, sent as a cookie or a bearer token and stored as a hash.

import type { IncomingHttpHeaders } from 'node:http';
import { DAY } from '../../src/base/util.ts';
import type { Login } from '../../src/net/routes.ts';
import type { Db } from '../base/db.ts';
import { hash, newToken } from '../base/secrets.ts';
import type { Call } from './endpoint.ts';

const MAX_IDLE_MS = 180 * DAY;
const MAX_AGE_MS = 365 * DAY;

export interface Session {
  /** Stays the same when the token is rotated. */
  readonly id: string;
  readonly account: string;
  readonly hash: string;
  /** True when the token came in the cookie, false when the client sent it itself. */
  readonly cookie: boolean;
}

/** The login's cookie, and one without a secret that tells the page's scripts of the login (account/cookies.ts). */
export function loginCookies(token: string, secure: boolean): string[] {
  const rules = `Path=/; SameSite=Lax; Max-Age=${MAX_AGE_MS / 1000}${secure ? '; Secure' : ''}`;
  return [`login=${token}; HttpOnly; ${rules}`, `member=1; ${rules}`];
}

/**
 * Returns the request's valid session, or null. An explicit token takes precedence over the cookie, even an invalid
 * one.
 */
export function sessionOf(db: Db, headers: IncomingHttpHeaders, now: number, token = bearer(headers)): Session | null {
  const sent = token ?? /(?:^|; )login=([\w-]+)/.exec(headers.cookie ?? '')?.[1];
  if (!sent) return null;
  const found = db.one<{ id: string; account: string; hash: string; used: number }>(
    'select id, account, hash, used from sessions where hash = ? and used > ? and created > ?',
    hash(sent),
    now - MAX_IDLE_MS,
    now - MAX_AGE_MS,
  );
  if (!found) return null;
  if (found.used < now - DAY) db.run('update sessions set used = ? where hash = ?', now, found.hash);
  return { id: found.id, account: found.account, hash: found.hash, cookie: token === undefined };
}

const bearer = ({ authorization }: IncomingHttpHeaders) => authorization?.replace(/^Bearer /i, '');

/** Starts a session. A same-origin page gets its token in an HttpOnly cookie, other clients get it in the reply. */
export function logIn({ db, now, ownPage, setCookie }: Call, account: string, asCookie = ownPage): Login {
  const token = newToken();
  const sql = 'insert into sessions (id, hash, account, created, used) values (?, ?, ?, ?, ?)';
  db.run(sql, newToken(), hash(token), account, now, now);
  if (!asCookie) return { token };
  setCookie(token);
  return { kind: 'web' };
}

/**
 * Replaces the session's token. The Android shell asks for this when the old one may have been copied into a backup.
 */
export function rotateToken(db: Db, session: Session): string {
  const token = newToken();
  db.run('update sessions set hash = ? where hash = ?', hash(token), session.hash);
  return token;
}

/** The ids of the account's sessions: none once the account is deleted. */
export const sessionIds = (db: Db, account: string): string[] =>
  db.all<{ id: string }>('select id from sessions where account = ?', account).map(({ id }) => id);

export function sweepSessions(db: Db, now: number): void {
  db.run('delete from sessions where used < ? or created < ?', now - MAX_IDLE_MS, now - MAX_AGE_MS);
}
