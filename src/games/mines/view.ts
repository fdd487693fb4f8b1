// Where the board lies in its window at the current zoom and pan, and the controls below that window.

import type { Box, Point } from '../../base/geometry.ts';
import { clamp, ease, lerp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { inRect } from '../../kits/buttons.ts';
import { type Grid, squareAt } from '../../kits/grid.ts';

const MAX_CELL = 52;
const MAX_ZOOM = 3;
/** The zoom button goes to `BUTTON_ZOOM`, or back to 1 from above `ZOOMED`. */
const BUTTON_ZOOM = 2;
const ZOOMED = 1.2;
/** Boards with more columns than this get the zoom button. */
const NARROW_BOARD = 9;
/** Seconds in which the picture follows the zoom button. */
const GLIDE = 0.2;

/** The window through which the board is seen. */
export let view: Box;
export let toggle: Box;
export let zoomBtn: Box | null;
/** The whole board, which reaches beyond the window when it is zoomed. */
export let grid: Grid;
export let zoom = 1;
/** The side of a cell at zoom 1, where the whole board fits the window. */
export let base: number;
/** Where the board was before the zoom button was last pressed. */
let glide: { readonly from: Grid; readonly at: number } | null = null;

export function resetView(columns: number, rows: number): void {
  zoom = 1;
  grid = { x: 0, y: 0, w: 0, h: 0, cell: 0, columns, rows };
  layout();
}

export function layout(): void {
  const hasButton = grid.columns > NARROW_BOARD;
  view = { x: 8, y: E.top + 4, w: E.W - 16, h: E.bottom - E.top - 76 };
  base = Math.min(view.w / grid.columns, view.h / grid.rows, MAX_CELL);
  toggle = { x: E.W / 2 - 88 - (hasButton ? 34 : 0), y: E.bottom - 58, w: 176, h: 48 };
  zoomBtn = hasButton ? { ...toggle, x: toggle.x + toggle.w + 12, w: 56 } : null;
  glide = null;
  place(grid.x, grid.y);
}

/** Moves the board's top left as near to a point as it can be without leaving a gap in the window. */
function place(x: number, y: number): void {
  const cell = base * zoom;
  const [w, h] = [grid.columns * cell, grid.rows * cell];
  grid = { ...grid, x: confine(x, w, view.x, view.w), y: confine(y, h, view.y, view.h), w, h, cell };
}

/** Along one axis: a board that fits the window is centred in it. */
const confine = (at: number, length: number, start: number, room: number): number =>
  length <= room ? start + (room - length) / 2 : clamp(at, start + room - length, start);

export const panBy = (dx: number, dy: number): void => place(grid.x + dx, grid.y + dy);

/** Zooms so that the spot of the board under a point stays there. */
export function setZoom(wanted: number, [x, y]: Point): void {
  const before = zoom;
  zoom = clamp(wanted, 1, MAX_ZOOM);
  place(lerp(x, grid.x, zoom / before), lerp(y, grid.y, zoom / before));
}

export const isZoomed = (): boolean => zoom > ZOOMED;

export function toggleZoom(): void {
  glide = { from: shownGrid(), at: E.clock };
  setZoom(isZoomed() ? 1 : BUTTON_ZOOM, [view.x + view.w / 2, view.y + view.h / 2]);
}

/** The board as it is drawn right now: it may still be gliding to `grid`. */
export function shownGrid(): Grid {
  if (!glide) return grid;
  const { from, at } = glide;
  const progress = ease.outCubic(E.progress(at, GLIDE));
  const now = (key: 'x' | 'y' | 'w' | 'h' | 'cell') => lerp(from[key], grid[key], progress);
  return { ...grid, x: now('x'), y: now('y'), w: now('w'), h: now('h'), cell: now('cell') };
}

/** The cell under a point; -1 outside the window or the board. */
export const cellAt = (x: number, y: number): number => (inRect(view, x, y) ? squareAt(grid, x, y) : -1);
