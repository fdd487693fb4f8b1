// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { rng } from '../../base/seed.ts';
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import type { PongSnapshot } from '../../net/wire.ts';
import { fakeRealtimeMatch } from '../../testing/realtime-match.ts';
import { fakeStage } from '../../testing/stage.ts';
import { AI_LV, moveAi } from './ai.ts';
import game from './game.ts';
import { pong } from './realtime.ts';
import { newPlay, type Play, step } from './rules.ts';

/**
 * The tests share this one stage, so what a test does to its size lasts until `afterEach` puts it
 * back.
 */
const phone = fakeStage();
/**
 * Reads the state anew at each call, so a test sees the round of its own `phone.start` and not one
 * kept from before.
 */
const round = () => game._s;
beforeEach(() => {
  vi.useFakeTimers();
  // A seeded generator makes serve angles and AI errors repeat, so the long matches below end the
  // same way on every run.
  vi.spyOn(Math, 'random').mockImplementation(rng(1));
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  phone.resize(390, 844);
});

/**
 * The middle is (200, 400). A ball touches a paddle when their centre lines are less than 14 / 2 +
 * 9 = 16 px apart.
 */
const COURT = { w: 400, top: 70, bot: 730, ay: 100, py: 700, pw: 100, ph: 14, br: 9, unit: 1 };
/**
 * Without a wait, `step` moves the ball at once instead of counting down to a serve. `state` is
 * spread last, so it wins.
 */
const inFlight = (state: Partial<Play>): Play => ({ ...newPlay(COURT), wait: 0, ...state });

test.each([
  { offset: 0, rally: 0, angle: 0, speed: 422 },
  { offset: -25, rally: 20, angle: -0.475, speed: 862 },
  { offset: 58, rally: 30, angle: 0.95, speed: 880 },
])('a ball $offset px off centre after $rally hits, in the longest frame', ({ offset, rally, angle, speed }) => {
  // The hit counts before the speed is set: a rally of 0 gives 400 + 22 = 422, one of 20 gives 400
  // + 21 * 22 = 862, and one of 30 is capped at 880. The offset -25 is half of the paddle's half
  // width, so the angle is -0.95 / 2. At 58 the ball's edge still touches (58 < 50 + 9), and the
  // angle is clamped to 0.95.
  const play = inFlight({ bx: 200 + offset, by: 680, bvy: 880, rally });
  expect(step(play, 0.05)).toEqual([{ type: 'hit', me: true }]);
  expect(Math.atan2(play.bvx, -play.bvy)).toBeCloseTo(angle);
  expect(Math.hypot(play.bvx, play.bvy)).toBeCloseTo(speed);
});

test('a point counts 20 px beyond the court, and the serve goes to the side that lost it', () => {
  const play = inFlight({ bx: 20, by: 55, bvy: -400, rally: 9 });
  // Each step moves the ball 4 px: 55 becomes 51, which is still within 70 - 20 = 50, and then 47,
  // which is out.
  expect(step(play, 0.01)).toEqual([]);
  expect(step(play, 0.01)).toEqual([{ type: 'goal', me: true }]);
  // Uses up the whole wait. The step that launches the ball does not move it yet, so `by` is still
  // 400.
  step(play, 0.9);
  expect([play.me, play.by, play.bvy < 0]).toEqual([1, 400, true]);
  expect(Math.hypot(play.bvx, play.bvy)).toBeCloseTo(400);
});

test.each([
  [500, 100],
  [-300, 100],
  [-700, 300],
])('the AI waits, then runs to where a ball with %d px/s sideways arrives off the walls', (bvx, arrival) => {
  // The paddle's line is 400 px away, one second at 400 px/s. Sideways the ball would reach 200 +
  // 500 = 700, which folds back at 400 to 100; -100 folds at 0 to 100, and -500 to 500 and then to
  // 300.
  const play = inFlight({ bx: 200, by: 500, bvx, bvy: -400 });
  const mind = { aimErr: 0.1, seen: 0 };
  moveAi(play, mind, AI_LV.normal, 0.19);
  expect(play.ax).toBe(200);
  moveAi(play, mind, AI_LV.normal, 1);
  // The aiming error of 0.1 shifts the target by a tenth of the paddle's width, 10 px.
  expect(play.ax).toBeCloseTo(arrival + 10);
});

test('a player who never moves loses to the AI', () => {
  phone.start(game, { level: 'hard' });
  phone.drag([300, 600], [0, 600]);
  // The frame limit ends the loop even if no result ever comes; the expectation below then fails.
  for (let frame = 0; frame < 3000 && !phone.result; frame++) phone.frame(0.05);
  expect(phone.result).toMatchObject({ outcome: 'loss', title: '패배' });
  expect(phone.result?.stats).toEqual([
    ['점수', `${round().me} : 5`],
    ['최장 랠리', `${round().maxRally}회`],
    ['AI', '어려움'],
  ]);
});

