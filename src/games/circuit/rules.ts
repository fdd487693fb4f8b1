// The rules of circuit: tiles carry lines to some of their sides, and are turned until every tile is joined to the power
// source in the centre. A tile is a mask with one bit per side.

export const U = 1;
export const R = 2;
export const D = 4;
export const L = 8;
export const SIDES = [U, R, D, L] as const;
export type Side = (typeof SIDES)[number];

/** One mask per tile, row by row. */
export type Masks = readonly number[];
export interface Board {
  readonly w: number;
  readonly h: number;
  readonly masks: Masks;
}

/** One quarter turn clockwise. */
export const rot = (m: number): number => ((m << 1) | (m >> 3)) & 15;

/** `n` quarter turns clockwise; a negative `n` turns the other way. */
export function rotN(m: number, n: number): number {
  const turns = n & 3;
  return ((m << turns) | (m >> (4 - turns))) & 15;
}

export const opposite = (side: Side): number => rotN(side, 2);

/** The distinct masks of a tile, in clockwise order from `m`. */
export const orients = (m: number): number[] => [...new Set([m, rot(m), rotN(m, 2), rotN(m, 3)])];

/** The fewest clockwise turns that make `m` into `target`; -1 for another shape. */
export const turnsTo = (m: number, target: number): number => orients(m).indexOf(target);

export const degree = (m: number): number => (m & 1) + ((m >> 1) & 1) + ((m >> 2) & 1) + (m >> 3);

/** The tile of the power source. */
export const hubOf = (w: number, h: number): number => Math.floor(h / 2) * w + Math.floor(w / 2);

/** The tile across a side; -1 at the board's edge. */
export function neighbour(w: number, h: number, tile: number, side: Side): number {
  if (side === U) return tile >= w ? tile - w : -1;
  if (side === D) return tile < w * (h - 1) ? tile + w : -1;
  if (side === L) return tile % w > 0 ? tile - 1 : -1;
  return tile % w < w - 1 ? tile + 1 : -1;
}

/** The tiles joined to the power source, nearest first. */
export function lit(w: number, h: number, masks: Masks): Set<number> {
  const reached = new Set([hubOf(w, h)]);
  for (const tile of reached) {
    for (const side of SIDES) {
      const next = neighbour(w, h, tile, side);
      if (next >= 0 && masks[tile] & side && masks[next] & opposite(side)) reached.add(next);
    }
  }
  return reached;
}

/** A puzzle has just enough lines for a tree, so a fully lit board has no loop and no loose end. */
export const isSolved = (w: number, h: number, masks: Masks): boolean => lit(w, h, masks).size === w * h;
