/*
 * Draws the number board and fits it to the screen. Layout sets the shared grid and paints the
 * tray into a sprite; each frame then draws that tray and, over it, a tile for each number still
 * to be touched or a fading light for a cleared one. Effects keep no state of their own: their
 * progress follows from the touch and finish times stored in the round.
 */
import { ease, lerp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { type Sprite, spriteCache } from '../../engine/sprite.ts';
import { withAlpha } from '../../kits/color.ts';
import { type Ctx, linear, outline, plate, startPrompt } from '../../kits/draw.ts';
import { fitGrid, type Grid, middle } from '../../kits/grid.ts';
import type { Round } from './round.ts';

export const LIGHT = '#7DD3FC';
const TILES = {
  plain: { face: ['#24508F', '#173466'], side: '#0B1A3A', rim: '#5E97DB' },
  wrong: { face: ['#9C2443', '#6B1530'], side: '#3A0A1A', rim: '#FF7A93' },
  lit: { face: ['#E0F6FF', LIGHT], side: '#38BDF8', rim: '#FFFFFF' },
} as const;

const MAX_SIDE = 480;
/**
 * Pixels by which the tray extends beyond the grid on each side.
 */
const FRAME = 6;
/** How thick a tile looks, in pixels. */
const DEPTH = 4;
/** Seconds that the effect of a touch lasts. */
const RIGHT_SECONDS = 0.3;
const WRONG_SECONDS = 0.35;

export let grid: Grid;
let well: Sprite;

/**
 * The grid must be set before the tray is made, since both the sprite's size and its painting
 * depend on it.
 */
export function layout({ n }: Round): void {
  grid = fitGrid(n, n, { margin: 14, above: 42, below: 42, maxCell: MAX_SIDE / n });
  well = E.sprite(grid.w + 2 * FRAME, grid.h + 2 * FRAME, paintWell);
}

/** A tile's place inside its cell. The smallest cells get a narrower gap. */
function tileShape() {
  // A cell of 120 pixels gets the full inset of 5, one of 60 gets 3.6.
  const inset = Math.min(5, 0.06 * grid.cell);
  return { inset, side: grid.cell - 2 * inset, radius: Math.min(14, 0.2 * grid.cell) };
}

/** The tray, with the faint outline that every cleared tile leaves. */
function paintWell(c: Ctx, w: number, h: number): void {
  const { inset, side, radius } = tileShape();
  // The tray's radius adds the distance to the corner tile, so that both curves share a centre.
  plate(c, 0.5, 0.5, w - 1, h - 1, radius + FRAME + inset, linear(c, [0, 0], [0, h], '#07112A', '#0A0F26'));
  outline(c, linear(c, [0, 0], [w, h], '#38BDF855', '#6366F155'), 1);
  for (let row = 0; row < grid.rows; row++) {
    for (let column = 0; column < grid.columns; column++) {
      const [x, y] = [FRAME + column * grid.cell + inset, FRAME + row * grid.cell + inset];
      plate(c, x + 1, y + 1, side - 2, side - 2, radius, withAlpha(LIGHT, 0.03));
      outline(c, withAlpha(LIGHT, 0.16), 1);
    }
  }
}

const tile = spriteCache((look: keyof typeof TILES) => {
  const { side, radius } = tileShape();
  const colors = TILES[look];
  return E.sprite(side, side, (c) => {
    // Three layers, each covering part of the last: the bottom `DEPTH` pixels keep the side
    // colour, and the top 1.5 pixels keep the rim.
    plate(c, 0, 0, side, side, radius, colors.side);
    plate(c, 0, 0, side, side - DEPTH, radius, colors.rim);
    plate(c, 0, 1.5, side, side - DEPTH - 1.5, radius, linear(c, [0, 0], [0, side], ...colors.face));
  });
});

// ── every frame ──────────────────────────────────────────────────────────────────────────────────────────────────────

export function draw(c: Ctx, round: Round): void {
  well.draw(grid.x - FRAME, grid.y - FRAME);
  round.nums.forEach((number, cell) => {
    // A wrong touch leaves its number at or above `next`, so this test also selects which effect
    // `touchedAt` drives.
    if (number >= round.next) drawNumber(round, cell);
    else drawCleared(c, round, cell);
  });
  if (round.prep > 0) {
    startPrompt(`숫자 위치를 외우세요 · ${Math.ceil(round.prep)}초 뒤 시작`, grid.y + grid.h + 30, 15, LIGHT);
  }
}

/** The progress of a cell's touch effect; 1 when none is running. */
function touchProgress({ touchedAt }: Round, cell: number, seconds: number): number {
  const at = touchedAt.get(cell);
  // A cell without a touch counts as finished, so it shows no effect.
  return at === undefined ? 1 : E.progress(at, seconds);
}

function drawNumber(round: Round, cell: number): void {
  const shaking = 1 - touchProgress(round, cell, WRONG_SECONDS);
  const [centerX, y] = middle(grid, cell);
  // The swing starts within 5 pixels and shrinks to nothing as `shaking` falls from 1 to 0. The
  // sine covers 21 radians, a little over three swings.
  const x = centerX + 5 * shaking * Math.sin(60 * WRONG_SECONDS * shaking);
  tile(shaking ? 'wrong' : 'plain').drawCentered(x, y);
  E.text(String(round.nums[cell]), x, y - DEPTH / 2 + 1, 0.36 * grid.cell, '#F2F8FF');
}

function drawCleared(c: Ctx, round: Round, cell: number): void {
  const progress = touchProgress(round, cell, RIGHT_SECONDS);
  // The stronger light wins, so the last number's own flash is not cut short by the wave.
  const light = Math.max(1 - progress, 0.8 * winWave(round, cell));
  if (light === 0) return;
  const [x, y] = middle(grid, cell);
  E.glow(x, y, 0.9 * grid.cell, '#38BDF8', 0.35 * light);
  c.globalAlpha = light;
  tile('lit').drawCentered(x, y, lerp(1.12, 1, ease.outCubic(progress)));
  // Restores full opacity, which the tiles drawn after this one rely on.
  c.globalAlpha = 1;
}

/** After the last number, a wave of light crosses the board. Returns its height at a cell, 0 to 1. */
function winWave({ finishedAt, n }: Round, cell: number): number {
  if (finishedAt === null) return 0;
  // Runs from 0 at the top left to 1 at the bottom right: on a 4×4 board cell 15 gives (3 + 3) /
  // 6.
  const diagonal = ((cell % n) + Math.floor(cell / n)) / (2 * n - 2);
  // The last corner starts 0.25 seconds late and shines for 0.25, so the wave takes half a second
  // in all.
  return Math.sin(Math.PI * E.progress(finishedAt + 0.25 * diagonal, 0.25));
}
