/*
 * Plays rounds on a fake stage by seed, drag and waiting, and checks the search for moves directly
 * on boards written as digits. boardOf builds such a board, begin starts a round on one with five
 * apples, and at turns a cell into the screen point to touch. A round started with a best score
 * skips the practice, so tests that leave it out are about the practice itself.
 */
import { expect, test, vi } from 'vitest';
import { rng } from '../../base/seed.ts';
import { E } from '../../engine/e.ts';
import { fakeStage } from '../../testing/stage.ts';
import apple10 from './game.ts';
import { APPLE, type Board, findMove, freshBoard, hasMove } from './rules.ts';

const phone = fakeStage();
const { cols, rows } = APPLE;

/** A board by its rows. What they leave out holds `rest`. */
function boardOf(digits: Readonly<Record<number, string>>, rest = 0): Board {
  const board = new Array<number>(rows * cols).fill(rest);
  // A digit's index in its text is its column, so '....55' sets columns 4 and 5 and the dots keep
  // the filler.
  for (const [row, text] of Object.entries(digits))
    for (const { 0: digit, index } of text.matchAll(/\d/g)) board[+row * cols + index] = +digit;
  return board;
}

test('one seed is one board for everybody, at every level and on every screen', () => {
  // The two runs differ in width, level and record, and the second skips the practice. None of
  // this may change the digits.
  for (const [width, level, best] of [[390, 'easy', null] as const, [820, 'hard', 9] as const]) {
    phone.resize(width, 844);
    phone.start(apple10, { level, best, seed: 20261027 });
    phone.wait(1);
    expect(apple10._s.board.join('').match(/.{10}/g)).toEqual([
      '4858373765',
      '3978951423',
      '4629861164',
      '6938965756',
      '6361473146',
      '7225993575',
      '6818971953',
      '2822182795',
      '2671568826',
      '4646255726',
      '5892258467',
      '2161343282',
      '2523819388',
      '1673784149',
      '4115416838',
      '1616124883',
    ]);
  }
  phone.resize(390, 844);
});

test('a board without a move is never shown: the next 160 draws make another', () => {
  let draws = 0;
  const luck = rng(1);
  // One draw per cell: 160 equal draws give a board without a move. The count of 320 shows that
  // exactly one more board was drawn.
  const board = freshBoard(() => (draws++ < 160 ? 0.99 : luck()));
  expect([draws, hasMove(board)]).toEqual([320, true]);
});

// A rectangle is top, left, bottom, right. In the first case 2 + 3 + 5 stands higher up, but 5 + 5
// needs one apple less.
test.each([
  ['the fewest apples', { 0: '235', 9: '....55' }, [9, 4, 9, 5]],
  ['then the top row, before the left column', { 3: '.....46', 4: '46' }, [3, 5, 3, 6]],
  ['then the left column, before the bottom row', { 3: '4...46', 4: '6' }, [3, 0, 4, 0]],
  ['nothing where no rectangle comes to ten', { 0: '47', 1: '.6' }, null],
])('the hint: %s', (_, digits, rect) => {
  // Nines fill the other cells. No case has a 1, so no rectangle with a nine in it comes to ten.
  expect(findMove(boardOf(digits, 9))).toEqual(rect);
});

/** The middle of a cell on the screen. */
function at([row, column]: readonly number[]): [x: number, y: number] {
  // Works out the grid without asking the game: a width of 390 gives cells of 37 px and a left
  // edge at 10. This holds only while the width limits the cell size.
  const cell = Math.floor((E.W - 20) / cols);
  const [left, top] = [(E.W - cols * cell) / 2, (E.top + E.bottom - rows * cell) / 2];
  return [left + (column + 0.5) * cell, top + (row + 0.5) * cell];
}
/** A player with a record begins at once. */
function begin(): void {
  phone.start(apple10, { best: 100 });
  apple10._s.board = boardOf({ 0: '4.6', 1: '3', 15: '........55' });
}

// Each case gives the first and last cell, the points and the ticks of refusal. An empty cell adds
// nothing, so 4, gap, 6 is ten. 4 + 3 is refused with a tick, while a single apple is let go in
// silence.
test.each([
  ['ten, over a gap', [0, 0], [0, 2], 2, 0],
  ['ten, let go beyond the edge of the board', [15, 8], [30, 20], 2, 0],
  ['too few', [0, 0], [1, 0], 0, 1],
  ['one apple alone', [0, 0], [0, 1], 0, 0],
] as const)('a rectangle around %s', (_, from, to, score, ticks) => {
  const tick = vi.spyOn(E.sfx, 'tick');
  begin();
  phone.drag(at(from), at(to));
  phone.frame();
  expect([E.score, phone.hud.center]).toEqual([score, String(score)]);
  expect(apple10._s.board.filter(Boolean)).toHaveLength(5 - score);
  expect(tick).toHaveBeenCalledTimes(ticks);
  tick.mockRestore();
});

test('only the finger that began a rectangle moves and judges it; a system cancel drops it', () => {
  begin();
  phone.press(...at([0, 0]), 1);
  // The second finger spans 5 + 5, which would score if it were listened to.
  phone.press(...at([15, 8]), 2);
  phone.move(...at([15, 9]), 2);
  phone.release(...at([15, 9]), 2);
  phone.move(...at([0, 2]), 1);
  phone.cancel(1);
  expect([E.score, apple10._s.drag]).toEqual([0, null]);
});

test('the round ends as soon as nothing makes ten any more', () => {
  begin();
  phone.wait(10.5);
  phone.drag(at([0, 0]), at([0, 2]));
  expect(E.state).toBe('play');
  phone.drag(at([15, 8]), at([15, 9]));
  phone.wait(1.1);
  // One apple, the 3, is left of 160 cells, so 159 count as cleared. The clock had 109.5 s left,
  // rounded up to 110.
  expect(phone.result).toMatchObject({
    score: 4,
    title: '더 이상 10을 만들 수 없어요',
    stats: [
      ['지운 사과', '159개'],
      ['묶은 횟수', '2번'],
      ['남은 시간', '110초'],
    ],
  });
});

test('seven seconds without a clear bring the hint, two minutes the end', () => {
  phone.start(apple10, { best: 100 });
  phone.wait(6.9);
  expect(apple10._s.hint).toBeNull();
  phone.wait(0.2);
  expect(apple10._s.hint).toEqual(findMove(apple10._s.board));
  // 119.1 s have now passed, and the remaining 0.9 shows as 1. The next two seconds cover the end
  // and the one-second delay of the result.
  phone.wait(112);
  expect(phone.hud.right).toBe('1초');
  phone.wait(2);
  expect(phone.result).toMatchObject({ score: 0, title: '시간 종료' });
  expect(phone.result?.stats.at(-1)).toEqual(['남은 시간', '0초']);
});

test('without a record the clock waits for a first rectangle, which removes nothing', () => {
  phone.start(apple10);
  const { board, hint } = apple10._s;
  const rect = hint ?? [];
  phone.wait(15);
  expect([phone.hud.right, phone.hud.bar]).toEqual(['연습', 1]);
  // The hint's first two numbers are one corner, its last two the opposite one.
  phone.drag(at(rect.slice(0, 2)), at(rect.slice(2)));
  phone.frame();
  expect([apple10._s.board, E.score, phone.hud.right]).toEqual([board, 0, '120초']);

  phone.start(apple10);
  phone.wait(20.1);
  expect([phone.hud.banner, phone.hud.right]).toEqual(['이제 시간이 흐르기 시작해요', '120초']);
});
