// Cards as text, for the tests of the card games: "S1" is the ace of spades, "H13" the king of hearts, and a leading "-"
// means face down. A list is separated by spaces.

import { patch } from '../base/util.ts';
import { type CardPile, card, type PlayingCard, type Suit, type Table } from '../kits/cards/index.ts';
import type { fakeStage } from './stage.ts';

const SUIT_LETTERS = 'SHDC';

export const text = ({ s, r, up }: PlayingCard): string => `${up ? '' : '-'}${SUIT_LETTERS[s]}${r}`;
export const texts = (list: readonly PlayingCard[]): string => list.map(text).join(' ');

export const cards = (list: string): PlayingCard[] =>
  [...list.matchAll(/(-?)([SHDC])(\d+)/g)].map(([, down, letter, rank]) =>
    card(SUIT_LETTERS.indexOf(letter) as Suit, Number(rank), !down),
  );

/** A suit from the ace up. */
export const suit = (letter: string, upTo: number): string =>
  Array.from({ length: upTo }, (_, i) => `${letter}${i + 1}`).join(' ');

/** Sets up, reads and plays a solitaire's piles by their ids. */
export function solitairePlayer(phone: ReturnType<typeof fakeStage>, table: () => Table) {
  function pile(id: string): CardPile {
    const found = table().get(id);
    if (!found) throw new Error(`no pile ${id}`);
    return found;
  }
  /** A point on a pile's card, the top one by default, or on its empty slot. */
  function at(id: string, idx = -1): [x: number, y: number] {
    const { cards: held, x, y } = pile(id);
    return [(held.at(idx)?.tx ?? x) + 10, (held.at(idx)?.ty ?? y) + 10];
  }
  return {
    pile,
    at,
    read: (id: string): string => texts(pile(id).cards),
    /** Lays the named cards, and leaves all others out of the game. */
    lay(piles: Readonly<Record<string, string | undefined>>): void {
      for (const each of table().piles) each.cards = cards(piles[each.id] ?? '');
      table().layout();
    },
    tap: (id: string, idx?: number): void => phone.tap(...at(id, idx)),
    drag(from: string, to: string, idx?: number): void {
      for (const each of table().all()) patch(each, { x: each.tx, y: each.ty }); // as if every card had landed
      phone.drag(at(from, idx), at(to));
    },
  };
}
