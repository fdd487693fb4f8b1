/*
 * Plays the reaction game on a fake stage with a page clock that moves only when a test adds to
 * `now`. Reaction times are therefore exact, whatever the random waits turn out to be.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { pauseGame, resumeGame } from '../../engine/round.ts';
import { fakeStage } from '../../testing/stage.ts';
import reaction from './game.ts';

const phone = fakeStage();
const press = () => phone.tap(200, 400);
const phase = () => reaction._s.phase;
let now = 0;
beforeEach(() => {
  vi.spyOn(performance, 'now').mockImplementation(() => now);
  phone.start(reaction);
});
afterEach(() => {
  vi.restoreAllMocks();
});

/** Waits for the green, then presses so many ms after it. */
function react(ms: number): void {
  // Frames leave `now` alone, so the green appears at its current value and the press comes
  // exactly `ms` later.
  while (phase() === 'wait') phone.frame();
  now += ms;
  press();
}

test.each([
  ['a guess', 89, 'early', []],
  ['the fastest that counts', 90, 'show', [90]],
])('%s', (_, ms, then, times) => {
  react(ms);
  expect([phase(), reaction._s.times]).toEqual([then, times]);
});

// With a lag of 40, a press handled at 250 happened at 210.
test('a press counts from its own moment, however late the page gets to it', () => {
  phone.lag = 40;
  react(250);
  phone.lag = 0;
  expect(reaction._s.times).toEqual([210]);
});

// The times add up to 1451, and a fifth of that, 290.2, scores 290. Waiting 0.3 seconds outlasts
// the 0.25 for which a result ignores presses.
test('five tries make a round; false starts are told and cost none of them', () => {
  press();
  expect(phase()).toBe('early');
  press();
  for (const [i, ms] of [250, 199, 300, 301, 401].entries()) {
    expect(phone.hud.center).toBe(`${i + 1} / 5`);
    react(ms);
    press(); // a double tap skips nothing
    expect(phase()).toBe('show');
    phone.wait(0.3);
    press();
  }
  expect(phone.hud).toMatchObject({ center: '5 / 5', right: '최고 199ms' });
  phone.wait(0.2);
  expect(phone.result).toMatchObject({
    score: 290,
    stats: [
      ['최고', '199ms'],
      ['등급', '빠름'],
      ['부정 출발', '1회'],
    ],
  });
});

// Without the new wait, the 5000 ms of pause would count as reaction time.
test('a pause takes the green back, without a try or a false start', () => {
  while (phase() === 'wait') phone.frame();
  pauseGame();
  now += 5000;
  resumeGame();
  expect(reaction._s).toMatchObject({ phase: 'wait', times: [], early: 0 });
  expect(reaction._s.wait).toBeGreaterThanOrEqual(1.2);
});
