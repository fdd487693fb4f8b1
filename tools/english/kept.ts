// What stays Korean in the English edition, and why. Everything else needs an entry in src/i18n/en.

/** Files, by the start of their path. */
export const KEPT_FILES = [
  'src/i18n/', // the dictionaries, and the grammar that the matcher knows
  'src/base/korean.ts', // particles, which the matcher drops
  'src/account/blocked-words.ts', // never shown
  'src/catalogue/articles.ts', // the articles are Korean, so English home has no reading list
  'src/testing/', // fakes
  'server/testing/',
  'server/main.ts', // writes to the terminal
  'server/http/files.ts', // the server's own "not found" page, which loads no script
  'admin/', // the admin's own page, which loads no translation
  'src/shell/pages/admin.ts',
];

/** Single texts, as `npm run english` prints them. */
export const KEPT_TEXTS: readonly string[] = [
  '한국어', // the language's own name
  '모라솔을 영어로 볼 수 있어요', // the offer of English, shown on Korean pages only
  '없는 게임: {0}', // a programming error, never shown
];
