import { readFileSync } from 'node:fs';

/** Joins files of site/styles/ into one style sheet. */
export const styleSheet = (...names: string[]): string =>
  names.map((name) => readFileSync(new URL(`styles/${name}.css`, import.meta.url), 'utf8')).join('\n');
