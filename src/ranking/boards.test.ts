// @vitest-environment happy-dom
import { expect, test } from 'vitest';
import { answers, fakeService, LIME, MINT, open, refusal, signIn } from '../testing/account.ts';

fakeService();

async function member() {
  const Auth = await open('own origin');
  await signIn(Auth, MINT, { kind: 'web' });
  const [{ Wallet }, boards] = await Promise.all([import('../wallet/wallet.ts'), import('./boards.ts')]);
  Wallet.load(MINT.id);
  return { Auth, Wallet, ...boards };
}

test('on a board the player wears what the server has yet to learn of', async () => {
  const { Wallet, board } = await member();
  answers['GET /inventory'] = () => ({ owned: { av_cat: 1 }, cos: {}, crev: 1 });
  answers['GET /board'] = () => ({ top: [MINT, LIME].map(({ id }) => ({ uid: id, cos: { avatar: 'av_fox' } })) });
  await Wallet.sync(MINT.id, null);
  Wallet.equip('av_cat');
  expect((await board('snake')).top.map(({ cos }) => cos.avatar)).toEqual(['av_cat', 'av_fox']);
});

test('known places outlast a request that fails, but not the login', async () => {
  const { Auth, mine, lastMine, forgetOwnRanks } = await member();
  answers['GET /mine'] = () => refusal(502, {});
  expect([(await mine('chess')).rank, lastMine('chess')]).toEqual([null, null]);
  answers['GET /mine'] = () => ({ ranks: { chess: { hard: { rank: 4, total: 9 }, online: { rank: 1, total: 2 } } } });
  await mine('chess');
  answers['GET /mine'] = () => refusal(502, {});
  forgetOwnRanks();
  expect([await mine('chess'), lastMine('chess')]).toEqual(Array(2).fill({ rank: 4, total: 9, lv: 'hard' }));
  await signIn(Auth, LIME, { kind: 'web' });
  expect([(await mine('chess')).rank, lastMine('chess')]).toEqual([null, null]);
});
