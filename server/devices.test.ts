// Runs the client's real wallet on two devices against the real server, over a network that reorders, delays and cuts
// requests and replies. One seeded generator decides everything, so a failing seed fails the same way every time.

import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { type Rng, randInt, rng } from '../src/base/seed.ts';
import type { GardenLayout } from '../src/base/terms.ts';
import type { PurchaseResult } from '../src/wallet/buy.ts';
import { itemById, STARTER } from '../src/wallet/items/index.ts';
import { type Db, openDb } from './base/db.ts';
import { signupForm } from './testing/bot.ts';
import { bearer, newFolder, serve } from './testing/server.ts';
import { pay } from './wallet/points.ts';

/** Set SEEDS for a longer search. */
const SEEDS = Array.from({ length: Number(process.env.SEEDS ?? 3) }, (_, i) => i + 1);
/**
 * Kept before `badNetwork` replaces the global, because requests still have to reach the server in
 * the end.
 */
const realFetch = fetch;
let server: Awaited<ReturnType<typeof serve>>;
let db: Db;
beforeAll(async () => {
  const data = newFolder();
  server = await serve({ data });
  // A second connection to the server's own database, for giving points and reading tables without
  // going through the network.
  db = openDb(data);
  vi.stubGlobal('navigator', {});
  vi.stubGlobal('addEventListener', () => {});
  vi.stubGlobal('dispatchEvent', () => {});
});
afterAll(async () => {
  vi.unstubAllGlobals();
  db.close();
  await server.stop();
});

/** Takes over `fetch`. Nothing moves until `step` picks one of the things that are under way. */
function badNetwork(random: Rng) {
  // What can happen next: a request that arrives, a reply that comes back, or a sleep that ends.
  // Picking from it at random is what reorders them.
  const underWay: (() => unknown)[] = [];
  const net = {
    faults: true,
    // Takes the place of the client's `sleep`. The wait ends when `step` picks it, so retries cost
    // no real time and their order follows the seed.
    later: () => new Promise<void>((done) => underWay.push(done)),
    onSend: (_token: string, _body: { item?: string; rid?: string }) => {},
    async step(): Promise<void> {
      // Waits for the server's answer if the pick is an arrival, so requests reach the server one
      // at a time in the order that the seed decides. With nothing under way the pick is undefined
      // and nothing happens.
      await underWay.splice(randInt(random, underWay.length), 1)[0]?.();
      // Lets the client react and queue its next request before the next pick. Without this the
      // choice would depend on timing and a seed would not repeat.
      await new Promise(setImmediate);
    },
    async drain(): Promise<void> {
      // A call that has just been started may not have sent its request yet, and the loop would
      // end at once on an empty list.
      await new Promise(setImmediate);
      while (underWay.length) await net.step();
    },
  };
  // With faults off this draws no random number and nothing fails.
  const fails = (chance: number) => net.faults && random() < chance;

  vi.stubGlobal('fetch', (url: string, { method, headers, body }: RequestInit) => {
    if (url.startsWith(server.url)) return realFetch(url, { method, headers, body }); // the test's own request
    net.onSend(new Headers(headers).get('authorization') ?? '', JSON.parse(String(body ?? '{}')));
    // Of 100 requests about 10 are turned away with 429 and 27 time out, half of which arrive
    // later. The other 63 arrive at once, but about 19 of their replies are lost after the server
    // has acted.
    return new Promise((resolve, reject) => {
      const reply = (status: number, text: string) => resolve({ ok: status === 200, status, text: async () => text });
      const arrive = async () => {
        const response = await realFetch(server.url + new URL(url).pathname, { method, headers, body });
        const text = await response.text();
        // The reply is a separate entry, so a later request can overtake it. After a timeout the
        // promise is already settled, and the reply of a late arrival changes nothing.
        underWay.push(() => (fails(0.3) ? reject(new TypeError('reply lost')) : reply(response.status, text)));
      };
      underWay.push(() => {
        if (fails(0.1)) return reply(429, '{"error":"slow","m":"slow"}');
        if (!fails(0.3)) return arrive();
        reject(new TypeError('timed out'));
        // Pushing twice means that one pick only puts the arrival on the list and another carries
        // it out, which leaves more time for a retry to get there first.
        if (fails(0.5)) underWay.push(() => underWay.push(arrive)); // it reaches the server after all
      });
    });
  });
  return net;
}
type Network = ReturnType<typeof badNetwork>;

