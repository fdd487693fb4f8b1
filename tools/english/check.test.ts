/*
 * Keeps the English dictionaries complete and consistent: the sources go through the same check as
 * in `npm run english`, then the dictionaries' entries are tested for their form and for clashes
 * with the merged EN.
 */
import { expect, test } from 'vitest';
import { HAN, HOLE, squeeze } from '../../src/i18n/dictionary.ts';
import { DICTIONARIES, EN } from '../../src/i18n/en/index.ts';
import { checkSources, isMissing } from './check.ts';

test('every Korean text in the sources has its English: `npm run english` lists those that lack it', () => {
  const checked = checkSources();
  // The check sees into each kind of source: a document, a sentence in markup, and the server.
  expect(checked.map(({ english }) => english)).toEqual(
    expect.arrayContaining(['Main menu', '{} online now', 'Invalid request.']),
  );
  expect(checked.filter(isMissing).map(({ file, line, key }) => `${file}:${line} ${key}`)).toEqual([]);
});

test.each(Object.entries(DICTIONARIES))('the entries of %s are well formed', (_, dictionary) => {
  const holes = (text: string) => text.match(HOLE) ?? [];
  // The English may leave out a hole of its key but not bring in a new one: for a key with only
  // {0}, {1} is faulty.
  const faulty = Object.entries(dictionary).filter(
    ([key, english]) =>
      key !== squeeze(key) ||
      // A key of holes alone would match every text.
      (holes(key).length > 0 && !HAN.test(key)) ||
      HAN.test(english) ||
      holes(english).some((hole) => !key.includes(hole)),
  );
  expect(faulty).toEqual([]);
});

test('no entry is overridden by a later dictionary: a text with two meanings needs `trAs`', () => {
  const entries = Object.values(DICTIONARIES).flatMap((dictionary) => Object.entries(dictionary));
  // Two dictionaries may share a key as long as their English is the same.
  expect(entries.filter(([key, english]) => EN[key] !== english)).toEqual([]);
});
