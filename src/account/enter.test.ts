// @vitest-environment happy-dom
// @vitest-environment-options { "url": "https://morasol.test/" }
import { afterEach, expect, test, vi } from 'vitest';
import {
  answers,
  device,
  fakeService,
  games,
  keep,
  keepGames,
  kept,
  LIME,
  late,
  MINT,
  open,
  PASSWORD,
  type Place,
  refusal,
  requests,
  settled,
  signIn,
  wallet,
} from '../testing/account.ts';

fakeService();
afterEach(() => void vi.useRealTimers());

const NEW = { nick: '민트', email: MINT.email, password: PASSWORD };
const routes = () => requests.map(({ route, token }) => (token ? `${route} ${token}` : route));

// ── attempts ─────────────────────────────────────────────────────────────────────────────────────────────────────────

test.each<[Place, object, string]>([
  ['own origin', { kind: 'web' }, 'POST /logout'],
  ['elsewhere', { token: 'mint' }, 'POST /logout mint'],
])('a cancelled sign-in sets no user and logs out again: %s', async (place, login, end) => {
  const app = await open(place);
  const slow = late({ user: MINT, ...login });
  answers['POST /login'] = slow.answer;
  const signedIn = app.signIn({ email: MINT.email, password: PASSWORD });
  await settled();
  app.guest();
  requests.length = 0;
  slow.send();
  expect([await signedIn, app.user?.id, kept(), routes()]).toEqual([null, 'guest', { guest: true }, [end]]);
});

test('whoever signed out without a connection is signed out on the server later', async () => {
  keep({ uid: MINT.id, user: MINT, ck: 1 });
  const app = await open('own origin');
  answers['POST /logout'] = () => {
    throw new TypeError('no network');
  };
  app.signOut();
  app.guest();
  await settled();
  answers['POST /logout'] = () => ({});
  for (let start = 0; start < 2; start++) {
    requests.length = 0;
    await open('own origin');
    await settled();
    expect(routes()).toEqual(start ? [] : ['POST /logout']);
  }
});

test('a guest who cannot be stored still has the cookie ended, once the server can be reached', async () => {
  device.full = /./;
  answers['POST /logout'] = () => {
    throw new TypeError('no network');
  };
  await open('own origin');
  await settled();
  answers['POST /logout'] = () => ({});
  for (const event of ['offline', 'online', 'offline', 'online']) {
    window.dispatchEvent(new Event(event));
    await settled();
  }
  expect(routes()).toEqual(['POST /logout', 'POST /logout']);
});

test('a logout that a busy server has refused is repeated until another tab has signed in', async () => {
  vi.useFakeTimers();
  keep({ guest: true, ck: 1 });
  answers['POST /logout'] = () => refusal(503, {});
  const app = await open('own origin');
  app.guest();
  const sentIn = async (ms: number) => {
    const before = requests.length;
    await vi.advanceTimersByTimeAsync(ms);
    return requests.length - before;
  };
  expect(await sentIn(25_000)).toBe(2);
  vi.spyOn(document, 'cookie', 'get').mockReturnValue('member=1');
  expect(await sentIn(25_000)).toBe(0);
});

test('a sign-in that succeeds after the connection was lost is not ended by the logout that is still due', async () => {
  keep({ guest: true, ck: 1 });
  const app = await open('own origin', { authScreen: true });
  answers['POST /login'] = () => {
    throw new TypeError('no network');
  };
  await expect(app.signIn({ email: MINT.email, password: PASSWORD })).rejects.toThrow('연결');
  expect((await signIn(app, MINT, { kind: 'web' }))?.id).toBe(MINT.id);
  await settled();
  expect(routes()).toEqual(['POST /login', 'POST /login']);
});

test('in a browser the next attempt waits, or the cookie of the one before would come last', async () => {
  const app = await open('own origin', { authScreen: true });
  const slow = late({ user: LIME, kind: 'web' });
  answers['POST /login'] = slow.answer;
  const first = app.signIn({ email: LIME.email, password: PASSWORD });
  await settled();
  const second = signIn(app, MINT, { kind: 'web' });
  await settled();
  expect(routes()).toEqual(['POST /login']);
  slow.send();
  expect([await first, (await second)?.id]).toEqual([null, MINT.id]);
  expect(routes()).toEqual(['POST /login', 'POST /logout', 'POST /login']);
});

