import game from '../../src/games/g2048/game.ts';
import type { Bot } from '../bot.ts';

const KEYS = ['ArrowLeft', 'ArrowUp', 'ArrowLeft', 'ArrowRight'];
const LARGE_TILES = [4096, 2048, 1024, 512, 256, 8, 16, 32, 64, 128, 2];

/** Starts the largest board with two rows of large tiles, most of which glow, and keeps them at the top. */
export default {
  options: { level: 'easy' },
  warmUp: 4,
  start() {
    game._s.board = game._s.board.map((value, cell) => LARGE_TILES[cell] ?? value);
  },
  play(hands, rand) {
    if (rand() < 0.1) hands.key(KEYS[Math.floor(rand() * KEYS.length)]);
  },
} satisfies Bot;
