import { afterEach, beforeEach, vi } from 'vitest';
import { patch } from '../base/util.ts';
import type { Route, User } from '../net/routes.ts';
import { fakeStorage } from './storage.ts';

// Runs the account code against a fake server, in one of three places: a browser on the service's origin (login by
// cookie), a browser on another origin (token in local storage), or the Android shell (token in its secure store).

export type Place = 'own origin' | 'elsewhere' | 'shell';
interface Request {
  readonly route: Route;
  readonly body: Record<string, string>;
  readonly token: string | null;
  /** Whether the browser would send its cookies. */
  readonly cookies: boolean;
}

const account = (id: string): User => ({ id, email: `${id}@b.co`, nick: id, points: 0, guest: false, admin: false });
export const MINT = account('umint01');
export const LIME = account('ulime01');
export const PASSWORD = 'secret123';

/** The fake server's reply by route; `{}` for a route that the test has not set. */
export let answers: Partial<Record<Route, (request: Request) => unknown>>;
export let requests: Request[];
export let toasts: string[];
export let device: ReturnType<typeof fakeStorage>;
export const refusal = (status: number, body: object) => ({ refused: status, ...body });
const offline = () => {
  throw new TypeError('no network');
};
/** A reply that is held back until the test calls `send`. */
export function late(reply: unknown) {
  let send = () => {};
  const arrived = new Promise<unknown>((done) => {
    send = () => done(reply);
  });
  return { answer: () => arrived, send: () => send() };
}
/** Resolves after all pending promises and zero-delay timers have run. */
export const settled = () => new Promise((done) => setTimeout(done));

export const wallet = {
  equipOf: (uid: string) => ({ avatar: uid }) as never,
  gardenOf: () => ({ n: 6, tiles: {} }),
  migrate: vi.fn((): 'done' | 'none' | 'held' | 'fail' => 'done'),
  drop: (uid: string) => localStorage.removeItem(`qm.wallet.${uid}`),
};

/** The Android shell's secure store. Its writes wait for the promise in `gate`. */
export const secure = { text: '', broken: false, gate: Promise.resolve<unknown>(null) };
const SecureToken = {
  get: async () => ({ value: secure.text }),
  set: async ({ value }: { value: string }) => {
    await secure.gate;
    if (!secure.broken) secure.text = value;
  },
  remove: async () => void (secure.text = ''),
};

/** Loads the account modules afresh. Instances from earlier calls keep running, like other tabs. */
export async function open(place: Place, start: { autoGuest?: boolean; authScreen?: boolean } = {}) {
  vi.resetModules();
  vi.stubEnv('VITE_HOST', place === 'own origin' ? '' : 'https://service.test');
  vi.stubGlobal('MorasolShell', place === 'shell' ? { native: true, plugins: { SecureToken } } : undefined);
  const { Auth } = await import('../account/auth.ts');
  Auth.connect(wallet);
  await Auth.restore({ autoGuest: place !== 'shell', ...start });
  return Auth;
}
type App = Awaited<ReturnType<typeof open>>;

export function signIn(app: App, as: User, login: object) {
  answers['POST /login'] = () => ({ user: as, ...login });
  return app.signIn({ email: as.email, password: PASSWORD });
}

export const keep = (session: unknown) => localStorage.setItem('qm.session', JSON.stringify(session));
export const kept = () => JSON.parse(localStorage.getItem('qm.session') ?? 'null');
export function keepGames(uid: string, ...ids: string[]) {
  const games = Object.fromEntries(ids.map((id) => [id, { plays: 1 }]));
  localStorage.setItem(`qm.stats.${uid}`, JSON.stringify({ games }));
}
export const games = (uid: string) =>
  Object.keys(JSON.parse(localStorage.getItem(`qm.stats.${uid}`) ?? '{}').games ?? {});

export function fakeService(): void {
  let listening: [string, EventListener][] = [];
  beforeEach(() => {
    device = fakeStorage();
    answers = { 'GET /me': offline };
    requests = [];
    toasts = [];
    patch(secure, { text: '', broken: false, gate: Promise.resolve() });
    wallet.migrate.mockReturnValue('done');
    vi.stubGlobal('fetch', answer);
    const listen = window.addEventListener.bind(window);
    vi.spyOn(window, 'addEventListener').mockImplementation((name: string, fn: unknown) => {
      listening.push([name, fn as EventListener]);
      listen(name, fn as EventListener);
    });
    window.addEventListener('qm:toast', (e) => toasts.push((e as CustomEvent).detail));
  });
  afterEach(() => {
    for (const [name, fn] of listening) window.removeEventListener(name, fn);
    listening = [];
    vi.restoreAllMocks();
    vi.unstubAllGlobals();
    vi.unstubAllEnvs();
  });
}

async function answer(url: string, { method, headers, body, credentials }: RequestInit) {
  const route = `${method} ${new URL(url).pathname.replace('/api', '')}` as Route;
  const token = new Headers(headers).get('authorization')?.replace('Bearer ', '') ?? null;
  const request = { route, token, cookies: credentials !== 'omit', body: body ? JSON.parse(String(body)) : {} };
  requests.push(request);
  const { refused = 200, ...reply } = { ...((await answers[route]?.(request)) as { refused?: number }) };
  return { ok: refused === 200, status: refused, text: async () => JSON.stringify(reply) };
}
