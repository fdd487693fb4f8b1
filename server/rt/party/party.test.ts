import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import type { ClientMessage } from '../../../src/net/wire.ts';
import { type Friend, friend } from '../../testing/bot.ts';
import { serve } from '../../testing/server.ts';

let server: Awaited<ReturnType<typeof serve>>;
beforeEach(async () => {
  server = await serve();
});
/** For rounds in which the computer has to act often. */
async function hurry(): Promise<void> {
  await server.stop();
  server = await serve({ speed: 300 });
}
afterEach(async () => {
  vi.useRealTimers();
  await server.stop();
});

/** So many people in one new room, the host first. All have heard of all. */
async function room(n: number, max = 4, pw: string | null = null): Promise<Friend[]> {
  const people = await Promise.all(
    ['가나', '다라', '마바', '사아'].slice(0, n).map((nick) => friend(server.url, { nick })),
  );
  people[0].say({ t: 'pmake', game: 'yut', max, pw });
  const { code } = await people[0].hear('pstate');
  for (const [i, one] of people.slice(1).entries()) {
    one.say({ t: 'pjoin', code, pw });
    for (const other of people.slice(0, i + 2)) await other.hear('pstate');
  }
  return people;
}
const answer = async (who: Friend, ...messages: ClientMessage[]) => {
  who.say(...messages);
  return who.hear('pstate');
};

describe('in the room', () => {
  test('people come and go, and the next one is the host', async () => {
    const watcher = await friend(server.url);
    watcher.say({ t: 'lobby', game: 'yut' });
    await watcher.hear('rooms');
    const [host, second] = await room(2, 3);
    await watcher.hear('rooms');
    const { parties = [] } = await watcher.hear('rooms');
    expect(parties).toMatchObject([{ lock: false, host: { nick: '가나' }, n: 1, max: 3 }]);

    const third = await friend(server.url);
    expect(await answer(third, { t: 'pquick', game: 'yut' })).toMatchObject({ code: parties[0].id, you: 2, host: 0 });
    watcher.say({ t: 'pjoin', code: parties[0].id, pw: null });
    expect((await watcher.hear('err')).m).toBe('방이 꽉 찼어요');

    host.say({ t: 'pleave' });
    await second.hear('pstate');
    expect(await second.hear('pstate')).toMatchObject({
      you: 0,
      host: 0,
      members: [{ nick: '다라' }, { nick: '친구' }],
    });
  });

  test('the host decides how to play, and what can’t be changes nothing', async () => {
    const [host, second, third] = await room(3);
    const solo = { team: false, fill: true };
    expect(await answer(second, { t: 'popt', team: true, fill: true })).toMatchObject({ opt: solo });
    expect(await answer(host, { t: 'popt', team: true, fill: false })).toMatchObject({
      opt: { team: true, fill: false },
    });
    expect((await third.hear('pstate')).members.map(({ side }) => side)).toEqual([0, 1, 0]);
    expect((await answer(second, { t: 'pteam', side: 0 })).members[1].side).toBe(1); // two are there already
    expect((await answer(host, { t: 'psides', sides: [1, 1, 1] })).members[0].side).toBe(0);
    expect((await answer(host, { t: 'psides', sides: [1, 0, 0] })).members[0].side).toBe(1);
    expect((await answer(second, { t: 'pstart' })).you).toBe(1);

    host.say({ t: 'pstart' });
    const { players, st, you } = await third.hear('pstart');
    expect(players.map(({ nick, bot = false }) => (bot ? 'AI' : nick))).toEqual(['다라', '가나', '마바', 'AI']);
    expect([st, you]).toMatchObject([{ tm: [0, 1, 0, 1] }, 2]);
  });
});

