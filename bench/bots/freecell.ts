import game from '../../src/games/freecell/game.ts';
import { bestMove } from '../../src/games/freecell/rules.ts';
import type { Bot } from '../bot.ts';

/** Taps the hinted cards, or else the top of a column, about twice a second. */
export default {
  warmUp: 5,
  play(hands, rand) {
    if (rand() > 0.04) return;
    const columns = game.kind('tab');
    const card = bestMove(game._T.piles)?.cards[0] ?? columns[Math.floor(rand() * columns.length)].cards.at(-1);
    if (card) hands.tap(card.tx + 4, card.ty + 4);
  },
} satisfies Bot;
