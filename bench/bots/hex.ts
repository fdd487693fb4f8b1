import game from '../../src/games/hex/game.ts';
import { center } from '../../src/games/hex/layout.ts';
import type { Bot } from '../bot.ts';

/** Previews and places random stones for both sides, about five a second. */
export default {
  warmUp: 14,
  play(hands, rand) {
    const { pick, pos } = game._s;
    if (rand() < 0.25) hands.tap(...center(pick >= 0 ? pick : Math.floor(rand() * pos.st.b.length)));
  },
} satisfies Bot;
