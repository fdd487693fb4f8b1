/// <reference lib="webworker" />
import { patch } from '../base/util.ts';
import {
  APP_CACHE,
  type CacheVersions,
  canDonate,
  type FromWorker,
  isNetworkOnly,
  keyOf,
  type ListedFile,
  type OfflineList,
  switchOn,
  type ToWorker,
  unneeded,
} from './versions.ts';

// The service worker. Each version of the app has its own cache, which is used only when complete. A new version waits
// until a window asks for it; the other open windows keep the files of the version that they started with.

declare const self: ServiceWorkerGlobalScope;
/** Inlined by the build, so every deploy changes this script and the browser installs it. */
declare const VERSION: string;

/** The cache of this worker's version. */
const OWN = APP_CACHE + VERSION;
/** The cache for responses that are in no version's list, and for this worker's state. */
const COPIES = 'qm-rt';
const LIST = 'offline.json';
const COMPLETE = '__complete__';
const STATE = '__versions__';

const urlOf = (path: string) => new URL(path, self.registration.scope).href;
const stored = (path: string, cacheName = OWN) => caches.match(urlOf(path), { cacheName });
const storedList = async (cacheName?: string): Promise<OfflineList | undefined> =>
  (await stored(LIST, cacheName))?.json();
const isComplete = async (cacheName?: string) => (await stored(COMPLETE, cacheName)) !== undefined;
const json = (value: unknown) =>
  new Response(JSON.stringify(value), { headers: { 'content-type': 'application/json' } });

async function broadcast(message: FromWorker): Promise<void> {
  const windows = await self.clients.matchAll({ type: 'window', includeUncontrolled: true });
  for (const window of windows) window.postMessage(message);
}

// ── a new version ────────────────────────────────────────────────────────────────────────────────────────────────────

async function install(): Promise<void> {
  let [done, total] = [0, 0];
  try {
    const list = await newList();
    total = list.files.length;
    const cache = await caches.open(OWN);
    const donors = await findDonors(list).catch(() => []);
    await inFours(list.files, async (file) => {
      // Files stored by an earlier, failed attempt are kept.
      if (!(await cache.match(urlOf(file.path)))) {
        await cache.put(urlOf(file.path), (await reuse(file, donors)) ?? (await download(file)));
      }
      done++;
      if (done % 10 === 0 || done === total) {
        await broadcast({ t: 'sw-progress', done, total, bytes: list.bytes, version: VERSION });
      }
    });
    await cache.put(urlOf(LIST), json(list));
    await cache.put(urlOf(COMPLETE), new Response(VERSION));
  } catch (error) {
    const { name, message } = error as Error;
    await broadcast({ t: 'sw-failed', done, total, why: name === 'QuotaExceededError' ? 'quota' : message });
    throw error;
  }
  if (!self.registration.active) await self.skipWaiting();
}

/** Fetches from the network, bypassing the HTTP cache. */
async function fresh(path: string, tag: string): Promise<Response> {
  const response = await fetch(urlOf(`${path}?v=${tag}`), { cache: 'no-store' });
  if (!response.ok) throw new Error(`${path} ${response.status}`);
  return response;
}

async function newList(): Promise<OfflineList> {
  const list: OfflineList = await (await fresh(LIST, VERSION)).json();
  // The deploy is still under way: this script and the list differ. A later attempt will find them equal.
  if (list.version !== VERSION) throw new Error('version');
  return list;
}

async function download({ path, hash }: ListedFile): Promise<Response> {
  const response = await fresh(path, hash.slice(0, 10));
  if ((await sha256(response.clone())) !== hash) throw new Error(`hash ${path}`);
  // Browsers refuse a redirected response for a navigation, so it is copied into a plain one.
  return response.redirected ? new Response(response.body, response) : response;
}

interface Donor {
  readonly cache: string;
  readonly hashes: ReadonlyMap<string, string>;
}
/** Returns the complete older versions, from which unchanged files can be copied. */
async function findDonors(list: OfflineList): Promise<Donor[]> {
  const donors: Donor[] = [];
  for (const cache of await caches.keys()) {
    if (cache === OWN || !cache.startsWith(APP_CACHE) || !(await isComplete(cache))) continue;
    const old = await storedList(cache);
    if (old && canDonate(old, list)) donors.push({ cache, hashes: new Map(old.files.map((f) => [f.path, f.hash])) });
  }
  return donors;
}

async function reuse({ path, hash }: ListedFile, donors: readonly Donor[]): Promise<Response | undefined> {
  for (const { cache, hashes } of donors) {
    if (hashes.get(path) !== hash) continue;
    // The older cache may be deleted at any moment.
    const response = await stored(path, cache).catch(() => undefined);
    if (response && (await sha256(response.clone()).catch(() => '')) === hash) return response;
  }
  return undefined;
}

async function sha256(response: Response): Promise<string> {
  const digest = await crypto.subtle.digest('SHA-256', await response.arrayBuffer());
  return [...new Uint8Array(digest)].map((byte) => byte.toString(16).padStart(2, '0')).join('');
}

/** Runs `work` on four items at a time. A failure drops the queue, and is thrown once the running work has ended. */
async function inFours<T>(items: readonly T[], work: (item: T) => Promise<void>): Promise<void> {
  const queue = [...items];
  const failures: unknown[] = [];
  const loop = async () => {
    for (let item = queue.shift(); item !== undefined; item = queue.shift()) await work(item);
  };
  const stop = (error: unknown) => {
    queue.length = 0;
    failures.push(error);
  };
  await Promise.all([1, 2, 3, 4].map(() => loop().catch(stop)));
  if (failures.length) throw failures[0];
}

