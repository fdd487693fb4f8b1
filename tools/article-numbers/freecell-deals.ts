// FreeCell's first deal, how many cards move at once, and what each free cell is worth to the solver. Takes a few minutes.

import { HARD_DEALS } from '../../src/games/freecell/deals.ts';
import { COLUMNS, dealByNumber, maxMove } from '../../src/games/freecell/rules.ts';
import { RANK } from '../../src/kits/cards/deck.ts';
import { clears, dealtColumns, newPile } from '../freecell/replay.ts';
import { solve } from '../freecell/solver.ts';
import { upTo } from './stats.ts';

/**
 * Prints fixed facts about the deals and the limit on moving cards together, then runs the solver
 * over the same 200 deals with four, three, two and one free cells. The position limit is handed
 * to the solver for every deal.
 */
const DEALS = 200;
const MAX_POSITIONS = 60_000;

const firstRow = dealByNumber(1).slice(0, COLUMNS);
console.log('Deal 1 begins', firstRow.map(({ s, r }) => RANK[r] + '♠♥♦♣'[s]).join(' '));
console.log('Deals of the hard level', HARD_DEALS.length);

const empty = (kind: string, count: number) => upTo(count).map(() => newPile(kind, []));
console.log('Cards that move at once: a row for 0 to 4 free cells, a column for 0 to 2 empty columns');
console.table(
  [0, 1, 2, 3, 4].map((cells) =>
    [0, 1, 2].map((columns) => maxMove([...empty('cell', cells), ...empty('tab', columns)])),
  ),
);

function isCleared(num: number, cells: number): boolean {
  // Null counts as not cleared. A list of moves counts only if replaying it with the same number
  // of cells clears the deal, so a wrong solution cannot raise the total.
  const moves = solve(dealtColumns(num), cells, MAX_POSITIONS);
  return moves !== null && clears(num, cells, moves);
}
for (const cells of [4, 3, 2, 1]) {
  console.log(`${cells} cells: cleared ${upTo(DEALS).filter((num) => isCleared(num, cells)).length} of ${DEALS}`);
}
