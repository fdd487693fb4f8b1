import { beforeEach, expect, test, vi } from 'vitest';
import { DEFAULTS, PUBLIC_SLOTS, STARTER } from './items/index.ts';
import { Wallet, type WalletRecord } from './wallet.ts';

const device = new Map<string, string>();
let full = false;
vi.stubGlobal('localStorage', {
  getItem: (key: string) => device.get(key) ?? null,
  setItem(key: string, text: string) {
    if (full) throw new Error('full');
    device.set(key, text);
  },
  removeItem: (key: string) => device.delete(key),
});
const kept = (uid: string) => JSON.parse(device.get(`qm.wallet.${uid}`) ?? 'null');
const keep = (uid: string, record: object) => device.set(`qm.wallet.${uid}`, JSON.stringify(record));

beforeEach(() => {
  device.clear();
  full = false;
  Wallet.load('guest');
});

test('a new account has the starter garden, and its spare plants can be placed once each', () => {
  expect(Wallet.garden()).toEqual(STARTER.garden);
  expect(device.size).toBe(0); // reading writes nothing
  expect([Wallet.spare('gd_flower'), Wallet.spare('gd_sprout'), Wallet.spare('gd_bush')]).toEqual([1, 1, 0]);
  expect(Wallet.place(0, 'gd_bush')).toBe(false);
  expect([Wallet.place(14, 'gd_sprout'), Wallet.place(0, 'gd_sprout')]).toEqual([true, false]);
  expect([Wallet.spare('gd_flower'), Wallet.place(14, null), Wallet.spare('gd_sprout')]).toEqual([2, true, 1]);
  expect(kept('guest')).toMatchObject({ gdirty: true, ggen: 2, gbase: 0 });
  expect(STARTER.garden.tiles[14]).toBe('gd_flower');
});

test('only what is owned and wearable is worn, and only what others see is marked for the server', () => {
  keep('u1234567', { owned: { th_aurora: 1, av_cat: 1, fr_gold: 1, gd_tree: 1, ld_8: 1, av_later: 1 } });
  Wallet.load('u1234567');
  for (const id of ['gd_tree', 'ld_8', 'fr_neon', 'av_later', 'constructor']) expect(Wallet.equip(id)).toBe(false);
  expect([Wallet.equip('th_aurora'), kept('u1234567').cdirty]).toEqual([true, false]);
  expect([Wallet.equip('av_cat'), kept('u1234567').cdirty]).toEqual([true, true]);
  Wallet.equip('fr_gold');
  expect(Wallet.equipOf('u1234567')).toMatchObject({ avatar: 'av_cat', frame: 'fr_gold', name: 'nm_default' });

  keep('u1234567', { ...kept('u1234567'), owned: {} }); // the server's list no longer has them
  Wallet.load('u1234567');
  expect([Wallet.equipped('frame'), Wallet.count('fr_none'), Wallet.count('gd_trophy')]).toEqual(['fr_none', 1, 0]);
  const defaults = PUBLIC_SLOTS.map((slot) => [slot, DEFAULTS[slot]]);
  expect(Object.entries(Wallet.equipOf('u7654321'))).toEqual(defaults);
});

test('records of older versions lose what no longer exists and gain what they lacked', () => {
  keep('u1234567', { owned: { gd_rock: 2 }, garden: { tiles: { 1: 'gd_rock' } }, coins: 90, crev: 4 });
  Wallet.load('u1234567');
  expect([Wallet.size(), Wallet.vis, Wallet.spare('gd_rock')]).toEqual([6, 'public', 1]);
  Wallet.save();
  expect(kept('u1234567')).toMatchObject({ crev: 4, gsrv: null, ggen: 0, cdirty: false });
  expect(kept('u1234567')).not.toHaveProperty('coins');
  device.set('qm.wallet.u7654321', '{"owned":');
  expect(Wallet.gardenOf('u7654321')).toEqual(STARTER.garden);
});

test.each<[WalletRecord['gerr'], boolean]>([
  [{ code: 'items', items: ['gd_cabin'] }, false],
  [{ code: 'bad' }, false],
  [{ code: 'offline' }, true],
])('after the save problem %j an edit is a reason to try again', (gerr, stays) => {
  keep('guest', { gerr });
  Wallet.load('guest');
  Wallet.place(0, null);
  expect(kept('guest').gerr !== null).toBe(stays);
});

test('a full device keeps the change in hand and says so', () => {
  const heard = vi.fn();
  Wallet.on(heard);
  full = true;
  expect([Wallet.place(14, null), Wallet.stored, Wallet.spare('gd_flower')]).toEqual([true, false, 2]);
  Wallet.off(heard);
  full = false;
  Wallet.gotItem('gd_trophy');
  expect([Wallet.stored, Wallet.count('gd_trophy'), heard.mock.calls.length]).toEqual([true, 1, 1]);
});

test('a wallet moves whole or not at all', () => {
  expect(Wallet.migrate('guest', 'u1234567')).toBe('none');
  Wallet.gotItem('gd_rock');
  full = true;
  expect([Wallet.migrate('guest', 'u1234567'), kept('guest').owned.gd_rock]).toEqual(['fail', 2]);
  full = false;
  expect([Wallet.migrate('guest', 'u1234567'), kept('u1234567').owned.gd_rock, kept('guest')]).toEqual([
    'done',
    2,
    null,
  ]);
  keep('guest', {});
  expect([Wallet.migrate('guest', 'u1234567'), kept('guest')]).toEqual(['held', {}]);
});
