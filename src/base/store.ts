import { emitter } from './emitter.ts';

// Safe access to the device's and the tab's storage, and the device's settings.

/** Accounts deleted since the page loaded. Writes for them are refused, or late async work would restore keys. */
const purged = new Set<string>();
const parts = (key: string): string[] => key.split('.').slice(1);

/** JSON values in a storage area. Nothing here throws: storage may be full, switched off or damaged. */
const jsonIn = (area: () => typeof localStorage) => ({
  read<T>(key: string, fallback: T): T {
    try {
      const text = area().getItem(key);
      return text ? JSON.parse(text) : fallback;
    } catch {
      return fallback;
    }
  },
  /** Returns false if the write failed. Callers with important data tell the player. */
  write(key: string, value: unknown): boolean {
    if (parts(key).some((part) => purged.has(part))) return false;
    try {
      area().setItem(key, JSON.stringify(value));
      return true;
    } catch {
      return false;
    }
  },
  remove(key: string): void {
    try {
      area().removeItem(key);
    } catch {}
  },
});

/** Device storage, which all tabs share. */
export const storage = {
  ...jsonIn(() => localStorage),
  /** Removes every key that has the account's id as one of its dot-separated parts. Returns how many. */
  purgeAccount(uid: string): number {
    if (!/^u[a-z0-9]{6,}$/.test(uid)) return 0;
    purged.add(uid);
    const own = keys().filter((key) => key.startsWith('qm.') && parts(key).includes(uid));
    for (const key of own) storage.remove(key);
    return own.length;
  },
};
/** The storage of this tab. It outlives a reload, has a quota of its own, and is gone when the tab is closed. */
export const tabStorage = jsonIn(() => sessionStorage);

/**
 * Calls `fn` when this page returns from the back/forward cache, where Safari keeps most pages that are left. Such a page
 * hears nothing of what happens meanwhile.
 */
export function onPageReturn(fn: () => void): void {
  // Unit tests import this where there is no window.
  globalThis.addEventListener?.('pageshow', (e) => {
    if ('persisted' in e && e.persisted) fn();
  });
}

/**
 * Calls `fn` when another tab changes the key that `key` returns at that moment, or clears storage, and on the page's
 * return. A module that keeps a stored record in memory must reload it then, or its next save would overwrite the other
 * page's.
 */
export function onOtherTabWrite(key: () => string, fn: () => void): void {
  globalThis.addEventListener?.('storage', (e) => {
    const changed = 'key' in e ? e.key : null; // the tools compile this file without DOM types
    if (changed === null || changed === key()) fn();
  });
  onPageReturn(fn);
}

/** Makes an untrusted value safe to destructure: anything but an object has no fields. */
export const fields = (value: unknown): Readonly<Record<string, unknown>> =>
  typeof value === 'object' && value !== null ? { ...value } : {};

function keys(): string[] {
  try {
    return Array.from({ length: localStorage.length }, (_, i) => localStorage.key(i) ?? '');
  } catch {
    return [];
  }
}

export interface SettingsRecord {
  sound: boolean;
  haptics: boolean;
  /** When not stored, this follows `sound`: older versions had only that switch. */
  music: boolean;
}
type Setting = keyof SettingsRecord;

const KEY = 'qm.settings';
function storedSettings(): SettingsRecord {
  const stored = fields(storage.read(KEY, null));
  return {
    sound: stored.sound !== false,
    haptics: stored.haptics !== false,
    music: (stored.music ?? stored.sound) !== false,
  };
}
let settings = storedSettings();
const changes = emitter<readonly [Setting, boolean]>();

/** Settings of the device, shared by all accounts on it. */
export const Settings = {
  get: (k: Setting): boolean => settings[k],
  set(k: Setting, v: boolean): void {
    settings[k] = v;
    storage.write(KEY, settings);
    changes.emit([k, v]);
  },
  toggle(k: Setting): boolean {
    Settings.set(k, !settings[k]);
    return settings[k];
  },
  on: (fn: (k: Setting, v: boolean) => void): (() => void) => changes.on(([k, v]) => fn(k, v)),
};

onOtherTabWrite(
  () => KEY,
  () => {
    const before = settings;
    settings = storedSettings();
    for (const k of ['sound', 'haptics', 'music'] as const) {
      if (settings[k] !== before[k]) changes.emit([k, settings[k]]);
    }
  },
);
