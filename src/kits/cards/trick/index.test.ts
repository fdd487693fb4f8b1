/*
 * Tests the pure steps of a trick game on small, fixed inputs: dealing, sorting, finding a trick's
 * winner, and mapping a tap to a card.
 */
import { expect, test } from 'vitest';
import { cards, text, texts } from '../../../testing/cards.ts';
import { fakeStage } from '../../../testing/stage.ts';
import { SPADE } from '../deck.ts';
import { deal4, handAt, handRects, layoutSeats, sortHand, winnerOf } from './index.ts';

fakeStage();

test('a deal gives each card to one of four seats, and a hand is sorted with the ace high', () => {
  const hands = deal4();
  expect([hands.map((hand) => hand.length), new Set(hands.flat().map(text)).size]).toEqual([[13, 13, 13, 13], 52]);
  expect(texts(sortHand(cards('D2 C1 H5 S1 C2 S13')))).toBe('S13 S1 H5 C2 C1 D2');
});

// Seat 0 leads. The highest trump wins, otherwise the highest card of the suit led: in the third
// row the king of diamonds loses to the five of hearts.
test.each([
  ['H5 H13 S2 H1', SPADE, 2],
  ['H5 H13 S2 H1', undefined, 3],
  ['H5 C1 H4 D13', SPADE, 0],
  ['H5 S9 S2 S10', SPADE, 3],
  ['S3 H1 S2 C1', SPADE, 0],
] as const)('the trick %s with trump %s goes to seat %d', (list, trump, winner) => {
  const trick = cards(list).map((card, p) => ({ p, card }));
  expect(winnerOf(trick, trump)).toBe(winner);
});

test('a tap hits the upper of two cards, and a lifted card also in the gap below it', () => {
  const [seats, [hand]] = [layoutSeats(), deal4()];
  const rects = handRects(seats, hand, [hand[4]]);
  const { x, y } = rects[4];
  // Lifting raises the rectangle's top by a quarter card and adds as much height, so its bottom
  // edge stays at `handY + ch`.
  const hits = [y + 1, seats.handY + seats.ch - 1].map((tapY) => handAt(rects, x, tapY));
  expect(hits).toEqual([hand[4], hand[4]]);
  expect(handAt(rects, rects[5].x + 1, y + 1)).toBeUndefined();
});
