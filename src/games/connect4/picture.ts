import { ease, lerp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import type { Sprite } from '../../engine/sprite.ts';
import { type Ctx, disc, linear, outline, plate, ring } from '../../kits/draw.ts';
import { fitGrid, type Grid, middle } from '../../kits/grid.ts';
import { isMoving, mayMove } from '../../kits/turn/board.ts';
import { drawStatus, shakeOf } from '../../kits/turn/controls.ts';
import { paintFace, paintGroove } from '../../kits/turn/discs.ts';
import { type Round, status } from './round.ts';
import { C4_C, C4_R, c4Drop, c4WinLine } from './rules.ts';

// Lays out and draws the upright board: its back, the discs, then its face with the holes.

/** By seat. */
export const COLOR = ['#FFD23F', '#FF6FA5'] as const;
const SHADES = [
  ['#FFE873', '#F0A400'],
  ['#FF9CC3', '#E62E7B'],
] as const;

/** In cells: the height of a released disc above the top row, and the radii of a disc and a hole. */
export const RELEASE_HEIGHT = 0.9;
const DISC = 0.4;
const HOLE = 0.415;
/** In pixels: the face's border around the grid, the foot's height, and its overhang on each side. */
const RIM = 7;
const FOOT = 18;
const OVERHANG = 6;
/** Seconds from one winning disc's lighting up to the next one's, and for each of them. */
const WIN_STEP = 0.07;
const WIN_FADE = 0.25;

export let view: Grid;
let face: Sprite;
let discs: readonly Sprite[];

export function layout(): void {
  // A seventh row, above the board, is for the disc that is about to drop.
  const room = fitGrid(C4_C, C4_R + 1, { margin: 16, above: 12, below: 76, maxCell: 64 });
  const { cell } = room;
  view = { ...room, y: room.y + cell, h: room.h - cell, rows: C4_R };
  face = E.sprite(view.w + 2 * (RIM + OVERHANG), view.h + 2 * RIM + FOOT, paintBoard);
  discs = SHADES.map(([lit, shaded]) =>
    E.sprite(cell, cell, (c) => {
      c.translate(cell / 2, cell / 2);
      paintFace(c, DISC * cell, lit, shaded);
      paintGroove(c, 0.66 * DISC * cell, 0.032 * cell);
    }),
  );
}

/** The column under a pointer, at any height; -1 beside the board. */
export function colAt(x: number): number {
  const column = Math.floor((x - view.x) / view.cell);
  return column >= 0 && column < C4_C ? column : -1;
}

function paintBoard(c: Ctx, w: number, h: number): void {
  const [wide, high] = [w - 2 * OVERHANG, h - FOOT];
  plate(c, OVERHANG, 0, wide, h - 4, 18, linear(c, [0, 0], [0.3 * w, h], '#4C8BFF', '#2F62E6', '#2247BD'));
  E.rr(OVERHANG + 1, 1, wide - 2, h - 6, 17);
  outline(c, linear(c, [0, 0], [0, high], '#FFFFFF8C', [0.12, '#FFFFFF24'], '#FFFFFF0A'), 2);
  plate(c, 0, high, w, FOOT, 7, linear(c, [0, high], [0, h], '#3558CC', [0.16, '#1D3391'], '#0F1F66'));
  c.translate(OVERHANG + RIM - view.x, RIM - view.y);
  for (let cell = 0; cell < C4_C * C4_R; cell++) paintHole(c, ...middle(view, cell));
}

/** Cuts a bevelled hole. The face's shadow falls on whatever shows through it. */
function paintHole(c: Ctx, x: number, y: number): void {
  const r = HOLE * view.cell;
  disc(c, x, y, 1.11 * r, linear(c, [0, y - r], [0, y + r], '#142A85', [0.55, '#2A52CC'], '#86B0FF'));
  c.globalCompositeOperation = 'destination-out';
  disc(c, x, y, r, '#000');
  c.globalCompositeOperation = 'source-over';
  c.save();
  c.clip();
  ring(c, x, y + 0.12 * r, 1.2 * r, '#050A2640', 0.4 * r);
  c.restore();
}

export function draw(c: Ctx, round: Round): void {
  const { x, y, w, h } = view;
  const acting = mayMove(round);
  plate(c, x, y, w, h, 12, '#0A1238');
  if (acting && round.hover >= 0) drawPreview(c, round);
  drawDiscs(c, round);
  face.draw(x - RIM - OVERHANG, y - RIM);
  if (!isMoving(round)) drawWin(c, round);
  drawStatus(round, status(round), y + h + RIM + FOOT + 28, acting ? COLOR[round.pos.turn] : '#fff');
}

/** The mover's disc above the column, and a ring where it would come to rest. */
function drawPreview(c: Ctx, { hover, pos }: Round): void {
  const { cell } = view;
  const [x, top] = middle(view, hover);
  const row = c4Drop(pos.b, hover);
  plate(c, x - cell / 2, view.y, cell, view.h, 0, '#6F9BFF33');
  c.globalAlpha = 0.8;
  discs[pos.turn].drawCentered(x, top - RELEASE_HEIGHT * cell - RIM);
  c.globalAlpha = 1;
  if (row >= 0) ring(c, x, top + row * cell, 0.3 * cell, COLOR[pos.turn], 0.05 * cell);
}

function drawDiscs(c: Ctx, round: Round): void {
  const { b, last, over } = round.pos;
  const falling = isMoving(round);
  for (const [cell, color] of b.entries()) {
    if (!color) continue;
    const [x, y] = middle(view, cell);
    const lift = falling && cell === last ? heightLeft(round) * (y - view.y + (RELEASE_HEIGHT - 0.5) * view.cell) : 0;
    discs[color - 1].drawCentered(x + shakeOf(round, cell % C4_C), y - lift);
  }
  if (last >= 0 && !falling && !over) disc(c, ...middle(view, last), 0.08 * view.cell, '#FFFFFFE6');
}

/** The falling disc's height as a share of its whole drop: a free fall, then a bounce at a quarter of the speed. */
function heightLeft({ movedAt, fallSeconds }: Round): number {
  const t = (E.clock - movedAt) / fallSeconds;
  return t < 1 ? 1 - t * t : Math.max(0, (t - 1) * (1.5 - t));
}

/** Dims the other discs, and lights the winning four one after the other. */
function drawWin(c: Ctx, { pos, settledAt }: Round): void {
  const winner = pos.over?.winner ?? null;
  const cells = winner !== null && c4WinLine(pos.b, winner + 1);
  if (!cells) return;
  const r = HOLE * view.cell;
  c.globalAlpha = 0.35 * E.progress(settledAt, WIN_FADE);
  for (const [cell, color] of pos.b.entries()) {
    if (color && !cells.includes(cell)) disc(c, ...middle(view, cell), r, '#0A1238');
  }
  for (const [i, cell] of cells.entries()) {
    const [x, y] = middle(view, cell);
    const lit = ease.outCubic(E.progress(settledAt + i * WIN_STEP, WIN_FADE));
    E.glow(x, y, 1.9 * r, COLOR[winner], lit * (0.45 + 0.2 * Math.sin(6 * E.clock)));
    discs[winner].drawCentered(x, y); // again, as the glow would bleach it
    c.globalAlpha = lit;
    ring(c, x, y, r * lerp(1.6, 1, lit), '#fff', 0.07 * view.cell);
  }
  c.globalAlpha = 1;
}
