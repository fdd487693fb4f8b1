import { APP, APP_BUILD, codeOf } from '../base/app.ts';
import { HOST } from '../base/config.ts';
import { DEPLOYMENT } from '../base/deployment.ts';
import { emitter } from '../base/emitter.ts';
import { isNative, plugin } from '../base/native.ts';
import { storage } from '../base/store.ts';

// The APK of the website does not update itself: this finds out that there is a newer one. Browsers always get the
// newest files, and a store looks after its own builds.

export interface VersionInfo {
  readonly version: string;
  readonly code: number;
  /** What is new, at most three lines. */
  readonly notes: readonly string[];
  /** The lowest Android API level that can install it; 0 when unknown. */
  readonly minSdk: number;
  readonly bytes: number;
  /** The lowest installed build that may still play online; 0 for all. */
  readonly minOnlineBuild: number;
}
interface UpdateState {
  status: 'idle' | 'checking' | 'latest' | 'new' | 'error' | 'store';
  /** The newer build, when one is known. */
  latest?: VersionInfo;
  lastOk: number;
  lastTry: number;
  inFlight?: Promise<VersionInfo | undefined>;
  /** The installed build, known after the first successful check. */
  build: number;
}

const TIME_LIMIT = 5000;
const REST = 6 * 3_600_000;
const REST_AFTER_ERROR = 60_000;
const SNOOZE = 24 * 3_600_000;
const SNOOZE_KEY = 'qm.updSnooze';
const SEEN_KEY = 'qm.updSeen';

const PACKAGE = 'com.morasol.app';
const UPDATE_PAGE = DEPLOYMENT.storePage || `${HOST}/app.html`;

/** Whether this build has to look for updates by itself. */
export const updatesItself = isNative && !APP.store;

const state: UpdateState = { status: APP.store ? 'store' : 'idle', lastOk: 0, lastTry: 0, build: 0 };
const changes = emitter<Readonly<UpdateState>>();
export const onUpdate = changes.on;
export const updateState = (): Readonly<UpdateState> => state;
export const updateInfo = (): VersionInfo | undefined => state.latest;

export function initUpdate(): void {
  if (!updatesItself) return;
  void checkUpdate();
  document.addEventListener('visibilitychange', () => {
    if (!document.hidden) void checkUpdate();
  });
  addEventListener('online', () => {
    if (state.status === 'error') void checkUpdate({ force: true });
  });
}

/** Answers the newer build, if there is one. Callers may ask as often as they like: one request serves them all. */
export async function checkUpdate({ force = false } = {}): Promise<VersionInfo | undefined> {
  if (!updatesItself) return undefined;
  if (state.inFlight) return state.inFlight;
  const now = Date.now();
  const rests = now - state.lastOk < REST || (state.status === 'error' && now - state.lastTry < REST_AFTER_ERROR);
  if (rests && !force) return state.latest;

  state.lastTry = now;
  if (state.status !== 'new') state.status = 'checking';
  state.inFlight = check();
  changes.emit(state);
  return state.inFlight;
}

async function check(): Promise<VersionInfo | undefined> {
  const found = await fetchMeta();
  if (found) {
    const { build } = await installedInfo();
    const isNew = found.code > build;
    Object.assign(state, { build, latest: isNew ? found : undefined, status: isNew ? 'new' : 'latest' });
    state.lastOk = Date.now();
  } else if (state.status !== 'new') {
    state.status = 'error'; // what was found earlier stays known
  }
  state.inFlight = undefined;
  changes.emit(state);
  return state.latest;
}

async function fetchMeta(): Promise<VersionInfo | undefined> {
  const abort = new AbortController();
  const timer = setTimeout(() => abort.abort(), TIME_LIMIT);
  try {
    const response = await fetch(`${HOST}/download/version.json`, { cache: 'no-store', signal: abort.signal });
    return response.ok ? readMeta(await response.json()) : undefined;
  } catch {
    return undefined;
  } finally {
    clearTimeout(timer);
  }
}

/** Nothing when any part of the file is not as it must be. */
export function readMeta(json: unknown): VersionInfo | undefined {
  const { version, code, packageId = PACKAGE, file, releaseNotes, minSdk, bytes, minOnlineBuild } = Object(json);
  if (typeof version !== 'string' || !codeOf(version) || code !== codeOf(version)) return undefined;
  if (packageId !== PACKAGE || typeof file !== 'string' || !file.startsWith('/download/')) return undefined;
  const whole = (value: unknown) => (Number.isInteger(value) ? Number(value) : 0);
  const notes: unknown[] = Array.isArray(releaseNotes) ? releaseNotes : [];
  return {
    version,
    code,
    notes: notes
      .flatMap((note) => (typeof note === 'string' && note.trim()) || [])
      .slice(0, 3)
      .map((note) => note.slice(0, 80)),
    minSdk: whole(minSdk),
    bytes: whole(bytes),
    minOnlineBuild: whole(minOnlineBuild),
  };
}

let installed: Promise<{ version: string; build: number }> | undefined;
/** What the shell says is installed; the page's own version where it cannot tell. */
export const installedInfo = () => (installed ??= askShell());
async function askShell() {
  const info = async () => plugin('Lifecycle')?.info?.(); // async, so that a throw becomes a rejection
  const told = Object(await info().catch(() => null));
  const build = Number(told.build);
  return {
    version: String(told.version || APP.version),
    build: Number.isInteger(build) && build > 0 ? build : APP_BUILD,
  };
}

/** The Android API level that a user agent tells of; 0 when it tells none. */
export function deviceSdk(agent = navigator.userAgent): number {
  const [, major, minor] = /Android (\d+)(?:\.(\d+))?/.exec(agent)?.map(Number) ?? [];
  if (!major) return 0;
  if (major < 7) return 23;
  if (major < 9) return (major === 7 ? 24 : 26) + (minor > 0 ? 1 : 0);
  return major + (major < 13 ? 19 : 20); // level 32 was a second edition of 12
}

/** This device's Android is too old for the new build. */
export function unsupported(update = updateInfo()): boolean {
  const sdk = deviceSdk();
  return update !== undefined && sdk > 0 && sdk < update.minSdk;
}
/** The installed build is too old to play online. */
export const onlineNeedsUpdate = (): boolean => state.build > 0 && state.build < (state.latest?.minOnlineBuild ?? 0);

/** Whether the player may be asked about the new build now. */
export function popupDue(): boolean {
  const { latest } = state;
  const until = storage.read<Record<string, number> | null>(SNOOZE_KEY, null);
  return latest !== undefined && !((until?.[latest.code] ?? 0) > Date.now());
}
export function snooze(): void {
  if (state.latest) storage.write(SNOOZE_KEY, { [state.latest.code]: Date.now() + SNOOZE });
}
/** True once for each new build. */
export function firstSeen(): boolean {
  const code = state.latest?.code;
  if (!code || storage.read(SEEN_KEY, 0) === code) return false;
  storage.write(SEEN_KEY, code);
  return true;
}

/** In the app shell this address opens in the system's browser. */
export function openUpdatePage(): void {
  location.href = UPDATE_PAGE;
}
