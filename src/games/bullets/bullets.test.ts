/*
 * Tests the bullet game on a fake stage. Most tests begin a round, place bullets or planes
 * relative to the player's plane, let time pass and read the state, the score or the battle. Some
 * call update or moveFoes directly, to control the time themselves or to leave the other rules
 * out.
 */
import { afterEach, expect, test } from 'vitest';
import type { Level } from '../../base/terms.ts';
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { fakeStage } from '../../testing/stage.ts';
import bullets from './game.ts';
import type { Round } from './round.ts';
import { type Foe, type FoeKind, moveFoes, spawn } from './rules.ts';

const phone = fakeStage();
const DT = 1 / 60;
afterEach(() => {
  E.onRevive = null;
});

function begin(level: Level = 'normal'): Round {
  phone.start(bullets, { level });
  return bullets._s;
}
/** Puts a resting bullet so far to the right of the plane. */
function putBullet({ battle, plane }: Round, distance: number, big = false): void {
  battle.bullets.push({ x: plane.x + distance, y: plane.y, vx: 0, vy: 0, r: big ? 7 : 5, big, grazed: false });
}
function putFoe({ battle }: Round, kind: FoeKind, at: Partial<Pick<Foe, 'x' | 'y' | 'vy' | 'fire'>> = {}): Foe {
  spawn(battle, kind);
  // Relies on `spawn` adding the new plane at the end of the list.
  const foe = battle.foes[battle.foes.length - 1];
  patch(foe, at);
  return foe;
}

// The distances lie on both sides of each border: a small bullet hits up to about 8 px, a big one
// still at 9.5, and a graze reaches to about 27.
test.each([
  [7.5, false, 'ending', 0],
  [8.5, false, 'play', 5],
  [9.5, true, 'ending', 0],
  [26.5, false, 'play', 5],
  [27.5, false, 'play', 0],
])('a bullet at %d px (big: %s) leaves the state %s and %d points', (distance, big, state, score) => {
  putBullet(begin(), distance, big);
  // Several frames pass, so a score of 5 also shows that a bullet pays for its graze only once.
  phone.wait(0.1);
  expect([E.state, E.score]).toEqual([state, score]);
});

test.each([30, 60, 120])('at %d frames a second a fast bullet does not skip the plane', (rate) => {
  const round = begin();
  const { x, y } = round.plane;
  // At 30 frames a second it moves 11.3 px a frame, from 17 px above the plane to 5.7 above and
  // then 5.7 below. Both are about 9 px away and miss; only the half step between them, at 7 px,
  // hits.
  round.battle.bullets.push({ x: x + 7, y: y - 17, vx: 0, vy: 340, r: 5, big: false, grazed: false });
  for (let i = 0; i < rate / 5; i++) phone.frame(1 / rate);
  expect(E.state).toBe('ending');
});

test('each whole second pays 10 points, and the result tells time, grazes and bombers', () => {
  const round = begin();
  phone.wait(0.99);
  expect(E.score).toBe(0);
  putBullet(round, 20);
  phone.wait(0.25);
  expect(phone.hud.right).toBe('1초');
  // Rams the plane and ends the round at about 1.26 s, with 10 points for the full second and 5
  // for the graze.
  putFoe(round, 'gun', { x: round.plane.x + 22, y: round.plane.y, vy: 0 });
  phone.wait(1);
  expect(phone.result?.score).toBe(15);
  expect(phone.result?.stats.map(([, value]) => value)).toEqual(['1.3초', '1발', '0대']);
});

test.each([
  ['normal', { fighter: 1, sweep: 21, gun: 38, boss: 45 }],
  ['hard', { fighter: 0.8, sweep: 4.8, gun: 16.4, boss: 25 }],
] as const)('on %s each kind of plane first comes at its time', (level, times) => {
  const { battle, plane } = begin(level);
  const first: Partial<Record<FoeKind, number>> = {};
  // While `inv` is not 0, update tests neither bullets nor ramming, so the round lasts until the
  // bomber comes.
  plane.inv = 99;
  while (!first.boss) {
    // No stage frame runs here, so the clock must be advanced by hand, and before update, which
    // derives the battle's time from it.
    E.t += DT;
    bullets.update(DT);
    for (const { kind } of battle.foes) first[kind] ??= E.t;
  }
  expect(first).toEqual(Object.fromEntries(Object.entries(times).map(([kind, t]) => [kind, expect.closeTo(t, 1)])));
  expect(phone.hud.banner).toBe('폭격기 출현!');
});

test.each([
  ['fighter', 1, 0],
  ['gun', 3 * 12, 0],
  ['boss', 2 * 49 + 4 * 5, 1],
] as const)('an early %s fires %d bullets and leaves', (kind, fired, bosses) => {
  const round = begin();
  putFoe(round, kind);
  // Only moveFoes runs, so no further planes appear and the bullets stay in the list to be
  // counted.
  for (let t = 0; t < 20; t += 0.0166) moveFoes(round.battle, 0.0166);
  const { battle } = round;
  expect([battle.bullets.length, battle.foes, battle.bosses]).toEqual([fired, [], bosses]);
});

test.each([-1, 1])("a sweeper's bullet leans towards a plane on the side %d", (side) => {
  const round = begin();
  putFoe(round, 'sweep', { x: round.plane.x - 150 * side, fire: 0 });
  // With `fire` at 0 the shot is due at once, even in a step of no time.
  moveFoes(round.battle, 0);
  expect(Math.sign(round.battle.bullets[0].vx)).toBe(side);
});

test('Shift slows the keys, letters too; only the first finger drags, and not out of the area', () => {
  const { plane } = begin();
  const { x, y } = plane;
  phone.keyDown('Shift');
  phone.keyDown('W');
  phone.wait(0.5);
  // Shift cuts 380 px/s to 0.45 of it, 171, and the key is held for half a second.
  expect(y - plane.y).toBeCloseTo(171 / 2);
  phone.press(100, 300, 1);
  phone.press(200, 300, 2);
  phone.move(300, 300, 2);
  phone.move(140, 300, 1);
  // The first finger moved 40 px, times the drag gain of 1.25; Shift does not slow a drag.
  expect(plane.x - x).toBe(50);
  phone.move(-900, 2000, 1);
  expect([plane.x, plane.y]).toEqual([36, E.bottom - 60]);
});

test('a revive clears the bullets and the near planes but the bomber, and is safe for two seconds', () => {
  E.onRevive = () => {};
  const round = begin();
  const { plane, battle } = round;
  putBullet(round, 0);
  phone.frame();
  expect(E.state).toBe('revive');
  const above = (kind: FoeKind, distance: number) => putFoe(round, kind, { x: plane.x, y: plane.y - distance });
  const [, far, bomber] = [above('fighter', 150), above('fighter', 170), above('boss', 10)];
  E.reviveNow();
  expect([battle.bullets, battle.foes]).toEqual([[], [far, bomber]]);
  putBullet(round, 0);
  // The bullet on the plane neither hits nor grazes until the protection ends; then it ends the
  // round, as no second revive is offered.
  phone.wait(1.95);
  expect([E.state, round.graze]).toEqual(['play', 0]);
  phone.wait(0.1);
  expect(E.state).toBe('ending');
});
