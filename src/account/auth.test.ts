// @vitest-environment happy-dom
// @vitest-environment-options { "url": "https://morasol.test/" }
import { expect, test, vi } from 'vitest';
import {
  answers,
  fakeService,
  games,
  keep,
  keepGames,
  kept,
  LIME,
  late,
  MINT,
  open,
  type Place,
  refusal,
  requests,
  secure,
  settled,
  signIn,
  toasts,
} from '../testing/account.ts';

// The tests below script the server through `answers`, keyed by route. An entry stays in force
// until it is replaced, and some tests rely on the same answer serving several requests.
fakeService();

// ── the start ────────────────────────────────────────────────────────────────────────────────────────────────────────

test.each<[string, Place, unknown, string | undefined]>([
  ['a visitor', 'own origin', null, 'guest'],
  ['a guest', 'own origin', { guest: true }, 'guest'],
  ['a member without a connection', 'own origin', { uid: MINT.id, user: MINT, ck: 1 }, MINT.id],
  ['a member with a token', 'elsewhere', { uid: MINT.id, user: MINT, token: 't' }, MINT.id],
  ['the login of a shell, in a browser', 'own origin', { uid: MINT.id, user: MINT, sec: 1, rot: 1 }, 'guest'],
  ['an old device account', 'own origin', { uid: 'u1' }, undefined],
  ['nobody in the shell', 'shell', null, undefined],
  ...[
    5,
    'x',
    [],
    { ck: 1 },
    { uid: 7, ck: 1 },
    { uid: MINT.id, ck: 1, user: 3 },
    { uid: MINT.id, ck: 1, user: LIME },
    { uid: 'a', token: {}, user: { id: 'a' } },
  ].map((damaged): [string, Place, unknown, string] => [
    `damaged: ${JSON.stringify(damaged)}`,
    'own origin',
    damaged,
    'guest',
  ]),
])('start: %s', async (_, place, session, who) => {
  // The record has to be stored before `open`, because the start decides from it who is signed in.
  keep(session);
  // An expected `undefined` means that `user` is null, so not even a guest was started.
  expect((await open(place)).user?.id).toBe(who);
});

test('the sign-in document leaves the stored login alone', async () => {
  const session = { uid: MINT.id, user: MINT, ck: 1 };
  keep(session);
  // With the same record, an ordinary start in the table above signs the member in. Here the user
  // stays null, and the record must come through unchanged.
  const Auth = await open('own origin', { autoGuest: false, authScreen: true });
  expect([Auth.user, Auth.legacy, kept()]).toEqual([null, false, session]);
});

test('an ended login whose record the browser has deleted is asked for once, also in a tab that still has it', async () => {
  keep({ uid: MINT.id, user: MINT, ck: 1 });
  const app = await open('own origin');
  await settled();
  // The record will be gone, but the cookie still has the `member=1` mark, placed second so that
  // it must be found behind another cookie.
  vi.spyOn(document, 'cookie', 'get').mockReturnValue('other=1; member=1');
  answers['GET /me'] = () => refusal(401, {});
  // Drops the requests of the start, so that the final check counts only what the deleted record
  // sets off.
  requests.length = 0;
  keep(null);
  // A null `key` is what browsers report when the whole storage is cleared, as opposed to the
  // removal of one entry.
  window.dispatchEvent(new StorageEvent('storage', { key: null }));
  await settled();
  expect([app.user?.id, requests.map(({ route }) => route)]).toEqual(['guest', ['GET /me', 'POST /logout']]);
});

// ── where the login lives ────────────────────────────────────────────────────────────────────────────────────────────

test.each<[Place, object, object]>([
  ['own origin', { kind: 'web' }, { ck: 1 }],
  ['elsewhere', { token: 't1' }, { token: 't1' }],
  ['shell', { token: 't1' }, { sec: 1, rot: 1 }],
])('a new login: %s', async (place, login, form) => {
  const Auth = await open(place);
  await signIn(Auth, MINT, login);
  await settled();
  // In the shell the record holds only the flags `sec` and `rot`; the token itself must not appear
  // in it.
  expect(kept()).toEqual({ uid: MINT.id, user: MINT, ...form });
  // The secure store holds the account's id and the token, separated by a line break. The id lets
  // a later start tell whose token it is.
  expect(secure.text).toBe(place === 'shell' ? `${MINT.id}\nt1` : '');
  // A second start must find the same member from nothing but what the first one stored.
  expect((await open(place)).is(MINT.id)).toBe(true);
});

