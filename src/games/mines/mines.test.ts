/*
 * Checks the rules directly on bare fields, then plays rounds through a fake stage and reads the
 * outcome from `game._s`, the HUD and the result. The stage and the game's module state are
 * shared, so each played test first starts a round of its own.
 */
import { expect, test } from 'vitest';
import { E } from '../../engine/e.ts';
import { pauseGame, resumeGame } from '../../engine/round.ts';
import { middle } from '../../kits/grid.ts';
import { fakeStage } from '../../testing/stage.ts';
import game from './game.ts';
import { dig, LV, neighbours, newField, plant } from './rules.ts';
import { cellAt, grid, toggle, view } from './view.ts';

test.each(Object.entries(LV))('on %s the first cell opens an area, wherever it is', (_, size) => {
  for (const first of [0, size.cols - 1, 4 * size.cols + 4, size.cols * size.rows - 1]) {
    const field = newField(size);
    plant(field, first);
    expect(field.mine.size).toBe(size.mines);
    expect(dig(field, [first]).opened).toEqual(expect.arrayContaining([first, ...neighbours(field, first)]));
  }
});

test('a flag stops the flood, which does not wrap round the edge either', () => {
  // With no mines every number is 0, so only flags and edges can stop the flood. The flags fill
  // column 2: from cell 4 it reaches 3, 8 and 9, while wrapping would add 5.
  const field = newField({ cols: 5, rows: 2, mines: 0 });
  field.flag.add(2).add(7);
  expect(dig(field, [4]).opened.sort()).toEqual([3, 4, 8, 9]);
});

const phone = fakeStage();
const tap = (cell: number, button = 0) => phone.tap(...middle(grid, cell), button);
const flag = (cell: number) => tap(cell, 2);

/** A 9×9 round with mines on cell 0 and all along row 2. Cell 1 shows a 1. */
function begin() {
  phone.start(game, { level: 'easy' });
  // Mines added by hand make `isPlanted` true, so the first tap lays none of its own. There must
  // be ten, because `safeCellsLeft` subtracts the level's count, not the size of this set.
  for (const cell of [0, 18, 19, 20, 21, 22, 23, 24, 25, 26]) game._s.field.mine.add(cell);
  return game._s.field;
}

test('the clock runs from the first open to the last safe cell, and the win flags every mine', () => {
  phone.start(game, { level: 'hard' });
  phone.wait(2);
  expect(phone.hud).toMatchObject({ center: '0.0', right: '99' });
  tap(200);
  phone.wait(1.5);
  const { field } = game._s;
  // This also taps cells that the flood has opened; with no flags set, such a chord is refused and
  // opens nothing.
  for (let cell = 0; cell < 480; cell++) if (!field.mine.has(cell)) tap(cell);
  phone.wait(1);
  expect(phone.result).toMatchObject({ title: '클리어!', score: 1500 });
  expect(phone.hud.right).toBe('0');
});

// Cell 1 shows a 1, so exactly one flag lets the chord through. With that flag on 2, the chord
// digs cell 0 first, in reading order, and hits its mine before anything opens.
test.each([
  ['too few flags', [], [1], 'play'],
  ['too many flags', [0, 2], [1], 'play'],
  ['the right flag', [0], expect.arrayContaining([2, 8, 9, 10, 11]), 'play'],
  ['a wrong flag', [2], [1], 'ending'],
])('a chord with %s', (_, flags, opened, state) => {
  const field = begin();
  tap(1);
  flags.forEach(flag);
  tap(1);
  expect([[...field.open], E.state]).toEqual([opened, state]);
});

test('a mine ends the round without a record, unless a flag guards it', () => {
  begin();
  tap(1);
  flag(0);
  tap(0);
  expect(E.state).toBe('play');
  tap(18);
  phone.wait(1.4);
  expect(phone.result).toMatchObject({ title: '펑! 지뢰를 밟았어요', score: null });
  expect(phone.result?.stats).toEqual([
    ['남은 칸', '70칸'],
    ['시간', '0.0초'],
    ['깃발', '1개'],
  ]);
});

test('a hold toggles a flag once and its release does nothing; in flag mode taps flag, and numbers still chord', () => {
  const field = begin();
  tap(1);
  flag(2);
  phone.press(...middle(grid, 2));
  phone.wait(1);
  phone.release(...middle(grid, 2));
  // A release that still counted as a tap would open cell 2, whose flag the hold has just removed.
  expect([field.flag.size, field.open.size]).toEqual([0, 1]);
  phone.tap(toggle.x + 10, toggle.y + 10);
  tap(0);
  tap(1);
  expect([[...field.flag], field.open.has(2)]).toEqual([[0], true]);
});

test('a press that wanders or is interrupted by a pause opens nothing', () => {
  const field = begin();
  const [x, y] = middle(grid, 40);
  phone.drag([x, y], [x + 13, y]);
  phone.press(x, y);
  pauseGame();
  resumeGame();
  phone.release(x, y);
  expect(field.open.size).toBe(0);
});

test('a pinch zooms about the fingers; the finger left over neither pans nor taps; a pan stops at the edge', () => {
  phone.start(game, { level: 'hard' });
  const [before, under] = [game.cell, cellAt(200, 400)];
  phone.press(160, 400);
  phone.press(240, 400, 2);
  // The span grows from 80 to 160 pixels around x = 200, which doubles the zoom.
  for (let spread = 41; spread <= 80; spread++) {
    phone.move(200 - spread, 400);
    phone.move(200 + spread, 400, 2);
  }
  expect(game.cell).toBeCloseTo(2 * before);
  expect(cellAt(200, 400)).toBe(under);

  const zoomed = grid;
  phone.release(280, 400, 2);
  phone.move(150, 450);
  phone.release(150, 450);
  expect([grid, game._s.field.open.size]).toEqual([zoomed, 0]);
  phone.drag([20, 100], [900, 900]);
  expect([grid.x, grid.y]).toEqual([view.x, view.y]);
});
