import { dotsAi } from '../../src/games/dots/ai.ts';
import game from '../../src/games/dots/game.ts';
import { ends } from '../../src/games/dots/picture.ts';
import type { Bot } from '../bot.ts';

/** Plays against three AIs, until the chains are being taken. */
export default {
  options: { opts: { mode: 'four' } },
  warmUp: 18,
  play(hands, rand) {
    const { g } = game._s;
    if (g.turn !== 0) return;
    const [[x0, y0], [x1, y1]] = ends(dotsAi(g, 'normal', rand)?.l ?? 0);
    hands.tap((x0 + x1) / 2, (y0 + y1) / 2);
  },
} satisfies Bot;
