/*
 * Turns a `Round` into pixels from what `layout` has prepared: the grid in `view`, a function that
 * draws the board and one disc sprite per seat. `layout` must run before `draw`, and again when
 * the space changes. `draw` then works from the bottom up: board, refused cell, hints, discs, last
 * move, cursor and status line. Discs with an entry in `round.flip` are animated by `drawDisc`
 * until their time is over.
 */
import { rng } from '../../base/seed.ts';
import { E } from '../../engine/e.ts';
import type { Sprite } from '../../engine/sprite.ts';
import { type Ctx, disc, outline, plate, radial } from '../../kits/draw.ts';
import { fitGrid, type Grid, middle } from '../../kits/grid.ts';
import { hasTurn } from '../../kits/turn/board.ts';
import { drawCursor, drawStatus, shakeOf } from '../../kits/turn/controls.ts';
import { type DiscColors, discShadow, discSprite } from '../../kits/turn/discs.ts';
import { SLAB_DEPTH, slab } from '../../kits/turn/stones.ts';
import { FLIP_SECONDS, type Round, status } from './round.ts';
import { RV_N } from './rules.ts';

// Lays out and draws the reversi board: green felt in a wooden frame.

/** By seat. The edge of a disc shows a little of its other face. */
const DISCS: readonly DiscColors[] = [
  ['#4A4E5A', '#0B0C10', '#8C8F96'],
  ['#FFFFFF', '#D5D6D2', '#55585F'],
];
const FRAME_WOOD = ['#7A4E2C', '#4A2B15'] as const;
const LINE = '#063D2C';
/** The frame's width in pixels, and a disc's radius in cells. */
const RIM = 10;
const RADIUS = 0.4;
const REFUSAL_SECONDS = 0.4;

/**
 * Replaced by each `layout`; importers see the new grid through the live binding, but a copy would
 * go stale.
 */
export let view: Grid;
let drawBoard: () => void;
let discs: readonly Sprite[];

export function layout(): void {
  view = fitGrid(RV_N, RV_N, { margin: RIM + 5, above: 22, below: 68, maxCell: 60 });
  const { x, y, w, h, cell } = view;
  // `paintFelt` reads `view`, so the grid has to be set by now.
  drawBoard = slab({ x: x - RIM, y: y - RIM, w: w + 2 * RIM, h: h + 2 * RIM }, { board: FRAME_WOOD }, paintFelt);
  discs = DISCS.map((colors) => discSprite(RADIUS * cell, colors));
}

function paintFelt(c: Ctx): void {
  const { x, y, w, h, cell } = view;
  plate(c, x, y, w, h, 3, radial(c, [x + 0.4 * w, y + 0.35 * h], 0.9 * w, '#1FA972', '#0C6B4B'));
  // The fixed seed gives the same flecks at each repaint. A felt of 480 by 480 pixels gets 9600 of
  // each colour.
  const random = rng(8);
  for (const fleck of ['#FFFFFF0F', '#00200F14']) {
    c.fillStyle = fleck;
    for (let i = 0; i < (w * h) / 24; i++) c.fillRect(x + (w - 1) * random(), y + (h - 1) * random(), 1, 1);
  }
  // `LINE` has six hex digits, so adding B3 makes it about 70 % opaque.
  c.fillStyle = `${LINE}B3`;
  for (let i = 1; i < RV_N; i++) {
    c.fillRect(x + i * cell - 0.5, y, 1, h);
    c.fillRect(x, y + i * cell - 0.5, w, 1);
  }
  // These dots sit where grid lines cross, two lines in from the edges, not in the middle of
  // cells.
  for (const column of [2, 6]) {
    for (const row of [2, 6]) disc(c, x + column * cell, y + row * cell, 0.07 * cell, LINE);
  }
  // Inset by half the stroke's width, so that the shading covers the outer 3 pixels of the felt.
  E.rr(x + 1.5, y + 1.5, w - 3, h - 3, 2);
  outline(c, '#00000026', 3);
  E.rr(x, y, w, h, 3);
  outline(c, '#1E0F05', 1.5);
}

export function draw(c: Ctx, round: Round): void {
  const { b, last } = round.pos;
  const acting = hasTurn(round);
  drawBoard();
  drawRefusal(c, round);
  if (acting) for (const cell of round.hints) disc(c, ...middle(view, cell), 0.12 * view.cell, '#FFFFFF8C');
  for (const [cell, color] of b.entries()) if (color) drawDisc(c, round, cell, color - 1);
  if (last >= 0) {
    const [x, y] = middle(view, last);
    disc(c, x, y - 0.03 * view.cell, 0.08 * view.cell, '#FF4757');
  }
  drawCursor(c, round, view);
  drawStatus(round, status(round), view.y + view.h + RIM + SLAB_DEPTH + 28, acting ? '#5BE3A7' : '#fff');
}

/** Flashes the refused cell, which usually has no disc to shake. */
function drawRefusal(c: Ctx, { refused: { square, at } }: Round): void {
  const left = 1 - E.progress(at, REFUSAL_SECONDS);
  if (square < 0 || !left) return;
  const [x, y] = middle(view, square);
  plate(c, x - view.cell / 2, y - view.cell / 2, view.cell, view.cell, 0, `rgba(255,71,87,${0.6 * left})`);
}

function drawDisc(c: Ctx, round: Round, cell: number, seat: number): void {
  const [x, y] = middle(view, cell);
  const shadow = discShadow(RADIUS * view.cell);
  const flip = round.flip.get(cell);
  const progress = flip ? E.progress(flip.at, FLIP_SECONDS) : 1;
  if (!flip || progress === 1) {
    const aside = shakeOf(round, cell);
    shadow.drawCentered(x + aside, y);
    discs[seat].drawCentered(x + aside, y);
    return;
  }
  // A placed disc reaches full width at progress 0.625, after 0.175 seconds. A flipping one
  // narrows to nothing at 0.5 and widens again.
  const width = flip.placed ? Math.min(1, 1.6 * progress) : Math.abs(Math.cos(Math.PI * progress));
  const lift = flip.placed ? 0 : Math.sin(Math.PI * progress);
  c.save();
  c.translate(x, y);
  c.scale(Math.max(width, 0.08), 1); // seen edge-on, a disc still has its thickness
  shadow.drawCentered(0, 0);
  // The board already holds the new colour, so the first half of a flip shows the other seat's
  // disc; the swap falls at the narrowest point.
  discs[flip.placed || progress >= 0.5 ? seat : 1 - seat].drawCentered(0, -0.16 * view.cell * lift, 1 + 0.14 * lift);
  c.restore();
}
