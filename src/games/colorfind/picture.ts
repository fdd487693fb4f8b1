// The cells are flat and lie on an opaque panel: any shading would compete with the difference that the player seeks.

import { ease, lerp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { type Ctx, outline, plate } from '../../kits/draw.ts';
import { fitGrid, type Grid, middle } from '../../kits/grid.ts';
import type { Round } from './round.ts';
import type { Board } from './rules.ts';

export const WRONG = '#FF5A79';
const MAX_SIDE = 470;
const FRAME = 8;
const ZOOM_SECONDS = 0.2;
const MISS_SECONDS = 0.35;

/** The square that every stage fills, whatever its number of cells. */
let area: Grid;

export function layout(): void {
  area = fitGrid(1, 1, { margin: 14, above: 38, below: 38, maxCell: MAX_SIDE });
}

export const gridOf = ({ n }: Board): Grid => ({ ...area, columns: n, rows: n, cell: area.w / n });

export const colorOf = ({ hue, saturation }: Board, lightness: number): string =>
  `hsl(${hue.toFixed(1)} ${saturation.toFixed(1)}% ${lightness.toFixed(1)}%)`;

export function draw(c: Ctx, round: Round): void {
  const { n } = round.board;
  drawPanel(c, round);
  drawCells(c, round);
  if (round.revealedAt !== null) drawAnswer(c, round.board, round.revealedAt);
  E.text(`${n}×${n}`, E.W / 2, area.y + area.h + 26, 13, 'rgba(255,255,255,.4)');
}

/** The stage's colour lights the surroundings, and flares when a stage begins. */
function drawPanel(c: Ctx, { board, shownAt }: Round): void {
  const flare = 1 - E.progress(shownAt, 0.5);
  // Each colour of a glow costs a new canvas, so this one shares the colour of the stage's burst.
  E.glow(E.W / 2, area.y + area.h / 2, area.w, colorOf(board, board.oddLightness), 0.16 + 0.14 * flare);
  plate(c, area.x - FRAME, area.y - FRAME, area.w + 2 * FRAME, area.h + 2 * FRAME, 20, '#121226');
  outline(c, 'rgba(255,255,255,.12)', 1);
}

/** Fills a cell at a share of its full size. The path stays set, so `outline` can follow. */
function fillCell(c: Ctx, grid: Grid, cell: number, scale: number, color: string): void {
  const [x, y] = middle(grid, cell);
  const side = (grid.cell - Math.max(3, 0.07 * grid.cell)) * scale;
  plate(c, x - side / 2, y - side / 2, side, side, Math.max(6, 0.18 * side), color);
}

function drawCells(c: Ctx, { board, shownAt, miss }: Round): void {
  const grid = gridOf(board);
  const zoom = lerp(0.85, 1, ease.outCubic(E.progress(shownAt, ZOOM_SECONDS)));
  const missed = miss && E.progress(miss.at, MISS_SECONDS) < 1 ? miss.cell : -1;
  const [common, odd] = [colorOf(board, board.lightness), colorOf(board, board.oddLightness)];
  for (let cell = 0; cell < board.n ** 2; cell++) {
    fillCell(c, grid, cell, cell === missed ? 0.9 * zoom : zoom, cell === board.odd ? odd : common);
    if (cell === missed) outline(c, WRONG, 3);
  }
}

/** Lifts the odd cell and outlines it. */
function drawAnswer(c: Ctx, board: Board, since: number): void {
  const lift = 1 + 0.18 * Math.sin(Math.PI * E.progress(since, 0.4));
  fillCell(c, gridOf(board), board.odd, lift, colorOf(board, board.oddLightness));
  outline(c, '#FFFFFF', 4);
}
