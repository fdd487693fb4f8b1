/*
 * Tests the puzzle maker, the solver and the hints on real boards. Made puzzles are judged in two
 * ways: `countSolutions` searches for a second solution, and `solveLogic` must finish with the
 * techniques of the level. The hint tests play boards forward one digit at a time, rebuilding the
 * candidates from the board each round, until `hint` has nothing more to say. The last tests
 * compare Korean sentences literally, so a change of wording in the explanations has to be made
 * here too.
 */
import { describe, expect, test } from 'vitest';
import type { Level } from '../../base/terms.ts';
import { BANK } from './bank.ts';
import { type Board, candidates, conflicts, isSolved, others } from './board.ts';
import { explain, explainElim, hint } from './hint.ts';
import { generate, LEVELS, type SudokuData } from './make.ts';
import { apply, countSolutions, findPlacement, solveLogic } from './solve.ts';

const textOf = (board: Board) => board.map((d) => d || '.').join('');
/**
 * Whitespace is dropped, so boards can be written in groups; a dot turns into NaN and then 0, an
 * empty cell.
 */
const boardOf = (text: string): Board => Array.from(text.replace(/\s/g, ''), (cell) => Number(cell) || 0);

/** What a level promises: one solution, found with its techniques and not without them. */
function expectFair({ puzzle, solution, clues }: Pick<SudokuData, 'puzzle' | 'solution' | 'clues'>, lv: Level): void {
  const { tech, minClues } = LEVELS[lv];
  // The count stops at 2, so 2 would mean two or more solutions.
  expect(countSolutions(puzzle)).toBe(1);
  expect(solveLogic(puzzle, tech)).toMatchObject({ solved: true, level: tech, grid: solution });
  // With stage 1 as the limit, `findElimination` returns null and the solver stops as soon as no
  // digit is certain. The next check does the same with stage 2 for boards that need stage 3.
  if (tech === 2) expect(solveLogic(puzzle, 1).solved).toBe(false);
  if (tech === 3) expect(solveLogic(puzzle, 2).solved).toBe(false);
  expect([clues, clues >= minClues]).toEqual([puzzle.filter(Boolean).length, true]);
}

describe.each<Level>(['easy', 'normal', 'hard'])('%s', (lv) => {
  test('a new puzzle keeps what its level promises, and is the same under a half turn', () => {
    // Both ends of the unsigned 32-bit range, and 1.
    for (const seed of [0, 1, 2 ** 32 - 1]) {
      const made = generate(seed, lv);
      expectFair(made, lv);
      // A half turn moves cell i to cell 80 - i, which is what reversing the list does. Only the
      // pattern of clues is compared, not the digits.
      expect(made.puzzle.map(Boolean)).toEqual(made.puzzle.map(Boolean).toReversed());
    }
  });

  test('so does every spare one', () => {
    // A set, so that a repeated puzzle does not count twice.
    expect(new Set(BANK[lv]).size).toBe(6);
    for (const [n, text] of BANK[lv].entries()) {
      // The base is a multiple of 6, so the seed leaves the remainder n when divided by 6, and
      // spare n is expected. The sum stays below 2 ** 32.
      const spare = generate(6 * 700_000_000 + n, lv, 0);
      expect(spare).toMatchObject({ attempt: -1, bank: true });
      expect(textOf(spare.puzzle)).toBe(text);
      expectFair(spare, lv);
    }
  });
});

// Pinned, because the server verifies records by making the same puzzles.
test('a seed gives the same puzzle for good', () => {
  expect(['easy', 'normal', 'hard'].map((lv) => textOf(generate(20261027, lv).puzzle))).toEqual([
    '31..5.2..29...3..74.6.9..35738....94.........14....87686..7.9.19..4...53..4.1..28',
    '..74.38..4.2......3..5..4..8.135....7..6.1..8....472.1..9..5..4......6.5..89.67..',
    '..72....3...63.5.....9.74.2..9....1..1..8..5..7....3..4.51.3.....3.26...7....48..',
  ]);
  expect(generate(7, 'online')).toEqual(generate(7, 'normal'));
});

test('boards that cannot be right are told', () => {
  // Cells 0 and 6 share a row. The 5 in cell 80 shares no row, column or box with them, so it must
  // not be reported.
  expect(conflicts(boardOf(`5..1..5.. ${'.'.repeat(71)}5`))).toEqual(new Set([0, 6]));
  // Cell 0 loses 1 to 8 to its row and 9 to its column, which leaves an empty cell without
  // candidates.
  expect(solveLogic(boardOf(`.12345678 9${'.'.repeat(71)}`))).toMatchObject({ solved: false, broken: true });
  const { solution } = generate(1, 'easy');
  expect([isSolved(solution), isSolved(solution.with(0, solution[1])), isSolved(solution.with(0, 0))]).toEqual([
    true,
    false,
    false,
  ]);
});