describe('a round', () => {
  test('is played to its end with the computer on the free seats, and then the next one', async () => {
    await hurry();
    const people = await room(2);
    people[0].say({ t: 'pstart' });
    const starts = await Promise.all(people.map((one) => one.hear('pstart')));
    expect(starts.map(({ players }) => players.map(({ ai }) => ai))).toEqual(Array(2).fill([false, false, true, true]));
    const ends = await Promise.all(people.map((one) => one.play()));
    expect(ends[0]).toMatchObject({ t: 'pend', st: { over: { why: 'home' } }, winner: expect.any(Number) });
    expect(ends[1]).toEqual(ends[0]);

    const [, { you }] = await Promise.all(people.map((one) => one.hear('pstate')));
    expect(you).toBe(1);
    people[0].say({ t: 'pstart' });
    expect((await people[1].hear('pstart')).rk).not.toBe(starts[1].rk);
  });

  test('puts right whoever acts out of turn or in a way that is none', async () => {
    const [host, second] = await room(2, 2);
    host.say({ t: 'pstart' });
    await Promise.all([host, second].map((one) => one.hear('pstart')));
    const sync = { t: 'psync', n: 0, st: { turn: 0, bonus: 1 } };
    second.say({ t: 'pact', a: 'throw', n: 0 });
    expect(await second.next()).toMatchObject(sync);
    for (const lie of [{ a: 'throw', n: 1 }, { a: 'move', ri: 0, from: -1, n: 0 }, { n: 0 }, { a: 'throw' }]) {
      host.say({ t: 'pact', ...lie } as ClientMessage);
      expect(await host.next()).toMatchObject(sync);
    }
    host.say({ t: 'pact', a: 'throw', n: 0 });
    const event = { t: 'pev', seat: 0, a: 'throw', r: expect.any(Number), n: 1, st: { last: { a: 'throw' } } };
    expect([await host.next(), await second.next()]).toMatchObject([event, event]);
  });

  test('goes on without who dropped, and he finds his seat again', async () => {
    const [host, second] = await room(2, 2);
    host.say({ t: 'pstart' });
    await second.hear('pstart');
    await second.drop();
    expect((await host.hear('pplayers')).players[1]).toMatchObject({ gone: true, ai: false });
    const back = await second.back();
    const { players, n } = await back.hear('presume');
    expect([players[1].gone, n]).toEqual([false, expect.any(Number)]);
    const [end] = await Promise.all([host.play(), back.play()]);
    expect(end).toMatchObject({ t: 'pend', st: { over: {} } });

    // Also into the room, for the next round.
    await back.hear('pstate');
    host.say({ t: 'pstart' });
    await back.hear('pstart');
  });

  test('tells who comes too late how it ended, and lets him into the room', async () => {
    await hurry();
    const [host, second] = await room(2, 2);
    host.say({ t: 'pstart' });
    await second.hear('pstart');
    await second.drop();
    await host.play();
    const late = await second.back();
    expect([await late.next(), await late.next()]).toMatchObject([{ t: 'pend' }, { t: 'pstate', you: 1 }]);
  });

  test('does not wait for who has fallen asleep', async () => {
    const [host, second] = await room(2, 2);
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'performance'] });
    host.say({ t: 'pstart' });
    await second.hear('pstart');
    vi.advanceTimersByTime(20_000);
    host.say({ t: 'pact', n: 7 }); // wins no time
    await host.hear('psync');
    vi.advanceTimersByTime(10_000);
    expect((await second.hear('pplayers')).players[0]).toMatchObject({ afk: true, ai: false });
    expect(await second.next()).toMatchObject({ t: 'pev', seat: 0, a: 'throw' });
    host.say({ t: 'pact', a: 'throw', n: 0 });
    expect((await second.hear('pplayers')).players[0]).toMatchObject({ afk: false });
  });

  test('that nobody is left in is over for good', async () => {
    const [host, second] = await room(2, 2);
    host.say({ t: 'pstart' });
    await second.hear('pstart');
    second.say({ t: 'pleave' });
    await host.hear('pplayers');
    host.say({ t: 'pleave' }, { t: 'ping', c: 0 });
    await host.hear('pong');
    expect(await (await host.back()).next()).toEqual({ t: 'resume-fail' });
  });
});
