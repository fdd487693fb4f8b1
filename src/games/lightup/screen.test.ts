/*
 * Plays the easy daily puzzle through a simulated phone, then reads the marks, the undo list, the
 * HUD and the result. Cells are picked from the puzzle's own geometry and solution, so no test
 * depends on a particular board.
 */
import { expect, test } from 'vitest';
import { centerOf } from '../../testing/hands.ts';
import { dailyPuzzle } from '../../testing/puzzle.ts';
import lightup from './game.ts';
import { cellBox, isRed } from './picture.ts';
import { BLANK, BULB, DOT, geometryOf } from './rules.ts';

const { phone, round, reopen } = dailyPuzzle(lightup, 'easy');
const at = (cell: number) => centerOf(cellBox(cell));
const cells = () => geometryOf(round().puzzle);

test('taps go through bulb, dot and blank, and Z goes back one at a time', () => {
  const [cell] = cells().whites;
  const after = (act: () => void) =>
    [1, 2, 3].map(() => {
      act();
      return round().cur[cell];
    });
  expect(after(() => phone.tap(...at(cell)))).toEqual([BULB, DOT, BLANK]);
  expect(after(() => phone.key('z'))).toEqual([DOT, BULB, BLANK]);
});

test('a wall, a release elsewhere, a cancelled press and an overtaken finger change nothing', () => {
  const {
    whites: [a, b],
    walls,
  } = cells();
  phone.tap(...at(walls[0]));
  phone.drag(at(a), at(b));
  // Finger 3 lands while finger 2 is still down. The release of 2 then comes too late to mark its
  // cell, and cancelling 3 leaves the other cell alone.
  phone.press(...at(a), 2);
  phone.press(...at(b), 3);
  phone.release(...at(a), 2);
  phone.cancel(3);
  expect(round()).toMatchObject({ undo: [], press: null });
});

test('marks are resumed with their light, unless one lies on a wall', () => {
  const {
    whites: [cell],
    walls,
    sees,
  } = cells();
  phone.tap(...at(cell));
  reopen();
  expect(phone.hud.right).toContain(`밝힌 칸 ${1 + sees[cell].length}/`);
  // The bulb is still among the saved marks, yet no cell is lit afterwards: one mark on a wall
  // discards them all.
  round().session.save({ cur: round().cur.with(walls[0], DOT) });
  reopen();
  expect(phone.hud.right).toContain('밝힌 칸 0/');
});

test('of two bulbs that light each other, a hint leaves only the wrong one red', () => {
  // A solution's bulbs never see each other, so the first cell that this one lights is a wrong
  // place for a bulb.
  const right = round().puzzle.solution.findIndex((bulb, cell) => bulb && cells().sees[cell].length);
  const bulbs = [right, cells().sees[right][0]];
  const red = () => bulbs.map((cell) => isRed(cell, round()));
  for (const cell of bulbs) phone.tap(...at(cell));
  expect(red()).toEqual([true, true]);
  phone.key('h');
  expect(red()).toEqual([false, true]);
});

test('the bulbs solve the puzzle, and the proof leaves the dots out', () => {
  const { solution } = round().puzzle;
  const dotted = cells().whites.filter((i) => !solution[i])[0];
  // Two taps make a dot, mark 2, where the solution has 0. It goes first because the last bulb
  // completes the puzzle.
  for (const cell of [dotted, dotted, ...cells().whites.filter((i) => solution[i])]) phone.tap(...at(cell));
  phone.wait(1.2);
  expect(phone.result?.proof?.sol).toEqual(solution);
});
