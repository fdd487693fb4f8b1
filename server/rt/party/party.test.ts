/*
 * Plays party rooms and rounds by turns through a fresh server for each test, with bots that talk
 * to it over sockets. `room` and `stateAfter` do the usual steps, and most checks read the
 * messages that the server sends back. A bot's messages queue up and are read in order, so a test
 * has to read the states it does not care about before it asks for the next one. Tests about time
 * limits fake the clock only after the bots they start with are connected.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import type { ClientMessage, PartyRoom } from '../../../src/net/wire.ts';
import { type Bot, connectBot } from '../../testing/bot.ts';
import { serve } from '../../testing/server.ts';
import { dropAll } from '../../testing/sockets.ts';

let server: Awaited<ReturnType<typeof serve>>;
beforeEach(async () => {
  server = await serve();
});
/** For rounds with many AI actions. */
async function useFastServer(): Promise<void> {
  // `server` holds a single server and `afterEach` stops just that one, so the first must be
  // stopped before it is replaced.
  await server.stop();
  server = await serve({ speed: 300 });
}
afterEach(async () => {
  // A faked clock would otherwise carry over into the next test.
  vi.useRealTimers();
  await server.stop();
});

/** Returns `n` bots in a new room, the host first, with their `pstate` messages read. */
async function room(n: number, max = 4, pw: string | null = null): Promise<Bot[]> {
  // There are four names, so `n` can be 4 at most. The bots connect in parallel, but they enter
  // one by one below, which fixes their order in the room.
  const people = await Promise.all(
    ['가나', '다라', '마바', '사아'].slice(0, n).map((nick) => connectBot(server.url, { nick })),
  );
  people[0].send({ t: 'pmake', game: 'yut', max, pw });
  const { code } = await people[0].waitFor('pstate');
  // `i` starts at 0 with the first guest, so `i + 2` covers everybody inside after this join: two
  // bots for the first guest, three for the second. Reading the state on all of them leaves none
  // unread that a later `stateAfter` could take for its answer.
  for (const [i, one] of people.slice(1).entries()) {
    one.send({ t: 'pjoin', code, pw });
    for (const other of people.slice(0, i + 2)) await other.waitFor('pstate');
  }
  return people;
}
/**
 * Returns the first unread state, whatever caused it. The caller must have read the earlier ones.
 */
const stateAfter = async (who: Bot, ...messages: ClientMessage[]) => {
  who.send(...messages);
  return who.waitFor('pstate');
};

