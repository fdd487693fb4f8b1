/*
 * Runs a sliding-number puzzle, from a scrambled board through a countdown to a timed solve. Taps
 * and arrow keys both end in `push`, which gets the new board from the rules, records the slides
 * for the picture and checks for a win. The hooks and the picture share one `round`, and
 * `solvedAt` stops both clock and input.
 */
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { lvPick } from '../../engine/levels.ts';
import { countIn } from '../../kits/countdown.ts';
import { squareAt } from '../../kits/grid.ts';
import { arrowDirection } from '../../kits/steer.ts';
import { boardLabel } from '../../kits/words.ts';
import about from './about.ts';
import { draw, grid, layout, shownAt } from './picture.ts';
import type { Round } from './round.ts';
import { beside, isSolved, pushed, SIZE, scrambled } from './rules.ts';

/** Seconds to look at the board before the clock starts. */
const READY = 3;

let round: Round;

export default defineGame(about, {
  init() {
    const n = lvPick(SIZE, E.level);
    round = {
      n,
      board: scrambled(n),
      slides: new Map(),
      moves: 0,
      prep: READY,
      time: 0,
      solvedAt: null,
      refused: null,
    };
    // Needs the new round, because the cell size depends on `n`.
    layout(round);
    hud();
  },

  update(dt) {
    // The frame that ends the countdown adds nothing to `time`; counting starts with the next one.
    if (round.prep > 0) round.prep = countIn(round.prep, dt);
    else if (round.solvedAt === null) round.time += dt;
    hud();
  },

  down(x, y) {
    const cell = squareAt(grid, x, y);
    // `push` stands last because it changes the board: it runs for a cell on the grid during play,
    // and a false result leads on to the refusal below.
    if (cell < 0 || !isPlaying() || push(cell)) return;
    round.refused = { cell, at: E.clock };
    E.sfx.wrong();
  },

  key(name) {
    const direction = arrowDirection(name);
    if (!direction || !isPlaying()) return;
    // The tile that moves in the arrow's direction lies on the opposite side of the blank.
    const cell = beside(round.board.indexOf(0), [-direction[0], -direction[1]], round.n);
    // With the blank at the edge `beside` gives null, and the key is ignored without the sound
    // that a refused tap makes.
    if (cell !== null) push(cell);
  },

  layout: () => layout(round),
  draw: (c) => draw(c, round),
  get _s() {
    return round;
  },
});

const isPlaying = (): boolean => round.prep <= 0 && round.solvedAt === null;

/** Slides the tile of a cell towards the blank. Returns false when it cannot move. */
function push(cell: number): boolean {
  const next = pushed(round.board, cell, round.n);
  if (!next) return false;
  // Must run before `round.board` is replaced: `shownAt` looks up the old board, so a tile caught
  // in mid-slide starts again from where it is seen.
  round.board.forEach((number, i) => {
    if (number && next[i] !== number) round.slides.set(number, { from: shownAt(round, i), at: E.clock });
  });
  round.board = next;
  round.moves++;
  E.acted();
  E.sfx.tap();
  E.haptic('light');
  if (isSolved(next)) finish();
  hud();
  return true;
}

function finish(): void {
  const { n, moves, time } = round;
  round.solvedAt = E.clock;
  E.sfx.win();
  E.haptic('success');
  E.burst(grid.x + grid.w / 2, grid.y + grid.h / 2, '#FFC078', 30, 340);
  // The score is in whole milliseconds: 1.25 s becomes 1250.
  E.end(null, {
    score: Math.round(time * 1000),
    stats: [
      ['움직인 수', `${moves}수`],
      [boardLabel(), `${n}×${n}`],
    ],
  });
}

function hud(): void {
  const { prep, time, moves } = round;
  // Rounding up shows 3, 2, 1 and no 0 while the countdown runs.
  E.hud({ center: prep > 0 ? `준비 ${Math.ceil(prep)}` : time.toFixed(1), right: `${moves}수` });
}
