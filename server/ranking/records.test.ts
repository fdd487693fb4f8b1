import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { dayIndex, kstDay } from '../../src/base/seed.ts';
import { DAY } from '../../src/base/util.ts';
import { dailyPicture, randomPuzzle } from '../../src/games/nonogram/make.ts';
import { generate } from '../../src/games/sudoku/make.ts';
import { dailySeed, pzVersion } from '../../src/kits/puzzle/seeds.ts';
import { signupForm } from '../testing/bot.ts';
import { bearer, serve } from '../testing/server.ts';

const MONDAY = Date.parse('2026-10-26T00:00+09:00');
let now = MONDAY;
/** Runs before each proof. Without worker threads a proof would end before the next request is read. */
const beforeProof = vi.hoisted(() => vi.fn<() => Promise<void>>());
vi.mock(import('./proofs.ts'), async (original) => {
  const { proofCheck } = await original();
  return {
    proofCheck(threads) {
      const isSolved = proofCheck(threads);
      return async (sent, at) => {
        await beforeProof();
        return isSolved(sent, at);
      };
    },
  };
});
let server: Awaited<ReturnType<typeof serve>>;
beforeAll(async () => {
  server = await serve({ now: () => now, listedFrom: 3 });
});
afterAll(() => server.stop());
/** Each test gets a week with empty boards. */
beforeEach(() => {
  now += 14 * DAY;
});

type Login = Record<string, string>;
let people = 0;
async function join(nick = `선수${++people}`): Promise<Login> {
  return bearer((await server.request('POST /signup', signupForm(nick))).body.token);
}
let rounds = 0;
const record = (change: object = {}) => ({
  game: 'snake',
  lv: 'normal',
  score: 100,
  dur: 30,
  at: now,
  tkv: 1,
  dev: 't',
  rid: String(++rounds).padStart(16, '0'),
  ...change,
});
const ticket = async (login: Login, game = 'snake', lv = 'normal') =>
  (await server.request('POST /play/start', { game, lv }, login)).body.tk;

/** Fetches a ticket and sends a record with it. */
async function play(login: Login, change: object = {}) {
  now += 3000;
  const sent = record(change);
  const tk = await ticket(login, sent.game, sent.lv);
  return server.request('POST /record', { ...sent, tk }, login);
}
const board = async (login: Login, query: object = {}) =>
  (await server.request('GET /board', { game: 'snake', lv: 'normal', week: 'cur', limit: 100, ...query }, login)).body;
const shown = async (login: Login, query: object = {}) =>
  (await board(login, query)).top.map(({ rank, nick, v }) => [rank, nick, v]);

