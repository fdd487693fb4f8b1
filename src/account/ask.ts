import { Api, ApiError, type CallOptions } from '../net/api.ts';
import type { Reply, Route, Sent } from '../net/routes.ts';
import { hasLoginMark } from './cookies.ts';
import { isCurrentLogin, member, player } from './player.ts';

// Requests that are tied to the login that sent them, since the player may switch accounts before the reply comes.

/** The login behind a request. `tok` is null for the guest and for a login by cookie. */
export interface Login {
  readonly uid: string;
  readonly tok: string | null;
}
/** A reply or an error. `mine`: the login that sent the request is still the current one. */
export type Answer<R extends Route> = { readonly mine: boolean } & (
  | { readonly ok: true; readonly reply: Reply<R> }
  | { readonly ok: false; readonly error: ApiError }
);
/** The routes whose reply has a body. */
export type RouteWithReply = Exclude<Route, 'POST /logout' | 'POST /delete'>;

/** Null when nobody is signed in, not even as a guest. */
export const currentLogin = (): Login | null => player.user && { uid: player.user.id, tok: Api.token };
/** Null unless a member is signed in. */
export const memberLogin = (): Login | null => member() && currentLogin();

/**
 * The browser keeps a member's cookie until the sign-out has reached the server. What a guest sends must not be taken for
 * that member's, unless the browser has the login mark: then the guest is a member whose login the start could not confirm.
 */
export const mustOmitCookie = (uid?: string): boolean => uid === 'guest' && !hasLoginMark();

/**
 * Sends a request under `login`. Never throws, and returns the result even if the login has changed since: a screen
 * drops a result that is not `mine`, but the outbox still needs it.
 */
export async function ask<R extends RouteWithReply>(
  login: Login,
  route: R,
  send: Sent<R>,
  options: Pick<CallOptions, 'timeout' | 'keepalive'> = {},
): Promise<Answer<R>> {
  const credentials = mustOmitCookie(login.uid) ? 'omit' : undefined;
  try {
    const reply = await fetchReply(route, send, { ...options, tok: login.tok, credentials });
    return { mine: isCurrentLogin(login.uid, login.tok), ok: true, reply };
  } catch (error) {
    return {
      mine: isCurrentLogin(login.uid, login.tok),
      ok: false,
      error: error instanceof ApiError ? error : cutOff(),
    };
  }
}

/** Like `Api.call`, but throws on a success without JSON, which comes from a proxy or a captive portal. */
export async function fetchReply<R extends RouteWithReply>(
  route: R,
  send: Sent<R>,
  options: CallOptions,
): Promise<Reply<R>> {
  const call: (route: R, send: Sent<R>, options: CallOptions) => Promise<Reply<R> | null> = Api.call;
  const reply = await call(route, send, options);
  if (reply === null) throw cutOff();
  return reply;
}
const cutOff = () => new ApiError('서버 응답이 끊겼어요. 인터넷 연결을 확인해 주세요.', 'offline');
