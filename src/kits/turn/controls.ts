import type { Box } from '../../base/geometry.ts';
import { clamp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { font } from '../../engine/paint.ts';
import { type Ctx, headshake, outline } from '../draw.ts';
import { type Grid, type GridShape, middle, squareBeside } from '../grid.ts';
import type { Board } from './board.ts';

// The controls that board games share: the keyboard cursor, the feedback to a refused press, and the status line.

/**
 * For `key`. The first arrow key shows the cursor, later ones move it. It starts on the first of `starts` that is not -1:
 * name what a press has selected before the game's own start. Returns true for Enter or Space on a visible cursor: treat
 * that as a press on `board.cursor`. Set `cursor` to -1 in `down` to hide it again.
 */
export function cursorKey(board: Board, grid: GridShape, key: string, ...starts: number[]): boolean {
  const start = starts.find((square) => square >= 0) ?? 0;
  if (key.startsWith('Arrow')) board.cursor = board.cursor < 0 ? start : squareBeside(grid, board.cursor, key);
  return isConfirm(key) && board.cursor >= 0;
}

export const isConfirm = (key: string): boolean => key === 'Enter' || key === ' ';

/**
 * Like `cursorKey`, for a board with a button under it: the down arrow moves the focus from the last row to the button,
 * the up arrow back. Returns what the key has pressed.
 */
export function cursorOrButtonKey(
  board: Board & { onButton: boolean },
  grid: GridShape,
  key: string,
  ...starts: number[]
) {
  const { cursor, onButton } = board;
  if (onButton) {
    board.onButton = key !== 'ArrowUp';
    return isConfirm(key) ? 'button' : null;
  }
  if (cursorKey(board, grid, key, ...starts)) return 'square';
  board.onButton = key === 'ArrowDown' && board.cursor === cursor;
  return null;
}

/** Draws the keyboard focus around a button. */
export function drawFocus(c: Ctx, { x, y, w, h }: Box): void {
  E.rr(x - 3, y - 3, w + 6, h + 6, 17);
  outline(c, '#fff', 2);
}

export function drawCursor(c: Ctx, { cursor, pos }: Board, grid: Grid, radius = 6): void {
  if (cursor < 0 || pos.over) return;
  const [x, y] = middle(grid, cursor);
  const width = Math.min(4, grid.cell / 10);
  const side = grid.cell - width;
  E.rr(x - side / 2, y - side / 2, side, side, radius);
  outline(c, '#fff', width);
}

/** Refuses a press on a square, with sound and haptic. Without a square the press was out of turn: the status line shakes. */
export function refuse(board: Board, square = -1): void {
  board.refused = { square, at: E.clock };
  if (square < 0) return;
  E.sfx.wrong();
  E.haptic('error');
}

/** The horizontal offset, in pixels, for the piece on a square: it shakes after a refused press. */
export const shakeOf = ({ refused }: Board, square: number): number =>
  refused.square === square ? headshake(refused.at) : 0;

const STATUS_SIZE = 17;
const MIN_STATUS_SIZE = 13;

/** Draws the status line, centred at height `y`. A long line gets a smaller font before it is squeezed. */
export function drawStatus(board: Board, text: string, y: number, color = '#fff'): void {
  const room = E.W - 24;
  E.c.font = font(STATUS_SIZE);
  const fitting = Math.floor((STATUS_SIZE * room) / E.c.measureText(text).width);
  const size = clamp(fitting, MIN_STATUS_SIZE, STATUS_SIZE);
  E.text(text, E.W / 2 + shakeOf(board, -1), y, size, color, 800, 'center', 'middle', room);
}
