import game from '../../src/games/spider/game.ts';
import { bestMove } from '../../src/games/spider/rules.ts';
import type { Bot } from '../bot.ts';

/** Taps the hinted run about three times a second, and deals when there is none, until most cards are on the table. */
export default {
  warmUp: 14,
  play(hands, rand) {
    if (rand() > 0.05) return;
    const card = bestMove(game._s.columns)?.cards[0];
    if (card) hands.tap(card.tx + 4, card.ty + 4);
    else hands.key(' ');
  },
} satisfies Bot;
