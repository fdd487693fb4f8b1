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
export const LANG: Lang = decide();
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

let translator = (text: string): string => text;

/** Hands in the matcher, which a Korean page never loads. */
export function setTranslator(translate: typeof translator): void {
  translator = translate;
}

/** The text in the page's language. The page and the canvas translate by themselves: this is for code that needs it. */
export const tr = (text: string): string => translator(text);

/**
 * For a Korean text with several meanings: `ko` in Korean, and in English the entry of `key`, which names the meaning.
 * `trAs('3칸', '밭 3칸')` reads "3 plots", whatever the entry for "{0}칸" says.
 */
export function trAs(ko: string, key: string): string {
  const english = tr(key);
  return english === key ? ko : english;
}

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
  if (isEn) return false;
  try {
    return mayOffer(visit());
  } catch {
    return false;
  }
}
