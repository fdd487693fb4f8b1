import { E } from '../../src/engine/e.ts';
import dodge from '../../src/games/dodge/game.ts';
import type { Bot } from '../bot.ts';

/** Steers through every gap, until the walls stand closest and most of them move. */
export default {
  warmUp: 45,
  start: (hands) => hands.press(E.W / 2, E.H / 2),
  play(hands) {
    const { x, walls } = dodge._s;
    const next = walls.find(({ passed }) => !passed);
    if (next) hands.move(E.pointer.x + (next.gx + next.gw / 2 - x) / 4, E.H / 2);
  },
} satisfies Bot;
