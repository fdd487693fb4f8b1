import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Settings } from '../base/store.ts';
import type { Engine } from './e.ts';
import { compose, Music, themeOf } from './music.ts';

const clock = { currentTime: 0 };
let held = false;
let fades: number[] = [];
let notes: number[] = [];
vi.mock('../ui/audio.ts', () => ({
  NOTE: (n: number) => n,
  audioCtx: () => (held ? null : clock),
  musicBus: () => ({
    context: clock,
    gain: { cancelScheduledValues() {}, setTargetAtTime: (v: number) => fades.push(v) },
  }),
  sound: (_out: unknown, at: number) => notes.push(at),
}));

let state: Engine['state'];
const start = (id: string) => Music.start(id, () => state);
function pass(seconds: number) {
  for (let ms = 0; ms < seconds * 1000; ms += 60) {
    if (!held) clock.currentTime += 0.06;
    vi.advanceTimersByTime(60);
  }
}

beforeEach(() => {
  vi.useFakeTimers();
  Object.assign(clock, { currentTime: 0 });
  held = false;
  state = 'play';
  fades = [];
  notes = [];
});
afterEach(() => Music.stop());

test('a song never changes, and stays in its key', () => {
  const song = compose('klondike', 'C');
  expect(song.bars.slice(3, 6).map(({ mel, bass, chord }) => [mel.join(' '), bass, chord.join(' ')])).toEqual([
    ['72   74 72   ', 56, '68 72 75 79'],
    ['67  68  67   ', 51, '63 67 70 74'],
    ['74   77 74   ', 58, '70 74 77 80'],
  ]);
  for (const id of ['apple10', 'shooter', 'sudoku']) {
    const { bars } = compose(id, themeOf(id) ?? 'F');
    const pitches = new Set(bars.flatMap(({ mel, chord }) => [...mel, ...chord]).map((n) => (n ?? bars[0].bass) % 12));
    expect(pitches.size).toBeLessThanOrEqual(7);
    expect(bars[7].mel.slice(4).map((n) => n && (n - bars[7].bass) % 12)).toEqual([0, null, null, null]);
  }
});

test('games that live by their own beat have no music, and end that of the game before', () => {
  expect(['rhythm', 'simon', 'reaction', 'constructor', ''].map(themeOf)).toEqual([null, null, null, null, null]);
  start('snake');
  pass(1);
  start('rhythm');
  const before = notes.length;
  pass(1);
  expect([fades, notes.length]).toEqual([[0.9, 0.0001], before]);
});

test('the song waits through a pause and a hidden page, and nothing is made up for afterwards', () => {
  start('snake');
  pass(4);
  const steady = notes.length;
  expect(Math.min(...notes.map((at, i) => at - (notes[i - 1] ?? 0)))).toBeGreaterThanOrEqual(0);
  state = 'paused';
  pass(10);
  expect([fades, notes.length]).toEqual([[0.9, 0.0001], steady]);
  state = 'play';
  held = true;
  pass(10);
  expect(notes.length).toBe(steady);
  held = false;
  pass(0.06);
  expect(notes.slice(steady).every((at) => at > clock.currentTime && at < clock.currentTime + 0.25)).toBe(true);
  Settings.set('music', false);
  pass(0.06);
  Settings.set('music', true);
  expect(fades).toEqual([0.9, 0.0001, 0.9, 0.0001]);
});
