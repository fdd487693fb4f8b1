// Plays a solver's moves by the game's own rules.

import { COLUMNS, canDrop, canPick, dealByNumber, safeAuto } from '../../src/games/freecell/rules.ts';
import type { PlayingCard } from '../../src/kits/cards/deck.ts';
import { foundationsFull, ofKind, type Piles } from '../../src/kits/cards/solitaire/rules.ts';
import type { CardPile } from '../../src/kits/cards/table.ts';
import type { Face, Move } from './solver.ts';

/** The columns of a numbered deal. */
export function dealtColumns(num: number): PlayingCard[][] {
  // `filter` keeps the deal's order, so cards are dealt in rows: card 0 starts column 0, card
  // `COLUMNS` lies on top of it.
  const cards = dealByNumber(num);
  return Array.from({ length: COLUMNS }, (_, column) => cards.filter((_card, i) => i % COLUMNS === column));
}

/** Finds a move's piles. Returns null unless the game allows the move. */
export function locate(piles: Piles, move: Move): { from: CardPile; idx: number; to: CardPile } | null {
  const indexOf = ({ cards }: CardPile, face: Face) => cards.findIndex(({ s, r }) => s === face.s && r === face.r);
  // A face occurs once in a deal, so it is enough to identify the pile and the place in it.
  const from = piles.find((pile) => indexOf(pile, move.card) >= 0);
  if (!from) return null;
  const idx = indexOf(from, move.card);
  const wanted = move.to;
  // A foundation may already hold cards, but a move to a cell or to `tab` means an empty one. A
  // face as the target names the pile that holds it, and `canDrop` decides whether the cards fit
  // there.
  const places =
    typeof wanted === 'string'
      ? ofKind(piles, wanted).filter((pile) => wanted === 'found' || !pile.cards.length)
      : piles.filter((pile) => indexOf(pile, wanted) >= 0);
  const to = places.find((pile) => canDrop(piles, from.cards.slice(idx), pile));
  return to && canPick(from, idx) ? { from, idx, to } : null;
}

/** Whether the moves, each followed by the game's automatic play, are all allowed and clear the deal. */
export function clears(num: number, cellCount: number, moves: readonly Move[]): boolean {
  const piles = [
    ...Array.from({ length: cellCount }, () => newPile('cell', [])),
    ...Array.from({ length: 4 }, () => newPile('found', [])),
    ...dealtColumns(num).map((cards) => newPile('tab', cards)),
  ];
  // The solver also plays safe cards before its first move, so both start from the same position.
  playSafeCards(piles);
  for (const move of moves) {
    const found = locate(piles, move);
    if (!found) return false;
    // Takes the card with all those on top of it, in their order. This changes the arrays in
    // `piles`, which `dealtColumns` made afresh.
    found.to.cards.push(...found.from.cards.splice(found.idx));
    playSafeCards(piles);
  }
  return foundationsFull(piles);
}

export function newPile(kind: string, cards: PlayingCard[]): CardPile {
  return { id: kind, kind, cards, x: 0, y: 0, fan: 'stack', maxH: 0 };
}

function playSafeCards(piles: Piles): void {
  // Asks again after each card, as one card going up can make another safe.
  for (let next = safeAuto(piles); next; next = safeAuto(piles)) {
    const [from, to] = next;
    to.cards.push(...from.cards.splice(-1));
  }
}
