/*
 * Joins the round's state, picture, hints and generator into one puzzle definition. `down`
 * remembers a press, and `up` turns it into a move only if the same pointer lifts over the same
 * cell. The move goes through `cycle`, which updates the marks and checks the board again, and
 * ends with `commit`.
 */
import { E } from '../../engine/e.ts';
import { definePuzzle } from '../../kits/puzzle/index.ts';
import about from './about.ts';
import { explain, hint, type LightupHint } from './hint.ts';
import { generate, type LightupData } from './make.ts';
import { cellAt, cellBox, cheerAt, draw, layout } from './picture.ts';
import { cycle, type Round, restore, type State, start, undo } from './round.ts';
import { BULB, bulbsOf, geometryOf, WHITE } from './rules.ts';

export default definePuzzle<LightupData, State, LightupHint>(about, {
  source: { kind: 'lightup', generate },
  start,
  progress: ({ cur }) => ({ cur }),
  restore,
  isSolved: ({ status }) => status.done,
  complete({ cur, change }) {
    const sol = bulbsOf(cur);
    cheerAt(change.cell);
    return { sol, stats: [['전구', `${sol.filter(Boolean).length}개`]] };
  },
  undo,
  hint({ puzzle, cur }) {
    const found = hint(puzzle, cur);
    return found && { hint: found, text: explain(puzzle, found) };
  },
  // Hints about mistakes hold a list that is never empty, so its first cell can stand for all.
  hintBox: (found) => cellBox('cell' in found ? found.cell : found.cells[0]),
  hudNote({ puzzle, status }) {
    const whites = geometryOf(puzzle).whites.length;
    return `밝힌 칸 ${whites - status.dark}/${whites}`;
  },
  layout,
  draw,

  toolKeys: true,
  down(round, x, y, id) {
    const cell = cellAt(x, y);
    if (round.puzzle.cells[cell] === WHITE) round.press = { id, cell };
  },
  up(round, x, y, id) {
    const { press } = round;
    if (press?.id !== id) return;
    round.press = null;
    if (cellAt(x, y) === press.cell) tapCell(round, press.cell);
  },
  cancel(round, id) {
    // Without an id any press is dropped, otherwise only the one that this pointer began.
    if (id === undefined || id === round.press?.id) round.press = null;
  },
});

function tapCell(round: Round, cell: number): void {
  cycle(round, cell);
  // `cycle` has already run, so this reads the new mark.
  if (round.cur[cell] === BULB) {
    E.sfx.place();
    E.haptic('light');
  } else {
    E.sfx.tap();
  }
  round.commit();
}