describe('a record', () => {
  test('counts once, however often it arrives', async () => {
    const login = await join();
    const sent = { ...record({ game: 'stack', dur: 130 }), tk: await ticket(login, 'stack') };
    const replies = await Promise.all([1, 2, 3].map(() => server.request('POST /record', sent, login)));
    const first = {
      before: { rank: null, total: 0 },
      after: { rank: 1, total: 1 },
      all: { rank: 1 },
      dev: 't',
      best: true,
      pts: { got: 3, bal: 503 },
      trophy: true,
    };
    for (const { body } of replies) expect(body).toEqual(first);
    now += 29 * DAY;
    expect((await server.request('POST /record', { ...sent, tk: undefined }, login)).body).toEqual(first);
    expect((await server.request('GET /me', {}, login)).body.user.points).toBe(503);
  });

  test('needs the unused ticket of its round', async () => {
    const [login, other] = [await join(), await join()];
    const used = await ticket(login);
    expect((await server.request('POST /record', { ...record(), tk: used }, login)).status).toBe(200);
    const old = await ticket(login);
    now += 21 * DAY + 1;
    const wrong = [
      undefined,
      used,
      old,
      await ticket(other),
      await ticket(login, 'snake', 'hard'),
      await ticket(login, 'racing'),
    ];
    for (const [i, tk] of wrong.entries()) {
      const { status, body } = await server.request('POST /record', { ...record(), tk }, login);
      expect([i, status, body.m]).toEqual([
        i,
        400,
        '인터넷에 연결되지 않은 채 시작한 판은 랭킹 · 포인트에 반영되지 않아요 (내 기록에는 남아요)',
      ]);
    }
  });

  test.each([
    ['unknown game', { game: 'constructor' }, '알 수 없는 게임이에요'],
    ['level of another kind of game', { game: 'snake', lv: '-' }, '알 수 없는 게임이에요'],
    ['match with a person', { game: 'airhockey', lv: 'online', outcome: 'win' }, '알 수 없는 게임이에요'],
    ['versus game that the server judges', { game: 'chess', outcome: 'win' }, '잘못된 요청이에요.'],
    ['versus game without an outcome', { game: 'airhockey' }, '잘못된 요청이에요.'],
    ['missing score', { score: undefined }, '잘못된 요청이에요.'],
    ['negative time', { game: 'slide', score: -5000 }, '잘못된 요청이에요.'],
    ['puzzle without its solution', { game: 'sudoku' }, '잘못된 요청이에요.'],
    ['round without an input class', { dev: undefined }, '잘못된 요청이에요.'],
    ['round of three weeks ago', { at: 0 }, '잘못된 요청이에요.'],
  ])('is refused for good: %s', async (_, change, m) => {
    const login = await join();
    const { status, body } = await server.request(
      'POST /record',
      { ...record(change), tk: await ticket(login) },
      login,
    );
    expect([status, body.m]).toEqual([400, m]);
  });

  test('sent too soon after the last can be sent again with the same ticket', async () => {
    const login = await join();
    await play(login);
    const sent = { ...record(), tk: await ticket(login) };
    expect(await server.request('POST /record', sent, login)).toMatchObject({ status: 429, body: { error: 'slow' } });
    now += 2600;
    expect((await server.request('POST /record', sent, login)).status).toBe(200);
  });

  test('sent after the clock was set back is not too soon', async () => {
    const login = await join();
    await play(login);
    now -= 3_600_000;
    expect((await play(login)).status).toBe(200);
  });

  test('of a daily puzzle needs its solution, and counts the first time only', async () => {
    const login = await join();
    const solved = (change: { date?: string; sol?: unknown; v?: number } = {}) => {
      const { date = kstDay(now) } = change;
      const { solution } = generate(dailySeed('sudoku', 'easy', date), 'easy');
      const pz = { date, sol: solution, v: pzVersion(date), ...change };
      return play(login, { game: 'sudoku', lv: 'easy', score: 90_000, pz });
    };
    const wrong = [
      { sol: generate(1, 'easy').solution },
      { sol: null },
      { date: kstDay(now - 2 * DAY) },
      { date: kstDay(now + DAY) },
      { v: 0 },
    ];
    for (const change of wrong) expect([change, (await solved(change)).status]).toEqual([change, 400]);
    expect((await solved()).status).toBe(200);
    expect((await solved()).body.m).toMatch(/^이 날의 오늘의 문제는 이미 기록했어요/);
    now += DAY;
    expect((await solved()).status).toBe(200);
  });

  test('of a daily puzzle that arrives again during its proof gets the same reply twice', async () => {
    const login = await join();
    const date = kstDay(now);
    const pz = { date, sol: generate(dailySeed('sudoku', 'easy', date), 'easy').solution, v: pzVersion(date) };
    const sent = {
      ...record({ game: 'sudoku', lv: 'easy', score: 90_000, pz }),
      tk: await ticket(login, 'sudoku', 'easy'),
    };
    let again: unknown;
    beforeProof.mockImplementationOnce(async () => {
      again = (await server.request('POST /record', sent, login)).body;
    });
    const { status, body } = await server.request('POST /record', sent, login);
    expect([status, body]).toEqual([200, again]);
  });

  test('of a daily nonogram needs the picture of the day, not the pattern of its seed', async () => {
    const login = await join();
    const date = kstDay(now);
    const solved = ({ sol }: { sol: readonly number[] }) =>
      play(login, { game: 'nonogram', lv: 'easy', score: 20_000, pz: { date, sol, v: pzVersion(date) } });
    expect((await solved(randomPuzzle(dailySeed('nonogram', 'easy', date), 'easy'))).status).toBe(400);
    expect((await solved(dailyPicture('easy', dayIndex(date)))).status).toBe(200);
  });
});

test('games earn at most 60 points a day', async () => {
  const login = await join();
  const got: (number | undefined)[] = [];
  for (let i = 0; i < 12; i++) got.push((await play(login, { dur: 59 + 60 * i })).body.pts?.got);
  expect(got).toEqual([1, 2, 3, 4, 5, 6, 6, 6, 6, 6, 6, 6]);
  expect((await play(login, { dur: 3600 })).body.pts).toEqual({ got: 3, bal: 560 });
  expect((await play(login)).body.pts).toEqual({ got: 0, bal: 560 });
  now += DAY;
  expect((await play(login)).body.pts).toEqual({ got: 1, bal: 561 });
});

