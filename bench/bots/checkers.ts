/*
 * Plays a move as two taps on separate frames, the first on the start of a random legal path and
 * the second on the end of the first option.
 */
import { randInt } from '../../src/base/seed.ts';
import game from '../../src/games/checkers/game.ts';
import { view } from '../../src/games/checkers/picture.ts';
import { optionsOf } from '../../src/games/checkers/round.ts';
import { endOf } from '../../src/games/checkers/rules.ts';
import { middle } from '../../src/kits/grid.ts';
import { isMoving } from '../../src/kits/turn/board.ts';
import type { Bot } from '../bot.ts';

/** Plays random legal moves, and leaves a piece selected for some frames. */
export default {
  play(hands, rand) {
    const round = game._s;
    // Waits out a running move, then acts on about nine frames a second.
    if (isMoving(round) || rand() > 0.15) return;
    const [chosen] = optionsOf(round);
    hands.tap(...middle(view, chosen ? endOf(chosen) : round.legal[randInt(rand, round.legal.length)].path[0]));
  },
} satisfies Bot;
