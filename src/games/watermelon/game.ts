import { clamp, lerp } from '../../base/util.ts';
import { E, type StatRow } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { heldAxes } from '../../kits/steer.ts';
import about from './about.ts';
import { TONES } from './fruits.ts';
import { type Ball, STEP, step } from './physics.ts';
import { drawScene, type Fruit, paintSprites, RING, type Scene } from './picture.ts';
import { boxIn, hangsAt, lineOf, nextKind, radius, WATERMELON, WM } from './rules.ts';

interface Round extends Scene {
  /** A race to the first watermelon; otherwise the round is for points, until the box overflows. */
  readonly race: boolean;
  /** The finger that aims. */
  finger: number | null;
  drops: number;
  merges: number;
  /** The largest kind so far. */
  maxT: number;
  /** Merges in quick succession, and the `E.t` of the last one. */
  chain: number;
  lastMerge: number;
  /** Seconds that the physics has simulated, and those it still has to. */
  el: number;
  acc: number;
}
let round: Round;

export default defineGame(about, {
  init() {
    const [cur, next] = [nextKind(E.rand), nextKind(E.rand)];
    round = {
      race: E.level === 'hard',
      drops: 0,
      merges: 0,
      maxT: 0,
      chain: 0,
      lastMerge: -9,
      el: 0,
      acc: 0,
      box: boxIn(E),
      fruits: [],
      rings: [],
      overT: 0,
      aim: 0.5,
      finger: null,
      cur,
      next,
      cool: 0,
      droppedAt: -1,
    };
    paintSprites(round.box);
    if (round.race) {
      E._hideScore = true; // the HUD shows the clock instead
      E.hud({ label: '걸린 시간 · 기록전' });
    }
    hud();
  },

  update(dt) {
    const time = runPhysics(dt);
    round.el += time;
    round.cool = Math.max(0, round.cool - time);
    aimByKeys(dt);
    for (const fruit of round.fruits) {
      fruit.age += time;
      wobble(fruit, dt);
    }
    if (E.state !== 'play') return; // the race was just won
    watchLine(time);
    hud();
    if (round.overT >= WM.overT) overflow();
  },

  /** Every fruit keeps its place in the box. */
  layout() {
    const from = round.box;
    const box = boxIn(E);
    for (const fruit of round.fruits) {
      fruit.x = box.x + ((fruit.x - from.x) * box.w) / from.w;
      fruit.y = box.y + ((fruit.y - from.y) * box.w) / from.w;
      fruit.r = radius(fruit.kind, box);
    }
    round.box = box;
    paintSprites(box);
  },

  down(x, _y, id) {
    if (round.finger !== null) return;
    round.finger = id;
    aimAt(x);
  },
  move(x, _y, _dx, _dy, id) {
    if (round.finger === id) aimAt(x);
  },
  up(_x, _y, id) {
    if (round.finger !== id) return;
    round.finger = null;
    drop();
    E.acted();
  },
  cancel(id) {
    if (id === undefined || round.finger === id) round.finger = null;
  },
  key(name) {
    if (name === ' ' || name === 'ArrowDown' || name === 'Enter') drop();
  },

  draw: (c) => drawScene(c, round),
  get _s() {
    return round;
  },
});

// ── aiming ────────────────────────────────────────────────────────────────────────────────────────────────────────────

/** In box widths per second. */
const KEY_AIM_SPEED = 0.6;

function aimAt(x: number): void {
  round.aim = clamp((x - round.box.x) / round.box.w, 0, 1);
}
function aimByKeys(dt: number): void {
  round.aim = clamp(round.aim + KEY_AIM_SPEED * heldAxes().x * dt, 0, 1);
}

function drop(): void {
  if (round.cool > 0) return;
  const { box, cur, aim } = round;
  addFruit(cur, { x: hangsAt(aim, cur, box), y: box.y - 0.8 * radius(cur, box) - 6, vx: 0, vy: 0 });
  round.cur = round.next;
  round.next = nextKind(E.rand);
  round.cool = WM.cooldown;
  round.droppedAt = E.clock;
  round.drops++;
  E.sfx.place();
}

type Motion = Pick<Ball, 'x' | 'y' | 'vx' | 'vy'>;
function addFruit(kind: number, motion: Motion, mergedAt: number | null = null): void {
  const looks = { mergedAt, lean: 0, squash: 0, lastVy: motion.vy };
  round.fruits.push({ kind, r: radius(kind, round.box), ...motion, met: false, age: 0, ...looks });
}

// ── merging ───────────────────────────────────────────────────────────────────────────────────────────────────────────

/** Physics steps per frame at most. On a slow device the game slows down, but its outcome stays the same. */
const MAX_STEPS = 16;
/** Merges less than this many seconds apart form a chain. */
const CHAIN_GAP = 0.7;
/** Popups within this many pixels of a merge would overlap its own. */
const POPUP_RADIUS = 110;

