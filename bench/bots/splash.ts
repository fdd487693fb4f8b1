import { E } from '../../src/engine/e.ts';
import { distance, Z } from '../../src/games/splash/field.ts';
import splash from '../../src/games/splash/game.ts';
import type { Bot } from '../bot.ts';

const [STICK, TRIGGER] = [2, 3];
const ENOUGH_BLOOM = 60;

/** Walks into the zone, where all six heroes meet, and keeps firing. */
export default {
  warmUp: 32,
  play(hands, rand) {
    const { g, me, stick, aim, spBtn } = splash._s;
    const [x, y] = [E.W / 4, 0.8 * E.H];
    // Neither team may win before the measuring is done.
    g.zone = [Math.min(g.zone[0], ENOUGH_BLOOM), Math.min(g.zone[1], ENOUGH_BLOOM)];
    if (!stick) hands.press(x, y, STICK);
    if (!aim) hands.press(0.6 * E.W, y, TRIGGER);
    if (me.charge >= 1 && rand() < 0.02) hands.tap(spBtn.x, spBtn.y);
    // The gap between the fences leads straight up to the zone, past the short fence in the middle.
    const goal = me.y > 740 ? { x: 205, y: me.y - 60 } : { x: Z.x + 10, y: Z.y + 30 };
    const pull = distance(me, goal) > 10 ? 4 : 0;
    hands.move(x + pull * (goal.x - me.x), y + pull * (goal.y - me.y), STICK);
  },
} satisfies Bot;
