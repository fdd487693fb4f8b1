/*
 * Joins the sudoku's generator, rules, hints and picture into one puzzle definition. Taps and keys
 * share one route: both end in `input` or `useTool`, which edit the round through `enter` and
 * `erase` and stamp animations with `E.clock` for the drawing code to read. `start` must build the
 * round before `restore` can check saved digits against it.
 */
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { lvName } from '../../engine/levels.ts';
import { definePuzzle, type Explanation } from '../../kits/puzzle/index.ts';
import { arrowDirection } from '../../kits/steer.ts';
import about from './about.ts';
import { ALL, CELLS, colOf, heldIn, isSolved, rowOf, UNITS, UNITS_OF } from './board.ts';
import { cellOf, explain, type Hint, hint } from './hint.ts';
import { generate, type SudokuData } from './make.ts';
import { cellAt, cellBox, cheerAt, digitAt, draw, layout, toolAt } from './picture.ts';
import { enter, erase, type Round, restore, type State, start, type Tool, undo } from './round.ts';

const CENTER_CELL = 40;
const TOOL_KEYS: Readonly<Partial<Record<string, Tool>>> = {
  Backspace: 'erase',
  Delete: 'erase',
  0: 'erase',
  n: 'memo',
  m: 'memo',
};

export default definePuzzle<SudokuData, State, Hint>(about, {
  source: { kind: 'sudoku', generate },
  start,
  // Given digits and the solution are left out because `start` derives them from the puzzle data.
  progress: ({ grid, notes }) => ({ grid, notes }),
  restore,
  isSolved: ({ grid }) => isSolved(grid),
  complete(round) {
    // With no cell selected, -1 becomes 0, so the wave and the sparks still have a real cell to
    // start from.
    const from = Math.max(round.sel, 0);
    patch(round, { sel: -1, wave: { cells: CELLS, from, at: E.clock } });
    cheerAt(from);
    return { sol: round.grid, stats: [['난이도', lvName(round.session.level)]] };
  },
  undo,
  hint: findHint,
  hintBox: (found) => cellBox(cellOf(found)),
  layout,
  draw,

  down(round, x, y) {
    const cell = cellAt(x, y);
    const digit = digitAt(x, y);
    const tool = toolAt(x, y);
    if (cell >= 0) {
      round.sel = cell;
      E.sfx.tap();
    } else if (digit) input(round, digit);
    else if (tool) useTool(round, tool);
  },

  toolKeys: true,
  key(round, name) {
    const direction = arrowDirection(name);
    const tool = TOOL_KEYS[name];
    if (direction) moveSelection(round, ...direction);
    else if (/^[1-9]$/.test(name)) input(round, Number(name));
    else if (tool) useTool(round, tool);
  },
});

/** Wraps around at the edges of the board. */
function moveSelection(round: Round, dx: number, dy: number): void {
  const from = round.sel < 0 ? CENTER_CELL : round.sel;
  // Adding 9 keeps the remainder from going negative: left from cell 9 gives column (0 - 1 + 9) %
  // 9 = 8 in the same row, which is cell 17.
  round.sel = ((rowOf(from) + dy + 9) % 9) * 9 + ((colOf(from) + dx + 9) % 9);
}

function input(round: Round, digit: number): void {
  const { sel, given } = round;
  round.pressed = { button: digit, at: E.clock };
  if (sel < 0) {
    E.banner('먼저 칸을 골라 주세요', 'info', 1200);
  } else if (given[sel]) {
    round.refused = { cell: sel, at: E.clock };
    E.sfx.wrong();
  } else {
    enter(round, digit);
    // `enter` may instead have removed the digit or toggled a note, so the animation runs only if
    // the digit now stands in the cell.
    if (round.grid[sel] === digit) animateDigit(round, sel);
    E.sfx.tap();
    E.haptic('light');
    round.commit();
  }
}

/** The new digit pops, and a wave runs through each row, column and box that it completes. */
function animateDigit(round: Round, cell: number): void {
  // Equality with `ALL` rules out gaps and repeats: an empty cell sets bit 0, and a repeated digit
  // leaves another one missing.
  const completed = UNITS_OF[cell].filter((unit) => heldIn(unit, round.grid) === ALL);
  round.written = { cell, at: E.clock };
  if (completed.length) round.wave = { cells: completed.flatMap((unit) => UNITS[unit]), from: cell, at: E.clock };
}

function useTool(round: Round, tool: Tool): void {
  round.pressed = { button: tool, at: E.clock };
  // An erase that changes nothing returns before the sound and the save, though its button has
  // already lit up.
  if (tool === 'memo') round.memo = !round.memo;
  else if (!erase(round)) return;
  E.sfx.ui();
  round.save();
}

/** Selects the next certain cell and explains its digit. The player still has to enter the digit. */
function findHint(round: Round): Explanation<Hint> | null {
  const found = hint(round.grid, round.solution);
  if (!found) return null;
  round.sel = cellOf(found);
  const mistake = found.kind === 'wrong' ? '틀린 숫자가 있어요' : undefined;
  return { hint: found, text: explain(found, round.grid), mistake };
}
