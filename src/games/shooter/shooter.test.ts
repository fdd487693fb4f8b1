/*
 * Plays the shooter on a fake stage to check its volleys, hits, spawning, armour, weave and
 * revive. Most tests call `begin` for a quiet round, put enemies and missiles in by hand, step
 * some frames and read the state back. Mocks and the revive hook live outside the round, so they
 * are undone after each test.
 */
import { afterEach, expect, test, vi } from 'vitest';
import type { Level } from '../../base/terms.ts';
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { fakeStage } from '../../testing/stage.ts';
import { Wallet } from '../../wallet/wallet.ts';
import shooter from './game.ts';
import type { Round } from './round.ts';
import { type Foe, type FoeType, newFoe } from './rules.ts';

const phone = fakeStage();
/**
 * Seconds on a countdown, longer than any test here plays.
 */
const NEVER = 99;
afterEach(() => {
  vi.restoreAllMocks();
  E.onRevive = null;
});

/** A round in which no enemy comes by itself, with no missile in flight. */
function begin(level: Level = 'normal'): Round {
  phone.start(shooter, { level });
  patch(shooter._s.battle, { bullets: [], fire: NEVER, spawn: NEVER });
  return shooter._s;
}
function putFoe({ battle }: Round, type: FoeType, state: Partial<Foe>): Foe {
  // `state` comes last so that it overrides the random values. `py` keeps its spawn value, but
  // `moveFoes` sets it before `strike` reads it.
  const foe = { ...newFoe(type, 0, E.W), vy: 0, ...state };
  battle.foes.push(foe);
  return foe;
}
const putMissile = ({ battle }: Round, x: number, y: number) => battle.bullets.push({ x, y, py: y, vx: 0 });

test.each([
  [349, [0]],
  [350, [0, 0]],
  [899, [0, 0]],
  [900, [-90, 0, 90]],
])('the volley at %d points', (score, sideways) => {
  const { battle } = begin();
  E.setScore(score);
  battle.fire = 0;
  phone.wait(0.13);
  expect(battle.bullets.map(({ vx }) => vx)).toEqual(sideways);
});

test('a tank pays at the fourth hit, and a missile is spent on one enemy', () => {
  const round = begin();
  const tank = putFoe(round, 'tank', { x: 100, y: 200 });
  const drone = putFoe(round, 'drone', { x: 100, y: 200 });
  for (let i = 0; i < 3; i++) putMissile(round, 100, 220);
  phone.frame();
  expect([E.score, tank.hp, drone.hp]).toEqual([0, 1, 1]);
  // The first missile finishes the tank, the second passes over it to the drone, and the third
  // stays in flight: 40 + 10 points.
  for (let i = 0; i < 3; i++) putMissile(round, 100, 220);
  phone.frame();
  expect([E.score, round.kills, round.battle.bullets.length]).toEqual([50, 2, 1]);
});

test.each([
  [16.9, 1],
  [17.1, 0],
])('a missile that passes a fast drone within one frame, %d px aside, makes %d kills', (aside, kills) => {
  const round = begin();
  putFoe(round, 'drone', { x: 100, y: 200, vy: 600 });
  // In 0.05 s the drone falls 30 pixels and the missile climbs 41, so their offset goes from 30 to
  // -41. Both lie beyond the reach of 22; only the swept test sees the hit.
  putMissile(round, 100 + aside, 230);
  phone.frame(0.05);
  expect(round.kills).toBe(kills);
});

test.each([
  ['normal', 9.9, 'drone'],
  ['normal', 10.1, 'zig'],
  ['easy', 41, 'zig'],
  ['easy', 42, 'tank'],
  ['hard', 0.6, 'tank'],
] as const)('on %s after %d seconds the strongest enemy is a %s', (level, seconds, type) => {
  const { battle } = begin(level);
  // 0.1 passes both chance tests in `pickType`, so the clock alone decides. On easy, 41 s give
  // 24.6, short of the tank's 25, and 42 s give 25.2.
  vi.spyOn(Math, 'random').mockReturnValue(0.1);
  E.t = seconds;
  battle.spawn = 0;
  phone.frame();
  expect(battle.foes.map((foe) => foe.type)).toEqual([type]);
});

test.each([
  ['tank', 180, 4],
  ['tank', 190, 5],
  ['tank', 300, 16],
  ['drone', 300, 1],
] as const)('a %s at second %d of the difficulty clock takes %d hits', (type, tt, hits) => {
  expect(newFoe(type, tt, 390).hp).toBe(hits);
});

test('a zig that weaves against the side stays on the screen', () => {
  // From this phase the cosine stays negative for about 1.05 s, so the zig pushes left throughout
  // the wait.
  const zig = putFoe(begin(), 'zig', { x: 18, y: 100, ph: Math.PI / 2 });
  phone.wait(1);
  expect(zig.x).toBe(12);
});

test('a crash offers a revive that clears the sky for a second and is safe for two; the next crash ends the round', () => {
  E.onRevive = () => {};
  const round = begin();
  // Just within the ramming distance of 0.85 * 14 + 13 = 24.9.
  const ram = () => putFoe(round, 'drone', { x: round.ship.x + 24.8, y: round.ship.y });
  E.setScore(900);
  ram();
  phone.frame();
  expect(E.state).toBe('revive');
  E.reviveNow();
  phone.wait(0.95);
  expect(round.battle.foes).toEqual([]);
  ram();
  phone.wait(1);
  expect(E.state).toBe('play');
  phone.wait(1);
  expect(phone.result?.stats.map(([, value]) => value)).toEqual(['0기', '2.0초', 'Lv.3']);
});

test('the ship wears the equipped skin', () => {
  // `newRound` looks up the skin, so the mock must be in place before `begin`.
  vi.spyOn(Wallet, 'equipped').mockReturnValue('sk_shooter_stealth');
  expect(begin().skin.edge).toBe('#4FF3FF');
});
