/*
 * Checks generated and spare puzzles against what their level promises, pins the generator's
 * output, and tries edge finding, counting and hint texts on tiny boards. Uniqueness is judged by
 * `countSolutions`, which shares no deductions with the solver, so an error in the solver's logic
 * cannot confirm itself.
 */
import { describe, expect, test } from 'vitest';
import type { Level } from '../../base/terms.ts';
import { BANK } from './bank.ts';
import { countSolutions } from './count.ts';
import { explain, hint } from './hint.ts';
import { type BridgesData, generate, LEVELS, parseBoard } from './make.ts';
import { solveLogic } from './solve.ts';

const textOf = ({ islands }: BridgesData) => islands.map(({ x, y, n }) => `${x},${y},${n}`).join(';');

/** What a level promises: one solution, which needs the level's rule and which the hints alone lead to. */
function expectFair(puzzle: BridgesData, level: Level): void {
  const { rule, islands } = LEVELS[level];
  expect([puzzle.islands.length, puzzle.rule, countSolutions(puzzle)]).toEqual([islands, rule, 1]);
  // One rule fewer must leave the puzzle unsolved, or it would be too easy for its level.
  expect(solveLogic(puzzle, rule - 1).solved).toBe(false);
  const cur = puzzle.edges.map(() => 0);
  const nextHint = () => hint(puzzle, cur, puzzle.solution);
  // Plays every hinted step by raising that edge to `lo`. A `reveal` hint also ends the loop, and
  // then fails the check for null below.
  for (let next = nextHint(); next?.kind === 'step'; next = nextHint()) cur[next.step.k] = next.step.lo;
  expect([cur, nextHint()]).toEqual([puzzle.solution, null]);
}

describe.each<Level>(['easy', 'normal', 'hard'])('%s', (level) => {
  test('a new puzzle keeps what its level promises', () => {
    for (const seed of [0, 7, 8, 9, 2 ** 32 - 1]) expectFair(generate(seed, level), level);
  });

  test('so does every spare one', () => {
    expect(new Set(BANK[level]).size).toBe(6);
    for (const [n, text] of BANK[level].entries()) {
      // With no attempts allowed, `generate` goes straight to the bank. The base is a multiple of
      // 6, the number of spares, so adding `n` is expected to pick entry `n`.
      const spare = generate(6 * 700_000_000 + n, level, { attempts: 0 });
      expect([textOf(spare), spare.attempt, spare.bank]).toEqual([text, -1, true]);
      expectFair(spare, level);
    }
  });
});

// Pinned, because the server verifies records by making the same puzzles.
test('a seed gives the same puzzle for good', () => {
  const made = ['easy', 'normal', 'hard'].map((level) => generate(20261027, level));
  expect(made.map((puzzle) => `${textOf(puzzle)} ${puzzle.solution.join('')}`)).toMatchInlineSnapshot(`
    [
      "6,1,3;4,1,4;4,3,3;0,1,2;1,3,1;4,5,1;6,4,1;0,4,3;3,4,2 121111120",
      "6,5,4;6,0,4;2,0,5;1,5,3;6,7,2;1,1,1;0,0,2;1,7,2;2,4,4;4,7,2;0,4,3;0,8,4;4,4,4;4,2,2;5,8,2 12221111112102202",
      "5,2,6;5,4,5;8,2,2;8,4,2;5,8,4;2,4,6;2,0,3;8,7,2;9,8,6;5,0,3;9,10,3;0,0,2;0,4,4;2,6,3;9,3,4;2,11,1;9,1,1;6,7,3;7,10,1;0,2,3;6,5,2;3,2,2;7,3,1;7,0,1 21120121211211112121110222100",
    ]
  `);
});

test('edges join islands that see each other across water, and know their crossings', () => {
  // Cells count as y * w + x, so both paths hold cell 5, at x 1 and y 1. The last island touches
  // the one at 2,1 with no water between, so they get no edge.
  const { edges, cross } = parseBoard(4, 3, '1,0,1;0,1,1;2,1,1;1,2,1;3,1,1');
  expect(edges).toEqual([
    { a: 0, b: 3, h: false, path: [5] },
    { a: 1, b: 2, h: true, path: [5] },
  ]);
  expect(cross).toEqual([[1], [0]]);
});

// Around the ring, threes allow 1, 2, 1, 2 or 2, 1, 2, 1. Twos allow 1 everywhere, or 2 and 0 in
// turn, which leaves two separate pairs.
test.each([
  ['a ring of threes in two ways', '0,0,3;2,0,3;0,2,3;2,2,3', 2],
  ['a ring of twos only as one group', '0,0,2;2,0,2;0,2,2;2,2,2', 1],
])('the search solves %s', (_, text, count) => {
  expect(countSolutions(parseBoard(3, 3, text), 10)).toBe(count);
});

test('a hint gives its reasons with the particles that the numbers take, or points at surplus bridges', () => {
  const board = parseBoard(3, 3, '0,0,2;2,0,2;0,2,2;2,2,2');
  const textAt = (cur: number[]) => explain(board, hint(board, cur, [1, 1, 1, 1]));
  const pair = (to: string) => `1행 1열의 섬 2와 ${to}의 섬 2 사이`;
  expect(textAt([0, 0, 0, 0])).toBe(
    `${pair('1행 3열')}에 다리를 2개 놓으면, 섬 2개가 숫자를 모두 채운 채 다른 섬과 떨어진 무리가 돼요. 모든 섬은 하나로 이어져야 하니 1개까지만 놓을 수 있어요. 1행 1열의 섬 2는 다리가 2개 필요한데, 다른 쪽으로는 많아야 1개밖에 놓을 수 없어요. 그래서 ${pair('3행 1열')}에 다리가 적어도 1개 있어야 해요.`,
  );
  // Edges 0 and 3 are the two horizontal ones, each with 2 bridges where the solution has 1.
  expect(textAt([2, 0, 0, 2])).toBe('빨갛게 표시한 다리 2곳은 정답보다 많이 놓였어요. 그 다리를 줄여 보세요.');
});