test('the shell moves an old plain token into its store and has it replaced', async () => {
  keep({ uid: MINT.id, user: MINT, token: 'old' });
  // Holds back the reply to the rotation, so that the state between the move and the replacement
  // can be checked.
  const rotated = late({ token: 'new' });
  answers['POST /session/rotate'] = rotated.answer;
  const Auth = await open('shell');
  await settled();
  // The old token is already in the secure store while the rotation is pending, and `rot: 0`
  // records that it has yet to be replaced.
  expect([kept(), secure.text]).toEqual([{ uid: MINT.id, user: MINT, sec: 1, rot: 0 }, `${MINT.id}\nold`]);
  rotated.send();
  await settled();
  expect([kept().rot, secure.text, Auth.is(MINT.id, 'new')]).toEqual([1, `${MINT.id}\nnew`, true]);
});

test('a slow save of one login never undoes the next', async () => {
  const app = await open('shell');
  app.guest();
  const [mint, lime] = [late(null), late(null)];
  // The gate holds up Mint's save until `mint.send()`, which comes only after Lime's save has
  // finished.
  secure.gate = mint.answer();
  await signIn(app, MINT, { token: 'mint' });
  await settled();
  // No record is written while the secure store is still busy, so a record never points to a token
  // that is not there yet.
  expect(kept()).toBeNull();
  app.signOut();
  secure.gate = lime.answer();
  await signIn(app, LIME, { token: 'lime' });
  lime.send();
  await settled();
  mint.send();
  await settled();
  // Mint's save ends last and still changes nothing. The empty `toasts` shows that an overtaken
  // save is not reported as a failure.
  expect([kept()?.uid, secure.text, toasts]).toEqual([LIME.id, `${LIME.id}\nlime`, []]);
});

test('a save that a later login overtook leaves no trace', async () => {
  const app = await open('shell');
  const [mint, lime] = [late(null), late(null)];
  secure.gate = mint.answer();
  await signIn(app, MINT, { token: 'mint' });
  await settled();
  // There is no sign-out in between, and Lime's save is never released. A record at the end could
  // therefore come only from Mint's overtaken save.
  secure.gate = lime.answer();
  await signIn(app, LIME, { token: 'lime' });
  mint.send();
  await settled();
  expect(kept()).toBeNull();
});

test('a login that the secure store fails to save lasts until the app closes', async () => {
  secure.broken = true;
  const Auth = await open('shell');
  await signIn(Auth, MINT, { token: 't' });
  await settled();
  // Setting points normally updates the record. Here it must not create one, since no stored token
  // would back it.
  Auth.setPoints(5);
  expect([Auth.is(MINT.id, 't'), kept(), toasts.length]).toEqual([true, null, 1]);
});

test("a store with another account's token signs out and keeps the records", async () => {
  keep({ uid: MINT.id, user: MINT, sec: 1, rot: 1 });
  keepGames(MINT.id, 'chess');
  // The record names Mint, but the first line of the store names Lime. Both are discarded, while
  // Mint's game records stay on the device.
  secure.text = `${LIME.id}\nt`;
  expect((await open('shell')).user).toBeNull();
  await settled();
  expect([kept(), secure.text, games(MINT.id)]).toEqual([null, '', ['chess']]);
});

// ── replies and other tabs ───────────────────────────────────────────────────────────────────────────────────────────

test('fresh data goes into the same record, and attendance is emitted only when it changed', async () => {
  keep({ uid: MINT.id, user: MINT, ck: 1 });
  const app = await open('own origin');
  const before = app.user;
  const told: string[] = [];
  app.onChange((user) => told.push(`nick ${user?.nick}`));
  window.addEventListener('qm:daily', () => told.push('daily'));
  // The answer is built anew for each request, so the attendance has to be compared by content: a
  // new object with equal values is no change.
  answers['GET /me'] = () => ({ user: { ...MINT, nick: '민트' }, daily: { claimable: true, day: 1, table: [5] } });
  await app.refresh();
  await app.refresh();
  // Two refreshes report the user twice but the attendance once.
  expect(told).toEqual(['nick 민트', 'daily', 'nick 민트']);
  // The user object is updated in place, so code that holds on to it sees the new nickname.
  expect([app.user === before, kept().user.nick]).toEqual([true, '민트']);
});

