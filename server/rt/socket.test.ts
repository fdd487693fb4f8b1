/*
 * Tests the socket at /rt from the outside: greeting, balances, limits on sockets, frames and
 * message rate, dead or stalled lines, and the client's address behind a proxy. One server serves
 * nearly all tests and runs in their process, so a faked clock governs it too, and `afterEach`
 * must bring the real one back. Most tests talk through `connect`, which queues what arrives so
 * that replies can be checked in order. Where a match or a room host is needed, bots from the
 * testing helpers take part.
 */
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';
import { WebSocket } from 'ws';
import { clientAddress } from '../http/origin.ts';
import { connectBot, signupForm } from '../testing/bot.ts';
import { bearer, serve } from '../testing/server.ts';
import { matchedBots } from '../testing/sockets.ts';

let server: Awaited<ReturnType<typeof serve>>;
beforeAll(async () => {
  server = await serve();
});
afterAll(() => server.stop());
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/** Opens a raw socket. `next` resolves to each message in turn, and to null on close. */
function connect(headers: Record<string, string> = {}, autoPong = true) {
  const ws = new WebSocket(`${server.url.replace('http', 'ws')}/rt`, { headers, autoPong });
  const arrived: unknown[] = [];
  let wake = () => {};
  const take = (message: unknown) => {
    arrived.push(message);
    wake();
  };
  ws.on('message', (data) => take(JSON.parse(String(data))));
  ws.on('close', () => take(null));
  // Without a listener, an `error` event would be thrown. A refused connection also emits `close`,
  // so `next` still gives null.
  ws.on('error', () => {});
  return {
    async send(...messages: unknown[]) {
      if (ws.readyState === ws.CONNECTING) await new Promise((resolve) => ws.once('open', resolve));
      for (const message of messages) ws.send(typeof message === 'string' ? message : JSON.stringify(message));
    },
    async next(): Promise<unknown> {
      // Await one call before making the next: a second waiting call would replace the `wake` of
      // the first, which would then not be woken.
      while (!arrived.length) await new Promise<void>((resolve) => (wake = resolve));
      return arrived.shift();
    },
  };
}
const hello = { t: 'hello', v: 2, build: 10330, nick: '손님', cos: { avatar: 'av_alien' } };

test('a guest gets `me`, and a pong for every ping', async () => {
  const guest = connect();
  await guest.send(hello, { t: 'ping', c: 12.5 });
  expect([await guest.next(), await guest.next()]).toEqual([
    { t: 'me', login: false },
    { t: 'pong', c: 12.5 },
  ]);
});

test('a member connects by token or by cookie, and is sent each new balance', async () => {
  const { token } = (await server.request('POST /signup', signupForm('지우'))).body;
  const byToken = connect();
  const byCookie = connect({ cookie: `login=${token}` });
  // No round knows this rejoin key, hence the `resume-fail` after the balance.
  await byToken.send({ ...hello, tok: token, rk: 'long-over' });
  await byCookie.send(hello);
  const me = { t: 'me', points: 500, login: true };
  expect([await byToken.next(), await byToken.next(), await byCookie.next()]).toEqual([me, { t: 'resume-fail' }, me]);

  await server.request('POST /checkin', {}, bearer(token));
  // The balance goes to each socket of the account, whichever way it logged in: 500 + 20 points.
  expect([await byToken.next(), await byCookie.next()]).toMatchObject([{ points: 520 }, { points: 520 }]);
  await server.request('POST /delete', { password: 'secret123' }, bearer(token));
  expect([await byToken.next(), await byCookie.next()]).toEqual([null, null]);
});

test('a sixth socket closes the oldest idle one, not the one in use', async () => {
  const { token } = (await server.request('POST /signup', signupForm('여러창'))).body;
  const tabs = Array.from({ length: 6 }, () => connect());
  // Each greeting is awaited before the next socket says hello, so the server's order matches the
  // array. Tab 0 is the oldest but waits in a queue; with six sockets against a limit of five, tab
  // 1 is the oldest idle one and closes.
  for (const [i, one] of tabs.entries()) {
    await one.send({ ...hello, tok: token }, ...(i ? [] : [{ t: 'queue', game: 'chess', stake: 0, opt: {} }]));
    await one.next();
  }
  expect([await tabs[1].next(), await tabs[0].next()]).toMatchObject([null, { t: 'queued' }]);
});

test.each([
  [{ ...hello, v: 1 }, '새 버전이 나왔어요. 앱은 홈 화면 안내로 업데이트하고, 웹은 새로 고침해 주세요'],
  [{ ...hello, tok: 'dead' }, '다시 로그인해 주세요.'],
])('a refused hello gets the reason', async (message, m) => {
  const late = connect();
  await late.send(message);
  expect([await late.next(), await late.next()]).toEqual([{ t: 'err', m }, null]);
});

test('a bad frame closes at most its own socket', async () => {
  const bystander = connect();
  await bystander.send(hello);
  await bystander.next();

  const odd = connect();
  // The first ping comes before `hello` and is ignored. The ping without `c`, the type that is
  // also an inherited property of plain objects, and the array get no reply either, so the next
  // pong belongs to `c: 2`.
  await odd.send({ t: 'ping', c: 1 }, hello, { t: 'ping' }, { t: 'constructor' }, [], { t: 'ping', c: 2 });
  expect([await odd.next(), await odd.next()]).toEqual([
    { t: 'me', login: false },
    { t: 'pong', c: 2 },
  ]);
  // The three fail differently: the first does not parse, the second parses to something that is
  // no message, and the third exceeds the 4096 bytes that a frame may have.
  for (const frame of ['not JSON', 'null', JSON.stringify({ t: 'chat', x: 'x'.repeat(20_000) })]) {
    const broken = connect();
    await broken.send(frame);
    expect(await broken.next()).toBeNull();
  }
  // The server answers a foreign origin with 403 instead of upgrading, so this socket closes
  // without ever opening.
  const stranger = connect({ origin: 'https://evil.example' });
  expect(await stranger.next()).toBeNull();

  await bystander.send({ t: 'ping', c: 3 });
  expect(await bystander.next()).toEqual({ t: 'pong', c: 3 });
});

