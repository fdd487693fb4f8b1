// The client's constants: where the server is, and the settings of the three ad channels.
import { APP, PROTOCOL } from './app.ts';
import { DEPLOYMENT } from './deployment.ts';

/** False while no contact address is set, or one at a domain that is reserved for examples. */
export const hasContact = APP.contact !== '' && !/(\.example|@example\.(com|net|org))$/.test(APP.contact);

// Node has no `location`. There, as in the site's generator, the address of `npm start` stands in.
const location: Location | URL = globalThis.location ?? new URL('http://localhost:8799/');

/** The service origin: the configured one, or else the page's own. */
export const HOST = DEPLOYMENT.origin || location.origin;
/** The server that `?server=` chose for this tab. Only on localhost. */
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

/** Ads inside the Android app shell. */
export const ADS = {
  /** Requests test ads. A release sets it to false. */
  test: true,
  app: DEPLOYMENT.adApp,
  rewarded: DEPLOYMENT.adRewarded,
  interstitial: DEPLOYMENT.adInterstitial,
  revive: DEPLOYMENT.adRevive,
  everyGames: 4,
  gapMs: 300_000,
  graceMs: 180_000,
  firstDayFree: true,
  rewardedQuietMs: 1_800_000,
} as const;
/** Display ads of the web version. Off without a publisher id. */
export const WEB_ADS = {
  client: DEPLOYMENT.webAdClient,
  script: DEPLOYMENT.webAdScript,
  test: false,
  /** Ads in the breaks of a game. */
  h5: DEPLOYMENT.webAdBreaks === 'on',
  rail: DEPLOYMENT.webAdRail,
  home: DEPLOYMENT.webAdHome,
  result: DEPLOYMENT.webAdResult,
} as const;

export interface Banner {
  readonly key: string;
  readonly width: number;
  readonly height: number;
  readonly enabled: boolean;
  /** The narrowest window that shows the banner, in pixels. */
  readonly minWidth?: number;
  /** A side rail needs this much free margin beside the content; its own width when absent. */
  readonly minGap?: number;
}
/** A zone key counts only when the origin of the network's scripts is set too. */
const zone = (key: string): string => DEPLOYMENT.zoneOrigin && key;
const nativeKey = zone(DEPLOYMENT.zoneNative);

/** The banner network of the web version. A unit without a zone key is never requested. */
export const ADSTERRA = {
  enabled: true,
  native: { enabled: false, key: nativeKey, url: nativeKey && `${DEPLOYMENT.zoneOrigin}/21/${nativeKey}` },
  banners: {
    home: { key: zone(DEPLOYMENT.zoneHome), width: 728, height: 90, enabled: true, minWidth: 800 },
    guide: { key: zone(DEPLOYMENT.zoneGuide), width: 300, height: 250, enabled: false },
    mobile: { key: zone(DEPLOYMENT.zoneMobile), width: 320, height: 50, enabled: true, minWidth: 360 },
    rail: { key: zone(DEPLOYMENT.zoneRail), width: 160, height: 600, enabled: true, minWidth: 1600, minGap: 160 },
    railLeft: {
      key: zone(DEPLOYMENT.zoneRailLeft),
      width: 160,
      height: 300,
      enabled: true,
      minWidth: 1600,
      minGap: 160,
    },
  } satisfies Record<string, Banner>,
} as const;
