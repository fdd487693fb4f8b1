import { emitter } from '../base/emitter.ts';
import { isWeb } from '../base/native.ts';
import { onPageReturn } from '../base/store.ts';
import { patch } from '../base/util.ts';
import { followInstall, isLocal } from './install.ts';
import type { FromWorker, ToWorker } from './versions.ts';

// The page's side of the service worker. A window never reloads because another window activated a new version: it keeps
// its own files and shows that an update is ready.

interface OfflineState {
  /** A worker is registered in this page, or being registered. */
  supported: boolean;
  /** The page opens without a network. */
  ready: boolean;
  /** Files stored so far, while a version installs. */
  progress?: { readonly done: number; readonly total: number };
  /** Why the last install or registration failed. */
  failed?: string;
  /** A new version is installed and waits to be activated. */
  waiting: boolean;
  /** A newer version is active, and this window still runs an older one. */
  stale: boolean;
  bytes: number;
  version: string;
}

const state: OfflineState = { supported: false, ready: false, waiting: false, stale: false, bytes: 0, version: '' };
const changes = emitter<Readonly<OfflineState>>();
export const swState = (): Readonly<OfflineState> => state;
export const onSwUpdate = changes.on;
function change(now: Partial<OfflineState>): void {
  patch(state, now);
  changes.emit(state);
}

let mayReload = () => true;
/** Sets the check for whether this window may reload now without losing anything, such as a round. */
export function setUpdateGuard(allows: () => boolean): void {
  mayReload = allows;
}
export const isReloadSafe = (): boolean => mayReload();

const workers = globalThis.navigator?.serviceWorker as ServiceWorkerContainer | undefined;
let registration: ServiceWorkerRegistration | undefined;
/** This window asked for the waiting version. */
let asked = false;
let reloading = false;

export function initPWA(): void {
  if (!isWeb) return;
  if (workers && isWanted(workers)) void followWorker(workers);
  navigator.storage?.persist?.().catch(() => false);
  followInstall();
  // Keeps Safari from zooming when two fingers play.
  document.addEventListener('gesturestart', (e) => e.preventDefault());
}

/** On localhost the worker is registered only with `?sw` in the address, or if one already controls the page. */
const isWanted = ({ controller }: ServiceWorkerContainer): boolean =>
  !isLocal() || controller !== null || new URLSearchParams(location.search).has('sw');

async function followWorker(workers: ServiceWorkerContainer): Promise<void> {
  state.supported = true;
  workers.addEventListener('message', (e) => onWorkerMessage(e.data));
  workers.addEventListener('controllerchange', async () => {
    await whenActivated(workers.controller);
    if (asked && mayReload()) return reload();
    asked = false;
    change({ waiting: hasWaiting() });
    askStatus();
  });
  // A new version does not take over the pages in Safari's back/forward cache, and removes their files.
  onPageReturn(async () => {
    await workers.getRegistration().catch(() => undefined); // until then the worker has its old state
    if (workers.controller?.state === 'redundant' && mayReload()) reload();
  });

  // A window that has just opened has nothing to lose, so it takes a waiting version at once. This comes before
  // `register`, which would first wait for any install under way.
  watch(await workers.getRegistration().catch(() => undefined));
  const switches = hasWaiting() && workers.controller !== null && applyUpdate() === 'reloaded';
  if (!switches) askStatus();
  await register(workers);
}

/**
 * Resolves when the worker is active. Activation can take a second and blocks page loads; a round may start in that
 * second, so the decision to reload must come after it.
 */
const whenActivated = (worker: ServiceWorker | null) =>
  new Promise<void>((done) => {
    if (worker?.state !== 'activating') return done();
    worker.addEventListener('statechange', () => done(), { once: true });
  });

const hasWaiting = () => Boolean(registration?.waiting);
const send = (worker: ServiceWorker | null | undefined, message: ToWorker) => worker?.postMessage(message);
/** After a hard reload the page has no controller. */
const askStatus = () => send(workers?.controller ?? registration?.active, { t: 'status' });

function onWorkerMessage(message: FromWorker): void {
  if (message.t === 'sw-progress') {
    const { done, total, bytes } = message;
    change({ progress: done < total ? { done, total } : undefined, bytes });
  }
  if (message.t === 'sw-failed') change({ failed: message.why || 'network', progress: undefined });
  if (message.t === 'sw-ready') askStatus();
  if (message.t === 'sw-status') {
    const { ready, bytes, version, stale } = message;
    change({
      ready,
      bytes,
      version,
      stale,
      failed: ready ? undefined : state.failed,
      waiting: stale ? hasWaiting() : state.waiting,
    });
  }
}

async function register(workers: ServiceWorkerContainer): Promise<void> {
  try {
    watch(await workers.register('/sw.js'));
  } catch {
    change({ failed: 'register' });
  }
}

function watch(found: ServiceWorkerRegistration | undefined): void {
  if (!found) return;
  registration = found;
  markWaiting();
  followNewWorker(found);
  found.onupdatefound = () => {
    change({ failed: undefined });
    followNewWorker(found);
  };
}

function followNewWorker({ installing: worker }: ServiceWorkerRegistration): void {
  if (!worker) return;
  worker.onstatechange = () => {
    if (worker.state === 'installed') markWaiting();
    if (worker.state === 'redundant' && !hasWaiting() && !state.ready) {
      change({ failed: state.failed ?? 'network', progress: undefined });
    }
  };
}

function markWaiting(): void {
  const waiting = hasWaiting() && Boolean(workers?.controller);
  change({ waiting, stale: state.stale && !waiting });
}

/** Switches this window to the newest version; returns "busy" if a reload would lose something. */
export function applyUpdate(): 'busy' | 'reloaded' {
  if (!mayReload()) return 'busy';
  if (registration?.waiting) void switchTo(registration.waiting);
  else reload();
  return 'reloaded';
}

const TRIES = 5;
/**
 * Chromium activates a new worker once the old one has stopped. A request at that moment restarts the old worker, and
 * the new one then waits until the next navigation in our scope. A hidden frame supplies that navigation.
 */
async function switchTo(worker: ServiceWorker): Promise<void> {
  asked = true;
  send(worker, { t: 'skip' });
  for (let i = 0; i < TRIES; i++) {
    await new Promise((done) => setTimeout(done, 1000));
    if (worker.state !== 'installed') return;
    loadInHiddenFrame('/api/meta');
  }
  asked = false; // a reload much later would surprise the player
}

function loadInHiddenFrame(address: string): void {
  const frame = document.createElement('iframe');
  frame.hidden = true;
  frame.src = address;
  frame.onload = () => frame.remove();
  document.body.append(frame);
}

function reload(): void {
  if (reloading) return;
  reloading = true;
  location.reload();
}

/** A first install that failed leaves no registration behind, so this registers anew. */
export async function retryOffline(): Promise<void> {
  change({ failed: undefined, progress: undefined });
  if (!workers || !state.supported) return;
  await register(workers);
  await registration?.update().catch(() => change({ failed: state.failed ?? 'network' }));
}
