import { urlOf } from '../base/route.ts';

// Where a visitor came from. The tab keeps the answer, so that it outlives a walk through the site.

type TabStore = Pick<Storage, 'getItem' | 'setItem'>;

/** The first row that fits counts. The asterisk stands for the endings of all countries. */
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

/** The mark of the link that was followed, else the site that it stood on. */
export function sourceOf(address = location.href, referrer = document.referrer, store: TabStore = tabStore): string {
  const here = new URL(address);
  const mark = /^[a-z0-9]{2,12}$/.exec(here.searchParams.get('from') ?? '')?.[0];
  const from = urlOf(referrer)?.hostname ?? here.hostname;
  const site = from === here.hostname ? null : siteOf(from);
  const label = mark ?? site ?? (store.getItem('qm.src') || 'direct');
  store.setItem('qm.src', label);
  return label;
}

/** The post or video that led here; empty when none is named. */
export function contentOf(address = location.href, store: TabStore = tabStore): string {
  const { searchParams } = new URL(address);
  const tag = /^[\w-]{1,24}$/.exec(searchParams.get('c') || (searchParams.get('utm_content') ?? ''))?.[0].toLowerCase();
  if (tag) store.setItem('qm.cid', tag);
  return tag ?? store.getItem('qm.cid') ?? '';
}

/** The browser may refuse its storage; the answer then serves this page alone. */
const tabStore: TabStore = {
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
