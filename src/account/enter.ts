import { onAppEvent } from '../base/events.ts';
import { randi } from '../base/util.ts';
import { Api, ApiError, deviceId } from '../net/api.ts';
import type { RefOutcome, Reply, Sent, User } from '../net/routes.ts';
import { fetchReply } from './ask.ts';
import { AuthError, check, toAuthErr } from './auth-error.ts';
import { adoptLegacy, legacyMatch, type OldAccount } from './legacy.ts';
import { markMove, moveNow, wallet } from './migration.ts';
import { player } from './player.ts';
import { cleanRef, clearRef, pendingRef } from './referral.ts';
import { Secure } from './secure.ts';
import { forgetSession, saveSession, setUser, sharesLogin } from './session.ts';
import { keepGuest, keptSession } from './stored-session.ts';
import { validate } from './validate.ts';

// The ways in: a new account, an existing one, an old one of this device, or none.

export interface Credentials {
  readonly email: string;
  readonly password: string;
}
export interface SignedUp {
  readonly user: User;
  /**
   * What became of the guest's records; null when nobody was here as a guest. "retry": they move by themselves later;
   * "manual": settings offers it.
   */
  readonly move: 'done' | 'none' | 'retry' | 'manual' | null;
  readonly moved: boolean;
  /** Null when no code was sent. */
  readonly ref: RefOutcome | null;
  /** The points for signing up. */
  readonly welcome: number;
}

/** Counts the attempts: a late reply does not put an account in place of what the player has chosen since. */
let attempt = 0;
export const cancel = (): void => void attempt++;
/** What may still change the browser's cookie: the next login waits for it. */
let entering: Promise<unknown> = Promise.resolve();

/** Whether a sign-up takes the guest's records along. The sign-in document has no user, so it reads the stored one. */
export const playsAsGuest = (): boolean => (player.user ? player.user.guest : keptSession().in === 'guest');

/** Null when the attempt was given up before the answer came. */
export async function signUp(form: Credentials & { nick: string; ref?: string }): Promise<SignedUp | null> {
  check('nick', validate.nick(form.nick));
  check('email', validate.email(form.email));
  check('password', validate.password(form.password));
  const wasGuest = playsAsGuest();
  const mine = ++attempt;
  const ref = cleanRef(form.ref) ?? pendingRef();
  const reply = await enter(mine, 'POST /signup', {
    ...newAccount(form.nick.trim(), form, player.user?.id ?? 'guest'),
    ...(ref && { ref }),
  }).catch(refuse);
  if (!reply) return null;
  saveSession(reply, reply.user);
  if (ref) clearRef();
  const move = wasGuest ? bringGuest(reply.user) : null;
  if (!wasGuest) setUser(reply.user);
  return {
    user: reply.user,
    move,
    moved: move === 'done',
    ref: reply.ref ?? null,
    welcome: reply.welcome ?? 0,
  };
}

/** Signs a former guest in together with the records on this device. */
function bringGuest(user: User): SignedUp['move'] {
  if (markMove('guest', user.id)) {
    const moved = setUser(user) ?? 'none';
    return moved === 'fail' ? 'retry' : moved;
  }
  const moved = moveNow('guest', user.id);
  setUser(user);
  return moved === 'fail' ? 'manual' : moved;
}

/** Null when the attempt was given up before the answer came. */
export async function signIn(form: Credentials): Promise<User | null> {
  check('email', validate.email(form.email));
  check('password', form.password ? '' : '비밀번호를 입력해 주세요.');
  const mine = ++attempt;
  const email = form.email.trim();
  try {
    const reply = await enter(mine, 'POST /login', { email, password: form.password, dev: deviceId() });
    return reply && arrive(reply, email);
  } catch (error) {
    const unknown = error instanceof ApiError && error.code === 'no_user';
    const old = unknown ? await legacyMatch(email, form.password) : null;
    if (mine !== attempt) return null;
    return old ? moveLegacy(old, form, mine) : refuse(error);
  }
}

/** Makes a server account of one that was only on this device. Its nickname may be taken there. */
async function moveLegacy(old: OldAccount, form: Credentials, mine: number): Promise<User | null> {
  const numbered = () => `${old.nick.slice(0, 10)}${randi(10, 99)}`;
  for (const nick of [old.nick, numbered(), numbered()]) {
    try {
      const reply = await enter(mine, 'POST /signup', newAccount(nick, form, old.id));
      return reply && arrive(reply, form.email, { movedFrom: old.nick });
    } catch (error) {
      if (!(error instanceof ApiError && error.field === 'nick')) refuse(error);
    }
  }
  throw new AuthError('form', '계정을 옮기지 못했어요. 새로 가입해 주세요.');
}

/** The server has confirmed whose e-mail it is, so what an old account of that e-mail left here comes along. */
function arrive(reply: Reply<'POST /login'>, email: string, extra?: Pick<User, 'movedFrom'>): User {
  const user = { ...reply.user, ...extra };
  saveSession(reply, user);
  adoptLegacy(email, user.id);
  player.legacy = false;
  setUser(user);
  return user;
}

/** A "/logout" is due, and storage had no space to note it. */
let logoutDue = false;

export function guest(): User {
  attempt++;
  forgetSession();
  const mayHaveCookie = !Secure.available;
  logoutDue = !keepGuest(mayHaveCookie) && mayHaveCookie;
  dropCookie();
  return becomeGuest();
}

/** With a cookie left in the browser, the server would go on seeing the account. It is told until it has heard. */
export function dropCookie(): void {
  if (!hasStaleCookie()) return;
  const done = () => {
    if (hasStaleCookie()) keepGuest(false);
    logoutDue = false;
  };
  const logout = Api.post('/logout', {}, { timeout: 1500, keepalive: true }).then(done, () => {});
  entering = Promise.all([entering, logout]);
}

function hasStaleCookie(): boolean {
  const kept = keptSession();
  return kept.in === 'guest' ? kept.cookie : kept.in === 'nowhere' && logoutDue;
}
onAppEvent('qm:conn', ({ state }) => {
  if (state === 'online') dropCookie();
});

export function becomeGuest(): User {
  const user = { id: 'guest', email: '', nick: '게스트', points: 0, guest: true, admin: false };
  setUser(user);
  return user;
}

/** `look`: whose cosmetics and garden the new account begins with. */
const newAccount = (nick: string, { email, password }: Credentials, look: string): Sent<'POST /signup'> => ({
  agree: true,
  nick,
  email: email.trim(),
  password,
  cos: wallet().equipOf(look),
  garden: wallet().gardenOf(look),
  dev: deviceId(),
});

function refuse(error: unknown): never {
  throw toAuthErr(error);
}

/**
 * Asks for a login; null when the attempt was given up meanwhile. That login is ended again, as a browser would go on
 * sending its cookie; and as the cookie that comes last wins there, only one attempt is under way at a time.
 */
function enter<R extends 'POST /signup' | 'POST /login'>(mine: number, route: R, send: Sent<R>) {
  const request = async (): Promise<Reply<R> | null> => {
    if (mine !== attempt) return null;
    logoutDue = false; // a retry would end the new login
    try {
      const reply = await fetchReply(route, send, { auth: false });
      if (mine === attempt) return reply;
      await Api.post('/logout', {}, { tok: reply.token ?? null });
    } catch (error) {
      if (mine === attempt) throw error;
    }
    return null;
  };
  const answer = sharesLogin() ? entering.then(request) : request();
  entering = answer.catch(() => {});
  return answer;
}
