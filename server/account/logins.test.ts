/*
 * Checks how a login is carried, by cookie or by token, which origins may use the API, and when a
 * session runs out. The tests share one server and one member, and the server reads its time from
 * a variable here, so a test can let months pass at once. They depend on their order: the last one
 * moves the clock far ahead and does not set it back.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { DAY } from '../../src/base/util.ts';
import { signupForm } from '../testing/bot.ts';
import { bearer, serve } from '../testing/server.ts';

let now = Date.parse('2026-10-26T12:00+09:00');
let server: Awaited<ReturnType<typeof serve>>;
beforeAll(async () => {
  // Passed as a function, so the server sees each later change of the variable.
  server = await serve({ now: () => now });
  await server.request('POST /signup', signupForm('지우'));
});
afterAll(() => server.stop());

const form = { email: '지우@example.com', password: 'secret123', dev: 'device-of-tests' };
/**
 * Keeps only the name and value before the first semicolon, which is what a browser would send
 * back.
 */
const cookieOf = (headers: Headers) => headers.get('set-cookie')?.split(';')[0] ?? '';

test('a same-origin page gets an HttpOnly cookie, every other client a token', async () => {
  const own = { origin: server.url };
  // Only the server's own origin without further marks gets a cookie. The admin flag, a build
  // header, another origin or none at all each lead to a token.
  const kinds = [
    [own, {}, 'cookie'],
    [own, { admin: true }, 'token'],
    [{ ...own, 'x-app-build': '10330' }, {}, 'token'],
    [{ origin: 'http://localhost:5173' }, {}, 'token'],
    [{}, {}, 'token'],
  ] as const;
  for (const [headers, more, kind] of kinds) {
    const reply = await server.request('POST /login', { ...form, ...more }, headers);
    const { token, kind: web } = reply.body;
    const cookie = reply.headers.get('set-cookie');
    if (kind === 'token') expect([typeof token, web, cookie]).toEqual(['string', undefined, null]);
    else
      expect([token, web, cookie]).toEqual([
        undefined,
        'web',
        expect.stringMatching(/^login=[^,]+HttpOnly;[^,]+SameSite=Lax[^,]+, member=1; Path/),
      ]);
  }
});

test('a token takes precedence over a cookie', async () => {
  const login = await server.request('POST /login', form, { origin: server.url });
  const cookie = { cookie: cookieOf(login.headers) };
  expect((await server.request('GET /me', {}, cookie)).status).toBe(200);
  // A dead token next to a live cookie is refused; the server does not fall back on the cookie.
  expect((await server.request('GET /me', {}, { ...cookie, ...bearer('dead') })).status).toBe(401);
  expect((await server.request('POST /session/rotate', {}, cookie)).status).toBe(400);

  const { token } = (await server.request('POST /login', form)).body;
  // Both logins are sent, and only the token's session ends.
  await server.request('POST /logout', {}, { ...cookie, ...bearer(token) });
  expect((await server.request('GET /me', {}, cookie)).status).toBe(200);
});

test.each(['POST /logout', 'POST /delete'] as const)(
  '%s leaves the cookie alone: the next one may be there',
  async (route) => {
    // The first round only logs out, so in the second this account already exists. The sign-up is
    // then answered as a repeat, which works because the clock has not moved past the ten minutes
    // allowed for that.
    const { headers } = await server.request('POST /signup', signupForm('민준'), { origin: server.url });
    const cookie = { cookie: cookieOf(headers) };
    const ended = await server.request(route, { password: 'secret123' }, cookie);
    expect([ended.status, ended.headers.get('set-cookie')]).toEqual([200, null]);
    // The browser would still hold the cookie, but its session is gone.
    expect((await server.request('GET /me', {}, cookie)).status).toBe(401);
  },
);

test('foreign origins are refused, the development page is allowed', async () => {
  // The server's address with a 0 added has another port, and would pass if origins were compared
  // only by their beginning.
  for (const origin of ['https://evil.example', 'null', `${server.url}0`, 'http://localhost:5174']) {
    const { status, body } = await server.request('POST /login', form, { origin });
    expect([origin, status, body.m]).toEqual([origin, 403, '허용되지 않은 출처예요.']);
  }
  const origin = 'http://127.0.0.1:5173';
  const preflight = await fetch(`${server.url}/api/me`, { method: 'OPTIONS', headers: { origin } });
  expect(preflight.status).toBe(204);
  expect(preflight.headers.get('access-control-allow-origin')).toBe(origin);
  expect(preflight.headers.get('access-control-allow-headers')).toContain('authorization');
});

test('a session expires after 180 idle days, and after a year at the latest', async () => {
  const used = bearer((await server.request('POST /login', form)).body.token);
  const unused = bearer((await server.request('POST /login', form)).body.token);
  const alive = async (login: Record<string, string>) => (await server.request('GET /me', {}, login)).status === 200;
  // On day 100 the first login is used, which starts its idle time again. On day 200 it has been
  // idle for 100 days and lives, while the other has reached 200 and is dead. On day 370 the first
  // has been idle for only 170 days, but it is older than a year.
  now += 100 * DAY;
  expect(await alive(used)).toBe(true);
  now += 100 * DAY;
  expect([await alive(used), await alive(unused)]).toEqual([true, false]);
  now += 170 * DAY;
  expect(await alive(used)).toBe(false);
});