describe('in the room', () => {
  test('members join and leave, and the next one becomes the host', async () => {
    const [host, second] = await room(2, 3);
    const watcher = await connectBot(server.url);
    watcher.send({ t: 'lobby', game: 'yut' });
    const { parties = [] } = await watcher.waitFor('rooms');
    expect(parties).toMatchObject([{ lock: false, host: { nick: '가나' }, n: 2, max: 3 }]);

    // This bot sends no nickname and shows up below under the default one. It fills the last of
    // the three places.
    const third = await connectBot(server.url);
    expect(await stateAfter(third, { t: 'pquick', game: 'yut' })).toMatchObject({
      code: parties[0].id,
      you: 2,
      host: 0,
    });
    watcher.send({ t: 'pjoin', code: parties[0].id, pw: null });
    expect((await watcher.waitFor('err')).m).toBe('방이 꽉 찼어요');

    host.send({ t: 'pleave' });
    // This state comes from the third player's arrival. The next one comes from the host's
    // leaving, and in it everybody has moved up by one.
    await second.waitFor('pstate');
    expect(await second.waitFor('pstate')).toMatchObject({
      you: 0,
      host: 0,
      members: [{ nick: '다라' }, { nick: '친구' }],
    });
  });

  test('a quick entry prefers a room of the wanted size, and makes one if there is none', async () => {
    await room(1, 4);
    await room(1, 2);
    const enter = async (game: string, max: number) =>
      stateAfter(await connectBot(server.url), { t: 'pquick', game, max });
    // The room for 4 is older, yet the one for 2 wins because its size matches. This entry also
    // fills it.
    expect(await enter('yut', 2)).toMatchObject({ max: 2, you: 1 });
    // No open room has 3 places, so the room for 4 takes the player, next to its host.
    expect(await enter('yut', 3)).toMatchObject({ max: 4, you: 1 });
    // Nobody has a room for this game, so one is made, and the player is its first member.
    expect(await enter('dots', 3)).toMatchObject({ max: 3, you: 0 });
  });

  test('only the host sets the options, and a refused change leaves the room as it is', async () => {
    const [host, second, third] = await room(3);
    const solo = { team: false, fill: true };
    // The second player is not the host. The refusal is answered with the unchanged options.
    expect(await stateAfter(second, { t: 'popt', team: true, fill: true })).toMatchObject({ opt: solo });
    expect(await stateAfter(host, { t: 'popt', team: true, fill: false })).toMatchObject({
      opt: { team: true, fill: false },
    });
    // With teams on, the sides alternate in the order of the members.
    expect((await third.waitFor('pstate')).members.map(({ side }) => side)).toEqual([0, 1, 0]);
    expect((await stateAfter(second, { t: 'pteam', side: 0 })).members[1].side).toBe(1); // side 0 is full
    // Two fit on a side of a room for 4, so three on side 1 are refused and the host stays on side
    // 0.
    expect((await stateAfter(host, { t: 'psides', sides: [1, 1, 1] })).members[0].side).toBe(0);
    expect((await stateAfter(host, { t: 'psides', sides: [1, 0, 0] })).members[0].side).toBe(1);
    // The second player may not start the round either, and gets the state instead of a `pstart`.
    expect((await stateAfter(second, { t: 'pstart' })).you).toBe(1);

    host.send({ t: 'pstart' });
    const { players, st, you } = await third.waitFor('pstart');
    // The seats alternate between the sides. After `[1, 0, 0]` the second and third members hold
    // seats 0 and 2, the host has seat 1, and the AI gets the seat left over on side 1.
    expect(players.map(({ nick, bot = false }) => (bot ? 'AI' : nick))).toEqual(['다라', '가나', '마바', 'AI']);
    expect([st, you]).toMatchObject([{ tm: [0, 1, 0, 1] }, 2]);
  });
});

test('guests are told apart by a number, in the room, the chat and the round', async () => {
  const [host, second, third] = await Promise.all([1, 2, 3].map(() => connectBot(server.url, { nick: '게스트' })));
  const { code } = await stateAfter(host, { t: 'pmake', game: 'yut', max: 2, pw: null });
  await stateAfter(second, { t: 'pjoin', code, pw: null });
  second.send({ t: 'chat', q: 0 });
  expect(await host.waitFor('chat')).toMatchObject({ nick: '게스트 2' });
  host.send({ t: 'pleave' });
  // Reads the state caused by the host's leaving, so that only the third guest's arrival is still
  // to come.
  await second.waitFor('pstate');
  const { members } = await stateAfter(third, { t: 'pjoin', code, pw: null });
  // The second guest keeps number 2 although now first in the room, and the newcomer gets the 1
  // that the host has freed. The numbers do not follow the order of the members.
  expect(members.map(({ nick }) => nick)).toEqual(['게스트 2', '게스트 1']);
  second.send({ t: 'pstart' });
  expect((await third.waitFor('pstart')).players).toMatchObject(members.map(({ nick }) => ({ nick })));
});

