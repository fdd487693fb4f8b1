/*
 * Plays the card game on a fake stage: wins on each level, a mismatch with its lock, and a loss on
 * time. Cards are looked up by value, so the shuffled deal does not matter.
 */
import { expect, test } from 'vitest';
import { fakeStage } from '../../testing/stage.ts';
import game from './game.ts';
import { places } from './picture.ts';

const phone = fakeStage();
/** Presses the first or the second card of a pair. */
function flip(value: number, which: 0 | 1): void {
  // A card and its box share an index.
  const { x, y, w, h } = places.filter((_, i) => game._s.cards[i].value === value)[which];
  phone.tap(x + w / 2, y + h / 2);
}
const openCards = () => game._s.cards.filter(({ open }) => open).length;

test.each([
  ['easy', 6, 58],
  ['normal', 8, 57],
  ['hard', 12, 85],
] as const)('%s has %i pairs, and the time counts from the first card to the last', (level, pairs, left) => {
  phone.start(game, { level });
  // These seconds pass before the first card and must not count.
  phone.wait(5);
  for (let value = 0; value < pairs; value++) {
    flip(value, 0);
    phone.wait(0.49);
    flip(value, 1);
  }
  phone.wait(1);
  // A precision of -1 allows a difference below 5 milliseconds. Six pairs take 6 × 0.49 = 2.94
  // seconds.
  expect(phone.result?.score).toBeCloseTo(490 * pairs, -1);
  expect(phone.result?.stats).toEqual([
    ['시도', `${pairs}번`],
    ['정확도', '100%'],
    ['남은 시간', `${left}초`],
  ]);
});

test('two different cards lock the table, then turn back; an open card or a gap is no try', () => {
  phone.start(game);
  flip(0, 0);
  flip(0, 0);
  phone.tap(places[0].x + places[0].w + 5, places[0].y + 20);
  expect([openCards(), game._s.tries]).toEqual([1, 0]);
  flip(1, 0);
  // Still within the 0.75 seconds of the lock, so the next flip is ignored; the later 0.1 ends it.
  phone.wait(0.7);
  flip(2, 0);
  expect([openCards(), game._s.tries]).toEqual([2, 1]);
  phone.wait(0.1);
  expect(openCards()).toBe(0);
});

test('running out of time makes no record', () => {
  phone.start(game, { level: 'easy' });
  flip(0, 0);
  flip(0, 1);
  flip(1, 0);
  flip(2, 0);
  phone.wait(61);
  expect(phone.hud).toMatchObject({ center: '0', right: '1 / 6쌍' });
  expect(phone.result).toMatchObject({
    title: '시간 초과',
    score: null,
    stats: [
      ['찾은 짝', '1 / 6'],
      ['시도', '2번'],
      ['정확도', '50%'],
    ],
  });
});
