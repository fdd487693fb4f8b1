/*
 * Tests the rules that depend on time: attendance, minutes of use, open pages and the ranking
 * week. All tests share one server whose clock is the variable `now`, so they move time by
 * assignment instead of waiting. `join` resets that clock and signs up a new member, which keeps
 * balances apart between tests.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { DAY } from '../../src/base/util.ts';
import { signupForm } from '../testing/bot.ts';
import { bearer, serve } from '../testing/server.ts';

const MINUTE = 60_000;
/**
 * Korea has no daylight saving time, so adding whole days stays at noon, far from the change of
 * day.
 */
const NOON = Date.parse('2026-10-26T12:00+09:00'); // a Monday
let now = NOON;
let server: Awaited<ReturnType<typeof serve>>;
beforeAll(async () => {
  server = await serve({ now: () => now });
});
afterAll(() => server.stop());

async function join(nick: string) {
  now = NOON;
  return bearer((await server.request('POST /signup', signupForm(nick))).body.token);
}

test('attendance pays once a Korean day, more every day, and starts again after a missed one', async () => {
  const login = await join('지우');
  const checkIn = async () => (await server.request('POST /checkin', {}, login)).body;
  const got: number[] = [];
  // The clock also advances after the eighth check-in, so the loop ends on a day not yet claimed.
  for (let day = 0; day < 8; day++, now += DAY) got.push((await checkIn()).got);
  expect(got).toEqual([20, 20, 30, 30, 40, 40, 100, 20]);

  // Skips that day, which breaks the streak. The balance is 500 from signing up, 300 from the loop
  // and 20 from this check-in.
  now += DAY;
  expect(await checkIn()).toEqual({ got: 20, day: 1, bal: 820 });
  now = Date.parse('2026-11-04T23:59:59+09:00');
  expect(await checkIn()).toEqual({ got: 0, day: 1, bal: 820 });
  // One second later it is midnight in Korea, and the next day of the streak can be claimed.
  now += 1000;
  expect((await server.request('GET /me', {}, login)).body.daily).toMatchObject({ claimable: true, day: 2 });

  const { bal, list } = (await server.request('GET /ledger', {}, login)).body;
  expect([bal, list[0], list.at(-1)]).toEqual([
    820,
    { why: 'checkin', ts: NOON + 9 * DAY, delta: 20 },
    { why: 'welcome', ts: NOON, delta: 500 },
  ]);
});

test('check-ins at the same time pay once', async () => {
  const login = await join('민준');
  const replies = await Promise.all([1, 2, 3].map(() => server.request('POST /checkin', {}, login)));
  // The default sort compares as text, which still puts the zeros before 20.
  expect(replies.map(({ body }) => body.got).sort()).toEqual([0, 0, 20]);
});

test('ten minutes of real use pay, up to an hour a day, on one device at a time', async () => {
  const login = await join('서연');
  let n: number | undefined;
  async function signal(wait: number, change: object = {}) {
    now += wait;
    const { body } = await server.request('POST /active', { dev: 'first-device', act: 3, n, ...change }, login);
    // `n` from each reply goes into the next signal. Signals that name a device leave it alone, so
    // the main device's sequence continues.
    if (!('dev' in change)) n = body.n;
    return [body.today.minutes, body.bal];
  }
  expect(await signal(0)).toEqual([0, 500]);
  // A gap slightly under a minute still counts as one.
  expect(await signal(58_000)).toEqual([1, 500]);
  // Not counted: first a minute without activity, then one whose `n` is not that of the last
  // reply.
  expect(await signal(MINUTE, { act: 0 })).toEqual([1, 500]);
  expect(await signal(MINUTE, { n: 1 })).toEqual([1, 500]);
  // Gaps of 20 seconds and of three minutes earn nothing either.
  expect(await signal(20_000)).toEqual([1, 500]);
  expect(await signal(3 * MINUTE)).toEqual([1, 500]);
  expect(await signal(30_000, { dev: 'other-device' })).toEqual([1, 500]);
  // A full minute after this device's last signal, so the other device's signal in between did no
  // harm.
  expect(await signal(30_000)).toEqual([2, 500]);
  expect(await signal(30_000, { dev: 'first-device', act: 0, n: 1 })).toEqual([2, 500]); // an idle second window
  expect(await signal(30_000)).toEqual([3, 500]);
  for (let minute = 4; minute < 10; minute++) await signal(MINUTE);
  expect(await signal(MINUTE)).toEqual([10, 510]);
  for (let minute = 11; minute < 70; minute++) await signal(MINUTE);
  // Seventy minutes would have been reached, but counting stops at 60, which pays six times 10
  // points.
  expect(await signal(MINUTE)).toEqual([60, 560]);
});

test('after the clock was set back, use counts on another device, too', async () => {
  const login = await join('하은');
  const signal = async (dev: string, n?: number) =>
    (await server.request('POST /active', { dev, act: 3, n }, login)).body;
  await signal('first-device');
  // The first device's signal now lies an hour in the future and must not shut the other device
  // out until then.
  now -= 60 * MINUTE;
  const { n } = await signal('other-device');
  now += MINUTE;
  expect((await signal('other-device', n)).today.minutes).toBe(1);
});

test('the count of open pages', async () => {
  const ping = async (sid: string, more: object = {}, agent = 'a browser') => {
    // `request` sends a string as it is, so this JSON travels under the plain text type set below.
    const sent = JSON.stringify({ sid, dev: 'device-of-tests', plat: 'web', src: 'direct', ...more });
    return (await server.request('POST /presence', sent, { 'content-type': 'text/plain', 'user-agent': agent })).body
      .online;
  };
  expect(await ping('s1111111')).toBe(1);
  expect(await ping('p2222222')).toBe(2);
  // Neither a ping with `wd` nor one from a crawler's user agent raises the count.
  expect(await ping('s3333333', { wd: 1 })).toBe(2);
  expect(await ping('s4444444', {}, 'Googlebot/2.1')).toBe(2);
  expect((await server.request('POST /presence', { sid: 'p2222222', bye: true })).body.online).toBe(1);
  // A `quit` event arriving after the page said goodbye must not bring it back.
  expect(await ping('p2222222', { ev: 'quit', game: 'snake', stage: 'play', sec: 3, inp: 1 })).toBe(1);
  // After 91 seconds the older pages have expired. After the clock goes back an hour, a page last
  // seen in the future no longer counts either.
  for (const change of [91_000, -3_600_000]) {
    now += change;
    expect(await ping(`s${now}`)).toBe(1);
  }
});

test('the ranking week ends when Monday begins in Korea', async () => {
  const ends = async (at: string) => {
    now = Date.parse(at);
    return (await server.request('GET /meta')).body.ends;
  };
  const monday = Date.parse('2026-11-02T00:00+09:00');
  // The first instant of a Monday already belongs to the new week, so its end is seven days away.
  expect(await ends('2026-10-26T00:00+09:00')).toBe(monday);
  expect(await ends('2026-11-01T23:59+09:00')).toBe(monday);
});
