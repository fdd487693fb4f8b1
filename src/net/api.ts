import { API, APP, APP_BUILD } from '../base/config.ts';
import { emitter } from '../base/emitter.ts';
import { isNative } from '../base/native.ts';
import { Conn } from './conn.ts';
import type { Refusal, Reply, Route, Sent } from './routes.ts';

/** Every failed request. `message` is Korean and fit to be shown as it is. */
export class ApiError extends Error {
  override readonly name = 'ApiError';
  /** "offline": no answer, or one that broke off, so the server may have done the work. Else the server's own word. */
  readonly code: string;
  /** 0 when offline. */
  readonly status: number;
  /** The form input at fault. */
  readonly field?: string;
  /** The whole body of the refusal. */
  readonly data: unknown;

  constructor(message: string, code: string, status = 0, data: unknown = null, field?: string) {
    super(message);
    this.code = code;
    this.status = status;
    this.data = data;
    this.field = field;
  }
}

export interface CallOptions {
  /** Milliseconds until the whole answer has to be here. */
  readonly timeout?: number;
  /** False: the login is not sent. */
  readonly auth?: boolean;
  /** The token to send in place of the current one; null sends none. */
  readonly tok?: string | null;
  /** The request outlives the page. */
  readonly keepalive?: boolean;
}

type PathOf<Method extends string, R extends Route = Route> = R extends `${Method} ${infer Path}` ? Path : never;
/** What is sent may be left out where the route wants nothing. */
type Args<R extends Route> =
  Record<string, never> extends Sent<R>
    ? [send?: Sent<R>, options?: CallOptions]
    : [send: Sent<R>, options?: CallOptions];

let token: string | null = null;
/** Counts the logins: one by cookie has no token to tell it from the next. */
let epoch = 0;
const authLost = emitter<void>();

/**
 * `Api.get('/daily', { date, dv })`, `Api.post('/login', { … })`: the routes say what is sent and what comes back. The
 * answer is null when a success carried no JSON. Nothing is retried here.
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
    const { timeout = 9000, auth = true, tok = token, keepalive } = options;
    const asked = epoch;
    const sent = auth ? tok : null;
    const [method, path] = route.split(' ');
    const get = method === 'GET';
    const abort = new AbortController();
    const timer = setTimeout(() => abort.abort(), timeout);
    try {
      const response = await answer(API.base + path + (get ? query(send) : ''), {
        method,
        headers: headers(sent, !get),
        body: get ? undefined : JSON.stringify(send),
        cache: 'no-store',
        keepalive,
        signal: abort.signal,
      });
      const body = parsed(await wholeText(response));
      if (response.ok) return body as Reply<R> | null;
      // Only what the current login asked may end it, not a late answer to the one before.
      if (response.status === 401 && auth && asked === epoch && sent === token) authLost.emit();
      throw refused(response.status, body);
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

async function answer(url: string, request: RequestInit): Promise<Response> {
  const response = await fetch(url, request).catch(() => {
    Conn.fail();
    throw new ApiError('서버에 연결할 수 없어요. 인터넷 연결을 확인해 주세요.', 'offline');
  });
  // 503 comes from a server that is alive and busy for a moment.
  if (response.status >= 500 && response.status !== 503) Conn.fail(response.status);
  else Conn.ok();
  return response;
}

const wholeText = (response: Response): Promise<string> =>
  response.text().catch(() => {
    throw new ApiError('서버 응답이 끊겼어요. 인터넷 연결을 확인해 주세요.', 'offline');
  });

function parsed(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return null;
  }
}

function refused(status: number, body: unknown): ApiError {
  const { error, m, field } = (body ?? {}) as Partial<Refusal>;
  return new ApiError(m || '잠시 뒤에 다시 시도해 주세요.', error || 'http', status, body, field);
}

const DEVICE_KEY = 'qm.device';
let device = '';

/** The install's own id: made once, kept as plain text, which the static pages read too. */
export function deviceId(): string {
  device ||= storedDevice() ?? newDevice();
  return device;
}

function storedDevice(): string | null {
  try {
    return /^[\w-]{8,40}$/.exec(localStorage.getItem(DEVICE_KEY) ?? '')?.[0] ?? null;
  } catch {
    return null;
  }
}

/** A letter that says what it names, and 20 characters that nobody can guess. */
export function randomId(kind: string): string {
  const bytes = [...crypto.getRandomValues(new Uint8Array(12))];
  const text = bytes.map((byte) => byte.toString(36).padStart(2, '0')).join('');
  return kind + text.slice(0, 20);
}

function newDevice(): string {
  const id = randomId('d');
  try {
    localStorage.setItem(DEVICE_KEY, id);
  } catch {} // it serves for this run
  return id;
}
