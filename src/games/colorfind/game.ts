/*
 * Runs a timed search for the odd cell. `init` starts the round, a press either deals the next
 * board or costs time, and `update` counts down and ends the round at zero. The hooks and the
 * picture share one `round`, which `init` must fill before anything reads it.
 */
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { lvPick } from '../../engine/levels.ts';
import { showTimeLeft, type TimeLimit } from '../../kits/countdown.ts';
import { middle, squareAt } from '../../kits/grid.ts';
import about from './about.ts';
import { colorOf, draw, gridOf, layout, WRONG } from './picture.ts';
import type { Round } from './round.ts';
import { LV, newBoard } from './rules.ts';

const TIME: TimeLimit = { seconds: 60, urgentBelow: 10, color: about.color };
/** Seconds that a miss costs. */
const PENALTY = 3;

let round: Round;

export default defineGame(about, {
  init() {
    round = { ...stageState(1), left: TIME.seconds, wrong: 0, revealedAt: null };
    layout();
    showTimeLeft(round.left, TIME);
  },

  update(dt) {
    round.left -= dt;
    showTimeLeft(round.left, TIME);
    if (round.left <= 0) finish();
  },

  down(x, y) {
    const cell = squareAt(gridOf(round.board), x, y);
    // The odd cell is tested first, and a negative index, from a press beside the cells, costs
    // nothing.
    if (cell === round.board.odd) found();
    else if (cell >= 0) missed(cell);
  },

  layout,
  draw: (c) => draw(c, round),
  get _s() {
    return round;
  },
});

/** The part of the round that every stage renews. */
function stageState(stage: number) {
  // Leaves out `left` and `wrong`, so they carry over from stage to stage.
  return { stage, board: newBoard(lvPick(LV, E.level), stage), shownAt: E.clock, miss: null };
}

function found(): void {
  // Taken before the patch below replaces them: the score is the stage just passed, and the burst
  // belongs on the old board.
  const { stage, board } = round;
  E.setScore(stage);
  E.burst(...middle(gridOf(board), board.odd), colorOf(board, board.oddLightness), 12, 220);
  E.sfx.note(62 + Math.min(stage, 24), 0.15, 0.16);
  E.haptic('light');
  patch(round, stageState(stage + 1));
}

function missed(cell: number): void {
  const [x, y] = middle(gridOf(round.board), cell);
  // Only lowers the clock, to zero at the least; the next `update` then ends the round.
  patch(round, { left: Math.max(0, round.left - PENALTY), wrong: round.wrong + 1, miss: { cell, at: E.clock } });
  E.clearPopups(x, y - 20, 40);
  E.popup(`-${PENALTY}초`, x, y - 20, WRONG, 20);
  E.sfx.wrong();
  E.haptic('error');
  E.shake(5);
}

function finish(): void {
  // The current stage was not passed, so the result counts one fewer.
  const { stage, board, wrong } = round;
  round.revealedAt = E.clock;
  E.sfx.lose();
  E.end(null, {
    delay: 1.2,
    title: '시간 종료',
    stats: [
      ['통과', `${stage - 1}라운드`],
      ['마지막 칸', `${board.n}×${board.n}`],
      ['실수', `${wrong}회`],
    ],
  });
}
