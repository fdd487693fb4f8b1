import { E } from '../../src/engine/e.ts';
import breakout from '../../src/games/breakout/game.ts';
import { build } from '../../src/games/breakout/rules.ts';
import type { Bot } from '../bot.ts';

/** The first stage with the most bricks. */
const STAGE = 4;

/** Plays on from a full stage, and returns every ball at a changing angle. */
export default {
  warmUp: 14,
  start(hands) {
    breakout._s.stage = STAGE;
    breakout._s.board.bricks = build(STAGE);
    E.hud({ right: `스테이지 ${STAGE}` });
    hands.press(E.W / 2, E.H / 2);
  },
  play(hands) {
    const { bx, px, stuck, room } = breakout._s.board;
    if (stuck) hands.key(' ');
    hands.move(E.pointer.x + (bx + 0.25 * room.pw * Math.sin(E.t) - px) / 2, E.H / 2);
  },
} satisfies Bot;
