// Counts solutions by search. It uses none of the solver's deductions, so that the tests can check them with it.

import { type Board, isSolved, neighbour, opposite, orients, SIDES } from './rules.ts';

/** Stops counting at `limit`. */
export function countSolutions({ w, h, masks }: Board, limit = 2): number {
  const chosen = [...masks];
  let found = 0;

  /** Whether a mask agrees with the board's edge and with the tiles chosen before it. */
  const fits = (tile: number, m: number) =>
    SIDES.every((side) => {
      const other = neighbour(w, h, tile, side);
      return other > tile || Boolean(m & side) === Boolean(other >= 0 && chosen[other] & opposite(side));
    });

  function search(tile: number): void {
    if (tile === chosen.length) {
      if (isSolved(w, h, chosen)) found++;
      return;
    }
    for (const m of orients(masks[tile])) {
      chosen[tile] = m;
      if (found < limit && fits(tile, m)) search(tile + 1);
    }
  }

  search(0);
  return found;
}
