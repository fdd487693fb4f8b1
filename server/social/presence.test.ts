/*
 * Checks the presence signals and the admin's report over HTTP, with a new data folder and server
 * for each test. Time stands still except where a test moves `now`, so ages and days come out
 * exact. `page` plays one open page and sends its signals, and `report` reads back, with the
 * admin's login, what the server made of them. The admin signs up before each test and so counts
 * among the users and the day's sign-ups.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { DAY } from '../../src/base/util.ts';
import { openDb } from '../base/db.ts';
import { setAdmin } from '../http/admins.ts';
import { signupForm } from '../testing/bot.ts';
import { bearer, newFolder, serve } from '../testing/server.ts';

/**
 * Midday in Korea, so steps of whole days land in the middle of a day, never near its edge.
 */
const NOON = Date.parse('2026-10-26T12:00+09:00');
let now: number;
let data: string;
let server: Awaited<ReturnType<typeof serve>>;
let admin: Record<string, string>;
/**
 * Reads `data` when called: a second start within a test finds the database that the first one
 * left.
 */
const start = () => serve({ data, now: () => now, ticketFrom: Number.POSITIVE_INFINITY });

async function join(nick: string, dev: string) {
  return bearer((await server.request('POST /signup', { ...signupForm(nick), dev })).body.token);
}
/**
 * Writes to the running server's database through a connection of its own. The address has to
 * match the one that the account signed up with.
 */
function makeAdmin(nick: string, isAdmin = true): void {
  const db = openDb(data);
  setAdmin(db, `${nick}@example.com`, isAdmin);
  db.close();
}
beforeEach(async () => {
  [now, data] = [NOON, newFolder()];
  server = await start();
  admin = await join('지우', 'admins-device');
  makeAdmin('지우');
});
afterEach(() => server.stop());

/** Returns a function that sends the signals of one page. */
const page =
  (n: number, fixed: object = {}, login = {}) =>
  (more: object = {}) =>
    server.request('POST /presence', { sid: `s000000${n}`, dev: `device-${n}`, src: 'yt', ...fixed, ...more }, login);
const report = async () => (await server.request('GET /admin/live', {}, admin)).body;

test('the report is for admins only', async () => {
  const status = async (login: Record<string, string>) => (await server.request('GET /admin/live', {}, login)).status;
  expect([await status({}), await status(await join('민준', 'device-1')), await status(admin)]).toEqual([
    401, 403, 200,
  ]);
  // The login stays the same and only the right is taken away, which shows that the right is
  // looked up at each request.
  makeAdmin('지우', false);
  expect(await status(admin)).toBe(403);
});

test("visitors are devices, pages are runs, and robots and admins' devices are neither", async () => {
  const member = await join('민준', 'device-1');
  await page(1, { plat: 'guide', src: 'naver' })();
  await page(2, { dev: 'device-1' }, member)();
  await page(3, { plat: 'app', src: 'app' })();
  await page(4, { src: '<b>' })();
  await page(5, { wd: 1 })();
  await page(6, { dev: 'admins-device' })({ ev: 'start', game: 'snake' });
  now += 60_000;
  // Page 4 leaves after a minute, so 3 pages stay online while the peak keeps the 4 of noon.
  await page(4)({ bye: true });
  const round = { game: 'snake', lv: 'normal', score: 1, dur: 9, at: now, tkv: 1, dev: 't', rid: 'r'.repeat(16) };
  // The repeat has the same `rid`, so `plays` stays at 1.
  for (const _ of ['first', 'repeat']) await server.request('POST /record', round, member);

  // Pages 1 and 2 share device-1, which makes 3 visitors out of 4 pages. That device keeps the
  // platform and source of its first signal, guide and naver, yet counts as a member because of
  // its second.
  expect(await report()).toMatchObject({
    online: 3,
    onlineBy: { app: 1, web: 1, guide: 1 },
    onlineMembers: 1,
    today: { visitors: 3, members: 1, guests: 2, app: 1, web: 1, guide: 1, peak: 4, peakAt: NOON, joined: 2, plays: 1 },
    users: 2,
    sources: { today: ['app', 'naver', 'other'].map((src) => ({ src, n: 1 })) },
    funnel: { today: { visit: 3, start: 0 } },
    adminDevs: 1,
  });
  // The pages last signalled at noon, now 91 s ago, which is past the 90 s limit.
  now += 31_000;
  expect((await report()).online).toBe(0);
});

test('a step counts once for a run and every time for a game; the figures outlive a restart for a week', async () => {
  const [one, two] = [page(1, { cid: '07' }), page(2, { cid: '07' })];
  for (const ev of ['open', 'start', 'valid', 'end', 'again', 'start']) await one({ ev, game: 'snake' });
  for (const game of ['snake', 'chess', 'nosuchgame']) await two({ ev: 'open', game });
  // 9 s falls into bucket 0, 10 and 29 s into bucket 1, and 500 s into bucket 4.
  for (const sec of [9, 10, 29, 500]) await one({ ev: 'quit', game: 'snake', stage: 'exit', sec, inp: 1 });

  const { funnel, promo, quits } = await report();
  // Page 1 started twice: one run in `today`, two starts for the game. The unknown game gets no
  // entry.
  expect(funnel).toMatchObject({
    today: { visit: 2, open: 2, start: 1, end: 1 },
    games: [
      { game: 'snake', opens: 2, starts: 2, ends: 1 },
      { game: 'chess', opens: 1, starts: 0, ends: 0 },
    ],
  });
  const steps = { open: 2, start: 1, valid: 1, play30: 0, ended: 1, again: 1, valid2: 0 };
  expect(promo?.[0]).toEqual({ src: 'yt', cid: '07', game: 'snake', ...steps });
  expect(quits?.week.map(({ bucket, n }) => `${bucket}: ${n}`)).toEqual(['0: 1', '1: 2', '4: 1']);

  await server.stop();
  // The report covers seven days including today, so after six days the first one is still its
  // oldest. One more day pushes it out.
  now += 6 * DAY;
  server = await start();
  const later = await report();
  expect(later).toMatchObject({ today: { visitors: 0, joined: 0 }, funnel: { games: [] }, promo, quits });
  expect(later.days[0]).toEqual({ day: '2026-10-26', visitors: 2, peak: 2 });
  now += DAY;
  expect(await report()).toMatchObject({ promo: [], quits: { week: [] }, sources: { week: [] } });
});

test('an admin buys whatever the balance, which does not go below zero', async () => {
  const balances = [];
  for (const n of [1, 2, 3]) {
    const sent = { item: ['av_cat', 'av_dog', 'av_fox'][n - 1], rid: `b${String(n).repeat(20)}` };
    const { body } = await server.request('POST /shop/buy', sent, admin);
    // A refusal would put its message into the list and fail the comparison. The third purchase
    // goes through at a balance of 0.
    balances.push('bal' in body ? body.bal : body.m);
  }
  expect(balances).toEqual([200, 0, 0]);
});
