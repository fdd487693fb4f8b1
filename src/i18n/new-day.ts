import { kstDay, kstStart } from '../base/seed.ts';
import { DAY, fmtDuration } from '../base/util.ts';
import { isEn } from './lang.ts';

/**
 * The time until rewards, limits and the daily board start anew, which is at midnight in Korea. Null where that is the
 * device's midnight too, so "tomorrow" is right, and on Korean pages, whose readers know it.
 */
export function untilNewDay(now = Date.now()): string | null {
  const next = kstStart(kstDay(now)) + DAY;
  const midnight = new Date(next).setHours(0, 0, 0, 0);
  if (!isEn || midnight === next) return null;
  return fmtDuration(60 * Math.ceil((next - now) / 60_000));
}
