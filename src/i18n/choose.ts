import { urlOf } from '../base/route.ts';

export type Lang = 'ko' | 'en';

/** What the choice is made from. */
export interface Visit {
  readonly address: string;
  readonly referrer: string;
  readonly agent: string;
  readonly language: string;
  readonly saved: string | null;
}

const SOCIAL_CODES = ['tt', 'tiktok', 'ig', 'yt', 'fb', 'th', 'x', 'rd'];
const SOCIAL_HOSTS = [
  'tiktok.com',
  'instagram.com',
  'youtube.com',
  'youtu.be',
  'facebook.com',
  'threads.net',
  'threads.com',
  'x.com',
  't.co',
  'reddit.com',
];
const ROBOT = /bot|google|lighthouse|crawler|spider/i;

const isLang = (text: string | null): text is Lang => text === 'ko' || text === 'en';
const param = (address: string, name: string): string | null => new URL(address).searchParams.get(name);

/** The page's language, and whether to keep it: the address decides, then the saved choice, then where one comes from. */
export function chooseLang(visit: Visit): { readonly lang: Lang; readonly save: boolean } {
  const asked = param(visit.address, 'lang');
  if (isLang(asked)) return { lang: asked, save: true };
  if (isLang(visit.saved)) return { lang: visit.saved, save: false };
  return fromSocialSite(visit) ? { lang: 'en', save: true } : { lang: 'ko', save: false };
}

function fromSocialSite({ address, referrer, agent, language }: Visit): boolean {
  if (language.toLowerCase().startsWith('ko') || ROBOT.test(agent) || /headless/i.test(agent)) return false;
  if (SOCIAL_CODES.includes(param(address, 'from') ?? '')) return true;
  const host = urlOf(referrer)?.hostname ?? '';
  return SOCIAL_HOSTS.some((site) => host === site || host.endsWith(`.${site}`));
}

/** Whether a Korean page may offer English: nobody has chosen yet, and the browser speaks another language. */
export const mayOffer = ({ saved, language, agent }: Visit): boolean =>
  !saved && !language.toLowerCase().startsWith('ko') && !ROBOT.test(agent);