/** Loads the wallet's modules anew on `stored`, as a page load does. */
async function openPage(net: Network, uid: string, tok: string, stored = new Map<string, string>()) {
  // Gives the page its own copy of the modules' state. The imports below share that copy, so pages
  // must be opened one after the other, never in parallel.
  vi.resetModules();
  vi.doMock('../src/base/util.ts', async (original) => ({ ...(await original<object>()), sleep: net.later }));
  const { storage } = await import('../src/base/store.ts');
  storage.read = (key, fallback) => JSON.parse(stored.get(key) ?? 'null') ?? fallback;
  // `Map.set` returns the map, so each write reports success.
  storage.write = (key, value) => Boolean(stored.set(key, JSON.stringify(value)));
  // Not through `Wallet`, whose lazy imports would all get the modules of the newest page.
  const { Wallet } = await import('../src/wallet/wallet.ts');
  const { sync } = await import('../src/wallet/sync.ts');
  const { saveGarden } = await import('../src/wallet/garden-save.ts');
  const { buy } = await import('../src/wallet/buy.ts');
  Wallet.load(uid);
  return {
    Wallet,
    tok,
    sync: () => sync(uid, tok),
    save: () => saveGarden(uid, tok),
    buy: (item: string) => buy({ uid, tok }, item),
    /** The old page's requests may still arrive, but nothing that it stores from now on counts. */
    reload: () => openPage(net, uid, tok, new Map(stored)),
  };
}
type Page = Awaited<ReturnType<typeof openPage>>;

/**
 * One account with two tokens, from signing up and from logging in. Each page gets its own empty
 * storage. `earn` and `inventory` bypass the bad network.
 */
async function twoDevices(nick: string, net: Network) {
  const form = signupForm(nick);
  const { user, token = '' } = (await server.request('POST /signup', form)).body;
  const second = (await server.request('POST /login', form)).body.token ?? '';
  return {
    uid: user.id,
    pages: [await openPage(net, user.id, token), await openPage(net, user.id, second)],
    earn: (points: number) => db.transaction(() => pay(db, user.id, 'play', points, Date.now())),
    inventory: async () => (await server.request('GET /inventory', {}, bearer(token))).body,
  };
}

