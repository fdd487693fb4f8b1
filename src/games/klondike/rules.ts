import { isRed, type PlayingCard } from '../../kits/cards/deck.ts';
import type { CardPile } from '../../kits/cards/table.ts';

type Cards = readonly PlayingCard[];
type Piles = readonly CardPile[];

const ofKind = (piles: Piles, kind: string): Piles => piles.filter((pile) => pile.kind === kind);

/** Down a column the colours change and the ranks fall by one. */
const follows = (card: PlayingCard, on: PlayingCard): boolean => isRed(card.s) !== isRed(on.s) && card.r === on.r - 1;

/** Whether the cards from `idx` up hang together. */
export const run = ({ cards }: CardPile, idx: number): boolean =>
  Boolean(cards[idx]?.up) && cards.slice(idx + 1).every((card, i) => card.up && follows(card, cards[idx + i]));

export function canPick(pile: CardPile, idx: number): boolean {
  if (pile.kind === 'tab') return run(pile, idx);
  return pile.kind !== 'stock' && idx >= 0 && idx === pile.cards.length - 1;
}

export function canDrop(cards: Cards, to: CardPile): boolean {
  const [first] = cards;
  const top = to.cards.at(-1);
  if (to.kind === 'found')
    return cards.length === 1 && (top ? top.s === first.s && top.r === first.r - 1 : first.r === 1);
  return to.kind === 'tab' && (top ? top.up && follows(first, top) : first.r === 13);
}

/** The foundation that takes a card. */
const homeOf = (piles: Piles, card: PlayingCard): CardPile | undefined =>
  ofKind(piles, 'found').find((pile) => canDrop([card], pile));

/** Where a tap sends the cards from `idx` up. A whole column has nothing to gain in an empty one. */
export function target(piles: Piles, from: CardPile, idx: number): CardPile | undefined {
  const cards = from.cards.slice(idx);
  const home = cards.length === 1 && from.kind !== 'found' && homeOf(piles, cards[0]);
  if (home) return home;
  const columns = ofKind(piles, 'tab').filter((pile) => pile !== from && canDrop(cards, pile));
  const whole = from.kind === 'tab' && idx === 0;
  return columns.find((pile) => pile.cards.length) ?? (whole ? undefined : columns[0]);
}

// ── hints ────────────────────────────────────────────────────────────────────────────────────────────────────────────

interface Hint {
  readonly cards: Cards;
  readonly to: CardPile;
  readonly worth: number;
}

/** The most useful move on the table; the first of equals. */
export function bestMove(piles: Piles): Hint | undefined {
  const sources = piles.filter(({ kind, cards }) => (kind === 'waste' || kind === 'tab') && cards.length);
  const moves = sources.flatMap((from) => movesFrom(piles, from));
  const best = Math.max(...moves.map((move) => move.worth));
  return moves.find((move) => move.worth === best);
}

function movesFrom(piles: Piles, from: CardPile): Hint[] {
  const { cards } = from;
  const columns = ofKind(piles, 'tab').filter((pile) => pile !== from);
  const to = (places: Piles, idx: number, worth: number): Hint[] =>
    places
      .filter((pile) => canDrop(cards.slice(idx), pile))
      .map((pile) => ({ cards: cards.slice(idx), to: pile, worth }));

  const top = cards.length - 1;
  const home = to(ofKind(piles, 'found'), top, 5);
  if (from.kind === 'waste') return [...home, ...to(columns, top, 3)];

  const first = cards.findIndex((card) => card.up);
  if (!run(from, first)) return home;
  const filled = columns.filter((pile) => pile.cards.length);
  const whole = to(first ? columns : filled, first, first ? 4 : 1);
  // Part of a run moves for the card beneath it, or when nothing else is left to be turned over.
  const worth = (idx: number) => (homeOf(piles, cards[idx - 1]) ? 3.5 : drawnOut(piles) ? 0.5 : 0);
  const parts = cards.flatMap((_, idx) => (idx > first && worth(idx) ? to(filled, idx, worth(idx)) : []));
  return [...home, ...whole, ...parts];
}

// ── the end ──────────────────────────────────────────────────────────────────────────────────────────────────────────

/** Stock and waste are empty. */
export const drawnOut = (piles: Piles): boolean =>
  piles.every(({ kind, cards }) => !cards.length || kind === 'tab' || kind === 'found');

export const isWon = (piles: Piles): boolean => ofKind(piles, 'found').every(({ cards }) => cards.length === 13);

/** Nothing is hidden any more: the rest plays itself. */
export const isOpen = (piles: Piles): boolean =>
  drawnOut(piles) && ofKind(piles, 'tab').every(({ cards }) => cards.every((card) => card.up));

/** The lowest card that can go home, and where to. */
export function nextHome(piles: Piles): readonly [from: CardPile, to: CardPile] | undefined {
  let next: readonly [CardPile, CardPile] | undefined;
  let lowest = Number.POSITIVE_INFINITY;
  for (const from of ofKind(piles, 'tab')) {
    const top = from.cards.at(-1);
    const to = top && homeOf(piles, top);
    if (!to || top.r >= lowest) continue;
    next = [from, to];
    lowest = top.r;
  }
  return next;
}
