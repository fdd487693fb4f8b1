import { beforeEach, expect, test } from 'vitest';
import type { Level } from './base/terms.ts';
import { MAKERS } from './catalogue/tables/puzzles.ts';
import * as circuit from './games/circuit/hint.ts';
import * as hashi from './games/hashi/hint.ts';
import * as lightup from './games/lightup/hint.ts';
import { BULB } from './games/lightup/rules.ts';
import * as nonogram from './games/nonogram/hint.ts';
import { EMPTY, FILL } from './games/nonogram/rules.ts';
import * as sudoku from './games/sudoku/hint.ts';
import { missing } from './i18n/matcher.ts';
import { hintText } from './kits/puzzle/panel.ts';
import type { PuzzleKind } from './kits/puzzle/seeds.ts';
import { inEnglish } from './testing/english.ts';

// The hints of the five logic puzzles in English. A hint is put together from many entries, which the guard over the
// sources checks only one by one. BOARDS=50 solves more boards.

const BOARDS = Number(process.env.BOARDS ?? 2);

/** Each makes a board and returns a function that follows the next hint and gives its Korean text: "" once solved. */
const SOLVERS: Record<PuzzleKind, (seed: number, level: Level) => () => string> = {
  sudoku(seed, level) {
    const { puzzle, solution } = MAKERS.sudoku(seed, level);
    const board = [...puzzle];
    return () => {
      const found = sudoku.hint(board, solution);
      const text = sudoku.explain(found, board);
      if (found) board[sudoku.cellOf(found)] = solution[sudoku.cellOf(found)];
      return text;
    };
  },
  nonogram(seed, level) {
    const { w, h, clues, sol } = MAKERS.nonogram(seed, level);
    const board = sol.map(() => 0);
    return () => {
      const found = nonogram.hint(w, h, clues, board, sol);
      if (found?.kind !== 'line') return '';
      for (const cell of found.fill) board[cell] = FILL;
      for (const cell of found.empty) board[cell] = EMPTY;
      return nonogram.explain(found);
    };
  },
  hashi(seed, level) {
    const puzzle = MAKERS.hashi(seed, level);
    const bridges = puzzle.solution.map(() => 0);
    return () => {
      const found = hashi.hint(puzzle, bridges, puzzle.solution);
      if (found && 'step' in found) bridges[found.step.k] = found.step.lo;
      return hashi.explain(puzzle, found);
    };
  },
  lightup(seed, level) {
    const puzzle = MAKERS.lightup(seed, level);
    const marks = puzzle.solution.map(() => 0);
    return () => {
      const found = lightup.hint(puzzle, marks);
      if (found && 'cell' in found) marks[found.cell] = BULB;
      return lightup.explain(puzzle, found);
    };
  },
  circuit(seed, level) {
    const puzzle = MAKERS.circuit(seed, level);
    const masks = [...puzzle.masks];
    return () => {
      const found = circuit.hint(puzzle, masks);
      if (found) masks[found.i] = found.m;
      return circuit.explain(puzzle, found);
    };
  },
};

function hintsOf(next: () => string): string[] {
  const text = next();
  return text ? [text, ...hintsOf(next)] : [];
}

beforeEach(inEnglish);

test.each(Object.entries(SOLVERS))('every hint of %s reads as English', (_kind, solve) => {
  const hints = Array.from({ length: BOARDS }, (_, seed) => hintsOf(solve(seed, 'hard'))).flat();
  expect(hints.length).toBeGreaterThan(10);
  const english = hints.map(hintText);
  expect([...missing]).toEqual([]);
  // A broad entry that has swallowed an earlier sentence leaves that sentence behind a word, or a number behind it. A place
  // that was cut at its comma has lost its column.
  const garbled = /\b(row|column|at|In|between) [A-Z(]|\. \d+,|\bat row \d+, (?!column)/;
  expect(english.filter((text) => garbled.test(text))).toEqual([]);
});
