// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { APP, APP_BUILD } from '../base/app.ts';
import { onAppEvent } from '../base/events.ts';
import { Api } from './api.ts';
import { Conn } from './conn.ts';

/**
 * `mockReset` in `beforeEach` drops the queued answers and returns this same mock, so it can be
 * handed straight to `stubGlobal`.
 */
const fetched = vi.fn<typeof fetch>();
/**
 * Queues an answer for one request only. A request without one gets undefined from `fetch`, so a
 * test that sends two must call this twice.
 */
const answers = (body: BodyInit | null, status = 200) => fetched.mockResolvedValueOnce(new Response(body, { status }));
const sent = () => fetched.mock.lastCall?.[1] ?? {};

// `Api` and `Conn` keep their state at module level, so each test is put back to a login without a
// token and to "online". The counter behind `setToken` keeps rising, which does no harm because
// only equality with the value at sending counts.
beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('fetch', fetched.mockReset());
  Api.setToken(null);
  Conn.ok();
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

const NO_ANSWER = '서버에 연결할 수 없어요. 인터넷 연결을 확인해 주세요.';
const CUT_OFF = '서버 응답이 끊겼어요. 인터넷 연결을 확인해 주세요.';
const LATER = '잠시 뒤에 다시 시도해 주세요.';

// `query` leaves out `score` because it is undefined. In the POST, `tok: null` beats the stored
// token, since a default applies only to undefined, and the empty body is parsed to null.
test('a GET carries its query, a POST its JSON, both the login', async () => {
  Api.setToken('mine');
  answers('{"top":[]}');
  expect(await Api.get('/daily', { date: '2026-10-27', dv: 't', score: undefined })).toEqual({ top: [] });
  expect(fetched.mock.lastCall?.[0]).toMatch(/\/api\/daily\?date=2026-10-27&dv=t$/);
  expect(sent()).toMatchObject({ method: 'GET', headers: { authorization: 'Bearer mine' }, cache: 'no-store' });

  answers('');
  expect(await Api.post('/nick', { nick: '모라' }, { tok: null })).toBeNull();
  expect(sent()).toMatchObject({ method: 'POST', body: '{"nick":"모라"}' });
  expect(sent().headers).toEqual({ 'content-type': 'application/json' });
});

/**
 * Status and headers arrive, then the first read of the body fails.
 */
const cut = () => new ReadableStream({ pull: (body) => body.error(new TypeError('network error')) });
const refusal = '{"error":"taken","m":"이미 사용 중인 닉네임이에요.","field":"nick"}';
// Each row ends with the expected `Conn.state` and the error's code, message, status and field. A
// cut-off body still leaves "online", because `Conn.ok` runs as soon as the headers are there. A
// 503 counts as a response too, while a 502 does not.
test.each([
  ['no network', () => fetched.mockRejectedValueOnce(new TypeError()), 'server', ['offline', NO_ANSWER, 0]],
  ['a body cut off', () => answers(cut()), 'online', ['offline', CUT_OFF, 0]],
  ['a refusal', () => answers(refusal, 409), 'online', ['taken', '이미 사용 중인 닉네임이에요.', 409, 'nick']],
  ['a refusal without JSON', () => answers('<html>', 404), 'online', ['http', LATER, 404]],
  ['a busy server', () => answers('', 503), 'online', ['http', LATER, 503]],
  ['a broken server', () => answers('', 502), 'server', ['http', LATER, 502]],
] as const)('%s', async (_, arrange, state, [code, message, status, field]) => {
  arrange();
  await expect(Api.post('/nick', { nick: '모라' })).rejects.toMatchObject({ code, message, status, field });
  expect(Conn.state).toBe(state);
});

// The headers come at once and the body hangs until the signal aborts. The timer is cleared only
// after the body is read, so the abort at 500 ms surfaces in `readBody` and gives the message for
// a cut-off response.
test('the time-out covers the whole response', async () => {
  fetched.mockImplementationOnce(async (_, init) => {
    const body = new ReadableStream({
      start: (stalled) => init?.signal?.addEventListener('abort', () => stalled.error(new Error('aborted'))),
    });
    return new Response(body);
  });
  // The expectation is attached before the clock moves, or the rejection would come while nobody
  // handles it.
  const failure = expect(Api.get('/me', {}, { timeout: 500 })).rejects.toMatchObject({ message: CUT_OFF });
  await vi.advanceTimersByTimeAsync(500);
  await failure;
});

