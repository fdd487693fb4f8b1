/*
 * Checks `slide` by itself on 4×4 boards, then plays whole rounds through a fake stage that sends
 * keys and touches. Those rounds use the 3×3 level with a prepared board, and every case is
 * arranged so that the random new tile cannot change the outcome.
 */
import { expect, test } from 'vitest';
import { DIRS } from '../../base/geometry.ts';
import { E } from '../../engine/e.ts';
import { fakeStage } from '../../testing/stage.ts';
import game from './game.ts';
import { type Board, slide } from './rules.ts';

const padded = (cells: Board, n: number): Board => [...cells, ...Array(n * n - cells.length).fill(0)];

test.each([
  ['left', [2, 2, 2, 2], [4, 4, 0, 0], 8],
  ['left', [2, 2, 4, 0], [4, 4, 0, 0], 4],
  ['left', [4, 2, 0, 2], [4, 4, 0, 0], 4],
  ['right', [2, 2, 2, 0], [0, 0, 2, 4], 4],
  ['up', [0, 2, 0, 0, 4, 2], [4, 4, 0, 0], 4],
  ['down', [2, 0, 0, 0, 4], [0, 0, 0, 0, 0, 0, 0, 0, 2, 0, 0, 0, 4], 0],
] as const)('pushed %s, %j becomes %j', (side, before, after, gain) => {
  expect(slide(padded(before, 4), DIRS[side])).toMatchObject({ board: padded(after, 4), gain });
});

const phone = fakeStage();
/**
 * Overwrites the two random tiles that `init` placed, and returns the live round, which later
 * pushes change in place.
 */
function begin(cells: Board) {
  phone.start(game, { level: 'hard' });
  game._s.board = padded(cells, 3);
  return game._s;
}

test('a push that moves nothing does not count and adds no tile', () => {
  const round = begin([2, 4]);
  phone.key('ArrowLeft');
  phone.key('w');
  expect(round).toMatchObject({ board: padded([2, 4], 3), moves: 0 });
});

test('only the first finger swipes, once, while it is still down', () => {
  const round = begin([2]);
  phone.press(100, 300);
  phone.press(200, 300, 2);
  phone.move(300, 300, 2);
  // This is 25 pixels from the press, just short of `SWIPE`; the next move makes it 27.
  phone.move(125, 300);
  expect(round.moves).toBe(0);
  phone.move(127, 300);
  phone.move(127, 500);
  expect([round.moves, round.board[2], round.board.filter(Boolean).length]).toEqual([1, 2, 2]);
});

test('the last move scores, may reach the target, and is drawn to its end', () => {
  // The top row becomes 256, 8 and a new tile. A 2 or a 4 there matches neither the 8 nor the 64
  // beside it, so no move is left.
  const round = begin([128, 128, 8, 16, 32, 64, 8, 16, 32]);
  phone.key('a');
  expect(phone.hud).toMatchObject({ right: '최대 256', banner: '256 달성! 계속 도전해 보세요' });
  expect(E.state).toBe('ending');
  phone.wait(1);
  expect(phone.result).toMatchObject({ score: 256 });
  expect(phone.result?.stats.slice(0, 2)).toEqual([
    ['최대 타일', '256'],
    ['이동', '1회'],
  ]);

  const widths: number[] = [];
  const { drawImage } = phone.context;
  phone.context.drawImage = (_: unknown, ...box: number[]) => void widths.push(box[2]);
  phone.frame();
  phone.context.drawImage = drawImage;
  // Tiles are drawn last. Equal widths show that none is still growing or bumping.
  const tiles = widths.slice(-round.board.length);
  expect(widths).toHaveLength(1 + 1 + 9); // the tray, one glow (two before the merge) and nine tiles
  expect(new Set(tiles.map(Math.round)).size).toBe(1);
});

test('a full board with two equal neighbours plays on', () => {
  // The new tile fills the top right corner, but the two 32s in the left column can still merge.
  begin([0, 8, 16, 32, 64, 128, 32, 8, 16]);
  phone.key('ArrowLeft');
  expect([game._s.board.includes(0), E.state]).toEqual([false, 'play']);
});
