// What stays Korean in the English edition, and why. Everything else needs an entry in src/i18n/en.

/** Files, by the start of their path. */
export const KEPT_FILES = [
  'src/i18n/', // the dictionaries, and the grammar that the matcher knows
  'src/testing/', // fakes
  'server/testing/',
];

/** Single texts, as `npm run english` prints them. */
export const KEPT_TEXTS: readonly string[] = [];
