/*
 * Runs a round of the bullet game. Each update sets the battle's time, moves the player's plane,
 * sea and foes, then flies the bullets and looks for a hit. All state sits in the one variable
 * `round`, which init replaces and a revive keeps, so time, grazes and bombers go on counting
 * after it.
 */
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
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
import { bulletColor, drawBattle, GRAZE_COLOR } from './picture.ts';
import { newRound, type Round } from './round.ts';
import { BD, type Bullet, clearAround, contact, isRammed, moveBullets, moveFoes, spawnFoes } from './rules.ts';
import { moveSea } from './sea.ts';

const HANDLING: Handling = {
  dragGain: 1.25,
  keySpeed: () => 380 * (E.keys.Shift ? 0.45 : 1),
  ceiling: () => E.top + 60,
};

let round: Round;

export default defineGame(about, {
  init() {
    round = newRound();
  },

  update(dt) {
    const { plane, battle } = round;
    // Taken from E.t instead of summed up, and set before spawnFoes and moveFoes, which work on
    // the same battle.
    battle.tt = battle.tuning.t0 + E.t;
    flyCraft(plane, HANDLING, dt);
    moveSea(round.sea, dt);
    paySurvival(dt);
    if (spawnFoes(battle, dt)) announceBomber();
    moveFoes(battle, dt);
    moveMarks(dt);
    // Bullets come first; ramming is tested only if none has hit, so `die` runs at most once an
    // update.
    if (flyBullets(dt) || (plane.inv === 0 && isRammed(battle))) die();
  },

  move: (_x, _y, dx, dy, id) => dragCraft(round.plane, HANDLING, dx, dy, id),

  revive() {
    // The bursts need the bullets' places, so they come before clearAround removes them.
    for (const { x, y, big } of round.battle.bullets) {
      if (Math.random() < 0.3) E.burst(x, y, bulletColor(big), 2, 90, 2);
    }
    clearAround(round.battle);
    reviveCraft(round.plane, '#7FD3FF');
  },

  layout: () => keepInArea(round.plane, HANDLING),
  draw: (c) => drawBattle(c, round),
  get _s() {
    return round;
  },
});

function paySurvival(dt: number): void {
  // The fraction of a second stays in `acc` for the next frame; a step that completes two seconds
  // pays twice.
  for (round.acc += dt; round.acc >= 1; round.acc--) E.add(BD.perSec);
  E.hud({ right: `${Math.floor(E.t)}초` });
}

function announceBomber(): void {
  E.banner('폭격기 출현!', 'bolt', 1500);
  E.sfx.beep();
}

function moveMarks(dt: number): void {
  const { plane, spark, muzzle, trail } = round;
  ageMarks(spark, 0.25, dt);
  ageMarks(muzzle, 0.09, dt);
  ageMarks(trail, 0.35, dt);
  // Added after the ageing, so that new marks are drawn at full life.
  for (const wingTip of [-15, 15]) trail.push({ x: plane.x + wingTip, y: plane.y + 6, vy: 260, life: 1 });
}

/** Moves the bullets, and returns whether one has hit. Steps longer than about 1/60 s would skip the plane. */
function flyBullets(dt: number): boolean {
  // A frame of 1/30 s gives 2 steps. For very short frames the rounding gives 0, which would stop
  // the bullets, hence the minimum of 1.
  const steps = Math.max(1, Math.round(60 * dt));
  for (let i = 0; i < steps; i++) {
    moveBullets(round.battle, dt / steps);
    if (round.plane.inv === 0 && meetBullets()) return true;
  }
  return false;
}

/** Pays the grazes, and returns whether a bullet has hit. */
function meetBullets(): boolean {
  for (const bullet of round.battle.bullets) {
    const met = contact(round.plane, bullet);
    // A hit ends the search, but grazes found earlier in the list have already been paid.
    if (met === 'hit') return true;
    if (met === 'graze') graze(bullet);
  }
  return false;
}

function graze(bullet: Bullet): void {
  const { x, y } = round.plane;
  // Keeps the bullet from paying again in the next steps, while it is still near.
  bullet.grazed = true;
  round.graze++;
  round.spark.push({ x: (x + bullet.x) / 2, y: (y + bullet.y) / 2, life: 1 });
  E.add(BD.graze, x + 14, y - 18, GRAZE_COLOR);
  E.sfx.graze();
}

function die(): void {
  crashCraft(round.plane, '#FFD35C');
  E.end(null, {
    stats: [
      ['버틴 시간', `${E.t.toFixed(1)}초`],
      ['스친 총알', `${round.graze}발`],
      ['지나간 폭격기', `${round.battle.bosses}대`],
    ],
  });
}
