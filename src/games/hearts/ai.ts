// The AI of hearts. It sees only its own hand and the cards played, and tries to take no points.

import type { Level } from '../../base/terms.ts';
import { pick } from '../../base/util.ts';
import { HEART, type PlayingCard, SPADE } from '../../kits/cards/deck.ts';
import {
  type Cards,
  type Deal,
  firstFilled,
  hi,
  highest,
  ledSuit,
  lowest,
  ofSuit,
  QUEEN,
  SEATS,
} from '../../kits/cards/trick/rules.ts';
import { isQueenOfSpades, legal, PASS_SIZE, trickPoints } from './rules.ts';

interface Skill {
  /** The chance of playing a random legal card. */
  readonly random: number;
  /** Leads low spades to force the queen out. */
  readonly fishes: boolean;
}
export const AI_LV: Readonly<Record<Level, Skill>> = {
  easy: { random: 0.45, fishes: false },
  normal: { random: 0.08, fishes: false },
  hard: { random: 0, fishes: true },
};

/** The king and the ace of spades, which can be made to take the queen. */
const isHighSpade = ({ s, r }: PlayingCard): boolean => s === SPADE && hi(r) > QUEEN;
const withoutQueen = (cards: Cards): Cards => cards.filter((card) => !isQueenOfSpades(card));

// ── passing ──────────────────────────────────────────────────────────────────────────────────────────────────────────

/** With this many spades, the low ones protect the queen. */
const SAFE_SPADE_COUNT = 5;

/** The most dangerous cards of a hand. */
export const aiPass = (hand: Cards): Cards =>
  hand.toSorted((a, b) => danger(b, hand) - danger(a, hand)).slice(0, PASS_SIZE);

function danger(card: PlayingCard, hand: Cards): number {
  const suitLength = ofSuit(hand, card.s).length;
  const unprotected = suitLength < SAFE_SPADE_COUNT;
  if (isQueenOfSpades(card)) return unprotected ? 100 : 20;
  if (isHighSpade(card)) return unprotected && hand.some(isQueenOfSpades) ? 90 : 45;
  if (card.s === HEART) return 4 * hi(card.r);
  return 2 * hi(card.r) + (suitLength <= 2 ? 25 : 0); // a short suit is worth getting rid of
}

// ── playing ──────────────────────────────────────────────────────────────────────────────────────────────────────────

export function aiPlay(deal: Deal, p: number, skill: Skill): PlayingCard {
  const cards = legal(deal, p);
  if (cards.length === 1) return cards[0];
  if (Math.random() < skill.random) return pick(cards);
  const queenIsGone = deal.played.some(isQueenOfSpades);
  const queenIsOut = !queenIsGone && !deal.hands[p].some(isQueenOfSpades);
  const led = ledSuit(deal);
  if (led === undefined) return lead(cards, queenIsOut, skill);
  return cards[0].s === led ? follow(deal, cards) : discard(cards, queenIsGone);
}

function lead(cards: Cards, queenIsOut: boolean, { fishes }: Skill): PlayingCard {
  const bait = fishes && queenIsOut && !cards.some(isHighSpade) ? ofSuit(cards, SPADE) : [];
  const safe = withoutQueen(cards).filter((card) => !(queenIsOut && isHighSpade(card)));
  return lowest(firstFilled(bait, safe, cards));
}

/** `cards` are at least two, all of the suit that was led. */
function follow(deal: Deal, cards: Cards): PlayingCard {
  const onTable = deal.trick.map(({ card }) => card);
  const top = highest(ofSuit(onTable, cards[0].s));
  const queen = cards.find(isQueenOfSpades);
  if (queen && isHighSpade(top)) return queen;

  const others = withoutQueen(cards);
  const below = others.filter((card) => hi(card.r) < hi(top.r));
  if (below.length) return highest(below);
  const winsForFree = onTable.length === SEATS.length - 1 && trickPoints(deal) === 0;
  return winsForFree ? highest(others) : lowest(others);
}

function discard(cards: Cards, queenIsGone: boolean): PlayingCard {
  const risky = queenIsGone ? [] : cards.filter(isHighSpade);
  return highest(firstFilled(cards.filter(isQueenOfSpades), ofSuit(cards, HEART), risky, cards));
}
