// Counts solutions by search. It uses none of the solver's deductions, so that the tests can check them with it.

import { type Board, BULB, bulbsBeside, check, DOT, geometryOf, type Marks } from './rules.ts';

/** Stops counting at `limit`. */
export function countSolutions(board: Board, limit = 2): number {
  const { whites, sees, adj } = geometryOf(board);

  function search(start: Marks, wanted: number): number {
    const { lit, over, short, dark, done } = check(board, start);
    if (over.size || !dark) return Number(done);
    const marks = [...start];
    const isFree = (i: number) => !marks[i] && !lit[i];
    const canFill = (wall: number) =>
      bulbsBeside(board, wall, marks) + adj[wall].filter(isFree).length >= board.cells[wall];
    if (![...short].every(canFill)) return 0;

    // Every short wall and every dark cell needs one more bulb. Branch on the one with the fewest places for it.
    const needs = [
      ...[...short].map((wall) => adj[wall]),
      ...whites.filter((i) => !lit[i]).map((i) => [i, ...sees[i]]),
    ];
    const [places] = needs.map((cells) => cells.filter(isFree)).sort((a, b) => a.length - b.length);
    let found = 0;
    for (const cell of places) {
      if (found < wanted) found += search(marks.with(cell, BULB), wanted - found);
      marks[cell] = DOT;
    }
    return found;
  }

  return search(Array<number>(board.cells.length).fill(0), limit);
}
