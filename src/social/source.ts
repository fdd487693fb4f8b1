import { urlOf } from '../base/route.ts';

// Works out where a visitor came from. The result is kept in the tab's session storage, so it survives navigation
// within the site.

/** Referrer domains by label; the first match wins. `*` matches any country's ending. */
const SITES: readonly (readonly [label: string, ...domains: string[]])[] = [
  ['youtube', 'youtube.com', 'youtu.be'],
  ['instagram', 'instagram.com'],
  ['naver', 'naver.com', 'naver.me'],
  ['google', 'google.*'],
  ['daum', 'daum.net'],
  ['kakao', 'kakao.com'],
  ['bing', 'bing.com'],
  ['facebook', 'facebook.com'],
  ['x', 't.co', 'x.com', 'twitter.com'],
  ['threads', 'threads.net', 'threads.com'],
  ['tiktok', 'tiktok.com'],
  ['reddit', 'reddit.com', 'redd.it'],
  ['itch', 'itch.io', 'itch.zone'],
  ['band', 'band.us'],
  ['pinterest', 'pinterest.*', 'pin.it'],
];

const isOn = (host: string, domain: string): boolean =>
  new RegExp(`(^|\\.)${domain.replaceAll('.', '\\.').replace('*', '[a-z.]+')}$`).test(host);
const siteOf = (host: string): string =>
  SITES.find(([, ...domains]) => domains.some((domain) => isOn(host, domain)))?.[0] ?? 'other';

/** The form of a link's `from` parameter. */
export const MARK = /^[a-z0-9]{2,12}$/;

/** The link's `from` parameter, else the referring site, else the label stored earlier. */
export function sourceOf(address = location.href, referrer = document.referrer): string {
  const here = new URL(address);
  const mark = MARK.exec(here.searchParams.get('from') ?? '')?.[0];
  const from = urlOf(referrer)?.hostname ?? here.hostname;
  const site = from === here.hostname ? null : siteOf(from);
  const label = mark ?? site ?? (tabStore.getItem('qm.src') || 'direct');
  tabStore.setItem('qm.src', label);
  return label;
}

/** The post or video that led here; empty when none is named. */
export function contentOf(address = location.href): string {
  const { searchParams } = new URL(address);
  const tag = /^[\w-]{1,24}$/.exec(searchParams.get('c') || (searchParams.get('utm_content') ?? ''))?.[0].toLowerCase();
  if (tag) tabStore.setItem('qm.cid', tag);
  return tag ?? tabStore.getItem('qm.cid') ?? '';
}

/** Session storage that never throws. If the browser refuses it, nothing is remembered. */
export const tabStore: Pick<Storage, 'getItem' | 'setItem'> = {
  getItem(key) {
    try {
      return sessionStorage.getItem(key);
    } catch {
      return null;
    }
  },
  setItem(key, value) {
    try {
      sessionStorage.setItem(key, value);
    } catch {}
  },
};
