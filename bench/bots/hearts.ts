/*
 * Chooses and confirms the pass within a single frame, and on every frame lets the shared trick
 * helper act on the round.
 */
import { aiPass } from '../../src/games/hearts/ai.ts';
import game from '../../src/games/hearts/game.ts';
import { passButton } from '../../src/games/hearts/picture.ts';
import { ME } from '../../src/kits/cards/trick/rules.ts';
import { playLikeTheAi, tapBox, tapCard } from '../../src/testing/tricks.ts';
import type { Bot } from '../bot.ts';

/** Passes and plays as the AI would. */
export default {
  warmUp: 10,
  play(hands) {
    const round = game._s;
    if (round.phase === 'pass') {
      // The choice is made once, before the first tap, so taps cannot alter it midway.
      for (const card of aiPass(round.hands[ME])) tapCard(hands, round, card);
      tapBox(hands, passButton(round.seats));
    }
    playLikeTheAi(hands, game, round);
  },
} satisfies Bot;
