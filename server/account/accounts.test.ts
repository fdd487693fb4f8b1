/*
 * Tests the account endpoints through requests to one server, which all the tests here share and
 * which keeps its files in a new folder. Accounts outlive the test that made them, so the tests
 * sign up with nicknames of their own. The token from a sign-up becomes a header for later
 * requests, and GET /me then tells whether that login still works.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { afterAll, beforeAll, describe, expect, test } from 'vitest';
import type { Route } from '../../src/net/routes.ts';
import { signupForm } from '../testing/bot.ts';
import { bearer, newFolder, serve } from '../testing/server.ts';

const data = newFolder();
let server: Awaited<ReturnType<typeof serve>>;
beforeAll(async () => {
  server = await serve({ data });
});
afterAll(() => server.stop());

async function join(nick: string) {
  const { body } = await server.request('POST /signup', signupForm(nick));
  return bearer(body.token);
}
/**
 * Gives undefined for a login that has ended, because a refusal has no user in its body. The tests
 * below rely on that.
 */
const me = async (login: Record<string, string>) => (await server.request('GET /me', {}, login)).body.user;

describe('signing up', () => {
  beforeAll(() => server.request('POST /signup', { ...signupForm('먼저온'), email: 'first@example.com' }));

  test('gives a login and the welcome points', async () => {
    // The spaces and capitals in the e-mail must be gone from the reply, since accounts are stored
    // and looked up by the trimmed, lower-case form.
    const { status, body } = await server.request('POST /signup', {
      ...signupForm('지우'),
      email: ' Jiu@Example.com ',
    });
    expect(status).toBe(200);
    expect(body).toMatchObject({
      ref: null,
      welcome: 500,
      user: { nick: '지우', email: 'jiu@example.com', points: 500 },
    });
    expect(body.user.id).toMatch(/^u[a-z0-9]{6,}$/);
    expect(await me(bearer(body.token))).toEqual(body.user);
  });

  // Changes one valid form at a time. The rows with a taken e-mail name another device, because
  // the device that made the account could be taken for one repeating its sign-up. Where both
  // e-mail and nickname are taken, the e-mail is reported, as it is checked first. Rows without a
  // field are refused for the shape of the request.
  test.each([
    ['nick', { nick: '먼저온' }, '이미 사용 중인 닉네임이에요.'],
    ['nick', { nick: '운영자' }, '쓸 수 없는 닉네임이에요.'],
    ['email', { email: 'FIRST@example.COM', dev: 'another-phone' }, '이미 가입된 이메일이에요.'],
    ['email', { email: 'first@example.com', dev: 'another-phone', nick: '먼저온' }, '이미 가입된 이메일이에요.'],
    ['email', { email: 'nobody' }, '올바른 이메일 형식이 아니에요.'],
    ['password', { password: 'only letters' }, '영문과 숫자를 모두 포함해 주세요.'],
    [undefined, { agree: false }, '잘못된 요청이에요.'],
    [undefined, { email: 'a\0b@example.com' }, '잘못된 요청이에요.'],
    [undefined, { garden: { n: 6, tiles: { 1: true } } }, '잘못된 요청이에요.'],
  ])('is refused on the field %s for %j', async (field, change, m) => {
    const { status, body } = await server.request('POST /signup', { ...signupForm('새사람'), ...change });
    expect(status).toBe(400);
    expect(body).toMatchObject({ m, ...(field && { field }) });
  });

  test('again, at once or after a lost reply, is the same sign-up', async () => {
    const { code } = (await server.request('GET /invite', {}, await join('초대한이'))).body;
    const signUp = () => server.request('POST /signup', { ...signupForm('쌍둥이'), ref: code });
    // Two requests race and a third follows. The one that loses the race finds the e-mail taken
    // inside the transaction and is answered as a repeat, just like the third.
    const replies = [...(await Promise.all([signUp(), signUp()])), await signUp()];
    const [{ user }] = replies.map(({ body }) => body);
    for (const { body } of replies) {
      // The user includes the id and the points, so equal users mean one account and a welcome
      // paid once. The referral's outcome must also be the same in each reply.
      expect(body).toMatchObject({ user, welcome: 500, ref: 'blocked' });
      expect(await me(bearer(body.token))).toMatchObject({ nick: '쌍둥이', points: 500 });
    }
  });
});

