// FreeCell's numbered deals and its moves. Piles of kind "cell" are the free cells.

import { CLUB, card, DIAMOND, HEART, isRed, type PlayingCard, SPADE } from '../../kits/cards/deck.ts';
import {
  alternates,
  bestOf,
  type Cards,
  fitsFoundation,
  foundationFor,
  isRun,
  ofKind,
  type Piles,
  type Suggestion,
} from '../../kits/cards/solitaire/rules.ts';
import type { CardPile } from '../../kits/cards/table.ts';

export const COLUMNS = 8;
export const FREE_CELLS = { easy: 4, hard: 3 } as const;
/** Deals are numbered from 1 to this. */
export const LAST_DEAL = 32_000;

const NUMBERED_SUITS = [CLUB, DIAMOND, HEART, SPADE] as const;

/**
 * The 52 cards of a deal in dealing order: card i goes on column i mod 8. A number must give the same deal everywhere
 * and for ever, and `HARD_DEALS` depends on it: never change the generator or the order of its draws.
 */
export function dealByNumber(num: number): PlayingCard[] {
  const codes = Array.from({ length: 52 }, (_, i) => 51 - i);
  let state = num;
  for (let i = 0; i < 51; i++) {
    state = (state * 214_013 + 2_531_011) % 2 ** 31;
    const j = 51 - ((state >> 16) % (52 - i));
    [codes[i], codes[j]] = [codes[j], codes[i]];
  }
  return codes.map((code) => card(NUMBERED_SUITS[code % 4], Math.floor(code / 4) + 1, true));
}

// ── moves ────────────────────────────────────────────────────────────────────────────────────────────────────────────

const isEmpty = (pile: CardPile): boolean => pile.cards.length === 0;

/** Whether the cards from `idx` to the top descend in alternating colours. */
export const run = (pile: CardPile, idx: number): boolean => isRun(pile, idx, alternates);

/** How many cards can move at once by way of the free cells and the empty columns other than `to`. */
export function maxMove(piles: Piles, to?: CardPile): number {
  const empty = piles.filter((pile) => pile !== to && isEmpty(pile));
  return (ofKind(empty, 'cell').length + 1) * 2 ** ofKind(empty, 'tab').length;
}

export const canPick = (pile: CardPile, idx: number): boolean => pile.kind !== 'found' && run(pile, idx);

export function canDrop(piles: Piles, cards: Cards, to: CardPile): boolean {
  const top = to.cards.at(-1);
  if (to.kind === 'found') return fitsFoundation(cards, to);
  if (to.kind === 'cell') return cards.length === 1 && !top;
  return cards.length <= maxMove(piles, to) && (!top || alternates(cards[0], top));
}

/** Where a tap sends the cards from `idx` up. It never sends them from one cell or whole column to an empty one. */
export function target(piles: Piles, from: CardPile, idx: number): CardPile | undefined {
  const cards = from.cards.slice(idx);
  const open = piles.filter((pile) => pile !== from && canDrop(piles, cards, pile));
  const columns = ofKind(open, 'tab');
  const fromColumn = from.kind === 'tab';
  const byPreference = [
    ...ofKind(open, 'found'),
    ...columns.filter((pile) => !isEmpty(pile)),
    ...(fromColumn ? ofKind(open, 'cell') : []),
    ...(fromColumn && idx === 0 ? [] : columns),
  ];
  return byPreference[0];
}

/** The free cells and then the columns that hold cards. */
const sources = (piles: Piles): Piles => piles.filter((pile) => pile.kind !== 'found' && !isEmpty(pile));

// ── automatic play ───────────────────────────────────────────────────────────────────────────────────────────────────

/** A card is safe on its foundation when no card that is still in play could need it to lie on. */
function isSafe(piles: Piles, { s, r }: PlayingCard): boolean {
  const highEnough = ofKind(piles, 'found').filter(({ cards }) => {
    const top = cards.at(-1);
    return top && isRed(top.s) !== isRed(s) && top.r >= r - 1;
  });
  return r <= 2 || highEnough.length === 2;
}

/** The move of the first top card that a foundation takes and that is safe there. */
export function safeAuto(piles: Piles): readonly [from: CardPile, to: CardPile] | undefined {
  for (const from of sources(piles)) {
    const top = from.cards[from.cards.length - 1];
    const to = foundationFor(piles, top);
    if (to && isSafe(piles, top)) return [from, to];
  }
  return undefined;
}

// ── hints ────────────────────────────────────────────────────────────────────────────────────────────────────────────

const HINT_SCORE = { toFoundation: 6, outOfCell: 5, joinRuns: 4, toEmptyColumn: 2 };

/** The move that a hint proposes; never one into a free cell. */
export const bestMove = (piles: Piles): Suggestion | undefined =>
  bestOf(sources(piles).flatMap((from) => movesFrom(piles, from)));

function movesFrom(piles: Piles, from: CardPile): Suggestion[] {
  const moves = (cards: Cards, places: Piles, score: number): Suggestion[] =>
    places.filter((to) => to !== from && canDrop(piles, cards, to)).map((to) => ({ cards, to, score }));

  const start = from.cards.findIndex((_, idx) => run(from, idx));
  const longestRun = from.cards.slice(start);
  const columns = ofKind(piles, 'tab');
  const filled = columns.filter((pile) => !isEmpty(pile));
  const inCell = from.kind === 'cell';
  return [
    ...moves(from.cards.slice(-1), ofKind(piles, 'found'), HINT_SCORE.toFoundation),
    ...moves(longestRun, filled, inCell ? HINT_SCORE.outOfCell : HINT_SCORE.joinRuns),
    ...(inCell || start > 0 ? moves(longestRun, columns.filter(isEmpty), HINT_SCORE.toEmptyColumn) : []),
  ];
}
