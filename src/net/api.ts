import { APP, APP_BUILD } from '../base/app.ts';
import { API } from '../base/config.ts';
import { emitter } from '../base/emitter.ts';
import { isNative } from '../base/native.ts';
import { parseJson } from '../base/util.ts';
import { Conn } from './conn.ts';
import type { Refusal, Reply, Route, Sent } from './routes.ts';

// The HTTP client for the game server.

/** Thrown by every failed request. `message` is Korean and can be shown to the player as it is. */
export class ApiError extends Error {
  override readonly name = 'ApiError';
  /** The server's error code, or "offline" for no response or a partial one (the request may still have run). */
  readonly code: string;
  /** 0 when offline. */
  readonly status: number;
  /** The form input at fault. */
  readonly field?: string;
  /** The parsed body of the error response. */
  readonly data: unknown;

  constructor(message: string, code: string, status = 0, data: unknown = null, field?: string) {
    super(message);
    this.code = code;
    this.status = status;
    this.data = data;
    this.field = field;
  }
}

const TIMEOUT_MS = 9000;

export interface CallOptions {
  /** In milliseconds, for the whole response including its body. */
  readonly timeout?: number;
  /** False: the login is not sent. */
  readonly auth?: boolean;
  /** The token to send in place of the current one; null sends none. */
  readonly tok?: string | null;
  /** The request outlives the page. */
  readonly keepalive?: boolean;
  /** With "omit" the browser sends no cookie. */
  readonly credentials?: RequestCredentials;
}

type PathOf<Method extends string, R extends Route = Route> = R extends `${Method} ${infer Path}` ? Path : never;
/** The payload is optional for routes that require no field. */
type Args<R extends Route> =
  Record<string, never> extends Sent<R>
    ? [send?: Sent<R>, options?: CallOptions]
    : [send: Sent<R>, options?: CallOptions];

let token: string | null = null;
/** Counts logins. Two cookie logins cannot be told apart by their token, which is null for both. */
let epoch = 0;
const authLost = emitter<void>();

/**
 * `Api.get('/daily', { date, dv })`, `Api.post('/login', { … })`; routes.ts types the payloads and replies. Returns
 * null for a success without a JSON body, throws an `ApiError` on failure, and never retries.
 */
export const Api = {
  /** Null for guests and for a login by cookie. */
  get token(): string | null {
    return token;
  },
  setToken(next: string | null | undefined): void {
    token = next || null;
    epoch++;
  },
  /** Called when the server refuses the current login. */
  onAuthLost: authLost.on,

  get: <P extends PathOf<'GET'>>(path: P, ...args: Args<`GET ${P}`>) => Api.call(`GET ${path}`, ...args),
  post: <P extends PathOf<'POST'>>(path: P, ...args: Args<`POST ${P}`>) => Api.call(`POST ${path}`, ...args),

  async call<R extends Route>(route: R, ...[send = {}, options = {}]: Args<R>): Promise<Reply<R> | null> {
    const { timeout = TIMEOUT_MS, auth = true, tok = token, keepalive, credentials } = options;
    const sentEpoch = epoch;
    const sent = auth ? tok : null;
    const [method, path] = route.split(' ');
    const get = method === 'GET';
    const abort = new AbortController();
    const timer = setTimeout(() => abort.abort(), timeout);
    try {
      const request: RequestInit = {
        method,
        headers: headers(sent, !get),
        body: get ? undefined : JSON.stringify(send),
        cache: 'no-store',
        keepalive,
        credentials,
        signal: abort.signal,
      };
      const response = await fetchResponse(API.base + path + (get ? query(send) : ''), request, timeout);
      const body = parseJson(await readBody(response));
      if (response.ok) return body as Reply<R> | null;
      // A late 401 for an earlier login must not end the current one.
      if (response.status === 401 && auth && sentEpoch === epoch && sent === token) authLost.emit();
      throw toApiError(response.status, body);
    } finally {
      clearTimeout(timer);
    }
  },
};

function query(send: object): string {
  const given = Object.entries(send).filter(([, value]) => value !== undefined);
  return given.length ? `?${new URLSearchParams(given.map(([name, value]) => [name, String(value)]))}` : '';
}

function headers(login: string | null, json: boolean): Record<string, string> {
  return {
    ...(json && { 'content-type': 'application/json' }),
    ...(login && { authorization: `Bearer ${login}` }),
    ...(isNative && { 'x-app-build': String(APP_BUILD), 'x-app-version': APP.version }),
  };
}

async function fetchResponse(url: string, request: RequestInit, timeout: number): Promise<Response> {
  const response = await fetch(url, request).catch(() => {
    // A request that was given less time than usual says nothing about the server: the line may only be slow.
    if (!request.signal?.aborted || timeout >= TIMEOUT_MS) Conn.fail();
    throw new ApiError('서버에 연결할 수 없어요. 인터넷 연결을 확인해 주세요.', 'offline');
  });
  // A 503 means that the server is up but briefly busy.
  if (response.status >= 500 && response.status !== 503) Conn.fail(response.status);
  else Conn.ok();
  return response;
}

const readBody = (response: Response): Promise<string> =>
  response.text().catch(() => {
    throw new ApiError('서버 응답이 끊겼어요. 인터넷 연결을 확인해 주세요.', 'offline');
  });

function toApiError(status: number, body: unknown): ApiError {
  const { error, m, field } = (body ?? {}) as Partial<Refusal>;
  return new ApiError(m || '잠시 뒤에 다시 시도해 주세요.', error || 'http', status, body, field);
}
