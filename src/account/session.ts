import { API, HOST } from '../base/config.ts';
import { emit } from '../base/events.ts';
import { storage } from '../base/store.ts';
import { patch } from '../base/util.ts';
import { Api } from '../net/api.ts';
import type { Login as Granted, User } from '../net/routes.ts';
import { runMove } from './migration.ts';
import { changes, member, player } from './player.ts';
import { inOrder, pack, Secure } from './secure.ts';
import { type MoveOutcome, Stats } from './stats.ts';
import { type Home, keepMember, SESSION_KEY, storedUserId } from './stored-session.ts';

const ownOrigin = !API.dev && new URL(HOST).origin === location.origin;

/** Null: the login is in memory alone, or there is none. */
let home: Home | null = null;
/** Counts the logins: what had to wait for the secure store learns from it whether its own still stands. */
let logins = 0;
/** The value of `logins` when a save last failed. */
let failedAt = -1;

export const NOT_SAVED = '로그인 정보를 기기에 저장하지 못했어요. 앱을 다시 열면 다시 로그인해 주세요.';
/** Whether the current login could not be stored, and so ends with this page. */
export const isUnsaved = (): boolean => failedAt === logins;

/** All tabs of the browser share one login. */
export const sharesLogin = (): boolean => !Secure.available && (ownOrigin || home === 'cookie');

/** The current login is found there from now on. */
export function liveIn(place: Home | null, token: string | null): void {
  home = place;
  Api.setToken(token);
}

/** Keeps a login that the server has just granted. */
export function saveSession({ token = '', kind }: Granted, user: User): void {
  logins++;
  if (Secure.available) {
    liveIn(null, token);
    storage.remove(SESSION_KEY); // until the token is safe, the device names no login at all
    keepSecurely(user.id, token, 'secure', saveFailed);
    return;
  }
  const place = ownOrigin || kind === 'web' ? 'cookie' : 'record';
  liveIn(place, place === 'cookie' ? null : token);
  if (!keepMember(place, user, token)) saveFailed();
}

/** Puts the token into the secure store, unless another login has come meanwhile. */
export function keepSecurely(uid: string, token: string, place: Home, failed: () => void, kept = () => {}): void {
  const mine = logins;
  const stands = () => mine === logins && Api.token === token;
  inOrder(async () => {
    if (!stands()) return;
    const safe = await Secure.save(pack(uid, token));
    if (!stands()) return;
    if (!safe) return failed();
    home = place;
    refreshCache();
    kept();
  });
}

/** The login goes on until the app is closed. */
export function saveFailed(): void {
  failedAt = logins;
  home = null;
  storage.remove(SESSION_KEY);
  inOrder(Secure.clear);
  emit('qm:toast', NOT_SAVED);
}

/** Stores the user's record as it is now: the next start shows it at once, also offline. */
export function refreshCache(): void {
  const user = member();
  if (!user || !home) return;
  if (!Secure.available && storedUserId() !== user.id) return; // another tab has signed somebody else in or out
  if (ownOrigin && home === 'record') liveIn('cookie', null); // an older address kept a token
  keepMember(home, user, Api.token);
}

export function forgetSession(): void {
  logins++;
  liveIn(null, null);
  storage.remove(SESSION_KEY);
  inOrder(Secure.clear);
}

/** Another account, or none. Answers what became of a move that waited for it. */
export function setUser(user: User | null): MoveOutcome | null {
  patch(player, { user, daily: null, stakeable: null });
  const moved = user && !user.guest ? runMove(user.id) : null;
  if (user) Stats.load(user.id);
  changes.emit(user);
  return moved;
}

/** A balance that came with any reply. `uid`: the account that it belongs to. */
export function setPoints(balance?: number, uid?: string): void {
  const user = member();
  if (!user || typeof balance !== 'number' || balance === user.points || (uid && uid !== user.id)) return;
  user.points = balance;
  refreshCache();
  emit('qm:points', balance);
}
