import { afterEach, beforeEach, expect, test } from 'vitest';
import { signupForm } from '../testing/bot.ts';
import { bearer, serve } from '../testing/server.ts';

const at = (time: string) => Date.parse(`2026-10-${time}+09:00`);
let now: number;
let server: Awaited<ReturnType<typeof serve>>;
beforeEach(async () => {
  now = at('27T12:00');
  server = await serve({ now: () => now });
});
afterEach(() => server.stop());

const entry = { date: '2026-10-27', game: 'apple10', score: 100, dur: 60, dv: 't' };
const enter = (dev: string, change: object = {}, login: Record<string, string> = {}) =>
  server.request('POST /daily', { ...entry, dev: `device-${dev}`, ...change }, login);

test('a device’s first round is its entry, and a member gets points once a day', async () => {
  const login = bearer((await server.request('POST /signup', signupForm('지우'))).body.token);
  expect((await enter('guest')).body).toEqual({ me: { score: 100, rank: 1 }, total: 1, dv: 't' });
  expect((await enter('phone', { score: 120 }, login)).body).toEqual({
    me: { score: 120, rank: 1 },
    total: 2,
    dv: 't',
    pts: { got: 30, bal: 530 },
  });
  expect((await enter('guest', { score: 999 })).body.me).toEqual({ score: 100, rank: 2 });
  expect((await enter('tablet', { score: 100 }, login)).body).toEqual({
    me: { score: 100, rank: 2 },
    total: 3,
    dv: 't',
  });
  expect((await enter('desk', { dv: 'p' })).body).toMatchObject({ me: { rank: 1 }, total: 1 });

  const { body } = await server.request('GET /daily', { date: entry.date, dv: 't', score: 110 });
  expect(body).toEqual({
    top: [
      { rank: 1, nick: '지우', score: 120 },
      { rank: 2, nick: '지우', score: 100 },
    ],
    total: 3,
    all: 4,
    at: { rank: 2 },
    dv: 't',
  });
});

test.each([
  ['27T12:00', { game: 'watermelon' }, 400],
  ['27T12:00', { date: '2026-10-29' }, 400],
  ['27T12:00', { dur: 2 }, 400],
  ['26T22:59', {}, 400],
  ['26T23:57', {}, 200],
  ['28T00:59', {}, 200],
  ['28T01:01', {}, 400],
  ['28T01:01', { date: '2026-10-28', game: 'watermelon' }, 200],
])('at %s, %j returns %d', async (time, change, status) => {
  now = at(time);
  expect((await enter(`${time.replace(':', '-')}`, change)).status).toBe(status);
});
