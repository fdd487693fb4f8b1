// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { APP_BUILD } from '../base/app.ts';
import { onAppEvent } from '../base/events.ts';
import { Api } from './api.ts';
import { Net } from './net.ts';
import type { NetMessage, ServerMessage } from './wire.ts';

/**
 * Takes the place of the browser's socket: nothing opens, closes or arrives until a test calls
 * `open`, `lose` or `says`. `OPEN` is needed because `Net.ready` compares `readyState` with
 * `WebSocket.OPEN`, which is this class once stubbed.
 */
class FakeSocket {
  static readonly OPEN = 1;
  static all: FakeSocket[] = [];
  readyState = 0;
  readonly sent: { t: string; c?: number }[] = [];
  onopen: (() => void) | null = null;
  onclose: (() => void) | null = null;
  onerror: (() => void) | null = null;
  onmessage: ((frame: { data: string }) => void) | null = null;
  constructor() {
    FakeSocket.all.push(this);
  }
  send = (text: string) => this.sent.push(JSON.parse(text));
  /**
   * Does not call `onclose`; a test that wants the close event calls `lose`.
   */
  close = () => (this.readyState = 3);
  open() {
    this.readyState = 1;
    this.onopen?.();
  }
  lose() {
    this.readyState = 3;
    this.onclose?.();
  }
  says = (msg: ServerMessage) => this.onmessage?.({ data: JSON.stringify(msg) });
}
const me = { nick: '모라', cos: {} };
const newest = () => FakeSocket.all.at(-1) as FakeSocket;
let heard: NetMessage[];

/**
 * `connect` creates the socket before its first wait, so `newest()` already finds it. It must open
 * before the await, as the promise settles on that event.
 */
async function online(): Promise<FakeSocket> {
  const connected = Net.connect(me);
  newest().open();
  await connected;
  Net.handle((msg) => heard.push(msg));
  return newest();
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('WebSocket', FakeSocket);
  FakeSocket.all = [];
  heard = [];
  Api.setToken(null);
});
// `Net` keeps its state in the module, so the socket and the ping interval would leak into the
// next test. Closing comes first, while the fake timers that own the interval are still installed.
afterEach(() => {
  Net.close();
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test('concurrent connects share one socket and one hello', async () => {
  Api.setToken('mine');
  const both = [Net.connect(me), Net.connect(me)];
  newest().open();
  await Promise.all([...both, Net.connect(me)]);
  // One ping goes out on opening, then one at 2000 and one at 4000 ms: three in all.
  await vi.advanceTimersByTimeAsync(4000);
  expect(FakeSocket.all).toHaveLength(1);
  expect(newest().sent[0]).toEqual({
    t: 'hello',
    v: 2,
    build: APP_BUILD,
    page: expect.any(String),
    tok: 'mine',
    ...me,
  });
  expect(newest().sent.map((msg) => msg.t)).toEqual(['hello', 'ping', 'ping', 'ping']);
});

test.each([
  ['timeout', () => vi.advanceTimersByTime(7000)],
  ['connect', () => newest().onerror?.()],
  ['closed', () => newest().lose()],
])('an attempt fails with "%s", and the next one starts afresh', async (why, go) => {
  // The expectation is attached before the failure is triggered, so the rejection never goes
  // unhandled.
  const failure = expect(Net.connect(me)).rejects.toThrow(why);
  go();
  await failure;
  expect((await online()).sent[0].t).toBe('hello');
  expect(FakeSocket.all).toHaveLength(2);
});

test('an abandoned attempt does not touch the socket that followed', async () => {
  const abandoned = expect(Net.connect(me)).rejects.toThrow('replaced');
  const first = newest();
  Net.close();
  const second = await online();
  // `close` leaves `onopen` in place, so the late opening still runs, sees that another socket is
  // current, shuts its own and rejects.
  first.open();
  await abandoned;
  expect([first.readyState, second.readyState, Net.ready]).toEqual([3, 1, true]);
});

test('the round trip is smoothed', async () => {
  const socket = await online();
  await vi.advanceTimersByTimeAsync(40);
  socket.says({ t: 'pong', c: performance.now() - 40 });
  expect(Net.rtt).toBeCloseTo(40);
  socket.says({ t: 'pong', c: performance.now() - 140 });
  // 40 * 0.7 + 140 * 0.3 = 70.
  expect(Net.rtt).toBeCloseTo(70);
  expect(heard).toEqual([]);
});

test('a lost socket is reported once, one closed on purpose never', async () => {
  const lost = await online();
  lost.lose();
  Net.send({ t: 'resign' });
  // A frame that is not JSON must not reach the handler.
  (await online()).onmessage?.({ data: 'x' });
  Net.close();
  const connected = Net.connect(me);
  newest().open();
  await connected;
  newest().says({ t: 'hold' }); // closing removed the earlier handler
  expect(heard).toEqual([{ t: 'closed' }]);
});

test('a socket on which the server falls silent is lost, one that only lags is not', async () => {
  const socket = await online();
  await vi.advanceTimersByTimeAsync(9000);
  socket.says({ t: 'pong', c: 0 });
  // Pings at 0 to 8 s make five unanswered; the pong at 9 s resets the count. Those at 10 to 18 s
  // make five again, and the next tick, at 20 s, gives the socket up.
  await vi.advanceTimersByTimeAsync(9000);
  expect(heard).toEqual([]);
  await vi.advanceTimersByTimeAsync(60_000);
  expect([heard, Net.ready]).toEqual([[{ t: 'closed' }], false]);
});

test('a socket that is still closing is replaced, and its late close is ignored', async () => {
  const old = await online();
  old.readyState = 2;
  const next = await online();
  old.lose();
  vi.advanceTimersByTime(2000);
  // Two pings, not more: the old socket's interval was cleared when it was replaced.
  expect(next.sent.map((msg) => msg.t)).toEqual(['hello', 'ping', 'ping']);
  expect(heard).toEqual([]);
});

test('a balance counts only for the login that said hello', async () => {
  const balances: number[] = [];
  const off = onAppEvent('qm:netpoints', (points) => balances.push(points));
  const socket = await online();
  socket.says({ t: 'me', points: 500 });
  Api.setToken('somebody else');
  socket.says({ t: 'me', points: 70 });
  // The second balance is stored in `Net.me` but not announced, since the token has changed since
  // `hello`.
  expect(balances).toEqual([500]);
  expect(Net.me?.points).toBe(70);
  off();
});
