/*
 * Checks the whack rules at two levels. The first two tests step a bare field through advance and
 * strike; the last two play a round on a fake stage, where begin lays out the holes and tap
 * presses them. Math.random is replaced by a seeded generator before a test and restored after it,
 * so the random picks repeat from run to run.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { rng } from '../../base/seed.ts';
import { patch } from '../../base/util.ts';
import { lvPick } from '../../engine/levels.ts';
import { fakeStage } from '../../testing/stage.ts';
import whack from './game.ts';
import { center } from './picture.ts';
import { advance, type Figure, type Hole, LV, newField, strike } from './rules.ts';

beforeEach(() => {
  vi.spyOn(Math, 'random').mockImplementation(rng(1));
});
afterEach(() => {
  vi.restoreAllMocks();
});

test.each([
  ['easy', 0.4, 2],
  ['normal', 0.5, 3],
  ['hard', 0.4, 3],
  ['hard', 0.9, 4],
] as const)(
  '%s at progress %f: %i holes are busy at most, struck and sinking ones included',
  (level, progress, most) => {
    const field = newField(lvPick(LV, level));
    const busy = Array.from({ length: 600 }, () => {
      // Forcing the timer to zero on 600 frames, ten seconds of play, makes a new figure due on
      // each of them, so the highest count shows the cap.
      field.spawn = 0;
      advance(field, 1 / 60, progress, 10);
      strike(field, 4);
      return field.holes.filter((hole) => hole.state !== 'idle').length;
    });
    expect(Math.max(...busy)).toBe(most);
  },
);

test.each([
  [4, ['gold', 'mole']],
  [4.1, ['bomb', 'gold', 'mole']],
])('after %f seconds of play the figures are %j', (played, figures) => {
  const field = newField(lvPick(LV, 'hard'));
  const seen = new Set<Figure>();
  for (let frame = 0; frame < 1200; frame++) {
    // The played time stays fixed while 1200 steps of 0.05 s simulate a minute, long enough for
    // the rarer figures to turn up.
    advance(field, 0.05, 0, played);
    for (const hole of field.holes) seen.add(hole.figure);
  }
  expect([...seen].sort()).toEqual(figures);
});

const phone = fakeStage();
/** A round in which only these figures appear, in the first holes. */
function begin(...holes: Partial<Hole>[]): void {
  phone.start(whack);
  // An infinite timer keeps new figures from joining the prepared ones.
  whack._s.field.spawn = Number.POSITIVE_INFINITY;
  for (const [i, hole] of holes.entries()) patch(whack._s.field.holes[i], { state: 'up', height: 1, stay: 1, ...hole });
}
const tap = (hole: number) => phone.tap(...center(hole));

test('a mole counts once and only within reach; a mole that gets away is a miss, a bomb is not', () => {
  begin({}, { figure: 'gold' }, { height: 0.25 }, { height: 0.2 }, { state: 'down' }, { figure: 'bomb' });
  for (const hole of [0, 0, 1, 2, 3, 4, 8]) tap(hole);
  phone.tap(2, 2);
  phone.wait(31);
  // Three caught and one missed give 3 / 4 = 75%, so repeated and empty taps leave the accuracy
  // alone.
  expect(phone.result).toMatchObject({
    score: 50,
    stats: [
      ['잡은 수', '3마리'],
      ['놓친 수', '1마리'],
      ['정확도', '75%'],
    ],
  });
});

test('a bomb costs three seconds, down to the end of the round, where a standing mole is no miss', () => {
  begin({ figure: 'bomb' }, { figure: 'bomb', stay: 99 }, { stay: 99 });
  tap(0);
  phone.frame();
  expect(phone.hud.right).toBe('27초');
  phone.wait(25);
  // About two seconds are left here, so the three-second cost has to stop at zero.
  tap(1);
  phone.wait(0.8);
  expect(phone.hud.right).toBe('0초');
  expect(phone.result?.stats.map(([, value]) => value)).toEqual(['0마리', '0마리', '—']);
});
