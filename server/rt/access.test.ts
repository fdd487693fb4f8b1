// What a socket may do in an account's name, and for how long.

import { afterAll, beforeAll, expect, test } from 'vitest';
import { connectBot, signUp, signupForm } from '../testing/bot.ts';
import { bearer, serve } from '../testing/server.ts';
import { matchedBots } from '../testing/sockets.ts';

let server: Awaited<ReturnType<typeof serve>>;
beforeAll(async () => {
  server = await serve();
});
afterAll(() => server.stop());

/**
 * Shared by all tests in the file, so that no two sign-ups use the same name.
 */
let members = 0;
const newMember = () => signUp(server.url, `선수${++members}`);

test('a duel’s rejoin key works only for the seat’s account', async () => {
  const [first] = await matchedBots(server.url, { stake: 300 }, [await newMember(), await newMember()]);
  // One intruder is signed in to another account, the other has no account at all.
  for (const intruder of [await newMember(), {}]) {
    expect(await (await first.rejoin(intruder)).next()).toEqual({ t: 'resume-fail' });
  }
  // The seat's own account still gets in, so the refused attempts have not used up the key.
  expect(await (await first.rejoin()).next()).toMatchObject({ t: 'resume' });
});

test('a party’s rejoin key works only for the seat’s account', async () => {
  const [host, second] = [await connectBot(server.url, await newMember()), await connectBot(server.url)];
  host.send({ t: 'pmake', game: 'yut', max: 2, pw: null });
  second.send({ t: 'pjoin', code: (await host.waitFor('pstate')).code, pw: null });
  // The two sockets have no common order, so the host must not start before the second player is
  // known to be seated.
  await second.waitFor('pstate');
  host.send({ t: 'pstart' });
  await host.waitFor('pstart');
  expect(await (await host.rejoin(await newMember())).next()).toEqual({ t: 'resume-fail' });
  expect(await (await host.rejoin()).waitFor('presume')).toMatchObject({ n: 0 });
});

test('a waiting room’s key works only for its host’s account', async () => {
  const [host, intruder] = [await connectBot(server.url, await newMember()), await connectBot(server.url)];
  host.send({ t: 'room', game: 'chess', stake: 300, opt: {}, pw: '1234' });
  const { code, key = '' } = await host.waitFor('code');
  // The intruder presents the room's real code and key, so only the account can be the ground for
  // refusal.
  intruder.send({ t: 'reclaim', id: code, key });
  expect(await intruder.next()).toMatchObject({ t: 'err' });
});

// The second column is what the other device's socket gets after a ping: a pong if its session
// lives on, undefined if the socket was closed. Plain logout ends one session, the other two
// routes end both.
test.each([
  ['POST /logout', 'pong'],
  ['POST /logout-all', undefined],
  ['POST /password', undefined],
] as const)('%s closes the sockets of the sessions that it ends', async (route, otherDeviceGets) => {
  const form = signupForm(`선수${++members}`);
  const here = (await server.request('POST /signup', form)).body.token;
  const there = (await server.request('POST /login', form)).body.token;
  // Two sessions of one account, each with its own socket.
  const [own, other] = [await connectBot(server.url, { tok: here }), await connectBot(server.url, { tok: there })];
  await server.request(route, { password: form.password, newPassword: 'secret456' }, bearer(here));
  for (const bot of [own, other]) bot.send({ t: 'ping', c: 0 });
  // `next()` gives null on a closed socket, which `?.t` turns into undefined for the other device.
  expect([await own.next(), (await other.next())?.t]).toEqual([null, otherDeviceGets]);
});

test('a signed-out client that ignores the close frame can stake nothing', async () => {
  const [member, rival] = [await newMember(), await connectBot(server.url, await newMember())];
  const stale = await connectBot(server.url, member);
  const offer = { t: 'queue', game: 'chess', stake: 100, opt: {} } as const;
  stale.send(offer);
  // Shows that this socket could queue while its session lasted, so the later refusal is due to
  // the logout.
  await stale.waitFor('queued');
  // From here on the client doesn't react to the server's close frame and keeps its end open.
  stale.stopReading();
  await server.request('POST /logout', {}, bearer(member.tok));
  stale.send(offer);
  // The rival makes the same offer, so a stale offer still in the queue would be matched with it.
  // The ping marks the end of the wait: a pong straight after 'queued' means that no match came
  // between.
  rival.send(offer, { t: 'ping', c: 0 });
  expect([await rival.next(), await rival.next()]).toMatchObject([{ t: 'queued' }, { t: 'pong' }]);
});

test('a rotated token keeps its socket, until that session ends', async () => {
  const member = await newMember();
  const bot = await connectBot(server.url, member);
  const { token } = (await server.request('POST /session/rotate', {}, bearer(member.tok))).body;
  bot.send({ t: 'ping', c: 0 });
  expect(await bot.next()).toMatchObject({ t: 'pong' });
  // The socket was opened with the old token, yet logging out with the new one closes it: it
  // belongs to the session, not to the token.
  await server.request('POST /logout', {}, bearer(token));
  expect(await bot.next()).toBeNull();
});
