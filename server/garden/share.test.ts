/*
 * Runs the garden sharing routes against a real server whose time is the variable `now`. `member`
 * signs up an account and binds its token to every request it makes; `gardener` also saves once,
 * because a link can be made only for a saved revision. The tests share one server and one clock,
 * so the first test leaves the time seven days later for those after it. Each test signs up
 * accounts of its own and therefore starts without links.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { DAY } from '../../src/base/util.ts';
import { signupForm } from '../testing/bot.ts';
import { bearer, serve } from '../testing/server.ts';

/**
 * The server reads this through a function, so assigning to it moves the server's time at once.
 */
let now = Date.parse('2026-03-04T06:00:00+09:00');
let server: Awaited<ReturnType<typeof serve>>;
beforeAll(async () => {
  server = await serve({ now: () => now });
});
afterAll(() => server.stop());

const GARDEN = { n: 6, tiles: { 3: 'gd_rock' } };
const resolve = (invite: string) => server.request('POST /garden/resolve', { invite });

async function member(nick: string) {
  const { token, user } = (await server.request('POST /signup', signupForm(nick))).body;
  const ask: typeof server.request = (route, send) => server.request(route, send, bearer(token));
  return {
    ask,
    // Saving on base 0 produces revision 1, the one `invite` names, so `invite` works after
    // exactly one save.
    save: () => ask('POST /garden/save', { base: 0, mid: `g${'0'.repeat(22)}`, garden: GARDEN }),
    invite: async () => (await ask('POST /garden/share', { rev: 1 })).body.invite,
    seenFromRanking: async () => (await server.request('GET /user', { id: user.id })).body,
  };
}

async function gardener(nick: string) {
  const owner = await member(nick);
  await owner.save();
  return owner;
}

test('a link shows the saved garden, and nothing else of its owner, for 7 days', async () => {
  const owner = await gardener('정원사');
  const invite = await owner.invite();
  expect(invite).toMatch(/^[\w-]{22}$/);
  const expires = now + 7 * DAY;
  // The last millisecond of the link's life. The query wants `expires > now`, so one millisecond
  // later, at `expires` itself, the link is gone.
  now = expires - 1;
  const shown = { nick: '정원사', cos: expect.any(Object), garden: GARDEN, fac: [], expires };
  expect((await resolve(invite)).body).toEqual(shown);
  now = expires;
  expect((await resolve(invite)).status).toBe(404);
  expect((await owner.ask('GET /garden/self')).body).toEqual({ invites: 0, vis: 'public' });
  // Revoking counts live links only, so the expired one adds nothing.
  expect((await owner.ask('POST /garden/share/revoke')).body).toEqual({ revoked: 0 });
});

test('"link" hides the garden from the ranking; "private" also ends its links for good', async () => {
  const [owner, other] = [await gardener('수줍이'), await gardener('이웃')];
  const [invite, othersInvite] = [await owner.invite(), await other.invite()];
  const HIDDEN = { cos: expect.any(Object), hidden: true };

  expect((await owner.ask('POST /garden/vis', { vis: 'link' })).body).toEqual({ vis: 'link', revoked: 0 });
  expect([await owner.seenFromRanking(), (await resolve(invite)).status]).toEqual([HIDDEN, 200]);

  expect((await owner.ask('POST /garden/vis', { vis: 'private' })).body).toEqual({ vis: 'private', revoked: 1 });
  expect([await owner.seenFromRanking(), (await resolve(invite)).status]).toEqual([HIDDEN, 404]);
  expect((await owner.ask('POST /garden/share', { rev: 1 })).body.error).toBe('private');
  expect((await owner.ask('GET /inventory')).body.gvis).toBe('private');

  await owner.ask('POST /garden/vis', { vis: 'public' });
  expect((await owner.seenFromRanking()).garden).toEqual(GARDEN);
  // Going private deleted the owner's row, so going public again cannot revive that link. The
  // neighbour's link shows that the deletion stops at one account.
  expect([(await resolve(invite)).status, (await resolve(othersInvite)).status]).toEqual([404, 200]);
});

test('only the newest saved revision can be shared', async () => {
  const owner = await member('새싹');
  const statusFor = async (rev: number) => (await owner.ask('POST /garden/share', { rev })).status;
  expect(await statusFor(0)).toBe(409);
  await owner.save();
  expect([await statusFor(2), await statusFor(1)]).toEqual([409, 200]);
});

test('20 links may be live at once, until they are revoked', async () => {
  const owner = await gardener('마당발');
  // `Array.from` passes arguments to `invite`, which ignores them.
  const [first] = await Promise.all(Array.from({ length: 20 }, owner.invite));
  expect((await owner.ask('POST /garden/share', { rev: 1 })).body.m).toContain('20개까지');
  expect((await owner.ask('POST /garden/share/revoke')).body).toEqual({ revoked: 20 });
  // The new link works because revoking also made room under the cap.
  expect([(await resolve(first)).status, (await resolve(await owner.invite())).status]).toEqual([404, 200]);
});