// 6000 ms is less than the usual 9000, so giving up then is no evidence against the server.
// Undefined falls back to 9000 and does count. Advancing by 9000 ends both rows.
test.each([
  [6000, 'online'],
  [undefined, 'server'],
])('no response within %s ms leaves the state at "%s"', async (timeout, state) => {
  fetched.mockImplementationOnce((_, init) => new Promise((_, fail) => init?.signal?.addEventListener('abort', fail)));
  const failure = expect(Api.get('/meta', {}, { timeout })).rejects.toMatchObject({ message: NO_ANSWER });
  await vi.advanceTimersByTimeAsync(9000);
  await failure;
  expect(Conn.state).toBe(state);
});

// Columns: the current token, the call's options, and how often the listener runs. By cookie, null
// was sent and null is current, so they match; with 'a' sent while 'b' is current they do not.
test.each([
  ['with the current token ends the login', 'a', {}, 1],
  ['by cookie ends the login', null, {}, 1],
  ["with an earlier account's token does not", 'b', { tok: 'a' }, 0],
  ['of a guest who has signed in since does not', 'b', { tok: null }, 0],
  ['that sent no login does not', 'a', { auth: false }, 0],
])('a 401 to a request %s', async (_, token, options, times) => {
  const lost = vi.fn();
  const off = Api.onAuthLost(lost);
  Api.setToken(token);
  answers('', 401);
  await expect(Api.get('/me', {}, options)).rejects.toThrow();
  expect(lost).toHaveBeenCalledTimes(times);
  off();
});

// `Api.call` runs up to its `fetch` before it returns, so it has noted the old epoch when
// `setToken` raises it. The token is null before and after; only the epoch tells the logins apart.
test('a late 401 leaves the next login alone, also when both are by cookie', async () => {
  const lost = vi.fn();
  const off = Api.onAuthLost(lost);
  answers('', 401);
  const late = Api.get('/me');
  Api.setToken(null);
  await expect(late).rejects.toThrow();
  expect(lost).not.toHaveBeenCalled();
  off();
});

// Six reports and events give three emissions. The second failure finds the server already down,
// the "offline" event finds the network already gone, and the last `ok` finds the state already
// "online".
test('connectivity is emitted only when it changes', () => {
  const told: unknown[] = [];
  const off = onAppEvent('qm:conn', ({ was, state }) => told.push(`${was} → ${state}`));
  const onLine = vi.spyOn(navigator, 'onLine', 'get');
  Conn.fail(502);
  Conn.fail();
  onLine.mockReturnValue(false);
  Conn.fail();
  dispatchEvent(new Event('offline'));
  onLine.mockReturnValue(true);
  dispatchEvent(new Event('online')); // that the server was down before says nothing about now
  Conn.ok();
  expect(told).toEqual(['online → server', 'server → offline', 'offline → online']);
  off();
});

/** Loads the module again. Its copy of `Conn` gets no listeners, or it would emit in later tests too. */
function freshApi() {
  // Must come before the import, because conn.ts adds its listeners while it loads.
  vi.stubGlobal('addEventListener', () => {});
  vi.resetModules();
  return import('./api.ts');
}

test('only the app shell names its build', async () => {
  vi.stubGlobal('MorasolShell', { native: true, plugins: {} });
  const shell = await freshApi();
  answers('{}');
  await shell.Api.get('/me');
  expect(sent().headers).toEqual({ 'x-app-build': String(APP_BUILD), 'x-app-version': APP.version });
});

// "abc" is shorter than the 8 characters required, so a new id replaces it: "d" and two digits for
// each of 10 bytes. The second has 17 permitted characters and is kept.
test.each([
  ['abc', /^d[0-9a-z]{20}$/],
  ['d_from-an-older-1', /^d_from-an-older-1$/],
])('the device id stored as "%s"', async (stored, expected) => {
  localStorage.setItem('qm.device', stored);
  // The id is cached in the module, so without this the second row would get the first row's id.
  vi.resetModules();
  const { deviceId } = await import('./ids.ts');
  expect(deviceId()).toMatch(expected);
  expect(localStorage.getItem('qm.device')).toBe(deviceId());
});
