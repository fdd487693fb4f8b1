/*
 * Plays rounds on a fake stage: a test sets the bird and one pillar by hand, steps frames and
 * reads the live state back through the game's `_s`. The engine and the stage are shared, so the
 * revive hook and the canvas size are put back after each test.
 */
import { afterEach, expect, test } from 'vitest';
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { fakeStage } from '../../testing/stage.ts';
import game from './game.ts';
import { birdX, type Flight, hitsPillar, LV, PW, pace } from './rules.ts';

const phone = fakeStage();
afterEach(() => {
  E.onRevive = null;
  phone.resize(390, 844);
});

/** A flight after its first flap, at rest at y = 400, with one pillar `ahead` pixels before the bird. */
function begin(ahead: number, gy = 400): Flight {
  phone.start(game, { level: 'normal' });
  phone.key(' ');
  const { flight } = game._s;
  patch(flight, { y: 400, vy: 0, pipes: [{ x: birdX(flight) + ahead, gy, gap: 200, passed: false }] });
  return flight;
}

test('nothing begins before the first flap', () => {
  phone.start(game);
  phone.wait(3);
  expect([E.t, game._s.flight.pipes, phone.texts]).toEqual([0, [], ['탭해서 날기']]);
  phone.tap(100, 100);
  // A frame of no length adds the first pillar without moving it, so it still stands 160 px beyond
  // the right edge.
  phone.frame(0);
  expect([game._s.flight.pipes[0].x, phone.texts]).toEqual([390 + 160, []]);
});

test('speed, gap and spacing stop at their limits', () => {
  expect(pace(LV.hard, 200)).toEqual({ speed: 349, gap: 135, spacing: 210 });
});

// The bird reaches 13 px around y = 400. With the gap at 313, 87 + 13 = 100 is exactly half the
// gap and no hit; at 312 it is 101.
test.each([
  [13, 200, false],
  [12, 200, true],
  [0, 313, false],
  [0, 312, true],
  [-PW - 12, 488, true],
  [-PW - 13, 488, false],
])('a pillar %d px ahead with its gap at %d is hit: %s', (ahead, gy, hit) => {
  expect(hitsPillar(begin(ahead, gy))).toBe(hit);
});

test('a pillar counts once, and can still be hit after that', () => {
  const flight = begin(-PW + 1);
  phone.frame();
  phone.frame();
  flight.y = 100;
  phone.wait(1);
  expect(phone.result?.stats).toEqual([
    ['통과', '1개'],
    ['비행 시간', expect.stringMatching(/^0\.\d초$/)],
    ['날갯짓', '1'],
  ]);
});

// The correction in `fall` adds 1500 / 2 / 60 = 12.5 to the flap's -430, so the rise is 417.5² /
// 3000, about 58 px, and peaks within the half second.
test.each([30, 60, 240])('at %d frames a second a flap lifts the bird by 58 px', (rate) => {
  const flight = begin(500);
  phone.key(' ');
  let top = flight.y;
  for (let i = 0; i < rate / 2; i++) {
    phone.frame(1 / rate);
    top = Math.min(top, flight.y);
  }
  expect(400 - top).toBeCloseTo(58, 0);
});

test('the sky is only a ceiling', () => {
  const flight = begin(500);
  patch(flight, { y: 16, vy: -430 });
  phone.frame();
  expect([flight.y, flight.vy, E.state]).toEqual([14, 0, 'play']);
});

test('a revive clears the pillars, but the ground is deadly even while they are harmless', () => {
  E.onRevive = () => {};
  const flight = begin(0, 150);
  phone.frame();
  E.reviveNow();
  expect([E.state, flight.pipes]).toEqual(['play', []]);
  flight.y = flight.sky.ground - 5;
  phone.frame();
  expect([E.state, flight.inv > 1]).toEqual(['ending', true]);
});

test('a resize keeps the gaps within reach and spares the bird for a second, but not again and again', () => {
  const flight = begin(0, 650);
  // The ground moves from 780 to 456, which takes the bird to about 234 and the gap to its limit
  // of 326. As 92 + 13 is more than 100, only the respite keeps the bird alive.
  phone.resize(360, 520);
  phone.wait(0.1);
  expect([flight.pipes[0].gy, E.state]).toEqual([520 - 64 - 130, 'play']);
  flight.inv = 0;
  E.t = 5;
  phone.resize(360, 844);
  expect(flight.inv).toBe(0);
});