test('a wrong password is never a 401, which would sign the client out', async () => {
  const login = await join('민준');
  // Holds the fields of all four routes. The new password is a valid one, as POST /password checks
  // its form before it looks at the old password.
  const wrong = { email: '민준@example.com', dev: 'device-of-tests', password: 'wrong', newPassword: 'secret456' };
  for (const route of ['POST /login', 'POST /logout-all', 'POST /password', 'POST /delete'] as const) {
    const { status, body } = await server.request(route, wrong, login);
    expect([route, status, body]).toMatchObject([route, 400, { field: 'password', m: '비밀번호가 일치하지 않아요.' }]);
  }
  const { body } = await server.request('POST /login', { ...wrong, email: 'who@example.com' });
  expect(body).toMatchObject({ error: 'no_user', field: 'email', m: '가입되지 않은 이메일이에요.' });
  // The wrong guesses have not ended the session either.
  expect((await me(login)).nick).toBe('민준');
});

test('only members’ routes return 401, and only without a valid session', async () => {
  const members: Route[] = ['GET /me', 'GET /ledger', 'POST /checkin', 'POST /active', 'POST /nick', 'POST /delete'];
  const anyone: Route[] = ['GET /meta', 'POST /logout'];
  // No login at all, an unknown token and an unknown cookie must be treated alike.
  for (const login of [{}, bearer('long-dead'), { cookie: 'login=long-dead' }]) {
    for (const route of members) {
      // The route stands beside its reply so that a failure shows which one it was.
      expect([route, await server.request(route, {}, login)]).toMatchObject([route, { status: 401 }]);
    }
    for (const route of anyone)
      expect([route, await server.request(route, {}, login)]).toMatchObject([route, { status: 200 }]);
  }
});

test.each([
  ['POST /password', { password: 'secret123', newPassword: 'secret456' }, 'secret456'],
  ['POST /logout-all', { password: 'secret123' }, 'secret123'],
] as const)('%s ends every login but the new one', async (route, send, password) => {
  // Each row needs its own account, as the first row changes the password for good.
  const nick = route === 'POST /password' ? '서연' : '도윤';
  const here = await join(nick);
  const form = { email: `${nick}@example.com`, dev: 'device-of-tests' };
  const there = bearer((await server.request('POST /login', { ...form, password: 'secret123' })).body.token);
  const fresh = bearer((await server.request(route, send, here)).body.token);
  // Both the login that sent the request and the one from elsewhere are dead; only the token in
  // the reply works.
  expect([await me(here), await me(there), (await me(fresh)).nick]).toEqual([undefined, undefined, nick]);
  expect((await server.request('POST /login', { ...form, password })).status).toBe(200);
});

test('a rotated token replaces the old one at once', async () => {
  const old = await join('하은');
  const { body } = await server.request('POST /session/rotate', {}, old);
  expect([await me(old), (await me(bearer(body.token))).nick]).toEqual([undefined, '하은']);
});

test('a nickname can be changed or kept, but not to another account’s', async () => {
  const login = await join('시우');
  // The second round sends the nickname the account already has. It passes because the search for
  // a taken name leaves out the member's own row.
  for (const nick of ['시우2', '시우2']) {
    expect((await server.request('POST /nick', { nick }, login)).body.user.nick).toBe(nick);
  }
  await join('서준');
  expect((await server.request('POST /nick', { nick: '서준' }, login)).body.field).toBe('nick');
});

test('a deleted account frees its nickname and e-mail, and leaves no trace in the files', async () => {
  const login = await join('예준');
  // Counts the e-mail in the raw bytes of every file in the data folder, not through queries, so a
  // deleted row that still lingers in a file is found. Splitting gives one part more than there
  // are matches, hence the - 1.
  const timesStored = () =>
    readdirSync(data)
      .map((name) => readFileSync(`${data}/${name}`, 'utf8').split('예준@example.com').length - 1)
      .reduce((sum, times) => sum + times);
  expect(timesStored()).toBeGreaterThan(0);
  expect((await server.request('POST /delete', { password: 'secret123' }, login)).status).toBe(200);
  // Zero is reached at once because the endpoint ends with a checkpoint after its transaction.
  expect([await me(login), timesStored()]).toEqual([undefined, 0]);
  // Signing up again works only if both the nickname and the e-mail are free.
  expect((await server.request('POST /signup', signupForm('예준'))).status).toBe(200);
});
