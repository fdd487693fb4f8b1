/*
 * Paints the board, the food and the snake on a canvas. `layout` fits the grid to the screen and
 * prepares sprites for the parts that keep their look; `drawSnake` then puts them down each frame
 * and draws the snake afresh on top. The snake glides between moves: `wait` and `step` give the
 * progress from each cell in `prev` to its partner in `body`. Nothing here changes the field or
 * the scene, but `layout` must have run before any drawing or any use of `middleOf`.
 */
import type { Point } from '../../base/geometry.ts';
import { clamp, lerp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import type { Sprite } from '../../engine/sprite.ts';
import { type Ctx, disc, line, outline, plate } from '../../kits/draw.ts';
import { fitGrid, type Grid, middle } from '../../kits/grid.ts';
import type { SnakeSkin } from '../../wallet/items/item.ts';
import { COLS, type Field, ROWS } from './rules.ts';

/** What the picture needs besides the field. */
export interface Scene {
  readonly skin: SnakeSkin;
  /** Seconds per move, and those left until the next one. */
  step: number;
  wait: number;
  /** The snake stands still: after a crash, or on a full board. */
  resting: boolean;
  /**
   * The engine clock at the last bite, which times the swelling of the head.
   */
  ateAt: number;
}

const FRAME = 6;
let grid: Grid;
let lawn: Sprite;
let berry: Sprite;
let nugget: Sprite;

/**
 * The grid is set first because the sprite sizes and both painters depend on it. After a change of
 * size all three sprites have to be made again.
 */
export function layout(): void {
  grid = fitGrid(COLS, ROWS, { below: 8 });
  const { w, h, cell } = grid;
  // Each side has two margins of `FRAME`: the inner one for the border, the outer one as room for
  // the shadow. The shadow ends at h + 23, just inside the h + 24 of the sprite.
  lawn = E.sprite(w + 4 * FRAME, h + 4 * FRAME, paintLawn);
  berry = E.sprite(cell, cell, (c) => paintFood(c, 0.4, '#FF8A80', '#F0343F', '#A80F2A'));
  nugget = E.sprite(cell, cell, (c) => paintFood(c, 0.36, '#FFF3B8', '#FFC83A', '#C07A0C'));
}

export const middleOf = (cell: number): Point => middle(grid, cell);

function paintLawn(c: Ctx): void {
  const { w, h, cell } = grid;
  plate(c, FRAME, FRAME + 5, w + 2 * FRAME, h + 2 * FRAME, 16, 'rgba(0,0,0,.35)');
  plate(c, FRAME, FRAME, w + 2 * FRAME, h + 2 * FRAME, 16, '#1B4A2A');
  outline(c, 'rgba(150,255,170,.22)', 1.5);
  // Moves the origin to the corner of the playing area, so that cells start at 0. The clip then
  // cuts the corner squares to the rounded edge.
  c.translate(2 * FRAME, 2 * FRAME);
  E.rr(0, 0, w, h, 11);
  c.clip();
  for (let row = 0; row < ROWS; row++)
    for (let column = 0; column < COLS; column++) {
      c.fillStyle = (row + column) % 2 ? '#123620' : '#16402A';
      c.fillRect(column * cell, row * cell, cell, cell);
    }
}

function paintFood(c: Ctx, size: number, light: string, color: string, dark: string): void {
  // From here on one unit is one cell, so the numbers below are shares of a cell and fit any
  // screen.
  c.scale(grid.cell, grid.cell);
  const skin = c.createRadialGradient(0.38, 0.38, 0.04, 0.5, 0.5, 1.1 * size);
  skin.addColorStop(0, light);
  skin.addColorStop(0.5, color);
  skin.addColorStop(1, dark);
  disc(c, 0.5, 0.5, size, skin);
  c.fillStyle = 'rgba(255,255,255,.7)';
  c.beginPath();
  c.ellipse(0.36, 0.34, 0.09, 0.055, -0.7, 0, 2 * Math.PI);
  c.fill();
}

// ── every frame ──────────────────────────────────────────────────────────────────────────────────────────────────────

export function drawSnake(c: Ctx, field: Field, scene: Scene): void {
  lawn.draw(grid.x - 2 * FRAME, grid.y - 2 * FRAME);
  drawFood(c, field);
  drawBody(c, field, scene);
}

function drawFood(c: Ctx, { food, gold, goldLeft }: Field): void {
  const pulse = 1 + 0.08 * Math.sin(E.clock / 0.18);
  if (food !== null) {
    const [x, y] = middleOf(food);
    E.glow(x, y, 1.1 * grid.cell, '#FF4D4D', 0.35);
    berry.drawCentered(x, y, pulse);
    drawLeaf(c, x, y - 0.38 * pulse * grid.cell);
  }
  if (gold !== null) {
    const [x, y] = middleOf(gold);
    E.glow(x, y, 1.3 * grid.cell, '#FFD34D', 0.3);
    // In its last two seconds the gold flickers between full and faint. The alpha is put back
    // afterwards, or whatever is drawn next would be faint too.
    c.globalAlpha = goldLeft < 2 && Math.sin(E.clock / 0.06) < 0 ? 0.3 : 1;
    nugget.drawCentered(x, y, pulse);
    c.globalAlpha = 1;
  }
}
function drawLeaf(c: Ctx, x: number, y: number): void {
  c.fillStyle = '#5BD35B';
  c.beginPath();
  c.ellipse(x + 0.12 * grid.cell, y, 0.15 * grid.cell, 0.07 * grid.cell, -0.5, 0, 2 * Math.PI);
  c.fill();
}

/** The progress of the glide into the last move's cells, 0 to 1. */
const glideOf = ({ step, wait, resting }: Scene): number => (resting ? 1 : clamp(1 - wait / step, 0, 1));

/** The centres of the body's parts at this moment of the glide. */
function partsOf({ body, prev }: Field, scene: Scene): Point[] {
  const glide = glideOf(scene);
  return body.map((cell, i) => {
    // Pairs by index, so `prev` must be as long as `body`. That is why `advance` repeats the tail
    // in `prev` when the snake grows.
    const [[fromX, fromY], [x, y]] = [middleOf(prev[i]), middleOf(cell)];
    return [lerp(fromX, x, glide), lerp(fromY, y, glide)];
  });
}

function drawBody(c: Ctx, field: Field, scene: Scene): void {
  const { cell } = grid;
  const { skin } = scene;
  const parts = partsOf(field, scene);
  // Between two gliding parts lies the middle of the cell that one leaves and the other enters.
  const trail = [parts[0], ...field.body.slice(1).map(middleOf), parts[parts.length - 1]];
  c.lineCap = c.lineJoin = 'round';
  const stroke = (width: number, color: string, dx = 0, dy = 0) => {
    trace(c, trail, dx * cell, dy * cell);
    outline(c, color, width * cell);
  };
  // The shadow goes first, shifted down and a little right, so that the body covers most of it.
  stroke(0.78, 'rgba(0,0,0,.3)', 0.04, 0.16);
  if (skin.rainbow) {
    drawRainbow(c, parts, trail);
  } else {
    stroke(0.78, skin.outer);
    stroke(0.56, skin.inner);
    c.globalAlpha = 0.55;
    // Spots sit on every second part from the third on, which keeps them off the head and neck.
    for (let i = 2; i < parts.length; i += 2) disc(c, ...parts[i], 0.12 * cell, skin.outer);
    c.globalAlpha = 1;
    stroke(0.07, 'rgba(255,255,255,.4)', -0.08, -0.14);
  }
  drawHead(c, parts[0], field, scene);
}

/** A path through the points that rounds their corners. */
function trace(c: Ctx, points: readonly Point[], dx: number, dy: number): void {
  c.beginPath();
  c.moveTo(points[0][0] + dx, points[0][1] + dy);
  for (let i = 1; i < points.length - 1; i++) {
    const [[x, y], [nextX, nextY]] = [points[i], points[i + 1]];
    // Inner points only bend the line: each curve ends halfway to the next point, where the
    // following one starts in the same direction. The last half is a straight line.
    c.quadraticCurveTo(x + dx, y + dy, (x + nextX) / 2 + dx, (y + nextY) / 2 + dy);
  }
  const [x, y] = points[points.length - 1];
  c.lineTo(x + dx, y + dy);
}

function drawRainbow(c: Ctx, parts: readonly Point[], trail: readonly Point[]): void {
  c.lineWidth = 0.74 * grid.cell;
  // Goes from tail to head, so that pieces nearer the head lie on top. The hue shifts by 24
  // degrees a part and repeats after 15 parts.
  for (let i = parts.length - 1; i > 0; i--) {
    c.strokeStyle = `hsl(${Math.round(24 * i + E.clock / 0.014) % 360} 88% 60%)`;
    c.beginPath();
    c.moveTo(...parts[i]);
    // `trail[i]` is the centre of the cell that part i is entering and part i - 1 is leaving, so
    // the piece bends exactly at the corner.
    c.quadraticCurveTo(...trail[i], ...parts[i - 1]);
    c.stroke();
  }
}

/** Drawn facing right, then rotated. In a turn the pupils point in the new direction before the head does. */
function drawHead(c: Ctx, [x, y]: Point, field: Field, scene: Scene): void {
  const [dx, dy] = headingOf(field, glideOf(scene));
  const [lookX, lookY] = field.queue[0] ?? field.dir;
  c.save();
  c.translate(x, y);
  c.rotate(Math.atan2(dy, dx));
  // Half a sine wave: the head swells by up to a quarter after a bite and shrinks back to its
  // size.
  const size = grid.cell * (1 + 0.25 * Math.sin(Math.PI * E.progress(scene.ateAt, 0.24)));
  c.scale(size, size);
  // The tongue starts at 0.4, inside the head's radius of 0.46, and is drawn first so that the
  // head hides its root.
  if (!scene.resting && Math.sin(E.clock / 0.26) > 0.75) drawTongue(c);
  disc(c, 0, 0, 0.46, scene.skin.outer);
  disc(c, 0, 0, 0.42, scene.skin.head);
  disc(c, -0.16, -0.02, 0.09, 'rgba(255,255,255,.45)');
  // The new direction, in the rotated head's own axes.
  const [ahead, aside] = [lookX * dx + lookY * dy, lookY * dx - lookX * dy];
  for (const side of [-1, 1]) {
    disc(c, 0.12, 0.21 * side, 0.14, '#fff');
    // With the head still at [1, 0] and the look at [0, -1], `ahead` is 0 and `aside` is -1, so
    // the pupils move 0.06 sideways.
    disc(c, 0.12 + 0.06 * ahead, 0.21 * side + 0.06 * aside, 0.08, '#10231A');
  }
  c.restore();
}

/** The unit vector in which the head points; it swings round in the first half of a turn. */
function headingOf({ prev, dir }: Field, glide: number): Point {
  const [[x, y], [neckX, neckY]] = [middleOf(prev[0]), middleOf(prev[1])];
  const turned = Math.min(1, 2 * glide);
  // The old direction runs from neck to head before the move. Going from [1, 0] to [0, -1] at a
  // glide of 0.25, `turned` is 0.5 and the mix is [0.5, -0.5], scaled to about [0.71, -0.71].
  // Opposite directions would meet at length zero, but `turn` doesn't queue a reversal.
  const [dx, dy] = [lerp((x - neckX) / grid.cell, dir[0], turned), lerp((y - neckY) / grid.cell, dir[1], turned)];
  const length = Math.hypot(dx, dy);
  return [dx / length, dy / length];
}

function drawTongue(c: Ctx): void {
  const fork: Point = [0.64, 0];
  line(c, [0.4, 0], fork, '#FF4D6A', 0.07);
  for (const side of [-1, 1]) line(c, fork, [0.76, 0.09 * side], '#FF4D6A', 0.07);
}
