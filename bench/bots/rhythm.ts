import { E } from '../../src/engine/e.ts';
import game from '../../src/games/rhythm/game.ts';
import { target } from '../../src/games/rhythm/picture.ts';
import type { Bot } from '../bot.ts';

/** Hits every note, up to the dense end of the song. */
export default {
  warmUp: 50.1,
  play(hands) {
    for (const { t, lane, state } of game._s.notes) if (state === 'open' && t <= E.t) hands.tap(...target(lane));
  },
} satisfies Bot;
