/*
 * Checks how item ids become drawings, looks and skins, for the player's own wallet and for data
 * sent by others. Ids pass through the real item list, so the cases rely on its entries. The
 * wallet is shared state, which the hook reloads as the guest before each test.
 */
import { beforeEach, expect, test } from 'vitest';
import { fakeStorage } from '../testing/storage.ts';
import { avatar, nameHTML, skinOf } from './cosmetics.ts';
import { itemById } from './items/index.ts';
import { cleanFacilities, lookFrom, myLook } from './look.ts';
import { Wallet } from './wallet.ts';

fakeStorage();
beforeEach(() => Wallet.load('guest'));

const markup = (...args: Parameters<typeof avatar>) => String(avatar(...args));

test('a face is a picture or the first letter, and a frame stands around either', () => {
  expect(markup('하늘')).toMatch(/^<span class="avatar".*>하<\/span>$/);
  // An empty nick has no first character, so the face falls back to a question mark.
  expect(markup('')).toContain('>?<');
  expect(markup('<b>')).toContain('>&lt;<');
  expect(markup('하늘', { avatar: 'av_cat', frame: 'fr_gold' }, 48)).toMatch(
    /^<span class="avf fr-gold" style="--as:48px"><span class="avatar art"/,
  );
});

test('what another player sends is an item of its slot, or the free default', () => {
  // Plain objects inherit `constructor`, so a bare key lookup would find something that is no
  // item.
  for (const id of ['constructor', 'th_sunset', 'av_unicorn']) {
    expect(markup('하늘', { avatar: id, frame: id })).toBe(markup('하늘'));
    expect(String(nameHTML('하늘', { name: id }))).toBe(String(nameHTML('하늘')));
  }
  expect(lookFrom({ c_hat: 'c_acc_wings' }, '하늘')).toEqual(lookFrom({}, '하늘'));
  expect(lookFrom(null, '하늘')).toEqual(lookFrom({}, '하늘'));
  expect(cleanFacilities(['waterpark', 'casino', 7])).toEqual(['waterpark']);
  expect(cleanFacilities('waterpark')).toEqual([]);
});

test('a game gets a whole skin, whatever the wallet names', () => {
  const green = itemById('sk_snake_green')?.data;
  expect(skinOf('snake')).toBe(green);
  Wallet.gotItem('sk_snake_gold');
  Wallet.equip('sk_snake_gold');
  expect(skinOf('snake')).toBe(itemById('sk_snake_gold')?.data);
  const later = { owned: { sk_snake_lava: 1 }, equip: { skin_snake: 'sk_snake_lava' } }; // kept by a later version
  // Written straight to storage, then loaded, because the item list lacks this id; `dataOf` then
  // falls back to the slot's default.
  localStorage.setItem('qm.wallet.guest', JSON.stringify(later));
  Wallet.load('guest');
  expect(skinOf('snake')).toBe(green);
});

test('clothes can be tried on before they are bought', () => {
  expect(myLook('하늘', { c_top: 'c_top_hanbok' }).top.kind).toBe('hanbok');
  // The second call shows that trying on left nothing equipped.
  expect(myLook('하늘').top.kind).toBe('tee');
});
