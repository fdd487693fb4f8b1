import { urlOf } from '../base/route.ts';

// Chooses the page's language from the facts of a visit. Pure, so that it can be tested without a page.

export type Lang = 'ko' | 'en';

/** The inputs of the choice. `saved` is the language stored on the device. */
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

/** The language, and whether to store it. In order of priority: the address, the stored choice, the referrer. */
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

/** Whether a Korean page may offer English: no choice is stored, and the browser's language is not Korean. */
export const mayOffer = ({ saved, language, agent }: Visit): boolean =>
  !saved && !language.toLowerCase().startsWith('ko') && !ROBOT.test(agent);
