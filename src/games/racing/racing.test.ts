/*
 * Plays races of the racing game on a fake stage and checks what the player would notice:
 * finishing times, countdown, steering, lap messages and results. Most tests get past the
 * countdown with `begin`, then change the live race state directly and run a frame, so a situation
 * late in a race needs no driving. The random numbers are seeded before each test, which keeps the
 * outcomes repeatable.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { rng } from '../../base/seed.ts';
import type { Level } from '../../base/terms.ts';
import { E } from '../../engine/e.ts';
import { pauseGame, resumeGame } from '../../engine/round.ts';
import { fakeStage } from '../../testing/stage.ts';
import { rubberBand } from './ai.ts';
import { speedOf } from './car.ts';
import racing from './game.ts';
import type { Race } from './round.ts';

const phone = fakeStage();
const realRandom = Math.random;
beforeEach(() => {
  Math.random = rng(1);
});
// The generator is put back by hand because restoring mocks does not undo a plain assignment.
afterEach(() => {
  Math.random = realRandom;
  vi.restoreAllMocks();
});

/** A race at the start signal. */
function begin(level: Level = 'easy'): Race {
  // Setting `cd` to 0 skips the 3.4 seconds of countdown that a new race starts with.
  phone.start(racing, { level });
  racing._s.cd = 0;
  return racing._s;
}

// The upper limit is the loop's end and the lower one is the assertion. A car still racing by then
// has a null `doneT`, which fails the comparison too.
test.each([
  ['easy', 30, 38],
  ['normal', 42, 49],
  ['hard', 39, 46],
] as const)('on %s every AI car finishes, in %d to %d seconds', (level, fastest, slowest) => {
  const race = begin(level);
  phone.keyDown('ArrowDown');
  race.me.x -= 5000; // parked far from the road
  while (race.clock < slowest) racing.update(1 / 60);
  for (const { car } of race.drivers) expect(car.doneT).toBeGreaterThan(fastest);
});

// After 3.3 of the 3.4 seconds the screen still shows 1; the next 0.2 seconds pass the start.
test('nothing drives during the countdown, which beeps at 2, at 1 and at the start', () => {
  const beep = vi.spyOn(E.sfx, 'beep');
  phone.start(racing);
  phone.wait(3.3);
  expect(phone.texts).toContain('1');
  expect([phone.hud.center, phone.hud.right, speedOf(racing._s.me)]).toEqual(['0.0초', '1/3바퀴', 0]);
  phone.wait(0.2);
  expect(phone.texts).toContain('출발!');
  expect(beep.mock.calls).toEqual([[], [], [true]]);
});

// A press at exactly half the width counts as right, and sliding to x 10 does not change that.
// Once the pause has dropped both holds, the car speeds up without any input.
test('a finger keeps its side, both sides brake, and a pause lets go', () => {
  const { me } = begin();
  phone.press(E.W / 2, 500, 1);
  phone.move(10, 500, 1);
  phone.wait(0.4);
  expect(me.holdDir).toBe(1);
  phone.keyDown('A');
  phone.wait(0.4);
  expect([me.holdDir, speedOf(me)]).toEqual([0, 0]);
  pauseGame();
  resumeGame();
  phone.wait(0.1);
  expect([me.holdDir, speedOf(me) > 0]).toEqual([0, true]);
});

// Twenty frames of 0.05 seconds make one second, yet each adds only 1/30 to the race time: 20/30 =
// 2/3.
test('on a slow device the race time runs slower than the clock', () => {
  const race = begin();
  for (let frame = 0; frame < 20; frame++) phone.frame(0.05);
  expect(race.time).toBeCloseTo(2 / 3);
});

test.each([
  ['easy', 351, 0.8 * 0.96],
  ['easy', -449, 0.8],
  ['hard', -451, 0.95 * 1.02],
] as const)('the rubber band on %s, at a lead of %d', (level, lead, skill) => {
  const { drivers, me } = begin(level);
  drivers[0].car.dist = me.dist + lead;
  expect(rubberBand(drivers[0], me)).toBeCloseTo(skill);
});

/** Moves the player over the line for the nth time, so that the frame ends at that race time. */
function crossLine(race: Race, lap: number, time: number): void {
  // One unit past the line counts as crossed, and a frame of length 0 leaves the time as set.
  race.me.dist = lap * race.track.L + 1;
  race.time = race.clock = time;
  phone.frame(0);
}

// The laps take 12, 10.5 and 12.07 seconds. Had the second crossing at 14 restarted the lap, the
// best would be 8.5 instead of 10.50. The car that finished at 33 is ahead, while the one crossing
// in the player's frame is not, though it is 49 units further on; hence second place.
test('laps are announced once, and the result holds the time at the line', () => {
  const race = begin();
  crossLine(race, 1, 12);
  expect([race.msg?.t, phone.hud.right]).toEqual(['2바퀴째', '2/3바퀴']);
  crossLine(race, 0, 13); // back over the line, and forward again
  crossLine(race, 1, 14);
  crossLine(race, 2, 22.5);
  expect(race.msg?.t).toBe('마지막 바퀴!');
  race.cars[1].doneT = 33;
  race.cars[2].dist = 3 * race.track.L + 50; // crosses in the same frame as the player
  crossLine(race, 3, 34.5678);
  phone.wait(1.5);
  expect(phone.texts).toContain('2등으로 골인');
  phone.wait(0.4);
  expect(phone.result).toMatchObject({ score: 34568, title: '2등으로 완주했어요' });
  expect(phone.result?.stats.map(([, value]) => value)).toEqual(['34.57초', '2등 / 4대', '10.50초', '공원 순환로']);
});

test('after 240 seconds the race ends without a record', () => {
  const race = begin();
  race.time = 240;
  phone.frame(0);
  expect(E.state).toBe('play');
  phone.wait(0.7);
  expect(phone.result).toMatchObject({ score: null, title: '시간이 다 됐어요', stats: [['지난 바퀴', '0/3']] });
});