test.each(SEEDS)('no press is charged twice and nothing paid for is missing (seed %i)', async (seed) => {
  const random = rng(seed);
  const net = badNetwork(random);
  const { uid, pages, earn, inventory } = await twoDevices(`구매${seed}`, net);
  const WISHES = ['gd_rock', 'gd_rock', 'gd_flower', 'gd_tree', 'av_cat', 'nm_mint', 'ld_8', 'ld_10'];

  // A device runs one purchase at a time, so the ids that it has sent since its last result belong to the next one.
  const sent = new Map(pages.map(({ tok }) => [`Bearer ${tok}`, new Set<string>()]));
  // A retry under the same id adds nothing to the set, while a new id for the same press would
  // show up as a possible second charge.
  net.onSend = (token, { item, rid }) => item && rid && sent.get(token)?.add(rid);
  const presses: { result: PurchaseResult; rids: string[] }[] = [];
  async function press(page: Page) {
    const result = await page.buy(WISHES[randInt(random, WISHES.length)]);
    const rids = sent.get(`Bearer ${page.tok}`);
    presses.push({ result, rids: [...(rids ?? [])] });
    rids?.clear();
  }

  for (let turn = 0; turn < 600; turn++) {
    const [page, roll] = [pages[randInt(random, 2)], random()];
    // A burst is one to six presses that nobody waits for, so the same device has several
    // purchases pending.
    if (roll < 0.04) for (let burst = randInt(random, 6); burst >= 0; burst--) void press(page);
    else if (roll < 0.07) void page.sync();
    else if (roll < 0.11) earn(randInt(random, 600));
    else await net.step();
  }
  // Faults stay on until all presses have a result. They end before the reload, so that the pages
  // can then catch up with the server.
  await net.drain();
  net.faults = false;
  const reloaded = [await pages[0].reload(), await pages[1].reload()];
  // `sync` can finish only while `drain` moves its requests, hence the pair. The second round
  // shows a page what the other one changed in the first.
  for (const page of [...reloaded, ...reloaded]) await Promise.all([page.sync(), net.drain()]);

  const charged = db.all<{ rid: string }>('select rid from purchases where account = ? and item not null', uid);
  for (const { result, rids } of presses) {
    const charges = charged.filter(({ rid }) => rids.includes(rid)).length;
    // A new purchase has exactly one charge, and a refusal or an item that was already owned has
    // none. An unknown outcome may have either, but never two.
    const allowed = result.ok ? [result.already ? 0 : 1] : result.unknown ? [0, 1] : [0];
    expect(allowed, JSON.stringify(result)).toContain(charges);
  }
  // Makes sure that the faults did lead to unknown outcomes, or the check above would prove
  // little.
  expect(presses.some(({ result }) => !result.ok && result.unknown)).toBe(true);

  const { owned, bal } = await inventory();
  const deltas = db.all<{ why: string; delta: number }>('select * from ledger where account = ? order by id', uid);
  // Replays the ledger from 0, so the starting points must be in it too. The balance may not dip
  // below 0 at any entry.
  let running = 0;
  for (const { delta } of deltas) expect((running += delta)).toBeGreaterThanOrEqual(0);
  expect(running).toBe(bal);
  const bills = deltas.filter(({ why }) => why === 'shop').map(({ delta }) => -delta);
  const goods = Object.entries(owned).flatMap(([id, n]) =>
    Array(n - (STARTER.owned[id] ?? 0)).fill(itemById(id)?.price?.p),
  );
  // Compares the amounts charged with the prices of the goods beyond the starter set. Both lists
  // are sorted in the same way, so only their contents matter.
  expect([bills.length, bills.sort()]).toEqual([charged.length, goods.sort()]);
  for (const { Wallet } of reloaded) {
    expect(Object.fromEntries(Object.keys(owned).map((id) => [id, Wallet.count(id)]))).toEqual(owned);
  }
});

/** The tiles as "row,column", which stays the same when the board grows. */
const spotsOf = (garden?: GardenLayout | null) =>
  garden ? Object.keys(garden.tiles).map((cell) => `${Math.floor(+cell / garden.n)},${+cell % garden.n}`) : [];

