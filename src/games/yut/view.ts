import type { Box, Point } from '../../base/geometry.ts';
import { clamp, patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { YUT_HOME, YUT_OUT } from './rules.ts';

// The layout, from top to bottom: the seats' panels, the board, the chips of the unused throws, the mat for the sticks,
// and a row with the player's pieces at home and the throw button. On a low screen the mat shrinks into that row, so that
// the board keeps its size.

const PANEL = 58;
const CHIP = { w: 58, h: 36, gap: 8 };
const ROW = 48;
/** The least and the greatest height of a mat that has a row of its own. */
const MAT = [64, 156] as const;
/** The width of the wood around the board's outer road. */
export const RIM = 20;
const MARGIN = 12;
const GAP = 8;
const NOWHERE: Box = { x: 0, y: 0, w: 0, h: 0 };

export const view = {
  panel: NOWHERE,
  /** The side and the corners of the outer road, and a piece's radius. */
  size: 0,
  x0: 0,
  y0: 0,
  x1: 0,
  y1: 0,
  pr: 0,
  chipY: 0,
  /** The mat is in the bottom row. */
  compact: false,
  mat: NOWHERE,
  tray: NOWHERE,
  btn: NOWHERE,
};

export function fit(): void {
  const { W, top, bottom } = E;
  const aboveBoard = 4 + PANEL + 5 + RIM;
  const belowBoard = RIM + GAP + CHIP.h + GAP + ROW;
  const room = bottom - top - aboveBoard - belowBoard;
  const size = Math.min(room, W - 2 * (RIM + 5), 520);
  const spare = room - size - GAP;
  const compact = spare < MAT[0];
  const matH = compact ? ROW + clamp(spare, 0, 24) : Math.min(spare, MAT[1]);
  const rowsH = compact ? matH : matH + GAP + ROW;
  const air = (room + ROW - size - rowsH) / 4;

  const x0 = (W - size) / 2;
  const y0 = top + aboveBoard + air;
  const chipY = y0 + size + RIM + GAP;
  const rows = { x: MARGIN, y: chipY + CHIP.h + GAP + air, w: W - 2 * MARGIN, h: matH };
  patch(view, { size, x0, y0, x1: x0 + size, y1: y0 + size, pr: Math.max(9, size / 26), chipY, compact });
  patch(view, compact ? oneRow(rows) : twoRows(rows, GAP + air));
  view.panel = { ...rows, y: top + 4, h: PANEL };
}

function twoRows(mat: Box, gap: number) {
  const tray = { x: mat.x, y: mat.y + mat.h + gap, w: 108, h: ROW };
  return { mat, tray, btn: { ...tray, x: tray.x + tray.w + 10, w: mat.w - tray.w - 10 } };
}

function oneRow(row: Box) {
  const [trayW, matW] = [76, 1.6 * row.h];
  return {
    tray: { ...row, w: trayW },
    btn: { ...row, x: row.x + trayW + GAP, w: row.w - trayW - matW - 2 * GAP },
    mat: { ...row, x: row.x + row.w - matW, w: matW },
  };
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

/** A station's centre. New pieces start at the bottom-right corner, and go out beside it. */
export function pos(station: number): Point {
  const { x0, y0, x1, y1, size, pr } = view;
  if (station === YUT_OUT) return [x1 - 3.2 * pr, y1 + 2.6 * pr];
  const [x, y] = STATIONS[station === YUT_HOME ? 20 : station];
  return [x0 + x * size, y0 + y * size];
}

/** The boxes of `n` chips: centred if there is room, left of the place where pieces go out, narrower when they are many. */
export function chipsOf(n: number): Box[] {
  const right = pos(YUT_OUT)[0] - 1.5 * view.pr;
  const step = Math.min(CHIP.w + CHIP.gap, (right - MARGIN) / n);
  const x = Math.min((E.W + CHIP.gap - n * step) / 2, right - n * step);
  const w = (step * CHIP.w) / (CHIP.w + CHIP.gap);
  return Array.from({ length: n }, (_, i) => ({ x: x + i * step, y: view.chipY, w, h: CHIP.h }));
}

/** A chip is smaller than a thumb, so presses just beside it count too. */
export const touchArea = ({ x, y, w, h }: Box): Box => ({ x: x - 3, y: y - 6, w: w + 6, h: h + 12 });
