import { legal } from '../../src/games/go/core.ts';
import game from '../../src/games/go/game.ts';
import { view } from '../../src/games/go/picture.ts';
import { middle } from '../../src/kits/grid.ts';
import type { Bot } from '../bot.ts';

/** A crowded board has about this many stones; from there on the bot slows down. */
const CROWDED = 280;

/** Fills the board with random stones, and then plays about two a second. */
export default {
  warmUp: 12,
  play(hands, rand) {
    const { g } = game._s.pos;
    const point = Math.floor(rand() * g.b.length);
    if ((g.moves > CROWDED && rand() > 0.15) || !legal(g, point)) return;
    hands.tap(...middle(view, point));
    hands.tap(...middle(view, point));
  },
} satisfies Bot;
