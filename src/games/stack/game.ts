import { clamp, keep, rand } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { lvPick } from '../../engine/levels.ts';
import about from './about.ts';
import { draw } from './picture.ts';
import { fallTop, floorTop, type Round } from './round.ts';
import { LV, newTower, place, slide, spawn } from './rules.ts';

/** The camera keeps the moving block at this share of the canvas height, and closes in at this rate per second. */
const CAMERA = { height: 0.48, rate: 6 };
/** The most seconds by which a block slides on between the last frame and a press. */
const MAX_CATCH_UP = 0.05;

let round: Round;

export default defineGame(about, {
  init() {
    const tower = newTower(lvPick(LV, E.level), E.W);
    spawn(tower, E.W);
    round = { tower, hue: rand(0, 360), falls: [], cam: 0, placedAt: -1, lastAt: null };
  },

  update(dt) {
    const { tower, falls } = round;
    if (tower.cur) slide(tower.cur, dt);
    round.lastAt = performance.now();
    keep(falls, (fall) => fallTop(fall, round.cam) < E.H + 200);
    const target = Math.max(0, CAMERA.height * E.H - floorTop(tower.blocks.length, 0));
    round.cam += (target - round.cam) * Math.min(1, CAMERA.rate * dt);
  },

  down: drop,
  key(name) {
    if (name === ' ' || name === 'Enter') drop();
  },

  revive() {
    spawn(round.tower, E.W);
    E.sfx.goal();
  },

  draw: (c) => draw(c, round),
  get _s() {
    return round;
  },
});

function drop(): void {
  const { tower, falls, lastAt } = round;
  const { cur, blocks } = tower;
  if (!cur) return;
  // The press is judged where the block is by now, so that a low frame rate costs no accuracy.
  if (lastAt !== null) slide(cur, clamp((E.inputAt - lastAt) / 1000, 0, MAX_CATCH_UP));
  const floor = blocks.length;
  const result = place(tower, cur);
  if (result.kind !== 'perfect') {
    const spin = result.side * (result.kind === 'miss' ? 2 : rand(1, 3));
    falls.push({ ...result.piece, floor, spin, at: E.clock });
  }
  if (result.kind === 'miss') miss();
  else land(floor);
}

function land(floor: number): void {
  const { combo } = round.tower;
  if (combo) {
    const y = floorTop(floor, round.cam) - 40;
    E.clearPopups(E.W / 2, y, 30);
    E.popup(combo > 1 ? `PERFECT ×${combo}` : 'PERFECT', E.W / 2, y, '#FFE45C', 20);
    E.sfx.note(60 + 2 * Math.min(combo, 12), 0.25, 0.2);
    E.haptic('medium');
  } else {
    E.sfx.drop();
    E.haptic('light');
  }
  round.placedAt = E.clock;
  E.setScore(floor);
  spawn(round.tower, E.W);
}

function miss(): void {
  const { perfects, maxCombo } = round.tower;
  E.shake(10);
  E.sfx.hit();
  E.haptic('heavy');
  E.end(null, {
    delay: 1.1,
    stats: [
      ['층', `${E.score}층`],
      ['퍼펙트', `${perfects}회`],
      ['최대 연속', `${maxCombo}회`],
    ],
  });
}
