import { setTranslator } from '../base/tr.ts';
import { patchCanvas } from './canvas.ts';
import { EN } from './en/index.ts';
import { compile, missing, translate } from './matcher.ts';
import { watchPage } from './page.ts';

/** Starts the English edition. Only an English page imports this module, and with it the dictionaries. */
export function start(): void {
  compile(EN);
  setTranslator(translate);
  document.documentElement.lang = 'en';
  patchCanvas();
  watchPage();
  // For the developer console: the texts that still need an entry.
  Object.assign(globalThis, { __i18nMissing: missing });
}
