// Spare puzzles. A maker that finds no puzzle for its seed takes one that was made and verified in advance, so that a level
// is never easier than it promises. Each game keeps its bank in its own folder, and so in its own chunk.

import type { Level } from '../../base/terms.ts';

export type Bank<Entry> = Readonly<Record<Level, readonly Entry[]>>;

/** Makers treat every unknown level id as "normal". */
export const knownLevel = (id: string): Level => (id === 'easy' || id === 'hard' ? id : 'normal');

export function spareOf<Entry>(bank: Bank<Entry>, level: Level, seed: number): Entry {
  const list = bank[level];
  return list[(seed >>> 0) % list.length];
}
