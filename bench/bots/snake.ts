import { patch } from '../../src/base/util.ts';
import game from '../../src/games/snake/game.ts';
import { COLS, ROWS } from '../../src/games/snake/rules.ts';
import type { Bot } from '../bot.ts';

const LENGTH = 150;

/** The cells in the order of a path that sweeps the rows from the top, to the right and to the left in turn. */
const SWEEP = Array.from({ length: COLS * ROWS }, (_, i) => {
  const [row, step] = [Math.floor(i / COLS), i % COLS];
  return row * COLS + (row % 2 === 0 ? step : COLS - 1 - step);
});

/** Starts with a long snake and steers it along the sweep. */
export default {
  warmUp: 3,
  start() {
    const body = SWEEP.slice(0, LENGTH + 2).reverse();
    patch(game._s.field, { body, prev: body, food: SWEEP[LENGTH + 50] });
  },
  play(hands) {
    const [head] = game._s.field.body;
    const step = SWEEP[SWEEP.indexOf(head) + 1] - head;
    hands.key(step === COLS ? 'ArrowDown' : step === 1 ? 'ArrowRight' : 'ArrowLeft');
  },
} satisfies Bot;
