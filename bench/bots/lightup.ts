/*
 * Taps at most one cell a frame, the lowest missing one first.
 */
import lightup from '../../src/games/lightup/game.ts';
import { cellBox } from '../../src/games/lightup/picture.ts';
import { centerOf } from '../../src/testing/hands.ts';
import type { Bot } from '../bot.ts';

/** Places all bulbs but the last three. */
export default {
  play(hands) {
    if (!lightup._s) return;
    const { puzzle, cur } = lightup._s;
    // Only empty cells that need a bulb count; a bulb in a wrong place is ignored.
    const missing = [...cur.keys()].filter((cell) => puzzle.solution[cell] && !cur[cell]);
    if (missing.length > 3) hands.tap(...centerOf(cellBox(missing[0])));
  },
} satisfies Bot;
