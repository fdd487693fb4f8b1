/*
 * Paints the whole picture of the block puzzle from the round and the clock, without changing the
 * round. Each frame goes from back to front: panel, board, landing preview, clearing effect, tray,
 * and the dragged piece on top. Animations compare a stored start time with the current clock, so
 * finished ones need no clean-up. Blocks of every size come from one cell-sized sprite per colour,
 * scaled when drawn.
 */
import type { Point } from '../../base/geometry.ts';
import { ease, lerp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { darken, lighten } from '../../kits/color.ts';
import { type Ctx, headshake, linear, outline, plate } from '../../kits/draw.ts';
import { middle, squareBox } from '../../kits/grid.ts';
import { dropCell, grid, heldCenter, slotCenter, tray } from './layout.ts';
import type { Drag, Round } from './round.ts';
import { BP, canPlaceAny, covered, fits, fullLines, type Line, type Piece, withPiece } from './rules.ts';

/** A piece that fits nowhere. */
const GREY = '#555a75';
const SHADOW = '#000000';
const FRAME = 6;

// Seconds of each animation.
const PICK_UP = 0.09;
const FLY_BACK = 0.18;
const DEAL = 0.26;
const LAND = 0.22;
const CLEAR = 0.35;

const panel = spriteCache(() => E.sprite(grid.w + 2 * FRAME, grid.h + 2 * FRAME, paintPanel));
const block = spriteCache((color: string) => E.sprite(grid.cell, grid.cell, (c, size) => paintBlock(c, size, color)));

function paintPanel(c: Ctx, w: number, h: number): void {
  plate(c, 0.5, 0.5, w - 1, h - 1, 14, linear(c, [0, 0], [0, h], '#0C1230', '#0E1130'));
  outline(c, linear(c, [0, 0], [0, h], '#4FB3FF55', '#6C5CFF44'), 1);
  // squareBox answers in canvas coordinates, while the sprite has its own origin. The shift puts
  // the corner of the grid at (FRAME, FRAME).
  c.translate(FRAME - grid.x, FRAME - grid.y);
  for (let square = 0; square < BP.n * BP.n; square++) {
    const { x, y } = squareBox(grid, square);
    plate(c, x + 2, y + 2, grid.cell - 4, grid.cell - 4, 5, 'rgba(140,170,255,.1)');
  }
}

/**
 * Stacks three plates: dark at full height, light at 91% of it, and the face one pixel lower. With
 * size 52 the side is 49 and the light plate 44.59 high, so a dark lip of about 4.4 stays visible
 * below and a thin lit edge above.
 */
function paintBlock(c: Ctx, size: number, color: string): void {
  const inset = 1.5;
  const side = size - 2 * inset;
  const radius = Math.max(3, 0.18 * size);
  const face = 0.91 * side;
  plate(c, inset, inset, side, side, radius, darken(color, 0.42));
  plate(c, inset, inset, side, face, radius, lighten(color, 0.55));
  plate(c, inset, inset + 1, side, face - 1, radius, linear(c, [0, 0], [0, size], color, darken(color, 0.14)));
  const rim = inset + 0.07 * size;
  const gloss = linear(c, [0, rim], [0, 0.44 * size], 'rgba(255,255,255,.42)', 'rgba(255,255,255,.08)');
  plate(c, rim, rim, size - 2 * rim, 0.32 * side, 0.65 * radius, gloss);
}

// ── every frame ──────────────────────────────────────────────────────────────────────────────────────────────────────

export function draw(c: Ctx, round: Round): void {
  panel().draw(grid.x - FRAME, grid.y - FRAME);
  drawBoard(c, round);
  drawLanding(c, round);
  drawClearing(c, round);
  drawShelf(c);
  drawTray(round);
  if (round.drag) drawDragged(c, round.drag);
}

function drawBoard(c: Ctx, { board, landed, overAt }: Round): void {
  // Fades from 1 to 0 over LAND seconds. Squares that the placement cleared at once are null by
  // now and get no gleam.
  const gleam = landed ? 1 - E.progress(landed.at, LAND) : 0;
  board.forEach((color, square) => {
    if (!color) return;
    const at = middle(grid, square);
    block(color).drawCentered(...at);
    if (gleam && landed?.squares.includes(square)) overlay(c, '#FFFFFF', at, 0.55 * gleam);
    // A lost board turns grey from the top down.
    if (overAt !== null) overlay(c, GREY, at, 0.75 * E.progress(overAt + 0.2 + square / 130, 0.25));
  });
}

/**
 * Leaves the alpha at 1, whatever it was before.
 */
function overlay(c: Ctx, color: string, at: Point, alpha: number, scale = 1): void {
  c.globalAlpha = alpha;
  block(color).drawCentered(...at, scale);
  c.globalAlpha = 1;
}

/** Shows where the dragged piece would land, and the lines that it would clear. */
function drawLanding(c: Ctx, { board, drag }: Round): void {
  if (!drag) return;
  const { piece } = drag;
  const at = dropCell(drag);
  if (!fits(board, piece, at)) return;
  // Tries the piece on a copy of the board, so a mere hover changes nothing in the round.
  const lines = fullLines(withPiece(board, piece, at));
  // Squares already filled in a completed line take the colour of the piece; the gaps it would
  // fill get the faint ghost from the next loop.
  for (const square of lines.flat()) if (board[square]) block(piece.color).drawCentered(...middle(grid, square));
  for (const square of covered(piece, at)) overlay(c, piece.color, middle(grid, square), 0.35);
  for (const line of lines) outlineLine(c, line);
}

function outlineLine(c: Ctx, line: Line): void {
  // Lines list their squares in rising order, so the boxes of the first and last square span the
  // whole row or column.
  const [first, last] = [squareBox(grid, line[0]), squareBox(grid, line[BP.n - 1])];
  const shimmer = `rgba(255,255,255,${0.14 + 0.08 * Math.sin(E.clock / 0.12)})`;
  plate(c, first.x, first.y, last.x + last.w - first.x, last.y + last.h - first.y, 0.2 * grid.cell, shimmer);
  // outline is given no shape, so it has to follow the plate whose edge it strokes.
  outline(c, '#fff', 2);
}

function drawClearing(c: Ctx, { clearFx }: Round): void {
  const progress = clearFx ? E.progress(clearFx.at, CLEAR) : 1;
  // clearFx stays in the round after the effect, so progress 1 is what stops the drawing.
  if (!clearFx || progress === 1) return;
  for (const square of clearFx.squares) {
    const [at, color] = [middle(grid, square), clearFx.board[square] ?? GREY];
    E.glow(...at, grid.cell, color, 0.55 * (1 - progress));
    overlay(c, color, at, 1 - progress, lerp(0.5, 1.1, progress));
    // The white flash is gone after a third of the effect, about 0.12 s.
    overlay(c, '#FFFFFF', at, Math.max(0, 1 - 3 * progress));
  }
}

/** The ground of the tray: as wide as the board, or as the slots where a low window makes the board narrower. */
function drawShelf(c: Ctx): void {
  const width = Math.max(grid.w, BP.tray * tray.spacing - FRAME) + 2 * FRAME;
  plate(c, (E.W - width) / 2, tray.y - 4, width, tray.h + 8, 14, 'rgba(140,170,255,.055)');
}

function drawTray(round: Round): void {
  const { board, drag, returning, dealtAt, overAt } = round;
  round.tray.forEach((piece, slot) => {
    if (!piece || drag?.slot === slot) return;
    const color = canPlaceAny(board, piece) ? piece.color : GREY;
    // Compared by identity, so a returned piece never matches a later one of the same shape. Once
    // the flight is over, lifted stays 0, which draws the piece at rest in its slot.
    if (returning?.piece === piece) {
      drawInFlight(returning, color, 1 - ease.outCubic(E.progress(returning.at, FLY_BACK)));
      return;
    }
    const [x, y] = slotCenter(slot);
    // Slots pop in 0.05 s apart: the third starts at 0.1 s and is full size at 0.36 s.
    const grown = ease.outBack(E.progress(dealtAt + 0.05 * slot, DEAL));
    // Waits DEAL seconds, because the move that lost may also have dealt this tray.
    const aside = overAt === null ? 0 : headshake(overAt + DEAL);
    drawPiece(piece, color, [x + aside, y], grown * tray.cell);
  });
}

function drawDragged(c: Ctx, drag: Drag): void {
  const lifted = ease.outCubic(E.progress(drag.at, PICK_UP));
  // The shadow's offset grows with the lift; restore undoes both the shift and the alpha before
  // the piece itself is drawn.
  c.save();
  c.translate(2 * lifted, 7 * lifted);
  c.globalAlpha = 0.4;
  drawInFlight(drag, SHADOW, lifted);
  c.restore();
  c.globalAlpha = 0.95;
  drawInFlight(drag, drag.piece.color, lifted);
  c.globalAlpha = 1;
}

/** Draws a piece on its way between its slot (`lifted` 0) and the finger (1). */
function drawInFlight(drag: Drag, color: string, lifted: number): void {
  const [from, to] = [slotCenter(drag.slot), heldCenter(drag)];
  const center: Point = [lerp(from[0], to[0], lifted), lerp(from[1], to[1], lifted)];
  drawPiece(drag.piece, color, center, lerp(tray.cell, grid.cell, lifted));
}

function drawPiece({ cells, width, height }: Piece, color: string, [x, y]: Point, cell: number): void {
  for (const [row, column] of cells) {
    // Offsets count from the centre of the bounding box: a width of 3 gives −1, 0 and 1, a width
    // of 2 gives −0.5 and 0.5.
    const [dx, dy] = [column - (width - 1) / 2, row - (height - 1) / 2];
    block(color).drawCentered(x + dx * cell, y + dy * cell, cell / grid.cell);
  }
}
