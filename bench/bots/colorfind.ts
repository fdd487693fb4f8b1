import { E } from '../../src/engine/e.ts';
import game from '../../src/games/colorfind/game.ts';
import { gridOf } from '../../src/games/colorfind/picture.ts';
import { middle } from '../../src/kits/grid.ts';
import type { Bot } from '../bot.ts';

/** Finds the odd cell twice a second, which soon brings the largest grid. */
export default {
  warmUp: 4.4,
  play(hands) {
    const { board, shownAt } = game._s;
    if (E.clock - shownAt > 0.5) hands.tap(...middle(gridOf(board), board.odd));
  },
} satisfies Bot;