test('a guest who comes back to an old round gets another number if a newcomer has the old one', async () => {
  const guests = await Promise.all([1, 2, 3, 4, 5].map(() => connectBot(server.url, { nick: '게스트' })));
  const [host, second, third, fourth, fifth] = guests;
  const { code } = await stateAfter(host, { t: 'pmake', game: 'yut', max: 4, pw: null });
  const enter = { t: 'pjoin', code, pw: null } as const;
  await stateAfter(second, enter);
  host.send({ t: 'pstart' });
  await second.waitFor('pstart');
  // The third guest comes while the round runs, so this one belongs to the room but has no seat in
  // the round.
  await stateAfter(third, enter);
  // Only these functions are faked, so the sockets go on working in real time.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'performance'] });
  await dropAll(server.url, [second]);
  // A dropped member's place is kept for three minutes. After that the second guest is no longer
  // counted in the room, and newcomers can get the number.
  vi.advanceTimersByTime(180_000);
  host.send({ t: 'pleave' });
  // Skips the states in which the round still runs. A `pstart` sent before its end would be
  // refused.
  while ((await third.waitFor('pstate')).playing);
  await stateAfter(fourth, enter);
  third.send({ t: 'pstart' });
  await fourth.waitFor('pstart');
  await stateAfter(fifth, enter);
  // The second guest returns by way of the first round, while a second one is running without
  // them.
  const { members } = await (await second.rejoin()).waitFor('pstate');
  // The third, fourth, fifth and second guests make four members, so four different names mean
  // that no number is used twice.
  expect(new Set(members.map(({ nick }) => nick)).size).toBe(4);
});

test('who comes during a round waits for the next one, even if its players leave', async () => {
  const [host, second] = await room(2, 4);
  // The shuffle serves only to get a state, and with it the code of the room.
  const { code } = await stateAfter(host, { t: 'pshuffle' });
  host.send({ t: 'pstart' });
  await second.waitFor('pstart');
  const [late, later, last] = await Promise.all([1, 2, 3].map(() => connectBot(server.url)));
  const enter = { t: 'pjoin', code, pw: null } as const;
  // The places of a running round count as taken: two players and two who wait fill the room for
  // 4, and the last one is refused.
  expect(await stateAfter(late, enter)).toMatchObject({ you: 2, playing: true });
  expect(await stateAfter(later, enter)).toMatchObject({ you: 3, playing: true });
  last.send(enter);
  expect((await last.waitFor('err')).m).toBe('방이 꽉 찼어요');

  host.send({ t: 'pleave' });
  // The host's leaving moves the waiting player from 3 to 2. The round goes on, as the second
  // player is still in it.
  expect(await later.waitFor('pstate')).toMatchObject({ you: 2, playing: true });
  second.send({ t: 'pleave' });
  // Earlier states, such as the one for the other latecomer's arrival, still say `playing`, so
  // they are read until one does not.
  while ((await late.waitFor('pstate')).playing);
  late.send({ t: 'pstart' });
  // Both players of the first round are gone, so the two who waited are now first and second.
  expect(await later.waitFor('pstart')).toMatchObject({ you: 1 });
});

