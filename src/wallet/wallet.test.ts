// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest';
import { fakeStorage } from '../testing/storage.ts';
import { DEFAULTS, PUBLIC_SLOTS, STARTER } from './items/index.ts';
import type { WalletRecord } from './record.ts';
import { Wallet } from './wallet.ts';

let device: ReturnType<typeof fakeStorage>;
/**
 * Reads storage directly, past the Wallet. A key that isn't there gives null.
 */
const kept = (uid: string) => JSON.parse(device.kept.get(`qm.wallet.${uid}`) ?? 'null');
/**
 * Changes storage alone. A loaded Wallet goes on with its own record until `load` or a storage
 * event.
 */
const keep = (uid: string, record: unknown) => device.kept.set(`qm.wallet.${uid}`, JSON.stringify(record));

// Wallet is one object shared by all tests here, so each starts by loading the guest from a new,
// empty storage. The storage must be in place first, because `load` reads it.
beforeEach(() => {
  device = fakeStorage();
  Wallet.load('guest');
});

test('a new account has the starter garden, and its spare plants can be placed once each', () => {
  expect(Wallet.garden()).toEqual(STARTER.garden);
  expect(device.kept.size).toBe(0); // reading writes nothing
  expect([Wallet.spare('gd_flower'), Wallet.spare('gd_sprout'), Wallet.spare('gd_bush')]).toEqual([1, 1, 0]);
  expect(Wallet.place(0, 'gd_bush')).toBe(false);
  // The sprout on cell 14 replaces the flower there and was the only spare one, so cell 0 gets
  // none. Below, the flower count is 2 for that reason, and clearing cell 14 frees the sprout
  // again.
  expect([Wallet.place(14, 'gd_sprout'), Wallet.place(0, 'gd_sprout')]).toEqual([true, false]);
  expect([Wallet.spare('gd_flower'), Wallet.place(14, null), Wallet.spare('gd_sprout')]).toEqual([2, true, 1]);
  // Two placements succeeded and two were refused, so the edit generation is 2.
  expect(kept('guest')).toMatchObject({ gdirty: true, ggen: 2, gbase: 0 });
  // A new record copies the starter garden. If it shared the object, this edit would change the
  // garden of later new accounts too.
  expect(STARTER.garden.tiles[14]).toBe('gd_flower');
});

test('only what is owned and wearable is worn, and only what others see is marked for the server', () => {
  keep('u1234567', { owned: { th_aurora: 1, av_cat: 1, fr_gold: 1, gd_tree: 1, ld_8: 1, av_later: 1 } });
  Wallet.load('u1234567');
  // gd_tree, ld_8 and av_later are owned but can't be worn, and fr_neon isn't owned. "constructor"
  // is a name that plain objects inherit, so a careless lookup would find it.
  for (const id of ['gd_tree', 'ld_8', 'fr_neon', 'av_later', 'constructor']) expect(Wallet.equip(id)).toBe(false);
  // The theme isn't among the public slots, so wearing it leaves nothing to upload, unlike the
  // avatar on the next line.
  expect([Wallet.equip('th_aurora'), kept('u1234567').cdirty]).toEqual([true, false]);
  expect([Wallet.equip('av_cat'), kept('u1234567').cdirty]).toEqual([true, true]);
  Wallet.equip('fr_gold');
  expect(Wallet.equipOf('u1234567')).toMatchObject({ avatar: 'av_cat', frame: 'fr_gold', name: 'nm_default' });

  keep('u1234567', { ...kept('u1234567'), owned: {} }); // the server's list no longer has them
  Wallet.load('u1234567');
  // The record still names fr_gold as chosen, but a choice counts only while the item is owned, so
  // the default shows. Default items count as 1 even when the list of owned items is empty.
  expect([Wallet.equipped('frame'), Wallet.count('fr_none'), Wallet.count('gd_trophy')]).toEqual(['fr_none', 1, 0]);
  const defaults = PUBLIC_SLOTS.map((slot) => [slot, DEFAULTS[slot]]);
  expect(Object.entries(Wallet.equipOf('u7654321'))).toEqual(defaults);
});

test('records of older versions lose what no longer exists and gain what they lacked', () => {
  keep('u1234567', { owned: { gd_rock: 2 }, garden: { tiles: { 1: 'gd_rock' } }, coins: 90, crev: 4 });
  Wallet.load('u1234567');
  expect([Wallet.size(), Wallet.vis, Wallet.spare('gd_rock')]).toEqual([6, 'public', 1]);
  // Loading doesn't rewrite storage; this save does. The record was rebuilt from known fields, so
  // `coins` is gone and missing fields have their defaults.
  Wallet.save();
  expect(kept('u1234567')).toMatchObject({ crev: 4, gsrv: null, ggen: 0, cdirty: false });
  expect(kept('u1234567')).not.toHaveProperty('coins');
  // JSON that breaks off midway reads as no record, which gives the starter garden.
  device.kept.set('qm.wallet.u7654321', '{"owned":');
  expect(Wallet.gardenOf('u7654321')).toEqual(STARTER.garden);
});

