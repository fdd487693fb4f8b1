// A player and positions for hearts and spades, shared by their tests and their bots.

import type { Box } from '../base/geometry.ts';
import type { PlayingCard } from '../kits/cards/deck.ts';
import {
  awaitsPlayer,
  type Deal,
  ME,
  resultButton,
  SEATS,
  sortHand,
  type TrickGame,
  type TrickRound,
} from '../kits/cards/trick/index.ts';
import { cards } from './cards.ts';
import type { Hands } from './hands.ts';

export const tapBox = (hands: Hands, { x, y, w, h }: Box): void => hands.tap(x + w / 2, y + h / 2);

/** Taps a card of the player's hand, if it has been drawn. */
export function tapCard(hands: Hands, { rects }: TrickRound, card: PlayingCard): void {
  const rect = rects.find(({ cd }) => cd === card);
  if (rect) tapBox(hands, rect);
}

/** Taps the card that the AI would play in the player's place, or the button on a hand's result. */
export function playLikeTheAi(hands: Hands, game: TrickGame, round: TrickRound): void {
  if (round.phase === 'result') tapBox(hands, resultButton(round.seats));
  else if (awaitsPlayer(round, 'play')) tapCard(hands, round, game.aiPlay(ME));
}

interface Position {
  /** The cards of the seat to act. */
  readonly hand: string;
  /** The trick so far, played by the seats before that one. */
  readonly trick?: string;
  /** The cards of earlier tricks. */
  readonly earlier?: string;
  readonly broken?: boolean;
}

/** A hand in which the player is to act. Each of the other seats holds one card. */
export function dealAt({ hand, trick = '', earlier = '', broken = false }: Position): Deal {
  const onTable = cards(trick);
  return {
    hands: [sortHand(cards(hand)), cards('D2'), cards('D3'), cards('D4')],
    trick: onTable.map((card, i) => ({ p: SEATS.length - onTable.length + i, card })),
    played: [...cards(earlier), ...onTable],
    turn: ME,
    broken,
  };
}
