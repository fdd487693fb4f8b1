// Who the app is. The local server reads this too, so no page names in here.

export const APP = {
  name: '모라솔',
  version: '1.3.30',
  /** Empty: the APK of the website, which checks for updates itself. "galaxy": a store does that. */
  store: '' as '' | 'galaxy',
  beta: true,
  contact: 'help@morasol.example',
  updated: '2026년 10월 27일',
  /** Points for signing up; the server grants the same. */
  welcome: 500,
} as const;

/** "1.3.30" → 10330; anything but major.minor.patch → 0. */
export function codeOf(version: string): number {
  const part = /^(\d{1,3})\.(\d{1,2})\.(\d{1,2})$/.exec(version);
  return part ? Number(part[1]) * 10_000 + Number(part[2]) * 100 + Number(part[3]) : 0;
}
export const APP_BUILD = codeOf(APP.version);

/** The number of the real-time protocol: both ends must speak the same. */
export const PROTOCOL = 2;
