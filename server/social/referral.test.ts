/*
 * Plays the referral rules through over HTTP, from sign-up with a code to the rewards in the
 * ledger. The tests share one server, one database and a clock that only moves forward, so each
 * makes members of its own through `join`. `play` records rounds and collects the rewards that the
 * replies report, while `status` and `earned` show what the server has stored. The limits tested
 * here follow from the constants in referral.ts: ten rounds, two days, a 14-day window and five
 * rewards in 30 days.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { DAY } from '../../src/base/util.ts';
import { signupForm } from '../testing/bot.ts';
import { bearer, serve } from '../testing/server.ts';

/**
 * Morning in Korea: the few seconds that each round adds do not carry a test past midnight by
 * accident.
 */
let now = Date.parse('2026-10-26T09:00+09:00');
let server: Awaited<ReturnType<typeof serve>>;
beforeAll(async () => {
  server = await serve({ now: () => now, ticketFrom: Number.POSITIVE_INFINITY });
});
afterAll(() => server.stop());

let people = 0;
/** Signs up a member, on a new device unless `form` names one. */
async function join(form: { ref?: string; dev?: string } = {}) {
  const nick = `친구${++people}`;
  // A device makes only one referral, so a shared default would block every friend after the
  // first.
  const { dev = `device-of-${people}` } = form;
  const { body } = await server.request('POST /signup', { ...signupForm(nick), ...form, dev });
  const login = bearer(body.token);
  const status = async () => (await server.request('GET /invite', {}, login)).body;
  const claim = async (code: string) => (await server.request('POST /invite/claim', { code, dev }, login)).body;
  // Asking for the status is also what issues the member's code.
  return { nick, dev, login, ref: body.ref, status, claim, code: (await status()).code };
}
type Member = Awaited<ReturnType<typeof join>>;

let rounds = 0;
/** Records `count` rounds, each of them sent twice. Returns the rewards that the replies reported. */
async function play({ login }: Member, count: number): Promise<number[]> {
  // Only the second reply is read, so a reward has to be reported again when a round is repeated,
  // though the round counts once.
  const rewards = [];
  for (let i = 0; i < count; i++) {
    now += 3000;
    const rid = String(++rounds).padStart(16, '0');
    const record = { game: 'snake', lv: 'normal', score: 1, dur: 9, at: now, tkv: 1, dev: 't', rid };
    await server.request('POST /record', record, login);
    rewards.push((await server.request('POST /record', record, login)).body.invite?.me ?? []);
  }
  return rewards.flat();
}
/**
 * The least that earns a reward: 9 rounds on one day and the tenth on the next, whose reply brings
 * it.
 */
async function playTwoDays(member: Member): Promise<number[]> {
  const first = await play(member, 9);
  now += DAY;
  return [...first, ...(await play(member, 1))];
}
async function earned({ login }: Member): Promise<number[]> {
  const { list } = (await server.request('GET /ledger', {}, login)).body;
  // The prefix takes in both reasons, `invite` for the inviter and `invited` for the friend.
  return list.filter(({ why }) => why.startsWith('invite')).map(({ delta }) => delta);
}

test('both are paid once, when the friend has played ten rounds on two days', async () => {
  const host = await join();
  const friend = await join({ ref: host.code });
  expect(friend.ref).toBe('wait');
  // Twelve rounds are enough, but they were all played on one day.
  expect(await play(friend, 12)).toEqual([]);
  expect((await host.status()).list).toMatchObject([{ nick: friend.nick, state: 'wait', games: 12, days: 1 }]);

  now += DAY;
  // The first of these rounds brings the second day and the reward. The other two find the
  // referral paid and add nothing.
  expect(await play(friend, 3)).toEqual([100]);
  expect([await earned(host), await earned(friend)]).toEqual([[200], [100]]);
  const { user, stakeable } = (await server.request('GET /me', {}, host.login)).body;
  // The reward of 200 raises the points from 500 to 700 but not the part that can be staked.
  expect([user.points, stakeable]).toEqual([700, 500]);
  const invited = (await server.request('GET /me', {}, friend.login)).body;
  expect(invited.stakeable).toBe(invited.user.points - 100);
  expect(await host.status()).toMatchObject({ code: host.code, left: 4, list: [{ state: 'paid', got: 200 }] });
  expect(await friend.status()).toMatchObject({ mine: { by: host.nick, state: 'paid', got: 100 }, canClaim: false });

  // Deleting the friend's account takes away the name only. The reward still counts against the
  // inviter's five.
  await server.request('POST /delete', { password: 'secret123' }, friend.login);
  expect(await host.status()).toMatchObject({ left: 4, list: [{ nick: '탈퇴한 친구', state: 'paid' }] });
});

test("nobody is paid for the inviter's device, a device used twice, an unknown code or a late friend", async () => {
  const host = await join();
  const slow = await join({ ref: host.code });
  // In turn: the inviter's own device, a device that `slow` has already used for a referral, and a
  // code that nobody owns.
  const others = [
    await join({ ref: host.code, dev: host.dev }),
    await join({ ref: host.code, dev: slow.dev }),
    await join({ ref: 'AAAAAAA' }),
  ];
  expect(others.map(({ ref }) => ref)).toEqual(['blocked', 'blocked', 'none']);
  for (const other of others) expect(await playTwoDays(other)).toEqual([]);
  // The three others took a day each, so `slow` plays nine rounds on day 13. The tenth comes just
  // after the 14 days have ended and is not counted.
  now += 10 * DAY;
  expect(await playTwoDays(slow)).toEqual([]);
  expect((await slow.status()).mine).toMatchObject({ state: 'expired', games: 9 });
  expect(await earned(host)).toEqual([]);
});

test('the sixth friend in 30 days is paid, and the inviter is not', async () => {
  const host = await join();
  for (let i = 0; i < 6; i++) expect(await playTwoDays(await join({ ref: host.code }))).toEqual([100]);
  const { left, list } = await host.status();
  // The newest friend comes first, and that is the one for whom the inviter got nothing.
  expect([left, list.map(({ got }) => got)]).toEqual([0, [0, 200, 200, 200, 200, 200]]);
  // The rewards came about a day apart. Now the first is just over 30 days old and the second is
  // not, so 4 of 5 count.
  now += 25 * DAY;
  expect((await host.status()).left).toBe(1);
});

test('a code can be entered by hand once, within seven days', async () => {
  const [host, friend, late] = [await join(), await join(), await join()];
  const typed = ` ${host.code.slice(0, 3)}-${host.code.slice(3)}`.toLowerCase();
  // The order matters: the refusals leave the friend free to claim, the repeat finds the link just
  // made, and the last two are refused because of it.
  for (const [member, code, result] of [
    [friend, 'ABC', 'ref_form'],
    [friend, 'AAAAAAA', 'ref_unknown'],
    [friend, friend.code, 'ref_own'],
    [friend, typed, 'wait'],
    [friend, typed, 'wait'],
    [friend, late.code, 'ref_late'],
    [host, friend.code, 'ref_mutual'],
  ] as const) {
    const { state, error } = await member.claim(code);
    expect(state ?? error).toBe(result);
  }
  // Exactly seven days after sign-up is already too late.
  now += 7 * DAY;
  expect((await late.claim(host.code)).error).toBe('ref_late');
  expect(await playTwoDays(friend)).toEqual([100]);
});