test('two players: each half and each pair of keys has its own paddle', () => {
  phone.start(game, { p2: true });
  phone.press(100, 700, 1);
  phone.press(300, 200, 2);
  phone.move(120, 700, 1);
  // The paddle is still in the middle, 390 / 2, because pointers take effect with the next frame.
  expect(round().px).toBe(195);
  phone.wait(0.1);
  expect(round()).toMatchObject({ px: 120, ax: 300 });
  // The pointers are let go first, so that the keys alone move the paddles.
  for (const id of [1, 2]) phone.cancel(id);
  phone.keyDown('d');
  phone.keyDown('ArrowLeft');
  phone.wait(0.1);
  // Keys move a paddle by 560 * 0.1 = 56 px: 120 + 56 and 300 - 56.
  expect([round().px, round().ax].map(Math.round)).toEqual([176, 244]);
});

test('a window that shrinks costs no point', () => {
  phone.start(game);
  // The ball falls straight down the middle, where the paddle rests, so it must be returned if it
  // keeps its place relative to the court.
  patch(round(), { wait: 0, by: round().py - 40, bvy: 400 });
  phone.resize(390, 640);
  phone.wait(0.2);
  expect(round()).toMatchObject({ ai: 0, rally: 1 });
});

// ── online ───────────────────────────────────────────────────────────────────────────────────────────────────────────

test('the server turns the court for the second seat, and reports the longest rally', () => {
  const sim = pong.start(0);
  sim.put(0, 0.3, 0.93);
  sim.put(1, 0, 0.93);
  // Seat 1 asks for its left end, which is the right end of the court: 600, clamped to 600 - 78 =
  // 522. Seat 0 stands at 180, which seat 1 sees as 600 - 180 = 420.
  expect([sim.view(0).o, sim.view(1).o]).toEqual([522, 420]);
  const heard: string[] = [];
  for (let tick = 0; tick < 3000 && !sim.over; tick++) {
    // Seat 0 returns every ball; seat 1 keeps away from it.
    const [first, second] = [sim.view(0), sim.view(1)] as PongSnapshot[];
    sim.put(0, first.b[0] / 600, 0.93);
    sim.put(1, second.b[0] < 300 ? 1 : 0, 0.93);
    sim.step(1 / 30);
    heard.push(...(sim.view(1).ev ?? []).filter((code) => code !== 'wl'));
  }
  // The first serve goes to seat 0, who returns it once. Seat 1 misses that ball and, as the loser
  // of each point, receives and misses the next four serves.
  expect(heard).toEqual(['ho', 'go', 'go', 'go', 'go', 'go']);
  expect([sim.over, sim.rally, sim.view(1).sc]).toEqual([{ winner: 0, why: 'score' }, 1, [0, 5]]);
});

test.each([
  [{ t: 'end', r: 'win', why: 'score', sc: [5, 2], rally: 14 }, '승리!', '5 : 2', '14회'],
  [{ t: 'closed' }, '연결이 끊겼어요', '4 : 2', '-'],
] as const)('online, the own paddle answers before the server does; then %j', (last, title, score, rally) => {
  const match = fakeRealtimeMatch(pong.arena);
  phone.start(game, { online: match });
  phone.drag([100, 600], [140, 600]);
  // No snapshot has arrived yet, so the 54 px come from the drag alone.
  expect(round().px).toBeCloseTo(195 + 1.35 * 40);

  // The ball is in the arena's far corner, which must land on the drawn court's right side and
  // bottom.
  match.onMessage({ t: 's', sc: [4, 2], ph: 'play', cd: 0, w: 0, b: [600, 1000], o: 300 });
  vi.advanceTimersByTime(100);
  phone.frame();
  expect([round().bx, round().by, E.state]).toEqual([round().fr, round().bot, 'play']);
  match.onMessage(last);
  phone.wait(1);
  expect(phone.result?.title).toBe(title);
  // An `end` message brings its own score and rally. After `closed`, the score is that of the last
  // snapshot and the rally is unknown.
  expect(phone.result?.stats.map(([, value]) => value).slice(0, 2)).toEqual([score, rally]);
});

test('online, the trail is gone while the ball waits, even if no frame fell on its return to the middle', () => {
  const match = fakeRealtimeMatch(pong.arena);
  phone.start(game, { online: match });
  const trailAfter = (w: number, b: [number, number]) => {
    match.onMessage({ t: 's', sc: [0, 0], ph: 'play', cd: 0, w, b, o: 300 });
    vi.advanceTimersByTime(100);
    phone.frame();
    return round().trail.length;
  };
  // One frame is drawn per snapshot, so the jump from the corner to the middle happens between two
  // frames.
  expect([trailAfter(0, [50, 10]), trailAfter(0.9, [300, 500])]).toEqual([1, 0]);
});
