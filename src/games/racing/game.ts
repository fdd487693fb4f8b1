// The flow of a race: countdown, driving, laps, the finish and the result.

import { clamp, fmtScore, patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { isHeld } from '../../kits/steer.ts';
import about from './about.ts';
import { aiInput, rubberBand } from './ai.ts';
import { moveCamera } from './camera.ts';
import { type Car, type Circuit, coast, collide, drive, type Input } from './car.ts';
import { eventHandlers, moveEffects } from './effects.ts';
import { drawRace } from './picture.ts';
import { announce, newRace, type Race } from './round.ts';
import { placeOf, RACE } from './rules.ts';

/** On a slow device the race slows down, and the cars do not jump. */
const MAX_STEP = 1 / 30;
/** Seconds between the player's finish and the result. */
const RUN_OUT = 1.6;
const FULL_BRAKE: Input = { steer: 0, brake: true };

/**
 * Both are replaced together in init(). The handlers in `circuit.fx` hold on to the race they were
 * made for, so a new race with the old circuit would send its effects to the wrong one.
 */
let race: Race;
let circuit: Circuit;

export default defineGame(about, {
  init() {
    race = newRace();
    circuit = { track: race.track, fx: eventHandlers(race) };
  },

  update(frame) {
    // A frame of 0.1 s moves the race on by only 0.033 s.
    const dt = Math.min(frame, MAX_STEP);
    moveEffects(race, dt);
    if (race.cd > 0) countDown(dt);
    else runRace(dt);
    moveCamera(race, dt);
    // `lapsOf` gives -1 behind the line and `RACE.laps` after the finish, so one more than that is
    // clamped to a lap that exists.
    const lap = clamp(lapsOf(race.me) + 1, 1, RACE.laps);
    E.hud({ center: `${race.time.toFixed(1)}초`, right: `${lap}/${RACE.laps}바퀴` });
  },

  down(x, _y, id) {
    // The side is fixed when the finger goes down, and sliding across the middle does not change
    // it.
    race.ptr.set(id, x < E.W / 2 ? -1 : 1);
    E.acted();
  },
  up(_x, _y, id) {
    race.ptr.delete(id);
  },
  cancel(id) {
    if (id === undefined) race.ptr.clear();
    else race.ptr.delete(id);
  },

  // Skips the rest of the run-out: `finish` sets `endT`, and the result is due while it is above
  // zero.
  settle() {
    if (race.endT > 0) report();
  },
  draw: (c) => drawRace(c, race),
  get _s() {
    return race;
  },
});

/** The laps that a car has completed: -1 behind the start line. */
const lapsOf = (car: Car): number => Math.floor(car.dist / race.track.L);

function countDown(dt: number): void {
  const shown = Math.ceil(race.cd);
  race.cd -= dt;
  if (race.cd <= 0) {
    E.sfx.beep(true);
    // The whole number on show is compared before and after the step: from 2.01 to 1.99 it drops
    // from 3 to 2 and beeps. The drop from 4 to 3 stays silent.
    E.haptic('light');
  } else if (Math.ceil(race.cd) < shown && shown <= 3) {
    E.sfx.beep();
  }
}

function runRace(dt: number): void {
  // `clock` runs on after the player's finish, so that AI cars still get a finish time, while
  // `time` stops with the player.
  race.clock += dt;
  if (!race.done) race.time += dt;
  driveCars(dt);
  collide(circuit, race.cars);
  if (!race.done) countLaps(); // before the AI cars, so that a finish in the same frame goes to the player
  // `??=` keeps the first finish time, though the test holds in every later frame too.
  for (const { car } of race.drivers) if (lapsOf(car) >= RACE.laps) car.doneT ??= race.clock;
  if (!race.done && race.time > RACE.timeout) timeOut();
  if (race.endT > 0) runOut(dt);
}

/** Both sides at once brake in a straight line. */
function playerInput(): Input {
  const sides = [...race.ptr.values()];
  const left = isHeld('left') || sides.includes(-1);
  const right = isHeld('right') || sides.includes(1);
  // Left and right together give steer 0 and brake true, also when one comes from a key and the
  // other from a finger.
  return { steer: Number(right) - Number(left), brake: isHeld('down') || (left && right) };
}

function driveCars(dt: number): void {
  const input = race.done ? FULL_BRAKE : playerInput();
  drive(circuit, race.me, input, dt);
  if (input.steer) E.acted();
  for (const driver of race.drivers) {
    const { car } = driver;
    if (car.doneT === null) {
      car.skill = rubberBand(driver, race.me);
      drive(circuit, car, aiInput(race.track, driver), dt);
    } else {
      coast(race.track, car, dt);
    }
  }
}

function countLaps(): void {
  // Laps are compared with those already recorded, so reversing over the line and crossing it
  // again adds nothing. The first crossing after the start goes from -1 to 0 and does not count
  // either.
  if (lapsOf(race.me) <= race.laps.length) return;
  race.laps.push(race.time - race.lapAt);
  race.lapAt = race.time;
  const next = race.laps.length + 1;
  if (next > RACE.laps) {
    finish();
  } else {
    E.sfx.score();
    announce(race, next === RACE.laps ? '마지막 바퀴!' : `${next}바퀴째`);
  }
}

function finish(): void {
  race.me.doneT = race.time;
  // The place is stored once, so cars that come in during the run-out cannot change it.
  const place = placeOf(race.cars, race.me);
  patch(race, { done: true, place, endT: RUN_OUT });
  announce(race, place === 1 ? '1등으로 골인!' : `${place}등으로 골인`);
  if (place === 1) {
    E.sfx.win();
    E.haptic('success');
  } else {
    E.sfx.clear();
  }
}

function runOut(dt: number): void {
  race.endT -= dt;
  if (race.endT <= 0) report();
}

function report(): void {
  const { place, time, laps, cars, track } = race;
  // The score is in whole milliseconds: 83.456 s becomes 83456.
  const score = Math.round(time * 1000);
  E.end(null, {
    score,
    delay: 0.2,
    title: place === 1 ? '1등! 우승이에요' : `${place}등으로 완주했어요`,
    stats: [
      ['완주 시간', fmtScore(score, 'sec')],
      ['순위', `${place}등 / ${cars.length}대`],
      ['가장 빠른 바퀴', `${Math.min(...laps).toFixed(2)}초`],
      ['코스', track.name],
    ],
  });
}

function timeOut(): void {
  // `done` keeps this from running again in the next frame.
  race.done = true;
  E.end(null, {
    score: null,
    delay: 0.6,
    title: '시간이 다 됐어요',
    stats: [['지난 바퀴', `${Math.max(0, lapsOf(race.me))}/${RACE.laps}`]],
  });
}
