/*
 * Checks the rules, the solution counter, the generator and the hints against each other. Small
 * boards written as text have answers that can be worked out by hand, while generated ones are
 * tested for properties that each puzzle must keep. The independent search confirms what the
 * solver's deductions claim.
 */
import { expect, test } from 'vitest';
import type { Level } from '../../base/terms.ts';
import { countSolutions } from './count.ts';
import { explain, hint } from './hint.ts';
import { generate, LEVELS } from './make.ts';
import { BLANK, type Board, BULB, check, DOT, WALL, WHITE } from './rules.ts';
import { solveLogic } from './solve.ts';

/** "." is white, "#" a wall without a number. */
function boardOf(text: string): Board {
  const rows = text.split(' ');
  const cells = Array.from(rows.join(''), (cell) => ({ '.': WHITE, '#': WALL })[cell] ?? Number(cell));
  return { w: rows[0].length, h: rows.length, cells };
}
/**
 * The shift by 2 puts white cells at the first character, plain walls at the second and the number
 * 0 at the third.
 */
const textOf = ({ cells }: Board) => cells.map((cell) => '.#01234'[cell + 2]).join('');

// Wall 3 wants one bulb but has two, at 2 and 4. Wall 5 wants two and has only the one at 4. Bulbs
// 0 and 2 see each other, and cell 6 stays dark behind wall 5.
test('a wall stops the light, and its number is held against the bulbs beside it', () => {
  const board = boardOf('...1.2.');
  expect(check(board, [1, 0, 1, 0, 1, 0, 0])).toEqual({
    lit: [1, 1, 1, 0, 1, 0, 0],
    clash: new Set([0, 2]),
    over: new Set([3]),
    short: new Set([5]),
    dark: 1,
    done: false,
  });
});

// On the open 3×3 board each row and column takes one bulb, which gives 3 × 2 × 1 = 6 ways. The
// limit of 10 is above every count, so none is cut short.
test.each([
  ['... ... ...', 6],
  ['.1 ..', 0],
  ['.0 ..', 1],
  ['.2 ..', 1],
])('the search finds all solutions of "%s"', (text, count) => {
  expect(countSolutions(boardOf(text), 10)).toBe(count);
});

test.each<Level>(['easy', 'normal', 'hard'])('%s: a puzzle has one solution, and its hints lead there', (level) => {
  for (const seed of [0, 1, 2, 2 ** 32 - 1]) {
    const puzzle = generate(seed, level);
    expect(countSolutions(puzzle)).toBe(1);
    expect(solveLogic(puzzle, 2).solved).toBe(!LEVELS[level].need);
    // Numbers may differ between opposite walls, so all become 0 here. White cells and plain walls
    // keep their negative values, which also tests that numbers were removed in pairs.
    const kinds = puzzle.cells.map((cell) => Math.min(cell, 0));
    expect(kinds).toEqual(kinds.toReversed());

    const cur = puzzle.cells.map(() => BLANK);
    // A `reveal` hint would end this loop early and leave `cur` short of the solution, so the
    // comparison also proves that deduction alone is enough.
    for (let next = hint(puzzle, cur); next?.kind === 'step'; next = hint(puzzle, cur)) cur[next.cell] = BULB;
    expect(cur).toEqual(puzzle.solution);
  }
});

// Pinned, because the server verifies records by making the same puzzles.
test('a seed gives the same puzzle for good', () => {
  expect(['easy', 'normal', 'hard'].map((level) => textOf(generate(20261027, level)))).toMatchInlineSnapshot(`
    [
      "...0.##1.#...2..#....1.....2....#..1...#.2##.2...",
      "2.#...0.#..0..1....1......#...02..1....#.#....0..21...#......0....0..0..#.1...#.2",
      "..1...01..1....#.#.1#.........0........#.....1..#..#..2.....#........1.........#0.#.#....0..10...3..",
    ]
  `);
});

// Two attempts with this seed find no board that needs rule 3, so the spare of level 2 is
// returned. With no attempts there is no spare, and it throws.
test('when the attempts run out, an easier puzzle is better than none', () => {
  expect(generate(12, 'hard', { attempts: 2 }).level).toBe(2);
  expect(() => generate(12, 'hard', { attempts: 0 })).toThrow('lightup: 문제를 만들지 못했어요');
});

test('a hint names wrong bulbs before wrong dots, and otherwise ignores dots', () => {
  const puzzle = { ...boardOf('.0 ..'), solution: [0, 0, 1, 0] };
  expect(hint(puzzle, [BULB, 0, DOT, 0])).toEqual({ kind: 'wrong', cells: [0] });
  expect(hint(puzzle, [DOT, 0, DOT, 0])).toEqual({ kind: 'wrongDot', cells: [2] });
  expect(hint(puzzle, [DOT, 0, 0, DOT])).toEqual(hint(puzzle, [0, 0, 0, 0]));
});

// The 0 wall keeps bulbs out of cells 0, 2 and 5 with the same sentence, so it may appear only
// once. Cell 0 can then be lit only from cell 4.
test('a hint counts its early deductions and says a repeated reason once', () => {
  const puzzle = { ...boardOf('.0.. ..#.'), solution: [0, 0, 0, 1, 1, 0, 0, 0] };
  const blank = puzzle.cells.map(() => BLANK);
  const full = '1행 2열의 숫자 0 벽 옆에는 이미 전구가 숫자만큼 있어요. 그래서 나머지 옆 칸에는 전구를 둘 수 없어요.';
  expect(explain(puzzle, hint(puzzle, blank))).toBe(
    `(앞에서 확실한 것 1가지를 먼저 정리하면) ${full} 1행 1열 칸에 빛을 줄 수 있는 칸은 2행 1열 칸 하나뿐이에요. 그래서 거기에 전구가 들어가요.`,
  );
});
