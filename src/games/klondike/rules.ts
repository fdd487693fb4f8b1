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

/** Whether the cards from `idx` to the top can move together. */
export const run = (pile: CardPile, idx: number): boolean => isRun(pile, idx, alternates);

export function canPick(pile: CardPile, idx: number): boolean {
  if (pile.kind === 'tab') return run(pile, idx);
  return pile.kind !== 'stock' && idx >= 0 && idx === pile.cards.length - 1;
}

export function canDrop(cards: Cards, to: CardPile): boolean {
  const [first] = cards;
  const top = to.cards.at(-1);
  if (to.kind === 'found') return fitsFoundation(cards, to);
  return to.kind === 'tab' && (top ? top.up && alternates(first, top) : first.r === 13);
}

/** Where a tap sends the cards from `idx` up. A whole column is never sent to an empty one. */
export function target(piles: Piles, from: CardPile, idx: number): CardPile | undefined {
  const cards = from.cards.slice(idx);
  const foundation = cards.length === 1 && from.kind !== 'found' && foundationFor(piles, cards[0]);
  if (foundation) return foundation;
  const columns = ofKind(piles, 'tab').filter((pile) => pile !== from && canDrop(cards, pile));
  const whole = from.kind === 'tab' && idx === 0;
  return columns.find((pile) => pile.cards.length) ?? (whole ? undefined : columns[0]);
}

// ── hints ────────────────────────────────────────────────────────────────────────────────────────────────────────────

/** The move that a hint proposes. */
export function bestMove(piles: Piles): Suggestion | undefined {
  const sources = piles.filter(({ kind, cards }) => (kind === 'waste' || kind === 'tab') && cards.length);
  return bestOf(sources.flatMap((from) => movesFrom(piles, from)));
}

function movesFrom(piles: Piles, from: CardPile): Suggestion[] {
  const { cards } = from;
  const columns = ofKind(piles, 'tab').filter((pile) => pile !== from);
  const to = (places: Piles, idx: number, score: number): Suggestion[] =>
    places
      .filter((pile) => canDrop(cards.slice(idx), pile))
      .map((pile) => ({ cards: cards.slice(idx), to: pile, score }));

  const top = cards.length - 1;
  const toFoundation = to(ofKind(piles, 'found'), top, 5);
  if (from.kind === 'waste') return [...toFoundation, ...to(columns, top, 3)];

  const first = cards.findIndex((card) => card.up);
  if (!run(from, first)) return toFoundation;
  const filled = columns.filter((pile) => pile.cards.length);
  const whole = to(first ? columns : filled, first, first ? 4 : 1);
  // Splitting a run is proposed when it frees a card for a foundation, or as a last resort once the stock is used up.
  const score = (idx: number) => (foundationFor(piles, cards[idx - 1]) ? 3.5 : stockUsedUp(piles) ? 0.5 : 0);
  const parts = cards.flatMap((_, idx) => (idx > first && score(idx) ? to(filled, idx, score(idx)) : []));
  return [...toFoundation, ...whole, ...parts];
}

/**
 * Whether some card that the coming draws lay on top of the waste could be played: those until the stock is empty, and
 * those of one whole pass after the waste is turned over, which groups the cards anew.
 */
export function stockCanHelp(piles: Piles, draw: number): boolean {
  const cardsOf = (kind: string): Cards => ofKind(piles, kind).flatMap(({ cards }) => cards);
  const coming = [...cardsOf('stock')].reverse();
  const onTop = (pass: Cards): Cards => pass.filter((_, i) => (i + 1) % draw === 0 || i === pass.length - 1);
  const playable = [...onTop(coming), ...onTop([...cardsOf('waste'), ...coming])];
  return playable.some((card) => piles.some((pile) => canDrop([card], pile)));
}

/** Whether a tap can still move a card, also where no hint proposes it. */
export const canMove = (piles: Piles): boolean =>
  piles.some((from) => from.cards.some((_, idx) => canPick(from, idx) && target(piles, from, idx)));

// ── the end ──────────────────────────────────────────────────────────────────────────────────────────────────────────

/** Whether both the stock and the waste are empty. */
export const stockUsedUp = (piles: Piles): boolean =>
  piles.every(({ kind, cards }) => !cards.length || kind === 'tab' || kind === 'found');

/** With every remaining card face up in a column, the game can always be finished. */
export const canAutoFinish = (piles: Piles): boolean =>
  stockUsedUp(piles) && ofKind(piles, 'tab').every(({ cards }) => cards.every((card) => card.up));

/** The move of the lowest top card that a foundation takes. */
export function nextAutoMove(piles: Piles): readonly [from: CardPile, to: CardPile] | undefined {
  let next: readonly [CardPile, CardPile] | undefined;
  let lowest = Number.POSITIVE_INFINITY;
  for (const from of ofKind(piles, 'tab')) {
    const top = from.cards.at(-1);
    const to = top && foundationFor(piles, top);
    if (!to || top.r >= lowest) continue;
    next = [from, to];
    lowest = top.r;
  }
  return next;
}
