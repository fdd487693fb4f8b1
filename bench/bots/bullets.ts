import { E } from '../../src/engine/e.ts';
import bullets from '../../src/games/bullets/game.ts';
import type { Bot } from '../bot.ts';

/** Weaves through the second bomber's attack, when the sky is at its fullest. */
export default {
  warmUp: 77,
  start: (hands) => hands.press(E.W / 2, E.H / 2),
  play(hands) {
    bullets._s.plane.inv = 0.05; // safe, and too briefly to blink
    hands.move(E.W / 2 + 90 * Math.sin(1.3 * E.t), E.H / 2 - 60 + 60 * Math.cos(0.7 * E.t));
  },
} satisfies Bot;
