// Whether the page stays free while a game's hard AI thinks.
import { AI_GAMES } from '../../src/catalogue/tables/ai.ts';
import { inEachGame } from '../app.ts';
import { inPage } from '../in-page.ts';
import { row, type Section } from '../section.ts';

export default {
  perGame: true,
  run: (games) =>
    inEachGame(
      games.filter((id) => AI_GAMES.includes(id)),
      async (page, id) => {
        row(`${id}: longest task while the hard AI plays`, await inPage(page, 'longestTaskAgainstAi', id), 'ms', 50);
      },
    ),
} satisfies Section;
