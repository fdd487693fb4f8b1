// Where the points, the bar and the tray are. The board is 14 columns wide: six points, the bar, six points, the tray.
// White's home is at the bottom right, for both players.

import type { Box, Point } from '../../base/geometry.ts';
import { E } from '../../engine/e.ts';
import type { Place } from './round.ts';
import { CHECKERS, type Position, type Side, WHITE } from './rules.ts';

const COLUMNS = 14;
export const BAR_COLUMN = 6;
const TRAY_COLUMN = 13;
/** Pixels of wood around the columns. */
export const RIM = 8;
/** Pixels under the board, for the dice, the status line and the button. */
const BELOW = 156;
const MAX_COLUMN = 38;
/** The board's greatest height, in columns. */
const MAX_HEIGHT = 18;

/** The box of the columns. `u` is a column's width, `r` a checker's radius, `mid` the height of the middle line. */
export let view: Box & { readonly u: number; readonly r: number; readonly mid: number };

export function fitBoard(): void {
  const room = E.bottom - E.top - BELOW - 2 * RIM;
  const u = Math.min(MAX_COLUMN, (E.W - 8 - 2 * RIM) / COLUMNS, room / 11);
  const [w, h] = [COLUMNS * u, Math.floor(Math.min(room, MAX_HEIGHT * u))];
  const y = Math.round(E.top + RIM + (room - h) / 2);
  view = { x: (E.W - w) / 2, y, w, h, u, r: 0.47 * u, mid: y + h / 2 };
}

export const columnLeft = (column: number): number => view.x + column * view.u;

export const isTopRow = (point: number): boolean => point >= 12;

/** The x of a point's centre line. */
export function pointX(point: number): number {
  const column = isTopRow(point) ? point - 12 : 11 - point;
  return columnLeft(column + (column < BAR_COLUMN ? 0.5 : 1.5));
}

/** The bar and the tray are hit at any height, the tray also to the right of the board. */
export function placeAt(x: number, y: number): Place | null {
  const column = Math.floor((x - view.x) / view.u);
  if (column >= TRAY_COLUMN) return 'off';
  if (column === BAR_COLUMN) return 'bar';
  if (column < 0 || y < view.y || y > view.y + view.h) return null;
  const nth = column < BAR_COLUMN ? column : column - 1;
  return y < view.mid ? 12 + nth : 11 - nth;
}

/** The half of the tray that takes a side's checkers. */
export function trayBox(side: Side): Box {
  const { u, y, h, mid } = view;
  return { x: columnLeft(TRAY_COLUMN) + 5, y: side === WHITE ? mid + 4 : y, w: u - 4, h: h / 2 - 4 };
}

export function trayCentre(side: Side): Point {
  const { x, y, w, h } = trayBox(side);
  return [x + w / 2, y + h / 2];
}

/** The height of a borne-off checker, which lies on its edge. */
export const edgeHeight = (): number => Math.min(0.42 * view.u, (view.h / 2 - 6) / CHECKERS);

/** How many checkers a side has in a place. */
export const countAt = (b: Position, place: Place, side: Side): number =>
  typeof place === 'number' ? Math.max(0, b.p[place] * side) : b[place][side];

/** The centre of checker `k` of a side's `n` in a place. A tall stack closes up, so that it never passes the middle. */
export function spot(place: Place, side: Side, k: number, n: number): Point {
  const { u, r, h, mid } = view;
  if (place === 'off') return [trayCentre(side)[0], mid + side * (h / 2 - 1 - (k + 0.5) * edgeHeight())];
  if (place === 'bar') {
    const step = Math.min(0.5 * u, (h / 2 - 1.2 * u) / n);
    return [columnLeft(BAR_COLUMN + 0.5), mid + side * (0.7 * u + k * step)];
  }
  const step = Math.min(2 * r, (h / 2 - 2 * r - 3) / Math.max(1, n - 1));
  return [pointX(place), mid + (isTopRow(place) ? -1 : 1) * (h / 2 - r - 2 - k * step)];
}

/** The centre of the checker that came last to a place. */
export function topSpot(b: Position, place: Place, side: Side): Point {
  const n = countAt(b, place, side);
  return spot(place, side, n - 1, n);
}