describe('a hint', () => {
  test('leads to the solution of the hardest boards, with no more and no less than it takes', () => {
    let most = 0;
    for (const seed of [3, 4, 5]) {
      const { puzzle, solution } = generate(seed, 'hard');
      const board = [...puzzle];
      for (let next = hint(board, solution); next; next = hint(board, solution)) {
        if (next.kind === 'wrong' || next.kind === 'reveal') throw new Error(next.kind);
        const { pre, ...placement } = next;
        const cand = candidates(board);
        // Eliminations may come first only if no digit is certain without them.
        if (pre.length) expect(findPlacement(cand)).toBeNull();
        // This wording speaks of the other empty cells of the unit, so it must hold for the
        // candidates before any elimination is applied.
        if (explain(next, board).includes('다른 빈칸은') && next.kind !== 'naked')
          expect(others(next.unit, [next.i]).filter((i) => cand[i] & (1 << next.d))).toEqual([]);
        // Eliminations change only the candidates, so an empty list will do for the grid.
        for (const step of pre) apply(step, [], cand);
        expect(findPlacement(cand)).toEqual(placement);
        most = Math.max(most, pre.length);
        board[next.i] = next.d;
      }
      expect(board).toEqual(solution);
    }
    // At least one hint must have needed eliminations, or the checks on `pre` would have tested
    // nothing.
    expect([most > 0, most < 5]).toEqual([true, true]);
  });

  test('tells wrong digits first', () => {
    const { puzzle, solution } = generate(1, 'easy');
    const [a, b, c] = [...puzzle.keys()].filter((i) => !puzzle[i]);
    // The next digit, with 9 going round to 1: never the right one and never 0.
    const wrong = (i: number) => (solution[i] % 9) + 1;
    const one = hint(puzzle.with(b, wrong(b)), solution);
    const three = hint(puzzle.with(c, wrong(c)).with(a, wrong(a)).with(b, wrong(b)), solution);
    expect([one, three]).toEqual([
      { kind: 'wrong', cells: [b] },
      { kind: 'wrong', cells: [a, b, c] },
    ]);
    const rest = '의 숫자가 정답과 달라요. 그 숫자를 지우고 다시 생각해 보세요.';
    expect([one, three].map((h) => explain(h, puzzle))).toEqual([`빨간 테두리 칸${rest}`, `빨간 테두리 칸 3곳${rest}`]);
    expect([hint(solution, solution), explain(null, solution)]).toEqual([null, '']);
  });

  // The English edition matches these sentences character by character.
  test('speaks proper Korean of digits', () => {
    const board = boardOf(`.89...... 467...... 5........ 1........ 3........ 6........ 8........ ${'.'.repeat(18)}`);
    expect(explain({ kind: 'naked', i: 0, d: 2, pre: [] }, board)).toBe(
      '이 칸과 같은 가로줄에 8 · 9, 세로줄에 1 · 3 · 4 · 5 · 6 · 8, 3×3 칸에 4 · 5 · 6 · 7 · 8 · 9가 이미 있어요. 이 숫자들을 빼면 1~9 가운데 남는 숫자는 2뿐이에요.',
    );
    // Only the wording is tested, so the cells need not belong to the unit: cell 0 lies outside
    // unit 22, the middle box.
    const found = { cells: [0, 40], elim: [] };
    expect(explainElim({ ...found, kind: 'nakedPair', unit: 22, ds: [2, 7] })).toBe(
      '한가운데 3×3 칸의 두 칸 1행 1열 · 5행 5열에는 2 · 7만 들어갈 수 있어요. 두 칸이 이 두 숫자를 나눠 가지므로 같은 단위의 다른 칸에는 2 · 7이 들어갈 수 없어요.',
    );
    expect(explainElim({ ...found, kind: 'xwing', d: 4, units: [0, 4], crossUnits: [9, 13] })).toBe(
      '4는 1번째 가로줄과 5번째 가로줄에서 똑같이 1번째 세로줄 · 5번째 세로줄에만 들어갈 수 있어요(X-윙). 어느 쪽으로 채워지든 그 두 줄의 4는 여기서 채워지므로, 두 줄의 다른 칸에는 4가 들어갈 수 없어요.',
    );
  });
});
