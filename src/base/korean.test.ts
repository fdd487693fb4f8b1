/*
 * Checks the choice between 이 and 가 by the last sound read: 1 ends in a consonant, 2 does not, and
 * a closing quote or bracketed remark is skipped.
 */
import { expect, test } from 'vitest';
import { withI } from './korean.ts';

test.each([
  ['당신', '이'],
  ['하늘고래', '가'],
  ['AI', '가'],
  ['Tom', '이'],
  ['AI 1', '이'],
  ['1.3.32', '가'],
  ['1.3.30', '이'],
  ['민준 (AI)', '이'],
  ["'민준'", '이'],
])('%s takes %s', (word, particle) => expect(withI(word)).toBe(word + particle));
