/*
 * Plays the farm's endpoints against a real server whose clock is the variable `now`. A test moves
 * that clock and sends a request, and the server then works out the automatic harvests up to that
 * moment. `farmer` signs up a new account and writes its storehouse straight into the database. Ad
 * views are credited by calling `boostFarm` directly on the same database.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { HOUR, MINUTE } from '../../src/garden/farm/rules.ts';
import { type Db, openDb } from '../base/db.ts';
import { signupForm } from '../testing/bot.ts';
import { bearer, newFolder, serve } from '../testing/server.ts';
import { boostFarm } from './farm.ts';
import { readFarm, writeFarm } from './farm-store.ts';

/**
 * Six in the morning in Korea leaves 18 hours until the day's cap starts again.
 */
const MORNING = Date.parse('2026-03-04T06:00:00+09:00');
let now = MORNING;
let server: Awaited<ReturnType<typeof serve>>;
let db: Db;
beforeAll(async () => {
  const data = newFolder();
  server = await serve({ data, now: () => now });
  db = openDb(data);
});
beforeEach(() => {
  // Each test signs up its own farmer, so no farm sees the clock go back.
  now = MORNING;
});
afterAll(() => {
  db.close();
  return server.stop();
});

async function farmer(nick: string, store: Record<string, number> = {}) {
  const { token, user } = (await server.request('POST /signup', signupForm(nick))).body;
  writeFarm(db, user.id, { ...readFarm(db, user.id, now), store }, now);
  const ask: typeof server.request = (route, send) => server.request(route, send, bearer(token));
  return { ask, look: async () => (await ask('GET /farm')).body, boost: () => boostFarm(db, user.id, now) };
}

test('a crop is harvested only when ripe, and repeated requests count once', async () => {
  const { ask } = await farmer('농부');
  await ask('POST /farm/plant', { slot: 0, crop: 'lettuce' });
  await ask('POST /farm/plant', { slot: 1, crop: 'carrot' });
  now += 10 * MINUTE - 1;
  // Repeats the planting one millisecond before the lettuce is ripe. If it started the growth
  // anew, the harvest below would come back empty.
  await ask('POST /farm/plant', { slot: 0, crop: 'lettuce' });
  expect((await ask('POST /farm/harvest', { again: true })).body.got).toEqual({});
  now++;
  expect((await ask('POST /farm/harvest', { slot: 1, again: true })).body.got).toEqual({});
  const { got, plots } = (await ask('POST /farm/harvest', { again: true })).body;
  expect([got, plots[0].planted]).toEqual([{ lettuce: 1 }, now]);
  expect((await ask('POST /farm/harvest', { again: true })).body.store).toEqual({ lettuce: 1 });
  expect((await ask('POST /farm/clear', { slot: 0 })).body.plots).toMatchObject([{ slot: 1 }]);
  now += HOUR;
  // Without `again` the harvest removes the plant, so the field is empty.
  expect((await ask('POST /farm/harvest', { slot: 1 })).body.plots).toEqual([]);
});

test('planting is refused on a locked or taken plot, and for an unknown crop', async () => {
  const { ask, look } = await farmer('새싹');
  await ask('POST /farm/plant', { slot: 0, crop: 'rice' });
  // A new farm has plots 0 and 1. `constructor` is sent for the free plot 1, so the crop alone is
  // at fault, and a lookup in a plain object would have found that name.
  for (const send of [
    { slot: 2, crop: 'rice' },
    { slot: -1, crop: 'rice' },
    { slot: 1, crop: 'constructor' },
    { slot: 0, crop: 'carrot' },
  ])
    expect((await ask('POST /farm/plant', send)).status).toBe(400);
  expect((await look()).plots).toMatchObject([{ slot: 0, crop: 'rice' }]);
});

test("sales fill the day's cap exactly, and start again at midnight in Korea", async () => {
  const { ask } = await farmer('상인', { lettuce: 30, pumpkin: 5 });
  // Pumpkins go first at 14 points each. Two make 28, a third would pass 40, and 12 lettuces at 1
  // point fill the rest.
  expect((await ask('POST /farm/sell')).body).toMatchObject({ pay: 40, bal: 540, store: { lettuce: 18, pumpkin: 3 } });
  expect((await ask('POST /farm/sell')).body.m).toBe('오늘은 더 팔 수 없어요 (하루 40P까지 · 내일 다시)');
  now += 18 * HOUR;
  const { pay, sold, store } = (await ask('POST /farm/sell', { crop: 'lettuce' })).body;
  expect({ pay, sold, store }).toEqual({ pay: 18, sold: 18, store: { pumpkin: 3 } });
  expect((await ask('GET /ledger')).body.list[0]).toMatchObject({ why: 'farm', delta: 18 });
});

test('automatic farming harvests inside its window only, and two ads a day extend it', async () => {
  const { ask, look, boost } = await farmer('로봇');
  await ask('POST /farm/plant', { slot: 0, crop: 'potato' });
  now += 3 * HOUR;
  boost();
  now += 90 * MINUTE;
  // The counts fit one potato an hour: the ripe crop waits for the window at hour 3, and the next
  // follows at hour 4.
  expect((await look()).store).toEqual({ potato: 2 });
  boost();
  // The third view of the day changes nothing. The first two add four hours each to the start at
  // hour 3, which gives hour 11.
  boost();
  expect(await look()).toMatchObject({
    boosts: 2,
    store: { potato: 2 },
    auto: { until: MORNING + 11 * HOUR, on: true },
  });
  now += 24 * HOUR;
  // Seven more potatoes, from hour 5 to hour 11, although the farm is looked at long after the
  // window has closed.
  expect(await look()).toMatchObject({ boosts: 0, store: { potato: 9 }, auto: { on: false } });
});

test('a full storehouse holds the crop in the field until a sale and a harvest by hand', async () => {
  const { ask, look, boost } = await farmer('부자', { lettuce: 198 });
  await ask('POST /farm/plant', { slot: 0, crop: 'lettuce' });
  boost();
  now += HOUR;
  // Six harvests are due after an hour, but only two fit. The other four are taken back at 10
  // minutes each, from minute 60 to minute 20.
  const held = { held: true, planted: MORNING + 20 * MINUTE };
  expect(await look()).toMatchObject({ store: { lettuce: 200 }, plots: [held] });
  const refused = (await ask('POST /farm/harvest', { again: true })).body;
  expect([refused.got, refused.full]).toEqual([{}, true]);
  await ask('POST /farm/sell');
  now += HOUR;
  // The sale made room for 40, yet a held plot is left out of automatic farming until it is
  // harvested by hand.
  expect(await look()).toMatchObject({ store: { lettuce: 160 }, plots: [held] });
  await ask('POST /farm/harvest', { again: true });
  now += 10 * MINUTE;
  // One lettuce came from the harvest by hand and one from the window, which is still open.
  expect(await look()).toMatchObject({ store: { lettuce: 162 }, plots: [{ held: false }] });
});
