import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import type { ClientMessage } from '../../../src/net/wire.ts';
import { type Friend, friend, member } from '../../testing/bot.ts';
import { bearer, serve } from '../../testing/server.ts';
import { matched } from '../../testing/sockets.ts';

let server: Awaited<ReturnType<typeof serve>>;
beforeEach(async () => {
  server = await serve(); // nobody waits who is left over from another test
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'performance'] });
});
afterEach(async () => {
  vi.useRealTimers();
  await server.stop();
});
const pass = (seconds: number) => vi.advanceTimersByTime(seconds * 1000);

const terms = { game: 'tictactoe', stake: 0, opt: {} };
const guest = () => friend(server.url);
let people = 0;
const newMember = () => member(server.url, `선수${++people}`);
const ledger = async (tok?: string) => (await server.ask('GET /ledger', {}, bearer(tok))).body;

async function makeRoom(host: Friend, change: Partial<Extract<ClientMessage, { t: 'room' }>> = {}) {
  host.say({ t: 'room', ...terms, pw: null, ...change });
  return host.hear('code');
}
const refusal = async (who: Friend, message: ClientMessage) => {
  who.say(message);
  return (await who.hear('err')).m;
};

test('quick matching brings those together who want the same', async () => {
  const [five, same, other] = await Promise.all([guest(), guest(), guest()]);
  five.say({ t: 'queue', ...terms, game: 'chess', opt: { a: 1, b: 'x' } });
  expect(await five.next()).toEqual({ t: 'queued', players: 3 });
  other.say({ t: 'queue', ...terms, game: 'chess' });
  await other.hear('queued');
  same.say({ t: 'queue', ...terms, game: 'chess', opt: { b: 'x', a: 1 } });
  const start = { t: 'start', game: 'chess', kind: 'turn', opp: { nick: '친구' }, opt: { a: 1, b: 'x' }, time: 90 };
  expect([await five.next(), await same.next()]).toMatchObject([start, start]);

  other.say({ t: 'cancel' });
  five.say({ t: 'queue', ...terms, game: 'chess' });
  expect(await five.hear('queued')).toBeTruthy();
  expect(await refusal(five, { t: 'queue', ...terms, game: 'constructor' })).toBe('알 수 없는 게임이에요');
});

describe('a room', () => {
  test('is seen by those who look, until somebody comes in', async () => {
    const [host, watcher] = await Promise.all([guest(), guest()]);
    watcher.say({ t: 'lobby', game: 'tictactoe' });
    expect(await watcher.hear('rooms')).toMatchObject({ game: 'tictactoe', list: [] });
    const { code, key, lock } = await makeRoom(host);
    expect([code, key, lock]).toEqual([expect.stringMatching(/^\d{4}$/), expect.any(String), false]);
    const { list } = await watcher.hear('rooms');
    expect(list).toEqual([
      { id: code, lock: false, stake: 0, host: { nick: '친구', cos: expect.anything() }, age: 0, opt: {} },
    ]);

    const quick = await guest();
    quick.say({ t: 'queue', ...terms });
    expect([await quick.next(), await host.next()]).toMatchObject([{ t: 'start' }, { t: 'start' }]);
    expect((await watcher.hear('rooms')).list).toEqual([]);
    expect(await refusal(watcher, { t: 'join', id: code, pw: null })).toBe('이미 시작했거나 닫힌 방이에요');
  });

  test('takes whoever waits for the same already', async () => {
    const [early, host] = await Promise.all([guest(), guest()]);
    early.say({ t: 'queue', ...terms });
    await early.hear('queued');
    await makeRoom(host);
    expect([await early.next(), await host.next()]).toMatchObject([{ t: 'start' }, { t: 'start' }]);
  });

  test('with a password opens to nobody who has to guess it', async () => {
    const [host, thief, friendly] = await Promise.all([guest(), guest(), guest()]);
    expect(await refusal(host, { t: 'room', ...terms, pw: '12a4' })).toBe('비밀번호는 숫자 4자리예요');
    const { code } = await makeRoom(host, { pw: '1234' });
    thief.say({ t: 'queue', ...terms });
    await thief.hear('queued');
    for (const pw of ['0000', '0001', null, '0003', '0004']) {
      expect(await refusal(thief, { t: 'join', id: code, pw })).toBe('비밀번호가 일치하지 않아요.');
    }
    const again = await guest();
    const slow = '요청이 너무 많아요. 잠시 뒤에 다시 시도해 주세요.';
    expect(await refusal(again, { t: 'join', id: code, pw: '1234' })).toBe(slow);
    pass(60);
    friendly.say({ t: 'join', id: code, pw: '1234' });
    expect(await friendly.next()).toMatchObject({ t: 'start' });
  });

  test('waits for its host while he sends the invitation, and so does who comes', async () => {
    const [host, visitor] = await Promise.all([guest(), guest()]);
    const { code, key = '' } = await makeRoom(host);
    host.say({ t: 'away', on: true }, { t: 'ping', c: 0 });
    await host.hear('pong');
    await host.drop();
    visitor.say({ t: 'join', id: code, pw: null });
    expect(await visitor.next()).toEqual({ t: 'hold' });
    pass(50);

    const back = await guest();
    expect(await refusal(back, { t: 'reclaim', id: code, key: 'guessed' })).toBe('이미 시작했거나 닫힌 방이에요');
    back.say({ t: 'reclaim', id: code, key });
    expect([await back.next(), await back.next()]).toMatchObject([{ t: 'code', code, back: true }, { t: 'start' }]);
    expect(await visitor.next()).toMatchObject({ t: 'start' });
  });

  test('that its host forgot is closed, and nobody waits for him longer than a minute', async () => {
    const [host, visitor] = await Promise.all([guest(), guest()]);
    const { code } = await makeRoom(host);
    host.say({ t: 'away', on: true }, { t: 'ping', c: 0 });
    await host.hear('pong');
    visitor.say({ t: 'join', id: code, pw: null });
    await visitor.hear('hold');
    pass(60);
    expect(await visitor.next()).toEqual({ t: 'err', m: '방장이 돌아오지 않았어요' });
    pass(120);
    expect(await host.next()).toEqual({ t: 'err', m: '오래 기다려서 방을 닫았어요. 다시 만들어 주세요' });
  });
});