describe('a member who dropped', () => {
  const stateOf = (who: Bot) => stateAfter(who, { t: 'ppick', v: '' }); // refused, and so answered with the state
  /** Enters again on a new socket, as the member's page does. */
  async function comeBack({ code, key }: PartyRoom): Promise<Bot> {
    // Nothing links this socket to the old one but the `key`, which each member gets with the
    // state of the room.
    const bot = await connectBot(server.url);
    bot.send({ t: 'pjoin', code, pw: null, key });
    return bot;
  }

  test('is the host again, even if a friend came in meanwhile, and left once', async () => {
    const [host] = await room(1);
    const own = await stateOf(host);
    await dropAll(server.url, [host]);
    const friend = await connectBot(server.url);
    friend.send({ t: 'lobby', game: 'yut' });
    // A room whose only member has dropped is not listed, and the quick entry below passes it over
    // too. It can still be entered by its code.
    expect((await friend.waitFor('rooms')).parties).toEqual([]);
    expect((await stateAfter(friend, { t: 'pquick', game: 'yut' })).code).not.toBe(own.code);
    const enter = { t: 'pjoin', code: own.code, pw: null } as const;
    await stateAfter(friend, enter);
    // While the first host is away, the friend is alone in the room and counts as its host, also
    // after leaving and entering again.
    expect(await stateAfter(friend, { t: 'pleave' }, enter)).toMatchObject({ you: 0, host: 0 });

    // `toMatchObject` compares the length of arrays, so `[{}, {}]` demands exactly two members.
    // The first host is back at index 0 and the friend moves to 1.
    expect(await (await comeBack(own)).waitFor('pstate')).toMatchObject({ you: 0, members: [{}, {}] });
    expect(await friend.waitFor('pstate')).toMatchObject({ you: 1, host: 0 });
  });

  // The request of each row carries no `key`, so the `page` sent in the greeting is all that the
  // server can know the player by.
  test.each([
    ['the list', (code: string) => ({ t: 'pjoin', code, pw: null }) as const],
    ['a quick entry', () => ({ t: 'pquick', game: 'yut' }) as const],
  ])('is known by the page, if the player joins anew by %s while the old socket seems alive', async (_, request) => {
    const identity = { nick: '게스트', page: 'p1' };
    const [host, friend, stranger] = await Promise.all([identity, {}, {}].map((who) => connectBot(server.url, who)));
    const own = await stateAfter(host, { t: 'pmake', game: 'yut', max: 2, pw: null });
    await stateAfter(friend, { t: 'pjoin', code: own.code, pw: null });
    // The room for 2 is full, so a stranger's quick entry leads elsewhere. That `back` gets in
    // below is thus not due to a free place.
    expect((await stateAfter(stranger, { t: 'pquick', game: 'yut' })).code).not.toBe(own.code);
    const back = await connectBot(server.url, identity);
    back.send(request(own.code));
    // Waiting for `err` as well makes a refusal show up as a failed comparison instead of a wait
    // for a state that never comes. There are still two members, so the old socket's member was
    // replaced and not doubled.
    expect(await back.waitFor('pstate', 'err')).toMatchObject({ code: own.code, you: 0, members: [{}, {}] });
  });

  test('has three minutes to return, each time', async () => {
    let [member] = await room(1);
    const own = await stateOf(member);
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'performance'] });
    const returnAfter = async (seconds: number) => {
      await dropAll(server.url, [member]);
      vi.advanceTimersByTime(1000 * seconds);
      member = await comeBack(own);
      return member.waitFor('pstate', 'err');
    };
    // Two absences of 100 s make 200 s, more than the limit of 180 s, so this passes only if every
    // return starts the time anew.
    expect([await returnAfter(100), await returnAfter(100)]).toMatchObject([{ you: 0 }, { you: 0 }]);
    // Exactly 180 s is already too long. The room had no other member, so it is closed by then.
    expect(await returnAfter(180)).toEqual({ t: 'err', m: '이미 시작했거나 닫힌 방이에요' });
  });

  test('replaces a socket whose loss has gone unnoticed, also in a round that began meanwhile', async () => {
    const [host, second] = await room(2, 2);
    const own = await stateOf(second);
    // The old socket was never dropped and the room is full, yet the key leads back to the same
    // place.
    expect(await (await comeBack(own)).waitFor('pstate')).toMatchObject({ you: 1, members: [{}, {}] });
    host.send({ t: 'pstart' });
    await host.waitFor('pstart');
    // The same key works again after the start, and now leads to the seat in the round. `n` is 0
    // as nobody has acted yet.
    expect(await (await comeBack(own)).waitFor('pstart')).toMatchObject({ you: 1, n: 0 });
  });

  test('waits in the room if the others have begun a round, until it ends or they leave', async () => {
    const [host, second, third] = await room(3);
    const own = await stateOf(host);
    await dropAll(server.url, [host]);
    // The second player can start the round because the host's part passed on when the host
    // dropped.
    second.send({ t: 'pstart' });
    await second.waitFor('pstart');
    const back = await comeBack(own);
    // The first host has no seat in this round, having dropped before it began, but is a member at
    // the old index.
    expect(await back.waitFor('pstate', 'err')).toMatchObject({ you: 0, playing: true });
    // A round is running, so the start is refused and answered with the state.
    expect(await stateAfter(back, { t: 'pstart' })).toMatchObject({ playing: true });
    second.send({ t: 'pleave' });
    expect(await back.waitFor('pstate')).toMatchObject({ playing: true });
    third.send({ t: 'pleave' });
    // With the last player gone the round ends, and the one who waited is alone in the room.
    expect(await back.waitFor('pstate')).toMatchObject({ playing: false, members: [{}] });
  });

  test('finds no round running if its players have left meanwhile', async () => {
    const [host, second, third] = await room(3);
    const own = await stateOf(host);
    await dropAll(server.url, [host]);
    second.send({ t: 'pstart' });
    await third.waitFor('pstart');
    for (const player of [second, third]) {
      // The server handles the messages of a socket in order, so the `pong` proves that it has
      // dealt with the leaving.
      player.send({ t: 'pleave' }, { t: 'ping', c: 0 });
      await player.waitFor('pong');
    }
    expect(await (await comeBack(own)).waitFor('pstate')).toMatchObject({ playing: false, members: [{}] });
  });

  test('cannot take the place of a player who dropped out of the running round', async () => {
    const [host, second, third] = await room(3, 3);
    const own = await stateOf(host);
    await dropAll(server.url, [host]);
    // The newcomer takes the place that the host has left, so all three seats of the round go to
    // others.
    await stateAfter(await connectBot(server.url), { t: 'pjoin', code: own.code, pw: null });
    second.send({ t: 'pstart' });
    await third.waitFor('pstart');
    await dropAll(server.url, [third]);
    // Only two players are connected, but the third one's seat is held while the round runs, so
    // the room counts as full.
    expect(await (await comeBack(own)).waitFor('pstate', 'err')).toEqual({ t: 'err', m: '방이 꽉 찼어요' });

    const back = await third.rejoin();
    expect(await back.waitFor('pstate')).toMatchObject({ playing: true, members: [{}, {}, {}] });
    // Leaving on purpose gives the place up, unlike a drop, and so the first host gets in at last.
    back.send({ t: 'pleave' }, { t: 'ping', c: 0 });
    await back.waitFor('pong');
    expect(await (await comeBack(own)).waitFor('pstate', 'err')).toMatchObject({ you: 0 });
  });

  test('is remembered, unless twice as many as fit in came before and dropped too', async () => {
    let [bot] = await room(1, 2);
    const states = [await stateOf(bot)];
    await dropAll(server.url, [bot]);
    // The room has 2 places, so four dropped members are remembered. The first bot and three of
    // these fill that up, and the fourth of these, `states[4]`, is one too many.
    for (let i = 0; i < 4; i++) {
      bot = await connectBot(server.url);
      states.push(await stateAfter(bot, { t: 'pjoin', code: states[0].code, pw: null }));
      await dropAll(server.url, [bot]);
    }
    // A member who is remembered gets the old key again. Anybody else comes in as a new member
    // with another key.
    const isKnown = async (state: PartyRoom) => (await (await comeBack(state)).waitFor('pstate')).key === state.key;
    expect([await isKnown(states[0]), await isKnown(states[4])]).toEqual([true, false]);
  });

  test('joins the other team if somebody else has filled up the old one', async () => {
    const [, , third] = await room(3);
    const own = await stateOf(third);
    await dropAll(server.url, [third]);
    await stateAfter(await connectBot(server.url), { t: 'pjoin', code: own.code, pw: null });
    const { members } = await (await comeBack(own)).waitFor('pstate');
    // The newcomer has taken the free place on side 0. The third member returns to index 2, ahead
    // of the newcomer, but has to go to side 1.
    expect(members.map(({ side }) => side)).toEqual([0, 1, 1, 0]);
  });
});

