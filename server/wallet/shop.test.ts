/*
 * Sends requests to one running server and checks what the shop, profile and garden endpoints
 * answer and keep. Each test signs up its own account through `join`, so the tests share the
 * server but not balances, purchases or revisions, and the same short ids can return in several
 * tests. Within a test the order of requests matters, because later checks count on the points and
 * revisions that earlier requests left.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { STARTER } from '../../src/wallet/items/index.ts';
import { signupForm } from '../testing/bot.ts';
import { bearer, serve } from '../testing/server.ts';
import { worn } from './inventory.ts';

let server: Awaited<ReturnType<typeof serve>>;
beforeAll(async () => {
  server = await serve();
});
afterAll(() => server.stop());

/**
 * The returned `ask` sends the new account's token with each request, so a test cannot mix up
 * accounts.
 */
async function join(nick: string) {
  const { token, user } = (await server.request('POST /signup', signupForm(nick))).body;
  const ask: typeof server.request = (route, send) => server.request(route, send, bearer(token));
  return { ask, uid: user.id };
}
/**
 * rid('a') is a b and twenty a's, a form that the shop accepts, while the bare 'b1' below is
 * refused for its form.
 */
const rid = (letter: string) => `b${letter.repeat(20)}`;
const mid = (letter: string) => `g${letter.repeat(22)}`;

test('the shop refuses what cannot be bought, charges nothing for it, and sells to the last point', async () => {
  const { ask } = await join('지우');
  await ask('POST /shop/buy', { item: 'av_cat', rid: rid('a') });
  // The rows reach different refusals: owned already, too expensive, an earlier step missing, not
  // for sale, and a malformed id. 'constructor' is a name that plain objects inherit, so a
  // careless lookup would find something under it.
  for (const [item, id, m] of [
    ['av_cat', rid('b'), '이미 가지고 있어요.'],
    ['av_dog', rid('c'), '포인트가 모자라요 (300P 필요)'],
    ['ld_10', rid('d'), '앞 단계 넓히기를 먼저 해 주세요.'],
    ['gd_trophy', rid('e'), '살 수 없는 아이템이에요.'],
    ['fr_none', rid('f'), '살 수 없는 아이템이에요.'],
    ['constructor', rid('g'), '살 수 없는 아이템이에요.'],
    ['gd_rock', 'b1', '구매 번호가 올바르지 않아요.'],
  ]) {
    expect(await ask('POST /shop/buy', { item, rid: id })).toMatchObject({ status: 400, body: { m } });
  }
  const { bal, owned } = (await ask('GET /inventory')).body;
  expect([bal, owned]).toEqual([200, { ...STARTER.owned, av_cat: 1 }]);
  // The price is the whole balance of 200, so this checks that a price equal to the balance is
  // still accepted and leaves 0.
  expect((await ask('POST /shop/buy', { item: 'c_hcol_black', rid: rid('h') })).body).toMatchObject({ n: 1, bal: 0 });
});

test('a purchase id that was resolved or refused is never charged later', async () => {
  const { ask } = await join('민준');
  expect((await ask('POST /shop/resolve', { rid: rid('a') })).body).toEqual({ canceled: true });
  // This purchase is refused, and the refusal blocks its id just as the resolve above blocked the
  // other one.
  await ask('POST /shop/buy', { item: 'gd_cabin', rid: rid('b') });
  for (const id of [rid('a'), rid('b')]) {
    // A gd_rock can be bought here, so it is the blocked id alone that prevents the charge.
    expect((await ask('POST /shop/buy', { item: 'gd_rock', rid: id })).body).toEqual({ canceled: true });
  }
});

test('others see the uploaded look as far as it is owned, and an upload on an old revision changes nothing', async () => {
  const { ask, uid } = await join('서연');
  await ask('POST /shop/buy', { item: 'av_cat', rid: rid('a') });
  const plain = worn({}, {});
  const look = { ...plain, avatar: 'av_cat' };
  // The account does not own fr_gold, so the stored look has the plain frame again, as the next
  // answer shows.
  expect((await ask('POST /profile', { cos: { ...look, frame: 'fr_gold' }, crev: 0 })).body).toEqual({ crev: 1 });
  expect((await ask('POST /profile', { cos: plain, crev: 0 })).body).toEqual({ cos: 'stale', crev: 1, cosNow: look });
  expect((await ask('GET /user', { id: uid })).body.cos).toEqual(look);
});

test('a garden is saved once per id, on the current revision, from owned things on owned land', async () => {
  const { ask } = await join('하준');
  const garden = { n: 6, tiles: { 0: 'gd_rock' } };
  await ask('POST /garden/save', { base: 0, mid: mid('a'), garden });
  await ask('POST /garden/save', { base: 1, mid: mid('b'), garden: STARTER.garden });
  // The id of the first save comes back after a second save. It gets the first answer again,
  // revision 1, instead of a conflict with revision 2.
  expect((await ask('POST /garden/save', { base: 0, mid: mid('a'), garden })).body).toEqual({ rev: 1, garden });

  // One gd_rock was accepted above, but two are more than the account has. The answer names each
  // missing item once and leaves out gd_bush.
  const unowned = { 0: 'gd_rock', 1: 'gd_rock', 2: 'gd_cabin', 3: 'gd_bush', 4: 'constructor' };
  // The first row is wrong in both revision and size and reports the conflict, so the revision is
  // checked first. A garden of 6 by 6 has the places 0 to 35, which puts 36 outside, and '01' is
  // not the plain form of a number. All rows share one id, so a refused save does not use it up.
  for (const [base, layout, status, body] of [
    [1, { n: 8, tiles: {} }, 409, { error: 'conflict', rev: 2, garden: STARTER.garden }],
    [2, { n: 8, tiles: {} }, 409, { error: 'size' }],
    [2, { n: 6, tiles: unowned }, 400, { error: 'items', items: ['gd_rock', 'gd_cabin', 'constructor'] }],
    [2, { n: 6, tiles: { 36: 'gd_rock' } }, 400, { error: 'bad' }],
    [2, { n: 6, tiles: { '01': 'gd_rock' } }, 400, { error: 'bad' }],
  ] as const) {
    expect(await ask('POST /garden/save', { base, mid: mid('c'), garden: layout })).toMatchObject({ status, body });
  }
  expect((await ask('GET /inventory')).body).toMatchObject({ grev: 2, garden: STARTER.garden });
});
