// @vitest-environment happy-dom
// A member's wallet against scripted replies. server/devices.test.ts runs it against the real server.
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import type { Route } from '../net/routes.ts';
import { answers, device, fakeService, LIME, late, MINT, open, refusal, requests, signIn } from '../testing/account.ts';
import type { WalletRecord } from './record.ts';

fakeService();
// Vitest's fake clock also replaces Date, so Date.now() moves with wait() and the tests can
// measure back-off times exactly.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/**
 * Moves the fake clock on and lets promises settle between timers. Code that sleeps on a timer
 * gets no further without it, so a test that awaits such code directly would hang.
 */
const wait = (ms = 0) => vi.advanceTimersByTimeAsync(ms);
const sentTo = (route: Route) => requests.filter((request) => request.route === route).map(({ body }) => body);
/**
 * Throws the kind of error that fetch gives for a failed connection, so the caller can't tell
 * whether the server has handled the request.
 */
const offline = () => {
  throw new TypeError('no network');
};
/** Answers with each of `replies` in turn, and from then on with the last. */
const inTurn =
  (...replies: (object | (() => unknown))[]) =>
  () => {
    // The list shrinks with each request until one reply is left, which then repeats. A function
    // such as `offline` runs at the time of the request, so it throws there and not while the test
    // is being set up.
    const reply = replies.length > 1 ? replies.shift() : replies[0];
    return typeof reply === 'function' ? reply() : reply;
  };

/**
 * One rock on one cell, so the cell number identifies a garden. Cells count from 0: a 6 by 6 board
 * ends at 35, and layout(63, 8) uses the last cell of an 8 by 8 board.
 */
const layout = (cell: number, n = 6) => ({ n, tiles: { [cell]: 'gd_rock' } });
const OWNED = { gd_rock: 9, av_cat: 1, av_fox: 1, th_aurora: 1 };
/**
 * Garden revision 3 and cosmetics revision 1 match IN_STEP, so a sync between the two leaves
 * nothing to upload.
 */
const INVENTORY = { owned: OWNED, bal: 500, garden: layout(0), grev: 3, crev: 1 };
const IN_STEP = {
  owned: OWNED,
  synced: true,
  garden: layout(0),
  gsrv: { rev: 3, garden: layout(0) },
  gbase: 3,
  crev: 1,
};

/** Signs in on a device that has stored `record`, syncs with `inventory`, and subscribes as the shell does. */
async function member(record: Partial<WalletRecord> = IN_STEP, inventory: object = {}) {
  const Auth = await open('own origin');
  await signIn(Auth, MINT, { kind: 'web' });
  const [{ Wallet }, { sync }, { saveGarden }, { buy }, upload] = await Promise.all([
    import('./wallet.ts'),
    import('./sync.ts'),
    import('./garden-save.ts'),
    import('./buy.ts'),
    import('./upload.ts'),
  ]);
  // The record must be in storage before `load`, which reads it from there.
  device.kept.set(`qm.wallet.${MINT.id}`, JSON.stringify(record));
  Wallet.load(MINT.id);
  answers['GET /inventory'] = () => ({ ...INVENTORY, ...inventory });
  await sync(MINT.id, null);
  // Subscribed after the first sync, so the save at the end of that sync schedules no upload. The
  // debounce starts with the test's own first change.
  Wallet.on(() => upload.syncProfile());
  return {
    Auth,
    Wallet,
    ...upload,
    sync: () => sync(MINT.id, null),
    save: () => saveGarden(MINT.id, null),
    buy: (item: string) => buy({ uid: MINT.id, tok: null }, item),
  };
}

