import game from '../../src/games/whack/game.ts';
import { center } from '../../src/games/whack/picture.ts';
import type { Bot } from '../bot.ts';

/** Keeps as many holes busy as the second half of a round allows, and strikes every mole just before it leaves. */
export default {
  warmUp: 21,
  play(hands) {
    const { field } = game._s;
    field.spawn = Math.min(field.spawn, 0.1);
    for (const [i, { state, figure, stay }] of field.holes.entries()) {
      if (state === 'up' && figure !== 'bomb' && stay < 0.1) hands.tap(...center(i));
    }
  },
} satisfies Bot;
