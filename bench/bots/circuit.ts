/*
 * Compares the tiles with the solution anew on each frame and taps at most one.
 */
import circuit from '../../src/games/circuit/game.ts';
import { tileBox } from '../../src/games/circuit/picture.ts';
import { centerOf } from '../../src/testing/hands.ts';
import type { Bot } from '../bot.ts';

/** Turns all tiles into place but the last ten. */
export default {
  play(hands) {
    if (!circuit._s) return;
    const { puzzle, m } = circuit._s;
    const wrong = [...m.keys()].filter((tile) => m[tile] !== puzzle.solution[tile]);
    // A tile still wrong after its tap stays first and is tapped again.
    if (wrong.length > 10) hands.tap(...centerOf(tileBox(wrong[0])));
  },
} satisfies Bot;
