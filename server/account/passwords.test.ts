/*
 * Sends sign-up, login and deletion requests to one server whose clock is the variable `now`, and
 * counts how many guesses get past the lock. The tests share that clock and never reset it, so
 * each works on an account of its own. What they tell apart is the source a failure is counted
 * under.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { signupForm } from '../testing/bot.ts';
import { bearer, serve } from '../testing/server.ts';

let now = Date.parse('2026-10-26T12:00+09:00');
let server: Awaited<ReturnType<typeof serve>>;
beforeAll(async () => {
  server = await serve({ now: () => now });
});
afterAll(() => server.stop());

const logIn = (nick: string, dev: string, password = 'secret123') =>
  server.request('POST /login', { email: `${nick}@example.com`, dev, password });
/** Makes 12 attempts at once. Returns how many of them had their password checked. */
async function guess(attempt: (i: number) => Promise<{ status: number }>): Promise<number> {
  const replies = await Promise.all(Array.from({ length: 12 }, (_, i) => attempt(i)));
  return replies.filter(({ status }) => status !== 429).length;
}

test('ten wrong passwords lock unknown devices out for ten minutes, but not the devices that signed in before', async () => {
  await server.request('POST /signup', { ...signupForm('지우'), dev: 'own-phone' });
  await logIn('지우', 'own-tablet');
  // Twelve different ids gain nothing: unknown devices share one count, so 10 guesses are checked
  // and 2 get 429.
  expect(await guess((i) => logIn('지우', `stranger-${i}`, 'wrong'))).toBe(10);

  for (const dev of ['own-phone', 'own-tablet']) expect((await logIn('지우', dev)).status).toBe(200);
  now += 599_000;
  expect((await logIn('지우', 'new-phone')).body.m).toBe(
    '이 계정에 틀린 로그인이 많아 잠시 막아 두었어요. 10분 뒤에 다시 시도해 주세요.',
  );
  // At 599,000 ms the lock still held; at exactly 600,000 it is over. The refused login in between
  // did not prolong it, as a refusal stores no new time.
  now += 1000;
  expect((await logIn('지우', 'new-phone')).status).toBe(200);
});

test('a lock ends when the clock is set back', async () => {
  await server.request('POST /signup', signupForm('하은'));
  expect(await guess((i) => logIn('하은', `stranger-${i}`, 'wrong'))).toBe(10);
  // The failures now lie an hour ahead. Their distance is taken without its sign, so 3,600,000 ms
  // is outside the lock; a negative difference would have kept it.
  now -= 3_600_000;
  expect((await logIn('하은', 'new-phone')).status).toBe(200);
});

test('a repeated sign-up opens the account to its own device only, and not without end', async () => {
  const signUp = async (change: object = {}) => {
    const form = { ...signupForm('서연'), dev: 'own-phone', ...change };
    const { status, body } = await server.request('POST /signup', form);
    return body.field ?? status;
  };
  expect([await signUp(), await signUp(), await signUp({ dev: 'stranger' })]).toEqual([200, 200, 'email']);
  const guesses = await Promise.all(Array.from({ length: 10 }, () => signUp({ password: 'wrong123' })));
  expect([new Set(guesses), await signUp()]).toEqual([new Set(['email']), 'email']);
  // Wrong sign-ups and logins from one device share a count.
  expect((await logIn('서연', 'own-phone')).status).toBe(429);
  now += 600_000;
  // The lock has ended, yet the repeated form is still refused while a login works.
  expect([await signUp(), (await logIn('서연', 'own-phone')).status]).toEqual(['email', 200]);
});

test('neither a known device nor an open session can guess without end', async () => {
  const { token } = (await server.request('POST /signup', { ...signupForm('민준'), dev: 'own-phone' })).body;
  expect(await guess(() => logIn('민준', 'own-phone', 'wrong'))).toBe(10);
  expect(await guess(() => server.request('POST /delete', { password: 'wrong' }, bearer(token)))).toBe(10);
  // The device and the session each used up their own ten, which leaves the count of unknown
  // devices untouched.
  expect((await logIn('민준', 'new-phone')).status).toBe(200);
});
