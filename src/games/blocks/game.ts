/*
 * Connects the round to the engine's callbacks. Pointer events and keys pass through the controls,
 * which call `act` on the shared `round`; each update first repeats a held button, then advances
 * the piece. `init` must come first, since the other callbacks use what it sets.
 */
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { lvPick } from '../../engine/levels.ts';
import about from './about.ts';
import { type Controls, newControls } from './controls.ts';
import { act, advance, showLines, spawn } from './moves.ts';
import { draw, layout } from './picture.ts';
import type { Round } from './round.ts';
import { draw7, emptyWell, type Kind, START, withoutUpperHalf } from './rules.ts';

let round: Round;
let controls: Controls;

export default defineGame(about, {
  init() {
    const start = lvPick(START, E.level);
    const bag: Kind[] = [];
    round = {
      well: emptyWell(),
      bag,
      next: [draw7(bag), draw7(bag), draw7(bag)],
      piece: null,
      pieces: 0,
      lines: 0,
      start,
      level: start,
      grav: 0,
      lock: 0,
      resets: 0,
      selfLockedAt: -1,
      clearing: null,
      landed: null,
      over: false,
    };
    controls = newControls((action) => act(round, action));
    layout();
    showLines(round);
    // Comes last: it takes the first of `next` and draws a fourth kind from the same bag, leaving
    // three.
    spawn(round);
  },

  update(dt) {
    controls.update(dt);
    advance(round, dt);
  },

  down: (x, y, id) => controls.down(x, y, id),
  move: (_x, _y, dx, dy, id) => controls.move(dx, dy, id),
  up: (x, y, id) => controls.up(x, y, id),
  cancel: (id) => controls.cancel(id),
  key: (name) => controls.key(name),

  revive() {
    // The upper ten rows are emptied before the spawn, which would end the round again on an
    // overlap.
    patch(round, { over: false, well: withoutUpperHalf(round.well) });
    E.flash('#fff', 0.2);
    E.sfx.goal();
    spawn(round);
  },

  layout,
  draw: (c) => draw(c, round),
  get _s() {
    return round;
  },
});
