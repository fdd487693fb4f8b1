import { chooseLang, type Lang, mayOffer, type Visit } from './choose.ts';

const KEY = 'qm.lang';

const visit = (): Visit => ({
  address: location.href,
  referrer: document.referrer,
  agent: navigator.userAgent,
  language: navigator.languages?.[0] ?? navigator.language ?? 'ko',
  saved: localStorage.getItem(KEY),
});

/** Decided once, before anything is drawn. Korean if storage is blocked. */
const LANG: Lang = decide();
export const isEn = LANG === 'en';
export const otherLang: Lang = isEn ? 'ko' : 'en';

/** The address of a static page that has an English copy, in the language of this page. */
export const sitePage = (path: string): string => (isEn ? `/en${path}` : path);

function decide(): Lang {
  try {
    const { lang, save } = chooseLang(visit());
    if (save) localStorage.setItem(KEY, lang);
    return lang;
  } catch {
    return 'ko';
  }
}

/** Stores the choice and reloads the page in that language. */
export function setLang(lang: Lang): void {
  try {
    localStorage.setItem(KEY, lang);
  } catch {}
  dispatchEvent(new Event('qm:lang')); // importing `emit` would split the first script further
  const url = new URL(location.href);
  url.searchParams.delete('lang');
  history.replaceState(history.state, '', url);
  location.reload();
}

export function offerEnglish(): boolean {
  if (isEn) return false;
  try {
    return mayOffer(visit());
  } catch {
    return false;
  }
}
