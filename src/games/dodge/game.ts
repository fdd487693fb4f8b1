/*
 * Runs the gap runner's rounds: steering, scoring, crashing, reviving and resizing. Each update
 * moves the ball and the walls of the shared `round`, then tests for a hit, and `draw` shows the
 * same object. The rules hold the geometry, while the effects and the result are made here.
 */
import { keep } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { lvPick } from '../../engine/levels.ts';
import { extendTrail } from '../../kits/ball.ts';
import { spareAfterResize } from '../../kits/flight.ts';
import { heldAxes } from '../../kits/steer.ts';
import about from './about.ts';
import { draw, MINT, type Scene } from './picture.ts';
import { hitsWall, type Lane, LV, moveBall, moveWalls, RADIUS, refit, speed } from './rules.ts';

/** In px/s. */
const KEY_SPEED = 440;
/** Pixels that the ball moves for each pixel of a drag. */
const DRAG_GAIN = 1.35;
/** Seconds of safety after a revive and after a resize. */
const SAFE = { revive: 1.5, resize: 0.8 };
const TRAIL = 14;

let round: Scene;

const currentLane = (): Lane => ({ w: E.W, h: E.H, top: E.top, y: E.bottom - 90 });

/** The difficulty clock. */
function tt(): number {
  // On hard, 10 seconds of play read as 15 + 1.2 * 10 = 27.
  const { t0, k } = lvPick(LV, E.level);
  return t0 + k * E.t;
}

export default defineGame(about, {
  init() {
    round = {
      lane: currentLane(),
      x: E.W / 2,
      walls: [],
      lastGc: null,
      inv: 0,
      respiteAt: Number.NEGATIVE_INFINITY,
      dist: 0,
      trail: [],
      dead: false,
    };
  },

  update(dt) {
    const distance = speed(tt()) * dt;
    round.inv = Math.max(0, round.inv - dt);
    round.dist += distance;
    moveBall(round, heldAxes().x * KEY_SPEED * dt);
    // The hit test must follow both moves, so that it sees this frame's positions. Passing comes
    // before crashing, so a wall cleared in the fatal frame still counts in the result.
    if (moveWalls(round, tt(), dt)) pass();
    if (hitsWall(round)) crash();
    extendTrail(round.trail, round.x, round.lane.y, TRAIL);
    // The trail drifts down at half the walls' speed.
    for (const point of round.trail) point.y += distance / 2;
  },

  move(_x, _y, dx, _dy, id) {
    // Other fingers are ignored, so two of them cannot add up their drags.
    if (id !== E.pointer.id) return;
    moveBall(round, DRAG_GAIN * dx);
    if (Math.abs(dx) > 2) E.acted();
  },

  revive() {
    round.dead = false;
    round.inv = SAFE.revive;
    // Passed walls are already below the ball. Dropping the others clears its way, and `moveWalls`
    // adds a new wall once the newest one left is far enough down.
    keep(round.walls, ({ passed }) => passed);
    E.flash(MINT, 0.25);
    E.sfx.goal();
  },

  layout() {
    // An unchanged lane grants no safety time. After a real change the trail is emptied, since its
    // points belong to the old lane.
    if (!refit(round, currentLane())) return;
    spareAfterResize(round, SAFE.resize);
    round.trail = [];
  },
  draw: (c) => draw(c, round),
  get _s() {
    return round;
  },
});

function pass(): void {
  E.add(1);
  E.sfx.point();
  E.haptic('light');
  E.burst(round.x, round.lane.y - RADIUS, MINT, 6, 120, 2.5);
}

function crash(): void {
  round.dead = true;
  E.burst(round.x, round.lane.y, MINT, 36, 380, 4.5);
  E.shake(14);
  E.flash('#FF5A79', 0.28);
  E.sfx.hit();
  E.haptic('heavy');
  E.end(null, {
    stats: [
      ['통과', `${E.score}개`],
      ['시간', `${E.t.toFixed(1)}초`],
      ['최고 속도', `${Math.round(speed(tt()) / 10)}km/h`],
    ],
  });
}
