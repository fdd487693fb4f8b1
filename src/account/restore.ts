import { emit } from '../base/events.ts';
import { onOtherTabWrite, storage } from '../base/store.ts';
import { patch } from '../base/util.ts';
import { Api } from '../net/api.ts';
import type { Reply, User } from '../net/routes.ts';
import { ask, currentLogin } from './ask.ts';
import { becomeGuest, dropCookie, guest } from './enter.ts';
import { hasOldAccounts } from './legacy.ts';
import { changes, member, player } from './player.ts';
import { Secure, unpack } from './secure.ts';
import { forgetSession, keepSecurely, liveIn, refreshCache, saveFailed, setUser, sharesLogin } from './session.ts';
import { type Kept, keptSession, SESSION_KEY, storedUserId } from './stored-session.ts';

// A login's life between its beginning and its end: found again at the start, kept fresh, lost.

interface Start {
  /** A visitor without a login plays as a guest at once. */
  readonly autoGuest?: boolean;
  /** The player is here to choose: the stored login is neither used nor touched. */
  readonly authScreen?: boolean;
}
let start: Start = { authScreen: true };

/** Answers who plays now. A member is there at once, also offline; fresh data follows. */
export async function restore(options: Start = {}): Promise<User | null> {
  start = options;
  const kept = keptSession();
  if (!options.authScreen) {
    if (kept.in === 'guest') {
      liveIn(null, null);
      dropCookie();
      return becomeGuest();
    }
    if ('user' in kept && (await resume(kept))) return player.user;
    if (kept.in === 'old') storage.remove(SESSION_KEY);
  }
  player.legacy = kept.in === 'old' || hasOldAccounts();
  if (options.autoGuest && !options.authScreen && !player.legacy) return guest();
  setUser(null);
  return null;
}

async function resume(kept: Extract<Kept, { user: User }>): Promise<boolean> {
  const { user } = kept;
  const secure = kept.in === 'secure' || kept.in === 'secure-old';
  const token = secure && Secure.available ? unpack(await Secure.load(), user.id) : kept.token;
  if (secure && !token) {
    forgetSession(); // the key was lost, or the phone's data came here from another one
    return false;
  }
  const plain = kept.in === 'record' && Secure.available;
  liveIn(plain ? null : kept.in, token);
  setUser(user);
  // The old token is void as soon as there is a new one, so what was asked with it has to be answered before.
  const rotate = () => void fetched.then(rotateToken);
  const fetched = refresh();
  if (plain && token) keepSecurely(user.id, token, 'secure-old', () => {}, rotate);
  if (kept.in === 'secure-old') rotate();
  return true;
}

/** A token that an older version kept in plain storage may be in a backup: the server gives a new one for it. */
async function rotateToken(): Promise<void> {
  const login = currentLogin();
  if (!login) return;
  const answer = await ask(login, 'POST /session/rotate', {});
  if (!answer.ok || !answer.mine || !answer.reply.token) return; // the next start tries again
  Api.setToken(answer.reply.token);
  keepSecurely(login.uid, answer.reply.token, 'secure', saveFailed);
}

/** Fetches the member's data; null for a guest, after a change of account and on any failure. */
export async function refresh(): Promise<Reply<'GET /me'> | null> {
  const login = member() && currentLogin();
  const answer = login && (await ask(login, 'GET /me', {}));
  const user = member();
  if (!user || !answer?.ok || !answer.mine) return null;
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
 * Where the tabs of a browser share a cookie, all that this one sends counts for whoever signed in last in any of them.
 * So it goes along, as if it were opened now.
 */
function followOtherTab(): boolean {
  const here = player.user?.id;
  if (start.authScreen || !here || !sharesLogin() || (storedUserId() ?? 'guest') === here) return false;
  void restore(start);
  return true;
}
onOtherTabWrite(() => SESSION_KEY, followOtherTab);

/** The server no longer knows the login. */
function loseLogin(): void {
  if (!member() || followOtherTab()) return;
  forgetSession();
  setUser(null);
  emit('qm:toast', '로그인이 만료됐어요. 다시 로그인해 주세요.');
}
Api.onAuthLost(loseLogin);
