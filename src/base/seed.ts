// Seeded randomness and the calendar day in Korea. The results must never change: every server and every client version
// has to build the same board from the same seed, and agree on the day.

import { DAY, shuffle } from './util.ts';

export type Rng = () => number;

/** A generator of reals in [0, 1) from an integer seed of 0 to 2^32 - 1 (mulberry32). */
export function rng(seed: number): Rng {
  let a = seed >>> 0;
  return () => {
    a = (a + 0x6d2b79f5) >>> 0;
    let t = Math.imul(a ^ (a >>> 15), a | 1);
    t ^= t + Math.imul(t ^ (t >>> 7), t | 61);
    return ((t ^ (t >>> 14)) >>> 0) / 2 ** 32;
  };
}

export const randInt = (r: Rng, n: number): number => Math.floor(r() * n);

/** A shuffled copy of `list`; takes one draw from `r` for each element but the first. */
export const shuffled = <T>(r: Rng, list: readonly T[]): T[] => shuffle([...list], r);

/** FNV-1a over the UTF-16 code units: 0 to 2^32 - 1. */
export function hashStr(text: string): number {
  let h = 0x811c9dc5;
  for (let i = 0; i < text.length; i++) h = Math.imul(h ^ text.charCodeAt(i), 0x01000193);
  return h >>> 0;
}

const KST = 9 * 3_600_000;

/** The Korea-time day of an instant, "YYYY-MM-DD". There is no daylight saving there. */
export const kstDay = (at = Date.now()): string => new Date(at + KST).toISOString().slice(0, 10);
export const kstDate = (): string => kstDay();
/** Days since 1970-01-01: consecutive dates give consecutive numbers. */
export const dayIndex = (date: string): number => Math.floor(Date.parse(`${date}T00:00:00Z`) / DAY);
/** The instant at which a Korea-time day begins. */
export const kstStart = (date: string): number => dayIndex(date) * DAY - KST;
/** Changes once a day, at midnight in Korea. */
export const daySeed = (): number => dayIndex(kstDate());
