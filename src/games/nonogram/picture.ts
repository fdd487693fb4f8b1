/*
 * Places the nonogram on the screen and paints it. `layout` must run first: it sets the module's
 * `grid`, `sheet` and `modeButton`, which the hit tests, the hint boxes and the drawing code all
 * read. `draw` then builds the frame from back to front, from the backing and blank cells through
 * clues and marks to the hint outlines and the mode switch. Parts that repeat are drawn through
 * cached sprites. Nothing here changes the round.
 */
import type { Box } from '../../base/geometry.ts';
import { clamp, ease, lerp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { buttonRow, inRect } from '../../kits/buttons.ts';
import { type Ctx, line, linear, plate } from '../../kits/draw.ts';
import { type Grid, middle, squareAt, squareBox } from '../../kits/grid.ts';
import { drawModeSwitch, type SwitchHalf } from '../../kits/mode-switch.ts';
import {
  cellDistance,
  cheer,
  drawBacking,
  FRAME,
  GOLD,
  outlineCell,
  RED,
  TOOL_SPACE,
  type ToolBoxes,
  toolRowUnder,
  waveHeight,
  waveProgress,
} from '../../kits/puzzle/index.ts';
import about from './about.ts';
import type { NonogramHint } from './hint.ts';
import type { Round } from './round.ts';
import { type Clue, EMPTY, FILL, type Line, lineOk } from './rules.ts';

const BACKING = '#081719';
/** Blank cells alternate between these in blocks of 5 × 5. */
const BLANKS = ['#1B3A40', '#153036'];
/**
 * Used both for the two shades of blank cells and for the heavier lines, so the two patterns
 * coincide.
 */
const BLOCK = 5;
/**
 * A hinted line takes the gold ink even when its clue is already met.
 */
const CLUE_INK = { open: '#D5E4EE', met: 'rgba(255,255,255,.3)', hinted: GOLD };
/** The colours at the top and the bottom of a filled cell. */
const TILE: Readonly<Record<'filled' | 'solved', [string, string]>> = {
  filled: ['#F4FBFF', '#C4DCE4'],
  solved: ['#5FEBDC', about.color],
};
const X_INK = '#7FA3AA';
/**
 * The order matters: `draw` picks a half by number, 0 for filling and 1 for X marks.
 */
const MODES: readonly [SwitchHalf, SwitchHalf] = [
  { label: '칠하기', color: about.c2, drawMark: (c, x, y, ink) => plate(c, x - 8, y - 8, 16, 16, 3, ink) },
  { label: 'X 표시', color: '#566478', drawMark: (c, x, y, ink) => drawCross(c, x, y, 7, ink) },
];

// ── layout ───────────────────────────────────────────────────────────────────────────────────────────────────────────

let grid: Grid;
/** The grid together with the clues to its left and above it. */
let sheet: Box;
let modeButton: Box;

const MAX_WIDTH = 620;
const MAX_CELL = 56;
/** The space for one number of a clue, in cells. */
const CLUE_STEP = { row: 0.62, column: 0.58 };
/** Pixels between the clues and the grid. */
const CLUE_GAP = 3;
/**
 * The mode switch's share of the tool row; undo and hint split what is left after a gap of 6.
 */
const MODE_SHARE = 0.44;

export function layout({ w, h, clues }: Round): ToolBoxes {
  // At least 1, because a line without runs still shows a 0 that needs room.
  const longest = (list: readonly Clue[]) => Math.max(1, ...list.map((clue) => clue.length));
  const left = CLUE_STEP.row * longest(clues.rows);
  const above = CLUE_STEP.column * longest(clues.cols);
  const top = E.top + FRAME;
  // The clues are measured in cells, so the cell size follows from one division. With 357 pixels,
  // 10 columns and a longest row clue of 4 numbers, that is 357 / (10 + 2.48) = 28.6, which at two
  // device pixels per pixel is rounded down to 28.5.
  const width = Math.min(E.W - 16, MAX_WIDTH) - CLUE_GAP;
  const height = E.bottom - top - TOOL_SPACE - CLUE_GAP;
  // Whole device pixels keep the lines crisp.
  const cell = Math.floor(E.dpr * Math.min(MAX_CELL, width / (w + left), height / (h + above))) / E.dpr;
  // Clue space is rounded to whole pixels, so that the grid's corner does not land on an arbitrary
  // fraction: 2.48 × 28.5 = 70.68 becomes 71, plus the gap.
  const clueW = Math.round(left * cell) + CLUE_GAP;
  const clueH = Math.round(above * cell) + CLUE_GAP;
  sheet = { x: Math.round((E.W - clueW - w * cell) / 2), y: top, w: clueW + w * cell, h: clueH + h * cell };
  grid = { x: sheet.x + clueW, y: top + clueH, w: w * cell, h: h * cell, cell, columns: w, rows: h };

  const row = toolRowUnder(sheet, 520);
  modeButton = { ...row, w: MODE_SHARE * row.w };
  const [undo, hint] = buttonRow({ ...row, x: row.x + modeButton.w + 6, w: row.w - modeButton.w - 6 }, 2, 6);
  return { undo, hint };
}

export const cellAt = (x: number, y: number): number => squareAt(grid, x, y);
export const cellBox = (cell: number): Box => squareBox(grid, cell);
export const isOnModeButton = (x: number, y: number): boolean => inRect(modeButton, x, y);

/** A row or column together with its clue. */
function lineBox({ t, k }: Pick<Line, 't' | 'k'>): Box {
  const { x, y, cell } = grid;
  // Starts from `sheet` rather than `grid`, so the band runs through the clue as well as the
  // cells.
  return t === 'r' ? { ...sheet, y: y + k * cell, h: cell } : { ...sheet, x: x + k * cell, w: cell };
}

/**
 * `hint` reports mistakes only when it found some, so `cells[0]` exists.
 */
export const hintBox = (hint: NonogramHint): Box => (hint.kind === 'line' ? lineBox(hint) : cellBox(hint.cells[0]));

export const cheerBoard = (): void => cheer(grid.x + grid.w / 2, grid.y + grid.h / 2, GOLD, about.color);

// ── drawing ──────────────────────────────────────────────────────────────────────────────────────────────────────────

export function draw(c: Ctx, round: Round): void {
  const { hint } = round;
  drawBacking(c, sheet, BACKING);
  // The blanks go down before the hint band, which would otherwise be hidden; clues and marks then
  // go over both.
  blankSheet().draw(sheet.x, sheet.y);
  if (hint?.kind === 'line') {
    const { x, y, w, h } = lineBox(hint);
    plate(c, x, y, w, h, 4, 'rgba(255,211,77,.18)');
  }
  for (const each of round.lines) drawClue(each, clueInk(each, round));
  if (round.over) drawFinishedPicture(c, round);
  else drawMarks(c, round);
  if (hint) outlineHint(c, hint);
  drawModeSwitch(c, modeButton, MODES, Number(round.mode === EMPTY), round.switchedAt);
}

/** The blank cells, and a stripe behind every other clue that leads the eye to its line. */
const blankSheet = spriteCache(() =>
  E.sprite(sheet.w, sheet.h, (c) => {
    const { cell, columns, rows } = grid;
    const stripe = (box: Box) => plate(c, box.x, box.y, box.w, box.h, 5, 'rgba(255,255,255,.055)');
    // Moves the sheet's corner to the sprite's origin, so the screen coordinates of `lineBox` and
    // `cellBox` can be used unchanged.
    c.translate(-sheet.x, -sheet.y);
    // The stripe is cut to the clue area and ends 2 pixels before the grid.
    for (let k = 0; k < rows; k += 2) stripe({ ...lineBox({ t: 'r', k }), w: grid.x - sheet.x - 2 });
    for (let k = 0; k < columns; k += 2) stripe({ ...lineBox({ t: 'c', k }), h: grid.y - sheet.y - 2 });
    for (let i = 0; i < columns * rows; i++) {
      const { x, y } = cellBox(i);
      // Adds the block's column and row, and an odd sum takes the second shade. On 10 columns cell
      // 7 gives 1 + 0, the second shade, and cell 57 gives 1 + 1, the first.
      const block = Math.floor((i % columns) / BLOCK) + Math.floor(i / columns / BLOCK);
      plate(c, x + 1, y + 1, cell - 2, cell - 2, 0.1 * cell, BLANKS[block % 2]);
    }
  }),
);

function clueInk(each: Line, { hint, g }: Round): string {
  if (hint?.kind === 'line' && hint.t === each.t && hint.k === each.k) return CLUE_INK.hinted;
  // A line with an empty clue counts as met from the start, and loses that as soon as one of its
  // cells is filled.
  return lineOk(each, g) ? CLUE_INK.met : CLUE_INK.open;
}

/** The last number of a clue is nearest the grid. */
function drawClue({ t, clue, cells }: Line, ink: string): void {
  const numbers = clue.length ? clue : [0];
  // The line's first cell supplies the coordinate across the line: y for a row, x for a column.
  const [x, y] = middle(grid, cells[0]);
  numbers.forEach((n, q) => {
    // Distance from the grid in number steps, to the middle of the number. For the clue 3, 1 the 3
    // lies 1.5 steps away and the 1 half a step.
    const back = (numbers.length - q - 0.5) * grid.cell;
    if (t === 'r') numberSprite(n, ink).drawCentered(grid.x - CLUE_GAP - back * CLUE_STEP.row, y);
    else numberSprite(n, ink).drawCentered(x, grid.y - CLUE_GAP - back * CLUE_STEP.column);
  });
}

const numberSprite = spriteCache((n: number, ink: string) =>
  E.sprite(grid.cell, grid.cell, (_, side) => {
    // The limits keep numbers legible on small cells and modest on large ones: side 30 gives 17.4,
    // while side 56 would give 32.5 and is held at 20.
    const size = clamp(0.58 * side, 9, 20);
    E.text(String(n), side / 2, side / 2 + 1, size, ink, 800, 'center', 'middle', CLUE_STEP.row * side - 1);
  }),
);

function drawMarks(c: Ctx, { g, paintedAt }: Round): void {
  g.forEach((state, i) => {
    // A fresh mark springs from 0.55 of its size to full size, slightly overshooting on the way.
    const scale = lerp(0.55, 1, ease.outBack(E.progress(paintedAt[i], 0.16)));
    if (state === FILL) tileSprite(...TILE.filled).drawCentered(...middle(grid, i), scale);
    else if (state === EMPTY) crossSprite().drawCentered(...middle(grid, i), scale);
  });
  // Drawn after the marks, so that the tiles do not cover the block lines.
  drawBlockLines(c);
}

function drawBlockLines(c: Ctx): void {
  const { x, y, w, h, cell, columns, rows } = grid;
  c.fillStyle = '#5F8288';
  // The `<=` includes the far edge: 10 columns get lines at 0, 5 and 10. Shifting by 0.8, half the
  // thickness, centres each line on its boundary.
  for (let k = 0; k <= columns; k += BLOCK) c.fillRect(x + k * cell - 0.8, y - 0.8, 1.6, h + 1.6);
  for (let k = 0; k <= rows; k += BLOCK) c.fillRect(x - 0.8, y + k * cell - 0.8, w + 1.6, 1.6);
}

/** A wave from the top left corner colours the picture, in the same time on every board size. */
function drawFinishedPicture(c: Ctx, { g, w, solvedAt }: Round): void {
  // The block lines fade out once the puzzle is solved, and X marks are no longer drawn, which
  // leaves just the picture.
  c.globalAlpha = 1 - E.progress(solvedAt, 0.4);
  drawBlockLines(c);
  // Without this reset the tiles would fade along with the lines.
  c.globalAlpha = 1;
  g.forEach((state, i) => {
    if (state !== FILL) return;
    // Scales distances to a board 10 wide: 5 cells on a side of 5 and 15 on a side of 15 both
    // become 10.
    const distance = (cellDistance(w, 0, i) * 10) / w;
    const tile = waveProgress(solvedAt, distance) < 0.4 ? TILE.filled : TILE.solved;
    tileSprite(...tile).drawCentered(...middle(grid, i), 1 + 0.22 * waveHeight(solvedAt, distance));
  });
}

const tileSprite = spriteCache((top: string, bottom: string) =>
  E.sprite(grid.cell, grid.cell, (c, side) => {
    // The bottom colour, darkened by the second plate, shows as a lip under the shorter gradient
    // face. With side 50 the base is 48 high and the face 44, leaving 4.
    plate(c, 1, 1, side - 2, side - 2, 0.1 * side, bottom);
    plate(c, 1, 1, side - 2, side - 2, 0.1 * side, 'rgba(0,40,50,.25)');
    plate(c, 1, 1, side - 2, 0.92 * side - 2, 0.1 * side, linear(c, [0, 0], [0, side], top, bottom));
  }),
);

const crossSprite = spriteCache(() =>
  E.sprite(grid.cell, grid.cell, (c, side) => drawCross(c, side / 2, side / 2, 0.2 * side, X_INK)),
);

function drawCross(c: Ctx, x: number, y: number, reach: number, ink: string): void {
  // Keeps the strokes visible on small cells: a reach of 4 would give 1.32 and is raised to 1.4,
  // while a reach of 7 gives 2.31.
  const width = Math.max(1.4, 0.33 * reach);
  line(c, [x - reach, y - reach], [x + reach, y + reach], ink, width);
  line(c, [x + reach, y - reach], [x - reach, y + reach], ink, width);
}

function outlineHint(c: Ctx, hint: NonogramHint): void {
  const outlineAll = (cells: readonly number[], color: string) => {
    for (const cell of cells) outlineCell(c, cellBox(cell), color);
  };
  if (hint.kind === 'wrong') {
    outlineAll(hint.cells, RED);
    return;
  }
  outlineAll(hint.fill, GOLD);
  // Dashes set cells to be crossed out apart from the solid outlines of cells to be filled.
  c.setLineDash([4, 3]);
  outlineAll(hint.empty, 'rgba(255,211,77,.7)');
  // The dash pattern belongs to the canvas context and would otherwise carry over to lines drawn
  // later, starting with the mode switch.
  c.setLineDash([]);
}
