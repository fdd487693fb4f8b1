// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import { answers, fakeService, LIME, late, MINT, open, refusal, signIn } from '../testing/account.ts';

fakeService();

async function member() {
  const Auth = await open('own origin');
  await signIn(Auth, MINT, { kind: 'web' });
  const [{ Wallet }, boards] = await Promise.all([import('../wallet/wallet.ts'), import('./boards.ts')]);
  Wallet.load(MINT.id);
  return { Auth, Wallet, ...boards };
}

// Both rows arrive with `av_fox`. `withOwnLook` replaces `cos` only where `Wallet.syncedWith`
// accepts the row's uid, so LIME's row stays as the server sent it.
test('on a board the player wears what the server has yet to learn of', async () => {
  const { Wallet, board } = await member();
  answers['GET /inventory'] = () => ({ owned: { av_cat: 1 }, cos: {}, crev: 1 });
  answers['GET /board'] = () => ({ top: [MINT, LIME].map(({ id }) => ({ uid: id, cos: { avatar: 'av_fox' } })) });
  await Wallet.sync(MINT.id, null);
  Wallet.equip('av_cat');
  expect((await board('snake')).top.map(({ cos }) => cos.avatar)).toEqual(['av_cat', 'av_fox']);
});

test('places that were asked for before a record do not replace those after it', async () => {
  const { mine, lastMine, forgetOwnRanks } = await member();
  const places = (rank: number) => ({ ranks: { chess: { hard: { rank, total: 9 } } } });
  const before = late(places(9));
  answers['GET /mine'] = before.answer;
  const first = mine('chess');
  // Without this the second `mine` would get the first one's pending promise from the cache. The
  // older reply, arriving last, finds another promise in `own` and leaves `known` at rank 1.
  forgetOwnRanks();
  answers['GET /mine'] = () => places(1);
  await mine('chess');
  before.send();
  await first;
  expect(lastMine('chess')?.rank).toBe(1);
});

test('known places outlast a request that fails, but not the login', async () => {
  const { Auth, mine, lastMine, forgetOwnRanks } = await member();
  answers['GET /mine'] = () => refusal(502, {});
  // The failure also clears `own`, so the next `mine` asks again without `forgetOwnRanks`.
  expect([(await mine('chess')).rank, lastMine('chess')]).toEqual([null, null]);
  answers['GET /mine'] = () => ({ ranks: { chess: { hard: { rank: 4, total: 9 }, online: { rank: 1, total: 2 } } } });
  await mine('chess');
  answers['GET /mine'] = () => refusal(502, {});
  // The reply above is cached for 20 seconds, so it must be forgotten for the failing request to
  // be made at all. The best place is then hard at 4, as the better rank 1 is on the online board,
  // which does not count.
  forgetOwnRanks();
  expect([await mine('chess'), lastMine('chess')]).toEqual(Array(2).fill({ rank: 4, total: 9, lv: 'hard' }));
  await signIn(Auth, LIME, { kind: 'web' });
  expect([(await mine('chess')).rank, lastMine('chess')]).toEqual([null, null]);
});

test("a new week does not begin with the last one's places", async () => {
  const { mine, lastMine } = await member();
  vi.setSystemTime('2026-12-27T23:59:55+09:00');
  answers['GET /mine'] = () => ({ ranks: { chess: { hard: { rank: 4, total: 9 } } } });
  await mine('chess');
  // Only ten seconds pass, so the cached reply is still young enough. The new date in Korea is
  // what rules out both `own` and `known`.
  vi.setSystemTime('2026-12-28T00:00:05+09:00');
  answers['GET /mine'] = () => refusal(502, {});
  expect([(await mine('chess')).rank, lastMine('chess')]).toEqual([null, null]);
  vi.useRealTimers();
});
