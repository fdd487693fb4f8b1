import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { lvPick } from '../../engine/levels.ts';
import { skinOf } from '../../wallet/cosmetics.ts';
import about from './about.ts';
import { drawSnake, fit, middleOf, type Scene } from './picture.ts';
import { advance, ageGold, DIRS, type Field, freshField, LV, rescue, serve, turn, type Way } from './rules.ts';

/** A finger turns the snake each time it has come so far. */
const SWIPE = 22;
const KEYS: Readonly<Record<string, Way>> = {
  ArrowUp: DIRS.up,
  ArrowDown: DIRS.down,
  ArrowLeft: DIRS.left,
  ArrowRight: DIRS.right,
  w: DIRS.up,
  s: DIRS.down,
  a: DIRS.left,
  d: DIRS.right,
};

interface Round extends Scene {
  readonly field: Field;
  /** Where the swipe began, or last turned the snake. */
  anchor: readonly [x: number, y: number];
  eaten: number;
}
let round: Round;

export default defineGame(about, {
  init() {
    const { step } = lvPick(LV, E.level);
    const field = freshField();
    round = { field, skin: skinOf('snake'), step, wait: step, resting: false, ateAt: -1, anchor: [0, 0], eaten: 0 };
    fit();
  },

  update(dt) {
    ageGold(round.field, dt);
    round.wait -= dt;
    if (round.wait > 0) return;
    round.wait += round.step;
    const move = advance(round.field);
    if (move === 'crash') crash();
    else if (move !== 'on') eat(move);
  },

  down(x, y, id) {
    if (E.pointer.id === id) round.anchor = [x, y];
  },
  move(x, y, _dx, _dy, id) {
    if (E.pointer.id !== id) return;
    const [dx, dy] = [x - round.anchor[0], y - round.anchor[1]];
    if (Math.hypot(dx, dy) < SWIPE) return;
    if (Math.abs(dx) > Math.abs(dy)) turn(round.field, dx > 0 ? DIRS.right : DIRS.left);
    else turn(round.field, dy > 0 ? DIRS.down : DIRS.up);
    round.anchor = [x, y];
  },
  key(name) {
    if (KEYS[name]) turn(round.field, KEYS[name]);
  },

  revive() {
    rescue(round.field);
    round.resting = false;
    round.wait = 1;
    E.sfx.goal();
  },

  layout: fit,
  draw: (c) => drawSnake(c, round.field, round),
  get _s() {
    return round;
  },
});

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
    round.step = Math.max(lvPick(LV, E.level).min, round.step - 0.0025);
  } else {
    E.add(3, x, y - 14, '#FFD34D');
    E.burst(x, y, '#FFD34D', 20, 260);
    E.sfx.clear();
    E.haptic('medium');
  }
  if (!serve(field, what)) fill();
}

const stats = (): [string, string][] => [
  ['길이', `${round.field.body.length}칸`],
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

function fill(): void {
  round.resting = true;
  E.sfx.win();
  E.haptic('success');
  E.flash('#7CFF7C', 0.3);
  E.end(null, { final: true, title: '판을 가득 채웠어요!', stats: stats() });
}
