// Playing cards, the deck and the shuffle.

export type Suit = 0 | 1 | 2 | 3;
export const SPADE = 0;
export const HEART = 1;
export const DIAMOND = 2;
export const CLUB = 3;
const SUITS: readonly Suit[] = [SPADE, HEART, DIAMOND, CLUB];

/** The corner label of each rank, from 1 (ace) to 13 (king). */
export const RANK = ['', 'A', '2', '3', '4', '5', '6', '7', '8', '9', '10', 'J', 'Q', 'K'] as const;

export interface PlayingCard {
  readonly id: number;
  readonly s: Suit;
  readonly r: number;
  /** Face up. */
  up: boolean;
  /** The top-left corner: (x, y) is where the card is drawn now, (tx, ty) the target that it glides to. */
  x: number;
  y: number;
  tx: number;
  ty: number;
  /** Seconds until the card starts to move. */
  delay: number;
  /** False until the first layout, in which the card jumps to its target instead of gliding. */
  placed: boolean;
  /** Progress of the flip animation: 0 shows the back, 1 the face. */
  turned: number;
  /** Height above the table, for the shadow: 0 when lying, 1 when dragged. */
  lift: number;
}

let lastId = 0;
export const card = (s: Suit, r: number, up = false): PlayingCard => ({
  id: ++lastId,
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