describe('a board', () => {
  test('has each player’s best score, the earlier of equal ones first', async () => {
    const [ann, ben, cat] = [await join('안나'), await join('벤자'), await join('캣츠')];
    await play(ann, { score: 50 });
    await play(ben, { score: 70 });
    expect((await play(cat, { score: 70 })).body).toMatchObject({
      before: { rank: null, total: 2 },
      after: { rank: 2, total: 3 },
    });
    expect((await play(ann, { score: 90 })).body).toMatchObject({
      before: { rank: 3, total: 3 },
      after: { rank: 1, total: 3 },
      best: true,
    });
    for (const [score, best] of [
      [90, true],
      [10, false],
    ] as const) {
      expect((await play(ann, { score })).body).toMatchObject({ after: { rank: 1, total: 3 }, best });
    }
    const list = [
      [1, '안나', 90],
      [2, '벤자', 70],
      [3, '캣츠', 70],
    ];
    expect(await shown(ann)).toEqual(list);
    expect(await board(cat, { limit: 3 })).toMatchObject({ total: 3, paid: false, me: { rank: 3 } });
    expect(await board({})).toMatchObject({ total: 3, me: null });

    expect((await server.request('GET /mine', { dev: 't' }, ben)).body.ranks).toEqual({
      snake: { normal: { rank: 2, total: 3 } },
    });
    expect((await server.request('GET /mine', { dev: 'p' }, ben)).body.ranks).toEqual({});

    now += 7 * DAY;
    expect([await shown(ann), await shown(ann, { week: 'prev' })]).toEqual([[], list]);
  });

  test('has the fastest first where time is the score, and one list for each input class', async () => {
    const [ann, ben] = [await join('다정'), await join('라온')];
    const slide = { game: 'slide', lv: 'easy' };
    await play(ann, { ...slide, score: 42_000 });
    await play(ben, { ...slide, score: 9500 });
    await play(ann, { ...slide, score: 8000, dev: 'p' });
    expect(await shown(ann, slide)).toEqual([
      [1, '라온', 9500],
      [2, '다정', 42_000],
    ]);
    expect(await shown(ann, { ...slide, dev: 'p' })).toEqual([[1, '다정', 8000]]);
  });

  test('ranks versus games by the confidence of the win rate, from the third game on', async () => {
    const hockey = { game: 'airhockey', score: undefined };
    const versus = (login: Login, outcome: string) => play(login, { ...hockey, outcome });
    const [few, many] = [await join('마루'), await join('바다')];
    await versus(few, 'win');
    expect((await versus(few, 'win')).body).toMatchObject({ n: 2, min: 3, after: { rank: null, total: 0 } });
    expect(await board(few, hockey)).toMatchObject({ top: [], me: null, progress: { n: 2 }, min: 3 });
    expect((await versus(few, 'win')).body.after).toEqual({ rank: 1, total: 1 });
    for (let i = 0; i < 12; i++) await versus(many, i < 10 ? 'win' : i === 10 ? 'draw' : 'loss');
    const { top, paid } = await board(few, { game: 'airhockey' });
    expect(paid).toBe(false);
    expect(top).toMatchObject([
      { nick: '바다', rank: 1, v: 10.5 / 12, w: 10, d: 1, l: 1, n: 12 },
      { nick: '마루', rank: 2, v: 1, n: 3 },
    ]);
    expect((await board(few, { game: 'chess' })).paid).toBe(true);
    expect((await board(few, { game: 'airhockey', lv: 'online' })).paid).toBe(true);
  });
});

test('an account’s first first place brings the trophy, and others can see its garden', async () => {
  const login = await join();
  expect((await play(login)).body.trophy).toBe(true);
  expect((await play(login, { game: 'racing' })).body.trophy).toBe(false);
  const { user } = (await server.request('GET /me', {}, login)).body;
  const { body } = await server.request('GET /user', { id: user.id });
  expect(body).toMatchObject({ hidden: false, garden: { n: 6 }, cos: { avatar: 'av_default' }, fac: [] });
  expect((await server.request('GET /user', { id: 'unobody' })).status).toBe(404);
});
