/*
 * Fills four tables through real requests, then moves the clock and checks on which day each table
 * is emptied. The server reads its time from `now`, while the daily sweep hangs on a faked
 * interval, so both have to be advanced. One restart covers the sweep at start-up, and the later
 * steps cover the daily one.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { DAY } from '../src/base/util.ts';
import { openDb } from './base/db.ts';
import { signUp } from './testing/bot.ts';
import { bearer, newFolder, serve } from './testing/server.ts';
import { matchedBots } from './testing/sockets.ts';

afterEach(() => void vi.useRealTimers());

test('rows go when their retention period is over, even if their owner never returns', async () => {
  const data = newFolder();
  const began = Date.now();
  let now = began;
  // Only intervals are faked, so timeouts in the network code still run.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  let server = await serve({ data, now: () => now, ticketFrom: Number.POSITIVE_INFINITY });
  // Opened without the folder lock, so it can read beside the running server.
  const db = openDb(data);
  const rowCounts = () =>
    ['stakes', 'tickets', 'receipts', 'sessions'].map((table) => db.all(`select 1 from ${table}`).length);

  const [stays, leaves] = [await signUp(server.url, '지우'), await signUp(server.url, '민준')];
  const round = { game: 'snake', lv: 'normal', score: 1, dur: 9, at: now, tkv: 1, dev: 't', rid: 'r'.repeat(16) };
  await server.request('POST /play/start', round, bearer(stays.tok));
  await server.request('POST /record', round, bearer(stays.tok));
  const bots = await matchedBots(server.url, { stake: 10 }, [stays, leaves]);
  bots[0].send({ t: 'resign' });
  await bots[1].waitFor('end');
  await server.request('POST /delete', { password: 'secret123' }, bearer(leaves.tok));
  expect(db.all('select rival from stakes')).toEqual([{ rival: '' }]);
  await server.stop();

  now = began + 20 * DAY;
  server = await serve({ data, now: () => now });
  // The sweep at start-up has already removed the stakes.
  expect(rowCounts()).toEqual([0, 1, 1, 1]);
  for (const [day, left] of [
    [22, [0, 0, 1, 1]],
    [31, [0, 0, 0, 1]],
    [181, [0, 0, 0, 0]],
  ] as const) {
    // The clock moves first, because the sweep that the next line fires reads it.
    now = began + day * DAY;
    vi.advanceTimersByTime(DAY);
    expect([day, rowCounts()]).toEqual([day, left]);
  }
  db.close();
  await server.stop();
});