// ── who uses which version ───────────────────────────────────────────────────────────────────────────────────────────

let loading: Promise<CacheVersions> | undefined;
/** The stored state, read once. All handlers share and change the same object. */
const versions = (): Promise<CacheVersions> => (loading ??= readVersions());
async function readVersions(): Promise<CacheVersions> {
  const fallback = { clients: {}, retired: [] };
  const entry = await stored(STATE, COPIES).catch(() => undefined);
  return { ...fallback, ...(await entry?.json().catch(() => undefined)) };
}
async function saveVersions(): Promise<void> {
  const state = await versions();
  try {
    await (await caches.open(COPIES)).put(urlOf(STATE), json(state));
  } catch {} // storage is full: the state lasts in memory until the worker is stopped
}

const openClients = async () =>
  (await self.clients.matchAll({ type: 'all', includeUncontrolled: true })).map((client) => client.id);

async function activate(): Promise<void> {
  const state = await versions();
  const names = await caches.keys();
  patch(state, switchOn(state, OWN, await previousOf(state, names), await openClients()));
  await prune(names);
  await dropPageCopies().catch(() => {});
  await self.clients.claim();
  await broadcast({ t: 'sw-ready', version: VERSION });
}

/** Deletes the copies of pages that are in no version's list: they may name scripts that this deploy has removed. */
async function dropPageCopies(): Promise<void> {
  const copies = await caches.open(COPIES);
  for (const request of await copies.keys()) {
    const type = (await copies.match(request))?.headers.get('content-type');
    if (type?.startsWith('text/html')) await copies.delete(request);
  }
}

async function previousOf({ current }: CacheVersions, names: readonly string[]): Promise<string | undefined> {
  if (current === OWN) return undefined;
  if (current && names.includes(current)) return current;
  // An earlier generation of the worker kept no state.
  for (const name of names) if (name !== OWN && name.startsWith(APP_CACHE) && (await isComplete(name))) return name;
  return undefined;
}

/** Web workers that are pinned to a version, but not yet in the browser's list of clients. */
const starting = new Set<string>();

/** Forgets the clients that are gone, then deletes those of the caches that nobody needs. */
async function prune(names?: readonly string[]): Promise<void> {
  const state = await versions();
  const open = await openClients();
  for (const id of open) starting.delete(id);
  for (const id of Object.keys(state.clients)) {
    if (!open.includes(id) && !starting.has(id)) delete state.clients[id];
  }
  const { installing, waiting } = self.registration;
  const gone = unneeded(names ?? state.retired, state, Boolean(installing ?? waiting));
  state.retired = state.retired.filter((name) => !gone.includes(name));
  await Promise.all(gone.map((name) => caches.delete(name)));
  await saveVersions();
}

async function cacheFor(clientId: string): Promise<string> {
  const name = (await versions()).clients[clientId];
  return name && name !== OWN && (await caches.has(name)) ? name : OWN;
}

// ── requests ─────────────────────────────────────────────────────────────────────────────────────────────────────────

async function respond(event: FetchEvent): Promise<Response> {
  const { request } = event;
  const navigates = request.mode === 'navigate';
  if (navigates) event.waitUntil(prune());
  // A page that is loaded anew takes the current version.
  const cache = navigates ? OWN : await cacheFor(event.clientId);
  if (cache !== OWN && /^(shared)?worker$/.test(request.destination)) await pinWorker(event.resultingClientId, cache);

  const key = keyOf(request.url, self.registration.scope, navigates);
  // A damaged cache must not lock out a player who is online.
  const file = await caches.match(key, { cacheName: cache }).catch(() => undefined);
  return file ?? fromNetwork(event, cache);
}

/** Pins a web worker to the version of the window that starts it, so that its imports match. */
async function pinWorker(id: string, cache: string): Promise<void> {
  const { clients } = await versions();
  if (!id || clients[id]) return;
  clients[id] = cache;
  starting.add(id);
  await saveVersions();
}

async function fromNetwork(event: FetchEvent, cache: string): Promise<Response> {
  const { request } = event;
  try {
    const response = await fetch(request);
    if (response.ok && response.type === 'basic') event.waitUntil(keepCopy(request, response.clone()));
    return response;
  } catch {
    const copy = await caches.match(request, { ignoreSearch: true });
    if (copy) return copy;
    return (request.mode === 'navigate' && (await stored('index.html', cache))) || Response.error();
  }
}

async function keepCopy(request: Request, response: Response): Promise<void> {
  try {
    await (await caches.open(COPIES)).put(request, response);
  } catch {} // a partial response, or storage is full
}

// ── what the browser calls ───────────────────────────────────────────────────────────────────────────────────────────

async function sendStatus(client: Client): Promise<void> {
  await prune();
  const list = await storedList();
  const status: FromWorker = {
    t: 'sw-status',
    version: VERSION,
    ready: await isComplete(),
    files: list?.files.length ?? 0,
    bytes: list?.bytes ?? 0,
    stale: (await cacheFor(client.id)) !== OWN,
  };
  client.postMessage(status);
}

self.addEventListener('install', (event) => event.waitUntil(install()));
self.addEventListener('activate', (event) => event.waitUntil(activate()));
self.addEventListener('message', (event) => {
  const { t } = event.data as ToWorker;
  if (t === 'skip') event.waitUntil(self.skipWaiting());
  if (t === 'status' && event.source instanceof Client) event.waitUntil(sendStatus(event.source));
});
self.addEventListener('fetch', (event) => {
  const { origin, pathname } = new URL(event.request.url);
  if (event.request.method !== 'GET' || origin !== self.location.origin || isNetworkOnly(pathname)) return;
  event.respondWith(respond(event));
});
