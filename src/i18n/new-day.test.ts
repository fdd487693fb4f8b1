/*
 * Checks in four time zones that untilNewDay counts to midnight in Korea, or gives null where the
 * device shares it.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { untilNewDay } from './new-day.ts';

vi.mock('./lang.ts', () => ({ isEn: true }));
afterEach(() => void vi.unstubAllEnvs());

test.each([
  ['Asia/Seoul', null],
  ['Asia/Tokyo', null],
  ['Europe/London', '4시간 41분'],
  ['Australia/Darwin', '4시간 41분'], // half an hour ahead of Korea
])('at 10:19:30 in London, %s: %s', (zone, left) => {
  vi.stubEnv('TZ', zone);
  // It is 19:19:30 in Korea, so 4:40:30 is left, rounded up to 4:41.
  expect(untilNewDay(Date.parse('2026-12-27T10:19:30Z'))).toBe(left);
});
