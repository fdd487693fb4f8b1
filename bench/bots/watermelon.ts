import { E } from '../../src/engine/e.ts';
import type { Bot } from '../bot.ts';

/** Drops fruit all over the box until it is well filled. */
export default {
  options: { level: 'normal' },
  warmUp: 45,
  play(hands, rand) {
    if (rand() < 0.2) hands.tap(rand() * E.W, E.H / 2);
  },
} satisfies Bot;