test('a browser that blocks cookies is told so before the request', async () => {
  const app = await open('own origin');
  vi.spyOn(document, 'cookie', 'get').mockReturnValue('');
  requests.length = 0;
  const blocked = { field: 'form', message: expect.stringContaining('쿠키') };
  await expect(app.signUp(NEW)).rejects.toMatchObject(blocked);
  await expect(app.signIn(NEW)).rejects.toMatchObject(blocked);
  expect(routes()).toEqual([]);
});

test.each<[string, object, string, string]>([
  ['an input that the form has', { field: 'nick', m: '이미 쓰는 닉네임이에요.' }, 'nick', '이미 쓰는 닉네임이에요.'],
  ['one that it does not', { field: 'cos', m: '잠깐만요.' }, 'form', '잠깐만요.'],
  ['no message', {}, 'form', '잠시 뒤에 다시 시도해 주세요.'],
])('a refusal with %s', async (_, body, field, message) => {
  const app = await open('own origin');
  answers['POST /signup'] = () => refusal(400, body);
  await expect(app.signUp(NEW)).rejects.toMatchObject({ name: 'AuthError', field, message });
  expect(app.user?.id).toBe('guest');
});

test('a sign-up sends the code that a link left, and only once', async () => {
  localStorage.setItem('qm.ref', JSON.stringify({ c: 'ABCDEF2', at: Date.now() }));
  const app = await open('own origin');
  answers['POST /signup'] = () => ({ user: MINT, kind: 'web', ref: 'wait', welcome: 500 });
  const done = await app.signUp({ ...NEW, ref: 'typo' });
  expect(done).toMatchObject({ ref: 'wait', welcome: 500, user: { id: MINT.id } });
  expect(requests.find(({ route }) => route === 'POST /signup')?.body).toMatchObject({ ref: 'ABCDEF2', agree: true });
  expect(localStorage.getItem('qm.ref')).toBeNull();
});

// ── records that come along ──────────────────────────────────────────────────────────────────────────────────────────

test.each<[string, string[], RegExp, string[]]>([
  ['done', ['chess'], /^$/, ['chess']],
  ['none', [], /^$/, []],
  ['retry', ['chess'], /stats/, []],
  ['manual', ['chess'], /stats|movePending/, []],
])("a guest's records at sign-up: %s", async (move, played, full, arrived) => {
  keepGames('guest', ...played);
  const app = await open('shell');
  app.guest();
  answers['POST /signup'] = () => ({ user: MINT, token: 't' });
  device.full = full;
  expect(await app.signUp(NEW)).toMatchObject({ move, moved: move === 'done' });
  expect([games(MINT.id), games('guest')]).toEqual([arrived, move === 'done' ? [] : played]);
  device.full = /^$/;
  await settled();
  // What was left behind comes along at the next start, or when settings asks.
  const later = await open('shell');
  if (move === 'manual') expect([later.hasGuestRecords(), later.moveGuestRecords()]).toEqual([true, 'done']);
  expect([games(MINT.id), games('guest')]).toEqual([played, []]);
});

test("a second tab that follows a sign-up does not save over the guest's moved records", async () => {
  const written = (key: string) => window.dispatchEvent(new StorageEvent('storage', { key }));
  const app = await open('own origin');
  const { Stats } = await import('./stats.ts');
  keep({ uid: MINT.id, user: MINT, ck: 1 }); // the signing tab stores the login first, then moves the records
  written('qm.session');
  keepGames(MINT.id, 'chess');
  written(`qm.stats.${MINT.id}`);
  Stats.record('snake', { outcome: null, score: 3 });
  expect([app.user?.id, games(MINT.id)]).toEqual([MINT.id, ['chess', 'snake']]);
});

