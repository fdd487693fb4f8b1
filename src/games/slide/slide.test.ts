/*
 * Checks the sliding puzzle at two levels: the rules directly, on boards given as arrays, and the
 * whole game on a fake stage. The game tests put a known board into `_s`, let the countdown pass,
 * then tap or press keys and read the state, the HUD or the result.
 */
import { expect, test, vi } from 'vitest';
import { E } from '../../engine/e.ts';
import { fakeStage } from '../../testing/stage.ts';
import slide from './game.ts';
import { type Board, pushed, scrambled, solvedCount } from './rules.ts';

/** A board can be solved when its swaps and the blank's way home are both even or both odd. */
function canBeSolved(board: Board, n: number): boolean {
  // The blank counts as the highest number: its home is the last cell.
  const home = (v: number) => (v || board.length) - 1;
  const swaps = board.flatMap((a, i) => board.slice(i + 1).filter((b) => home(b) < home(a))).length;
  const blank = board.indexOf(0);
  const way = n - 1 - (blank % n) + (n - 1 - Math.floor(blank / n));
  // A step of the blank is one swap and changes its way home by one, so both parities flip
  // together, starting from 0 and 0. `ALMOST` below has 2 swaps and a way of 2.
  return swaps % 2 === way % 2;
}

test.each([3, 4, 5])('a new board of side %i can be solved and is well mixed', (n) => {
  // Boards are random, so one sample would prove little.
  for (let i = 0; i < 50; i++) {
    const board = scrambled(n);
    expect(canBeSolved(board, n)).toBe(true);
    expect(solvedCount(board)).toBeLessThanOrEqual(n);
  }
});

test.each([
  ['three in a row', 0, [0, 1, 2, 3]],
  ['one beside it', 2, [1, 2, 0, 3]],
  ['two in its column', 11, [1, 2, 3, 8, 5, 6, 7, 12, 9, 10, 11, 0]],
  ['the blank itself', 3, null],
  ['neither row nor column', 4, null],
])('a push: %s', (_, cell, begins) => {
  const board = [1, 2, 3, 0, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 4];
  // Compares just the leading cells that a case lists; a refused push gives null on both sides.
  expect(pushed(board, cell, 4)?.slice(0, begins?.length) ?? null).toEqual(begins);
});

const phone = fakeStage();
/** A 3×3 board whose clock has just started. */
function begin(board: Board): void {
  phone.start(slide, { level: 'easy' });
  slide._s.board = board;
  // Slightly more than the three seconds of `READY`, so that input counts.
  phone.wait(3.01);
}
function tapCell(cell: number): void {
  // Repeats the sizing of `layout`, with its margin of 14 on both sides, and assumes that the
  // stage's width is what limits the cells.
  const side = Math.floor((E.W - 28) / 3);
  const [left, top] = [(E.W - 3 * side) / 2, (E.top + E.bottom - 3 * side) / 2];
  phone.tap(left + ((cell % 3) + 0.5) * side, top + (Math.floor(cell / 3) + 0.5) * side);
}
/**
 * 7 and 8 stand one cell too far right, so pressing cell 8 moves both and solves the board.
 */
const ALMOST = [1, 2, 3, 4, 5, 6, 0, 7, 8];

test('the board is shown for three seconds before anything moves or counts', () => {
  phone.start(slide, { level: 'easy' });
  // A push would replace the array rather than change it, so this one still holds the starting
  // order for the comparison.
  const { board } = slide._s;
  expect(phone.hud).toMatchObject({ label: '시간 · 3×3', center: '준비 3', right: '0수' });
  phone.wait(2.5);
  for (const key of ['ArrowLeft', 'ArrowRight', 'ArrowUp', 'ArrowDown']) phone.key(key);
  expect([slide._s.board, phone.hud.center]).toEqual([board, '준비 1']);
});

test('one press moves a whole row and wins; the last slide is drawn to its end', () => {
  begin(ALMOST);
  phone.wait(1.25);
  tapCell(8);
  phone.wait(1);
  expect(phone.result).toMatchObject({
    outcome: null,
    stats: [
      ['움직인 수', '1수'],
      ['판', '3×3'],
    ],
  });
  // A precision of -2 allows a difference of less than 50 ms, which leaves room for frame steps.
  expect(phone.result?.score).toBeCloseTo(1250, -2);
  // Digits alone: the line below the board is empty once it is solved.
  expect(phone.texts).toEqual(['1', '2', '3', '4', '5', '6', '7', '8']);
});

test('arrow keys slide a number into the blank; a press that moves nothing is told', () => {
  const wrong = vi.spyOn(E.sfx, 'wrong');
  begin(ALMOST);
  phone.key('ArrowRight'); // nothing stands left of the blank
  // The blank is in cell 6, so the 4 in cell 3 above it moves down.
  phone.key('ArrowDown');
  expect(slide._s).toMatchObject({ board: [1, 2, 3, 0, 5, 6, 4, 7, 8], moves: 1 });
  expect(wrong).not.toHaveBeenCalled();
  // The blank is now in cell 3, which shares neither row nor column with cell 8.
  tapCell(8);
  expect(wrong).toHaveBeenCalledOnce();
});
