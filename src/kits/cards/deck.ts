export type Suit = 0 | 1 | 2 | 3;
export const SPADE = 0;
export const HEART = 1;
export const DIAMOND = 2;
export const CLUB = 3;
const SUITS: readonly Suit[] = [SPADE, HEART, DIAMOND, CLUB];

/** What stands in a card's corner, by its rank from 1, the ace, to 13, the king. */
export const RANK = ['', 'A', '2', '3', '4', '5', '6', '7', '8', '9', '10', 'J', 'Q', 'K'] as const;

export interface PlayingCard {
  readonly id: number;
  readonly s: Suit;
  readonly r: number;
  /** Face up. */
  up: boolean;
  /** Its corner as it is seen now, and where it belongs. */
  x: number;
  y: number;
  tx: number;
  ty: number;
  /** Seconds until it sets off. */
  delay: number;
  /** False until it first lay somewhere. */
  placed: boolean;
  /** Follows `up` while the card turns over: 0 shows the back, 1 the face. */
  turned: number;
  /** Follows the hand that takes it up: 0 lies on the table, 1 is held. */
  lift: number;
}

let made = 0;
export const card = (s: Suit, r: number, up = false): PlayingCard => ({
  id: ++made,
  s,
  r,
  up,
  turned: up ? 1 : 0,
  lift: 0,
  x: 0,
  y: 0,
  tx: 0,
  ty: 0,
  delay: 0,
  placed: false,
});

/** 52 cards in order, face down. */
export const deck = (): PlayingCard[] => SUITS.flatMap((s) => RANK.slice(1).map((_, i) => card(s, i + 1)));

export const isRed = (s: Suit): boolean => s === HEART || s === DIAMOND;

export { fmtClock, shuffle } from '../../base/util.ts';
