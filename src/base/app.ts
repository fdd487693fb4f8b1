// The app's identity and version. The server imports this file too, so it must not use the DOM.
import { DEPLOYMENT } from './deployment.ts';

export const APP = {
  name: '모라솔',
  version: '1.3.30',
  /** The id of the Android app. */
  packageId: 'com.morasol.app',
  /** The edition. Empty: the website's APK, which checks for updates itself. "galaxy": the store updates it. */
  store: DEPLOYMENT.storePage ? 'galaxy' : '',
  beta: true,
  contact: DEPLOYMENT.contact,
  /** The effective date of the terms and the privacy policy. */
  updated: '2026년 10월 27일',
  /** Points for signing up; the server grants the same. */
  welcome: 500,
} as const;

/** The build number of a version: "1.2.34" gives 10234, anything but major.minor.patch gives 0. */
export function codeOf(version: string): number {
  const part = /^(\d{1,3})\.(\d{1,2})\.(\d{1,2})$/.exec(version);
  return part ? Number(part[1]) * 10_000 + Number(part[2]) * 100 + Number(part[3]) : 0;
}
export const APP_BUILD = codeOf(APP.version);

/** The version of the socket protocol. Client and server must have the same. */
export const PROTOCOL = 2;
