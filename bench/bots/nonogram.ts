import nonogram from '../../src/games/nonogram/game.ts';
import { cellBox } from '../../src/games/nonogram/picture.ts';
import { centerOf } from '../../src/testing/hands.ts';
import type { Bot } from '../bot.ts';

const RIGHT_BUTTON = 2;

/** Fills or crosses out every cell above the last two rows. */
export default {
  warmUp: 4,
  play(hands) {
    if (!nonogram._s) return;
    const { g, sol, w } = nonogram._s;
    const cell = g.slice(0, -2 * w).indexOf(0);
    if (cell >= 0) hands.tap(...centerOf(cellBox(cell)), sol[cell] ? 0 : RIGHT_BUTTON);
  },
} satisfies Bot;
