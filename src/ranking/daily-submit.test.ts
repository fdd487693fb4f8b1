// @vitest-environment happy-dom
// @vitest-environment-options { "url": "https://morasol.test/" }

import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  answers,
  device,
  fakeService,
  keep,
  LIME,
  late,
  MINT,
  open,
  refusal,
  requests,
  signIn,
} from '../testing/account.ts';

fakeService();

type App = Awaited<ReturnType<typeof open>>;
let app: App;
const offline = () => {
  throw new TypeError('no network');
};
/**
 * The score and `dv` differ from what the tests play (1234, and `t` by default), which shows that
 * the server's values replace the device's own.
 */
const place = { me: { score: 1200, rank: 3 }, total: 50, dv: 'p' };
const sent = () => requests.filter(({ route }) => route === 'POST /daily').map(({ body }) => body);
const wait = (ms: number) => vi.advanceTimersByTimeAsync(ms);
/**
 * Makes the server answer, then announces the connection, on which `sendUnsent` runs. The 10 ms
 * give the request and the storing of its reply time to finish.
 */
const lineIsBack = () => {
  answers['POST /daily'] = () => ({ ...place, pts: { got: 30, bal: 530 } });
  window.dispatchEvent(new CustomEvent('qm:conn', { detail: { state: 'online', was: 'offline' } }));
  return wait(10);
};

/** Opens a tab, in which the play screen's code has loaded. */
async function openTab(place: Parameters<typeof open>[0] = 'elsewhere', start = {}) {
  app = await open(place, start);
  // Loading `daily-submit.ts` already calls `sendUnsent`, so whatever a test wants sent at the
  // start must be in storage before this.
  const [{ Daily }, { submitDaily, sentLate }] = await Promise.all([import('./daily.ts'), import('./daily-submit.ts')]);
  // The 2.4 seconds round to 2 and are raised to the minimum of 3, hence `dur: 3` in the requests.
  return { Daily, sentLate, play: (score: number) => submitDaily(Daily.today(), score, 2.4) };
}
async function login(user = MINT) {
  // Set before the sign-in, because the change of account itself starts `sendUnsent`, which
  // confirms the login before it posts.
  answers['GET /me'] = () => ({ user });
  await signIn(app, user, { token: user.id });
}

beforeEach(() => {
  vi.useFakeTimers({ now: Date.parse('2026-11-07T12:00+09:00') });
  // Plays fail and stay unsent unless a test sets another answer.
  answers['POST /daily'] = offline;
});
afterEach(() => vi.useRealTimers());

test('a device sends its first play of a day, and the place on the list comes from the server', async () => {
  const { Daily, play } = await openTab();
  await login();
  answers['POST /daily'] = () => ({ ...place, pts: { got: 30, bal: 530 } });
  expect(await play(1234)).toMatchObject({ ok: true, pts: { got: 30 }, entry: { rank: 3 } });
  // `submitDaily` finds the day's entry and returns it without a request, so 5000 is neither
  // stored nor sent.
  expect(await play(5000)).toMatchObject({ ok: true, dup: true, entry: { score: 1200 } });
  expect(sent()).toMatchObject([{ score: 1234, dur: 3 }]);
  expect(Daily.mine()).toMatchObject({ score: 1200, rank: 3, total: 50, dv: 'p' });
  expect(app.user?.points).toBe(530);
});

test('a place is renewed with each look at the ranking, and not shown once it is old', async () => {
  const { Daily, play } = await openTab();
  await play(1200);
  const early = late({ top: [], total: 49, at: { rank: 3 }, dv: 'p' });
  answers['GET /daily'] = early.answer;
  // The view reads the entry now, while it has no rank. When its reply comes after the entry was
  // placed, `view` stores nothing, or the total of 49, which may not count this play, would
  // replace 50.
  const look = Daily.view();
  await lineIsBack();
  early.send();
  await look;
  expect(Daily.mine()).toMatchObject({ rank: 3, total: 50 });
  await wait(3_600_000);
  expect(Daily.mine()).toMatchObject({ score: 1200, rank: undefined });
  // `mine` only hides the old rank and storage still holds it. `view` needs that stored rank to
  // renew the place.
  answers['GET /daily'] = () => ({ top: [], total: 60, at: { rank: 41 }, dv: 'p' });
  await Daily.view();
  expect(Daily.mine()).toMatchObject({ score: 1200, rank: 41, total: 60 });
});

test('a play without a connection is sent when the connection is back', async () => {
  const { Daily, play, sentLate } = await openTab();
  await login();
  const told = vi.fn();
  sentLate.on(told);
  expect(await play(1234)).toMatchObject({ ok: false, entry: { score: 1234 } });
  await lineIsBack();
  expect(sent().map(({ score, dur }) => [score, dur])).toEqual([
    [1234, 3],
    [1234, 3],
  ]);
  expect(Daily.mine()).toMatchObject({ rank: 3 });
  expect(app.user?.points).toBe(530);
  expect(told).toHaveBeenCalledExactlyOnceWith(['2026-11-07', expect.objectContaining({ pts: { got: 30, bal: 530 } })]);
  // The entry lost its `unsent` mark with the first reply, so a second return of the line finds
  // nothing to send.
  await lineIsBack();
  expect(sent()).toHaveLength(2);
});

