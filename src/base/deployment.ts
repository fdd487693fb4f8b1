/// <reference types="vite/types/importMeta.d.ts" />
// The deployment settings: what differs from one operator's build to the next. They are fixed at build time, from the
// environment or `.env.production`. Each is '' when unset, and then its link, file, script or sentence is left out.
// The client, the server and the build tools all import this file, so it uses neither the DOM nor Node.

/** The environment variable behind each setting. `.env.example` explains them. */
export const VARIABLES = {
  origin: 'VITE_HOST',
  contact: 'VITE_CONTACT',
  apk: 'VITE_APK',
  /** Separated by "|". */
  apkNotes: 'VITE_APK_NOTES',
  apkNotesEn: 'VITE_APK_NOTES_EN',
  storePage: 'VITE_STORE_PAGE',

  portalToken: 'VITE_PORTAL_TOKEN',
  searchEngineToken: 'VITE_SEARCH_ENGINE_TOKEN',
  ownershipToken: 'VITE_OWNERSHIP_TOKEN',

  adApp: 'VITE_AD_APP',
  adRewarded: 'VITE_AD_REWARDED',
  adInterstitial: 'VITE_AD_INTERSTITIAL',
  adRevive: 'VITE_AD_REVIVE',

  webAdClient: 'VITE_WEB_AD_CLIENT',
  webAdScript: 'VITE_WEB_AD_SCRIPT',
  webAdBreaks: 'VITE_WEB_AD_BREAKS',
  webAdRail: 'VITE_WEB_AD_RAIL',
  webAdHome: 'VITE_WEB_AD_HOME',
  webAdResult: 'VITE_WEB_AD_RESULT',

  zoneOrigin: 'VITE_ZONE_ORIGIN',
  zoneNative: 'VITE_ZONE_NATIVE',
  zoneHome: 'VITE_ZONE_HOME',
  zoneGuide: 'VITE_ZONE_GUIDE',
  zoneMobile: 'VITE_ZONE_MOBILE',
  zoneRail: 'VITE_ZONE_RAIL',
  zoneRailLeft: 'VITE_ZONE_RAIL_LEFT',

  /** Separated by spaces. */
  adOrigins: 'VITE_AD_ORIGINS',
} as const;

export type Deployment = { readonly [Setting in keyof typeof VARIABLES]: string };
type Environment = Readonly<Record<string, unknown>>;

/** For build plugins, which get the environment as `config.env`. */
export const readDeployment = (env: Environment): Deployment =>
  Object.fromEntries(
    Object.entries(VARIABLES).map(([setting, variable]) => [setting, String(env[variable] ?? '').trim()]),
  ) as Deployment;

/** The settings of this build. All are empty in code that Vite has not compiled, such as its own plugins. */
export const DEPLOYMENT = readDeployment(import.meta.env ?? {});
