/*
 * Plays the memory game on a fake stage, advancing it by frames and pressing pads by key. The
 * tests read the sequence from the notes that are sounded or from the round behind `_s`, then
 * check phase, score and result.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { fakeStage } from '../../testing/stage.ts';
import game from './game.ts';
import { center, padAt } from './picture.ts';
import { PADS } from './round.ts';

const phone = fakeStage();
afterEach(() => vi.restoreAllMocks());

/**
 * The cap of 2000 frames turns a show that never reaches "input" into a failed expectation instead
 * of an endless loop.
 */
function watchShow(): void {
  for (let frame = 0; frame < 2000 && game._s.phase !== 'input'; frame++) phone.frame();
}

test.each([
  [4, -90, -90, 0],
  [4, 90, -90, 1],
  [4, -90, 90, 2],
  [4, 90, 90, 3],
  [6, 20, -120, 0],
  [6, 120, 0, 1],
  [6, -20, 120, 3],
  [6, -20, -120, 5],
  [4, 20, 20, null],
  [6, 150, 150, null],
])('with %i pads, (%i, %i) from the centre is pad %s', (n, dx, dy, pad) => {
  // `padAt` measures against the radii and centre that `layout` sets, so the game must be started
  // first.
  phone.start(game);
  expect(padAt(n, center[0] + dx, center[1] + dy)).toBe(pad);
});

test('each show sounds the sequence so far and one more pad, faster and faster; a wrong press ends the game', () => {
  const note = vi.spyOn(E.sfx, 'note');
  phone.start(game, { level: 'normal' });
  let before: number[] = [];
  for (let length = 1; length <= 14; length++) {
    // Drops the notes of the previous round's presses, which would otherwise be counted as part of
    // the show.
    note.mockClear();
    watchShow();
    const heard = note.mock.calls.map(([midi]) => PADS.findIndex((pad) => pad.note === midi));
    expect(heard.slice(0, -1)).toEqual(before);
    // Length 1 gives 0.44 + 0.05 = 0.49 s; at length 14 the formula yields 0.18, so the floor of
    // 0.2 applies.
    expect(note.mock.calls[0][1]).toBeCloseTo(Math.max(0.2, 0.46 - 0.02 * length) + 0.05);
    for (const pad of heard) phone.key(String(pad + 1));
    before = heard;
  }
  watchShow();
  // Picks a pad other than the first of the sequence: pad 3 leads to key "1", which is pad 0.
  phone.key(String(((before[0] + 1) % 4) + 1));
  phone.wait(1);
  expect(phone.result?.score).toBe(14);
  expect(phone.result?.stats.slice(0, 2)).toEqual([
    ['달성', '14라운드'],
    ['마지막 길이', '15개'],
  ]);
});

test('only the right press counts before the cue, once the last pad has lit up; keys without a pad do nothing', () => {
  phone.start(game, { level: 'easy' });
  for (const score of [0, 1]) {
    // The first light comes after 0.8 + 0.6 = 1.4 s: at 1.3 s no press counts, at 1.5 s the last
    // pad has lit.
    phone.wait(score ? 0.2 : 1.3);
    for (const key of '1234') phone.key(key);
    expect([E.state, E.score]).toEqual(['play', score]);
  }
  watchShow();
  for (const key of ['5', '0', ' ', 'Enter']) phone.key(key);
  expect([E.state, E.score, game._s.phase]).toEqual(['play', 1, 'input']);
});

test('who taps along with the lights begins at the cue, also if the last light was the first one', () => {
  phone.start(game);
  vi.spyOn(Math, 'random').mockReturnValue(0.1);
  // Set while the game still waits, so `next` adds one more pad and the show becomes 0, 1, 0.
  patch(game._s, { seq: [0, 1] });
  for (const pad of [0, 1, 0]) {
    while (game._s.lit?.pad !== pad) phone.frame();
    phone.key(String(pad + 1));
  }
  watchShow();
  for (const key of '121') phone.key(key);
  expect([E.state, E.score]).toEqual(['play', 1]);
});
