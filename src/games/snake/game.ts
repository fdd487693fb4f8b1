/*
 * Runs a round of snake: `update` counts `wait` down, makes one move through the rules when it
 * runs out, and passes a crash or a meal on to `crash` or `eat`. Touches and keys don't move the
 * snake; they only queue turns in the field for later moves. Everything shares the module's
 * `round`, which `init` replaces and which the picture reads as its scene, so `init` has to come
 * first.
 */
import type { Point } from '../../base/geometry.ts';
import { E, type StatRow } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { lvPick } from '../../engine/levels.ts';
import { keyDirection, swipeDirection } from '../../kits/steer.ts';
import { cellCount } from '../../kits/words.ts';
import { skinOf } from '../../wallet/cosmetics.ts';
import about from './about.ts';
import { drawSnake, layout, middleOf, type Scene } from './picture.ts';
import { advance, ageGold, type Field, freshField, LV, placeFood, rescue, turn } from './rules.ts';

/** A drag turns the snake after every so many pixels. */
const SWIPE = 22;
/** Seconds before the first move of a round and after a revive. */
const READY = 1;

interface Round extends Scene {
  readonly field: Field;
  /** Where the swipe began, or last turned the snake. */
  anchor: Point;
  eaten: number;
}
let round: Round;

export default defineGame(about, {
  init() {
    const { step } = lvPick(LV, E.level);
    const field = freshField();
    round = { field, skin: skinOf('snake'), step, wait: READY, resting: false, ateAt: -1, anchor: [0, 0], eaten: 0 };
    layout();
  },

  update(dt) {
    ageGold(round.field, dt);
    round.wait -= dt;
    if (round.wait > 0) return;
    // Adding the step rather than setting it keeps the overshoot. A wait of 0.01 less a dt of
    // 0.016, plus a step of 0.13, gives 0.124, so the pace holds at any frame rate.
    round.wait += round.step;
    const move = advance(round.field);
    if (move === 'crash') crash();
    else if (move !== 'moved') eat(move);
  },

  down(x, y, id) {
    if (E.pointer.id === id) round.anchor = [x, y];
  },
  move(x, y, _dx, _dy, id) {
    if (E.pointer.id !== id) return;
    const dir = swipeDirection(x - round.anchor[0], y - round.anchor[1], SWIPE);
    // A drag that is still too short leaves the anchor alone, so slow movements add up to a turn.
    if (!dir) return;
    turn(round.field, dir);
    round.anchor = [x, y];
  },
  key(name) {
    const dir = keyDirection(name);
    if (dir) turn(round.field, dir);
  },

  resume: restartSwipe,
  revive() {
    rescue(round.field);
    restartSwipe();
    round.resting = false;
    round.wait = READY;
    E.sfx.goal();
  },

  layout,
  draw: (c) => drawSnake(c, round.field, round),
  get _s() {
    return round;
  },
});

/** What a held finger has moved during a pause is no swipe. */
function restartSwipe(): void {
  round.anchor = [E.pointer.x, E.pointer.y];
}

function eat(what: 'food' | 'gold'): void {
  const { field } = round;
  const [x, y] = middleOf(field.body[0]);
  round.eaten++;
  round.ateAt = E.clock;
  if (what === 'food') {
    E.add(1, x, y - 14, '#FF6B6B');
    E.burst(x, y, '#FF6B6B', 12, 200);
    E.sfx.score();
    E.haptic('light');
    // On normal, 0.13 becomes 0.1275 after the first red food and stops at 0.07 after 24.
    round.step = Math.max(lvPick(LV, E.level).min, round.step - 0.0025);
  } else {
    E.add(3, x, y - 14, '#FFD34D');
    E.burst(x, y, '#FFD34D', 20, 260);
    E.sfx.clear();
    E.haptic('medium');
  }
  // Comes last because a full board ends the round at once, and the final bite must already be in
  // the score.
  if (!placeFood(field, what)) winFullBoard();
}

const stats = (): StatRow[] => [
  ['길이', cellCount(round.field.body.length)],
  ['먹이', `${round.eaten}개`],
  ['시간', `${E.t.toFixed(1)}초`],
];

function crash(): void {
  round.resting = true;
  E.burst(...middleOf(round.field.body[0]), '#7CFF7C', 30, 300, 4);
  E.shake(10);
  E.flash('#FF5A79', 0.25);
  E.sfx.hit();
  E.haptic('heavy');
  E.end(null, { stats: stats() });
}

function winFullBoard(): void {
  // Counts the glide as finished, so the winning move is shown complete.
  round.resting = true;
  E.sfx.win();
  E.haptic('success');
  E.flash('#7CFF7C', 0.3);
  E.end(null, { final: true, title: '판을 가득 채웠어요!', stats: stats() });
}
