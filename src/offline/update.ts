import { APP, APP_BUILD, codeOf } from '../base/app.ts';
import { HOST } from '../base/config.ts';
import { DEPLOYMENT } from '../base/deployment.ts';
import { emitter } from '../base/emitter.ts';
import { isNative, plugin } from '../base/native.ts';
import { storage } from '../base/store.ts';
import { patch } from '../base/util.ts';
import { isEn } from '../i18n/lang.ts';
import { VERSION_FILE } from './download.ts';

// Checks for a newer APK, as the one from the website does not update itself. Browsers get their updates through the
// service worker, and the store edition through the store.

interface VersionInfo {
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

const TIMEOUT_MS = 5000;
const CHECK_INTERVAL_MS = 6 * 3_600_000;
const RETRY_INTERVAL_MS = 60_000;
const SNOOZE = 24 * 3_600_000;
const SNOOZE_KEY = 'qm.updSnooze';
const SEEN_KEY = 'qm.updSeen';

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

/** Returns the newer build, if there is one. Cheap to call often: callers share one request, and checks are spaced. */
export async function checkUpdate({ force = false } = {}): Promise<VersionInfo | undefined> {
  if (!updatesItself) return undefined;
  if (state.inFlight) return state.inFlight;
  const now = Date.now();
  const tooSoon =
    now - state.lastOk < CHECK_INTERVAL_MS || (state.status === 'error' && now - state.lastTry < RETRY_INTERVAL_MS);
  if (tooSoon && !force) return state.latest;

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
    patch(state, { build, latest: isNew ? found : undefined, status: isNew ? 'new' : 'latest' });
    state.lastOk = Date.now();
  } else if (state.status !== 'new') {
    state.status = 'error'; // a newer build that was found earlier stays known
  }
  state.inFlight = undefined;
  changes.emit(state);
  return state.latest;
}

async function fetchMeta(): Promise<VersionInfo | undefined> {
  const abort = new AbortController();
  const timer = setTimeout(() => abort.abort(), TIMEOUT_MS);
  try {
    const response = await fetch(HOST + VERSION_FILE, { cache: 'no-store', signal: abort.signal });
    return response.ok ? readMeta(await response.json()) : undefined;
  } catch {
    return undefined;
  } finally {
    clearTimeout(timer);
  }
}

/** Parses version.json. Returns undefined if a required field is missing or wrong. */
export function readMeta(json: unknown): VersionInfo | undefined {
  const { version, code, packageId = APP.packageId, file, minSdk, bytes, minOnlineBuild, ...rest } = Object(json);
  if (typeof version !== 'string' || !codeOf(version) || code !== codeOf(version)) return undefined;
  if (packageId !== APP.packageId || typeof file !== 'string' || !file.startsWith('/download/')) return undefined;
  const whole = (value: unknown) => (Number.isInteger(value) ? Number(value) : 0);
  const given = isEn ? rest.releaseNotesEn : rest.releaseNotes;
  const notes: unknown[] = Array.isArray(given) ? given : [];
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
/** The installed version as the Android shell reports it, or else the page's own. */
const installedInfo = () => (installed ??= askShell());
async function askShell() {
  const info = async () => plugin('Lifecycle')?.info?.(); // async, so that a throw becomes a rejection
  const told = Object(await info().catch(() => null));
  const build = Number(told.build);
  return {
    version: String(told.version || APP.version),
    build: Number.isInteger(build) && build > 0 ? build : APP_BUILD,
  };
}

/** The Android API level of a user agent string; 0 if it names no Android version. */
export function deviceSdk(agent = navigator.userAgent): number {
  const [, major, minor] = /Android (\d+)(?:\.(\d+))?/.exec(agent)?.map(Number) ?? [];
  if (!major) return 0;
  if (major < 7) return 23;
  if (major < 9) return (major === 7 ? 24 : 26) + (minor > 0 ? 1 : 0);
  return major + (major < 13 ? 19 : 20); // Android 12 has two levels, 31 and 32
}

/** This device's Android is too old for the new build. */
export function unsupported(update = updateInfo()): boolean {
  const sdk = deviceSdk();
  return update !== undefined && sdk > 0 && sdk < update.minSdk;
}
/** The installed build is too old to play online. */
export const onlineNeedsUpdate = (): boolean => state.build > 0 && state.build < (state.latest?.minOnlineBuild ?? 0);

/** Until when not to ask again, by build. Kept here as well, since storage may be full. */
let snoozed: Readonly<Record<string, number>> | null = null;
/** Whether the player may be asked about the new build now. */
export function popupDue(): boolean {
  const { latest } = state;
  const until = snoozed ?? storage.read<typeof snoozed>(SNOOZE_KEY, null);
  return latest !== undefined && !((until?.[latest.code] ?? 0) > Date.now());
}
export function snooze(): void {
  if (!state.latest) return;
  snoozed = { [state.latest.code]: Date.now() + SNOOZE };
  storage.write(SNOOZE_KEY, snoozed);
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
