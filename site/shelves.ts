// The five shelves on which the site, and the app page's block for readers without scripts, list the games.

import { CATS, type CatId, GAMES, isVersus } from '../src/catalogue/index.ts';
import type { GameData } from '../src/engine/data.ts';

export interface Shelf {
  readonly id: Exclude<CatId, 'all'>;
  /** The catalogue's name, and the same as the site writes it. */
  readonly name: string;
  readonly label: string;
  readonly games: readonly GameData[];
}

/** A versus game stands on the versus shelf, whatever its category. */
const shelfIdOf = (g: GameData) => (isVersus(g) ? 'versus' : g.cat);

export const SHELVES: readonly Shelf[] = CATS.flatMap(({ id, name }) =>
  id === 'all' ? [] : { id, name, label: name.replace('·', ' · '), games: GAMES.filter((g) => shelfIdOf(g) === id) },
);

export const shelfOf = (g: GameData): Shelf => SHELVES[SHELVES.findIndex(({ id }) => id === shelfIdOf(g))];