describe('sync', () => {
  const MINE = { garden: layout(1) };
  const EDITED = { ...IN_STEP, ...MINE, gdirty: true };
  const OPEN = { ...EDITED, gconf: { rev: 4, garden: layout(2) } };
  // The expected values are the garden's state, the cell of its rock and the revision in conflict.
  // Cell 0 is the server's garden, 1 this device's, 2 the conflict already open. With edits based
  // on revision 3, a server at 3 leaves them pending, while a server at 4 opens a conflict and the
  // rock stays on cell 1.
  test.each([
    ['a new device takes the garden', MINE, 5, ['saved', 0, undefined]],
    ['a new device takes a garden without revision, to save it', MINE, 0, ['pending', 0, undefined]],
    [
      'an edit before the first sync beats a garden without revision',
      { ...MINE, gdirty: true },
      0,
      ['pending', 1, undefined],
    ],
    ['an older version may have unsaved edits', { ...MINE, synced: true }, 5, ['conflict', 1, 5]],
    ['edits build on the same revision', EDITED, 3, ['pending', 1, undefined]],
    ['edits meet a newer revision', EDITED, 4, ['conflict', 1, 4]],
    ['a newer conflict replaces the open one', OPEN, 5, ['conflict', 1, 5]],
    ['an older revision changes nothing', OPEN, 2, ['conflict', 1, 4]],
  ])('%s', async (_, record, grev, expected) => {
    const { Wallet } = await member(record, { grev });
    // Number turns a one-element array into its element, so ['1'] gives 1. This works because
    // these layouts hold a single tile; two would give NaN.
    expect([Wallet.gardenState(), Number(Object.keys(Wallet.garden().tiles)), Wallet.conflict?.rev]).toEqual(expected);
  });

  test('the first sync takes the public cosmetics and leaves the private ones', async () => {
    const cos = { avatar: 'av_fox', theme: 'th_midnight' };
    const { Wallet } = await member({ equip: { avatar: 'av_cat', theme: 'th_aurora' } }, { cos });
    expect([Wallet.equipped('avatar'), Wallet.equipped('theme')]).toEqual(['av_fox', 'th_aurora']);
  });

  test('an inventory that a gift overtook is fetched again, four times at most', async () => {
    const { Wallet, sync } = await member();
    answers['GET /inventory'] = () => {
      // The gift arrives while the request is under way and raises `ownedGen`, so sync discards
      // the reply and asks again. One trophy is added per request, so a count of 4 is also the
      // number of requests.
      Wallet.gotItem('gd_trophy');
      return INVENTORY;
    };
    expect([await sync(), Wallet.count('gd_trophy')]).toEqual([null, 4]);
  });

  test("only a fresh inventory shrinks a board that stands on another device's new land", async () => {
    const { Wallet, sync, save, buy } = await member(EDITED);
    const old = late(INVENTORY);
    answers['GET /inventory'] = old.answer;
    // This request starts while revision 3 is the highest known. Its reply is held back until the
    // garden has moved to revision 4, which makes that inventory older than the garden.
    const syncing = sync();
    answers['POST /garden/save'] = () => refusal(409, { error: 'conflict', rev: 4, garden: layout(63, 8) });
    await save();
    Wallet.useServerGarden();
    // The late inventory lists no land for an 8 by 8 board, but at revision 3 it is older than the
    // garden at 4. The board therefore grows to fit its tiles; shrinking it would lose the rock on
    // cell 63.
    old.send();
    await syncing;
    answers['POST /shop/buy'] = () => ({ item: 'gd_flower', n: 1, bal: 430 });
    await buy('gd_flower');
    expect(Wallet.garden()).toEqual(layout(63, 8));

    // Now the inventory is as recent as the garden and still lists no extra land, so the board
    // shrinks to 6 by 6. Cell 63 lies beyond its 36 cells and the rock goes.
    answers['GET /inventory'] = () => ({ ...INVENTORY, grev: 4 });
    await sync();
    expect(Wallet.garden()).toEqual({ n: 6, tiles: {} });
  });
});

