/*
 * Draws the tray, the tiles and, after the end, a veil over both. `layout` must run first, since
 * it sets the `grid` and `gap` that the sprites and all positions use. For each frame `draw` shows
 * either the tiles on their way or the board at rest, judged by the time since the last move, and
 * leaves the round unchanged.
 */
import type { Point } from '../../base/geometry.ts';
import { ease, lerp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { darken, lighten } from '../../kits/color.ts';
import { type Ctx, linear, plate } from '../../kits/draw.ts';
import { type Grid, middle } from '../../kits/grid.ts';
import type { LastMove, Round } from './round.ts';

type TileColors = readonly [face: string, digits: string];
const WHITE = '#FFFFFF';
const COLORS: Readonly<Record<number, TileColors>> = {
  2: ['#EAE6F7', '#3A3552'],
  4: ['#DCD2F8', '#3A3552'],
  8: ['#FFB86B', WHITE],
  16: ['#FF9152', WHITE],
  32: ['#FF6E5A', WHITE],
  64: ['#FF4F6E', WHITE],
  128: ['#FFD35C', '#5A3A00'],
  256: ['#FFC23D', '#5A3A00'],
  512: ['#63D98A', WHITE],
  1024: ['#2FCFBE', WHITE],
  2048: ['#5B8CFF', WHITE],
};
/**
 * Values without an entry share the fallback; 4096, the target of the 5×5 board, is one of them.
 */
export const colorsOf = (value: number): TileColors => COLORS[value] ?? ['#A66CFF', WHITE];

/** The font size in tile sides, by the number of digits from one on. */
const DIGIT_SIZES = [0.44, 0.44, 0.36, 0.3, 0.25];
const GLOWS_FROM = 128;
const MAX_SIDE = 460;
const BOARD_RADIUS = 18;
const TILE_RADIUS = 12;

// Seconds of each animation. A new tile grows, and a merged one bumps, once the slide is over.
const SLIDE = 0.11;
const GROW = 0.18;
const BUMP = 0.2;
const NUDGE = 0.18;

/** A cell of this grid is a tile with half a gap around it. */
export let grid: Grid;
let gap: number;

export function layout({ n }: Round): void {
  const size = Math.min(E.W - 28, E.bottom - E.top - 40, MAX_SIDE);
  // The tray is one gap wider than the grid, so the margin at its edge equals the gap between
  // tiles. With a size of 460 and four columns, the gap is 12.88, a cell 111.78 and a tile 98.9:
  // four tiles and five gaps make 460 again.
  gap = 0.028 * size;
  const side = size - gap;
  const [x, y] = [(E.W - side) / 2, (E.top + E.bottom - side) / 2 - 10];
  grid = { x, y, w: side, h: side, cell: side / n, columns: n, rows: n };
}

const tray = spriteCache(() => E.sprite(grid.w + gap, grid.h + gap, paintTray));
const tile = spriteCache((value: number) =>
  E.sprite(grid.cell - gap, grid.cell - gap, (c, side) => paintTile(c, side, value)),
);

function paintTray(c: Ctx, size: number): void {
  plate(c, 0, 0, size, size, BOARD_RADIUS, '#363D6B');
  plate(c, 0, 1.5, size, size - 1.5, BOARD_RADIUS, '#1A1E3A');
  const side = grid.cell - gap;
  for (let cell = 0; cell < grid.columns * grid.rows; cell++) {
    const [x, y] = [gap + (cell % grid.columns) * grid.cell, gap + Math.floor(cell / grid.columns) * grid.cell];
    // The darker plate stays visible for 2 pixels along the top, which makes the slot look sunken.
    plate(c, x, y, side, side, TILE_RADIUS, '#12152C');
    plate(c, x, y + 2, side, side - 2, TILE_RADIUS, '#242A4D');
  }
}

function paintTile(c: Ctx, side: number, value: number): void {
  const [color, ink] = colorsOf(value);
  // The lowest 6% of the side keeps the dark plate below and reads as the tile's thickness.
  const face = 0.94 * side;
  const shading = linear(c, [0, 0], [0, face], lighten(color, 0.24), [0.4, color], [1, darken(color, 0.06)]);
  plate(c, 0, 0, side, side, TILE_RADIUS, darken(color, 0.36));
  plate(c, 0, 0, side, face, TILE_RADIUS, lighten(color, 0.7));
  plate(c, 0, 2, side, face - 2, TILE_RADIUS, shading);

  const digits = String(value);
  // 2048 has four digits and takes 0.3 of the side; numbers longer than the table use its last
  // size.
  const size = side * DIGIT_SIZES[Math.min(digits.length, DIGIT_SIZES.length) - 1];
  const y = face / 2 + 0.05 * size;
  // White digits need a dark edge to be read on the lighter faces.
  if (ink === WHITE) {
    // Canvas shadows ignore the current transform, so their sizes are multiplied by the pixel
    // ratio here.
    c.shadowColor = darken(color, 0.6);
    c.shadowBlur = 1.5 * E.dpr;
    c.shadowOffsetY = 1.2 * E.dpr;
  }
  E.text(digits, side / 2, y, size, ink, 900, 'center', 'middle', 0.9 * side);
}

// ── every frame ──────────────────────────────────────────────────────────────────────────────────────────────────────

export function draw(c: Ctx, round: Round): void {
  c.save();
  c.translate(...nudge(round));
  tray().draw(grid.x - gap / 2, grid.y - gap / 2);
  const slid = E.progress(round.last.at, SLIDE);
  // A new tile is not among the travels, so it stays hidden until the slide is over.
  drawTiles(slid < 1 ? sliding(round.last, ease.outCubic(slid)) : settled(round));
  if (round.overAt !== null) {
    // The veil waits 0.11 + 0.18 = 0.29 seconds, until the last tile has slid in and grown, then
    // darkens for 0.4.
    const veil = `rgba(11,12,26,${0.35 * E.progress(round.overAt + SLIDE + GROW, 0.4)})`;
    plate(c, grid.x - gap / 2, grid.y - gap / 2, grid.w + gap, grid.h + gap, BOARD_RADIUS, veil);
  }
  c.restore();
}

/** The board leans towards a push that moved nothing, and springs back. */
function nudge({ refused }: Round): Point {
  if (!refused) return [0, 0];
  // Half a sine wave: 0 at the start, 5 pixels halfway and 0 again at the end, so `refused` can
  // stay set afterwards.
  const pixels = 5 * Math.sin(Math.PI * E.progress(refused.at, NUDGE));
  return [refused.direction[0] * pixels, refused.direction[1] * pixels];
}

interface ShownTile {
  readonly value: number;
  readonly at: Point;
  readonly scale: number;
}

/** Back to front: a tile that merges passes under the one ahead of it. */
function sliding({ travels }: LastMove, progress: number): ShownTile[] {
  // The value is the one before the move: two merging 2s remain 2s until `settled` shows the 4.
  const tiles = travels.map(({ value, from, to }): ShownTile => {
    const [a, b] = [middle(grid, from), middle(grid, to)];
    return { value, at: [lerp(a[0], b[0], progress), lerp(a[1], b[1], progress)], scale: 1 };
  });
  // `slide` lists each lane from the wall outwards, so the tile ahead comes first and has to be
  // drawn last. Reversing in place is harmless, as `map` made a new array.
  return tiles.reverse();
}

function settled({ board, last }: Round): ShownTile[] {
  return board.flatMap((value, cell) => (value ? [{ value, at: middle(grid, cell), scale: scaleOf(cell, last) }] : []));
}

function scaleOf(cell: number, { born, merged, at }: LastMove): number {
  if (born.includes(cell)) return ease.outBack(E.progress(at + SLIDE, GROW));
  // Peaks at 1.14 times the size after 0.1 seconds and returns to 1.
  if (merged.includes(cell)) return 1 + 0.14 * Math.sin(Math.PI * E.progress(at + SLIDE, BUMP));
  return 1;
}

function drawTiles(tiles: readonly ShownTile[]): void {
  // All glows go down before the first tile, so that none shines over a neighbour.
  for (const { value, at } of tiles) {
    if (value >= GLOWS_FROM) E.glow(...at, 0.9 * (grid.cell - gap), colorsOf(value)[0], 0.3);
  }
  for (const { value, at, scale } of tiles) tile(value).drawCentered(...at, scale);
}
