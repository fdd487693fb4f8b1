/*
 * Draws the sliding puzzle: a sunken well, the number tiles and a line of text below. `layout`
 * must run before `draw`, since it sets the grid and paints the sprites that the frames reuse.
 * Positions come from `shownAt`, which blends a tile's last slide into its cell; game.ts calls it
 * too, to start a new slide, and uses `grid` to find the tapped cell.
 */
import type { Point } from '../../base/geometry.ts';
import { ease, lerp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import type { Sprite } from '../../engine/sprite.ts';
import { type Ctx, headshake, linear, plate, startPrompt } from '../../kits/draw.ts';
import { fitGrid, type Grid } from '../../kits/grid.ts';
import type { Round } from './round.ts';
import { solvedCount } from './rules.ts';

interface TileColors {
  readonly face: readonly [top: string, bottom: string];
  readonly side: string;
  readonly rim: string;
  readonly digit: string;
}
/** A tile in its solved position, and any other tile. */
const HOME: TileColors = { face: ['#FFC987', '#F08A2C'], side: '#A8480C', rim: '#FFF1DC', digit: '#4A1703' };
const AWAY: TileColors = { face: ['#553320', '#3B2012'], side: '#1F0E06', rim: '#8A6149', digit: '#FBE6D2' };

/**
 * The longest side of the board in pixels, shared out over the cells: at most 160 each for 3×3, 96
 * for 5×5.
 */
const MAX_SIDE = 480;
const FRAME = 10;
/** How thick a tile looks, in cells. */
const DEPTH = 0.05;
/** Seconds that a tile slides. */
const SLIDE = 0.1;

export let grid: Grid;
let well: Sprite;
let homeTile: Sprite;
let awayTile: Sprite;

/**
 * The sprites are painted at the current cell size, so a change of stage or board size needs a new
 * call.
 */
export function layout({ n }: Round): void {
  grid = fitGrid(n, n, { margin: 14, above: 45, below: 45, maxCell: MAX_SIDE / n });
  well = E.sprite(grid.w + 2 * FRAME, grid.h + 2 * FRAME, paintWell);
  homeTile = E.sprite(grid.cell, grid.cell, (c, cell) => paintTile(c, cell, HOME));
  awayTile = E.sprite(grid.cell, grid.cell, (c, cell) => paintTile(c, cell, AWAY));
}

function paintWell(c: Ctx, w: number, h: number): void {
  plate(c, 0, 0, w, h, 18, '#3A2214');
  // Ends 1.5 pixels higher than the plate beneath, which leaves a thin lighter edge at the bottom.
  plate(c, 0, 0, w, h - 1.5, 18, '#0D0603');
}

function paintTile(c: Ctx, cell: number, colors: TileColors): void {
  // Small cells keep a gap of 3 pixels: a cell of 40 would otherwise get 2.
  const gap = Math.max(3, 0.05 * cell);
  const size = cell - 2 * gap;
  const depth = DEPTH * cell;
  const radius = 0.16 * cell;
  // Three stacked plates give the thickness. For a cell of 100 the side spans 5 to 95, the rim 5
  // to 90 and the face 6.5 to 90, so the side shows below and the rim above.
  plate(c, gap, gap, size, size, radius, colors.side);
  plate(c, gap, gap, size, size - depth, radius, colors.rim);
  plate(c, gap, gap + 1.5, size, size - depth - 1.5, radius, linear(c, [0, gap], [0, gap + size], ...colors.face));
}

// ── every frame ──────────────────────────────────────────────────────────────────────────────────────────────────────

export function draw(c: Ctx, round: Round): void {
  well.draw(grid.x - FRAME, grid.y - FRAME);
  round.board.forEach((number, cell) => {
    if (number) drawTile(c, round, cell);
  });
  drawNote(round, grid.y + grid.h + 34);
}

/** Where the tile of a cell is drawn right now, in cells: it may still be sliding there. */
export function shownAt({ board, slides, n }: Round, cell: number): Point {
  const [x, y] = [cell % n, Math.floor(cell / n)];
  // Slides are kept by number, not by cell, so a tile keeps its animation when the board changes.
  // An entry stays until that number slides again.
  const slide = slides.get(board[cell]);
  if (!slide) return [x, y];
  const progress = ease.outCubic(E.progress(slide.at, SLIDE));
  return [lerp(slide.from[0], x, progress), lerp(slide.from[1], y, progress)];
}

function drawTile(c: Ctx, round: Round, cell: number): void {
  const { board, refused, n } = round;
  // Goes by the board, not by the drawn position, so a tile takes its home colours as soon as its
  // slide begins.
  const [tile, colors] = board[cell] === cell + 1 ? [homeTile, HOME] : [awayTile, AWAY];
  const [x, y] = shownAt(round, cell);
  const aside = refused?.cell === cell ? headshake(refused.at) : 0;
  const wave = winWave(round, x + y);
  c.save();
  // The origin moves to the tile's middle, so the win wave makes it grow evenly on all sides.
  c.translate(grid.x + (x + 0.5) * grid.cell + aside, grid.y + (y + 0.5) * grid.cell);
  c.scale(1 + 0.07 * wave, 1 + 0.07 * wave);
  tile.drawCentered(0, 0);
  if (wave) E.glow(0, 0, grid.cell * 0.7, '#FFD9A0', 0.4 * wave);
  // Raised by half the tile's thickness to sit in the middle of the face, which is shorter than
  // the whole tile.
  E.text(String(board[cell]), 0, -0.5 * DEPTH * grid.cell, grid.cell * (n === 5 ? 0.36 : 0.4), colors.digit, 900);
  c.restore();
}

/** Once the board is solved, a wave runs from the first tile to the last. Returns its height on a diagonal, 0 to 1. */
function winWave({ solvedAt }: Round, diagonal: number): number {
  if (solvedAt === null) return 0;
  // Waits for the last slide to end. On 4×4 the number 15 lies on diagonal 5, so its wave starts
  // 0.1 + 0.2 = 0.3 s after the solve; the half sine rises to 1 and falls back.
  return Math.sin(Math.PI * E.progress(solvedAt + SLIDE + 0.04 * diagonal, 0.3));
}

function drawNote({ prep, solvedAt, board }: Round, y: number): void {
  if (prep > 0) {
    startPrompt(`${Math.ceil(prep)}초 뒤 시작 · 판을 살펴보세요`, y);
  } else if (solvedAt === null) {
    // The blank is no number to place, hence one less than the cells.
    E.text(`맞은 칸 ${solvedCount(board)} / ${board.length - 1}`, E.W / 2, y, 13.5, 'rgba(255,255,255,.6)');
  }
}
