/*
 * Brings bots together on a real server through the quick-match queue and through rooms, then ends
 * their matches by resigning, leaving or losing sockets, and checks the messages and the balances.
 * Each test has its own server and a fake clock, which `advance` moves so that minutes of waiting
 * take no time. Sockets still work in real time, so a test awaits a reply, a `pong` or `settle`
 * before it relies on the server having handled a message. A new account begins with 500 points,
 * from which the expected balances are worked out.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import type { ClientMessage } from '../../../src/net/wire.ts';
import { type Bot, connectBot, signUp } from '../../testing/bot.ts';
import { bearer, serve } from '../../testing/server.ts';
import { dropAll, matchedBots } from '../../testing/sockets.ts';

let server: Awaited<ReturnType<typeof serve>>;
beforeEach(async () => {
  server = await serve(); // an empty queue for each test
  // Only these three are faked. `Date` stays real, and so do the other timer functions, which lets
  // socket traffic flow while the clock stands still.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'performance'] });
});
// The real clock returns before the stop; otherwise a timeout set during the shutdown would never
// fire.
afterEach(async () => {
  vi.useRealTimers();
  await server.stop();
});
/**
 * Runs the callbacks that are due at once, but does not wait for the messages that they send:
 * those must be awaited afterwards.
 */
const advance = (seconds: number) => vi.advanceTimersByTime(seconds * 1000);

const terms = { game: 'tictactoe', stake: 0, opt: {} };
const guest = () => connectBot(server.url);
/**
 * Never reset, so that two members on one server cannot get the same nickname.
 */
let people = 0;
const newMember = () => signUp(server.url, `선수${++people}`);
const ledger = async (tok?: string) => (await server.request('GET /ledger', {}, bearer(tok))).body;

/**
 * Opens a tictactoe room without stake or password unless `change` says otherwise. The returned
 * message holds the `code` for joining and the `key` with which the host can reclaim the room.
 */
async function makeRoom(host: Bot, change: Partial<Extract<ClientMessage, { t: 'room' }>> = {}) {
  host.send({ t: 'room', ...terms, pw: null, ...change });
  return host.waitFor('code');
}
const refusal = async (who: Bot, message: ClientMessage) => {
  who.send(message);
  return (await who.waitFor('err')).m;
};

test('the quick-match queue pairs players who ask for the same terms', async () => {
  const [five, same, other] = await Promise.all([guest(), guest(), guest()]);
  five.send({ t: 'queue', ...terms, game: 'chess' });
  // Only one bot is queued so far: the number counts the connected players, not those who wait.
  expect(await five.next()).toEqual({ t: 'queued', players: 3 });
  other.send({ t: 'queue', ...terms });
  await other.waitFor('queued');
  same.send({ t: 'queue', ...terms, game: 'chess', opt: { size: 9 } }); // not an option of chess
  const start = { t: 'start', game: 'chess', kind: 'turn', opp: { nick: '친구' }, opt: {}, time: 90 };
  // The unknown `size` is dropped before the terms are compared, so both ask for plain chess. The
  // tictactoe player who queued between them is passed over.
  expect([await five.next(), await same.next()]).toMatchObject([start, start]);

  other.send({ t: 'cancel' });
  // The cancel must be handled before the next request. If it had no effect, the two would be
  // paired and `queued` would not come.
  await other.settle();
  five.send({ t: 'queue', ...terms });
  expect(await five.waitFor('queued')).toBeTruthy();
  // Every object inherits a `constructor`, so a plain lookup in the table of games would find one.
  // `canDuel` accepts own keys only.
  expect(await refusal(five, { t: 'queue', ...terms, game: 'constructor' })).toBe('알 수 없는 게임이에요');
});

