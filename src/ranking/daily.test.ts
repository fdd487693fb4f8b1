/*
 * Checks the daily entries kept in storage and what is worked out from them: the streak, the
 * handling of damaged entries and the text to share. `Api` is an empty object, as no test here
 * sends a request. Only `Date` is faked, starting at noon in Korea.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { DAY } from '../base/util.ts';
import { fakeStorage } from '../testing/storage.ts';
import { Daily, keep } from './daily.ts';

vi.mock('../net/api.ts', () => ({ Api: {} }));

const noon = (day: string) => vi.setSystemTime(new Date(`${day}T12:00:00+09:00`));

beforeEach(() => {
  fakeStorage();
  vi.useFakeTimers({ toFake: ['Date'] });
  noon('2026-11-07');
});
afterEach(() => vi.useRealTimers());

test('days in a row count back from yesterday while today is open; 60 days are kept', () => {
  for (let day = 0; day < 62; day++) {
    vi.setSystemTime(Date.parse('2026-11-07T12:00:00+09:00') + day * DAY);
    keep(Daily.today().date, { game: 'apple10', score: 1, dv: 't', at: Date.now() });
  }
  // The plays run from 7 November to 7 January. `keep` cuts the oldest two of the 62, so 9
  // November is the first day left.
  expect(Daily.streak()).toBe(60);
  expect(Daily.mine('2026-11-08')).toBeUndefined();
  noon('2027-01-08');
  expect(Daily.streak()).toBe(60);
  noon('2027-01-09');
  expect(Daily.streak()).toBe(0);
});

test.each([
  null,
  5,
  { game: 'apple10', dv: 't' },
  { game: 'apple10', score: 9, dv: 'constructor' },
  { game: 'apple10', score: 9, dv: 't', rank: {} },
])('a damaged entry counts as a day not played: %j', (entry) => {
  localStorage.setItem('qm.daily', JSON.stringify({ '2026-11-07': entry }));
  expect([Daily.mine(), Daily.streak()]).toEqual([undefined, 0]);
});

test('the text to share gives the place, and nothing about the board', () => {
  const info = { ...Daily.today(), no: 12, game: 'apple10' };
  const entry = { game: 'apple10', score: 1234, dv: 'p', at: 0 } as const;
  expect(Daily.shareText(info, { ...entry, rank: 3, total: 50 }, 2).split('\n')).toEqual([
    '모라솔 오늘의 한판 #12 🍎',
    '사과 게임 1,234점 · PC 50명 중 3위 (상위 6%)',
    '🟩'.repeat(10),
    '🔥 2일 연속',
    '누구나 똑같은 판 · 나도 도전 👉',
  ]);
  // The last place gives round(0 / 10) + 1 = 1 green square, while a top of 6% gives round(9.4) +
  // 1 = 10.
  expect(Daily.shareText(info, { ...entry, rank: 50, total: 50 }, 1)).toContain(`🟩${'⬜'.repeat(9)}`);
  expect(Daily.shareText(info, entry, 1).split('\n')[1]).toBe('사과 게임 1,234점');
});
