import type { Outcome } from '../../base/terms.ts';
import { CLUB, HEART, type PlayingCard, SPADE } from '../../kits/cards/deck.ts';
import {
  type Cards,
  type Deal,
  firstFilled,
  ME,
  playable,
  QUEEN,
  SEATS,
  type SuitRoles,
  seatAfter,
  sortHand,
} from '../../kits/cards/trick/rules.ts';

export const ROLES: SuitRoles = { guarded: HEART };
/** The game ends after the hand in which a total reaches this. */
export const LIMIT = 100;
const ALL_POINTS = 26;

export const isQueenOfSpades = ({ s, r }: PlayingCard): boolean => s === SPADE && r === QUEEN;
const isTwoOfClubs = ({ s, r }: PlayingCard): boolean => s === CLUB && r === 2;

const penaltyOf = (card: PlayingCard): number => (card.s === HEART ? 1 : isQueenOfSpades(card) ? 13 : 0);
/** The penalty points in the trick on the table. */
export const trickPoints = ({ trick }: Deal): number => trick.reduce((sum, { card }) => sum + penaltyOf(card), 0);

// ── passing ──────────────────────────────────────────────────────────────────────────────────────────────────────────

export const PASS_SIZE = 3;

export interface PassDirection {
  readonly name: string;
  /** Seats clockwise from the giver to the receiver. */
  readonly steps: number;
}
const DIRECTIONS: readonly (PassDirection | null)[] = [
  { name: '왼쪽', steps: 1 },
  { name: '오른쪽', steps: 3 },
  { name: '맞은편', steps: 2 },
  null,
];

/** Null for every fourth hand, which has no pass. */
export const passDirection = (handNo: number): PassDirection | null => DIRECTIONS[handNo % DIRECTIONS.length];

/** The seat that receives the cards of seat `p`. */
export const target = (p: number, direction: PassDirection): number => seatAfter(p, direction.steps);
/** The seat whose cards seat `p` receives. */
export const giver = (p: number, direction: PassDirection): number => seatAfter(p, SEATS.length - direction.steps);

/** The hands after all seats have passed their `gifts` at once. */
export function passCards(hands: readonly Cards[], gifts: readonly Cards[], direction: PassDirection): PlayingCard[][] {
  return hands.map((hand, p) => {
    const kept = hand.filter((card) => !gifts[p].includes(card));
    return sortHand([...kept, ...gifts[giver(p, direction)]]);
  });
}

// ── playing ──────────────────────────────────────────────────────────────────────────────────────────────────────────

export const firstLeader = ({ hands }: Deal): number => hands.findIndex((hand) => hand.some(isTwoOfClubs));

export const isFirstTrick = ({ played }: Deal): boolean => played.length < SEATS.length;

/** The 2 of clubs leads the first trick, and nobody who has a choice plays a penalty card on it. */
export function legal(deal: Deal, p: number): Cards {
  const cards = playable(deal, p, ROLES);
  if (!isFirstTrick(deal)) return cards;
  if (!deal.trick.length) return cards.filter(isTwoOfClubs);
  const harmless = cards.filter((card) => penaltyOf(card) === 0);
  return firstFilled(harmless, cards);
}

// ── scoring ──────────────────────────────────────────────────────────────────────────────────────────────────────────

/** The seat that took every penalty point of the hand, or -1. */
export const moonShooter = (pts: readonly number[]): number => pts.indexOf(ALL_POINTS);

/** What a hand adds to each total: the points taken, or after a moon shot all of them for every other seat. */
export const handScores = (pts: readonly number[]): number[] =>
  pts.map((taken) => (moonShooter(pts) < 0 ? taken : ALL_POINTS - taken));

export const decided = (totals: readonly number[]): boolean => Math.max(...totals) >= LIMIT;

/** The player's place, from 1 for the lowest total. Equal totals share a place, and a shared first is a draw. */
export function standing(totals: readonly number[]): { place: number; outcome: Outcome } {
  const place = 1 + totals.filter((total) => total < totals[ME]).length;
  const shared = totals.filter((total) => total === totals[ME]).length > 1;
  return { place, outcome: place > 1 ? 'loss' : shared ? 'draw' : 'win' };
}
