/*
 * Plays the gap runner on a fake stage and checks collisions, wall births, results, revives,
 * resizes and steering. Most tests call `begin`, which starts a round and places walls relative to
 * the ball, then advance frames or send pointer events. They share one stage, so size, mocks and
 * the revive hook are reset after each test.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { rng } from '../../base/seed.ts';
import type { Level } from '../../base/terms.ts';
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { fakeStage } from '../../testing/stage.ts';
import game from './game.ts';
import { hitsWall, spawnWall, type Wall } from './rules.ts';

const phone = fakeStage(400, 844);
afterEach(() => {
  vi.restoreAllMocks();
  E.onRevive = null;
  phone.resize(400, 844);
});

/** A round whose walls stand so many pixels below the ball's centre. By default their gap is far from the ball. */
function begin(walls: readonly (Partial<Wall> & { below: number })[], level: Level = 'normal') {
  phone.start(game, { level });
  const round = game._s;
  const plain = { gx: 14, gw: 70, moving: false, ph: 0, amp: 50, passed: false };
  // Takes out the first wall, if the start has already made one, so that only the given walls
  // remain.
  round.walls.splice(0, 1, ...walls.map((wall) => ({ ...plain, ...wall, y: round.lane.y + wall.below })));
  return round;
}

// The ball spans x 188 to 212, and both edges of a gap must lie strictly outside that. A wall is
// 22 high, so at -34 its bottom just touches the ball's top, which is no hit.
test.each([
  { below: 0, gx: 187, hit: false },
  { below: 0, gx: 188, hit: true },
  { below: 0, gx: 142, hit: true },
  { below: -34, gx: 14, hit: false },
  { below: -33, gx: 14, hit: true },
  { below: 12, gx: 14, hit: false },
])('a wall $below px below with its gap at $gx is hit: $hit', ({ hit, ...wall }) => {
  expect(hitsWall(begin([wall]))).toBe(hit);
});

// On a width of 400 the gap is 176 - 1.4 * tt, so 148 at 20 s. At 90 s that would be 50, and the
// floor of 5.2 radii, 62.4, applies.
test.each([
  { tt: 20, gw: 148, moving: 0 },
  { tt: 90, gw: 62.4, moving: 0.6 },
])('new gaps at $tt s of the difficulty clock', ({ tt, gw, moving }) => {
  vi.spyOn(Math, 'random').mockImplementation(rng(1));
  const round = begin([]);
  for (let i = 0; i < 500; i++) spawnWall(round, tt);
  const share = (holds: (wall: Wall, i: number) => boolean) => round.walls.filter(holds).length / 500;
  expect(round.walls[0].gw).toBeCloseTo(gw);
  expect(share((wall) => wall.moving)).toBeCloseTo(moving, 1);
  // 88 is 0.22 of the width. A few gaps may still be nearer, because `spawnWall` settles for its
  // twelfth draw.
  expect(share(({ gx }, i) => i > 0 && Math.abs(gx - round.walls[i - 1].gx) < 88)).toBeLessThan(0.03);
});

test.each([
  ['easy', '41km/h'],
  ['normal', '54km/h'],
  ['hard', '69km/h'],
] as const)('on %s, a wall passed and a crash after a minute', (level, speed) => {
  // In one frame the first wall slips below the ball and counts, while the second is level with it
  // and ends the round. On hard the clock reads 15 + 1.2 * 60 = 87, which gives 688.5 px/s, shown
  // as 69km/h.
  begin([{ below: 11 }, { below: 0 }], level).walls[1].y -= 20;
  E.t = 60;
  phone.wait(1);
  expect(phone.result?.stats).toEqual([
    ['통과', '1개'],
    ['시간', '60.0초'],
    ['최고 속도', speed],
  ]);
});

test('a revive clears the way up to the top, where the next wall enters at once', () => {
  E.onRevive = () => {};
  // The wall at -10 causes the crash. The revive then keeps just the passed wall, so the next
  // frame adds a new one.
  const round = begin([{ below: 60, passed: true }, { below: -10 }, { below: -250 }]);
  phone.frame();
  E.reviveNow();
  phone.frame();
  expect([E.state, E.score]).toEqual(['play', 0]);
  expect(round.walls.map(({ y }) => y < E.top)).toEqual([false, true]);
});

test('a narrower window leaves a gap passable, and the ball safe for a moment', () => {
  phone.resize(900, 844);
  const round = begin([{ below: -10, gx: 820, gw: 63 }]);
  phone.resize(300, 700);
  phone.frame();
  // The width shrinks to a third: the gap would be 21 wide but is held at 36, and its left edge is
  // clamped to 300 - 36 - 8 = 256.
  expect([round.walls[0], round.x, E.state]).toMatchObject([{ gx: 256, gw: 36 }, expect.closeTo(150), 'play']);
});

test('a phone that is turned is safe through several resizes, a window that is resized on and on is not', () => {
  const round = begin([]);
  const spared = [0, 0.3, 1.5, 9, 11].map((t) => {
    // Clearing `inv` shows whether this very resize grants safety. The height differs each time,
    // as `refit` reports no change for an equal lane.
    patch(round, { inv: 0 });
    E.t = t;
    phone.resize(400, 700 + 10 * t);
    return round.inv > 0;
  });
  expect(spared).toEqual([true, true, false, false, true]);
});

test('only the first finger steers', () => {
  const round = begin([]);
  phone.press(100, 500, 1);
  phone.press(300, 500, 2);
  phone.move(200, 500, 2);
  phone.move(120, 500, 1);
  // Finger 1 moved 20 pixels, times the drag gain of 1.35, from the middle at 200.
  expect(round.x).toBe(227);
});
