// A thick wooden board and the stones that lie on it, for go, gomoku, hex and janggi. Light falls from the top left.

import type { Box, Point } from '../../base/geometry.ts';
import { rng } from '../../base/seed.ts';
import { ease, lerp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { type Ctx, disc, type Fill, linear, outline, radial, ring } from '../draw.ts';
import { type Grid, middle } from '../grid.ts';

/** Two "#RRGGBB" colours, the lit one first. */
export type Shades = readonly [lit: string, shaded: string];

/** A gomoku skin of the shop fits this as it is. */
export interface BoardSkin {
  readonly board: Shades;
  readonly line: string;
  readonly star: string;
  readonly black: Shades;
  readonly white: Shades;
  readonly glow?: boolean;
  /** The board is of wood. */
  readonly grain?: boolean;
}

export const WOOD: BoardSkin = {
  board: ['#EDC57C', '#D39F52'],
  line: 'rgba(52,30,8,.72)',
  star: 'rgba(44,24,6,.92)',
  black: ['#4B4E58', '#08090C'],
  white: ['#FFFFFF', '#CFCABC'],
  grain: true,
};

// ── the board ────────────────────────────────────────────────────────────────────────────────────────────────────────

/** Pixels of the board's front edge that show below its top face. */
export const SLAB_DEPTH = 9;
/** Pixels kept around the board in its sprite, for the shadow. */
const SHADOW_ROOM = 28;
const CORNER = 9;

interface SlabLook {
  readonly board: Shades;
  /** False for a board that is not of wood. */
  readonly grain?: boolean;
  /** Sets the path of a top face that is not a rectangle. */
  readonly trace?: (c: Ctx) => void;
}

/**
 * Paints a board whose top face is `face`, or lies within it, and returns the function that draws it. Call it in `layout`.
 * `decorate` paints on the face, in the main canvas's coordinates.
 */
export function slab(face: Box, look: SlabLook, decorate: (c: Ctx) => void): () => void {
  const { x, y, w, h } = face;
  const { board, grain = true, trace = () => E.rr(x, y, w, h, CORNER) } = look;
  const sprite = E.sprite(w + 2 * SHADOW_ROOM, h + SLAB_DEPTH + 2 * SHADOW_ROOM, (c) => {
    const fill = (style: Fill) => {
      trace(c);
      c.fillStyle = style;
      c.fill();
    };
    c.translate(SHADOW_ROOM - x, SHADOW_ROOM - y);
    paintFrontEdge(c, y + h, board[1], fill);
    fill(linear(c, [x, y], [x + w, y + h], ...board));
    c.save();
    c.clip();
    if (grain) paintGrain(c, face);
    const [lamp, reach]: [Point, number] = [[x + 0.3 * w, y + 0.2 * h], Math.max(w, h)];
    fill(radial(c, lamp, reach / 2, '#FFFFFF24', '#FFFFFF00'));
    fill(radial(c, lamp, reach, [0.5, '#2A120000'], [1, '#2A120026']));
    outline(c, linear(c, [x, y], [x, y + h], '#FFFFFF73', [0.1, '#FFFFFF26'], '#FFFFFF40'), 2.5);
    c.restore();
    decorate(c);
  });
  return () => sprite.draw(x - SHADOW_ROOM, y - SHADOW_ROOM);
}

/** Paints the face's shape once more, lower and darker. `bottom` is the face's lowest y. */
function paintFrontEdge(c: Ctx, bottom: number, color: string, fill: (style: Fill) => void): void {
  c.save();
  c.translate(0, SLAB_DEPTH);
  c.shadowColor = '#000000B3';
  c.shadowBlur = 16 * E.dpr; // shadows ignore the canvas's scale
  c.shadowOffsetY = 8 * E.dpr;
  fill(color);
  c.shadowColor = 'transparent';
  fill(linear(c, [0, bottom - CORNER - SLAB_DEPTH], [0, bottom], '#2A120066', '#1C0B00A6'));
  c.restore();
}

/** Straight grain from top to bottom: broad bands, fine growth lines that sway together, and pores. Always the same plank. */
export function paintGrain(c: Ctx, { x, y, w, h }: Box): void {
  const random = rng(19);
  const fibre = (across: number, color: string, width: number) => {
    c.beginPath();
    for (let down = 0; down <= 1; down += 1 / 32) {
      const sway = 5 * Math.sin(3.1 * down + across / 70) + 1.6 * Math.sin(8.3 * down - across / 31);
      c.lineTo(x + across + sway, y + down * h);
    }
    outline(c, color, width);
  };
  for (let across = -10; across < w + 10; across += 6 + 16 * random()) {
    const color = random() < 0.5 ? '140,78,20' : '255,240,200';
    fibre(across, `rgba(${color},${0.02 + 0.05 * random()})`, 6 + 20 * random());
  }
  for (let across = -10; across < w + 10; across += 1.2 + 4.5 * random() ** 2) {
    fibre(across, `rgba(128,68,16,${0.03 + 0.15 * random() ** 2})`, 0.4 + 0.9 * random());
  }
  c.fillStyle = 'rgba(104,54,10,.11)';
  for (let i = 0; i < (w * h) / 110; i++) c.fillRect(x + w * random(), y + h * random(), 0.5, 2 + 6 * random());
}

/** Paints a line through every row and column of the grid's centres; the outermost ones are stronger. */
export function paintLines(c: Ctx, { x, y, w, h, cell, columns, rows }: Grid, color: string): void {
  const [left, top, across, down] = [x + cell / 2, y + cell / 2, w - cell, h - cell];
  const width = cell < 24 ? 0.8 : 1;
  c.fillStyle = color;
  for (let i = 1; i < columns - 1; i++) c.fillRect(left + i * cell - width / 2, top, width, down);
  for (let i = 1; i < rows - 1; i++) c.fillRect(left, top + i * cell - width / 2, across, width);
  c.beginPath();
  c.rect(left, top, across, down);
  outline(c, color, 2 * width);
}

/** A board of lines with star points, `rim` pixels larger than the grid on each side. Returns the function that draws it. */
export function linedBoard(grid: Grid, skin: BoardSkin, stars: readonly number[], { rim = 6 } = {}) {
  const face = { x: grid.x - rim, y: grid.y - rim, w: grid.w + 2 * rim, h: grid.h + 2 * rim };
  return slab(face, { board: skin.board, grain: Boolean(skin.grain) }, (c) => {
    paintLines(c, grid, skin.line);
    for (const star of stars) disc(c, ...middle(grid, star), Math.max(2, 0.09 * grid.cell), skin.star);
  });
}

/** Two lines through a point across the whole grid: they show which point a finger covers. */
export function drawCrosshair(c: Ctx, grid: Grid, point: number): void {
  const [x, y] = middle(grid, point);
  const { cell } = grid;
  c.fillStyle = 'rgba(226,40,52,.8)';
  c.fillRect(grid.x + cell / 2, y - 0.75, grid.w - cell, 1.5);
  c.fillRect(x - 0.75, grid.y + cell / 2, 1.5, grid.h - cell);
}

// ── stones ───────────────────────────────────────────────────────────────────────────────────────────────────────────

/** A stone's sprite is this many radii wide, which leaves room for its shadow or glow. */
const STONE_SPRITE_RADII = 3;

function paintShadow(c: Ctx, r: number): void {
  const at: Point = [0.11 * r, 0.19 * r];
  disc(c, ...at, 1.22 * r, radial(c, at, 1.22 * r, [0.62, '#1A0C0099'], [0.84, '#1A0C0033'], [1, '#1A0C0000']));
}

const stoneSprite = spriteCache((r: number, lit: string, shaded: string, glow: boolean) => {
  const size = 2 * Math.ceil((STONE_SPRITE_RADII * r) / 2);
  return E.sprite(size, size, (c) => {
    c.translate(size / 2, size / 2);
    if (glow) disc(c, 0, 0, 1.5 * r, radial(c, [0, 0], 1.5 * r, [0.55, `${lit}99`], [1, `${lit}00`]));
    else paintShadow(c, r);
    disc(c, 0, 0, r, radial(c, [-0.32 * r, -0.38 * r], 1.42 * r, [0.06, lit], [0.92, shaded]));
    // A darker rim makes the lens round; light thrown back by the board lifts its lower edge.
    disc(c, 0, 0, r, radial(c, [-0.06 * r, -0.08 * r], 1.1 * r, [0.74, '#00000000'], [1, '#00000047']));
    disc(c, 0, 0, r, radial(c, [0.45 * r, 0.85 * r], 0.8 * r, '#FFE2B01F', '#FFE2B000'));
    disc(c, 0, 0, r, radial(c, [-0.36 * r, -0.44 * r], 0.42 * r, '#FFFFFF66', [0.4, '#FFFFFF24'], '#FFFFFF00'));
  });
});

/** Seconds from a stone's first appearance above the board until it lies there. */
export const LANDING_SEC = 0.16;

interface StoneLook {
  readonly glow?: boolean;
  readonly alpha?: number;
  readonly scale?: number;
}

/**
 * Returns the function that draws stones of one radius and colour. Make it once a frame or in `layout`, not once a stone:
 * a full board has hundreds.
 */
export function stonePainter(r: number, [lit, shaded]: Shades, glow = false) {
  const sprite = stoneSprite(r, lit, shaded, glow);
  return (x: number, y: number, scale = 1): void => sprite.drawCentered(x, y, scale);
}

/** Draws one stone, such as a translucent preview. */
export function drawStone(
  c: Ctx,
  [x, y]: Point,
  r: number,
  shades: Shades,
  { glow, alpha = 1, scale }: StoneLook = {},
) {
  c.globalAlpha = alpha;
  stonePainter(r, shades, glow)(x, y, scale);
  c.globalAlpha = 1;
}

/** Draws the stone played when `E.clock` was `since`: it comes down onto the board, and a ripple spreads from it. */
export function drawLandingStone(c: Ctx, [x, y]: Point, r: number, shades: Shades, since: number, glow = false): void {
  const landed = ease.outCubic(E.progress(since, LANDING_SEC));
  const ripple = E.progress(since + LANDING_SEC / 2, 0.5);
  if (ripple > 0 && ripple < 1) {
    ring(c, x, y, r * lerp(1, 2.4, ease.outCubic(ripple)), `rgba(255,255,255,${0.8 * (1 - ripple)})`, 2);
  }
  const look = { glow, alpha: lerp(0.4, 1, landed), scale: lerp(1.4, 1, landed) };
  drawStone(c, [x, y - 0.5 * r * (1 - landed)], r, shades, look);
}

// ── bowls ────────────────────────────────────────────────────────────────────────────────────────────────────────────

export const BOWL_RADIUS = 27;

/** A turned wooden bowl from above, heaped with stones along a sunflower spiral. */
const bowl = spriteCache((lit: string, shaded: string) =>
  E.sprite(2 * BOWL_RADIUS, 2 * BOWL_RADIUS, (c) => {
    const r = BOWL_RADIUS;
    c.translate(r, r);
    disc(c, 0, 0, r - 0.5, linear(c, [-r, -r], [r, r], '#C98B4B', '#5A2F12'));
    ring(c, 0, 0, r - 3.5, '#FFE0B033', 1);
    disc(c, 0, 0, r - 6, radial(c, [3, 4], r - 4, '#6A3D1A', '#261205'));
    c.clip();
    const stone = stonePainter(6.2, [lit, shaded]);
    for (let i = 13; i >= 0; i--) {
      const [distance, angle] = [4.6 * Math.sqrt(i + 0.4), 2.4 * i];
      stone(distance * Math.cos(angle), distance * Math.sin(angle));
    }
  }),
);

/** Draws a side's bowl: ringed while it is `active`, else dimmed. */
export function drawBowl(c: Ctx, [x, y]: Point, shades: Shades, active: boolean): void {
  if (active) ring(c, x, y, BOWL_RADIUS + 3, '#F3CF86', 2.5);
  c.globalAlpha = active ? 1 : 0.6;
  bowl(...shades).drawCentered(x, y);
  c.globalAlpha = 1;
}
