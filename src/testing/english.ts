import { onTestFinished } from 'vitest';
import { setTranslator, tr } from '../base/tr.ts';
import { patch } from '../base/util.ts';
import { E } from '../engine/e.ts';
import { EN } from '../i18n/en/index.ts';
import { compile, missing, translate } from '../i18n/matcher.ts';

/** Runs the rest of the current test in English, as far as code asks for it through `tr`, `trAs` or `E.tr`. */
export function inEnglish(): void {
  compile(EN);
  missing.clear();
  setTranslator(translate);
  patch(E, { tr });
  onTestFinished(() => setTranslator((text) => text));
}
