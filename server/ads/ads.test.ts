/*
 * Takes ad views from ticket to credit over HTTP, with the test playing the ad service that
 * confirms them. `join` signs up an account and returns the calls bound to it; a view is then
 * `ticket` followed by `confirm`. The server is shared, but the clock goes back to 9:00 in Korea
 * before each test.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { DAY } from '../../src/base/util.ts';
import type { AdKind } from '../../src/net/routes.ts';
import { connectBot, signupForm } from '../testing/bot.ts';
import { bearer, serve } from '../testing/server.ts';

const HOUR = 3_600_000;
const KEY = 'the-key-of-the-hook';
let now: number;
let server: Awaited<ReturnType<typeof serve>>;
beforeAll(async () => {
  // The server may ask for the time while it starts, before `beforeEach` has set it.
  server = await serve({ now: () => now ?? 0, adHookKey: KEY });
});
beforeEach(() => {
  now = Date.parse('2026-10-26T09:00+09:00');
});
afterAll(() => server.stop());

async function join(nick: string, at = server) {
  const { token, user } = (await at.request('POST /signup', signupForm(nick))).body;
  const login = bearer(token);
  const start = async (kind?: AdKind) => (await at.request('POST /ads/start', { kind }, login)).body;
  return {
    token,
    login,
    start,
    ticket: (kind?: AdKind) => start(kind).then((reply) => (reply.ok ? reply.tok : '')),
    confirm: (tok: string, key = KEY) => at.request('POST /ads/confirm', { key, uid: user.id, tok }),
    me: async () => (await at.request('GET /me', {}, login)).body,
  };
}

test('a ticket pays once, for its own account, within a day, and only with the key', async () => {
  const [me, other] = [await join('지우'), await join('하준')];
  const [tok, old] = [await me.ticket(), await me.ticket()];
  expect((await me.confirm(tok, 'a guess')).status).toBe(400);
  // The order matters: the other account's attempt must leave the ticket usable, and the third
  // call finds it deleted.
  const credited = [await other.confirm(tok), await me.confirm(tok), await me.confirm(tok)];
  // A ticket exactly one day old has already expired.
  now += DAY;
  credited.push(await me.confirm(old));
  expect(credited.map(({ body }) => body.credited)).toEqual([false, true, false, false]);
  expect((await me.me()).user.points).toBe(520);
});

test('without a key the hook does not exist', async () => {
  const plain = await serve();
  const me = await join('서연', plain);
  expect((await me.confirm(await me.ticket(), '')).status).toBe(404);
  await plain.stop();
});

test("tickets taken in advance do not get past the day's cap", async () => {
  const me = await join('민준');
  // All seven are issued because only credited views count towards the cap. Confirming them pays
  // five, 5 × 20 = 100 points on top of 500.
  const tickets = await Promise.all(Array.from({ length: 7 }, () => me.ticket()));
  await Promise.all(tickets.map((tok) => me.confirm(tok)));
  expect([(await me.me()).user.points, await me.start()]).toMatchObject([600, { ok: false, why: 'cap', ads: 5 }]);
  now += DAY;
  expect((await server.request('GET /ads/status', {}, me.login)).body).toEqual({ ads: 0, cap: 5, each: 20 });
});

test('a view for the farm pays time instead of points, up to the limits', async () => {
  const me = await join('도윤');
  now += 14 * HOUR; // 23:00
  for (let view = 0; view < 2; view++) await me.confirm(await me.ticket('farm'));
  const { auto } = (await server.request('GET /farm', {}, me.login)).body;
  expect([auto.until - now, (await me.me()).user.points]).toEqual([8 * HOUR, 500]);
  expect(await me.start('farm')).toMatchObject({ why: 'cap', boosts: 2, ads: 0 });
  // At 01:00 a new day has begun, so the boosts are back at 0, but 6 hours of farming are still
  // ahead and leave no room for another view. At 03:00, with 4 hours left, there is room.
  now += 2 * HOUR;
  expect(await me.start('farm')).toMatchObject({ why: 'full', boosts: 0 });
  now += 2 * HOUR;
  expect((await me.start('farm')).ok).toBe(true);
});

test('points from ads cannot be staked, and a purchase spends them first', async () => {
  const me = await join('수아');
  const buy = (item: string, id: string) =>
    server.request('POST /shop/buy', { item, rid: `b${id.repeat(20)}` }, me.login);
  // Brings the balance from 500 to 200, so that the 100 points from five views make it 300 with
  // only 200 stakeable. A stake of 300 then fails although the balance would cover it.
  await buy('av_cat', '0');
  for (let view = 0; view < 5; view++) await me.confirm(await me.ticket());
  expect(await me.me()).toMatchObject({ user: { points: 300 }, stakeable: 200 });

  const bot = await connectBot(server.url, { tok: me.token });
  bot.send({ t: 'queue', game: 'tictactoe', stake: 300, opt: {} });
  expect((await bot.waitFor('err')).m).toBe('포인트가 모자라요 (300P 필요)');
  await bot.drop();

  await buy('gd_flower', '1');
  const { user, stakeable } = await me.me();
  // The price came out of the ad points, so the stakeable part stays whole.
  expect([user.points < 300, stakeable]).toEqual([true, 200]);
});
