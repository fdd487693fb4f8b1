import { emit } from '../base/events.ts';
import { kstDate } from '../base/seed.ts';
import { onOtherTabWrite, storage } from '../base/store.ts';
import { patch } from '../base/util.ts';
import { Api, ApiError } from '../net/api.ts';
import type { Reply, User } from '../net/routes.ts';
import { ask, currentLogin, fetchReply, memberLogin } from './ask.ts';
import { hasLoginMark } from './cookies.ts';
import { becomeGuest, dropCookie, guest } from './enter.ts';
import { hasLegacyAccounts } from './legacy.ts';
import { changes, member, player } from './player.ts';
import { Secure, unpack } from './secure.ts';
import {
  forgetSession,
  refreshCache,
  saveFailed,
  saveSecurely,
  saveSession,
  setLogin,
  setUser,
  sharesLogin,
} from './session.ts';
import { SESSION_KEY, type StoredSession, storedSession, storedUserId } from './stored-session.ts';

// Restores the stored login at start-up, refreshes the member's data, and handles a login that expires or that another
// tab changes.

interface Start {
  /** A visitor without a login plays as a guest at once. */
  readonly autoGuest?: boolean;
  /** The page is the sign-in document: the stored login is neither used nor changed. */
  readonly authScreen?: boolean;
}
let start: Start = { authScreen: true };

/** The start waits this long for the server to name the member. */
const RECALL_MS = 3000;

/** Returns the user to start with. A member comes from storage, so this works offline; a refresh follows. */
export async function restore(options: Start = {}): Promise<User | null> {
  start = options;
  const session = storedSession();
  if (!options.authScreen) {
    if (session.in === 'guest') {
      setLogin(null, null);
      dropCookie();
      return becomeGuest();
    }
    if ('user' in session && (await resume(session))) return player.user;
    if (session.in === 'old') storage.remove(SESSION_KEY);
    const found = session.in === 'nowhere' && sharesLogin() && hasLoginMark() && (await recall());
    if (found) return found;
  }
  player.legacy = session.in === 'old' || hasLegacyAccounts();
  if (options.autoGuest && !options.authScreen && !player.legacy) return guest();
  setUser(null);
  return null;
}

/**
 * Takes up a login whose stored record the browser has deleted. Returns null if the login has ended. Without a reply the
 * player is a guest until the next start, which asks again.
 */
async function recall(): Promise<User | null> {
  // `auth: false`: a 401 must not end the login of a running app, whose start would ask again.
  const me = fetchReply('GET /me', {}, { auth: false, timeout: RECALL_MS });
  const answer = await me.catch((error: ApiError) => error);
  if (storedSession().in !== 'nowhere') return restore(start); // another tab has signed somebody in, or out
  if (answer instanceof ApiError && answer.status === 401) return null;
  if (answer instanceof ApiError || !answer.user?.id) return becomeGuest();
  saveSession({ kind: 'web' }, answer.user);
  setUser(answer.user);
  return answer.user;
}

async function resume(session: Extract<StoredSession, { user: User }>): Promise<boolean> {
  const { user } = session;
  const secure = session.in === 'secure' || session.in === 'secure-old';
  const token = secure && Secure.available ? unpack(await Secure.load(), user.id) : session.token;
  if (secure && !token) {
    forgetSession(); // the encryption key was lost, or this is another phone's backup
    return false;
  }
  const plain = session.in === 'record' && Secure.available;
  setLogin(plain ? null : session.in, token);
  setUser(user);
  // Rotating voids the old token, so wait for the refresh that was sent with it.
  const rotate = () => void fetched.then(rotateToken);
  const fetched = refresh();
  if (plain && token) saveSecurely(user.id, token, 'secure-old', () => {}, rotate);
  if (session.in === 'secure-old') rotate();
  return true;
}

/** Replaces a token that an older version kept in plain storage, since a backup may contain it. */
async function rotateToken(): Promise<void> {
  const login = currentLogin();
  if (!login) return;
  const answer = await ask(login, 'POST /session/rotate', {});
  if (!answer.ok || !answer.mine || !answer.reply.token) return; // the next start tries again
  Api.setToken(answer.reply.token);
  saveSecurely(login.uid, answer.reply.token, 'secure', saveFailed);
}

/** Fetches the member's data; null for a guest, after a change of account and on any failure. */
export async function refresh(): Promise<Reply<'GET /me'> | null> {
  const login = memberLogin();
  const askedOn = kstDate();
  const answer = login && (await ask(login, 'GET /me', {}));
  const user = member();
  if (!user || !answer?.ok || !answer.mine) return null;
  if (askedOn !== kstDate()) return refresh(); // the reply's attendance may be yesterday's
  const { user: fresh, daily = null, stakeable = null } = answer.reply;
  if (fresh?.id !== user.id) {
    if (fresh?.id && sharesLogin()) loseLogin(); // the browser's cookie is another account's
    return null;
  }
  const attended = JSON.stringify(daily) !== JSON.stringify(player.daily);
  patch(user, fresh);
  patch(player, { daily, stakeable });
  refreshCache();
  changes.emit(user);
  if (attended) emit('qm:daily');
  return answer.reply;
}

/**
 * Tabs share the login cookie, so when another tab switches accounts this one must switch too. Returns whether it did.
 */
function followOtherTab(): boolean {
  const here = player.user?.id;
  if (start.authScreen || !here || !sharesLogin() || (storedUserId() ?? 'guest') === here) return false;
  void restore(start);
  return true;
}
onOtherTabWrite(() => SESSION_KEY, followOtherTab);

/** Signs out when the server rejects the login. */
function loseLogin(): void {
  if (!member() || followOtherTab()) return;
  forgetSession();
  setUser(null);
  emit('qm:toast', '로그인이 만료됐어요. 다시 로그인해 주세요.');
}
Api.onAuthLost(loseLogin);
