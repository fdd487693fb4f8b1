// Spider's opening moves at each level, and how long a run of mixed suits the empty columns can move.

import { rng, shuffled } from '../../src/base/seed.ts';
import { LEVELS } from '../../src/engine/levels.ts';
import { COLUMNS, canDrop, canPick, deckOf } from '../../src/games/spider/rules.ts';
import { card, HEART, type PlayingCard, SPADE } from '../../src/kits/cards/deck.ts';
import { newPile } from '../freecell/replay.ts';
import { mean, shareOf, upTo } from './stats.ts';

const DEALS = 20_000;

type Columns = readonly PlayingCard[][];

const pileOf = (cards: PlayingCard[]) => newPile('tab', cards);

/** Of the ten cards that lie face up at the start, how many fit on another, and how many on one of their own suit. */
function openingMoves(cards: readonly PlayingCard[]) {
  const tops = cards.slice(0, COLUMNS).map(({ s, r }) => card(s, r, true));
  const targetsOf = (moved: PlayingCard) => tops.filter((top) => canDrop([moved], pileOf([top])));
  return {
    any: tops.filter((moved) => targetsOf(moved).length).length,
    inSuit: tops.filter((moved) => targetsOf(moved).some(({ s }) => s === moved.s)).length,
  };
}

console.table(
  LEVELS.map(({ id }) => {
    const cards = deckOf(id);
    const starts = upTo(DEALS).map((seed) => openingMoves(shuffled(rng(seed), cards)));
    return {
      level: id,
      copies: cards.filter(({ s, r }) => s === SPADE && r === 1).length,
      movable: mean(starts.map(({ any }) => any)).toFixed(1),
      inSuit: mean(starts.map(({ inSuit }) => inSuit)).toFixed(1),
      noneInSuit: shareOf(starts, ({ inSuit }) => inSuit === 0),
    };
  }),
);

/** The positions after every legal move. The bottom cards of the first two columns stay where they are. */
function successors(columns: Columns): Columns[] {
  return columns.flatMap((cards, from) =>
    cards.flatMap((_, idx) => {
      if ((from < 2 && idx === 0) || !canPick(pileOf(cards), idx)) return [];
      const moved = cards.slice(idx);
      return columns.flatMap((target, to) =>
        canDrop(moved, pileOf(target)) ? [columns.with(from, cards.slice(0, idx)).with(to, [...target, ...moved])] : [],
      );
    }),
  );
}

/** The fewest moves that carry a run whose suit changes with every card onto another column; null if none do. */
function movesToCarry(length: number, emptyColumns: number): number | null {
  const run = upTo(length).map((i) => card(i % 2 ? SPADE : HEART, length + 1 - i, true));
  const start = [[card(SPADE, 1), ...run], [card(HEART, length + 1, true)], ...upTo(emptyColumns).map(() => [])];
  const seen = new Set<string>();
  const isNew = (columns: Columns) => {
    const key = columns.map((cards) => cards.map(({ id }) => id).join()).sort();
    return seen.size < seen.add(key.join('|')).size;
  };
  let positions: Columns[] = [start];
  for (let moves = 0; positions.length; moves++) {
    if (positions.some(([, target]) => target.length > length)) return moves;
    positions = positions.flatMap(successors).filter(isNew);
  }
  return null;
}

console.table(
  [0, 1, 2, 3].map((emptyColumns) => {
    let length = 1;
    while (length < 12 && movesToCarry(length + 1, emptyColumns) !== null) length++;
    return { emptyColumns, length, moves: movesToCarry(length, emptyColumns) };
  }),
);
