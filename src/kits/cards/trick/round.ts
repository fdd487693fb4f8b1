// The part of a round's state that the trick-taking games share.

import type { PlayingCard } from '../deck.ts';
import { type HandRect, layoutSeats, type SeatLayout } from './layout.ts';
import { type Cards, type Deal, ME } from './rules.ts';

/** Face-up cards that fly to a seat and fade: a trick that was taken, or the cards that the player passed. */
interface Leaving {
  readonly cards: Cards;
  readonly to: number;
  /** From 0 to 1, when the cards are gone. */
  fade: number;
}

/** What starts afresh with every hand. */
interface HandView {
  /** "trick": four cards lie on the table and are about to be taken. "pass" and "bid" come before the first lead. */
  phase: 'pass' | 'bid' | 'play' | 'trick' | 'result';
  /** Seconds until the next step; the player cannot act before then either. */
  t: number;
  /** The line above the player's hand; '' for none. */
  msg: string;
  old: Leaving | null;
  /** The highlighted card that wins the last full trick. */
  winning: PlayingCard | null;
  /** The player's cards that are lifted, in the order in which they were chosen. */
  picked: Cards;
  /** The player's cards that are highlighted until the player plays one. */
  fresh: Cards;
  /** The card that shakes, and `E.clock` when it was refused. */
  refused: { readonly card: PlayingCard; readonly at: number } | null;
  /** `E.clock` when the phase became "result". */
  resultAt: number;
}

export interface TrickRound extends Deal, HandView {
  /** From 0. */
  handNo: number;
  seats: SeatLayout;
  /** The player's hand as last drawn, so that a tap hits what the player saw. */
  rects: readonly HandRect[];
}

export const newHandView = (phase: HandView['phase'], t: number): HandView => ({
  phase,
  t,
  msg: '',
  old: null,
  winning: null,
  picked: [],
  fresh: [],
  refused: null,
  resultAt: 0,
});

/** What a round has before its first hand is dealt. */
export const newTable = (): Omit<TrickRound, keyof Deal | keyof HandView> => ({
  handNo: 0,
  seats: layoutSeats(),
  rects: [],
});

/** Whether the round waits for the player to act in that phase. */
export const awaitsPlayer = (round: TrickRound, phase: HandView['phase']): boolean =>
  round.phase === phase && round.turn === ME && round.t <= 0;
