/*
 * Tests the car physics on the park track. `place` puts a car into an exact state and returns a
 * `step` that calls `drive` with mocked events. Most tests take one or two steps and compare the
 * changed car with numbers that follow from the rules; `collide` and `coast` are called directly.
 */
import { expect, test, vi } from 'vitest';
import { patch } from '../../base/util.ts';
import { type Car, coast, collide, drive, type Input, newCar, speedOf } from './car.ts';
import { RACE } from './rules.ts';
import { buildTrack, STEP, spotAt, TRACKS, where, wrapA } from './track.ts';

const track = buildTrack(TRACKS.park);
const DT = 1 / 60;
const STRAIGHT: Input = { steer: 0, brake: false };
const RIGHT: Input = { steer: 1, brake: false };

/** A car beside the centre line's point `i`, moving at `turn` radians to the road's direction. */
function place({ i = 100, d = 0, speed = 400, turn = 0 }, state: Partial<Car> = {}) {
  const { x, y, a } = spotAt(track, i, d);
  const [vx, vy] = [speed * Math.cos(a + turn), speed * Math.sin(a + turn)];
  const car = newCar(track, 0, 3);
  // `idx`, `prog` and `dist` must agree with the position, or the first step would count the
  // difference as distance driven. `state` comes last and can override everything.
  patch(car, { x, y, a: a + turn, vx, vy, idx: i, prog: i * STEP, dist: i * STEP, ...state });
  const fx = { boost: vi.fn(), pad: vi.fn(), wall: vi.fn(), bump: vi.fn() };
  return { car, fx, step: (input = STRAIGHT, dt = DT) => drive({ track, fx }, car, input, dt) };
}

test.each([
  ['held long enough at speed', 400, 0.27, {}, RIGHT, 1],
  ['held too briefly', 400, 0.26, {}, RIGHT, 0],
  ['too slow', 300, 0.27, {}, RIGHT, 0],
  ['on grass', 400, 0.27, { surf: 'grass' }, RIGHT, 0],
  ['braking', 400, 0.27, {}, { steer: 1, brake: true }, 0],
  ['just changed sides', 400, 0.27, { holdDir: -1 }, RIGHT, 0],
] as const)('the start of a drift: %s', (_, speed, hold, state, input, drift) => {
  const { car, step } = place({ speed }, { hold, holdDir: 1, ...state });
  // The step adds its 1/60 s before the check, so 0.27 becomes 0.287 and 0.26 becomes 0.277, on
  // either side of the limit. The least speed is 0.55 * 560 = 308. A change of side restarts the
  // hold.
  step(input);
  expect(car.drift).toBe(drift);
});

test.each([
  ['released too early', 0.49, 400, STRAIGHT, 0, 0],
  ['released', 0.5, 400, STRAIGHT, 0.55, 110],
  ['ended by the other side, fully charged', 1.1, 400, { steer: -1, brake: false }, 0.95, 170],
  ['braked', 1.1, 400, { steer: 1, brake: true }, 0, 0],
  ['stalled', 1.1, 190, RIGHT, 0, 0],
])('the end of a drift: %s', (_, charge, speed, input, boostT, kick) => {
  const { car, fx, step } = place({ speed }, { drift: 1, holdDir: 1, hold: 1, charge });
  // A tiny step ends the drift with practically the given charge, and leaves drag no time to blur
  // the speed. A drift stalls below 0.35 * 560 = 196.
  step(input, 1e-6);
  expect(car).toMatchObject({ drift: 0, charge: 0, boostT });
  expect(speedOf(car)).toBeCloseTo(speed + kick);
  expect(fx.boost).toHaveBeenCalledTimes(kick ? 1 : 0);
});

test.each([
  [0, 560],
  [70, 515.2],
  [110, 280],
])('at the offset %d the surface allows %d units a second', (d, top) => {
  const { car, step } = place({ d, speed: top - 1 });
  // `drive` finds the surface after moving the car, so an empty step is needed before the real one
  // obeys the right limit.
  step(STRAIGHT, 0);
  step();
  expect(speedOf(car)).toBeCloseTo(top);
});

test('a pad boosts once a second, and keeps a stronger boost', () => {
  const { car, fx, step } = place({ i: track.pads[0].i - 2 }, { boostT: 0.3, boostLv: 2 });
  step();
  // The pad offers level 1 for 0.7 s: its time is longer than what is left, while the stronger
  // level stays.
  expect(car).toMatchObject({ boostT: 0.7, boostLv: 2 });
  step();
  expect(fx.pad).toHaveBeenCalledOnce();
});

test.each([
  [200, 1],
  [79, 0],
])('the tyre wall throws back a car that hits it at %d', (speed, events) => {
  const { car, fx, step } = place({ d: -track.w / 2 - 100, speed, turn: -Math.PI / 2 });
  step(STRAIGHT, 0);
  expect(where(track, car).d).toBeCloseTo(-track.w / 2 - 95);
  // Of the speed into the wall 35% comes back, and 82% of that is kept: 200 becomes 57.4. At 79
  // the car rebounds too, but below 80 no event is reported.
  expect(speedOf(car)).toBeCloseTo(speed * 0.35 * 0.82);
  expect(fx.wall).toHaveBeenCalledTimes(events);
});

test('a car that stands with its nose to the tyre wall steers back to the road within 3 seconds', () => {
  const { car, step } = place({ d: track.w / 2 + RACE.wall, speed: 0, turn: Math.PI / 2 }, { surf: 'grass' });
  const inwards = spotAt(track, 100).a - 1;
  for (let frame = 0; frame < 180 && car.surf === 'grass'; frame++) {
    // Steers left until the nose points a radian inwards from the road's direction, then drives
    // straight. The first turn works from a standstill only because a car at the wall turns as if
    // it were moving.
    step({ steer: wrapA(car.a - inwards) > 0 ? -1 : 0, brake: false });
  }
  expect(car.surf).not.toBe('grass');
});

test('driving backwards over the start line takes distance off, and counts as the wrong way', () => {
  const { car, step } = place({ i: 2, turn: Math.PI });
  // The position jumps from the start of the lap to its end here. Counted the long way round, that
  // would add nearly a lap.
  for (let frame = 0; frame < 12; frame++) step();
  expect(car.dist).toBeGreaterThan(-90);
  expect(car.dist).toBeLessThan(-60);
  expect(car.wrong).toBeCloseTo(0.2);
});

test('colliding cars end up just touching and share the closing speed; two on one spot stay', () => {
  const at = (x: number, vx: number) => place({}, { x, y: 0, vx, vy: 0 }).car;
  const cars = [at(0, 100), at(30, 0), at(500, 0), at(500, 0)];
  collide({ track }, cars);
  // The cars touch at a distance of 34, so each moves by (34 - 30) / 2 = 2. Each takes 60% of the
  // closing speed of 100, hence 40 and 60. Cars on one spot have no direction in which to be
  // pushed.
  expect(cars.map(({ x, vx }) => [x, vx])).toEqual([
    [-2, 40],
    [32, 60],
    [500, 0],
    [500, 0],
  ]);
});

test('a car that finishes in a drift or a boost stops showing it', () => {
  const { car } = place({}, { drift: 1, boostT: 0.5 });
  coast(track, car, DT);
  // `drawCar` shows sparks and flames by these two values, and a coasting car no longer goes
  // through `drive`, which would count them down.
  expect(car).toMatchObject({ drift: 0, boostT: 0 });
});
