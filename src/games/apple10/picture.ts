/*
 * Draws the round in every frame and owns the grid that turns cells into pixels, which the input
 * handlers read too. layout has to run before anything uses the grid. draw only reads the round
 * and paints from back to front: panel, resting apples, rectangle, selected apples, effects, and
 * last the sum or the hint. Apples are sprites cached by colour and digit, and the effects take
 * their progress from the time stored with them.
 */
import type { Box } from '../../base/geometry.ts';
import { E } from '../../engine/e.ts';
import { font } from '../../engine/paint.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { type Ctx, disc, HEADSHAKE, headshake, line, linear, outline, plate, ring } from '../../kits/draw.ts';
import { fitGrid, type Grid, middle, squareBox } from '../../kits/grid.ts';
import { type Miss, POP, type Pop, type Round } from './round.ts';
import { APPLE, applesIn, type Board, type Rect, rectBetween, sumOf } from './rules.ts';

export const RED = '#FF4D5E';
export const GOLD = '#FFD35C';
/** Pixels by which the panel reaches beyond the apples. */
const PANEL = 6;

/** The colours of a rectangle whose sum is under ten, ten, or over ten. */
interface Colors {
  readonly apple: string;
  readonly line: string;
  readonly fill: string;
  readonly label: string;
}
const UNDER: Colors = { apple: '#FF7A86', line: 'rgba(255,255,255,.7)', fill: 'rgba(255,255,255,.08)', label: '#fff' };
const TEN: Colors = { apple: '#3DDC97', line: '#3DDC97', fill: 'rgba(61,220,151,.2)', label: '#3DDC97' };
const OVER: Colors = { apple: '#FF8A9A', line: '#FF5A79', fill: 'rgba(255,255,255,.08)', label: '#FF5A79' };
/**
 * A sum of 7 is drawn as under, 10 as ten, 12 as over.
 */
const colorsOf = (sum: number): Colors => (sum === APPLE.sum ? TEN : sum > APPLE.sum ? OVER : UNDER);

/**
 * Replaced as a whole by layout. Importers see the new one, but must not keep a copy across a
 * resize.
 */
export let grid: Grid;

export function layout(): void {
  grid = fitGrid(APPLE.cols, APPLE.rows, { margin: 10, above: 18, below: 18, maxCell: 46 });
}

/**
 * Both corners belong to the rectangle, hence the + 1: [0, 0, 0, 2] is three cells wide and one
 * high.
 */
export function boxOf([top, left, bottom, right]: Rect): Box {
  const { x, y } = squareBox(grid, top * APPLE.cols + left);
  return { x, y, w: (right - left + 1) * grid.cell, h: (bottom - top + 1) * grid.cell };
}

// ── the apple ────────────────────────────────────────────────────────────────────────────────────────────────────────

const apple = spriteCache((color: string, digit: number) =>
  E.sprite(grid.cell, grid.cell, (c, cell) => paintApple(c, cell, color, digit)),
);

function paintApple(c: Ctx, cell: number, color: string, digit: number): void {
  const r = 0.42 * cell;
  const x = cell / 2;
  const y = cell / 2 + 0.06 * r;
  // A see-through layer, lighter at the top and darker at the bottom, so the same shade suits each
  // apple colour.
  const shade = linear(c, [0, y - r], [0, y + r], '#ffffff29', [0.45, '#78001e00'], '#78001e6b');
  disc(c, x, y, r, color);
  disc(c, x, y, r, shade);

  c.lineCap = 'round';
  line(c, [x, y - 0.84 * r], [x + 0.03 * r, y - 1.12 * r], '#6B2A12', 0.055 * cell);
  c.fillStyle = '#4CC15A';
  c.beginPath();
  c.moveTo(x + 0.04 * r, y - 0.92 * r);
  // Out to the tip at the upper right; the next curve returns to the start and closes the leaf.
  c.quadraticCurveTo(x + 0.12 * r, y - 1.26 * r, x + 0.6 * r, y - 1.12 * r);
  c.quadraticCurveTo(x + 0.48 * r, y - 0.8 * r, x + 0.04 * r, y - 0.92 * r);
  c.fill();

  c.fillStyle = 'rgba(255,255,255,.62)';
  c.beginPath();
  c.ellipse(x - 0.55 * r, y - 0.5 * r, 0.2 * r, 0.12 * r, -0.8, 0, 2 * Math.PI);
  c.fill();
  paintDigit(c, String(digit), x, y + 0.06 * r, Math.round(0.46 * cell));
}

/** White with a dark outline, which keeps it legible on the bright colours. */
function paintDigit(c: Ctx, digit: string, x: number, y: number, size: number): void {
  c.font = font(size, 900);
  c.textAlign = 'center';
  c.textBaseline = 'middle';
  c.lineJoin = 'round';
  c.strokeStyle = 'rgba(90,0,24,.5)';
  c.lineWidth = 0.16 * size;
  // Stroked before the white goes on top, so only the outer half of the line shows. In a cell of
  // 37 px the digit is 17 px high and the edge about 1.4 px.
  c.strokeText(digit, x, y);
  E.text(digit, x, y, size, '#fff', 900);
}

