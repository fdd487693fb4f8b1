/*
 * Plays an easy nonogram through simulated fingers and checks the board, the undo list and the
 * result. The helpers look up the round and the cell positions at each call, so they stay right
 * after a reopen or a resize.
 */
import { expect, test } from 'vitest';
import { E } from '../../engine/e.ts';
import { RIGHT_BUTTON } from '../../kits/mode-switch.ts';
import { centerOf } from '../../testing/hands.ts';
import { dailyPuzzle } from '../../testing/puzzle.ts';
import nonogram from './game.ts';
import { cellBox, layout } from './picture.ts';

const { phone, round, reopen } = dailyPuzzle(nonogram, 'easy');
const at = (cell: number) => centerOf(cellBox(cell));
const tapTool = (tool: 'undo' | 'hint') => phone.tap(...centerOf(layout(round())[tool]));
/**
 * Renders a row of the five-wide board as text: state 0 becomes a dot, 1 a filled cell, 2 an X.
 */
const row = (y: number) =>
  round()
    .g.slice(5 * y, 5 * y + 5)
    .map((state) => '.#x'[state])
    .join('');

test('a stroke keeps to the axis of its first move, leaves other marks alone, and is undone as one', () => {
  phone.tap(...at(2), RIGHT_BUTTON);
  phone.press(...at(0));
  // The stroke is held to row 0, so cell 6 counts as 1 and cell 18 as 3; going back to 1 leaves 3
  // filled.
  for (const cell of [6, 18, 1]) phone.move(...at(cell));
  phone.release(...at(1));
  expect([row(0), row(1), row(3)]).toEqual(['##x#.', '.....', '.....']);
  // A stroke that starts on a filled cell clears: 1 and 3 are emptied, while the X on 2 stays.
  phone.drag(at(1), at(4));
  expect(row(0)).toBe('#.x..');
  tapTool('undo');
  expect(row(0)).toBe('##x#.');
});

test('the mode button switches to X marks, and the right button to the other mode', () => {
  phone.tap(30, centerOf(layout(round()).undo)[1]);
  phone.drag(at(0), at(2));
  phone.tap(...at(4), RIGHT_BUTTON);
  expect(row(0)).toBe('xxx.#');
});

test('a second finger does nothing during a stroke, and a cancelled stroke leaves nothing', () => {
  phone.tap(...at(5));
  phone.press(...at(0), 2);
  phone.move(...at(1), 2);
  phone.drag(at(7), at(9));
  // Finger 2 still holds its stroke, so this tap must not take back cell 5.
  tapTool('undo');
  expect([row(0), row(1)]).toEqual(['##...', '#....']);
  phone.cancel(2);
  // The one entry left is the tap on cell 5.
  expect([row(0), round().undo.length]).toEqual(['.....', 1]);
});

test('a wrong cell gets a hint with its own title', () => {
  phone.tap(...at(round().sol.indexOf(0)));
  tapTool('hint');
  phone.frame();
  expect(phone.texts).toContain('틀린 칸이 있어요');
});

test('the filled cells alone solve the puzzle, also after a resume and a resize', () => {
  const { sol, name } = round();
  const [first, ...rest] = [...sol.keys()].filter((i) => sol[i]);
  phone.tap(...at(first));
  phone.tap(...at(sol.indexOf(0)), RIGHT_BUTTON);
  reopen();
  phone.resize(E.W - 30, 640);
  // One empty cell carries an X and the others stay unmarked; neither affects the win.
  for (const cell of rest) phone.tap(...at(cell));
  phone.wait(1.2);
  expect(phone.result).toMatchObject({ title: `완성! ${name}`, proof: { sol } });
});
