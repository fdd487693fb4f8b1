import { guardBack } from './back-guard.ts';
import { isForIme } from './dom.ts';
import { emitter } from './emitter.ts';
import { emit } from './events.ts';
import { Settings } from './store.ts';

// The bridge to the Android shell (plugins, haptics, back button, app lifecycle), with fallbacks for browsers.

/** The methods of one shell plugin. An older shell may lack any of them. */
type Plugin = Readonly<Record<string, ((...args: unknown[]) => unknown) | undefined>>;
interface Shell {
  readonly native: boolean;
  readonly plugins: Readonly<Record<string, Plugin | undefined>>;
}
declare global {
  /** The Android shell puts this on the page before any of our code runs. */
  var MorasolShell: Shell | undefined;
}

export const isNative = globalThis.MorasolShell?.native === true;
/** Looked up at the moment of the call, as a plugin may register late. */
export const plugin = (name: string): Plugin | undefined => globalThis.MorasolShell?.plugins[name];
/** Calls a plugin method. Returns undefined if there is no shell, the shell lacks the method, or the call throws. */
export async function callShell(name: string, call: string, ...args: unknown[]): Promise<unknown> {
  try {
    return await plugin(name)?.[call]?.(...args);
  } catch {
    return undefined;
  }
}

// Unit tests import this where there is no page.
const browser: Partial<Navigator> = globalThis.navigator ?? {};
const agent = browser.userAgent ?? '';
export const isWeb = !isNative;
/** An iPad reports itself as a Mac, so the touch points are checked too. */
export const isIOS =
  /iPhone|iPad|iPod/.test(agent) || (browser.platform === 'MacIntel' && (browser.maxTouchPoints ?? 0) > 1);
export const isAndroid = /android/i.test(agent);
/** The page runs as an installed web app. */
export const isStandalone = (): boolean =>
  matchMedia('(display-mode: standalone)').matches || ('standalone' in navigator && navigator.standalone === true);

const VIB = { light: 8, medium: 18, heavy: 35, success: [12, 60, 18], error: [30, 50, 30] };
/** Desktop browsers have `vibrate` too, and do nothing. */
export const canVibrate = isNative || ('vibrate' in browser && Boolean(browser.maxTouchPoints));

export function haptic(kind: keyof typeof VIB = 'light'): void {
  if (!Settings.get('haptics')) return;
  if (plugin('Haptics')) {
    void callShell('Haptics', kind === 'success' || kind === 'error' ? 'notify' : 'impact', kind);
  } else if (browser.userActivation?.hasBeenActive !== false) {
    browser.vibrate?.(VIB[kind]);
  }
}

const backStack = new Set<{ readonly takes: () => boolean }>();
/** Adds a back-press handler, which returns true to consume the press. Newest runs first. Returns its remover. */
export function onBack(takes: () => boolean): () => void {
  const handler = { takes };
  backStack.add(handler);
  return () => void backStack.delete(handler);
}
const pressBack = (): boolean => [...backStack].reverse().some((handler) => handler.takes());

// In the shell, each of these may fire twice for one switch to the background.
const pauses = emitter<void>();
const resumes = emitter<void>();
export const onAppPause = (fn: () => void): (() => void) => pauses.on(fn);
export const onAppResume = (fn: () => void): (() => void) => resumes.on(fn);
const emitVisibility = (visible: boolean): void => (visible ? resumes : pauses).emit();

export const exitApp = (): void => void callShell('Lifecycle', 'exit');

const announced = new Map<string, number>();
/** Emits an app link, unless it repeats within 3 s: a cold start delivers the same link twice. */
export function openUrl(url: string, now = Date.now()): boolean {
  if (!url || now - (announced.get(url) ?? Number.NEGATIVE_INFINITY) < 3000) return false;
  announced.set(url, now);
  emit('qm:openurl', url);
  return true;
}

export function initNative(): void {
  const opened = (url: unknown) => typeof url === 'string' && openUrl(url);
  void callShell('Lifecycle', 'on', 'link', opened);
  void callShell('Lifecycle', 'launchLink').then(opened);
  void callShell('Lifecycle', 'on', 'back', () => pressBack() || exitApp());
  void callShell('Lifecycle', 'on', 'active', (active: unknown) => emitVisibility(active === true));

  document.addEventListener('visibilitychange', () => emitVisibility(!document.hidden));
  document.addEventListener('keydown', (e) => {
    // Ignore the Escape that cancels IME composition, and key repeats, which would close one layer after another.
    if (e.key === 'Escape' && !isForIme(e) && !e.repeat) pressBack();
  });
  if (isWeb) guardBack(pressBack);

  void callShell('StatusBar', 'set', { style: 'dark', color: '#0B0C1A' });
  setTimeout(() => void callShell('Splash', 'hide', { fade: 250 }), 150);
}