describe('a line that died unnoticed', () => {
  test('loses no stake to another that died with it, though its page has opened a new one', async () => {
    const people = [{ ...(await newMember()), page: 'one' }, await newMember()];
    const bots = await matchedBots(server.url, { game: 'pong', stake: 100 }, people);
    // The same page connects again while its old socket still seems alive. The running match keeps
    // that old socket, so the new one does not make this player the first to leave.
    const now = await connectBot(server.url, people[0]);
    advance(5);
    await dropAll(server.url, bots);
    // 500 - 100 + 100: the stake is refunded, because both lines went together.
    expect((await ledger(people[0].tok)).bal).toBe(500);
    await now.drop();
  });

  test('is not paired any more once its page has opened another', async () => {
    const [before, other] = [await connectBot(server.url, { page: 'one' }), await guest()];
    before.send({ t: 'queue', ...terms });
    await before.waitFor('queued');
    const now = await connectBot(server.url, { page: 'one' });
    now.send({ t: 'queue', ...terms });
    // If the older socket were still in the queue, this request would be paired with it and bring
    // `start` instead.
    expect(await now.next()).toMatchObject({ t: 'queued' });
    other.send({ t: 'queue', ...terms });
    expect([await now.next(), await other.next()]).toMatchObject([{ t: 'start' }, { t: 'start' }]);
  });

  test.each([
    ['tictactoe', 'the server notices it'],
    ['pong', 'the server notices it'],
    ['tictactoe', 'the opponent gives up'],
  ])('loses no stake in a match of %s that begins on it: void as soon as %s', async (game, how) => {
    const people = [await newMember(), await newMember()];
    const [dead, other] = await Promise.all(people.map((who) => connectBot(server.url, who)));
    dead.send({ t: 'queue', ...terms, game, stake: 100 });
    await dead.waitFor('queued');
    // The match will start for this bot, but nothing confirms that the start arrived, so `hasSeen`
    // stays false for its seat.
    dead.stopReading();
    other.send({ t: 'queue', ...terms, game, stake: 100 });
    await other.waitFor('start');
    // A `leave` would normally make the other player the winner, but `end` replaces any verdict by
    // `UNSEEN` while a seat has not seen the start. A drop gives `UNSEEN` directly, since a queued
    // player has no room key to come back with.
    if (how === 'the opponent gives up') other.send({ t: 'leave' });
    else await dead.drop();
    expect(await other.waitFor('end')).toMatchObject({ r: 'void', pts: { delta: 0, bal: 500 } });
  });
});

