import { clamp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import type { CanvasButton } from '../../kits/buttons.ts';
import { YUT_HOME, YUT_OUT } from './rules.ts';

// Where everything is. From top to bottom: the players, the board, the throws that wait to be used, the mat for the
// sticks, and under the thumb the player's pieces at home and the throw button.

export type Ctx = CanvasRenderingContext2D;
export type Point = readonly [x: number, y: number];
export interface Box {
  x: number;
  y: number;
  w: number;
  h: number;
}

const PANEL = 58;
const CHIP = { w: 58, h: 40, gap: 8 };
const ROW = 48;
const MAT = [64, 156] as const;
/** The board's wood around its outer road, and the air around that. */
export const RIM = 20;
const SIDE = RIM + 5;
const box = (): Box => ({ x: 0, y: 0, w: 0, h: 0 });

export const view = {
  /** The player's panels. */
  panel: box(),
  /** The corners of the board, and a piece's radius. */
  size: 0,
  x0: 0,
  y0: 0,
  x1: 0,
  y1: 0,
  pr: 0,
  chipY: 0,
  mat: box(),
  tray: box(),
  btn: { id: 'throw', label: '', ...box() } as CanvasButton,
};

export function fit(): void {
  const { W, top, bottom } = E;
  const room = bottom - top - 4;
  const rest = PANEL + CHIP.h + ROW + 78; // with the board's own rim
  const size = clamp(room - rest - MAT[0], 60, Math.min(W - 2 * SIDE, 520));
  const matH = clamp(room - rest - size, ...MAT);
  const gap = Math.max(0, room - rest - size - matH) / 5;
  const pr = Math.max(9, size / 26);

  const x0 = (W - size) / 2;
  const y0 = top + 4 + PANEL + 5 + RIM + gap;
  const y1 = y0 + size;
  const chipY = y1 + 1.6 * pr + 8;
  const matY = chipY + CHIP.h + 8 + gap;
  const rowY = matY + matH + 10 + gap;
  Object.assign(view, { size, x0, y0, x1: x0 + size, y1, pr, chipY });
  Object.assign(view.panel, { x: 12, y: top + 4, w: W - 24, h: PANEL });
  Object.assign(view.mat, { x: 12, y: matY, w: W - 24, h: matH });
  Object.assign(view.tray, { x: 12, y: rowY, w: 108, h: ROW });
  Object.assign(view.btn, { x: 130, y: rowY, w: W - 142, h: ROW });
}

/** Every station as a share of the board's side. */
const STATIONS: readonly Point[] = Array.from({ length: 30 }, (_, station) => {
  const k = station % 5;
  if (station > 25) return diagonal([0, 0], [1, 1], [1, 2, 4, 5][station - 26]);
  if (station > 20) return diagonal([1, 0], [0, 1], station - 20);
  const way = k / 5;
  return (
    [
      [1, 1 - way],
      [1 - way, 0],
      [0, way],
      [way, 1],
    ] as const
  )[Math.floor(station / 5) % 4];
});
function diagonal(from: Point, to: Point, sixths: number): Point {
  return [from[0] + ((to[0] - from[0]) * sixths) / 6, from[1] + ((to[1] - from[1]) * sixths) / 6];
}

/** Pieces come from the corner where they began, and leave beside it. */
export function pos(station: number): Point {
  const { x0, y0, x1, y1, size, pr } = view;
  if (station === YUT_OUT) return [x1 - 3.2 * pr, y1 + 2.6 * pr];
  const [x, y] = STATIONS[station === YUT_HOME ? 20 : station];
  return [x0 + x * size, y0 + y * size];
}

/** The places of so many throws, in a row that leaves the way out free. */
export function chipsOf(n: number): Box[] {
  const { w, h, gap } = CHIP;
  const wide = n * (w + gap) - gap;
  const x = Math.min((E.W - wide) / 2, pos(YUT_OUT)[0] - 1.5 * view.pr - gap - wide);
  return Array.from({ length: n }, (_, i) => ({ x: x + i * (w + gap), y: view.chipY, w, h }));
}

/** `grown`: how far beside it a thumb may still land. */
export const inBox = ({ x, y, w, h }: Box, [px, py]: Point, grown = 0): boolean =>
  px >= x - grown && px <= x + w + grown && py >= y - grown && py <= y + h + grown;
