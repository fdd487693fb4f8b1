import type { GardenLayout } from '../../base/terms.ts';

// The starter garden, and the sizes of garden and farm.

/** How many of each item somebody owns. */
export type Counts = Readonly<Record<string, number>>;

/** The contents of a new wallet. The server grants the same at sign-up. */
export const STARTER: { readonly owned: Counts; readonly garden: GardenLayout } = {
  owned: { gd_sprout: 2, gd_flower: 3, gd_bush: 1, gd_rock: 1, gd_fence: 3 },
  garden: {
    n: 6,
    tiles: {
      3: 'gd_fence',
      4: 'gd_fence',
      5: 'gd_fence',
      14: 'gd_flower',
      15: 'gd_sprout',
      20: 'gd_bush',
      21: 'gd_flower',
      27: 'gd_rock',
    },
  },
};

export const GARDEN_MIN = 6;
export const GARDEN_MAX = 12;

/** The garden's side in tiles, and the number of farm plots, for the expansions owned. */
export const landSize = (owned: Counts = {}): number =>
  Math.max(GARDEN_MIN, ...[8, 10, GARDEN_MAX].filter((n) => owned[`ld_${n}`] > 0));
export const farmSize = (owned: Counts = {}): number => Math.max(2, ...[4, 6, 9].filter((n) => owned[`fm_${n}`] > 0));

/** Resizes a garden. Items keep their row and column; those outside the new board are removed. */
export function remapGarden(garden: Partial<GardenLayout> | null | undefined, n: number): GardenLayout {
  const old = garden?.n ?? GARDEN_MIN;
  const tiles: Record<string, string> = {};
  for (const [cell, id] of Object.entries(garden?.tiles ?? {})) {
    const row = Math.floor(Number(cell) / old);
    const column = Number(cell) % old;
    if (row < n && column < n) tiles[row * n + column] = id;
  }
  return { n, tiles };
}