test('games played as a guest after a move that failed half-way are not lost', async () => {
  keepGames('guest', 'chess');
  const app = await open('shell');
  app.guest();
  wallet.migrate.mockReturnValueOnce('fail');
  answers['POST /signup'] = () => ({ user: MINT, token: 't' });
  expect(await app.signUp(NEW)).toMatchObject({ move: 'retry' });
  app.guest();
  keepGames('guest', 'snake');
  await signIn(app, MINT, { token: 't2' });
  expect([games(MINT.id), games('guest')]).toEqual([['chess', 'snake'], []]);
});

// ── accounts that were only on the device ────────────────────────────────────────────────────────────────────────────

const OLD = {
  id: 'u1',
  nick: '오래된민트',
  salt: 'a1b2c3',
  hash: '3d42d6e7630b48aa6a35d93135437e4dc574c9dfa5127e20dc4dec18e54d46bd',
};
const OLD_PASSWORD = 'morasol123';
async function openWithOld() {
  localStorage.setItem('qm.users', JSON.stringify({ [MINT.email]: OLD, 'x@y.zz': 5 }));
  keepGames(OLD.id, 'chess');
  const app = await open('elsewhere');
  expect([app.user, app.legacy]).toEqual([null, true]);
  answers['POST /login'] = () => refusal(404, { error: 'no_user', m: '없는 계정이에요.', field: 'email' });
  return app;
}

test('an old device account becomes one on the server, under another name if need be', async () => {
  const app = await openWithOld();
  const asked: string[] = [];
  answers['POST /signup'] = ({ body }) => {
    asked.push(body.nick);
    return asked.length < 3 ? refusal(409, { field: 'nick' }) : { user: { ...MINT, nick: body.nick }, token: 't' };
  };
  const user = await app.signIn({ email: ` ${MINT.email.toUpperCase()} `, password: OLD_PASSWORD });
  expect(asked).toEqual([OLD.nick, expect.stringMatching(/^오래된민트\d\d$/), user?.nick]);
  expect([user?.movedFrom, app.legacy, games(MINT.id), games(OLD.id)]).toEqual([OLD.nick, false, ['chess'], []]);
  expect(JSON.parse(localStorage.getItem('qm.users') ?? '')).toEqual({ 'x@y.zz': 5 });
});

test('an old device account stays until there is space for its records', async () => {
  const app = await openWithOld();
  answers['POST /login'] = () => ({ user: MINT, token: 't' });
  device.full = /stats/;
  await app.signIn({ email: MINT.email, password: PASSWORD });
  device.full = /^$/;
  expect([games(OLD.id), device.kept.get('qm.users')]).toEqual([['chess'], expect.stringContaining(MINT.email)]);
  await open('elsewhere');
  expect([games(OLD.id), games(MINT.id)]).toEqual([[], ['chess']]);
});

test('an old device account is not opened by a wrong password', async () => {
  const app = await openWithOld();
  const refused = app.signIn({ email: MINT.email, password: PASSWORD });
  await expect(refused).rejects.toMatchObject({ field: 'email', message: '없는 계정이에요.' });
  expect(games(OLD.id)).toEqual(['chess']);
});

// ── the end of an account ────────────────────────────────────────────────────────────────────────────────────────────

test('a deleted account leaves the device, whoever plays by then', async () => {
  keep({ uid: MINT.id, user: MINT, token: 'mint' });
  for (const uid of ['guest', MINT.id, LIME.id]) keepGames(uid, 'chess');
  localStorage.setItem(`qm.outbox.${MINT.id}`, '[1]');
  const app = await open('elsewhere');
  answers['POST /delete'] = () => refusal(400, { field: 'password', m: '달라요.' });
  await expect(app.deleteAccount('x')).rejects.toMatchObject({ field: 'password' });
  expect(games(MINT.id)).toEqual(['chess']);

  const slow = late({});
  answers['POST /delete'] = slow.answer;
  const deleted = app.deleteAccount(PASSWORD);
  await signIn(app, LIME, { token: 'lime' });
  slow.send();
  await deleted;
  expect([...device.kept.keys()].filter((key) => key.includes(MINT.id))).toEqual([]);
  expect([app.user?.id, games('guest'), games(LIME.id)]).toEqual([LIME.id, ['chess'], ['chess']]);
});
