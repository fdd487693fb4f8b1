/*
 * On about one frame in ten, taps the first button while the phase is a roll, or one end of a
 * random step while it is a move.
 */
import game from '../../src/games/backgammon/game.ts';
import { spot } from '../../src/games/backgammon/layout.ts';
import { offers } from '../../src/games/backgammon/round.ts';
import type { Bot } from '../bot.ts';

/** Rolls and plays random legal steps for both sides. */
export default {
  warmUp: 30,
  play(hands, rand) {
    const { phase, btns, sel, legal, turn } = game._s;
    if (rand() > 0.1) return;
    if (phase === 'roll') hands.tap(btns[0].x + 1, btns[0].y + 1);
    if (phase !== 'move') return;
    const steps = sel === null ? legal : offers(game._s);
    // A step takes two taps on different frames: its start while nothing is selected, then the
    // target of an offer.
    const { from, to } = steps[Math.floor(rand() * steps.length)];
    hands.tap(...spot(sel === null ? from : to, turn, 0, 1));
  },
} satisfies Bot;
