import hashi from '../../src/games/hashi/game.ts';
import { pos } from '../../src/games/hashi/picture.ts';
import type { Bot } from '../bot.ts';

/** Lays the bridges of all edges but the last three. */
export default {
  play(hands) {
    if (!hashi._s) return;
    const { puzzle, cur } = hashi._s;
    const missing = puzzle.edges.filter((_, k) => cur[k] < puzzle.solution[k]);
    if (missing.length > 3) hands.drag(pos(puzzle.islands[missing[0].a]), pos(puzzle.islands[missing[0].b]));
  },
} satisfies Bot;