test('the backlog of a stalled line is served, and a lasting flood is dropped', async () => {
  vi.useFakeTimers({ toFake: ['performance'] });
  const guest = connect();
  await guest.send(hello);
  await guest.next();
  const burstAfter = async (seconds: number, frames: number) => {
    vi.advanceTimersByTime(seconds * 1000);
    await guest.send(...Array(frames).fill({ t: 'in', x: 0, y: 0 }), { t: 'ping', c: 0 });
    return (await guest.next()) ? 'served' : 'dropped';
  };
  // Each burst is 311 messages with its ping. From an allowance of 500 that regains 150 a second,
  // the first leaves 189, and 10 s fill it up again, so the second leaves 189 too. One second
  // later there are 339, enough for the third burst, which leaves 28. After another second, 178
  // are too few for the fourth.
  expect([await burstAfter(10, 310), await burstAfter(10, 310)]).toEqual(['served', 'served']);
  expect([await burstAfter(1, 310), await burstAfter(1, 310)]).toEqual(['served', 'dropped']);
});

test('a socket is dropped once a protocol ping has gone unanswered for 10 s, and no sooner', async () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'Date'] });
  const began = Date.now();
  // Derived from the faked `Date`, so that this clock moves along with the faked intervals.
  vi.spyOn(performance, 'now').mockImplementation(() => 1.01 * (Date.now() - began)); // real timers run a little late
  // Does not answer protocol pings. The `ping` message sent below is answered but does not count
  // as a sign of life: the socket still closes 1 ms later.
  const silent = connect({}, false);
  await silent.send(hello);
  await silent.next();
  vi.advanceTimersByTime(12_499);
  await silent.send({ t: 'ping', c: 0 });
  expect(await silent.next()).toEqual({ t: 'pong', c: 0 });
  vi.advanceTimersByTime(1);
  expect(await silent.next()).toBeNull();
});

// For a loopback peer, also in its IPv6-mapped form, the last forwarded address counts, as earlier
// entries may come from the client itself. For another peer the header counts only with
// `trustProxy`.
test.each([
  ['::ffff:127.0.0.1', '1.1.1.1, 203.0.113.7', false, '203.0.113.7'],
  ['::1', undefined, false, '::1'],
  ['198.51.100.2', '203.0.113.7', false, '198.51.100.2'],
  ['198.51.100.2', '203.0.113.7', true, '203.0.113.7'],
])('peer %s that forwards for %s, with trustProxy %s, is the client %s', (peer, forwarded, trustProxy, client) => {
  expect(clientAddress(peer, { 'x-forwarded-for': forwarded }, trustProxy)).toBe(client);
});

test('behind a proxy, a stranger’s wrong guesses do not shut a friend out of a locked room', async () => {
  const host = await connectBot(server.url);
  host.send({ t: 'room', game: 'hex', stake: 0, opt: {}, pw: '1234' });
  const { code } = await host.waitFor('code');
  const tryFrom = async (address: string, pw: string) => {
    const guest = connect({ 'x-forwarded-for': address });
    await guest.send(hello, { t: 'join', id: code, pw });
    // Skips the `me` that answers `hello`; the next message is the answer to `join`.
    await guest.next();
    return guest.next();
  };
  // Five wrong guesses shut out this address, so that even the right password then fails from it.
  // The test connects over loopback, which is why the forwarded address decides who is guessing.
  for (let i = 0; i < 5; i++) await tryFrom('203.0.113.7', '0000');
  expect(await tryFrom('203.0.113.7', '1234')).toMatchObject({ t: 'err' });
  expect(await tryFrom('203.0.113.8', '1234')).toMatchObject({ t: 'start' });
});

test.each([
  [' 손님 ', '손님'],
  ['게스트', '게스트'],
])('a guest who sends the nickname "%s" is called %s', async (sent, shown) => {
  const bots = await Promise.all([sent, '지우'].map((nick) => connectBot(server.url, { nick })));
  for (const bot of bots) bot.send({ t: 'queue', game: 'tictactoe', stake: 0, opt: {} });
  // Read from the opponent's side, as `start` tells each player the other's name.
  expect((await bots[1].waitFor('start')).opp.nick).toBe(shown);
});

test('a client that does not read is dropped before its replies fill the memory', async () => {
  // The burst limit becomes 500 × 100 = 50,000, so the 20,000 messages below cannot be dropped as
  // a flood.
  const fast = await serve({ speed: 100 }); // raises the limit of messages per second
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval'] }); // no clock or heartbeat ends the match
  const [stalled, opponent] = await matchedBots(fast.url, { game: 'go', opt: { size: 19 } });
  stalled.stopReading();
  // Each is answered with the position. About 20 MB: more than the kernel's socket buffers hold.
  stalled.send(...Array(20_000).fill({ t: 'mv', m: null, n: -1 }));
  // The opponent hears of the loss, which shows that the server itself gave up the stalled socket.
  expect(await opponent.next()).toMatchObject({ t: 'oppwait' });
  vi.useRealTimers();
  await fast.stop();
});
