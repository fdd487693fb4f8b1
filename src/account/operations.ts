import { storage } from '../base/store.ts';
import { patch } from '../base/util.ts';
import { Api } from '../net/api.ts';
import type { Reply, Sent, User } from '../net/routes.ts';
import { ask, currentLogin, type RouteWithReply } from './ask.ts';
import { AuthError, check, toAuthErr } from './auth-error.ts';
import { cancel } from './enter.ts';
import { markMove, runMove, wallet } from './migration.ts';
import { changes, isCurrentLogin, member, player } from './player.ts';
import { forgetSession, refreshCache, saveSession, setUser } from './session.ts';
import { type MoveOutcome, Stats } from './stats.ts';
import { validate } from './validate.ts';

// The operations of a signed-in member: signing out, password, nickname, deletion, moving guest records.

export function signOut(): void {
  cancel();
  // `keepalive`: a browser leaves the page at once, and the server must still end its login.
  if (member()) void Api.post('/logout', {}, { keepalive: true }).catch(() => {});
  forgetSession();
  setUser(null);
}

export async function changePassword(current: string, next: string): Promise<true> {
  check('password', current ? '' : '지금 비밀번호를 입력해 주세요.');
  check('newPassword', validate.password(next));
  await request('POST /password', { password: current, newPassword: next }, saveSession);
  return true;
}

/** Signs out every other device. */
export async function logoutAll(password: string): Promise<true> {
  check('password', password ? '' : '비밀번호를 입력해 주세요.');
  await request('POST /logout-all', { password }, saveSession);
  return true;
}

export async function updateNick(text: string): Promise<User | null> {
  check('nick', validate.nick(text));
  await request('POST /nick', { nick: text.trim() }, (reply, user) => {
    patch(user, reply.user);
    refreshCache();
    changes.emit(user);
  });
  return player.user;
}

/** Sends a member's request. Calls `apply` with the reply only if the login is still the current one. */
async function request<R extends RouteWithReply>(
  route: R,
  send: Sent<R>,
  apply: (reply: Reply<R>, user: User) => void,
) {
  const login = memberLogin();
  const answer = await ask(login, route, send);
  if (!answer.ok) throw toAuthErr(answer.error);
  const user = member();
  if (answer.mine && user) apply(answer.reply, user);
}

export async function deleteAccount(password: string): Promise<void> {
  const { uid, tok } = memberLogin();
  await Api.post('/delete', { password }, { tok }).catch((error) => {
    throw toAuthErr(error);
  });
  // Remove the account's data even if another user has signed in meanwhile.
  Stats.drop(uid);
  wallet().drop(uid);
  storage.purgeAccount(uid);
  if (!isCurrentLogin(uid, tok)) return;
  forgetSession();
  setUser(null);
}

function memberLogin() {
  const login = member() && currentLogin();
  if (!login) throw new AuthError('form', '로그인이 만료됐어요. 다시 로그인해 주세요.');
  return login;
}

export const hasGuestRecords = (): boolean => member() !== null && Stats.hasData('guest');

/** Merges this device's guest records into the account. */
export function moveGuestRecords(): MoveOutcome {
  const user = member();
  if (!user) return 'none';
  return markMove('guest', user.id) ? (runMove(user.id) ?? 'none') : Stats.migrate('guest', user.id);
}
