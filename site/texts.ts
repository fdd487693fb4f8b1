// Collects the guides and the articles. A game or an article whose text file is missing gets no page.

import { READS, type Read } from '../src/catalogue/articles.ts';
import { byId } from '../src/catalogue/index.ts';
import type { GameData } from '../src/engine/data.ts';
import type { Article, Guide } from './kit/text.ts';

const guides = import.meta.glob<Guide>('./guides/*.ts', { eager: true, import: 'default' });
const articles = import.meta.glob<Article>('./articles/*.ts', { eager: true, import: 'default' });

export const guideOf = ({ id }: GameData): Guide | undefined => guides[`./guides/${id}.ts`];
export const articleOf = ({ id }: Read): Article | undefined => articles[`./articles/${id}.ts`];

/** The articles that treat a game, in list order. */
export const readsAbout = (g: GameData): Read[] => READS.filter((read) => articleOf(read)?.games.includes(g.id));

/** The game that a text names. Throws if there is none. */
export function gameOf(id: string): GameData {
  const g = byId(id);
  if (!g) throw new Error(`A text of the site names the unknown game "${id}".`);
  return g;
}
