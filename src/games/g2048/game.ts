/*
 * Runs a round of 2048: keys and swipes both end in `push`, which slides the board, adds a tile,
 * scores and then looks for the target and the end. The module keeps one `round`, replaced by
 * `init` and changed in place by the rest. Nothing advances in `update`, because the picture works
 * out its animations from the times stored in the round.
 */
import type { Direction } from '../../base/geometry.ts';
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { lvPick } from '../../engine/levels.ts';
import { middle } from '../../kits/grid.ts';
import { keyDirection, swipeDirection } from '../../kits/steer.ts';
import about from './about.ts';
import { colorsOf, draw, grid, layout } from './picture.ts';
import type { Round } from './round.ts';
import { canMove, LV, slide, spawn } from './rules.ts';

/** Pixels after which a drag is a swipe. It moves the tiles at once, without waiting for the release. */
const SWIPE = 26;

let round: Round;

export default defineGame(about, {
  init() {
    const { n, target } = lvPick(LV, E.level);
    const first = spawn(Array(n * n).fill(0));
    const second = spawn(first.board);
    round = {
      n,
      target,
      board: second.board,
      moves: 0,
      won: false,
      swipeFrom: null,
      last: { travels: [], merged: [], born: [first.cell, second.cell], at: E.clock },
      refused: null,
      overAt: null,
    };
    // Needs the new round: the cell size depends on its `n`, and `hud` reads its board.
    layout(round);
    hud();
  },

  update() {},

  down(x, y, id) {
    if (id === E.pointer.id) round.swipeFrom = [x, y];
  },
  move(x, y, _dx, _dy, id) {
    const { swipeFrom } = round;
    if (!swipeFrom || id !== E.pointer.id) return;
    const direction = swipeDirection(x - swipeFrom[0], y - swipeFrom[1], SWIPE);
    if (!direction) return;
    // Cleared before the push, so the rest of this drag cannot push again.
    round.swipeFrom = null;
    push(direction);
  },
  // A finger that goes down during a pause gets no `down`, and must not swipe from where an earlier one began.
  resume() {
    round.swipeFrom = null;
  },
  key(name) {
    const direction = keyDirection(name);
    if (direction) push(direction);
  },

  layout: () => layout(round),
  draw: (c) => draw(c, round),
  get _s() {
    return round;
  },
});

const maxTile = (): number => Math.max(...round.board);
const hud = (): void => E.hud({ right: `최대 ${maxTile()}` });

function push(direction: Direction): void {
  const move = slide(round.board, direction);
  if (!move) {
    round.refused = { direction, at: E.clock };
    return;
  }
  const { travels, merged, gain } = move;
  const { board, cell } = spawn(move.board);
  patch(round, { board, moves: round.moves + 1, last: { travels, merged, born: [cell], at: E.clock } });
  E.acted();
  // The gain is the sum of the merged tiles: 2, 2, 2, 2 becomes 4, 4 and scores 8. Without a merge
  // it is 0.
  if (gain) {
    E.add(gain);
    E.sfx.score();
    E.haptic('light');
  } else {
    E.sfx.move();
  }
  hud();
  // Comes before the check for the end, so that a last move which reaches the target is still
  // celebrated.
  if (!round.won && maxTile() >= round.target) celebrate();
  // Tests the board with the new tile on it, since that tile may have filled the last gap.
  if (!canMove(board)) finish();
}

function celebrate(): void {
  const { board, target } = round;
  round.won = true;
  E.banner(`${target} 달성! 계속 도전해 보세요`, 'check');
  E.burst(...middle(grid, board.indexOf(maxTile())), colorsOf(target)[0], 36, 420, 4.5);
  E.sfx.goal();
  E.haptic('success');
}

function finish(): void {
  round.overAt = E.clock;
  E.sfx.lose();
  E.end(null, {
    delay: 0.9,
    stats: [
      ['최대 타일', String(maxTile())],
      ['이동', `${round.moves}회`],
      ['시간', `${Math.round(E.t)}초`],
    ],
  });
}
