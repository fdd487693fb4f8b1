import game from '../../src/games/mines/game.ts';
import { coveredAround } from '../../src/games/mines/rules.ts';
import { grid } from '../../src/games/mines/view.ts';
import { middle } from '../../src/kits/grid.ts';
import type { Bot } from '../bot.ts';

const FIRST_CELL = 232;

/** Clears the expert board from its middle outwards. It knows where the mines are, and flags them. */
export default {
  warmUp: 12,
  start: (hands) => hands.tap(...middle(grid, FIRST_CELL)),
  play(hands, rand) {
    if (rand() > 0.2) return;
    const { field } = game._s;
    const [cell] = [...field.open].flatMap((open) => coveredAround(field, open));
    if (cell !== undefined) hands.tap(...middle(grid, cell), field.mine.has(cell) ? 2 : 0);
  },
} satisfies Bot;
