/*
 * Spreads one drag over many frames: a press on a tray piece that still fits somewhere, then moves
 * to a recomputed target until a one in twenty chance lets go.
 */
import game from '../../src/games/blockpuzzle/game.ts';
import { grid, slotCenter } from '../../src/games/blockpuzzle/layout.ts';
import { BP, type Cell, canPlaceAny, fits } from '../../src/games/blockpuzzle/rules.ts';
import type { Bot } from '../bot.ts';

/**
 * Reversed, so that the first fit found lies in the lowest possible row, and there furthest right.
 */
const CELLS = Array.from({ length: BP.n * BP.n }, (_, i): Cell => [Math.floor(i / BP.n), i % BP.n]).reverse();

/** Holds each piece over the lowest place where it fits, and lets go after a moment. */
export default {
  options: { level: 'normal' },
  warmUp: 5,
  play(hands, rand) {
    const { board, tray, drag } = game._s;
    if (!drag) {
      hands.press(...slotCenter(tray.findIndex((piece) => piece && canPlaceAny(board, piece))));
      return;
    }
    const { piece } = drag;
    const [row, column] = CELLS.find((cell) => fits(board, piece, cell)) ?? [0, 0];
    // The pointer is centred across the piece and 0.7 cells below it: 2 wide and 3 high at row 5,
    // column 4 gives 5 cells across and 8.7 down.
    const [x, y] = [grid.x + (column + piece.width / 2) * grid.cell, grid.y + (row + piece.height + 0.7) * grid.cell];
    hands.move(x, y);
    if (rand() < 0.05) hands.release(x, y);
  },
} satisfies Bot;
