// The AI of spades. It sees only its own hand, the bids and the cards played.

import type { Level } from '../../base/terms.ts';
import { clamp, pick, rand } from '../../base/util.ts';
import { CLUB, DIAMOND, HEART, type PlayingCard, SPADE } from '../../kits/cards/deck.ts';
import {
  ACE,
  beats,
  bestEntry,
  type Cards,
  firstFilled,
  hi,
  highest,
  JACK,
  KING,
  lowest,
  ofSuit,
  QUEEN,
  SEATS,
} from '../../kits/cards/trick/rules.ts';
import { contractOf, legal, MAX_BID, NIL, partnerOf, type SpadesDeal, teamOf } from './rules.ts';

interface Skill {
  /** The chance of playing a random legal card. */
  readonly random: number;
  /** The most by which a bid misses the estimate, in tricks. */
  readonly bidErr: number;
  readonly bidsNil: boolean;
}
export const AI_LV: Readonly<Record<Level, Skill>> = {
  easy: { random: 0.35, bidErr: 1.2, bidsNil: false },
  normal: { random: 0.05, bidErr: 0.4, bidsNil: true },
  hard: { random: 0, bidErr: 0, bidsNil: true },
};

// ── bidding ──────────────────────────────────────────────────────────────────────────────────────────────────────────

const SIDE_SUITS = [HEART, DIAMOND, CLUB] as const;

/** The tricks that a sorted hand can expect to take. */
export function estimate(hand: Cards): number {
  const spades = ofSuit(hand, SPADE).toReversed();
  const values = [...SIDE_SUITS.map((s) => sideSuitValue(ofSuit(hand, s), spades.length)), ...spades.map(trumpValue)];
  return values.reduce((sum, value) => sum + value, 0);
}

/** Counts the high cards that have enough low ones to wait behind, and the chance to trump a short suit. */
function sideSuitValue(cards: Cards, trumps: number): number {
  const [ace, king, queen] = [ACE, KING, QUEEN].map((rank) => cards.some(({ r }) => hi(r) === rank));
  let value = ace ? 1 : 0;
  if (king && cards.length >= 2) value += ace ? 0.9 : 0.6;
  if (queen && cards.length >= 3 && (ace || king)) value += 0.4;
  if (cards.length <= 1) value += 0.35 * Math.min(2, trumps);
  return value;
}

/** `above` is the number of higher spades in the same hand. */
function trumpValue({ r }: PlayingCard, above: number): number {
  if (hi(r) >= ACE - 1.3 * above) return 1;
  if (above >= 3) return 0.7;
  return hi(r) >= JACK ? 0.4 : 0;
}

export function aiBid(hand: Cards, { bidErr, bidsNil }: Skill): number {
  const expected = estimate(hand);
  const spades = ofSuit(hand, SPADE);
  const weakTrumps = spades.length <= 3 && spades.every(({ r }) => hi(r) < JACK);
  if (bidsNil && expected < 1 && weakTrumps) return NIL;
  return clamp(Math.round(expected + rand(-bidErr, bidErr)), 1, MAX_BID);
}

// ── playing ──────────────────────────────────────────────────────────────────────────────────────────────────────────

const withoutSpades = (cards: Cards): Cards => cards.filter(({ s }) => s !== SPADE);

/** Whether every higher card of the suit has been played or is in the hand of seat `p`. */
function isBoss({ played, hands }: SpadesDeal, card: PlayingCard, p: number): boolean {
  const knownAbove = ofSuit([...played, ...hands[p]], card.s).filter(({ r }) => hi(r) > hi(card.r));
  return knownAbove.length === ACE - hi(card.r);
}

function needsTricks(deal: SpadesDeal, p: number): boolean {
  const { contract, made } = contractOf(deal, teamOf(p));
  return made < contract;
}

export function aiPlay(deal: SpadesDeal, p: number, skill: Skill): PlayingCard {
  const cards = legal(deal, p);
  if (cards.length === 1) return cards[0];
  if (Math.random() < skill.random) return pick(cards);
  return deal.trick.length ? follow(deal, p, cards) : lead(deal, p, cards);
}

function lead(deal: SpadesDeal, p: number, cards: Cards): PlayingCard {
  if (deal.bids[p] === NIL) return lowest(cards);
  const plain = withoutSpades(cards);
  const bosses = plain.filter((card) => isBoss(deal, card, p));
  return bosses.length && needsTricks(deal, p) ? highest(bosses) : lowest(firstFilled(plain, cards));
}

function follow(deal: SpadesDeal, p: number, cards: Cards): PlayingCard {
  const best = bestEntry(deal.trick, SPADE);
  const winners = cards.filter((card) => beats(card, best.card, SPADE));
  const losers = cards.filter((card) => !winners.includes(card));
  if (deal.bids[p] === NIL) return losers.length ? highest(losers) : lowest(cards);

  const playsLast = deal.trick.length === SEATS.length - 1;
  const partnerTakesIt = best.p === partnerOf(p) && (playsLast || isBoss(deal, best.card, p));
  const wanted = needsTricks(deal, p) && !partnerTakesIt ? winners : [];
  return lowest(firstFilled(wanted, withoutSpades(losers), losers, cards));
}
