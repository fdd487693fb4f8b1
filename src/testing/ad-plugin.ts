import { vi } from 'vitest';

// A fake of the Android shell's ad plugin, and the settings that switch app ads on.

export const APP_AD_SETTINGS = {
  VITE_AD_APP: 'ca-app-pub-1234567890~1',
  VITE_AD_REWARDED: 'ca-app-pub-1234567890/2',
  VITE_AD_INTERSTITIAL: 'ca-app-pub-1234567890/3',
  VITE_AD_REVIVE: 'ca-app-pub-1234567890/4',
};

/** Every call succeeds at once until a test says otherwise. `emit` raises one of the plugin's events. */
export function fakeAdPlugin() {
  const listeners = new Map<string, () => void>();
  const succeeding = () => vi.fn(async (_options?: unknown): Promise<unknown> => undefined);
  const methods = {
    initialize: succeeding(),
    prepareRewarded: succeeding(),
    showRewarded: succeeding(),
    prepareInterstitial: succeeding(),
    showInterstitial: succeeding(),
    on: vi.fn(async (event: string, listener: () => void): Promise<unknown> => {
      listeners.set(event, listener);
      return { remove: () => listeners.delete(event) };
    }),
  };
  return { methods, listeners, emit: (event: string) => listeners.get(event)?.() };
}
