import { randInt } from '../../src/base/seed.ts';
import game from '../../src/games/reversi/game.ts';
import { view } from '../../src/games/reversi/picture.ts';
import { middle } from '../../src/kits/grid.ts';
import { isMoving } from '../../src/kits/turn/board.ts';
import type { Bot } from '../bot.ts';

/** Plays random legal moves, into the last third of the game. */
export default {
  warmUp: 16,
  play(hands, rand) {
    const { hints } = game._s;
    if (!isMoving(game._s)) hands.tap(...middle(view, hints[randInt(rand, hints.length)]));
  },
} satisfies Bot;
