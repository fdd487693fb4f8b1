// The rules that trick-taking games share. Seats are numbered clockwise from the player's, which is 0.

import { shuffle } from '../../../base/util.ts';
import { CLUB, DIAMOND, deck, HEART, type PlayingCard, SPADE, type Suit } from '../deck.ts';

export type Cards = readonly PlayingCard[];

export const ME = 0;
export const SEATS = [0, 1, 2, 3] as const;
export const NAMES = ['나', '서쪽', '북쪽', '동쪽'] as const;
export const seatAfter = (p: number, steps = 1): number => (p + steps) % SEATS.length;

// ── cards ────────────────────────────────────────────────────────────────────────────────────────────────────────────

export const JACK = 11;
export const QUEEN = 12;
export const KING = 13;
export const ACE = 14;

/** A rank for comparing, with the ace high. */
export const hi = (r: number): number => (r === 1 ? ACE : r);

/** Black and red alternate. */
const HAND_ORDER: readonly Suit[] = [SPADE, HEART, CLUB, DIAMOND];

/** Sorts in place, by suit and then from the 2 up to the ace. */
export const sortHand = (hand: PlayingCard[]): PlayingCard[] =>
  hand.sort((a, b) => HAND_ORDER.indexOf(a.s) - HAND_ORDER.indexOf(b.s) || hi(a.r) - hi(b.r));

export const ofSuit = (cards: Cards, suit: Suit): Cards => cards.filter(({ s }) => s === suit);

/** The first of the lists that has cards; an empty list if none has. */
export const firstFilled = (...lists: readonly Cards[]): Cards => lists.find((cards) => cards.length) ?? [];

// Both take the first card among equal ranks, and throw on an empty list.
export const lowest = (cards: Cards): PlayingCard => cards.reduce((a, b) => (hi(b.r) < hi(a.r) ? b : a));
export const highest = (cards: Cards): PlayingCard => cards.reduce((a, b) => (hi(b.r) > hi(a.r) ? b : a));

const HAND_SIZE = 13;

/** Four sorted hands from a shuffled deck, face up. */
export function deal4(): PlayingCard[][] {
  const cards = shuffle(deck());
  for (const card of cards) card.up = true;
  return SEATS.map((p) => sortHand(cards.slice(HAND_SIZE * p, HAND_SIZE * (p + 1))));
}

// ── tricks ───────────────────────────────────────────────────────────────────────────────────────────────────────────

/** One card of a trick, and the seat that played it. */
interface TrickEntry {
  readonly p: number;
  readonly card: PlayingCard;
}

/** The cards of one hand in play. */
export interface Deal {
  /** By seat, each sorted. */
  hands: PlayingCard[][];
  /** The trick on the table, from the lead on. */
  trick: TrickEntry[];
  /** Every card played in this hand, those of `trick` included. */
  played: PlayingCard[];
  /** The seat to act. */
  turn: number;
  /** A card of the guarded suit has been played, so that suit may now be led. */
  broken: boolean;
}

/** The suits that are special in a game. */
export interface SuitRoles {
  /** May not be led before it is broken, except from a hand that holds nothing else. */
  readonly guarded: Suit;
  readonly trump?: Suit;
}

export const newDeal = (turn: number): Deal => ({ hands: deal4(), trick: [], played: [], turn, broken: false });

export const ledSuit = ({ trick }: Deal): Suit | undefined => trick.at(0)?.card.s;

/** The cards that seat `p` may play: it follows suit if it can, and does not lead the guarded suit too early. */
export function playable(deal: Deal, p: number, { guarded }: SuitRoles): Cards {
  const hand = deal.hands[p];
  const led = ledSuit(deal);
  const allowed = led === undefined ? hand.filter(({ s }) => deal.broken || s !== guarded) : ofSuit(hand, led);
  return firstFilled(allowed, hand);
}

/** Moves a card from the hand of the seat to act into the trick, and passes the turn. The caller checks the card. */
export function putCard(deal: Deal, card: PlayingCard, { guarded }: SuitRoles): void {
  const p = deal.turn;
  deal.hands[p] = deal.hands[p].filter((held) => held !== card);
  deal.trick.push({ p, card });
  deal.played.push(card);
  deal.broken ||= card.s === guarded;
  deal.turn = seatAfter(p);
}

export const beats = (card: PlayingCard, best: PlayingCard, trump?: Suit): boolean =>
  card.s === best.s ? hi(card.r) > hi(best.r) : card.s === trump;

/** The entry that wins a trick as it stands. The trick must have a card. */
export const bestEntry = (trick: readonly TrickEntry[], trump?: Suit): TrickEntry =>
  trick.reduce((best, entry) => (beats(entry.card, best.card, trump) ? entry : best));

export const winnerOf = (trick: readonly TrickEntry[], trump?: Suit): number => bestEntry(trick, trump).p;

/** Clears a full trick off the table and gives the lead to its winner. Returns that seat. */
export function takeTrick(deal: Deal, { trump }: SuitRoles): number {
  deal.turn = winnerOf(deal.trick, trump);
  deal.trick = [];
  return deal.turn;
}
