/*
 * Plugs the nonogram into the shared puzzle kit. A pointer press becomes a stroke on `round.drag`,
 * moves extend it, and its release commits it; the stroke code changes `round.g`, which is what
 * gets saved, checked and drawn.
 */
import { dayIndex } from '../../base/seed.ts';
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { RIGHT_BUTTON } from '../../kits/mode-switch.ts';
import { definePuzzle, isIntList } from '../../kits/puzzle/index.ts';
import { boardLabel } from '../../kits/words.ts';
import about from './about.ts';
import { explain, hint, type NonogramHint } from './hint.ts';
import { dailyPicture, type NonogramData, randomPuzzle } from './make.ts';
import { cellAt, cheerBoard, draw, hintBox, isOnModeButton, layout } from './picture.ts';
import { beginStroke, cancelStroke, endStroke, extendStroke, otherMode, type State, start, undo } from './round.ts';
import { EMPTY, FILL, lineOk } from './rules.ts';

export default definePuzzle<NonogramData, State, NonogramHint>(about, {
  source: ({ daily, level, date, seed }) => (daily ? dailyPicture(level, dayIndex(date)) : randomPuzzle(seed, level)),
  start,
  progress: ({ g }) => ({ g }),
  restore(round, { g }) {
    // A saved board that fails the check is refused before `round.g` is touched, so the fresh
    // board stays.
    if (!isIntList(g, round.g.length, EMPTY)) return false;
    round.g = g;
    return true;
  },
  // Compares runs with clues and never reads `sol`; X marks and untouched cells count alike as
  // blank.
  isSolved: ({ lines, g }) => lines.every((line) => lineOk(line, g)),
  complete(round) {
    const { g, w, h, name, session } = round;
    round.solvedAt = E.clock;
    cheerBoard();
    return {
      sol: g.map((cell) => Number(cell === FILL)),
      name: session.daily ? name : '',
      stats: [[boardLabel(), `${w}×${h}`]],
    };
  },
  undo,
  hint({ w, h, clues, g, sol }) {
    const found = hint(w, h, clues, g, sol);
    const mistake = found?.kind === 'wrong' ? '틀린 칸이 있어요' : undefined;
    return found && { hint: found, text: explain(found), mistake };
  },
  hintBox,
  layout,
  draw,

  isBusy: ({ drag }) => drag !== null,
  down(round, x, y, id) {
    const cell = cellAt(x, y);
    if (cell >= 0) {
      // The right button swaps the mode for this stroke only; `round.mode` stays as it was.
      beginStroke(round, id, cell, E.button === RIGHT_BUTTON ? otherMode(round.mode) : round.mode);
    } else if (isOnModeButton(x, y)) {
      patch(round, { mode: otherMode(round.mode), switchedAt: E.clock });
      E.sfx.ui();
    }
  },
  move(round, x, y, id) {
    const cell = cellAt(x, y);
    // Other pointers are ignored, and so is -1 from outside the grid, which would otherwise be
    // projected as if it were a cell.
    if (round.drag?.id === id && cell >= 0) extendStroke(round, round.drag, cell);
  },
  up(round, _x, _y, id) {
    if (round.drag?.id === id) endStroke(round, round.drag);
  },
  cancel(round, id) {
    const { drag } = round;
    // Without an id, whichever stroke is under way is cancelled.
    if (drag && (id === undefined || id === drag.id)) cancelStroke(round, drag);
  },
});
