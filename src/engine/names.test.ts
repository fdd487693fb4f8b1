import { expect, test, vi } from 'vitest';
import { playerName } from './names.ts';

vi.mock('../i18n/lang.ts', () => ({ isEn: true }));

test('in English a name holds no syllable to translate, yet is the same text, cut between its letters', () => {
  const name = playerName('다이아몬드', 3);
  expect(name).not.toMatch(/[가-힣]/);
  expect(name.normalize()).toBe('다이아…');
});
