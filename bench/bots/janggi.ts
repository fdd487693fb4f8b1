import { legal } from '../../src/games/janggi/core.ts';
import game from '../../src/games/janggi/game.ts';
import { view } from '../../src/games/janggi/picture.ts';
import { middle } from '../../src/kits/grid.ts';
import type { Bot } from '../bot.ts';

/** Confirms both arrangements, then plays random legal moves for both sides, about two a second. */
export default {
  warmUp: 8,
  play(hands, rand) {
    if (rand() > 0.05) return;
    const { pos, confirm } = game._s;
    if (pos.st.phase === 'setup') return hands.tap(confirm.x + 1, confirm.y + 1);
    const moves = legal(pos.st);
    const move = moves[Math.floor(rand() * moves.length)];
    if (!move) return;
    hands.tap(...middle(view, move.from));
    hands.tap(...middle(view, move.to));
  },
} satisfies Bot;
