/*
 * Checks the order of the shuffle's draws, then drives a card table as a game would: piles are
 * added, `layout` sets the cards' targets, and time, presses, drags and undo act on the result.
 * The table and its two piles are rebuilt before each test, so a test may change them freely.
 */
import { beforeEach, expect, test } from 'vitest';
import { shuffle } from '../../base/util.ts';
import { fakeStage } from '../../testing/stage.ts';
import { type CardPile, CLUB, card, HEART, type PlayingCard, SPADE, Table } from './index.ts';

fakeStage();
let table: Table<{ moves: number }>;
let left: CardPile;
let right: CardPile;
beforeEach(() => {
  table = new Table();
  left = table.add('t0', 'tab', { fan: 'down', cards: cards(5, 4, 3) });
  right = table.add('t1', 'tab', { fan: 'down', x: 50 });
  table.layout();
});
const cards = (...ranks: number[]): PlayingCard[] => ranks.map((r) => card(SPADE, r, true));
const heights = (pile: CardPile) => pile.cards.map(({ ty }) => Math.round(ty));

test('the shuffle draws from the last card to the second', () => {
  // With four cards, 0 swaps the last with the first, 0.5 leaves the third swapped with the
  // second, and 0.99 keeps the second in place.
  const draws = [0, 0.5, 0.99];
  expect(shuffle([1, 2, 3, 4], () => draws.shift() ?? 0)).toEqual([4, 3, 2, 1]);
  expect(draws).toEqual([]);
});

test('a column keeps to its height, down to gaps of 8 and 2', () => {
  const hidden = [card(HEART, 1), card(HEART, 2)];
  left.cards = [...hidden, ...cards(5, 4, 3)];
  const spread = (maxH: number) => {
    left.maxH = maxH;
    table.layout();
    return heights(left);
  };
  // A `maxH` of 0 sets no limit. Under a limit the face-up gaps shrink first, to 8, then the
  // face-down ones, to 2; at 60 both are at their minimum.
  expect(spread(0)).toEqual([0, 7, 15, 31, 48]);
  expect(spread(91)).toEqual([0, 7, 15, 25, 35]);
  expect(spread(78)).toEqual([0, 3, 6, 14, 22]);
  expect(spread(60)).toEqual([0, 2, 4, 12, 20]);
});

// Steps count from `fanFrom`: with 2, the card at index 4 stands two steps out. Without it, the
// last three cards spread.
test.each([
  ['the last draw of three', 5, 2, [0, 0, 0, 1, 2]],
  ['one of them played', 4, 2, [0, 0, 0, 1]],
  ['no draw known', 5, undefined, [0, 0, 0, 1, 2]],
  ['a single card drawn', 5, 4, [0, 0, 0, 0, 0]],
])('the waste spreads %s', (_, count, fanFrom, steps) => {
  const waste = table.add('waste', 'waste', { fan: 'waste3', fanFrom, cards: cards(...Array(count).fill(1)) });
  table.layout();
  expect(waste.cards.map(({ tx }) => Math.round(tx / (0.32 * table.cw)))).toEqual(steps);
});

test.each([
  ['the strip of a covered card', 10, 20, { pile: 't0', idx: 1 }],
  ['the top card', 10, 60, { pile: 't0', idx: 2 }],
  ['below the column', 10, 100, undefined],
  ['an empty place', 60, 30, { pile: 't1', idx: -1 }],
])('a press on %s', (_, x, y, found) => {
  const hit = table.hit(x, y);
  expect(hit && { pile: hit.pile.id, idx: hit.idx }).toEqual(found ?? null);
});

test('cards glide alike at every frame rate, and only once their wait is over', () => {
  const [slow, quick, waiting] = left.cards;
  for (const each of left.cards) each.x = 100;
  waiting.delay = 0.45;
  table.update(0.2);
  const far = slow.x;
  quick.x = 100;
  // Twenty short steps must cover the same way as the single one of 0.2. The 0.4 seconds so far
  // stay below the wait of 0.45.
  for (let i = 0; i < 20; i++) table.update(0.01);
  expect(quick.x).toBeCloseTo(far, 5);
  expect(waiting.x).toBe(100);
  for (let i = 0; i < 3; i++) table.update(1);
  expect(left.cards.map(({ x }) => x)).toEqual([0, 0, 0]);
});

test('a press that hardly moves is a tap; a drag takes the whole run', () => {
  table.startDrag(left, 1, 10, 20);
  table.moveDrag(15, 25);
  expect([left.cards[1].x, table.endDrag()?.moved]).toEqual([0, false]);
  table.startDrag(left, 1, 10, 20);
  table.moveDrag(60, 30);
  expect(left.cards.map(({ x }) => x)).toEqual([0, 50, 50]);
  expect(table.dropAt(70, 50, left)).toBe(right);
  expect(table.endDrag()).toMatchObject({ moved: true, idx: 1 });
});

test('nothing is dropped from a pile that changed under the finger', () => {
  table.startDrag(left, 2, 10, 40);
  left.cards.push(card(CLUB, 9, true));
  expect(table.endDrag()).toBeNull();
  table.startDrag(left, 3, 10, 60);
  // Undo brings back the same four cards, yet the drag is still void.
  table.save({ moves: 0 });
  table.undo();
  expect(table.endDrag()).toBeNull();
});

test('undo brings cards, their sides and the counters back, 300 steps far', () => {
  const before = [...left.cards];
  const extra = { moves: 7 };
  for (let i = 0; i < 301; i++) table.save(extra);
  // Changed after saving, so getting 7 back shows that `save` keeps its own copy.
  extra.moves = 8;
  table.move(left, 1, right);
  left.cards[0].up = false;
  expect(table.undo()).toEqual({ moves: 7 });
  // `before` shares the card objects, so the flipped side needs its own check.
  expect([left.cards, right.cards, left.cards[0].up]).toEqual([before, [], true]);
  for (let i = 0; i < 299; i++) expect(table.undo()).toBeDefined();
  expect(table.undo()).toBeUndefined();
});
