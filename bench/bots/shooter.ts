import { E } from '../../src/engine/e.ts';
import shooter from '../../src/games/shooter/game.ts';
import type { Bot } from '../bot.ts';

/** Sweeps from side to side until it has full fire power and the enemies come at their fastest rate. */
export default {
  warmUp: 40,
  start: (hands) => hands.press(E.W / 2, E.H / 2),
  play(hands) {
    shooter._s.ship.inv = 0.05; // safe, and too briefly to blink
    hands.move(E.W / 2 + 110 * Math.sin(1.6 * E.t), E.H / 2);
  },
} satisfies Bot;