describe('uploads', () => {
  test('a failing save backs off under one id, while an edit or a reconnection does not wait for that', async () => {
    const { Wallet, retryProfile } = await member();
    const start = Date.now();
    const seconds: number[] = [];
    answers['POST /garden/save'] = () => {
      seconds.push(Math.floor((Date.now() - start) / 1000));
      return refusal(500, {});
    };
    Wallet.place(1, 'gd_rock');
    await wait(50_000);
    // The four sends so far carry the same unchanged layout, so they are repeats of one save and
    // share its id.
    expect(new Set(sentTo('POST /garden/save').map(({ mid }) => mid)).size).toBe(1);
    Wallet.place(2, 'gd_rock');
    await wait(10_000);
    retryProfile();
    await wait(6000);
    // The edit at 0 s is sent after the debounce at 2.5 s, then retried after 5, 10 and 20 s: 7.5,
    // 17.5 and 37.5. The next retry would be at 77.5, but the edit at 50 s goes out at 52.5. The
    // reconnection at 60 s sends at once and resets the wait to 5 s, hence 65.
    expect([seconds, Wallet.gardenState()]).toEqual([[2, 7, 17, 37, 52, 60, 65], 'offline']);
  });

  test('an edit after a save whose reply was lost goes on top of it, without a question', async () => {
    const { Wallet } = await member();
    // The server's garden at revision 4 is empty, just like the layout in the save whose reply was
    // lost. That shows the newer revision to be this device's own save, so the next one builds on
    // 4 and no conflict opens.
    const conflict = refusal(409, { error: 'conflict', rev: 4, garden: { n: 6, tiles: {} } });
    answers['POST /garden/save'] = inTurn(offline, conflict, { rev: 5, garden: layout(2) });
    Wallet.place(0, null);
    await wait(3000);
    Wallet.place(2, 'gd_rock');
    await wait(60_000);
    expect([sentTo('POST /garden/save').map(({ base }) => base), Wallet.gardenRev]).toEqual([[3, 3, 4], 5]);
  });

  test.each([
    ['an edit', true],
    ['a sync alone', false],
  ])('after the database was put back, %s leads to the question, and the answer is saved', async (_, isEdited) => {
    const { Wallet, sync } = await member();
    const older = { rev: 1, garden: layout(5) };
    answers['GET /inventory'] = () => ({ ...INVENTORY, grev: older.rev, garden: older.garden });
    // A server set back to revision 1 accepts only saves based on 1. This device still builds on
    // 3, so its first save is refused with the older garden.
    answers['POST /garden/save'] = ({ body }) =>
      Number(body.base) === older.rev ? { rev: 2, garden: body.garden } : refusal(409, { error: 'conflict', ...older });
    if (isEdited) Wallet.place(1, 'gd_rock');
    else await sync();
    await wait(60_000);
    // A minute passes with a single save sent: an open conflict holds back further ones until the
    // player has chosen.
    expect([Wallet.conflict, sentTo('POST /garden/save').length]).toEqual([older, 1]);
    Wallet.useMyGarden();
    await wait(2500);
    expect(Wallet.gardenRev).toBe(2);
  });

  test.each([
    [refusal(400, { error: 'items', m: '없어요', items: ['gd_cabin'] }), 1, { code: 'items', items: ['gd_cabin'] }],
    [refusal(409, { error: 'size', m: '없어요' }), 2, { code: 'bad', items: [] }],
  ])('a refused layout is not sent again until it changes (%j)', async (refused, sends, error) => {
    const { Wallet } = await member();
    answers['POST /garden/save'] = () => refused;
    Wallet.place(1, 'gd_rock');
    // Ten minutes is twice the longest back-off, so a retry on a timer would show up in the count.
    await wait(600_000);
    expect([sentTo('POST /garden/save').length, Wallet.gardenState()]).toEqual([sends, 'items']);
    expect(Wallet.gardenErr).toEqual({ ...error, msg: '없어요' });
    answers['POST /garden/save'] = () => ({ rev: 4, garden: layout(0) });
    Wallet.place(1, null);
    await wait(2500);
    expect(Wallet.gardenState()).toBe('saved');
  });

  test("nothing is uploaded before the sync, and then this device's last choice wins over a newer revision", async () => {
    const { Wallet, sync } = await member();
    // Loading again clears the mark that the inventory has been fetched. The upload due 2.5 s
    // after the choice of av_fox therefore ends without a request.
    Wallet.load(MINT.id);
    Wallet.equip('av_fox');
    await wait(5000);
    answers['GET /inventory'] = () => ({ ...INVENTORY, cos: { avatar: 'av_default' }, crev: 2 });
    answers['POST /profile'] = inTurn({ cos: 'stale', crev: 2, cosNow: {} }, { crev: 3 });
    await sync();
    Wallet.equip('av_cat');
    await wait(60_000);
    // Exactly two uploads, both with av_cat. The first still carries revision 1, because the
    // unsent choice was kept over the inventory's; the "stale" reply names revision 2, and the
    // second upload uses it.
    expect(sentTo('POST /profile')).toMatchObject([1, 2].map((crev) => ({ crev, cos: { avatar: 'av_cat' } })));
  });
});

