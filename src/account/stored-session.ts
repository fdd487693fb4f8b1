import { fields, storage } from '../base/store.ts';
import type { User } from '../net/routes.ts';

// What the device remembers of who is signed in: the account as it was last seen, for a start without a connection, and
// where the login lives. On the service's own origin that is a cookie which the page never sees, elsewhere this record,
// in the Android shell its secure store, so that no phone backup ever carries a token.

export type Home =
  | 'cookie'
  | 'record'
  | 'secure'
  /** Carried over from the record of an older version, and still to be replaced on the server. */
  | 'secure-old';

export type Kept =
  /** `cookie`: the browser may still hold that of the login before. */
  | { readonly in: 'guest'; readonly cookie: boolean }
  | { readonly in: Home; readonly user: User; readonly token: string | null }
  /** A session of the versions that kept their accounts on the device. */
  | { readonly in: 'old' }
  | { readonly in: 'nowhere' };

export const SESSION_KEY = 'qm.session';

const MARKS = {
  cookie: { ck: 1 },
  record: {},
  secure: { sec: 1, rot: 1 },
  'secure-old': { sec: 1, rot: 0 },
} satisfies Record<Home, object>;

export const keepGuest = (cookie: boolean): boolean =>
  storage.write(SESSION_KEY, { guest: true, ...(cookie && { ck: 1 }) });
export function keepMember(home: Home, user: User, token: string | null): boolean {
  const plain = home === 'record' ? { token } : null;
  return storage.write(SESSION_KEY, { uid: user.id, user, ...plain, ...MARKS[home] });
}

export function keptSession(): Kept {
  const { guest, uid, user: seen, token, ck, sec, rot } = fields(storage.read(SESSION_KEY, null));
  if (guest === true) return { in: 'guest', cookie: ck === 1 };
  if (!ck && !sec && !token) return { in: uid ? 'old' : 'nowhere' };
  const user = readUser(seen);
  if (!user || user.id !== uid) return { in: 'nowhere' };
  if (ck) return { in: 'cookie', user, token: null };
  if (sec) return { in: rot ? 'secure' : 'secure-old', user, token: null };
  return typeof token === 'string' ? { in: 'record', user, token } : { in: 'nowhere' };
}

/** Who would be signed in if the page were opened now. */
export function storedUserId(): string | null {
  const kept = keptSession();
  return 'user' in kept ? kept.user.id : kept.in === 'guest' ? 'guest' : null;
}

function readUser(seen: unknown): User | null {
  const user = fields(seen);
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
