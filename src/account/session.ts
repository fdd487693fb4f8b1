import { API, HOST } from '../base/config.ts';
import { emit } from '../base/events.ts';
import { isWeb } from '../base/native.ts';
import { storage } from '../base/store.ts';
import { patch } from '../base/util.ts';
import { Api } from '../net/api.ts';
import type { Login as Granted, User } from '../net/routes.ts';
import { dropLoginMark } from './cookies.ts';
import { runMove } from './migration.ts';
import { changes, member, player } from './player.ts';
import { inOrder, pack, Secure } from './secure.ts';
import { type MoveOutcome, Stats } from './stats.ts';
import { type LoginPlace, SESSION_KEY, storedUserId, storeMember } from './stored-session.ts';

// The current login: stores it, forgets it, and announces changes of user and balance.

/** The server gives a cookie only to its own web pages; the app shell always gets a token. */
const ownOrigin = isWeb && !API.dev && new URL(HOST).origin === location.origin;

/** Where the login is stored; null when it is only in memory, or there is none. */
let loginPlace: LoginPlace | null = null;
/** Counts logins. A queued secure-store write notes it, and gives up if it has changed. */
let logins = 0;
/** The value of `logins` when a save last failed. */
let failedAt = -1;

export const NOT_SAVED = '로그인 정보를 기기에 저장하지 못했어요. 앱을 다시 열면 다시 로그인해 주세요.';
/** Whether the current login could not be stored, and so ends with this page. */
export const isUnsaved = (): boolean => failedAt === logins;

/** Whether the login is a cookie, which all tabs of the browser share. */
export const sharesLogin = (): boolean => !Secure.available && (ownOrigin || loginPlace === 'cookie');

/** Sets where the current login is stored, and the token that requests carry. */
export function setLogin(place: LoginPlace | null, token: string | null): void {
  loginPlace = place;
  Api.setToken(token);
}

/** Stores a login that the server has just granted. */
export function saveSession({ token = '', kind }: Granted, user: User): void {
  logins++;
  if (Secure.available) {
    setLogin(null, token);
    storage.remove(SESSION_KEY); // no stored login until the token is in the secure store
    saveSecurely(user.id, token, 'secure', saveFailed);
    return;
  }
  const place = ownOrigin || kind === 'web' ? 'cookie' : 'record';
  setLogin(place, place === 'cookie' ? null : token);
  if (!storeMember(place, user, token)) saveFailed();
}

/** Puts the token into the secure store, unless another login has come meanwhile. */
export function saveSecurely(
  uid: string,
  token: string,
  place: LoginPlace,
  failed: () => void,
  saved = () => {},
): void {
  const mine = logins;
  const isCurrent = () => mine === logins && Api.token === token;
  inOrder(async () => {
    if (!isCurrent()) return;
    const safe = await Secure.save(pack(uid, token));
    if (!isCurrent()) return;
    if (!safe) return failed();
    loginPlace = place;
    refreshCache();
    saved();
  });
}

/** Warns that the login was not stored. It still works until the app is closed. */
export function saveFailed(): void {
  failedAt = logins;
  loginPlace = null;
  dropSession();
  emit('qm:toast', NOT_SAVED);
}

/** Stores the user's record as it is now: the next start shows it at once, also offline. */
export function refreshCache(): void {
  const user = member();
  if (!user || !loginPlace) return;
  if (!Secure.available && storedUserId() !== user.id) return; // another tab has signed somebody else in or out
  if (ownOrigin && loginPlace === 'record') setLogin('cookie', null); // drops an older version's token
  storeMember(loginPlace, user, Api.token);
}

export function forgetSession(): void {
  logins++;
  setLogin(null, null);
  dropSession();
}

/** The mark goes first: other tabs hear of the record's removal, and would take the login up again by the mark. */
function dropSession(): void {
  dropLoginMark();
  storage.remove(SESSION_KEY);
  inOrder(Secure.clear);
}

/** Switches to another user, or none. Returns the outcome of a pending move into that account, if any. */
export function setUser(user: User | null): MoveOutcome | null {
  patch(player, { user, daily: null, stakeable: null });
  const moved = user && !user.guest ? runMove(user.id) : null;
  if (user) Stats.load(user.id);
  changes.emit(user);
  return moved;
}

/** Applies a balance from a server reply. With `uid`, only if that account is still the current one. */
export function setPoints(balance?: number, uid?: string): void {
  const user = member();
  if (!user || typeof balance !== 'number' || balance === user.points || (uid && uid !== user.id)) return;
  user.points = balance;
  refreshCache();
  emit('qm:points', balance);
}
