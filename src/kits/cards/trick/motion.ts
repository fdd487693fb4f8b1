// Moves the visible cards towards their places: in the player's hand, in the trick, or at the seat that takes them.

import { patch } from '../../../base/util.ts';
import { measures } from '../../../engine/runtime.ts';
import type { PlayingCard } from '../deck.ts';
import { handRects, layoutSeats, type SeatLayout } from './layout.ts';
import type { TrickRound } from './round.ts';
import { ME } from './rules.ts';

/** The share of its distance that a card still has to go after 1/60 s. */
const LEFT_PER_FRAME = 0.75;
const FADE_SEC = 0.28;
const DEAL_SECONDS_APART = 0.03;
/** Seconds after which every motion is over. */
const SETTLED = 9;

/** The top-left corner of a card that is centred on a seat's anchor. */
const cornerAt = ({ seat, tw, th }: SeatLayout, p: number) => ({ x: seat[p].x - tw / 2, y: seat[p].y - th / 2 });

/** Lets a card that was hidden in an AI's hand start its flight at that seat. */
export const startAtSeat = ({ seats }: TrickRound, card: PlayingCard, p: number): void =>
  patch(card, cornerAt(seats, p));

/** Lets the player's cards fly from the middle of the table into the hand, one after the other. */
export function startDealing({ seats: { cx, cy, cw, ch }, hands }: TrickRound): void {
  for (const [i, card] of hands[ME].entries()) {
    patch(card, { x: cx - cw / 2, y: cy - ch / 2, delay: i * DEAL_SECONDS_APART });
  }
}

export function glideCards({ seats, hands, picked, trick, old }: TrickRound, dt: number): void {
  const seconds = measures.reducedMotion ? SETTLED : dt;
  const share = 1 - LEFT_PER_FRAME ** (60 * seconds);
  function glide(card: PlayingCard, to: Pick<PlayingCard, 'x' | 'y'>): void {
    card.delay = Math.max(0, card.delay - seconds);
    if (!card.delay) patch(card, { x: card.x + (to.x - card.x) * share, y: card.y + (to.y - card.y) * share });
  }

  for (const rect of handRects(seats, hands[ME], picked)) glide(rect.cd, rect);
  for (const { p, card } of trick) glide(card, { x: seats.seat[p].tx, y: seats.seat[p].ty });
  if (!old) return;
  old.fade = Math.min(1, old.fade + seconds / FADE_SEC);
  for (const card of old.cards) glide(card, cornerAt(seats, old.to));
}

/** After a resize, which may come during a pause: the cards jump to their new places. */
export function refitTable(round: TrickRound): void {
  round.seats = layoutSeats();
  glideCards(round, SETTLED);
}
