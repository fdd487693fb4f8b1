// Counts solutions by search. It uses none of the solver's deductions, so that the tests can check them with it.

import { type Board, blocked, isConnected, MAX_BRIDGES, numbersMet, sumOf } from './rules.ts';

/** Stops counting at `limit`. */
export function countSolutions(board: Board, limit = 2): number {
  const { edges, islands, inc } = board;
  const counts = edges.map(() => 0);
  let found = 0;

  /** Whether an island can still get its number once the edges up to `k` are chosen. */
  function canBeMet(island: number, k: number): boolean {
    const missing = islands[island].n - sumOf(board, counts, island);
    return missing >= 0 && missing <= MAX_BRIDGES * inc[island].filter((edge) => edge > k).length;
  }

  function search(k: number): void {
    if (k === edges.length) {
      if (numbersMet(board, counts) && isConnected(board, counts)) found++;
      return;
    }
    const most = blocked(board, counts, k) ? 0 : MAX_BRIDGES;
    for (counts[k] = 0; counts[k] <= most && found < limit; counts[k]++) {
      if (canBeMet(edges[k].a, k) && canBeMet(edges[k].b, k)) search(k + 1);
    }
    counts[k] = 0;
  }

  search(0);
  return found;
}