describe('a stake', () => {
  test('goes to the winner', async () => {
    const people = [await newMember(), await newMember()];
    const [first, second] = await matched(server.url, { stake: 100 }, people);
    expect((await first.hear('me')).points).toBe(400);
    second.say({ t: 'resign' });
    expect([await first.hear('end'), await second.hear('end')]).toMatchObject([
      { r: 'win', why: 'resign', pts: { delta: 100, bal: 600 } },
      { r: 'loss', why: 'resign', pts: { delta: -100, bal: 400 } },
    ]);
    expect((await first.hear('me')).points).toBe(600);

    const books = await Promise.all(people.map(({ tok }) => ledger(tok)));
    const won = books.find(({ bal }) => bal === 600)?.list.map(({ why, delta }) => [why, delta]);
    expect(won).toEqual([
      ['bet-win', 200],
      ['bet', -100],
      ['welcome', 500],
    ]);
    const board = { game: 'tictactoe', lv: 'online', week: 'cur', limit: 3 };
    expect((await server.ask('GET /board', board, bearer(people[0].tok))).body.progress).toEqual({ n: 1 });
  });

  test('comes back after a draw', async () => {
    const [first, second] = await matched(server.url, { stake: 100 }, [await newMember(), await newMember()]);
    first.say({ t: 'draw' });
    await second.hear('drawoffer');
    second.say({ t: 'draw' });
    expect(await first.hear('end')).toMatchObject({ r: 'draw', pts: { delta: 0, bal: 500 } });
  });

  test('is won also when the loser deletes his account', async () => {
    const [stays, goes] = [await newMember(), await newMember()];
    const friends = await matched(server.url, { stake: 100 }, [stays, goes]);
    await server.ask('POST /delete', { password: 'secret123' }, bearer(goes.tok));
    await Promise.any(friends.map((one) => one.hear('oppwait')));
    pass(60);
    expect(await Promise.any(friends.map((one) => one.hear('end')))).toMatchObject({ pts: { delta: 100, bal: 600 } });
  });

  test('needs the points, and an account', async () => {
    const people = [await newMember(), await newMember()];
    const [winner, loser] = await matched(server.url, { stake: 300 }, people);
    loser.say({ t: 'resign' });
    await winner.hear('end');
    const m = '포인트가 모자라요 (300P 필요)';
    for (const one of [loser, await guest()]) {
      expect(await refusal(one, { t: 'queue', ...terms, stake: 300 })).toBe(m);
    }
    // Nor can a rematch be played for what is no longer there.
    winner.say({ t: 'rematch' });
    await loser.hear('rematch');
    expect(await refusal(loser, { t: 'rematch' })).toBe(m);
  });

  test('is possible three times a day against the same player', async () => {
    const pair = [await newMember(), await newMember()];
    for (let i = 0; i < 3; i++) {
      const [first, second] = await matched(server.url, { stake: 10 }, pair);
      first.say({ t: 'resign' });
      await second.hear('end');
    }
    const [host, visitor] = await Promise.all(pair.map((who) => friend(server.url, who)));
    const { code } = await makeRoom(host, { stake: 10 });
    expect(await refusal(visitor, { t: 'join', id: code, pw: null })).toMatch(/^같은 상대와는 하루 3판까지/);
    visitor.say({ t: 'queue', ...terms, stake: 10 });
    expect(await visitor.next()).toMatchObject({ t: 'queued' });
  });
});
