// Counts the ways to place the three stones of the swap opening.

import { BLACK, CELLS, CENTRE, EMPTY, GM_N, WHITE } from '../../src/games/gomoku/renju.ts';
import { gmOpenOk, gmSymEq } from '../../src/games/gomoku/rules.ts';

const centreOnly: number[] = Array(CELLS).fill(EMPTY).with(CENTRE, BLACK);

/** The cells allowed for opening stone `k`, without those that only mirror or turn an earlier one. */
const distinctCells = (b: number[], k: number): number[] =>
  [...b.keys()]
    .filter((cell) => gmOpenOk(b, k, cell))
    .filter((cell, i, cells) => !cells.slice(0, i).some((earlier) => gmSymEq(b, earlier, cell)));

const thirds = distinctCells(centreOnly, 1).map((second) => distinctCells(centreOnly.with(second, WHITE), 2).length);
console.log(`${GM_N} lines; third stones for each distinct second stone:`, thirds);
