/*
 * Checks the nonogram's solvers, puzzles and hints against a slower method that shares little with
 * them. `allLines` lists the possible lines by clue once, and `placements` looks them up both for
 * the line solver test and for `isOnlySolution`. `followHints` plays a board from blank by hints
 * alone. The last group pins the Korean hint texts on one small picture.
 */
import { describe, expect, test } from 'vitest';
import type { Level } from '../../base/terms.ts';
import { explain, hint } from './hint.ts';
import { dailyPicture, LEVELS, type NonogramData, picturesOf, randomPuzzle } from './make.ts';
import { type Board, clueOf, cluesOf, EMPTY, FILL, linesOf, UNKNOWN } from './rules.ts';
import { lineSolve, solveLines } from './solve.ts';

/** Every line of `n` cells, by its clue. */
function allLines(n: number): Map<string, number[][]> {
  const byClue = new Map<string, number[][]>();
  for (let bits = 0; bits < 2 ** n; bits++) {
    // Bit `i` is cell `i`, so with n = 5 the number 5 gives 1, 0, 1, 0, 0, which is filed under
    // the clue "1,1".
    const line = Array.from({ length: n }, (_, i) => (bits >> i) & 1);
    const clue = clueOf(line).join();
    // `push` returns the new length, which is truthy; a clue not met before gives undefined, and
    // its list is started here.
    if (!byClue.get(clue)?.push(line)) byClue.set(clue, [line]);
  }
  return byClue;
}
/**
 * The three board sides, and 6 for the line solver test. Side 15 alone means 32768 lines, so the
 * table is built once.
 */
const LINES = new Map([5, 6, 10, 15].map((n) => [n, allLines(n)]));
const placements = (n: number, clue: readonly number[]) => LINES.get(n)?.get(clue.join()) ?? [];

/** Whether the clues allow exactly the board `sol`. Strikes out listed placements, without the line solver. */
function isOnlySolution({ w, h, clues, sol }: NonogramData): boolean {
  // Looks up columns by `w` as well, so the board must be square.
  const lines = linesOf(w, h, clues).map(({ cells, clue }) => ({ cells, left: placements(w, clue) }));
  const known = new Map<number, number>();
  // Starting at -1 forces a first pass; the loop ends after a pass that settles no new cell.
  for (let size = -1; size < known.size; ) {
    size = known.size;
    for (const line of lines) {
      // A cell not yet known is compared with itself and so rules nothing out.
      line.left = line.left.filter((way) => line.cells.every((cell, p) => (known.get(cell) ?? way[p]) === way[p]));
      line.cells.forEach((cell, p) => {
        // The solution's own line fits its clue and the cells known so far, so `left` keeps at
        // least that one and `left[0]` exists.
        if (line.left.every((way) => way[p] === line.left[0][p])) known.set(cell, line.left[0][p]);
      });
    }
  }
  // A cell still open gives undefined and fails, so an ambiguous board is never accepted.
  return sol.every((cell, i) => known.get(i) === cell);
}

function followHints({ w, h, clues, sol }: NonogramData): Board {
  const g = sol.map(() => UNKNOWN);
  // A "wrong" hint also ends the loop, and the unfinished board then fails the caller's
  // comparison.
  for (let next = hint(w, h, clues, g, sol); next?.kind === 'line'; next = hint(w, h, clues, g, sol)) {
    for (const i of next.fill) g[i] = FILL;
    for (const i of next.empty) g[i] = EMPTY;
  }
  return g;
}

test('the line solver counts what a list of all placements holds, for every state of six cells', () => {
  for (let code = 0; code < 3 ** 6; code++) {
    // Reads `code` as base 3 digits, lowest first: 5 is 2 + 1 × 3, so the cells start `EMPTY`,
    // `FILL` and the rest are `UNKNOWN`.
    const cells = Array.from({ length: 6 }, (_, i) => Math.floor(code / 3 ** i) % 3);
    for (const clue of [[], [1], [3], [6], [2, 1], [1, 1, 1]]) {
      // Drops a placement that fills an X or leaves a filled cell blank. Contradictory states
      // leave none, so a total of 0 is tested too.
      const ways = placements(6, clue).filter((way) => cells.every((state, i) => state !== (way[i] ? EMPTY : FILL)));
      const fill = cells.map((_, i) => ways.filter((way) => way[i]).length);
      expect(lineSolve(cells, clue)).toEqual({ total: ways.length, fill });
    }
  }
});

