/*
 * Checks the circuit puzzles from generation to the wording of hints. Generated and spare puzzles
 * go through the same `expectFair`, which sets the independent solution count against the logical
 * solver and then plays the hints to the end. Small boards written as hexadecimal masks test
 * turning, current and counting on their own.
 */
import { describe, expect, test } from 'vitest';
import type { Level } from '../../base/terms.ts';
import { BANK } from './bank.ts';
import { countSolutions } from './count.ts';
import { explain, hint } from './hint.ts';
import { type CircuitData, generate, LEVELS } from './make.ts';
import { D, isSolved, L, lit, type Masks, R, rotN, turnsTo, U } from './rules.ts';
import { solveLogic } from './solve.ts';

const hex = (masks: Masks) => masks.map((m) => m.toString(16)).join('');
const masksOf = (text: string) => Array.from(text.replaceAll(' ', ''), (digit) => Number.parseInt(digit, 16));

/** What a level promises: one solution, which needs the level's rule and which the hints lead to in `par` turns. */
function expectFair(puzzle: CircuitData, level: Level): void {
  const { w, h, rule } = LEVELS[level];
  // Counting stops at 2 by default, so 1 means exactly one solution.
  expect([puzzle.rule, countSolutions(puzzle), isSolved(w, h, puzzle.solution)]).toEqual([rule, 1, true]);
  expect(solveLogic(puzzle, rule - 1).solved).toBe(false);
  const cur = [...puzzle.masks];
  let turns = 0;
  // A revealing hint ends the loop with the board unsolved, so the comparison below also proves
  // that deductions alone were enough.
  for (let next = hint(puzzle, cur); next && !next.reveal; next = hint(puzzle, cur)) {
    cur[next.i] = rotN(cur[next.i], next.turns);
    turns += next.turns;
  }
  expect([cur, turns]).toEqual([puzzle.solution, puzzle.par]);
}

describe.each<Level>(['easy', 'normal', 'hard'])('%s', (level) => {
  test('a new puzzle keeps what its level promises', () => {
    for (const seed of [0, 7, 2 ** 32 - 1]) expectFair(generate(seed, level), level);
  });

  test('so does every spare one', () => {
    expect(new Set(BANK[level].map(({ sol }) => sol)).size).toBe(6);
    for (const [n, { start }] of BANK[level].entries()) {
      // No attempts forces the bank. The seed is a multiple of 6 plus `n`, which picks entry `n`,
      // and at 4.2 billion it lies above the signed 32-bit range.
      const spare = generate(6 * 700_000_000 + n, level, { attempts: 0 });
      expect([hex(spare.masks), spare.attempt, spare.bank]).toEqual([start, -1, true]);
      expectFair(spare, level);
    }
  });
});

// Pinned, because the server verifies records by making the same puzzles.
test('a seed gives the same puzzle for good', () => {
  expect(['easy', 'normal', 'hard'].map((level) => hex(generate(20261027, level).masks))).toMatchInlineSnapshot(`
    [
      "1bcc23db7154b414475e87d14",
      "1881ab46eda7d8c415b42de5be7c2227bd29eebba182446a2",
      "4612c12c8375be89728a95b21e5cdeedca7c5bb47e8c458acdba7754c25a257145be786d8a5316228",
    ]
  `);
});

test('tiles turn clockwise, and only into their own shape', () => {
  expect([rotN(U | R, 1), rotN(U, -1), rotN(L, 5)]).toEqual([R | D, L, U]);
  // R passes D and L before it reaches U, which makes 3. A straight line never becomes a corner,
  // hence -1.
  expect([turnsTo(R, U), turnsTo(U | D, L | R), turnsTo(U | D, U | R)]).toEqual([3, 1, -1]);
});

test('current needs a line on both sides, and does not wrap around the edge', () => {
  // Tile 4 is the source, and the mask a runs left and right. Tile 5 points only up, so it stays
  // dark. Tile 3 points off the left edge; index 2, which points right, would light if rows
  // wrapped.
  expect(lit(3, 3, masksOf('012 aa1 800'))).toEqual(new Set([4, 3]));
});

test('the search finds both solutions of an ambiguous board', () => {
  // The limit of 10 shows that 2 is the full count and not where counting stopped.
  expect(countSolutions({ w: 4, h: 3, masks: masksOf('4468 7bfc 1291') }, 10)).toBe(2);
});

test('a hint gives a clause for every decided side', () => {
  const puzzle = generate(0, 'easy', { attempts: 0 });
  const textWith = (tile: number) =>
    explain(puzzle, hint(puzzle, puzzle.solution.with(tile, rotN(puzzle.solution[tile], 1))));
  expect([1, 0, 12].map(textWith)).toMatchInlineSnapshot(`
    [
      "1행 2열 칸의 위는 판 가장자리라 선이 나갈 수 없고, 그래서 이 칸은 표시한 방향만 가능해요. 시계 방향으로 3번 돌리면 돼요.",
      "(이웃 칸에서 확실한 것부터 정리하면) 1행 1열 칸의 위는 판 가장자리라 선이 나갈 수 없고, 오른쪽 칸은 이 칸 쪽으로 선이 나올 수밖에 없고, 왼쪽은 판 가장자리라 선이 나갈 수 없고, 그래서 이 칸은 표시한 방향만 가능해요. 시계 방향으로 3번 돌리면 돼요.",
      "(이웃 칸에서 확실한 것부터 정리하면) 3행 3열 칸의 위 칸은 이 칸 쪽으로 선이 나올 수밖에 없고, 왼쪽 칸은 이 칸 쪽으로 선을 낼 수 없고, 그래서 이 칸은 표시한 방향만 가능해요. 시계 방향으로 3번 돌리면 돼요.",
    ]
  `);
});
