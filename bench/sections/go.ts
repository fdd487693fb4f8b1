// The speed of go's playouts, which decides how many of them the AI fits into its time, and its strengths against each other.
import { GO_SIZE } from '../../src/games/go/about.ts';
import { GO_LV, GO_POWER } from '../../src/games/go/ai.ts';
import { create } from '../../src/games/go/core.ts';
import { go } from '../../src/games/go/rules.ts';
import { ownership, type Strength, think } from '../../src/games/go/search.ts';
import { row, type Section, timed } from '../section.ts';

const RUNS = 3000;
const MATCHES = 4;
/** The hard AI gets this part of its playouts, so that a match takes seconds. */
const HARD_DIVISOR = 4;
/** A match that lasts longer counts as lost. */
const MOVE_LIMIT = 300;

function wins(strength: Strength, rival: Strength, seat: number): boolean {
  const state = go.init({ size: GO_SIZE.easy });
  while (!state.over && state.moves < MOVE_LIMIT) {
    const move = think(state.g, state.turn === seat ? strength : rival);
    if (!go.play(state, state.turn, move)) throw new Error(`The rules refuse the AI's move ${move}`);
  }
  return state.over?.winner === seat;
}

export default {
  run() {
    for (const n of Object.values(GO_SIZE)) {
      ownership(create(n)); // warm-up
      const ms = timed(() => ownership(create(n), RUNS));
      row(
        `playouts on an empty board of ${n} lines${n === GO_SIZE.hard ? ' (at least 2,000)' : ''}`,
        (RUNS / ms) * 1000,
        '/s',
      );
    }
    const hard = { ...GO_LV.normal, playouts: GO_LV.normal.playouts / HARD_DIVISOR };
    let points = 0;
    for (let match = 0; match < MATCHES; match++) points += Number(wins(hard, GO_POWER.easy, match % 2));
    row(`hard with 1/${HARD_DIVISOR} of its playouts against easy, on 9 lines`, points, `of ${MATCHES} points`);
  },
} satisfies Section;
