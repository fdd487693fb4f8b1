import { Api, ApiError, type CallOptions } from '../net/api.ts';
import type { Reply, Route, Sent } from '../net/routes.ts';
import { isLogin, player } from './player.ts';

/** The login behind a request. `tok` is null for the guest and for a login by cookie. */
export interface Login {
  readonly uid: string;
  readonly tok: string | null;
}
/** `mine`: the login that asked still stands. */
export type Answer<R extends Route> = { readonly mine: boolean } & (
  | { readonly ok: true; readonly reply: Reply<R> }
  | { readonly ok: false; readonly error: ApiError }
);
/** The routes that answer something. */
export type Asked = Exclude<Route, 'POST /logout' | 'POST /delete'>;

/** Null when nobody is signed in, not even as a guest. */
export const currentLogin = (): Login | null => player.user && { uid: player.user.id, tok: Api.token };

/**
 * Sends a request under the login that asks, which may be gone when the answer comes. The answer comes in any case and
 * nothing is thrown: a screen drops what is no longer `mine`, an outbox has to hear it all the same.
 */
export async function ask<R extends Asked>(
  login: Login,
  route: R,
  send: Sent<R>,
  options: Pick<CallOptions, 'timeout' | 'keepalive'> = {},
): Promise<Answer<R>> {
  try {
    const reply = await fetchReply(route, send, { ...options, tok: login.tok });
    return { mine: isLogin(login.uid, login.tok), ok: true, reply };
  } catch (error) {
    return { mine: isLogin(login.uid, login.tok), ok: false, error: error instanceof ApiError ? error : cutOff() };
  }
}

/** `Api.call` whose answer is there. A success without one came from something between us and the server. */
export async function fetchReply<R extends Asked>(route: R, send: Sent<R>, options: CallOptions): Promise<Reply<R>> {
  const call: (route: R, send: Sent<R>, options: CallOptions) => Promise<Reply<R> | null> = Api.call;
  const reply = await call(route, send, options);
  if (reply === null) throw cutOff();
  return reply;
}
const cutOff = () => new ApiError('서버 응답이 끊겼어요. 인터넷 연결을 확인해 주세요.', 'offline');
