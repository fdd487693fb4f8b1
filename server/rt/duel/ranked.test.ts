/*
 * Plays matches against the server's AI over real sockets and checks seats, points, refusals and
 * limits. Every test gets a fresh server and a newly signed-up account. The group at the end swaps
 * that server for one whose AI searches never finish, which freezes a match on the AI's move and
 * shows what happens to the searches and matches left behind.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import * as threads from '../../jobs/threads.ts';
import { connectBot, type Identity, signUp } from '../../testing/bot.ts';
import { bearer, serve } from '../../testing/server.ts';

let server: Awaited<ReturnType<typeof serve>>;
let who: Identity;
beforeEach(async () => {
  server = await serve({ speed: 10 });
  who = await signUp(server.url, '지우');
});
afterEach(() => server.stop());
const match = { t: 'ai', game: 'tictactoe', lv: 'easy', opt: {} } as const;

test('a match against the AI enters the board of its level', async () => {
  const me = await connectBot(server.url, who);
  me.send(match);
  expect(await me.waitFor('start')).toMatchObject({ you: 0, ai: 'easy', opp: { nick: 'AI' }, stake: 0, time: 30 });
  const end = await me.play();
  // One counted match adds 1 to `progress` and to the points, so the account held 500 before it.
  expect(end).toMatchObject({ pts: { delta: 1, bal: 501, rank: { n: 1, min: 10, before: {}, after: {} } } });
  expect((await me.waitFor('me')).points).toBe(501);
  const board = { game: 'tictactoe', lv: 'easy', week: 'cur', limit: 3 };
  expect((await server.request('GET /board', board, bearer(who.tok))).body.progress).toEqual({ n: 1 });
});

test('the AI opens when the player asks for it', async () => {
  const me = await connectBot(server.url, who);
  me.send({ ...match, game: 'chess', opt: { first: 'ai' } });
  // The AI takes seat 0 and moves first. `first` only arranges the seats, so it is missing from
  // the `opt` of the match.
  expect(await me.waitFor('start')).toMatchObject({ you: 1, turn: 0, opt: {} });
  expect(await me.next()).toMatchObject({ t: 'mv', seat: 0, turn: 1, n: 1 });
});

test.each([
  [0, false],
  [1, undefined],
])('giving up after %i moves counts: %s', async (moves, counted) => {
  const me = await connectBot(server.url, who);
  me.send(match);
  expect(await me.play(moves)).toBeNull();
  me.send({ t: 'resign' });
  const end = await me.waitFor('end');
  // With no move made, the result carries `counted: false` and no `pts`. After one move `counted`
  // is left out and `pts` is there, so the third value must be true exactly when the second is
  // false.
  expect([end.r, end.counted, end.pts === undefined]).toEqual(['loss', counted, counted === false]);
});

test('is for members, and for games that have an AI', async () => {
  const [me, guest] = await Promise.all([connectBot(server.url, who), connectBot(server.url)]);
  guest.send(match);
  expect((await guest.waitFor('err')).m).toBe('랭킹 AI 대결은 로그인한 계정에서 할 수 있어요');
  // An unknown game, a game without an AI and a level that the game lacks are all refused with
  // this same text.
  me.send({ ...match, game: 'yut' });
  expect((await me.waitFor('err')).m).toBe('알 수 없는 게임이에요');
});

test('the player opens in a game that offers no choice of who does', async () => {
  const me = await connectBot(server.url, who);
  // Only options on the game's own sheet are read, so both of these are dropped and the player
  // keeps seat 0.
  me.send({ ...match, opt: { first: 'ai', size: 9 } });
  const { you, opt } = await me.waitFor('start');
  expect([you, opt]).toEqual([0, {}]);
});

describe('with an AI that never gets a thread', () => {
  const chess = { ...match, game: 'chess', opt: { first: 'ai' } } as const;
  const searches: (AbortSignal | undefined)[] = [];
  beforeEach(async () => {
    searches.length = 0;
    // The outer hook has already started a server. It must stop here, because `server` is about to
    // be overwritten and `afterEach` stops only the latest one.
    await server.stop();
    // The mock replaces a single call, so it has to be in place before `serve` runs. Its `run`
    // notes the signal of each search and returns a promise that never settles.
    vi.spyOn(threads, 'threadPool').mockReturnValueOnce({
      run: (_job, _input, signal) => new Promise(() => searches.push(signal)),
    });
    server = await serve();
    who = await signUp(server.url, '지우');
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'performance'] });
  });
  afterEach(() => void vi.useRealTimers());

  test('only the running match keeps its search in the queue', async () => {
    const me = await connectBot(server.url, who);
    // Each request quits the match before it, which aborts that match's search. The pong shows
    // that all eight were handled, leaving seven aborted signals and a live one.
    me.send(...Array(8).fill(chess), { t: 'ping', c: 0 });
    await me.waitFor('pong');
    expect(searches.map((signal) => signal?.aborted)).toEqual([...Array(7).fill(true), false]);
  });

  test('an account cannot pile up matches by dropping their sockets', async () => {
    const replies: string[] = [];
    // A dropped match keeps running and still counts for its account, so five of them reach the
    // limit and the sixth request is refused.
    for (let i = 0; i < 6; i++) {
      const me = await connectBot(server.url, who);
      me.send(chess);
      replies.push((await me.waitFor('start', 'err')).t);
      await me.drop();
    }
    expect(replies).toEqual([...Array(5).fill('start'), 'err']);
  });

  test('the match is void when the AI runs out of time', async () => {
    const me = await connectBot(server.url, who);
    me.send(chess);
    await me.waitFor('start');
    // The AI has the opening move, so it is the AI's time that runs out here. The player gets
    // neither a win nor points for it.
    vi.advanceTimersByTime(92_000);
    const { r, pts } = await me.waitFor('end');
    expect([r, pts]).toEqual(['void', undefined]);
  });
});
