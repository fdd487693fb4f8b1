// A best-first FreeCell solver. It has its own compact form of the rules; `replay.ts` checks what it finds against the
// game's. A card is one character, whose code is 4 × rank + suit, so a pile is a string from the bottom to the top.

import { isRed, type PlayingCard, type Suit } from '../../src/kits/cards/deck.ts';

export type Face = Pick<PlayingCard, 's' | 'r'>;

/** A card, with the cards on top of it, goes to a foundation, a free cell, an empty column or onto another card. */
export interface Move {
  readonly card: Face;
  readonly to: 'found' | 'cell' | 'tab' | Face;
}

interface Position {
  readonly columns: string[];
  /** The cards in the free cells, each as a pile of one. */
  cells: string[];
  /** The top rank on each suit's foundation. */
  readonly heights: number[];
  readonly reachedBy?: { readonly move: Move; readonly from: Position };
}

const SUITS: readonly Suit[] = [0, 1, 2, 3];
const faceAt = (pile: string, i: number): Face => ({ s: SUITS[pile.charCodeAt(i) % 4], r: pile.charCodeAt(i) >> 2 });
const topOf = (pile: string): Face => faceAt(pile, pile.length - 1);
const fitsOn = (card: Face, on: Face): boolean => card.r === on.r - 1 && isRed(card.s) !== isRed(on.s);
const encode = ({ s, r }: Face): string => String.fromCharCode(4 * r + s);

/** Returns the player's moves, without the automatic ones; null when `maxPositions` were searched in vain. */
export function solve(columns: readonly (readonly Face[])[], cellCount: number, maxPositions: number): Move[] | null {
  const start = { columns: columns.map((cards) => cards.map(encode).join('')), cells: [], heights: [0, 0, 0, 0] };
  playSafeCards(start);
  const byCost: Position[][] = [[start]];
  const seen = new Set<string>();
  while (seen.size < maxPositions) {
    const position = byCost.find((bucket) => bucket?.length)?.pop();
    if (!position) break;
    if (position.heights.every((height) => height === 13)) return movesTo(position);
    for (const move of legalMoves(position, cellCount)) {
      const next = after(position, move);
      const key = `${next.columns.toSorted().join('|')}|${next.cells.toSorted().join('')}`;
      if (seen.has(key)) continue;
      seen.add(key);
      const nextCost = cost(next);
      byCost[nextCost] ??= [];
      byCost[nextCost].push(next);
    }
  }
  return null;
}

function movesTo(position: Position): Move[] {
  const moves: Move[] = [];
  for (let step = position.reachedBy; step; step = step.from.reachedBy) moves.push(step.move);
  return moves.reverse();
}

/** Estimates the work that is left: cards in play, cards that bury a lower one, broken runs and places in use. */
function cost({ columns, cells }: Position): number {
  let total = 4 * cells.length;
  for (const column of columns) {
    let lowest = Number.POSITIVE_INFINITY;
    for (let i = 0; i < column.length; i++) {
      const card = faceAt(column, i);
      const inRun = i > 0 && fitsOn(card, faceAt(column, i - 1));
      total += 2 + (card.r > lowest ? 2 : 0) + (inRun ? 0 : 1);
      lowest = Math.min(lowest, card.r);
    }
  }
  return total;
}

function* legalMoves({ columns, cells, heights }: Position, cellCount: number): Generator<Move> {
  const filled = columns.filter(Boolean);
  const tops = filled.map(topOf);
  const emptyColumns = columns.length - filled.length;
  const capacity = (cellCount - cells.length + 1) * 2 ** emptyColumns;
  for (const pile of [...cells, ...filled]) {
    const inCell = cells.includes(pile);
    const top = topOf(pile);
    if (heights[top.s] === top.r - 1) yield { card: top, to: 'found' };
    if (!inCell && cells.length < cellCount) yield { card: top, to: 'cell' };
    for (let count = 1; count <= Math.min(capacity, pile.length); count++) {
      const idx = pile.length - count;
      const card = faceAt(pile, idx);
      for (const to of tops) if (fitsOn(card, to)) yield { card, to };
      if (emptyColumns && 2 * count <= capacity && (inCell || idx > 0)) yield { card, to: 'tab' };
      if (idx > 0 && !fitsOn(card, faceAt(pile, idx - 1))) break;
    }
  }
}

function after(from: Position, move: Move): Position {
  const { card, to } = move;
  const next = { columns: [...from.columns], cells: from.cells, heights: [...from.heights], reachedBy: { move, from } };
  const cards = take(next, card);
  if (to === 'found') next.heights[card.s]++;
  else if (to === 'cell') next.cells = [...next.cells, cards];
  else if (to === 'tab') next.columns[next.columns.indexOf('')] = cards;
  else next.columns[next.columns.findIndex((column) => column.endsWith(encode(to)))] += cards;
  playSafeCards(next);
  return next;
}

/** Removes a card and the cards on top of it, and returns them. */
function take(position: Position, card: Face): string {
  const code = encode(card);
  const at = position.columns.findIndex((column) => column.includes(code));
  if (at < 0) {
    position.cells = position.cells.filter((cell) => cell !== code);
    return code;
  }
  const column = position.columns[at];
  position.columns[at] = column.slice(0, column.indexOf(code));
  return column.slice(column.indexOf(code));
}

/** Does what the game does by itself after every move, so that a solution also holds with automatic play. */
function playSafeCards(position: Position): void {
  const { heights } = position;
  const goesUp = ({ s, r }: Face) =>
    heights[s] === r - 1 && (r <= 2 || SUITS.every((other) => isRed(other) === isRed(s) || heights[other] >= r - 1));
  for (;;) {
    const pile = [...position.cells, ...position.columns].find((cards) => cards && goesUp(topOf(cards)));
    if (!pile) return;
    take(position, topOf(pile));
    heights[topOf(pile).s]++;
  }
}
