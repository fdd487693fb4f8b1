import { vi } from 'vitest';

/** Replaces `localStorage` with an empty fake. Writing a key that matches `full` throws, as when storage is full. */
export function fakeStorage() {
  const device = { kept: new Map<string, string>(), full: /^$/ };
  const { kept } = device;
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem(key: string, text: string) {
      if (device.full.test(key)) throw new Error('No space');
      kept.set(key, text);
    },
    removeItem: (key: string) => void kept.delete(key),
    key: (i: number) => [...kept.keys()][i] ?? null,
    get length() {
      return kept.size;
    },
  });
  return device;
}