// ── every frame ──────────────────────────────────────────────────────────────────────────────────────────────────────

export function draw(c: Ctx, { board, drag, hint, pops, miss }: Round): void {
  plate(c, grid.x - PANEL, grid.y - PANEL, grid.w + 2 * PANEL, grid.h + 2 * PANEL, 14, 'rgba(255,255,255,.04)');
  const rect = drag && rectBetween(drag.from, drag.to);
  const selected = rect ? applesIn(board, rect) : [];
  // release in the game judges with the same two functions, so a rectangle shown as ten is one
  // that will be accepted.
  const sum = sumOf(board, selected);
  board.forEach((digit, cell) => {
    // Cells at 0 are empty. Selected apples wait until the rectangle is drawn, or its fill would
    // lie over them.
    if (digit && !selected.includes(cell)) drawApple(cell, digit, RED, grown(cell));
  });
  if (rect) drawRect(c, rect, sum);
  for (const cell of selected) drawApple(cell, board[cell], colorsOf(sum).apple, 1.06);
  for (const pop of pops) drawPop(c, pop);
  // A new drag hides the refused rectangle at once.
  if (miss && !rect) drawMiss(c, miss, board);
  if (rect) drawSum(c, rect, sum);
  else if (hint) drawHint(c, hint);
}

/** An apple's scale, 0 to 1: at the start of a round the apples grow row by row. */
function grown(cell: number): number {
  // Each row starts 0.01 s after the one above: row 15 begins at 0.15 s and is full at 0.35.
  const progress = E.progress(0.01 * Math.floor(cell / APPLE.cols), 0.2);
  // Fast at first, then slowing: half the time gives 0.75 of the size.
  return progress * (2 - progress);
}

function drawApple(cell: number, digit: number, color: string, scale: number): void {
  apple(color, digit).drawCentered(...middle(grid, cell), scale);
}

function drawRect(c: Ctx, rect: Rect, sum: number): void {
  const { x, y, w, h } = boxOf(rect);
  const colors = colorsOf(sum);
  plate(c, x, y, w, h, 8, colors.fill);
  outline(c, colors.line, 2.5);
}

/** The sum stands above the rectangle, where the finger does not hide it; in the top row, below it. */
function drawSum(c: Ctx, rect: Rect, sum: number): void {
  const { x, y, w, h } = boxOf(rect);
  const colors = colorsOf(sum);
  // The label's top edge lies 26 px above the rectangle. With cells of 30 px or more, only a
  // rectangle that starts in the top row meets this condition.
  const labelY = y < grid.y + 30 ? y + h + 14 : y - 14;
  plate(c, x + w / 2 - 18, labelY - 12, 36, 24, 12, '#1C0A12');
  outline(c, colors.line, 1.5);
  E.text(String(sum), x + w / 2, labelY + 1, 18, colors.label, 900);
}

/** A refused rectangle shakes and fades out, still showing its sum. */
function drawMiss(c: Ctx, { rect, at }: Miss, board: Board): void {
  const progress = E.progress(at, HEADSHAKE);
  // The round keeps its last miss after the shake is over, so it is skipped here.
  if (progress === 1) return;
  const sum = sumOf(board, applesIn(board, rect));
  c.save();
  c.translate(headshake(at), 0);
  // Fades slowly at first: halfway through, 0.75 is still visible.
  c.globalAlpha = 1 - progress ** 2;
  drawRect(c, rect, sum);
  drawSum(c, rect, sum);
  c.restore();
}

function drawPop(c: Ctx, { cell, digit, at }: Pop): void {
  const progress = E.progress(at, POP);
  if (progress === 1) return;
  c.globalAlpha = 1 - progress;
  // Starts at the colour and scale of a selected apple, so nothing jumps on release, and grows to
  // 1.46. Digit 0 comes from the practice, where the apple itself is still on the board.
  if (digit) drawApple(cell, digit, TEN.apple, 1.06 + 0.4 * progress);
  ring(c, ...middle(grid, cell), (0.3 + 0.3 * progress) * grid.cell, GOLD, 3);
  c.globalAlpha = 1;
}

function drawHint(c: Ctx, rect: Rect): void {
  const { x, y, w, h } = boxOf(rect);
  // Swings between 0 and 0.9, about once a second.
  c.globalAlpha = Math.max(0, 0.45 + 0.45 * Math.sin(6 * E.clock));
  c.setLineDash([7, 5]);
  E.rr(x, y, w, h, 8);
  outline(c, TEN.line, 3);
  // Dashes and alpha stay set on the context, so without these resets later drawing would be
  // dashed and faint.
  c.setLineDash([]);
  c.globalAlpha = 1;
}
