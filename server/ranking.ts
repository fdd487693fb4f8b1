import { dayIndex, kstDay, kstStart } from '../src/base/seed.ts';
import type { Endpoints } from './endpoint.ts';

const DAY = 86_400_000;

/** Ranking weeks end when Monday begins in Korea. */
export function weekEnd(now: number): number {
  const today = kstDay(now);
  const sinceMonday = (dayIndex(today) + 3) % 7; // 1970 began on a Thursday
  return kstStart(today) + (7 - sinceMonday) * DAY;
}

export const ranking: Endpoints = {
  'GET /meta': {
    who: 'anyone',
    send: {},
    run: ({ now, settings }) => ({
      ends: weekEnd(now),
      ticketFrom: settings.ticketFrom,
      rewards: {
        top10: [100, 80, 60, 50, 40, 30, 25, 20, 15, 10],
        top3: [50, 30, 20],
        bands: [
          [20, 8],
          [50, 5],
          [100, 3],
        ],
        minPlayers: 10,
        cutRatio: 0.5,
        bonusMinPlayers: 20,
        capPoints: 500,
      },
    }),
  },
};
