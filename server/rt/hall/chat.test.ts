/*
 * Chats between two matched bots on one shared server and checks what each receives. Every test
 * gets a new pair, so none inherits a spent rate limit.
 */
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import type { Bot } from '../../testing/bot.ts';
import { serve } from '../../testing/server.ts';
import { matchedBots } from '../../testing/sockets.ts';

let server: Awaited<ReturnType<typeof serve>>;
beforeAll(async () => {
  server = await serve();
});
afterAll(() => server.stop());
let ann: Bot;
let ben: Bot;
beforeEach(async () => {
  // Only `performance` is faked: the rate limit's clock stands still until a test advances it,
  // while `setTimeout` stays real.
  vi.useFakeTimers({ toFake: ['performance'] });
  [ann, ben] = await matchedBots(server.url);
});
afterEach(() => void vi.useRealTimers());

test('a line reaches both players: one a second, and three at once after a stall', async () => {
  const line = { t: 'chat', x: ' 좋아요 ' } as const;
  // The quick line and two texts use up the burst of 3, so the last two are refused.
  ann.send({ t: 'chat', q: 2 }, line, line, line, line);
  expect(await ben.next()).toEqual({ t: 'chat', nick: '친구', q: 2 });
  expect(await ben.next()).toEqual({ t: 'chat', nick: '친구', x: '좋아요' });
  expect(await ann.next()).toEqual({ t: 'chat', nick: '친구', me: true, q: 2 });
  await ann.next();
  await ann.next();
  for (let refused = 0; refused < 2; refused++)
    expect(await ann.next()).toEqual({ t: 'chatno', m: '너무 빨라요. 잠깐 뒤에 보내 주세요' });
  vi.advanceTimersByTime(1000);
  ann.send(line);
  expect(await ann.next()).toMatchObject({ me: true });
});

// Without its hyphens the phone number is 11 digits in a row; 8 are enough for a refusal.
test.each([
  ['개 새 끼', '보낼 수 없는 말이 들어 있어요'],
  ['010-1234-5678', '링크 · 연락처는 보낼 수 없어요'],
  ['me@example.com', '링크 · 연락처는 보낼 수 없어요'],
  ['bit.example.link/abc', '링크 · 연락처는 보낼 수 없어요'],
])('%s is not relayed', async (x, m) => {
  ann.send({ t: 'chat', x });
  expect(await ann.next()).toEqual({ t: 'chatno', m });
});

test('an empty or malformed line is ignored', async () => {
  ann.send(
    { t: 'chat' },
    { t: 'chat', q: 8 },
    { t: 'chat', x: '  ' },
    { t: 'chat', x: 'x'.repeat(41) },
    { t: 'chat', x: '3.5점!' },
  );
  // Arriving first, this line shows that the four before it were dropped without spending the
  // burst.
  expect(await ben.next()).toMatchObject({ x: '3.5점!' });
});