test.each<unknown>([
  'text',
  { garden: 5 },
  { pending: { rid: 'r1', item: 'gd_rock', at: 5 } },
  { garden: [], owned: 'x', equip: 3 },
  { pending: { rid: 1 }, gsrv: 'x', gbase: {}, ggen: 'x', gconf: [], gmid: { mid: 'm' }, gerr: 1, gvis: 2, crev: -1 },
])('the damaged record %j loads as a new one', (damaged) => {
  // The reference is an untouched record after the same trip through storage, so both sides are
  // compared as JSON.
  Wallet.save();
  const fresh = kept('guest');
  keep('guest', damaged);
  Wallet.load('guest');
  Wallet.save();
  expect(kept('guest')).toEqual(fresh);
});

test('damaged entries are dropped, and everything else is read back unchanged', () => {
  const garden = { n: 8, tiles: { 63: 'gd_rock' } };
  // Nearly every field differs from its default, so one that isn't read back would show. The type
  // makes the compiler ask for any field added later.
  const intact: WalletRecord = {
    owned: { gd_rock: 2 },
    equip: { avatar: 'av_cat' },
    garden,
    synced: true,
    pending: { rid: `b${'0'.repeat(20)}`, item: 'ld_10', at: 5 },
    gsrv: { rev: 0, garden: null },
    gbase: 0,
    gdirty: true,
    ggen: 3,
    gconf: { rev: 2, garden },
    gmid: { mid: 'm1', gen: 3, sent: garden, base: 0 },
    gerr: { code: 'items', items: ['gd_rock'], msg: '없어요' },
    gvis: 'link',
    crev: 1,
    cdirty: true,
  };
  // Dropped are a count stored as text, an equipped item that isn't text, a tile that isn't text,
  // a cell that isn't a number, and cell 64, as an 8 by 8 board ends at 63.
  keep('guest', {
    ...intact,
    owned: { ...intact.owned, gd_bush: '1' },
    equip: { ...intact.equip, frame: {} },
    garden: { n: 8, tiles: { ...garden.tiles, 0: 7, 64: 'gd_rock', x: 'gd_rock' } },
  });
  Wallet.load('guest');
  Wallet.save();
  expect(kept('guest')).toEqual(intact);
});

test("a wallet that another tab moved in is not overwritten by this tab's next save", () => {
  Wallet.load('u1234567');
  keep('u1234567', { garden: { n: 6, tiles: { 1: 'gd_rock' } } });
  // Browsers send this event to the other tabs, not to the one that wrote, so the test dispatches
  // it. Without it, the next save would write this tab's old record over the new one.
  dispatchEvent(new StorageEvent('storage', { key: 'qm.wallet.u1234567' }));
  Wallet.place(2, 'gd_bush');
  expect(kept('u1234567').garden.tiles).toEqual({ 1: 'gd_rock', 2: 'gd_bush' });
});

test("a page that never loads a wallet still finds the guest's garden", async () => {
  const garden = { n: 6, tiles: { 1: 'gd_rock' } };
  keep('guest', { garden });
  // A fresh copy of the modules has loaded no account, though its owner is already "guest". The
  // garden must then come from storage, not from the initial record in memory.
  vi.resetModules();
  const { Wallet: unloaded } = await import('./wallet.ts');
  expect(unloaded.gardenOf('guest')).toEqual(garden);
});

test.each<[WalletRecord['gerr'], boolean]>([
  [{ code: 'items', items: ['gd_cabin'] }, false],
  [{ code: 'bad' }, false],
  [{ code: 'offline' }, true],
])('after the save problem %j an edit is a reason to try again', (gerr, stays) => {
  // "items" and "bad" are verdicts on the layout, which an edit changes, so they are cleared.
  // "offline" says nothing about the layout and stays.
  keep('guest', { gerr });
  Wallet.load('guest');
  Wallet.place(0, null);
  expect(kept('guest').gerr !== null).toBe(stays);
});

test('a full device keeps the change in memory and reports the failed save', () => {
  const heard = vi.fn();
  Wallet.on(heard);
  // The pattern matches any key, so writes fail; the later /^$/ matches none of the wallet's keys
  // and lets them through.
  device.full = /./;
  expect([Wallet.place(14, null), Wallet.stored, Wallet.spare('gd_flower')]).toEqual([true, false, 2]);
  Wallet.off(heard);
  device.full = /^$/;
  Wallet.gotItem('gd_trophy');
  // The next successful save writes the whole record, so nothing is left unsaved. The listener
  // heard the failed save once and was removed before the gift.
  expect([Wallet.stored, Wallet.count('gd_trophy'), heard.mock.calls.length]).toEqual([true, 1, 1]);
});

test('a wallet moves whole or not at all', () => {
  // Loading wrote nothing, so the guest has no stored wallet to move yet.
  expect(Wallet.migrate('guest', 'u1234567')).toBe('none');
  Wallet.gotItem('gd_rock');
  device.full = /./;
  // When the copy can't be written, the source must stay, or the wallet would be lost.
  expect([Wallet.migrate('guest', 'u1234567'), kept('guest').owned.gd_rock]).toEqual(['fail', 2]);
  device.full = /^$/;
  expect([Wallet.migrate('guest', 'u1234567'), kept('u1234567').owned.gd_rock, kept('guest')]).toEqual([
    'done',
    2,
    null,
  ]);
  keep('guest', {});
  // The target already has a wallet, so neither record is touched.
  expect([Wallet.migrate('guest', 'u1234567'), kept('guest')]).toEqual(['held', {}]);
});
