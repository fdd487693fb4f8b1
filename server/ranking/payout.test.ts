import { afterEach, expect, test, vi } from 'vitest';
import type { BoardLevel } from '../../src/base/terms.ts';
import { type Db, openDb } from '../base/db.ts';
import { signupForm } from '../testing/bot.ts';
import { bearer, newFolder, serve } from '../testing/server.ts';
import { rewardFor } from './payout.ts';
import { findBoard, updateStanding, WEEK, weekEnd } from './standings.ts';

afterEach(() => void vi.useRealTimers());

test.each([
  [1, 9, 0],
  [1, 10, 100],
  [5, 11, 40],
  [6, 11, 0],
  [3, 20, 80],
  [11, 22, 8],
  [21, 300, 5],
  [100, 300, 3],
  [101, 300, 0],
])('rank %i of %i gets %i points', (rank, total, points) => {
  expect(rewardFor(rank, total)).toBe(points);
});

/** Lists `winner` first of 20 on the board of the week around `at`. */
function win(db: Db, winner: string, game: string, lv: BoardLevel, at: number): void {
  const board = findBoard(game, lv, 't', 1, weekEnd(at));
  if (!board) throw new Error(`${game} has no board ${lv}`);
  db.transaction(() => {
    updateStanding(db, board, winner, { outcome: 'win' }, at);
    for (let i = 1; i < 20; i++) {
      const sql = `insert or ignore into accounts (id, email, nick, password, agreed, points, cos, garden)
        values (?1, ?1, ?1, '', 0, 0, '{}', '{}')`;
      db.run(sql, `rival${i}`);
      updateStanding(db, board, `rival${i}`, { outcome: 'draw' }, at);
    }
  });
}

test('every ended week is paid once, also those that ended while the server was off, up to the weekly cap', async () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  const start = Date.parse('2026-12-30T12:00+09:00');
  let now = start;
  const settings = { data: newFolder(), now: () => now, listedFrom: 1 };
  let server = await serve(settings);
  const { token, user } = (await server.request('POST /signup', signupForm('지우'))).body;
  const ask: typeof server.request = (route) => server.request(route, {}, bearer(token));
  const mailbox = async () => (await ask('GET /rewards')).body.list.map(({ week, points }) => `${week} ${points}`);

  const db = openDb(settings.data);
  for (const lv of ['easy', 'normal', 'hard', 'online'] as const) win(db, user.id, 'chess', lv, start);
  win(db, user.id, 'airhockey', 'online', start + WEEK);
  win(db, user.id, 'airhockey', 'hard', start + WEEK); // the client reports these results, so they pay nothing
  win(db, user.id, 'chess', 'online', start + 2 * WEEK);
  db.close();
  await server.stop();

  now += 2 * WEEK;
  server = await serve(settings);
  expect(await mailbox()).toEqual(['2027-W01 150', '2026-W53 150', '2026-W53 150', '2026-W53 150', '2026-W53 50']);
  const other = bearer((await server.request('POST /signup', signupForm('민준'))).body.token);
  expect((await server.request('POST /rewards/claim', {}, other)).body).toEqual({ points: 0, bal: 500 });
  expect((await ask('GET /me')).body.rewards).toBe(true);
  expect((await ask('POST /rewards/claim')).body).toEqual({ points: 650, bal: 1150 });
  expect((await ask('POST /rewards/claim')).body).toEqual({ points: 0, bal: 1150 });
  await server.stop();

  server = await serve(settings);
  expect((await ask('GET /me')).body.rewards).toBe(false);
  now = weekEnd(now);
  vi.advanceTimersByTime(120_000);
  expect((await ask('GET /rewards')).body.list).toEqual([
    { week: '2027-W02', rank: 1, total: 20, game: 'chess', lv: 'online', points: 150 },
  ]);
  await server.stop();
});

test('weeks are paid once, too, when the clock had been weeks ahead', async () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  const start = Date.parse('2026-10-28T12:00+09:00');
  let now = start;
  const settings = { data: newFolder(), now: () => now, listedFrom: 1 };
  const server = await serve(settings);
  const { token, user } = (await server.request('POST /signup', signupForm('지우'))).body;
  const db = openDb(settings.data);
  const earned = [];
  for (const weeks of [0, 3, 0, 1, 2, 3]) {
    now = start + weeks * WEEK;
    win(db, user.id, 'chess', 'online', now);
    vi.advanceTimersByTime(60_000);
    earned.push((await server.request('POST /rewards/claim', {}, bearer(token))).body.points);
  }
  expect(earned).toEqual([0, 150, 0, 0, 150, 150]);
  db.close();
  await server.stop();
});
