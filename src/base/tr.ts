// The way into the English edition for code that needs a translation itself. It lies in `base` so that every floor can
// call it; `i18n` hands in the matcher.

let translator = (text: string): string => text;

export function setTranslator(translate: typeof translator): void {
  translator = translate;
}

/** The text in the page's language. The page and the canvas translate by themselves: most code needs no call. */
export const tr = (text: string): string => translator(text);

/**
 * For a Korean text with several meanings: `ko` in Korean, and in English the entry of `key`, which names the meaning.
 * `trAs('3칸', '밭 3칸')` reads "3 plots", whatever the entry for "{0}칸" says.
 */
export function trAs(ko: string, key: string): string {
  const english = tr(key);
  return english === key ? ko : english;
}

export const GUEST_NICK = '게스트';
/** The words that stand in for a missing nickname. No member can take one as a nickname. */
export const STAND_INS: readonly string[] = [GUEST_NICK, '익명', '탈퇴한 친구', '나'];

/**
 * Translates only a stand-in, which may be numbered ("게스트 2"): a member's nickname may be an ordinary word, such as
 * 사과.
 */
export function shownNick(nick: string): string {
  const [word] = nick.split(/ \d/); // a nickname has no space
  return STAND_INS.includes(word) ? nick.replace(word, tr) : nick;
}