describe('a room', () => {
  test('is listed in the lobby until somebody joins', async () => {
    const [host, watcher] = await Promise.all([guest(), guest()]);
    const watch = { t: 'lobby', game: 'tictactoe' } as const;
    watcher.send(watch, watch, watch, { t: 'ping', c: 0 });
    expect(await watcher.waitFor('rooms')).toMatchObject({ game: 'tictactoe', list: [] });
    expect(await watcher.next()).toMatchObject({ t: 'pong' }); // the next list follows 200 ms later
    const { code, key, lock } = await makeRoom(host);
    expect([code, key, lock]).toEqual([expect.stringMatching(/^\d{4}$/), expect.any(String), false]);
    // Moves the clock by the 200 ms after which the next list is due; without this the watcher
    // would wait forever.
    advance(0.2);
    const { list } = await watcher.waitFor('rooms');
    expect(list).toEqual([
      { id: code, lock: false, stake: 0, host: { nick: '친구', cos: expect.anything() }, age: 0, opt: {} },
    ]);

    // An open room also serves the quick-match queue: its host is paired with a player who never
    // saw the code.
    const quick = await guest();
    quick.send({ t: 'queue', ...terms });
    expect([await quick.next(), await host.next()]).toMatchObject([{ t: 'start' }, { t: 'start' }]);
    advance(0.2);
    expect((await watcher.waitFor('rooms')).list).toEqual([]);
    expect(await refusal(watcher, { t: 'join', id: code, pw: null })).toBe('이미 시작했거나 닫힌 방이에요');
  });

  test('pairs with a player already queued for the same terms', async () => {
    const [early, host] = await Promise.all([guest(), guest()]);
    early.send({ t: 'queue', ...terms });
    await early.waitFor('queued');
    // The host still gets a code first, and the start follows at once.
    await makeRoom(host);
    expect([await early.next(), await host.next()]).toMatchObject([{ t: 'start' }, { t: 'start' }]);
  });

  test('with a password blocks an address that keeps guessing', async () => {
    const [host, thief, invited] = await Promise.all([guest(), guest(), guest()]);
    expect(await refusal(host, { t: 'room', ...terms, pw: '12a4' })).toBe('비밀번호는 숫자 4자리예요');
    const { code } = await makeRoom(host, { pw: '1234' });
    thief.send({ t: 'queue', ...terms });
    // The terms equal those of the room, yet the player stays queued: a room with a password is
    // not open to the quick match.
    await thief.waitFor('queued');
    // A missing password counts as a wrong guess too, which makes five.
    for (const pw of ['0000', '0001', null, '0003', '0004']) {
      expect(await refusal(thief, { t: 'join', id: code, pw })).toBe('비밀번호가 일치하지 않아요.');
    }
    const again = await guest();
    const slow = '요청이 너무 많아요. 잠시 뒤에 다시 시도해 주세요.';
    // Even the right password is refused now, and on a new connection, because the guesses are
    // counted by address and the bots share one.
    expect(await refusal(again, { t: 'join', id: code, pw: '1234' })).toBe(slow);
    advance(60);
    invited.send({ t: 'join', id: code, pw: '1234' });
    expect(await invited.next()).toMatchObject({ t: 'start' });
  });

  test('outlives its host’s socket, and holds a joiner until the host is back', async () => {
    const [host, visitor] = await Promise.all([guest(), guest()]);
    const { code, key = '' } = await makeRoom(host);
    host.send({ t: 'away', on: true }, { t: 'ping', c: 0 });
    // The pong proves that the server has handled `away` before the socket goes.
    await host.waitFor('pong');
    await host.drop();
    visitor.send({ t: 'join', id: code, pw: null });
    expect(await visitor.next()).toEqual({ t: 'hold' });
    // Stays below the minute after which a held joiner is released.
    advance(50);

    const back = await guest();
    expect(await refusal(back, { t: 'reclaim', id: code, key: 'guessed' })).toBe('이미 시작했거나 닫힌 방이에요');
    back.send({ t: 'reclaim', id: code, key });
    // The visitor was held, so the match starts as soon as the room has its host again.
    expect([await back.next(), await back.next()]).toMatchObject([{ t: 'code', code, back: true }, { t: 'start' }]);
    expect(await visitor.next()).toMatchObject({ t: 'start' });
  });

  test('goes to a copy of its host’s tab, and the older tab gives up', async () => {
    const [host, copy] = await Promise.all([guest(), guest()]);
    const { code, key = '' } = await makeRoom(host);
    copy.send({ t: 'reclaim', id: code, key });
    expect(await copy.next()).toMatchObject({ t: 'code', back: true });
    // The older socket is still open here. It gets `resume-fail` and no message after that.
    expect([await host.next(), await host.next()]).toEqual([{ t: 'resume-fail' }, null]);
  });

  test.each(['tictactoe', 'pong'])(
    'takes its host into a match of %s that began before the server noticed the lost socket',
    async (game) => {
      const [host, visitor] = await Promise.all([guest(), guest()]);
      const { code, key = '' } = await makeRoom(host, { game });
      visitor.send({ t: 'join', id: code, pw: null });
      const { you } = await visitor.waitFor('start');
      const back = await guest();
      back.send({ t: 'reclaim', id: code, key });
      // The room key leads to the running match through `lateStarts`. `1 - you` is the seat
      // opposite the visitor's.
      expect(await back.next()).toMatchObject({ t: 'start', game, you: 1 - you });
      // Leaving right after the start is a loss all the same: the grace period in `duel` covers
      // only a cancel.
      back.send({ t: 'leave' });
      expect(await visitor.waitFor('end')).toMatchObject({ r: 'win', why: 'left' });

      const late = await guest();
      // The key stays known after the end, but `lateStarts` then answers that the room is closed.
      expect(await refusal(late, { t: 'reclaim', id: code, key })).toBe('이미 시작했거나 닫힌 방이에요');
    },
  );

  test('still takes its host into a match in real time just after the server has noticed the lost socket', async () => {
    const [host, visitor] = await Promise.all([guest(), guest()]);
    const { code, key = '' } = await makeRoom(host, { game: 'pong' });
    visitor.send({ t: 'join', id: code, pw: null });
    await visitor.waitFor('start');
    // The clock does not move between this drop and the reclaim, so the match has not yet been
    // decided against the host.
    await dropAll(server.url, [host]);
    const back = await guest();
    back.send({ t: 'reclaim', id: code, key });
    await back.waitFor('start');
    advance(5);
    back.send({ t: 'leave' });
    // The duration is the 5 s advanced above, counted on the match's own clock.
    expect(await back.waitFor('end')).toMatchObject({ r: 'loss', why: 'left', dur: 5 });
  });

  test('whose host stays away releases each joiner after a minute, and closes after three', async () => {
    const [host, visitor, late] = await Promise.all([guest(), guest(), guest()]);
    const { code } = await makeRoom(host);
    host.send({ t: 'away', on: true }, { t: 'ping', c: 0 });
    await host.waitFor('pong');
    visitor.send({ t: 'join', id: code, pw: null });
    await visitor.waitFor('hold');
    advance(50);
    // Joining again at 50 s begins a new minute, so the visitor is released at 110 s and not at 60
    // s.
    visitor.send({ t: 'cancel' }, { t: 'join', id: code, pw: null });
    await visitor.waitFor('hold');
    advance(59);
    visitor.send({ t: 'ping', c: 0 });
    // At 109 s the pong is the next message, so no release has been sent yet.
    expect(await visitor.next()).toMatchObject({ t: 'pong' });
    advance(1);
    expect(await visitor.next()).toEqual({ t: 'err', m: '방장이 돌아오지 않았어요' });
    // This leads to 170 s, just short of three minutes: the room still takes a joiner, who is then
    // held for a full minute, until 230 s.
    advance(60);
    late.send({ t: 'join', id: code, pw: null });
    await late.waitFor('hold');
    advance(60);
    expect(await late.next()).toEqual({ t: 'err', m: '방장이 돌아오지 않았어요' });
    advance(10);
    expect(await host.next()).toEqual({ t: 'err', m: '오래 기다려서 방을 닫았어요. 다시 만들어 주세요' });
  });
});

