// Finds the deals of the hard level and writes their list; ../freecell-deals.js runs this file.
// It tries deal numbers in a fixed shuffled order, so every run writes the same list.

import { writeFileSync } from 'node:fs';
import { rng, shuffled } from '../../src/base/seed.ts';
import { FREE_CELLS, LAST_DEAL } from '../../src/games/freecell/rules.ts';
import { clears, dealtColumns } from './replay.ts';
import { solve } from './solver.ts';

const FILE = 'src/games/freecell/deals.ts';
const WANTED = 1292;
const MAX_POSITIONS = 60_000;
const NUMBERS_PER_LINE = 29;

function findDeals(): number[] {
  const numbers = Array.from({ length: LAST_DEAL }, (_, i) => i + 1);
  const found: number[] = [];
  for (const [tried, num] of shuffled(rng(1), numbers).entries()) {
    const moves = solve(dealtColumns(num), FREE_CELLS.hard, MAX_POSITIONS);
    if (!moves) continue;
    if (!clears(num, FREE_CELLS.hard, moves)) throw new Error(`The game refuses the solution of deal ${num}`);
    found.push(num);
    if (found.length < WANTED) continue;
    console.log(`Solved and replayed ${found.length} of ${tried + 1} deals`);
    return found.sort((a, b) => a - b);
  }
  throw new Error(`Only ${found.length} deals were solved`);
}

function source(deals: readonly number[]): string {
  const digits = deals.map((num) => num.toString(36));
  const lines = Array.from({ length: Math.ceil(deals.length / NUMBERS_PER_LINE) }, (_, i) =>
    digits.slice(i * NUMBERS_PER_LINE, (i + 1) * NUMBERS_PER_LINE).join(','),
  );
  return `// Written by tools/freecell-deals.js. Do not edit.

const BASE_36 = \`
${lines.join(',\n')}\`;

/** Deals that a solver cleared with three free cells; each solution was replayed by the game's rules. */
export const HARD_DEALS: readonly number[] = BASE_36.split(',').map((digits) => Number.parseInt(digits, 36));
`;
}

writeFileSync(FILE, source(findDeals()));
