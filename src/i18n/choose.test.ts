/*
 * Runs the language choice and the offer of English on made-up visits; each case states only the
 * facts that differ from a plain English-language visit.
 */
import { expect, test } from 'vitest';
import { chooseLang, mayOffer, type Visit } from './choose.ts';

/**
 * With no change the result is Korean, unsaved: an English browser alone does not bring English.
 * `change` is spread last, so its fields win over the defaults.
 */
const visit = (change: Partial<Visit> & { query?: string }): Visit => ({
  address: `https://morasol.example/${change.query ?? ''}`,
  referrer: '',
  agent: 'Mozilla/5.0 Chrome/150',
  language: 'en-US',
  saved: null,
  ...change,
});

// The last column is `save`: true when the address or a social site decided, false for a stored
// choice or the Korean fallback.
test.each<[string, Parameters<typeof visit>[0], string, boolean]>([
  ['the address decides', { query: '?lang=en', language: 'ko-KR', saved: 'ko' }, 'en', true],
  ['only exact words count', { query: '?lang=EN' }, 'ko', false],
  ['then the saved choice', { saved: 'en', language: 'ko-KR' }, 'en', false],
  ['an unknown saved word is passed over', { saved: 'fr', query: '?from=yt' }, 'en', true],
  ['a video site brings English', { query: '?from=yt' }, 'en', true],
  ['codes are exact', { query: '?from=YT' }, 'ko', false],
  ['a subdomain counts', { referrer: 'https://m.youtube.com/watch' }, 'en', true],
  ['another domain does not', { referrer: 'https://notyoutube.com/' }, 'ko', false],
  ['Koreans get Korean', { query: '?from=yt', language: 'ko' }, 'ko', false],
  ['robots too', { query: '?from=tt', agent: 'HeadlessChrome/150' }, 'ko', false],
])('%s', (_, change, lang, save) => expect(chooseLang(visit(change))).toEqual({ lang, save }));

test('English is offered only to those who never chose', () => {
  expect(mayOffer(visit({}))).toBe(true);
  // Any non-empty stored word blocks the offer, even one that `chooseLang` passes over.
  expect(mayOffer(visit({ saved: 'fr' }))).toBe(false);
  expect(mayOffer(visit({ language: 'ko-KR' }))).toBe(false);
  expect(mayOffer(visit({ agent: 'Googlebot/2.1' }))).toBe(false);
});
