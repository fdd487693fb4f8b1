import stack from '../../src/games/stack/game.ts';
import { topBlock } from '../../src/games/stack/rules.ts';
import type { Bot } from '../bot.ts';

/** Builds a tower that fills the canvas: perfect drops, and every sixth floor one that is cut. */
export default {
  warmUp: 14,
  play(hands) {
    const { tower } = stack._s;
    if (!tower.cur) return;
    const target = topBlock(tower).x + (tower.blocks.length % 6 === 0 ? (tower.blocks.length % 12 ? 30 : -30) : 0);
    if (Math.abs(tower.cur.x - target) > 10) return;
    tower.cur.x = target;
    stack._s.lastAt = null; // frames are fast-forwarded, so the real time since the last one means nothing
    hands.key(' ');
  },
} satisfies Bot;
