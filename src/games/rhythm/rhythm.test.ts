/*
 * Checks the averages of random charts, the judging of single taps, and rounds played on a fake
 * stage. The rounds share one `phone`: `begin` swaps the random chart for given notes, `waitUntil`
 * steps to a song time, and a tap or key follows.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { rng } from '../../base/seed.ts';
import { E } from '../../engine/e.ts';
import { lvPick } from '../../engine/levels.ts';
import { fakeStage } from '../../testing/stage.ts';
import rhythm from './game.ts';
import { chart, judge, LV, type Note } from './rules.ts';

afterEach(() => {
  vi.restoreAllMocks();
});

const note = (t: number, lane = 0): Note => ({ t, lane, state: 'open' });

test.each([
  ['easy', 80, 0, 30.25],
  ['normal', 130, 8, 15.25],
  ['hard', 167, 17, 9.25],
] as const)(
  '%s charts average %i notes and %i chords; off-beat notes begin at %f s',
  (level, count, chords, offBeat) => {
    // A seeded generator gives the same 100 charts on each run, so the tolerances below cannot
    // fail by chance.
    vi.spyOn(Math, 'random').mockImplementation(rng(1));
    const SONGS = 100;
    const notes = Array.from({ length: SONGS }, () => chart(lvPick(LV, level))).flat();
    // `chart` pushes the second note of a chord right after the first with the same `t`, so
    // comparing neighbours counts each chord once.
    const seconds = notes.filter(({ t }, i) => t === notes[i - 1]?.t);
    const times = notes.map(({ t }) => t);
    expect(Math.abs(notes.length / SONGS - count)).toBeLessThan(2.5);
    expect(Math.abs(seconds.length / SONGS - chords)).toBeLessThan(1);
    expect([Math.min(...times), Math.max(...times)]).toEqual([2, 59]);
    // Whole beats leave no remainder. On easy, progress must exceed 0.5, so `t` must exceed 30 and
    // the first slot is 30.25.
    expect(Math.min(...times.filter((t) => t % 0.5))).toBe(offBeat);
    expect(notes.some(({ t, lane }, i) => t === notes[i - 1]?.t && lane === notes[i - 1].lane)).toBe(false);
  },
);

test.each([
  [2.96, 3, 'PERFECT'],
  [3.06, 3, 'GREAT'],
  [2.86, 3, 'GOOD'],
  [3.125, 3, 'GOOD'], // halfway between two notes
  [3.14, 3.25, 'GOOD'],
  [2.84, undefined, undefined],
  [3.5, undefined, undefined], // another lane's note
])('a tap at %f s takes the note of %s s as %s', (now, t, name) => {
  const judged = judge([note(3), note(3.25), note(3.5, 1)], 0, now);
  expect([judged?.note.t, judged?.judgement.name]).toEqual([t, name]);
});

const phone = fakeStage();
function begin(notes: Note[]): void {
  phone.start(rhythm);
  // The list is `readonly` in the round, so its contents are replaced in place.
  rhythm._s.notes.splice(0, Number.POSITIVE_INFINITY, ...notes);
}
const waitUntil = (t: number) => phone.wait(t - E.t);
const stats = () => phone.result?.stats.map(([, value]) => value);

test('two fingers play a chord; a stray tap costs nothing, a miss costs health and the combo', () => {
  begin([note(2, 0), note(2, 3), note(3, 1), note(4, 2)]);
  waitUntil(2);
  phone.press(10, 300, 1);
  phone.press(380, 700, 2);
  phone.key('d');
  phone.key('j');
  expect([E.score, rhythm._s.combo]).toEqual([102 + 104, 2]);
  // The note at 3 is now 0.16 s late, just past the reach of 0.15.
  waitUntil(3.16);
  phone.key('f');
  expect(rhythm._s).toMatchObject({ combo: 0, health: 90 });
  expect(phone.texts).toContain('MISS');
  waitUntil(4.08);
  phone.key('j');
  expect([E.score, rhythm._s.health]).toEqual([206 + 72, 91]);
});

test('ten misses end the round, without a title', () => {
  // Four notes fall due together, so the misses go from 8 straight to 12, past the ten that
  // suffice.
  begin([2, 2.25, 2.5].flatMap((t) => [0, 1, 2, 3].map((lane) => note(t, lane))));
  phone.wait(4);
  expect([phone.hud.bar, phone.result?.title, stats()]).toEqual([0, undefined, ['0', '0', '12']]);
});

test('a full run: the drums keep time, the bonus stops at 50, and the round ends after the song', () => {
  const drums = [vi.spyOn(E.sfx, 'kick'), vi.spyOn(E.sfx, 'hat')];
  const times = Array.from({ length: 52 }, (_, i) => 2 + i);
  begin(times.map((t) => note(t)));
  expect(phone.hud.right).toBe('1:00');
  for (const t of times) {
    waitUntil(t);
    phone.key('d');
  }
  waitUntil(60.4);
  expect([E.state, phone.hud.right]).toEqual(['play', '0:00']);
  phone.wait(1);
  expect(drums.map((drum) => drum.mock.calls.length)).toEqual([116, 116]);
  // Combos 1 to 50 add 2 + 4 + … + 100 = 50 * 51, and the last two hits add 100 each.
  expect(phone.result).toMatchObject({ title: '완주!', score: 52 * 100 + 50 * 51 + 2 * 100 });
  expect(stats()).toEqual(['52', '52', '0']);
});
