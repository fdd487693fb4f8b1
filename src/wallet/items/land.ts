import type { GardenLayout } from '../../base/terms.ts';

/** How many of each item somebody owns. */
export type Counts = Readonly<Record<string, number>>;

/** What a new wallet holds; the service grants the same. */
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

/** The side of the garden and the number of farm plots that somebody's expansions give. */
export const landSize = (owned: Counts = {}): number =>
  Math.max(GARDEN_MIN, ...[8, 10, GARDEN_MAX].filter((n) => owned[`ld_${n}`] > 0));
export const farmSize = (owned: Counts = {}): number => Math.max(2, ...[4, 6, 9].filter((n) => owned[`fm_${n}`] > 0));

/** The garden on a board of another size: everything keeps its row and column, and what lies outside is gone. */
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
