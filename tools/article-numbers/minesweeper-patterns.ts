// How many boards can be cleared without a guess: by reading one number at a time, and by comparing two numbers too.

import { rng } from '../../src/base/seed.ts';
import {
  coveredAround,
  dig,
  type Field,
  LV,
  neighbours,
  newField,
  numberOf,
  plant,
  safeCellsLeft,
} from '../../src/games/mines/rules.ts';
import { mean, percent, shareOf, upTo } from './stats.ts';

const BOARDS = 1000;
Math.random = rng(1);

/** An open number says that so many mines are among these covered cells. */
interface Clue {
  readonly cells: readonly number[];
  readonly mines: number;
}

const cluesOf = (field: Field): Clue[] =>
  [...field.open].flatMap((cell) => {
    const cells = coveredAround(field, cell);
    if (!cells.length) return [];
    return { cells, mines: numberOf(field, cell) - neighbours(field, cell).filter((c) => field.flag.has(c)).length };
  });

/** Flags and opens what was deduced, and returns whether that was anything. Throws if the deduction was wrong. */
function settle(field: Field, mines: readonly number[], safe: readonly number[]): boolean {
  for (const cell of mines) field.flag.add(cell);
  if (dig(field, safe).boom !== undefined) throw new Error('A deduction opened a mine');
  return mines.length + safe.length > 0;
}

const byOneNumber = (field: Field, clues: readonly Clue[]): boolean =>
  clues
    .map(({ cells, mines }) => settle(field, mines === cells.length ? cells : [], mines === 0 ? cells : []))
    .includes(true);

/** If `a` exceeds `b` by as many mines as it has cells of its own, those are mines, and the cells of `b` alone are safe. */
function byTwoNumbers(field: Field, clues: readonly Clue[]): boolean {
  const onlyOf = (a: Clue, b: Clue) => a.cells.filter((cell) => !b.cells.includes(cell));
  return clues.some((a) =>
    clues.some((b) => a.mines - b.mines === onlyOf(a, b).length && settle(field, onlyOf(a, b), onlyOf(b, a))),
  );
}

function clears(field: Field, deduce: (field: Field, clues: readonly Clue[]) => boolean): boolean {
  while (deduce(field, cluesOf(field)));
  return safeCellsLeft(field) === 0;
}

for (const [level, size] of Object.entries(LV)) {
  const started = (first: number) =>
    upTo(BOARDS).map(() => {
      const field = newField(size);
      plant(field, first);
      dig(field, [first]);
      return field;
    });
  const opening = (fields: readonly Field[]) => mean(fields.map(({ open }) => open.size)).toFixed(1);
  const fields = started(Math.floor(size.rows / 2) * size.cols + Math.floor(size.cols / 2));
  console.log(`${level}: density ${percent(size.mines / (size.cols * size.rows))}`);
  console.log(`  the first tap opens ${opening(fields)} cells in the middle, ${opening(started(0))} in a corner`);
  console.log(`  cleared by one number ${shareOf(fields, (field) => clears(field, byOneNumber))}`);
  const byBoth = (field: Field, clues: readonly Clue[]) => byOneNumber(field, clues) || byTwoNumbers(field, clues);
  console.log(`  and by two numbers ${shareOf(fields, (field) => clears(field, byBoth))}`);
}