/** Runs the steps that are due, and returns the seconds simulated. */
function runPhysics(dt: number): number {
  round.acc = Math.min(round.acc + dt, 1 / 30);
  let steps = 0;
  while (round.acc >= STEP - 1e-9 && steps < MAX_STEPS && E.state === 'play') {
    for (const [a, b] of step(round.fruits, round.box)) if (E.state === 'play') merge(a, b);
    round.acc -= STEP;
    steps++;
  }
  return steps * STEP;
}

function merge(a: Fruit, b: Fruit): void {
  const [x, y, kind] = [(a.x + b.x) / 2, (a.y + b.y) / 2, a.kind + 1];
  round.merges++;
  round.fruits = round.fruits.filter((fruit) => fruit !== a && fruit !== b);
  if (kind > WATERMELON) {
    vanish(x, y);
    return;
  }
  addFruit(kind, { x, y, vx: (a.vx + b.vx) / 2, vy: (a.vy + b.vy) / 2 }, E.clock);
  round.rings = [...round.rings.filter(({ at }) => E.progress(at, RING) < 1), { x, y, kind, at: E.clock }];
  const isNew = kind > round.maxT;
  round.maxT = Math.max(kind, round.maxT);
  if (kind === WATERMELON && round.race) {
    win(x, y);
    return;
  }
  if (isNew && kind >= 8) E.banner(`${WM.names[kind]} 완성!`, 'star', 1400);
  scoreMerge(x, y, kind);
}

function vanish(x: number, y: number): void {
  E.add(WM.bonus, x, y - 10, '#3DDC97');
  E.banner('수박 두 개가 만나 사라졌어요!', 'star', 1600);
  E.burst(x, y, TONES[WATERMELON].color, 30, 320, 5);
}

function scoreMerge(x: number, y: number, kind: number): void {
  const top = y - radius(kind, round.box);
  E.clearPopups(x, top, POPUP_RADIUS);
  E.add(WM.pts[kind], x, top, '#FFD35C');
  E.burst(x, y, TONES[kind].color, 10 + 2 * kind, 200, 3.5);
  E.burst(x, y, '#ffffff', 4 + kind, 140, 2.5);
  round.chain = E.t - round.lastMerge < CHAIN_GAP ? round.chain + 1 : 1;
  round.lastMerge = E.t;
  if (round.chain > 1) E.popup(`연쇄 ×${round.chain}`, x, top - 26, '#FF9FD0', 18 + 2 * Math.min(round.chain, 6));
  if (kind >= 6) E.shake(2 + 1.5 * (kind - 6));
  E.sfx.note(52 + 3 * kind, 0.14, 0.18);
  E.haptic(kind >= 6 ? 'medium' : 'light');
}

/** Counts the time for which a fruit rests above the line. Without one, the count falls twice as fast. */
function watchLine(time: number): void {
  const { box, fruits, overT } = round;
  const over = fruits.some(({ age, vy, y, r }) => age > WM.grace && y - r < lineOf(box) && Math.abs(vy) < 0.5 * box.w);
  round.overT = Math.max(0, overT + (over ? time : -2 * time));
}

/** Updates a fruit's cosmetic lean and squash. */
function wobble(fruit: Fruit, dt: number): void {
  const { w } = round.box;
  const landed = clamp((fruit.lastVy - fruit.vy) / w, 0, 1);
  fruit.lastVy = fruit.vy;
  fruit.squash = Math.max(0.12 * landed, fruit.squash * 0.0002 ** dt);
  fruit.lean = lerp(clamp(fruit.vx / w, -0.4, 0.4), fruit.lean, 0.002 ** dt);
}

// ── the end ──────────────────────────────────────────────────────────────────────────────────────────────────────────

const seconds = (): string => `${round.el.toFixed(1)}초`;
const counts = (): StatRow[] => [
  ['합친 횟수', `${round.merges}번`],
  ['떨어뜨린 과일', `${round.drops}개`],
];

function win(x: number, y: number): void {
  hud();
  E.sfx.best();
  E.burst(x, y, TONES[WATERMELON].color, 40, 380, 5);
  E.end(null, {
    score: Math.round(round.el * 1000),
    delay: 1.2,
    title: '수박 완성! 🍉',
    stats: [['걸린 시간', seconds()], ...counts()],
  });
}

function overflow(): void {
  E.sfx.lose();
  E.shake(6);
  E.end(null, {
    delay: 1.2,
    title: round.race ? '상자가 넘쳤어요 · 수박까지 못 갔어요' : '상자가 넘쳤어요',
    score: round.race ? null : E.score,
    stats: [['가장 큰 과일', WM.names[round.maxT]], ...counts()],
  });
}

function hud(): void {
  E.hud({ right: WM.names[round.maxT], ...(round.race && { center: seconds() }) });
}
