import { E } from '../../src/engine/e.ts';
import pong from '../../src/games/pong/game.ts';
import type { Bot } from '../bot.ts';

/** Returns every ball off its centre, which makes long, fast rallies along the walls. */
export default {
  warmUp: 25,
  start: (hands) => hands.press(E.W / 2, E.H / 2),
  play(hands) {
    const { bx, px, pw } = pong._s;
    hands.move(E.pointer.x + (bx + 0.25 * pw - px) / 2, E.H / 2);
  },
} satisfies Bot;
