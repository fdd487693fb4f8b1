// Where the board, the tray and a dragged piece lie on the canvas.

import type { Point } from '../../base/geometry.ts';
import { E } from '../../engine/e.ts';
import type { Grid } from '../../kits/grid.ts';
import type { Drag } from './round.ts';
import { BP, type Cell } from './rules.ts';

const MAX_CELL = 52;
/** Cells between the finger and the bottom of the dragged piece, so that the finger does not hide it. */
const LIFT = 0.9;

export let grid: Grid;
/** The band below the board, and the side of a piece's cell in it. */
export let tray: { readonly y: number; readonly h: number; readonly spacing: number; readonly cell: number };

export function layout(): void {
  const height = E.bottom - E.top;
  const cell = Math.floor(Math.min((E.W - 24) / BP.n, (height - 150) / BP.n, MAX_CELL));
  const side = BP.n * cell;
  const [x, y] = [Math.round((E.W - side) / 2), Math.round(E.top + Math.max(8, (height - side - 140) / 2))];
  grid = { x, y, w: side, h: side, cell, columns: BP.n, rows: BP.n };

  const trayY = y + side + 24;
  const h = Math.min(120, E.bottom - trayY - 6);
  const spacing = Math.min(130, (E.W - 24) / BP.tray);
  // The longest pieces have five cells, either way.
  tray = { y: trayY, h, spacing, cell: Math.min(0.6 * cell, h / 5.2, spacing / 5.4) };
}

export const slotCenter = (slot: number): Point => [E.W / 2 + (slot - 1) * tray.spacing, tray.y + tray.h / 2];

/** Of these slots, the one that a press picks up. Only x decides, so the whole height below the board is a target. */
export function slotAt(slots: readonly number[], x: number, y: number): number | undefined {
  if (y < tray.y - 10) return undefined;
  const reach = Math.min(70, (E.W - 24) / 6 + 10);
  const distance = (slot: number) => Math.abs(slotCenter(slot)[0] - x);
  return slots.filter((slot) => distance(slot) <= reach).sort((a, b) => distance(a) - distance(b))[0];
}

/** The centre of a dragged piece. */
export const heldCenter = ({ piece, pointer: [x, y] }: Drag): Point => [x, y - (piece.height / 2 + LIFT) * grid.cell];

/** The cell nearest to the top left of a dragged piece. It may lie outside the board. */
export function dropCell(drag: Drag): Cell {
  const [x, y] = heldCenter(drag);
  const { width, height } = drag.piece;
  return [Math.round((y - grid.y) / grid.cell - height / 2), Math.round((x - grid.x) / grid.cell - width / 2)];
}