describe('a round', () => {
  test('is played to its end with the AI on the free seats, and another can follow', async () => {
    await useFastServer();
    const people = await room(2);
    people[0].send({ t: 'pstart' });
    const starts = await Promise.all(people.map((one) => one.waitFor('pstart')));
    // Two people in a room for 4 leave seats 2 and 3 to the AI, and both people get the same list.
    expect(starts.map(({ players }) => players.map(({ ai }) => ai))).toEqual(Array(2).fill([false, false, true, true]));
    const ends = await Promise.all(people.map((one) => one.play()));
    expect(ends[0]).toMatchObject({ t: 'pend', st: { over: { why: 'home' } }, winner: expect.any(Number) });
    expect(ends[1]).toEqual(ends[0]);

    // The state that follows the end shows that the players are back in the room, in their old
    // order.
    const [, { you }] = await Promise.all(people.map((one) => one.waitFor('pstate')));
    expect(you).toBe(1);
    people[0].send({ t: 'pstart' });
    // Each round has its own rejoin keys, so a key of the first one cannot lead into the second.
    expect((await people[1].waitFor('pstart')).rk).not.toBe(starts[1].rk);
  });

  test('replies to an illegal or out-of-turn action with the true position', async () => {
    const [host, second] = await room(2, 2);
    host.send({ t: 'pstart' });
    await Promise.all([host, second].map((one) => one.waitFor('pstart')));
    const sync = { t: 'psync', n: 0, st: { turn: 0, bonus: 1 } };
    // It is the turn of seat 0, so the second player's throw is refused.
    second.send({ t: 'pact', a: 'throw', n: 0 });
    expect(await second.next()).toMatchObject(sync);
    // `n` must be the number of actions played so far, which is 0. The four lies are a wrong
    // count, a move before the throw, a message without an action and one without a count.
    for (const lie of [{ a: 'throw', n: 1 }, { a: 'move', ri: 0, from: -1, n: 0 }, { n: 0 }, { a: 'throw' }]) {
      host.send({ t: 'pact', ...lie } as ClientMessage);
      expect(await host.next()).toMatchObject(sync);
    }
    host.send({ t: 'pact', a: 'throw', n: 0 });
    const event = { t: 'pev', seat: 0, a: 'throw', r: expect.any(Number), n: 1, st: { last: { a: 'throw' } } };
    // `next` takes the very next message, so this also shows that the refusals went to nobody but
    // their senders. The accepted throw raises `n` to 1 for both.
    expect([await host.next(), await second.next()]).toMatchObject([event, event]);
  });

  test('goes on without a dropped player, who can take the seat again', async () => {
    const [host, second] = await room(2, 2);
    host.send({ t: 'pstart' });
    await second.waitFor('pstart');
    await second.drop();
    // A dropped player's seat is marked `gone` but is not turned into an AI's, so it can be taken
    // again.
    expect((await host.waitFor('pplayers')).players[1]).toMatchObject({ gone: true, ai: false });
    const back = await second.rejoin();
    // A return to a running round is answered with `presume`, not `pstart`. `n` can be any number,
    // as the round may have gone on meanwhile.
    const { players, n } = await back.waitFor('presume');
    expect([players[1].gone, n]).toEqual([false, expect.any(Number)]);
    const [end] = await Promise.all([host.play(), back.play()]);
    expect(end).toMatchObject({ t: 'pend', st: { over: {} } });

    // The player is back in the room too, for the next round.
    await back.waitFor('pstate');
    host.send({ t: 'pstart' });
    await back.waitFor('pstart');
  });

  test('sends its result to a player who rejoins late, and puts them back in the room', async () => {
    await useFastServer();
    const [host, second] = await room(2, 2);
    host.send({ t: 'pstart' });
    await second.waitFor('pstart');
    await second.drop();
    await host.play();
    const late = await second.rejoin();
    // The order matters here: first the result of the round that was missed, then the state of the
    // room.
    expect([await late.next(), await late.next()]).toMatchObject([{ t: 'pend' }, { t: 'pstate', you: 1 }]);
  });

  test('takes in a player who returns to the last one, as the next began before the loss of the socket was noticed', async () => {
    await useFastServer();
    const [host, second] = await room(2, 2);
    host.send({ t: 'pstart' });
    await Promise.all([host, second].map((one) => one.play()));
    await host.waitFor('pstate');
    host.send({ t: 'pstart' });
    await host.waitFor('pstart');
    // The second player has not read the start of the new round, so this return is to the one that
    // is over.
    const back = await second.rejoin();
    // The old round answers with its result, and only then does the player get into the round that
    // is running.
    expect(await back.next()).toMatchObject({ t: 'pend' });
    expect(await back.waitFor('pstart', 'presume')).toMatchObject({ t: 'pstart', you: 1 });
    const [end] = await Promise.all([host.play(), back.play()]);
    expect(end).toMatchObject({ players: [{ afk: false }, { ai: false, gone: false, afk: false }] });
  });

  test('plays for a seat whose time runs out', async () => {
    const [host, second] = await room(2, 2);
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'performance'] });
    host.send({ t: 'pstart' });
    await second.waitFor('pstart');
    // The limit for a turn is 30 s, so these 20 s and the 10 s below use it up exactly.
    vi.advanceTimersByTime(20_000);
    host.send({ t: 'pact', n: 7 }); // must not restart the timer
    // The answer proves that the server has handled the message before the clock moves on.
    await host.waitFor('psync');
    vi.advanceTimersByTime(10_000);
    expect((await second.waitFor('pplayers')).players[0]).toMatchObject({ afk: true, ai: false });
    expect(await second.next()).toMatchObject({ t: 'pev', seat: 0, a: 'throw' });
    // The server has already thrown for this seat, so `n` is out of date. The message still shows
    // that the player is back, which is enough to clear `afk`.
    host.send({ t: 'pact', a: 'throw', n: 0 });
    expect((await second.waitFor('pplayers')).players[0]).toMatchObject({ afk: false });
  });

  test('stands still while nobody is connected', async () => {
    const people = await room(2, 2);
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'performance'] });
    people[0].send({ t: 'pstart' });
    await people[0].waitFor('pstart');
    await dropAll(server.url, people);
    // This is longer than the 30 s of a turn. The async variant also lets pending promises run
    // between the timers.
    await vi.advanceTimersByTimeAsync(40_000);
    // Nobody has acted for the seat, and the returning player has the full 30 s for the turn.
    expect(await (await people[0].rejoin()).waitFor('presume')).toMatchObject({
      n: 0,
      left: 30_000,
      at: expect.any(Number),
    });
  });

  test('is dropped when everybody has left', async () => {
    const [host, second] = await room(2, 2);
    host.send({ t: 'pstart' });
    await second.waitFor('pstart');
    second.send({ t: 'pleave' });
    await host.waitFor('pplayers');
    // The `pong` confirms that the last player's leaving has been handled, so the return below
    // cannot come before it.
    host.send({ t: 'pleave' }, { t: 'ping', c: 0 });
    await host.waitFor('pong');
    expect(await (await host.rejoin()).next()).toEqual({ t: 'resume-fail' });
  });
});

test('when the rooms are full, a new one takes the place of the oldest deserted one', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] }); // no room expires
  const open = async () => {
    const host = await connectBot(server.url);
    host.send({ t: 'room', game: 'chess', stake: 0, opt: {}, pw: null });
    return { host, reply: await host.waitFor('code', 'err') };
  };
  // This room is the oldest of all, but its member stays connected, so it must outlast the others.
  const [attended] = await room(1);
  const party = await room(2);
  party[0].send({ t: 'pstart' });
  await party[0].waitFor('pstart');
  await dropAll(server.url, party);
  // Starting at 2 accounts for the two party rooms above. The loop adds 998 deserted ones, which
  // brings the total to 1000.
  for (let i = 2; i < 1000; i++) await (await open()).host.drop();

  // The rooms are full, so this one needs a place. The party whose players dropped is the oldest
  // deserted room, and its round can no longer be rejoined.
  expect((await open()).reply.t).toBe('code');
  expect(await (await party[0].rejoin()).next()).toEqual({ t: 'resume-fail' });
  expect((await open()).reply.t).toBe('code'); // in place of a waiting room
  expect(await stateAfter(attended, { t: 'pshuffle' })).toMatchObject({ you: 0 });
}, 60_000);
