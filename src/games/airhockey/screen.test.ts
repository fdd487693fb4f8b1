// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import type { HockeySnapshot } from '../../net/wire.ts';
import { fakeRealtimeMatch } from '../../testing/realtime-match.ts';
import { fakeStage } from '../../testing/stage.ts';
import game from './game.ts';

const phone = fakeStage();
const round = () => game._s;
beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

test('two players: each finger keeps its own mallet, also beyond the middle', () => {
  phone.start(game, { p2: true });
  phone.press(100, 700, 1);
  phone.press(300, 200, 2);
  phone.wait(0.3);
  const { mr, mid } = round();
  // A mallet sits 0.6 of its radius ahead of its finger, towards the middle: above the lower
  // finger, below the upper one.
  expect([round().me_, round().ai_]).toMatchObject([
    { x: 100, y: 700 - 0.6 * mr },
    { x: 300, y: 200 + 0.6 * mr },
  ]);
  // The lower finger crosses into the upper half. Its mallet must stop short of the middle and not
  // take over the other side.
  phone.move(120, 150, 1);
  phone.wait(0.3);
  expect([round().me_, round().ai_]).toMatchObject([
    { x: 120, y: mid + 0.6 * mr },
    { x: 300, y: 200 + 0.6 * mr },
  ]);
  // With the upper finger gone, a held arrow key must still leave the upper mallet where it is.
  phone.release(300, 200, 2);
  phone.key('ArrowLeft');
  phone.wait(0.3);
  expect(round().ai_.x).toBe(300);
});

test('a window that shrinks moves the puck along, not into a goal', () => {
  phone.start(game);
  // The puck rests 20 px above the lower edge, and the window then loses 100 px of height. Left at
  // its old place, the puck would lie beyond the new edge and count as a goal for the top side.
  patch(round(), { wait: 0, p: { x: 195, y: round().b - 20, vx: 0, vy: 0 } });
  phone.resize(390, 744);
  phone.frame();
  expect([round().ai, round().p.y < round().b]).toEqual([0, true]);
  // The stage is shared by all tests here, so the height goes back.
  phone.resize(390, 844);
});

test('the last goal ends the match for the one who leads, and is told', () => {
  phone.start(game, { level: 'hard' });
  // The puck is already 15 px past the upper edge and flying on, so a single frame scores the
  // fifth goal.
  patch(round(), { wait: 0, me: 4, ai: 3, hits: 7, p: { x: 195, y: round().t - 15, vx: 0, vy: -900 } });
  phone.frame();
  expect([phone.hud.center, phone.hud.banner, E.state]).toEqual(['5 : 3', '골!', 'ending']);
  phone.wait(1.1);
  expect(phone.result).toMatchObject({ outcome: 'win', title: '승리!' });
  expect(phone.result?.stats).toEqual([
    ['점수', '5 : 3'],
    ['타격', '7회'],
    ['AI', '어려움'],
  ]);
});

// ── online ───────────────────────────────────────────────────────────────────────────────────────────────────────────

const ARENA = { w: 600, h: 1000, pr: 27, mr: 45, gw: 240, maxMallet: 3600 };
function enter() {
  const match = fakeRealtimeMatch(ARENA);
  phone.start(game, { online: match });
  return match;
}
const snap = (y: number, more: Partial<HockeySnapshot> = {}): HockeySnapshot => ({
  t: 's',
  sc: [0, 0],
  ph: 'play',
  cd: 0,
  w: 0,
  p: [300, y],
  o: [300, 230],
  ...more,
});
/**
 * Moves the faked timers and the game's own clock by the same time.
 */
function pass(ms: number): void {
  vi.advanceTimersByTime(ms);
  phone.frame(ms / 1000);
}
/** The puck's place in the arena. */
const seen = () => (round().p.y - round().t) / round().k;

test('snapshots that arrive unevenly are drawn evenly', () => {
  const match = enter();
  const steps: number[] = [];
  // Delays in milliseconds, used in turn and repeated after ten.
  const late = [0, 14, 3, 20, 0, 9, 17, 1, 12, 5];
  let sent = 0;
  let before = 0;
  for (let ms = 0; ms < 2000; ms += 4) {
    // Snapshot n is due at n * 33.3 ms plus its delay: number 1 at 47.3, so it goes out at 48.
    // Each puts the puck 12 units further up.
    while ((sent * 100) / 3 + late[sent % 10] <= ms) match.onMessage(snap(900 - 12 * sent++));
    vi.advanceTimersByTime(4);
    // Messages can arrive every 4 ms, but a frame is drawn only every 16.
    if (ms % 16) continue;
    phone.frame(0.016);
    // The first 700 ms are left out, while the drawing settles.
    if (ms > 700) steps.push(before - seen());
    before = seen();
  }
  // 12 units in 1/30 s make 5.76 per frame, so steps between 4.32 and 7.2 pass.
  const even = (12 * 0.016) / (1 / 30);
  expect(Math.min(...steps)).toBeGreaterThan(0.75 * even);
  expect(Math.max(...steps)).toBeLessThan(1.25 * even);
});

test('the own mallet answers at once; the verdict waits until the puck is seen in the goal', () => {
  const match = enter();
  const { l, t, k, mr } = round();
  phone.press(l + 200 * k, t + 800 * k);
  for (let i = 0; i < 10; i++) pass(16);
  expect(round().me_.x).toBeCloseTo(l + 200 * k);
  expect(round().me_.y).toBeCloseTo(t + 800 * k - 0.6 * mr);

  for (const y of [60, 20, -20]) {
    match.onMessage(snap(y));
    pass(33);
  }
  // The goal and the end arrive together, ahead of what is drawn. One frame later the score must
  // still be 0 : 0, and after another 128 ms the goal must have been shown.
  match.onMessage(snap(-40, { sc: [1, 0], ev: ['gm'] }));
  match.onMessage({ t: 'end', r: 'win', why: 'score', sc: [1, 0] });
  pass(16);
  expect([E.state, phone.hud.center]).toEqual(['play', '0 : 0']);
  for (let i = 0; i < 8; i++) pass(16);
  expect([E.state, phone.hud.center, phone.hud.banner, round().goalAt?.me]).toEqual(['ending', '1 : 0', '골!', true]);
  phone.wait(1.1);
  expect(phone.result).toMatchObject({ outcome: 'win', title: '승리!' });
});

test('a socket that closes ends the match at once', () => {
  const match = enter();
  match.onMessage(snap(500, { sc: [2, 1] }));
  pass(16);
  match.onMessage({ t: 'closed' });
  pass(16);
  phone.wait(0.5);
  expect(phone.result).toMatchObject({ outcome: 'loss', title: '연결이 끊겼어요' });
  // The score of the last snapshot stands, though the match was cut off.
  expect(phone.result?.stats[0]).toEqual(['점수', '2 : 1']);
});
