/*
 * Checks the block puzzle at two depths: the placement and scoring rules by table, then whole
 * rounds played through a fake stage. The round tests set up a known board and tray with begin,
 * drag pieces by simulated fingers, and read the live round, the score and the result screen.
 */
import { afterEach, expect, test } from 'vitest';
import { E } from '../../engine/e.ts';
import { pauseGame, resumeGame } from '../../engine/round.ts';
import { fakeStage } from '../../testing/stage.ts';
import game from './game.ts';
import { grid, slotCenter } from './layout.ts';
import { emptyBoard, fits, gainOf, pieceOf } from './rules.ts';

const piece = (shape: string) => pieceOf(shape, '#4FB3FF');

// The first shape is 2 wide and 3 high, so row 5, column 6 is its last fit: 5 + 3 and 6 + 2 both
// reach exactly 8.
test.each([
  ['##|#|#', 5, 6, true],
  ['##|#|#', 5, 7, false], // would wrap into the next row
  ['##|#|#', 6, 0, false],
  ['.#|##', -1, 0, false],
])('%s at row %i, column %i of an empty board fits: %s', (shape, row, column, expected) => {
  expect(fits(emptyBoard(), piece(shape), [row, column])).toBe(expected);
});

// The third row is 4 cells + 30 for two lines + 10 × (3 − 1) for the streak = 54.
test.each([
  ['####', 0, 0, 4],
  ['###', 1, 1, 13],
  ['####', 2, 3, 54],
  ['###|###|###', 6, 1, 219],
])('%s with %i lines in a streak of %i earns %i', (shape, lines, streak, points) => {
  expect(gainOf(piece(shape), lines, streak)).toBe(points);
});

const phone = fakeStage();
afterEach(() => {
  E.onRevive = null;
});

/**
 * The state is read only after start, because init puts a new round object in place.
 */
function begin(isFilled: (row: number, column: number) => boolean, ...shapes: string[]) {
  phone.start(game);
  game._s.board = emptyBoard().map((_, i) => (isFilled(i >> 3, i % 8) ? '#FF5F5F' : null));
  game._s.tray = shapes.map(piece);
  return game._s;
}
/** Where the finger is when the piece of a slot hangs over a cell. */
function fingerFor(slot: number, row: number, column: number): [number, number] {
  // Inverts heldCenter and dropCell: the extra 0.9 cells cancel the lift above the finger, so the
  // rounding lands exactly on the given row and column.
  const { width = 0, height = 0 } = game._s.tray[slot] ?? {};
  return [grid.x + (column + width / 2) * grid.cell, grid.y + (row + height + 0.9) * grid.cell];
}
const drop = (slot: number, row: number, column: number) => phone.drag(slotCenter(slot), fingerFor(slot, row, column));

test('a row and a column clear together, a streak earns more, and an empty tray is dealt again', () => {
  // Row 0 and column 0 lack only their shared corner, and row 5 lacks column 7. The first drop
  // earns 1 + 30 and leaves six squares of row 5; refilling square 40 (row 5, column 0) lets the
  // second earn 1 + 10 + 10.
  const round = begin((r, c) => (r === 0) !== (c === 0) || (r === 5 && c < 7), '#', '#', '#');
  drop(0, 0, 0);
  expect([E.score, round.lines, phone.hud.banner]).toEqual([31, 2, '2줄 동시에!']);
  expect(round.board.filter(Boolean)).toHaveLength(6);
  round.board = round.board.map((color, i) => (i === 40 ? '#FF5F5F' : color));
  drop(1, 5, 7);
  expect(E.score).toBe(31 + 21);
  drop(2, 3, 3);
  expect(round).toMatchObject({ streak: 0, best: 2, placed: 3 });
  expect(round.tray.filter(Boolean)).toHaveLength(3);
});

test('a drop on filled squares, a second finger and a pause place nothing', () => {
  const round = begin((r, c) => r === 2 && c === 2, '##', '#', '#');
  drop(0, 2, 1);
  phone.press(...slotCenter(0));
  phone.press(...slotCenter(1), 2);
  phone.release(...fingerFor(1, 4, 4), 2);
  expect(round.drag?.slot).toBe(0);
  pauseGame();
  resumeGame();
  // Cell (4, 4) is free, so this release would place the piece if the drag had outlived the pause.
  phone.release(...fingerFor(0, 4, 4));
  expect(round).toMatchObject({ placed: 0, drag: null });
});

test('the round ends when nothing left in the tray fits; a revive deals three single cells', () => {
  E.onRevive = () => {};
  // On a checkerboard no two free squares touch, so "##" never fits while single cells do.
  const round = begin((r, c) => (r + c) % 2 === 0, '#', '#', '##');
  drop(0, 0, 1);
  expect(E.state).toBe('play');
  drop(1, 1, 2);
  expect(E.state).toBe('revive');
  E.reviveNow();
  expect(round.tray.map((each) => each?.cells.length)).toEqual([1, 1, 1]);

  round.tray[1] = piece('##');
  round.tray[2] = null;
  drop(0, 2, 3);
  phone.wait(1.2);
  expect(phone.result).toMatchObject({ title: '놓을 곳이 없어요', score: 3 });
  expect(phone.result?.stats[0]).toEqual(['놓은 조각', '3개']);
});
