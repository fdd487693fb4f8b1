import { newDeal, newHandView, SEATS, seatAfter, type TrickRound } from '../../kits/cards/trick/index.ts';
import type { HandScore, SpadesDeal } from './rules.ts';

export interface Round extends TrickRound, SpadesDeal {
  /** The totals of the game, by team. */
  score: readonly number[];
  /** By team: what the last hand scored, with the bags that carry over to the next. */
  last: readonly HandScore[];
}

const WAIT_BEFORE_BIDDING = 0.6;

/** The seat that bids first and leads first: the one after the dealer. The player deals the first hand. */
const firstSeat = (handNo: number): number => seatAfter(handNo);

/** The fields that every hand starts afresh. */
export const freshHand = (handNo: number) => ({
  ...newDeal(firstSeat(handNo)),
  ...newHandView('bid', WAIT_BEFORE_BIDDING),
  bids: SEATS.map(() => null),
  tricks: SEATS.map(() => 0),
});
