/*
 * Checks the rotation, the Korean day boundary, streaks and percentages against fixed dates, so
 * that no result depends on the clock.
 */
import { expect, test } from 'vitest';
import { DAY } from '../base/util.ts';
import { dailyOf, dayNo, msToNext, streakOf, topPct } from './daily.ts';

test('the games take turns from the first day on', () => {
  expect(dailyOf('2026-10-27')).toMatchObject({ no: 1, game: 'apple10', lv: 'normal' });
  expect(dailyOf('2026-10-28')).toMatchObject({ no: 2, game: 'watermelon' });
  // Before the first era, -1 % 2 is -1, and adding 2 gives turn 1: watermelon.
  expect(dailyOf('2026-10-26')).toMatchObject({ no: 0, game: 'watermelon' });
  expect(dailyOf('2026-12-26').seed).toBe(dailyOf('2026-12-26').seed);
  expect(dailyOf('2026-12-26').seed).not.toBe(dailyOf('2026-12-27').seed);
  expect(dayNo('2027-01-01') - dayNo('2026-12-31')).toBe(1);
});

test('the day ends at midnight in Korea', () => {
  const midnight = Date.parse('2026-10-27T15:00:00Z');
  expect(msToNext(midnight)).toBe(DAY);
  expect(msToNext(midnight - 1000)).toBe(1000);
});

test('a streak lives until its day is over', () => {
  const before = ['2026-12-31', '2026-12-30', '2026-12-28'];
  // Today is unplayed, so counting starts on the 31st and stops at the missing 29th.
  expect(streakOf(before, '2027-01-01')).toBe(2);
  expect(streakOf([...before, '2027-01-01'], '2027-01-01')).toBe(3);
  expect(streakOf(before, '2027-01-02')).toBe(0);
});

test('top percent', () => {
  // 1 of 1000 is 0.1 percent, raised to 1.
  expect([topPct(3, 50), topPct(1, 1000), topPct(5, 5), topPct(1, 0)]).toEqual([6, 1, 100, 100]);
});