test('the board solver stops at an ambiguous board and reports a contradiction', () => {
  // Each line has the clue 1, which both diagonals satisfy; one filled corner is enough to decide
  // between them.
  const clues = cluesOf([1, 0, 0, 1], 2, 2);
  expect(solveLines(2, 2, clues)).toEqual({ solved: false, grid: [0, 0, 0, 0] });
  expect(solveLines(2, 2, clues, [FILL, 0, 0, 0])).toEqual({ solved: true, grid: [FILL, EMPTY, EMPTY, FILL] });
  expect(solveLines(3, 1, cluesOf([1, 0, 0], 3, 1), [FILL, 0, FILL])).toMatchObject({ solved: false, broken: true });
});

test.each<[Level, number]>([
  ['easy', 15],
  ['normal', 15],
  ['hard', 10],
])('%s: every picture and pattern has one solution, and its hints lead there', (level, count) => {
  expect(picturesOf(level)).toHaveLength(count);
  // Days 0 to `count` - 1 visit each picture once, because the list was just found to have that
  // length.
  const pictures = Array.from({ length: count }, (_, day) => dailyPicture(level, day));
  for (const puzzle of [...pictures, ...[0, 1, 2, 3].map((seed) => randomPuzzle(seed, level))]) {
    expect([puzzle.w, puzzle.h, puzzle.sol.length]).toEqual([LEVELS[level], LEVELS[level], LEVELS[level] ** 2]);
    expect(isOnlySolution(puzzle), puzzle.name).toBe(true);
    expect(followHints(puzzle)).toEqual(puzzle.sol.map((cell) => (cell ? FILL : EMPTY)));
  }
});

test('the pictures come round in order, and one stands in when no pattern is found', () => {
  // With 15 pictures, day -1 becomes (-1 + 15) % 15 = 14, the last one, and day 15 is the first
  // again.
  expect([-1, 0, 1, 15].map((day) => dailyPicture('easy', day).name)).toEqual(['달', '하트', '나무', '하트']);
  expect(randomPuzzle(16, 'online', { attempts: 0 })).toMatchObject({ name: '집', w: 10, attempt: -1, bank: true });
});

describe('a hint', () => {
  const { clues, sol } = dailyPicture('easy', 0); // the heart: .#.#. ##### ##### .###. ..#..
  // The position in ".#x" is the cell state: 0 unknown, 1 filled, 2 an X. Short texts are padded
  // with unknown cells.
  const boardOf = (text: string) => Array.from(text.replaceAll(' ', '').padEnd(25, '.'), (cell) => '.#x'.indexOf(cell));

  // In the second case row 4 and columns 2 to 4 each settle one fill for 10 points, and the row
  // wins by coming first.
  test.each([
    [
      '',
      '2번째 가로줄의 단서는 5예요. 묶음 사이 빈칸 한 칸씩까지 더하면 줄 길이와 꼭 같아서, 놓는 방법이 하나로 정해져요. 그래서 표시한 5칸은 칠해야 해요.',
    ],
    [
      '..... ##### #####',
      '4번째 가로줄의 단서는 3이에요. 지금 칠한 칸과 X에 맞춰 이 단서를 놓을 수 있는 방법은 3가지인데, 어느 방법에서나 표시한 1칸은 칠해야 해요.',
    ],
    [
      '..... ##### ##### x....',
      '4번째 가로줄의 단서는 3이에요. 지금 칠한 칸과 X에 맞춰 이 단서를 놓을 수 있는 방법은 2가지인데, 어느 방법에서나 표시한 2칸은 칠해야 해요.',
    ],
    [
      '..... ##### ##### x#...',
      '4번째 가로줄의 단서는 3이에요. 지금 칠한 칸과 X에 맞춰 이 단서를 놓는 방법이 한 가지뿐이라서 표시한 2칸은 칠해야 하고, 1칸은 비워야(X) 해요.',
    ],
    ['#', '빨간 테두리 칸이 정답과 달라요'],
    ['#x#', '빨간 테두리 칸 3곳이 정답과 달라요'],
  ])('on "%s" names mistakes, or else the first line that decides most', (text, start) => {
    // Only the beginning is compared, so the cases for mistakes can leave out the rest of the
    // sentence.
    expect(explain(hint(5, 5, clues, boardOf(text), sol)).slice(0, start.length)).toBe(start);
  });
});
