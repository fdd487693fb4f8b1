import flappy from '../../src/games/flappy/game.ts';
import { birdX, PW } from '../../src/games/flappy/rules.ts';
import type { Bot } from '../bot.ts';

/** Flaps just above the lower edge of the next gap, until the pillars stand closest. */
export default {
  warmUp: 35,
  start: (hands) => hands.key(' '),
  play(hands) {
    const { flight } = flappy._s;
    const next = flight.pipes.find(({ x }) => x + PW + 13 > birdX(flight));
    flight.inv = 1; // a steep descent is beyond this bot
    if (next && flight.y > next.gy + next.gap / 2 - 32) hands.key(' ');
  },
} satisfies Bot;