describe('purchases', () => {
  test('a sync during the last wait of an unanswered purchase settles it afterwards', async () => {
    const { Wallet, buy, sync } = await member();
    answers['POST /shop/buy'] = offline;
    answers['POST /shop/resolve'] = () => ({ item: 'gd_tree', n: 1, bal: 200 });
    void buy('gd_tree');
    await wait(5000);
    await sync();
    // The purchase is still waiting for its own retry, so sync queues the settlement behind it and
    // returns without waiting for it.
    expect(sentTo('POST /shop/resolve')).toEqual([]);
    await wait(5000);
    expect([Wallet.pending, Wallet.count('gd_tree')]).toEqual([null, 1]);
  });

  test.each([
    ['"slow"', refusal(429, { error: 'slow' })],
    ['a dead token', refusal(401, { error: 'login' })],
    ['a proxy', refusal(403, {})],
  ])('a lost reply followed by %s stays pending, and the next press finds it bought', async (_, second) => {
    const { Wallet, buy } = await member();
    answers['POST /shop/buy'] = inTurn(offline, second);
    // The purchase sleeps between attempts, so the clock has to move while it is awaited.
    const [first] = await Promise.all([buy('gd_tree'), wait(7200)]);
    expect(first).toMatchObject({ ok: false, unknown: true });
    // Loads the record from storage, as a restart would, so the pending purchase must have been
    // written there.
    Wallet.load(MINT.id);
    answers['POST /shop/resolve'] = () => ({ item: 'gd_tree', n: 1, bal: 200 });
    expect([await buy('gd_tree'), Wallet.count('gd_tree')]).toEqual([{ ok: true, bal: 200, already: true }, 1]);
    // The attempts and the later question share one purchase id, which lets the server see them as
    // the same purchase.
    expect(new Set([...sentTo('POST /shop/buy'), ...sentTo('POST /shop/resolve')].map(({ rid }) => rid)).size).toBe(1);
  });

  test("after a change of account neither a retry nor a queued press is sent under the new one's cookie", async () => {
    const { Auth, Wallet, buy } = await member();
    answers['POST /shop/buy'] = offline;
    const presses = Promise.all([buy('gd_tree'), buy('gd_rock')]);
    await wait(100);
    await signIn(Auth, LIME, { kind: 'web' });
    Wallet.load(LIME.id);
    await wait(10_000);
    // An empty message tells a dropped press from a success, which would give false. The single
    // request is the first attempt, sent before the account changed.
    expect([(await presses).map((result) => !result.ok && result.msg), sentTo('POST /shop/buy').length]).toEqual([
      ['', ''],
      1,
    ]);
  });

  test.each([
    ['gd_trophy', '살 수 없는'],
    ['av_cat', '이미 가지고'],
    ['gd_rock', '기기 저장 공간이 부족해'],
  ])('%s is refused on a full device without a request', async (item, msg) => {
    const { buy } = await member();
    // Set after `member`, whose sync has to write the record. The first two items get their own
    // message even so; gd_rock gets past those checks and fails because the purchase can't be
    // recorded before it is sent.
    device.full = /wallet/;
    expect([await buy(item), sentTo('POST /shop/buy')]).toEqual([{ ok: false, msg: expect.stringContaining(msg) }, []]);
  });
});

test('usage signals form a chain that counts inputs, and that hiding the page or another account breaks', async () => {
  const { Auth } = await member();
  const { startActivity, usageToday } = await import('./activity.ts');
  const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(false);
  let n = 0;
  answers['POST /active'] = () => ({ n: ++n, today: { minutes: n, usageCap: 60 }, bal: 510 });
  startActivity();
  // A second start must not add a second chain, which would show as extra requests below.
  startActivity();
  await wait(2000);
  dispatchEvent(new Event('pointerdown'));
  await wait(58_000);
  // Changing the mocked value fires no event, so the return to the page further down dispatches
  // `visibilitychange` itself.
  hidden.mockReturnValue(true);
  dispatchEvent(new Event('keydown'));
  await wait(60_000);
  hidden.mockReturnValue(false);
  document.dispatchEvent(new Event('visibilitychange'));
  await wait(1500);
  expect([usageToday()?.minutes, Auth.user?.points]).toEqual([3, 510]);
  await signIn(Auth, LIME, { kind: 'web' });
  expect(usageToday()).toBeUndefined();
  await wait(60_000);
  // A signal that continues a chain repeats the `n` of the last reply; "-" marks a chain's start.
  // The pointerdown gives "1 1". The keydown on the hidden page is counted nowhere, and both the
  // return to the page and the new account start again with "0 -".
  expect(sentTo('POST /active').map(({ act, n }) => `${act} ${n ?? '-'}`)).toEqual(['0 -', '1 1', '0 -', '0 -']);
});
