import { APP, PROTOCOL } from './app.ts';

export { APP, APP_BUILD } from './app.ts';

/** False while the address is one of the domains that are reserved for examples. */
export const hasContact = !/(\.example|@example\.(com|net|org))$/.test(APP.contact);

// Unit tests import this where there is no page.
const location: Location | URL = globalThis.location ?? new URL('http://localhost/');

/** The service origin. The Android build sets it; a web build lives on it. */
export const HOST = import.meta.env.VITE_HOST || location.origin;
/** Another server for this tab, on a developer's own machine only. */
const DEV = devServer();
const BASE = DEV ?? HOST;

export const API = { base: `${BASE}/api`, dev: DEV !== null } as const;
export const RT = { url: `${BASE.replace(/^http/, 'ws')}/rt`, version: PROTOCOL } as const;

function devServer(): string | null {
  const local = location.hostname === 'localhost' || location.hostname === '127.0.0.1';
  const appShell = location.protocol !== 'http:' && !location.port;
  if (!local || appShell) return null;
  try {
    const asked = new URLSearchParams(location.search).get('server');
    if (asked) sessionStorage.setItem('qm.dev.server', asked);
    const server =
      sessionStorage.getItem('qm.dev.server') || (location.port === '5173' ? 'http://127.0.0.1:8799' : 'prod');
    return server === 'prod' ? null : server;
  } catch {
    return null;
  }
}

/** Ads inside the Android app shell. The unit ids come with a release. */
export const ADS = {
  test: true,
  app: '',
  rewarded: '',
  interstitial: '',
  revive: '',
  everyGames: 4,
  gapMs: 300_000,
  graceMs: 180_000,
  firstDayFree: true,
  rewardedQuietMs: 1_800_000,
} as const;
/** Display ads of the web version: off, as no publisher id is set. */
export const WEB_ADS = { client: '', test: false, h5: false, rail: '', home: '', result: '' } as const;

interface Banner {
  readonly key: string;
  readonly width: number;
  readonly height: number;
  readonly enabled: boolean;
  /** Narrowest window that shows it. */
  readonly minWidth?: number;
  /** A side rail wants this much free margin beside the content; its own width when absent. */
  readonly minGap?: number;
}
/** The banner network of the web version. A unit without its zone key is never asked for. */
export const ADSTERRA = {
  enabled: true,
  native: { enabled: false, key: '', url: '' },
  banners: {
    home: { key: '', width: 728, height: 90, enabled: true, minWidth: 800 },
    guide: { key: '', width: 300, height: 250, enabled: false },
    mobile: { key: '', width: 320, height: 50, enabled: true, minWidth: 360 },
    rail: { key: '', width: 160, height: 600, enabled: true, minWidth: 1600, minGap: 160 },
    railLeft: { key: '', width: 160, height: 300, enabled: true, minWidth: 1600, minGap: 160 },
  } satisfies Record<string, Banner>,
} as const;