test.each(SEEDS)('a garden loses only the tiles that its owner gave up in a conflict (seed %i)', async (seed) => {
  const random = rng(seed);
  const net = badNetwork(random);
  const { uid, pages, earn, inventory } = await twoDevices(`정원${seed}`, net);
  earn(20_000);
  // 144 rocks cover a board of 12 by 12, so edits do not run out of them.
  db.run("update owned set n = 144 where account = ? and item = 'gd_rock'", uid);
  // Each spot is used once and never cleared by an edit, so one that is missing at the end was
  // either given up or lost.
  const used = new Set(spotsOf(STARTER.garden));
  const givenUp = new Set<string>();
  let conflicts = 0;

  /** Always on a new spot, and mostly at the edge, where a board that shrinks would lose it. */
  function edit({ Wallet }: Page) {
    const n = Wallet.size();
    // On a board of 8 this picks columns 5 to 7. Row 2 and column 7 make cell 23.
    const [row, column] = [randInt(random, n), n - 1 - randInt(random, 3)];
    if (!used.has(`${row},${column}`) && Wallet.place(row * n + column, 'gd_rock')) used.add(`${row},${column}`);
  }
  function choose({ Wallet }: Page) {
    if (!Wallet.conflict) return;
    conflicts++;
    const [mine, theirs] = [spotsOf(Wallet.garden()), spotsOf(Wallet.conflict.garden)];
    const [kept, dropped] = random() < 0.5 ? [mine, theirs] : [theirs, mine];
    // A tile that both gardens have is not given up, whichever of them is kept.
    for (const spot of dropped) if (!kept.includes(spot)) givenUp.add(spot);
    if (kept === mine) Wallet.useMyGarden();
    else Wallet.useServerGarden();
  }
  async function agree() {
    net.faults = false;
    // One device at a time catches up, settles its conflict and saves. The second round brings the
    // first device up to what the second one saved.
    for (const page of [...pages, ...pages]) {
      await Promise.all([page.sync(), net.drain()]);
      choose(page);
      await Promise.all([page.save(), net.drain()]);
    }
    net.faults = true;
  }

  // Both devices start from one saved garden and learn of the points and rocks that were put
  // straight into the database.
  await agree();
  for (let turn = 0; turn < 800; turn++) {
    const [i, roll] = [randInt(random, 2), random()];
    const page = pages[i];
    // The land on offer changes at turns 270 and 540. Only the first device buys it, so the other
    // meets a grown board through the server.
    const land = ['ld_8', 'ld_10', 'ld_12'][Math.floor(turn / 270)];
    if (roll < 0.06) edit(page);
    else if (roll < 0.3) void page.save();
    else if (roll < 0.34) void page.sync();
    else if (roll < 0.42) choose(page);
    else if (roll < 0.45) void page.buy(i ? 'gd_flower' : land);
    else if (roll < 0.453) pages[i] = await page.reload();
    else await net.step();
  }
  await net.drain();
  await agree();

  const { garden } = await inventory();
  for (const { Wallet } of pages) expect([Wallet.gardenState(), Wallet.garden()]).toEqual(['saved', garden]);
  expect([...used].filter((spot) => !givenUp.has(spot) && !spotsOf(garden).includes(spot))).toEqual([]);
  // Without a conflict the run would not have tested the choice between two gardens.
  expect(conflicts).toBeGreaterThan(0);
});

test.each(SEEDS)('a device that edits alone is never told of another (seed %i)', async (seed) => {
  const random = rng(seed);
  const net = badNetwork(random);
  const { uid, pages, inventory } = await twoDevices(`혼자${seed}`, net);
  db.run("update owned set n = 36 where account = ? and item = 'gd_rock'", uid);
  let [page] = pages;

  for (let turn = 0; turn < 600; turn++) {
    const [cell, roll] = [randInt(random, 36), random()];
    // Toggles one cell. A reload further down waits until nothing is under way, so no save of the
    // old page arrives after the new one has loaded.
    if (roll < 0.15) page.Wallet.place(cell, page.Wallet.garden().tiles[cell] ? null : 'gd_rock');
    else if (roll < 0.4) void page.save();
    else if (roll < 0.45) void page.sync();
    else if (roll < 0.455) page = await net.drain().then(page.reload);
    else await net.step();
    // Checked after each turn, since a conflict could vanish again before the end. A save whose
    // reply is lost has already raised the server's revision, so its repeat must be recognised by
    // its id.
    expect(page.Wallet.conflict).toBeNull();
  }
  await net.drain();
  net.faults = false;
  await Promise.all([page.sync(), net.drain()]);
  await Promise.all([page.save(), net.drain()]);
  expect([page.Wallet.gardenState(), page.Wallet.garden()]).toEqual(['saved', (await inventory()).garden]);
});
