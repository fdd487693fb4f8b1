/*
 * Joins the battle rules, the ship's flight, the effects and the picture into a playable game.
 * `init` stores a fresh round in the module variable `round`, which the other hooks and the
 * helpers share, so it has to run first. Each `update` moves the ship before a volley leaves it,
 * moves missiles and enemies before `strike` compares their paths, and tests for a crash last.
 */
import { rand } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { lvPick } from '../../engine/levels.ts';
import {
  ageMarks,
  crashCraft,
  dragCraft,
  flyCraft,
  type Handling,
  keepInArea,
  reviveCraft,
} from '../../kits/flight.ts';
import about from './about.ts';
import { drawBattle } from './picture.ts';
import { newRound, type Round } from './round.ts';
import {
  type Foe,
  fireVolley,
  isRammed,
  LV,
  moveFoes,
  moveMissiles,
  power,
  spawnFoes,
  strike,
  TYPES,
} from './rules.ts';
import { moveSpace } from './space.ts';

const HANDLING: Handling = { dragGain: 1.3, keySpeed: () => 420, ceiling: () => 0.35 * E.H };
/** The share of the volleys that are heard. */
const AUDIBLE_VOLLEYS = 0.35;

let round: Round;

export default defineGame(about, {
  init() {
    round = newRound();
  },

  update(dt) {
    const { ship, battle } = round;
    const { t0, k } = lvPick(LV, E.level);
    flyCraft(ship, HANDLING, dt);
    moveSpace(round.space, dt);
    moveMarks(dt);
    if (fireVolley(battle, ship, E.score, dt) && Math.random() < AUDIBLE_VOLLEYS) E.sfx.shoot();
    moveMissiles(battle, dt);
    // The difficulty clock: on hard, 10 s of play give 25 + 1.3 * 10 = 38.
    spawnFoes(battle, t0 + k * E.t, E.W, dt);
    moveFoes(battle, E.W, E.H, dt);
    // `strike` has already taken these enemies out of the battle, so one shot down in this frame
    // can no longer ram the ship below.
    for (const foe of strike(battle)) shootDown(foe);
    if (ship.inv === 0 && isRammed(battle, ship)) crash();
  },

  move: (_x, _y, dx, dy, id) => dragCraft(round.ship, HANDLING, dx, dy, id),

  revive() {
    const { battle } = round;
    // `splice(0)` empties the shared list in place and returns the enemies it held, which burst
    // without scoring or counting as kills.
    for (const { x, y, type } of battle.foes.splice(0)) E.burst(x, y, TYPES[type].color, 8, 200);
    battle.spawn = 1;
    reviveCraft(round.ship, '#4FD1FF');
  },

  layout: () => keepInArea(round.ship, HANDLING),
  draw: (c) => drawBattle(c, round),
  get _s() {
    return round;
  },
});

function moveMarks(dt: number): void {
  const { ship, rings, flame } = round;
  ageMarks(rings, 0.35, dt);
  ageMarks(flame, 0.25, dt);
  flame.push({ x: ship.x + rand(-3, 3), y: ship.y + 14, vy: rand(140, 220), life: 1 });
}

function shootDown({ type, x, y }: Foe): void {
  const { pts, color } = TYPES[type];
  const heavy = type === 'tank';
  round.kills++;
  round.rings.push({ type, x, y, life: 1 });
  E.add(pts, x, y - 10, color);
  E.burst(x, y, color, heavy ? 26 : 14, heavy ? 340 : 240);
  E.burst(x, y, '#FFE9A8', heavy ? 12 : 6, 160, 2.5);
  E.sfx.pop();
  E.haptic('light');
  if (heavy) E.shake(5);
}

function crash(): void {
  crashCraft(round.ship, round.skin.core);
  E.end(null, {
    stats: [
      ['격추', `${round.kills}기`],
      ['생존', `${E.t.toFixed(1)}초`],
      ['화력', `Lv.${power(E.score)}`],
    ],
  });
}