test('a trophy won against a person comes with the result, even without a stake', async () => {
  // `afterEach` stops only the server that the variable holds at the end, so the first one must be
  // stopped before it is replaced.
  await server.stop();
  server = await serve({ listedFrom: 1 });
  const [first, second] = await matchedBots(server.url, {}, [await newMember(), await newMember()]);
  first.send({ t: 'resign' });
  expect((await second.waitFor('end')).pts).toEqual({ delta: 0, bal: 500, trophy: true });
  // Without a stake or a trophy the loser's result has no points at all.
  expect((await first.waitFor('end')).pts).toBeUndefined();
});

test('a match between two tabs of one account is not ranked', async () => {
  const member = await newMember();
  const [first, second] = await Promise.all([1, 2].map(() => connectBot(server.url, member)));
  second.send({ t: 'join', id: (await makeRoom(first)).code, pw: null });
  await first.waitFor('start');
  await second.settle();
  first.send({ t: 'resign' });
  expect(await second.waitFor('end')).toMatchObject({ r: 'win' });
  const board = { game: 'tictactoe', lv: 'online', week: 'cur', limit: 3 };
  // The winner is told of a win as usual, but the match adds nothing to the board's progress,
  // which a match between two accounts raises to 1.
  expect((await server.request('GET /board', board, bearer(member.tok))).body.progress).toEqual({ n: 0 });
});

