// Rules that several solitaires share. Piles of kind "tab" are the columns; those of kind "found" are the foundations,
// which are built up by suit from the ace.

import { isRed, type PlayingCard } from '../deck.ts';
import type { CardPile } from '../table.ts';

export type Cards = readonly PlayingCard[];
export type Piles = readonly CardPile[];

export const ofKind = (piles: Piles, kind: string): Piles => piles.filter((pile) => pile.kind === kind);

/** Whether `card` is one rank lower than `on` and of the other colour. */
export const alternates = (card: PlayingCard, on: PlayingCard): boolean =>
  isRed(card.s) !== isRed(on.s) && card.r === on.r - 1;

/** Whether the cards from `idx` to the top are face up, and each `follows` the one beneath it. */
export const isRun = ({ cards }: CardPile, idx: number, follows: typeof alternates): boolean =>
  Boolean(cards[idx]?.up) && cards.slice(idx + 1).every((card, i) => card.up && follows(card, cards[idx + i]));

export function fitsFoundation(cards: Cards, foundation: CardPile): boolean {
  const [card] = cards;
  const top = foundation.cards.at(-1);
  return cards.length === 1 && (top ? top.s === card.s && top.r === card.r - 1 : card.r === 1);
}

/** The first foundation that takes a card. */
export const foundationFor = (piles: Piles, card: PlayingCard): CardPile | undefined =>
  ofKind(piles, 'found').find((pile) => fitsFoundation([card], pile));

export const foundationsFull = (piles: Piles): boolean =>
  ofKind(piles, 'found').every(({ cards }) => cards.length === 13);

/** A move that a hint could propose. */
export interface Suggestion {
  readonly cards: Cards;
  readonly to: CardPile;
  readonly score: number;
}

/** The candidate with the highest score; the first one on a tie. */
export function bestOf<T extends { readonly score: number }>(candidates: readonly T[]): T | undefined {
  const highest = Math.max(...candidates.map(({ score }) => score));
  return candidates.find(({ score }) => score === highest);
}
