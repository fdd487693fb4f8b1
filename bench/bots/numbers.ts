import game from '../../src/games/numbers/game.ts';
import { grid } from '../../src/games/numbers/picture.ts';
import { middle } from '../../src/kits/grid.ts';
import type { Bot } from '../bot.ts';

/** Touches about four numbers a second, now and then a wrong one. */
export default {
  warmUp: 5,
  play(hands, rand) {
    const { nums, next } = game._s;
    const number = rand() < 0.15 ? nums.length : next;
    if (rand() < 0.07) hands.tap(...middle(grid, nums.indexOf(number)));
  },
} satisfies Bot;
