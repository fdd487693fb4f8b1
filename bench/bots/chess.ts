/*
 * On one frame in twenty, picks a move from the current position and taps both its squares at
 * once.
 */
import { moves } from '../../src/games/chess/core.ts';
import game from '../../src/games/chess/game.ts';
import { view } from '../../src/games/chess/picture.ts';
import { middle } from '../../src/kits/grid.ts';
import type { Bot } from '../bot.ts';

/** Plays random legal moves for both sides, about two a second. */
export default {
  warmUp: 12,
  play(hands, rand) {
    if (rand() > 0.05) return;
    // Promotions are left out, as the two taps name only squares.
    const legal = moves(game._s.pos.st).filter((move) => !move.promo);
    const move = legal[Math.floor(rand() * legal.length)];
    // An empty list gives index 0 and no move.
    if (!move) return;
    hands.tap(...middle(view, move.from));
    hands.tap(...middle(view, move.to));
  },
} satisfies Bot;
