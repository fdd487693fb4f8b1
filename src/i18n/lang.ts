import { chooseLang, type Lang, mayOffer, type Visit } from './choose.ts';

/** The English dictionaries are not part of this build: the page is Korean and offers nothing else. */
const ENGLISH = false;
const KEY = 'qm.lang';

const visit = (): Visit => ({
  address: location.href,
  referrer: document.referrer,
  agent: navigator.userAgent,
  language: navigator.languages?.[0] ?? navigator.language ?? 'ko',
  saved: localStorage.getItem(KEY),
});

/** Decided once, before anything is drawn. Korean if storage is blocked. */
export const LANG: Lang = ENGLISH ? decide() : 'ko';
export const isEn = LANG === 'en';

function decide(): Lang {
  try {
    const { lang, save } = chooseLang(visit());
    if (save) localStorage.setItem(KEY, lang);
    return lang;
  } catch {
    return 'ko';
  }
}

/** The text in the language of the page. */
export const tr = <T>(text: T): T => text;

/** Stores the choice and reloads the page in that language. */
export function setLang(lang: Lang): void {
  try {
    localStorage.setItem(KEY, lang);
  } catch {}
  const url = new URL(location.href);
  url.searchParams.delete('lang');
  history.replaceState(history.state, '', url);
  location.reload();
}

export function offerEnglish(): boolean {
  if (!ENGLISH || isEn) return false;
  try {
    return mayOffer(visit());
  } catch {
    return false;
  }
}
