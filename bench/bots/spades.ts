import game from '../../src/games/spades/game.ts';
import { bidRects } from '../../src/games/spades/picture.ts';
import { playLikeTheAi, tapBox } from '../../src/testing/tricks.ts';
import type { Bot } from '../bot.ts';

/** Bids three tricks and plays as the AI would. */
export default {
  warmUp: 10,
  play(hands) {
    const round = game._s;
    if (round.phase === 'bid') tapBox(hands, bidRects(round.seats)[3]);
    playLikeTheAi(hands, game, round);
  },
} satisfies Bot;
