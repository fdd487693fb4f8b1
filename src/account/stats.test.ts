/*
 * Runs `Stats` and the tally logic beneath it against a fake device storage. The loaded player and
 * his data are module state, so every test starts by loading the guest again. A record put
 * straight into storage shows up in `Stats.game` only after a load, while `migrate` and `hasData`
 * read storage themselves.
 */
import { beforeEach, expect, test } from 'vitest';
import { fakeStorage } from '../testing/storage.ts';
import { Stats, winRate } from './stats.ts';

let device: ReturnType<typeof fakeStorage>;
beforeEach(() => {
  device = fakeStorage();
  // This rule serves merges only; `record` goes by the `lowerBetter` of the round.
  Stats.setLowerBetter((game) => game === 'maze');
  Stats.load('guest');
});

const keep = (uid: string, games: object, rest = {}) =>
  device.kept.set(`qm.stats.${uid}`, JSON.stringify({ games, recent: Object.keys(games), ...rest }));
const scored = (score: number | null, more = {}) => ({ outcome: null, score, duration: 10, ...more });

test('a best is new only when it beats an earlier one', () => {
  // The first 12 has no earlier best to beat and the second only equals it. NaN and null leave the
  // best alone but still count as plays, hence 6 plays and 60 seconds.
  const rounds = [12, 12, 9.5, Number.NaN, null, 10].map((score) =>
    Stats.record('maze', scored(score, { lowerBetter: true })),
  );
  expect(rounds.map((round) => round.isBest)).toEqual([false, false, true, false, false, false]);
  expect(Stats.game('maze')).toMatchObject({ best: 9.5, plays: 6, time: 60, w: 0 });
});

test('what was recorded before a game had levels belongs to one of them', () => {
  keep('guest', { chess: { w: 3, l: 1 }, snake: { best: 40 } });
  Stats.load('guest');
  expect(Stats.lvStats('chess', 'normal')).toEqual({ w: 3, d: 0, l: 1 });
  // The old 3 wins and 1 loss are copied under `normal` before the hard win is added.
  Stats.record('chess', { outcome: 'win', score: null, level: 'hard' });
  expect(Stats.game('chess')).toMatchObject({
    w: 4,
    l: 1,
    lv: { normal: { w: 3, d: 0, l: 1 }, hard: { w: 1, d: 0, l: 0 } },
  });

  expect([Stats.lvBest('snake', 'easy'), Stats.lvBest('snake', 'hard')]).toEqual([40, null]);
  // The old 40 counts as an easy best, so hard has nothing to beat, while `prevBest` still reports
  // the overall 40.
  expect(Stats.record('snake', scored(10, { level: 'hard' }))).toMatchObject({ isBest: false, best: 10, prevBest: 40 });
  expect(Stats.record('snake', scored(41, { level: 'easy' }))).toMatchObject({ isBest: true, best: 41 });
  expect(Stats.game('snake')).toMatchObject({ best: 40, lvb: { easy: 41, hard: 10 } });
});

test('the last eight games, newest first', () => {
  // The ninth id pushes out `a`; the repeated `c` then moves to the front instead of appearing
  // twice.
  for (const id of ['a', 'b', 'c', 'd', 'e', 'f', 'g', 'h', 'i', 'c']) Stats.record(id, scored(1));
  expect(Stats.recent()).toEqual(['c', 'i', 'h', 'g', 'f', 'e', 'd', 'b']);
});

test('a move merges what both have played, once', () => {
  keep('guest', {
    chess: { w: 1, d: 1, plays: 2, lv: { hard: { w: 1, d: 1 } } },
    maze: { best: 8, plays: 1, last: 5, lvb: { easy: 8, hard: 30 } },
    snake: { best: 3, plays: 1 },
  });
  keep('uabcdef', { chess: { w: 2, plays: 2 }, maze: { best: 9, plays: 1, last: 7, lvb: { easy: 6 } } });
  Stats.load('uabcdef');
  expect(Stats.migrate('guest', 'uabcdef', 'm1')).toBe('done');
  // The member's 2 wins have no level and go under `normal`, beside the guest's hard results.
  expect(Stats.game('chess')).toMatchObject({ w: 3, d: 1, plays: 4, lv: { normal: { w: 2 }, hard: { w: 1, d: 1 } } });
  expect(Stats.game('maze')).toMatchObject({ best: 8, plays: 2, last: 7, lvb: { easy: 6, hard: 30 } });
  expect(Stats.recent()).toEqual(['chess', 'maze', 'snake']);

  keep('guest', { snake: { plays: 5 } }); // the first try was interrupted before the source was removed
  // The id `m1` is already noted in the target, so the source is only removed and snake stays at 1
  // play.
  expect(Stats.migrate('guest', 'uabcdef', 'm1')).toBe('done');
  expect([Stats.game('snake').plays, Stats.hasData('guest')]).toEqual([1, false]);
  expect(Stats.migrate('guest', 'uabcdef', 'm2')).toBe('none');
});

test('a move without space leaves the source where it is', () => {
  keep('guest', { snake: { plays: 5 } });
  device.full = /stats/;
  // The failed write makes `migrate` return before it removes the source.
  expect([Stats.migrate('guest', 'uabcdef', 'm1'), Stats.hasData('guest')]).toEqual(['fail', true]);
});

test.each([
  '"text"',
  '[1]',
  '{"games":[null,7]}',
  '{"levels":{"chess":{"toString":1}}}',
  '{"games":{"chess":null},"recent":5,"levels":"x","moved":{}}',
  '{',
])('a damaged record still plays: %s', (text) => {
  device.kept.set('qm.stats.guest', text);
  Stats.load('guest');
  // No valid level can be read, so the default passed in is returned.
  expect(Stats.level('chess', 'easy')).toBe('easy');
  Stats.record('chess', { outcome: 'loss', score: null, duration: 3, level: 'easy' });
  expect(Stats.game('chess')).toMatchObject({ w: 0, l: 1, plays: 1, time: 3 });
  expect(Stats.totals(['chess'])).toMatchObject({ w: 0, d: 0, l: 1 });
});

test('draws count half', () => {
  // One win and half a draw out of four games give 1.5 / 4; without games there is no rate.
  expect([winRate({ w: 1, d: 1, l: 2 }), winRate({ w: 0, d: 0, l: 0 })]).toEqual([0.375, null]);
});
