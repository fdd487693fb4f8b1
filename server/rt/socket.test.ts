import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { WebSocket } from 'ws';
import { connectBot } from '../testing/bot.ts';
import { bearer, serve, signupForm } from '../testing/server.ts';
import { matchedBots } from '../testing/sockets.ts';

let server: Awaited<ReturnType<typeof serve>>;
beforeAll(async () => {
  server = await serve();
});
afterAll(() => server.stop());

/** Opens a raw socket. `next` resolves to each message in turn, and to null on close. */
function connect(headers: Record<string, string> = {}) {
  const ws = new WebSocket(`${server.url.replace('http', 'ws')}/rt`, { headers });
  const arrived: unknown[] = [];
  let wake = () => {};
  const take = (message: unknown) => {
    arrived.push(message);
    wake();
  };
  ws.on('message', (data) => take(JSON.parse(String(data))));
  ws.on('close', () => take(null));
  ws.on('error', () => {});
  return {
    async send(...messages: unknown[]) {
      if (ws.readyState === ws.CONNECTING) await new Promise((resolve) => ws.once('open', resolve));
      for (const message of messages) ws.send(typeof message === 'string' ? message : JSON.stringify(message));
    },
    async next(): Promise<unknown> {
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
  await byToken.send({ ...hello, tok: token, rk: 'long-over' });
  await byCookie.send(hello);
  const me = { t: 'me', points: 500, login: true };
  expect([await byToken.next(), await byToken.next(), await byCookie.next()]).toEqual([me, { t: 'resume-fail' }, me]);

  await server.request('POST /checkin', {}, bearer(token));
  expect([await byToken.next(), await byCookie.next()]).toMatchObject([{ points: 520 }, { points: 520 }]);
  await server.request('POST /delete', { password: 'secret123' }, bearer(token));
  expect([await byToken.next(), await byCookie.next()]).toEqual([null, null]);
});

test('a sixth socket closes the oldest idle one, not the one in use', async () => {
  const { token } = (await server.request('POST /signup', signupForm('여러창'))).body;
  const tabs = Array.from({ length: 6 }, () => connect());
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
  await odd.send({ t: 'ping', c: 1 }, hello, { t: 'ping' }, { t: 'constructor' }, [], { t: 'ping', c: 2 });
  expect([await odd.next(), await odd.next()]).toEqual([
    { t: 'me', login: false },
    { t: 'pong', c: 2 },
  ]);
  for (const frame of ['not JSON', 'null', JSON.stringify({ t: 'chat', x: 'x'.repeat(20_000) })]) {
    const broken = connect();
    await broken.send(frame);
    expect(await broken.next()).toBeNull();
  }
  const stranger = connect({ origin: 'https://evil.example' });
  expect(await stranger.next()).toBeNull();

  await bystander.send({ t: 'ping', c: 3 });
  expect(await bystander.next()).toEqual({ t: 'pong', c: 3 });
});

test.each([
  [' 손님 ', '손님'],
  ['게스트', '게스트'],
])('a guest who sends the nickname "%s" is called %s', async (sent, shown) => {
  const bots = await Promise.all([sent, '지우'].map((nick) => connectBot(server.url, { nick })));
  for (const bot of bots) bot.send({ t: 'queue', game: 'tictactoe', stake: 0, opt: {} });
  expect((await bots[1].waitFor('start')).opp.nick).toBe(shown);
});

test('a client that does not read is dropped before its replies fill the memory', async () => {
  const fast = await serve({ speed: 100 }); // raises the limit of messages per second
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval'] }); // no clock or heartbeat ends the match
  const [stalled, opponent] = await matchedBots(fast.url, { game: 'chess' });
  const hosts = await Promise.all(Array.from({ length: 40 }, () => connectBot(fast.url)));
  for (const host of hosts) host.send({ t: 'room', game: 'chess', stake: 0, opt: {}, pw: '1234' });
  await Promise.all(hosts.map((host) => host.waitFor('code')));

  stalled.stopReading();
  // About 20 MB of room lists: more than the kernel's socket buffers hold.
  stalled.send(...Array(3000).fill({ t: 'lobby', game: 'chess' }));
  expect(await opponent.next()).toMatchObject({ t: 'oppwait' });
  vi.useRealTimers();
  await fast.stop();
});
