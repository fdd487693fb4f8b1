import { fields, storage } from '../base/store.ts';
import type { User } from '../net/routes.ts';

// The stored session: the last known user, for starting offline, and where the login is kept. On the service's own
// origin that is an HTTP-only cookie; on other origins, this record; in the Android shell, its secure store, so that no
// phone backup contains a token.

export type LoginPlace =
  | 'cookie'
  | 'record'
  | 'secure'
  /** In the secure store, but copied from an older version's plain record and not yet rotated. */
  | 'secure-old';

export type StoredSession =
  /** `cookie`: the browser may still hold the previous login's cookie. */
  | { readonly in: 'guest'; readonly cookie: boolean }
  | { readonly in: LoginPlace; readonly user: User; readonly token: string | null }
  /** The session of a legacy (device-only) account. */
  | { readonly in: 'old' }
  | { readonly in: 'nowhere' };

export const SESSION_KEY = 'qm.session';

const MARKS = {
  cookie: { ck: 1 },
  record: {},
  secure: { sec: 1, rot: 1 },
  'secure-old': { sec: 1, rot: 0 },
} satisfies Record<LoginPlace, object>;

export const storeGuest = (cookie: boolean): boolean =>
  storage.write(SESSION_KEY, { guest: true, ...(cookie && { ck: 1 }) });
export function storeMember(loginPlace: LoginPlace, user: User, token: string | null): boolean {
  const plain = loginPlace === 'record' ? { token } : null;
  return storage.write(SESSION_KEY, { uid: user.id, user, ...plain, ...MARKS[loginPlace] });
}

export function storedSession(): StoredSession {
  const { guest, uid, user: cached, token, ck, sec, rot } = fields(storage.read(SESSION_KEY, null));
  if (guest === true) return { in: 'guest', cookie: ck === 1 };
  if (!ck && !sec && !token) return { in: uid ? 'old' : 'nowhere' };
  const user = readUser(cached);
  if (!user || user.id !== uid) return { in: 'nowhere' };
  if (ck) return { in: 'cookie', user, token: null };
  if (sec) return { in: rot ? 'secure' : 'secure-old', user, token: null };
  return typeof token === 'string' ? { in: 'record', user, token } : { in: 'nowhere' };
}

/** The id of the user who would be signed in if the page were opened now. */
export function storedUserId(): string | null {
  const session = storedSession();
  return 'user' in session ? session.user.id : session.in === 'guest' ? 'guest' : null;
}

function readUser(cached: unknown): User | null {
  const user = fields(cached);
  const { id, email, nick, points, admin } = user;
  if (typeof id !== 'string' || !id.startsWith('u')) return null;
  return {
    ...user,
    id,
    email: typeof email === 'string' ? email : '',
    nick: typeof nick === 'string' ? nick : '',
    points: typeof points === 'number' ? points : 0,
    guest: false,
    admin: admin === true,
  };
}
