// The tool buttons under a puzzle's board, and the usual layout of the two together.

import type { Box } from '../../base/geometry.ts';
import { clamp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { buttonRow, type CanvasButton } from '../buttons.ts';
import { fitGrid, type Grid } from '../grid.ts';
import { HINT_SEC } from './about.ts';
import { FRAME } from './board.ts';

/** Where the two buttons that every puzzle has stand. */
export interface ToolBoxes {
  readonly undo: Box;
  readonly hint: Box;
}

const UNDO_ICON = 'M9 4L4 9l5 5M4 9h10a5.5 5.5 0 0 1 0 11h-4';
const HINT_ICON = 'M9 18h6M10 21h4M9 18c0-3-3-4-3-8a6 6 0 0 1 12 0c0 4-3 5-3 8';
const MIN_HEIGHT_FOR_ICON = 60;

/** A button in the style of undo and hint. It shows its icon only when it is tall enough. */
export const toolButton = <Id extends string>(id: Id, label: string, icon: string, box: Box): CanvasButton<Id> => ({
  id,
  label,
  ...box,
  look: { size: 14, icon: box.h >= MIN_HEIGHT_FOR_ICON ? icon : undefined },
});

export type ToolId = keyof ToolBoxes;
export const undoAndHint = ({ undo, hint }: ToolBoxes): CanvasButton<ToolId>[] => [
  toolButton('undo', '되돌리기', UNDO_ICON, undo),
  toolButton('hint', `힌트 +${HINT_SEC}초`, HINT_ICON, hint),
];

const TOOL_ROW = { minHeight: 48, maxHeight: 64, gap: 16 };
/** The least height, in pixels, that the row of tools needs under a board. */
export const TOOL_SPACE = TOOL_ROW.gap + TOOL_ROW.minHeight + 2;

/** The box of the row of tools under a board. Spare height makes the row taller. */
export function toolRowUnder(board: Box, maxWidth: number): Box {
  const w = Math.min(E.W - 16, maxWidth);
  const y = board.y + board.h + TOOL_ROW.gap;
  return { x: (E.W - w) / 2, y, w, h: clamp(E.bottom - y - 2, TOOL_ROW.minHeight, TOOL_ROW.maxHeight) };
}

/** Puts a board at the top of the playfield, with undo and hint side by side under it. */
export function fitBoard(
  columns: number,
  rows: number,
  { maxWidth, maxCell }: { readonly maxWidth: number; readonly maxCell: number },
): { grid: Grid; tools: ToolBoxes } {
  const margin = Math.max(8, (E.W - maxWidth) / 2);
  const grid = { ...fitGrid(columns, rows, { margin, maxCell, above: FRAME, below: TOOL_SPACE }), y: E.top + FRAME };
  const [undo, hint] = buttonRow(toolRowUnder(grid, 460), 2, 6);
  return { grid, tools: { undo, hint } };
}
