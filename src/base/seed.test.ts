/*
 * Pins the generator, the hash and the shuffle to fixed results, then checks that draws reach
 * their whole range and that the day changes at midnight in Korea.
 */
import { expect, test } from 'vitest';
import { dayIndex, hashStr, kstDay, randInt, rng, shuffled } from './seed.ts';

// Written down once: a change here gives other boards than the server's and than older versions'.
test('seeds, hashes and orders never change', () => {
  // Six decimals as integers, so that the comparison does not depend on how a fraction is printed.
  const first = (seed: number) => Array.from({ length: 3 }, rng(seed)).map((v) => Math.floor(v * 1e6));
  expect(first(0)).toEqual([266429, 329, 223272]);
  expect(first(1)).toEqual([627073, 2735, 527447]);
  expect(first(2 ** 32 - 1)).toEqual([896422, 189478, 715652]);
  expect([hashStr(''), hashStr('kivo-daily|2026-10-27'), hashStr('스도쿠')]).toEqual([
    2166136261, 3444872434, 1734046447,
  ]);
  expect(shuffled(rng(7), [1, 2, 3, 4, 5, 6, 7]).join('')).toBe('4623571');
});

test('draws are spread over their whole range', () => {
  const r = rng(0);
  const seen = new Set(Array.from({ length: 200 }, () => randInt(r, 4)));
  expect([...seen].sort()).toEqual([0, 1, 2, 3]);
  const list = Array.from({ length: 41 }, (_, i) => i);
  // Sorting the shuffled list gives the original back only if no element was lost or doubled.
  expect(shuffled(rng(3), list).toSorted((a, b) => a - b)).toEqual(list);
});

test('the Korea-time day', () => {
  // 15:00 UTC is midnight in Korea, nine hours ahead, so one second parts the two days.
  expect(kstDay(Date.parse('2026-10-27T14:59:59Z'))).toBe('2026-10-27');
  expect(kstDay(Date.parse('2026-10-27T15:00:00Z'))).toBe('2026-10-28');
  expect(dayIndex('2027-01-01') - dayIndex('2026-12-31')).toBe(1);
});
