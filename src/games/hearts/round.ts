import { ME, newDeal, newHandView, SEATS, type TrickRound } from '../../kits/cards/trick/index.ts';

export interface Round extends TrickRound {
  /** The totals of the game, by seat. */
  score: readonly number[];
  /** The penalty points that each seat has taken in this hand. */
  pts: number[];
}

/** The fields that every hand starts afresh. */
export const freshHand = () => ({ ...newDeal(ME), ...newHandView('pass', 0), pts: SEATS.map(() => 0) });
