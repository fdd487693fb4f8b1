// Spider's deck and its moves. Piles of kind "tab" are the columns.

import type { Level } from '../../base/terms.ts';
import { CLUB, card, DIAMOND, HEART, type PlayingCard, SPADE, type Suit } from '../../kits/cards/deck.ts';
import { bestOf, type Cards, isRun, type Piles, type Suggestion } from '../../kits/cards/solitaire/rules.ts';
import type { CardPile } from '../../kits/cards/table.ts';

export const COLUMNS = 10;
/** The deck has this many sets of one suit from ace to king; completing them all wins. */
export const SETS = 8;
export const SET_SIZE = 13;

const SUITS: Readonly<Record<Level, readonly Suit[]>> = {
  easy: [SPADE],
  normal: [SPADE, HEART],
  hard: [SPADE, HEART, DIAMOND, CLUB],
};

/** The 104 cards of a level in order, face down. */
export function deckOf(level: Level): PlayingCard[] {
  const suits = SUITS[level];
  return Array.from({ length: SETS * SET_SIZE }, (_, i) =>
    card(suits[Math.floor(i / SET_SIZE) % suits.length], (i % SET_SIZE) + 1),
  );
}

/** Whether `moved` may lie on `on`, whatever their suits. */
const fitsOn = (moved: PlayingCard, on: PlayingCard): boolean => on.up && on.r === moved.r + 1;
const continuesRun = (moved: PlayingCard, on: PlayingCard): boolean => fitsOn(moved, on) && on.s === moved.s;

/** Whether the cards from `idx` to the top descend in one suit. */
export const run = (pile: CardPile, idx: number): boolean => isRun(pile, idx, continuesRun);

/** The length of the run at the top of a column. */
export const runLen = (pile: CardPile): number => pile.cards.filter((_, idx) => run(pile, idx)).length;

export const canPick = (pile: CardPile, idx: number): boolean => pile.kind === 'tab' && run(pile, idx);

export function canDrop([first]: Cards, to: CardPile): boolean {
  const top = to.cards.at(-1);
  return to.kind === 'tab' && (!top || fitsOn(first, top));
}

/** A deal needs every column filled, unless too few cards are left to fill them: the game could never go on. */
export function canDeal(columns: Piles): boolean {
  const onTable = columns.flatMap(({ cards }) => cards);
  return onTable.length < COLUMNS || columns.every(({ cards }) => cards.length > 0);
}

/** The best of the moves of the run at `idx` to another column. `value` returns 0 for a move that is no candidate. */
function bestColumn(columns: Piles, from: CardPile, idx: number, value: typeof tapValue): Suggestion | undefined {
  const cards = from.cards.slice(idx);
  const open = columns.filter((to) => to !== from && canDrop(cards, to));
  return bestOf(open.map((to) => ({ cards, to, score: value(from, idx, to) })).filter(({ score }) => score > 0));
}

/** Where a tap sends a run. */
export const bestTarget = (columns: Piles, from: CardPile, idx: number): CardPile | undefined =>
  bestColumn(columns, from, idx, tapValue)?.to;

/** Prefers the longest run of the same suit, then any card that fits, then an empty column. */
function tapValue(from: CardPile, idx: number, to: CardPile): number {
  const top = to.cards.at(-1);
  if (!top) return idx > 0 ? 1 : 0;
  return top.s === from.cards[idx].s ? 4 + 0.01 * runLen(to) : 2;
}

/** The move that a hint proposes. While the player may deal, a run is split only to complete a suit. */
export function bestMove(columns: Piles, mayDeal = false): Suggestion | undefined {
  const movesFrom = (from: CardPile) =>
    from.cards.flatMap((_, idx) => (run(from, idx) && bestColumn(columns, from, idx, hintValue)) || []);
  const best = bestOf(columns.flatMap(movesFrom));
  return mayDeal && best && best.score < splitScore(SET_SIZE) ? undefined : best;
}

/** A run that already lies on a fitting card is only moved to join its own suit, so hints never go back and forth. */
function hintValue(from: CardPile, idx: number, to: CardPile): number {
  const first = from.cards[idx];
  const beneath = idx > 0 ? from.cards[idx - 1] : undefined;
  const top = to.cards.at(-1);
  const joinsSuit = top?.s === first.s;
  if (beneath && continuesRun(first, beneath)) return joinsSuit ? splitValue(from, idx, to) : 0;
  if (beneath && fitsOn(first, beneath) && !joinsSuit) return 0;

  const emptiesColumn = !beneath;
  const uncovers = beneath?.up === false;
  if (!top) return emptiesColumn ? 0 : 1 + (uncovers ? 2 : 0);
  return (joinsSuit ? 5 : 2) + (uncovers ? 3 : 0) + (emptiesColumn ? 1 : 0);
}

/** A run is split only when no other move is left (the value is below 1), and only to make a longer one. */
function splitValue(from: CardPile, idx: number, to: CardPile): number {
  const joined = runLen(to) + from.cards.length - idx;
  return joined > runLen(from) ? splitScore(joined) : 0;
}

const splitScore = (joined: number): number => 0.01 * joined;
