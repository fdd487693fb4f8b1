/*
 * Places the board and its buttons, finds what lies under a point, and paints the round. `layout`
 * fills the module variables `board`, `digitButtons` and `tools`, which hit tests and drawing
 * share, so it has to run before either. Drawing only reads the round: animations are worked out
 * from their start times in each frame, so nothing has to be advanced or cleaned up.
 */
import type { Box } from '../../base/geometry.ts';
import { clamp, ease, lerp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { btnAt, button, buttonRow, type CanvasButton, inRect } from '../../kits/buttons.ts';
import { type Ctx, headshake, outline, plate } from '../../kits/draw.ts';
import { fitGrid, type Grid, middle, squareAt, squareBox } from '../../kits/grid.ts';
import {
  cellDistance,
  cheer,
  GOLD,
  outlineCell,
  RED,
  type ToolBoxes,
  toolButton,
  waveHeight,
} from '../../kits/puzzle/index.ts';
import { boxOf, CELLS, conflicts, digitsOf, type Mask, PEERS, UNITS } from './board.ts';
import type { Hint } from './hint.ts';
import type { Round, Tool } from './round.ts';

const INK = { given: '#F2F4FF', own: '#7FA6FF', wrong: RED, note: '#A9B8E8' };
/** Lighter inks, for contrast on the bright background of the selected cell. */
const INK_SELECTED = { ...INK, own: '#DCE7FF', wrong: '#FFC4CE' };
/**
 * One colour per role of a cell; `backgroundOf` decides which role wins when a cell has several.
 */
const BACKGROUND = {
  boxes: ['#20264B', '#1C2142'],
  peer: '#2A3266',
  area: '#3B3A1E',
  eliminated: '#3A2E52',
  same: '#33407E',
  selected: '#3F5BC4',
};

const MEMO_ON = '#B8901E';
const ERASE_ICON = 'M20 20H9l-5-5a2 2 0 0 1 0-3l8-8a2 2 0 0 1 3 0l5 5a2 2 0 0 1 0 3l-8 8M8 8l8 8';
const MEMO_ICON = 'M4 20l1-5L16 4l4 4L9 19zM13 7l4 4';
const DIGITS = [1, 2, 3, 4, 5, 6, 7, 8, 9];

// ── layout ───────────────────────────────────────────────────────────────────────────────────────────────────────────

let board: Grid;
/**
 * While this is empty, `findIndex` gives -1 and `digitAt` therefore reports 0, no digit.
 */
let digitButtons: readonly Box[] = [];
let tools: readonly CanvasButton<Tool>[] = [];

const MAX_WIDTH = 520;
const GAP = 4;
/** The least height of the digit pad and the tools together, and the spare height at which they are tallest. */
const CONTROLS = { height: 126, tallAtSpare: 60 };

/** The board, the digit pad under it, then the tools. Spare height makes the buttons taller. */
export function layout(): ToolBoxes {
  // Leaves 8 on either side until the cap is reached: a width of 400 gives 384, and 536 or more
  // gives 520.
  const w = Math.min(E.W - 16, MAX_WIDTH);
  const x = (E.W - w) / 2;
  // The spread keeps the size that `fitGrid` chose but pins the board near the top, so that
  // leftover height collects below it, where the buttons can use it.
  board = { ...fitGrid(9, 9, { margin: x, above: 4, below: CONTROLS.height }), y: E.top + 4 };
  const spare = E.bottom - board.y - board.h - CONTROLS.height;
  // A spare height of 30 gives 0.5, hence a pad of 62 and tools of 54. At 0 the gaps and rows take
  // 12 + 54 + 10 + 44 = 120 of the reserved 126. The clamp stops the buttons from shrinking below
  // that when space is short.
  const tall = clamp(spare / CONTROLS.tallAtSpare, 0, 1);
  const pad = { x, y: board.y + board.h + 12, w, h: lerp(54, 70, tall) };
  // The order of the names is the order on screen. Undo and hint are handed back to the caller,
  // while erase and memo become this game's own tools.
  const [undo, erase, memo, hint] = buttonRow({ x, y: pad.y + pad.h + 10, w, h: lerp(44, 64, tall) }, 4, GAP);
  digitButtons = buttonRow(pad, 9, GAP);
  tools = [toolButton('erase', '지우기', ERASE_ICON, erase), toolButton('memo', '메모', MEMO_ICON, memo)];
  return { undo, hint };
}

export const cellAt = (x: number, y: number): number => squareAt(board, x, y);
export const cellBox = (cell: number): Box => squareBox(board, cell);
/** The digit whose button is under a point; 0 for none. */
export const digitAt = (x: number, y: number): number => 1 + digitButtons.findIndex((b) => inRect(b, x, y));
export const toolAt = (x: number, y: number): Tool | undefined => btnAt(tools, x, y)?.id;

/**
 * Uses the fill colour and opacity that the caller has set on the context.
 */
function fillCell(c: Ctx, cell: number): void {
  const { x, y, w, h } = cellBox(cell);
  c.fillRect(x, y, w, h);
}

// ── drawing ──────────────────────────────────────────────────────────────────────────────────────────────────────────

export function draw(c: Ctx, round: Round): void {
  // The hint's outline comes after the board and the digits so that neither covers it.
  drawBoard(c, round);
  drawDigits(round);
  if (round.hint) outlineHint(c, round.hint);
  drawPad(c, round);
  drawTools(c, round);
}

function drawBoard(c: Ctx, round: Round): void {
  const { x, y, cell, w: side } = board;
  plate(c, x - 4, y - 4, side + 8, side + 8, 12, '#0A0D20');
  // The clip trims the square corner cells to the rounded board. It is lifted before the border is
  // drawn, because the border straddles the edge and would lose its outer half.
  c.save();
  E.rr(x, y, side, side, 8);
  c.clip();
  for (const i of CELLS) {
    c.fillStyle = backgroundOf(i, round);
    fillCell(c, i);
  }
  drawWave(c, round);
  // Thin lines come first, so the thick box lines lie unbroken over them. Subtracting half the
  // width centres a line on the cell boundary: with cells of 40, the line at step 3 covers 119 to
  // 121.
  for (const [color, width, steps] of LINES) {
    c.fillStyle = color;
    for (const n of steps) {
      c.fillRect(x + n * cell - width / 2, y, width, side);
      c.fillRect(x, y + n * cell - width / 2, side, width);
    }
  }
  c.restore();
  E.rr(x, y, side, side, 8);
  outline(c, THICK, 2);
}
const THICK = '#7484C9';
const LINES = [
  ['#39427A', 1, [1, 2, 4, 5, 7, 8]],
  [THICK, 2, [3, 6]],
] as const;

/**
 * The first match wins, so the selection stays visible under a hint, and a hint's colours hide the
 * plain tint of the peers.
 */
function backgroundOf(i: number, { sel, grid, hint }: Round): string {
  if (i === sel) return BACKGROUND.selected;
  // Empty cells hold 0, so without the check of `grid[sel]` selecting one would highlight the
  // other empty cells as equal digits.
  if (sel >= 0 && grid[sel] && grid[i] === grid[sel]) return BACKGROUND.same;
  if (hint && 'pre' in hint && hint.pre.some(({ cells }) => cells.includes(i))) return BACKGROUND.eliminated;
  if (hint && hintArea(hint).includes(i)) return BACKGROUND.area;
  if (sel >= 0 && PEERS[sel].includes(i)) return BACKGROUND.peer;
  // Neighbouring boxes differ in parity, which gives a checkerboard of boxes.
  return BACKGROUND.boxes[boxOf(i) % 2];
}

/** The cells that explain a hint: the unit of a hidden single, otherwise the cell's peers. */
function hintArea(hint: Hint): readonly number[] {
  // A hint about mistakes has neither a unit nor a single cell `i`, so it must leave before the
  // lookup below.
  if (hint.kind === 'wrong') return [];
  return 'unit' in hint ? UNITS[hint.unit] : PEERS[hint.i];
}

/** Each cell lights up after a delay that grows with its distance from the wave's origin. */
function drawWave(c: Ctx, { wave }: Round): void {
  if (E.progress(wave.at, 1.2) === 1) return;
  c.fillStyle = '#9DB8FF';
  for (const i of wave.cells) {
    c.globalAlpha = 0.6 * waveHeight(wave.at, cellDistance(9, i, wave.from));
    fillCell(c, i);
  }
  // The grid lines follow on the same context and would otherwise be drawn faint.
  c.globalAlpha = 1;
}

/** Sparks at the cell that completed the puzzle. */
export const cheerAt = (cell: number): void => cheer(...middle(board, cell), GOLD, INK.own);

function drawDigits(round: Round): void {
  const { given, grid, notes, sel, refused } = round;
  // Marks digits repeated within a row, column or box. A digit that merely differs from the
  // solution is not coloured until it clashes.
  const wrong = conflicts(grid);
  for (const i of CELLS) {
    const [x, y] = middle(board, i);
    if (grid[i]) {
      const shake = i === refused.cell ? headshake(refused.at) : 0;
      const ink = i === sel ? INK_SELECTED : INK;
      // A clash outranks the given ink, so a given digit turns red too when the player repeats it
      // nearby.
      const color = wrong.has(i) ? ink.wrong : given[i] ? ink.given : ink.own;
      digitSprite(grid[i], color, given[i] ? 800 : 700).drawCentered(x + shake, y, popScale(i, round));
    } else if (notes[i]) {
      notesSprite(notes[i], INK.note).drawCentered(x, y);
      // Notes of 96 hold 5 and 6; with a 5 selected, 96 & 32 leaves 32, and only the 5 is painted
      // again in white. An empty selected cell tests bit 0, which stands for no digit.
      const selectedDigit = notes[i] & (1 << grid[sel]);
      if (selectedDigit) notesSprite(selectedDigit, '#fff').drawCentered(x, y);
    }
  }
}

// Sprites, because a board full of notes has hundreds of characters.
const digitSprite = spriteCache((digit: number, color: string, weight: number) =>
  E.sprite(board.cell, board.cell, (_, side) =>
    E.text(String(digit), side / 2, side / 2 + 1, 0.58 * side, color, weight),
  ),
);

const notesSprite = spriteCache((mask: Mask, color: string) =>
  E.sprite(board.cell, board.cell, (_, side) => {
    for (const d of digitsOf(mask)) {
      // Notes sit in a 3 by 3 pattern: 6 gets column 2 and row 1, so its centre is at 0.8 and 0.5
      // of the side.
      const [column, row] = [(d - 1) % 3, Math.floor((d - 1) / 3)];
      E.text(String(d), side * (0.2 + 0.3 * column), side * (0.2 + 0.3 * row) + 1, 0.24 * side, color, 700);
    }
  }),
);

const popScale = (i: number, { written }: Round): number =>
  i === written.cell ? lerp(1.3, 1, ease.outCubic(E.progress(written.at, 0.18))) : 1;

function outlineHint(c: Ctx, hint: Hint): void {
  const [cells, color] = hint.kind === 'wrong' ? [hint.cells, RED] : [[hint.i], GOLD];
  for (const cell of cells) outlineCell(c, cellBox(cell), color);
}

/** Each button shows its digit and how many of that digit are still missing. */
function drawPad(c: Ctx, { grid, memo, pressed }: Round): void {
  const tint = memo ? '255,211,77' : '120,160,255';
  for (const d of DIGITS) {
    const { x, y, w, h } = digitButtons[d - 1];
    // Falls below 0 when the player has placed a digit more than nine times; the tests for `left >
    // 0` then treat it as finished.
    const left = 9 - grid.filter((digit) => digit === d).length;
    const ink = left > 0 ? (memo ? GOLD : '#fff') : 'rgba(255,255,255,.35)';
    // Fades from 1 to 0 after a press, taking the opacity of an unfinished digit's button from
    // 0.36 back to 0.16.
    const light = d === pressed.button ? 1 - E.progress(pressed.at, 0.25) : 0;
    plate(c, x, y, w, h, 12, `rgba(${tint},${(left > 0 ? 0.16 : 0.06) + 0.2 * light})`);
    E.text(String(d), x + w / 2, y + 0.4 * h, 28, ink);
    E.text(left > 0 ? String(left) : '✓', x + w / 2, y + 0.79 * h, 12, 'rgba(255,255,255,.65)', 700);
  }
}

function drawTools(c: Ctx, { memo, pressed }: Round): void {
  for (const tool of tools) {
    const on = tool.id === 'memo' && memo;
    // `pressed.button` may also be a digit, which matches no tool and leaves this undefined.
    const pressedAt = tool.id === pressed.button ? pressed.at : undefined;
    button(c, tool, on ? '메모 켬' : tool.label, { ...tool.look, on, color: MEMO_ON, pressedAt });
  }
}