test("a reply that was under way at midnight is not taken for the new day's", async () => {
  keep({ uid: MINT.id, user: MINT, ck: 1 });
  const app = await open('own origin');
  const me = late({ user: MINT, daily: { claimable: false, day: 1, table: [5] } });
  answers['GET /me'] = me.answer;
  // Only `Date` is faked; timers keep running, so the asynchronous steps can still finish. The
  // offset of +09:00 puts midnight in Korean time, two seconds before the next time set.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.parse('2026-12-28T23:59:59+09:00') });
  const asked = app.refresh();
  vi.setSystemTime(Date.parse('2026-12-29T00:00:01+09:00'));
  // The first request is already waiting for its late reply, so this answer can reach only a
  // second request. Day 2 at the end thus proves that `refresh` asked again.
  answers['GET /me'] = () => ({ user: MINT, daily: { claimable: true, day: 2, table: [5] } });
  me.send();
  await asked;
  vi.useRealTimers();
  expect(app.daily?.day).toBe(2);
});

test('replies to an earlier login change nothing', async () => {
  const app = await open('shell');
  await signIn(app, MINT, { token: 'mint' });
  const [me, password] = [late({ user: { ...MINT, points: 99 } }), late({ token: 'newer' })];
  Object.assign(answers, { 'GET /me': me.answer, 'POST /password': password.answer });
  // Both requests leave under Mint's login and are answered only after Lime has signed in.
  const asked = [app.refresh(), app.changePassword('secret123', 'secret124')];
  app.signOut();
  await signIn(app, LIME, { token: 'lime' });
  me.send();
  password.send();
  // The outdated refresh yields null, but the password change still counts as successful, since
  // the server did carry it out for Mint.
  expect(await Promise.all(asked)).toEqual([null, true]);
  await settled();
  // The points come with Mint's id, so they must not land on Lime, whose balance stays 0.
  app.setPoints(7, MINT.id);
  expect([app.is(LIME.id, 'lime'), app.user?.points, secure.text]).toEqual([true, 0, `${LIME.id}\nlime`]);
});

test('a 401 ends the login, unless it was for an earlier one', async () => {
  const app = await open('elsewhere');
  await signIn(app, MINT, { token: 'mint' });
  const dead = late(refusal(401, {}));
  answers['GET /me'] = dead.answer;
  // Sent with Mint's token; the 401 arrives once Lime is signed in and must not touch the new
  // login.
  const asked = app.refresh();
  await signIn(app, LIME, { token: 'lime' });
  dead.send();
  await asked;
  expect(app.user?.id).toBe(LIME.id);
  // The same 401 still answers this route, but now the request belongs to Lime, so it ends the
  // login, clears the record and shows one message.
  await app.refresh();
  expect([app.user, kept(), toasts]).toEqual([null, null, ['로그인이 만료됐어요. 다시 로그인해 주세요.']]);
});

test('tabs that share a cookie share its account', async () => {
  // Browsers send `storage` events only to other documents. Both apps share one window here, so
  // the event has to be dispatched by hand.
  const changed = () => window.dispatchEvent(new StorageEvent('storage', { key: 'qm.session' }));
  const first = await open('own origin');
  const second = await open('own origin');
  await signIn(second, MINT, { kind: 'web' });
  changed();
  expect(first.user?.id).toBe(MINT.id);
  second.signOut();
  changed();
  // The tab that signed out is left with nobody, whereas the other one falls back to the guest.
  expect([first.user?.id, second.user]).toEqual(['guest', null]);
});

test("a tab does not go on under another account's cookie, nor write over its record", async () => {
  keep({ uid: MINT.id, user: MINT, ck: 1 });
  const app = await open('own origin');
  // The record changes without a `storage` event, so the app still takes Mint for the current
  // member when the points are set.
  keep({ uid: LIME.id, user: LIME, ck: 1 });
  app.setPoints(5);
  expect(kept().uid).toBe(LIME.id);
  answers['GET /me'] = () => ({ user: LIME });
  await app.refresh();
  // Reply and record both name Lime, so the tab goes over to that account.
  expect(app.user?.id).toBe(LIME.id);
  answers['GET /me'] = () => ({ user: MINT }); // signed in by a page that keeps no record
  await app.refresh();
  // Now the reply names Mint while the record names Lime. With the two in disagreement, the tab
  // signs out and removes the record.
  expect([app.user, kept()]).toEqual([null, null]);
});