describe('a stake', () => {
  test('goes to the winner', async () => {
    const people = [await newMember(), await newMember()];
    const [first, second] = await matchedBots(server.url, { stake: 100 }, people);
    // Both stakes are taken at the start: 500 - 100.
    expect((await first.waitFor('me')).points).toBe(400);
    second.send({ t: 'resign' });
    expect([await first.waitFor('end'), await second.waitFor('end')]).toMatchObject([
      { r: 'win', why: 'resign', pts: { delta: 100, bal: 600 } },
      { r: 'loss', why: 'resign', pts: { delta: -100, bal: 400 } },
    ]);
    expect((await first.waitFor('me')).points).toBe(600);

    const ledgers = await Promise.all(people.map(({ tok }) => ledger(tok)));
    // The winner's ledger is found by its balance, not by its place in `people`.
    const won = ledgers.find(({ bal }) => bal === 600)?.list.map(({ why, delta }) => [why, delta]);
    // The newest entry comes first. The payout is the whole pot of 200, while `delta` in the
    // result is the net gain: 500 - 100 + 200 = 600.
    expect(won).toEqual([
      ['bet-win', 200],
      ['bet', -100],
      ['welcome', 500],
    ]);
    const board = { game: 'tictactoe', lv: 'online', week: 'cur', limit: 3 };
    expect((await server.request('GET /board', board, bearer(people[0].tok))).body.progress).toEqual({ n: 1 });
  });

  test('comes back after a draw', async () => {
    const [first, second] = await matchedBots(server.url, { stake: 100 }, [await newMember(), await newMember()]);
    first.send({ t: 'draw' });
    await second.waitFor('drawoffer');
    // A `draw` sent in reply to an offer accepts it.
    second.send({ t: 'draw' });
    expect(await first.waitFor('end')).toMatchObject({ r: 'draw', pts: { delta: 0, bal: 500 } });
  });

  // The limit is `TOGETHER_MS`, 3 s. Drops 2 s apart count as one failure and both stakes return;
  // at 4 s the first to drop has lost. Leaving is not a drop: in airhockey, which cannot be
  // rejoined, the player who leaves after 2 s still wins, because the opponent's seat is already
  // empty.
  test.each([
    ['airhockey', 'drops', 2, [500, 500]],
    ['airhockey', 'drops', 4, [400, 600]],
    ['airhockey', 'leaves', 2, [400, 600]],
    ['tictactoe', 'drops', 2, [500, 500]],
    ['tictactoe', 'drops', 4, [400, 600]],
  ])('of 100 P: in %s one drops, the other %s %i s later: %j', async (game, does, seconds, balances) => {
    const people = [await newMember(), await newMember()];
    const [first, second] = await Promise.all(people.map((who) => connectBot(server.url, who)));
    second.send({ t: 'join', id: (await makeRoom(first, { game, stake: 100 })).code, pw: null });
    await second.waitFor('start');
    await dropAll(server.url, [first]);
    advance(seconds);
    if (does === 'leaves') second.send({ t: 'leave' });
    await dropAll(server.url, [second]);
    // Lets every wait for a lost player run out, so that the match is settled before the balances
    // are read.
    advance(60);
    const ledgers = await Promise.all(people.map(({ tok }) => ledger(tok)));
    expect(ledgers.map(({ bal }) => bal)).toEqual(balances);
  });

  test('is paid even when the loser deletes the account', async () => {
    const [stays, goes] = [await newMember(), await newMember()];
    const bots = await matchedBots(server.url, { stake: 100 }, [stays, goes]);
    await server.request('POST /delete', { password: 'secret123' }, bearer(goes.tok));
    // Either bot may be the one who stays, so the test takes whichever is told that its opponent
    // is gone. The win follows when the wait for the deleted player runs out.
    await Promise.any(bots.map((one) => one.waitFor('oppwait')));
    advance(60);
    expect(await Promise.any(bots.map((one) => one.waitFor('end')))).toMatchObject({ pts: { delta: 100, bal: 600 } });
  });

  test('needs the points, and an account', async () => {
    const people = [await newMember(), await newMember()];
    const [winner, loser] = await matchedBots(server.url, { stake: 300 }, people);
    loser.send({ t: 'resign' });
    await winner.waitFor('end');
    const m = '포인트가 모자라요 (300P 필요)';
    // The loser has 500 - 300 = 200 points left and the guest has no account; both get the same
    // answer.
    for (const one of [loser, await guest()]) {
      expect(await refusal(one, { t: 'queue', ...terms, stake: 300 })).toBe(m);
    }
    // A rematch checks the balances again.
    const theirs = '상대의 포인트가 모자라요';
    // Both players are told, each from their own side, whoever asks. The refusal comes before the
    // request is recorded, so the loser's request below is not taken as consent to this one but is
    // checked anew.
    expect([await refusal(winner, { t: 'rematch' }), (await loser.waitFor('err')).m]).toEqual([theirs, m]);
    expect([await refusal(loser, { t: 'rematch' }), (await winner.waitFor('err')).m]).toEqual([m, theirs]);
  });

  test('may be all that a player has', async () => {
    const people = [await newMember(), await newMember()];
    for (const { tok } of people) {
      // Leaves 300 of the 500 points, exactly the stake, so the start takes the balance to 0.
      await server.request('POST /shop/buy', { item: 'c_hcol_black', rid: `b${'a'.repeat(20)}` }, bearer(tok));
    }
    const [first] = await matchedBots(server.url, { stake: 300 }, people);
    expect((await first.waitFor('me')).points).toBe(0);
  });

  test('is possible three times a day against the same player', async () => {
    const pair = [await newMember(), await newMember()];
    // The stake is small enough that the points never run short, which leaves the daily limit as
    // the only reason for a refusal.
    for (let i = 0; i < 3; i++) {
      const [first, second] = await matchedBots(server.url, { stake: 10 }, pair);
      first.send({ t: 'resign' });
      await second.waitFor('end');
    }
    const [host, visitor] = await Promise.all(pair.map((who) => connectBot(server.url, who)));
    const { code } = await makeRoom(host, { stake: 10 });
    expect(await refusal(visitor, { t: 'join', id: code, pw: null })).toMatch(/^같은 상대와는 하루 3판까지/);
    visitor.send({ t: 'queue', ...terms, stake: 10 });
    // The open room has the same terms, but the queue passes over a host with whom the limit is
    // reached.
    expect(await visitor.next()).toMatchObject({ t: 'queued' });
  });
});