test('the next start sends what is unsent, also of the day before, until the server refuses it', async () => {
  const first = await openTab();
  await first.play(1);
  vi.setSystemTime(Date.parse('2026-11-08T00:10+09:00'));
  await first.play(2);
  requests.length = 0;
  // The refusal is final: it removes the mark from the 7th, and the loop goes on to the 8th. An
  // entry that stayed unsent would end the loop there.
  answers['POST /daily'] = ({ body }) => (body.date === '2026-11-07' ? refusal(400, { error: 'bad' }) : place);
  keep({ guest: true });
  const { Daily, sentLate } = await openTab();
  const told = vi.fn();
  sentLate.on(told);
  await wait(10);
  expect(sent().map(({ date }) => date)).toEqual(['2026-11-07', '2026-11-08']);
  expect(told.mock.calls.map(([[date, { ok }]]) => [date, ok])).toEqual([
    ['2026-11-07', false],
    ['2026-11-08', true],
  ]);
  // `toEqual` ignores the undefined `rank` that `mine` adds, but would fail on a leftover
  // `unsent`.
  expect([Daily.mine('2026-11-07'), Daily.mine('2026-11-08')]).toEqual([
    { game: expect.any(String), score: 1, dv: 't', at: expect.any(Number) },
    expect.objectContaining({ rank: 3 }),
  ]);
});

test('an entry waits for the account, or the guest, that played it', async () => {
  const { Daily, play } = await openTab();
  await login();
  await play(1234);
  await login(LIME);
  await lineIsBack();
  app.guest();
  await lineIsBack();
  // The one request is the failed first try. `unsentOf` compares uids, so neither LIME nor the
  // guest finds an entry to send.
  expect(sent()).toHaveLength(1);
  answers['GET /me'] = () => refusal(401, { error: 'login' }); // the server would count the play as a guest's
  await signIn(app, MINT, { token: 'expired' });
  await wait(10);
  // Without a confirmed login the loop stops before it posts, and the entry keeps its mark for the
  // next sign-in.
  expect(sent()).toHaveLength(1);
  await login();
  await wait(10);
  expect(sent()).toHaveLength(2);
  expect(Daily.mine()).toMatchObject({ rank: 3 });
});

test("a guest's entry is sent at once, also before a sign-up, and never with the cookie of an earlier login", async () => {
  const unsent = { game: 'apple10', score: 9, dv: 't', at: 0, unsent: { uid: 'guest', dur: 60 } };
  // Written straight to storage, so that the start has an entry to send before anything is played
  // in this tab.
  device.kept.set('qm.daily', JSON.stringify({ '2026-11-06': unsent }));
  keep({ guest: true, ck: 1 });
  answers['POST /daily'] = () => place;
  const { play } = await openTab('own origin', { authScreen: true });
  await wait(10);
  await play(1234);
  // The 7th has been played by now. On the same date `play(5)` would return the stored entry and
  // send nothing.
  vi.setSystemTime(Date.parse('2026-11-08T12:00+09:00'));
  vi.spyOn(document, 'cookie', 'get').mockReturnValue('member=1'); // a login that the start could not confirm
  await play(5);
  expect(requests).toMatchObject([
    { cookies: false, body: { score: 9, dur: 60 } },
    { cookies: false, body: { score: 1234 } },
    { cookies: true, body: { score: 5 } },
  ]);
});

test('a server that fails is asked once a minute, whatever else it answers', async () => {
  const { play } = await openTab();
  await login();
  answers['POST /daily'] = () => refusal(500, {});
  await play(1234);
  // The error set `resting`, so each of these events returns early in `sendUnsent` and does not
  // restart the retry timer. After 59 seconds nothing more is sent; the timer fires at 60.
  for (let second = 0; second < 59; second++) {
    window.dispatchEvent(new CustomEvent('qm:conn', { detail: { state: 'online', was: 'server' } }));
    await wait(1000);
  }
  expect(sent()).toHaveLength(1);
  await wait(1000);
  expect(sent()).toHaveLength(2);
});

test('only what the device has kept is promised for later', async () => {
  const { play } = await openTab();
  device.full = /daily/;
  // The entry could not be written, so `send` falls back to its own copy, which has no `unsent`.
  expect((await play(1234)).entry.unsent).toBeUndefined();
  device.full = /^$/;
  // This is no duplicate, as the first try left nothing in storage. `Daily.mine` now returns the
  // kept entry with its mark.
  expect((await play(1234)).entry.unsent).toBeDefined();
});
