import game from '../../src/games/gomoku/game.ts';
import { view } from '../../src/games/gomoku/picture.ts';
import { CELLS } from '../../src/games/gomoku/renju.ts';
import { middle } from '../../src/kits/grid.ts';
import type { Bot } from '../bot.ts';

/** Previews and places random stones for both sides, about six a second. */
export default {
  warmUp: 14,
  play(hands, rand) {
    const { pre } = game._s;
    if (rand() < 0.25) hands.tap(...middle(view, pre >= 0 ? pre : Math.floor(rand() * CELLS)));
  },
} satisfies Bot;
