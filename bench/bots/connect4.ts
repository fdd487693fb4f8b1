import { randInt } from '../../src/base/seed.ts';
import game from '../../src/games/connect4/game.ts';
import { c4Drop, c4WinsAt } from '../../src/games/connect4/rules.ts';
import type { Bot } from '../bot.ts';

/** Fills the board, and avoids making four until it is nearly full. */
export default {
  warmUp: 14,
  play(hands, rand) {
    const { b, turn, moves } = game._s.pos;
    const column = randInt(rand, 7);
    const row = c4Drop(b, column);
    if (row >= 0 && (moves > 30 || !c4WinsAt(b, row, column, turn + 1))) hands.key(String(column + 1));
  },
} satisfies Bot;
