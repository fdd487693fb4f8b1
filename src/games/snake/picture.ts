import { clamp, lerp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import type { SnakeSkin } from '../../wallet/items/item.ts';
import { COLS, type Field, ROWS, type Way } from './rules.ts';

/** What the picture needs besides the field. */
export interface Scene {
  readonly skin: SnakeSkin;
  /** Seconds a move, and those left until the next one. */
  step: number;
  wait: number;
  /** After a crash, and on a full board. */
  resting: boolean;
  ateAt: number;
}

type Ctx = CanvasRenderingContext2D;
type Point = readonly [x: number, y: number];

const FRAME = 6;
const view = { cell: 0, ox: 0, oy: 0 };
let lawn: CanvasImageSource;
let berry: CanvasImageSource;
let nugget: CanvasImageSource;

export function fit(): void {
  const room = E.bottom - E.top - 8;
  const cell = Math.max(8, Math.floor(Math.min((E.W - 24) / COLS, room / ROWS)));
  const ox = Math.round((E.W - COLS * cell) / 2);
  const oy = Math.round(E.top + (room - ROWS * cell) / 2);
  Object.assign(view, { cell, ox, oy });
  lawn = E.sprite(COLS * cell + 4 * FRAME, ROWS * cell + 4 * FRAME, paintLawn);
  berry = E.sprite(cell, cell, (c) => paintFood(c, 0.4, '#FF8A80', '#F0343F', '#A80F2A'));
  nugget = E.sprite(cell, cell, (c) => paintFood(c, 0.36, '#FFF3B8', '#FFC83A', '#C07A0C'));
}

export const middleOf = (cell: number): [x: number, y: number] => [
  view.ox + ((cell % COLS) + 0.5) * view.cell,
  view.oy + (Math.floor(cell / COLS) + 0.5) * view.cell,
];

function paintLawn(c: Ctx): void {
  const { cell } = view;
  const [w, h] = [COLS * cell, ROWS * cell];
  const plate = (x: number, y: number, fill: string) => {
    c.fillStyle = fill;
    c.beginPath();
    c.roundRect(x, y, w + 2 * FRAME, h + 2 * FRAME, 16);
    c.fill();
  };
  plate(FRAME, FRAME + 5, 'rgba(0,0,0,.35)');
  plate(FRAME, FRAME, '#1B4A2A');
  c.strokeStyle = 'rgba(150,255,170,.22)';
  c.lineWidth = 1.5;
  c.stroke();
  c.translate(2 * FRAME, 2 * FRAME);
  c.beginPath();
  c.roundRect(0, 0, w, h, 11);
  c.clip();
  for (let row = 0; row < ROWS; row++)
    for (let column = 0; column < COLS; column++) {
      c.fillStyle = (row + column) % 2 ? '#123620' : '#16402A';
      c.fillRect(column * cell, row * cell, cell, cell);
    }
}

function paintFood(c: Ctx, size: number, light: string, color: string, dark: string): void {
  c.scale(view.cell, view.cell);
  const skin = c.createRadialGradient(0.38, 0.38, 0.04, 0.5, 0.5, 1.1 * size);
  skin.addColorStop(0, light);
  skin.addColorStop(0.5, color);
  skin.addColorStop(1, dark);
  c.fillStyle = skin;
  c.beginPath();
  c.arc(0.5, 0.5, size, 0, 2 * Math.PI);
  c.fill();
  c.fillStyle = 'rgba(255,255,255,.7)';
  c.beginPath();
  c.ellipse(0.36, 0.34, 0.09, 0.055, -0.7, 0, 2 * Math.PI);
  c.fill();
}

// ── every frame ──────────────────────────────────────────────────────────────────────────────────────────────────────

export function drawSnake(c: Ctx, field: Field, scene: Scene): void {
  const { cell, ox, oy } = view;
  c.drawImage(lawn, ox - 2 * FRAME, oy - 2 * FRAME, COLS * cell + 4 * FRAME, ROWS * cell + 4 * FRAME);
  drawFood(c, field);
  drawBody(c, field, scene);
}

function drawFood(c: Ctx, { food, gold, goldLeft }: Field): void {
  const size = view.cell * (1 + 0.08 * Math.sin(E.clock / 0.18));
  if (food !== null) {
    const [x, y] = middleOf(food);
    E.glow(x, y, 1.1 * view.cell, '#FF4D4D', 0.35);
    c.drawImage(berry, x - size / 2, y - size / 2, size, size);
    drawLeaf(c, x, y - 0.38 * size);
  }
  if (gold !== null) {
    const [x, y] = middleOf(gold);
    E.glow(x, y, 1.3 * view.cell, '#FFD34D', 0.3);
    c.globalAlpha = goldLeft < 2 && Math.sin(E.clock / 0.06) < 0 ? 0.3 : 1;
    c.drawImage(nugget, x - size / 2, y - size / 2, size, size);
    c.globalAlpha = 1;
  }
}
function drawLeaf(c: Ctx, x: number, y: number): void {
  c.fillStyle = '#5BD35B';
  c.beginPath();
  c.ellipse(x + 0.12 * view.cell, y, 0.15 * view.cell, 0.07 * view.cell, -0.5, 0, 2 * Math.PI);
  c.fill();
}

/** How much of the last move is seen. */
const glideOf = ({ step, wait, resting }: Scene): number => (resting ? 1 : clamp(1 - wait / step, 0, 1));

/** The middles of all parts as they glide. */
function partsOf({ body, prev }: Field, scene: Scene): Point[] {
  const way = glideOf(scene);
  return body.map((cell, i) => {
    const [[fromX, fromY], [x, y]] = [middleOf(prev[i]), middleOf(cell)];
    return [lerp(fromX, x, way), lerp(fromY, y, way)];
  });
}

function drawBody(c: Ctx, field: Field, scene: Scene): void {
  const { cell } = view;
  const { skin } = scene;
  const parts = partsOf(field, scene);
  // Between two gliding parts lies the middle of the cell that one leaves and the other enters.
  const trail = [parts[0], ...field.body.slice(1).map(middleOf), parts[parts.length - 1]];
  c.lineCap = c.lineJoin = 'round';
  const stroke = (width: number, color: string, dx = 0, dy = 0) => {
    c.strokeStyle = color;
    c.lineWidth = width * cell;
    trace(c, trail, dx * cell, dy * cell);
    c.stroke();
  };
  stroke(0.78, 'rgba(0,0,0,.3)', 0.04, 0.16);
  if (skin.rainbow) {
    drawRainbow(c, parts, trail);
  } else {
    stroke(0.78, skin.outer);
    stroke(0.56, skin.inner);
    c.fillStyle = skin.outer;
    c.globalAlpha = 0.55;
    for (let i = 2; i < parts.length; i += 2) disc(c, parts[i], 0.12 * cell);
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
    c.quadraticCurveTo(x + dx, y + dy, (x + nextX) / 2 + dx, (y + nextY) / 2 + dy);
  }
  const [x, y] = points[points.length - 1];
  c.lineTo(x + dx, y + dy);
}

function drawRainbow(c: Ctx, parts: readonly Point[], trail: readonly Point[]): void {
  c.lineWidth = 0.74 * view.cell;
  for (let i = parts.length - 1; i > 0; i--) {
    c.strokeStyle = `hsl(${Math.round(24 * i + E.clock / 0.014) % 360} 88% 60%)`;
    c.beginPath();
    c.moveTo(...parts[i]);
    c.quadraticCurveTo(...trail[i], ...parts[i - 1]);
    c.stroke();
  }
}

function disc(c: Ctx, [x, y]: Point, r: number): void {
  c.beginPath();
  c.arc(x, y, r, 0, 2 * Math.PI);
  c.fill();
}

/** Painted looking to the right, then turned. The eyes are already where it goes. */
function drawHead(c: Ctx, [x, y]: Point, field: Field, scene: Scene): void {
  const [dx, dy] = headingOf(field, glideOf(scene));
  const [lookX, lookY] = field.way;
  c.save();
  c.translate(x, y);
  c.rotate(Math.atan2(dy, dx));
  const size = view.cell * (1 + 0.25 * Math.sin(Math.PI * E.progress(scene.ateAt, 0.24)));
  c.scale(size, size);
  if (!scene.resting && Math.sin(E.clock / 0.26) > 0.75) drawTongue(c);
  c.fillStyle = scene.skin.outer;
  disc(c, [0, 0], 0.46);
  c.fillStyle = scene.skin.head;
  disc(c, [0, 0], 0.42);
  c.fillStyle = 'rgba(255,255,255,.45)';
  disc(c, [-0.16, -0.02], 0.09);
  for (const side of [-1, 1]) {
    c.fillStyle = '#fff';
    disc(c, [0.12, 0.21 * side], 0.14);
    c.fillStyle = '#10231A';
    disc(c, [0.12 + 0.06 * (lookX * dx + lookY * dy), 0.21 * side + 0.06 * (lookY * dx - lookX * dy)], 0.08);
  }
  c.restore();
}

/** Where the head points while it comes round a corner. */
function headingOf({ prev, way }: Field, glide: number): Way {
  const [[x, y], [neckX, neckY]] = [middleOf(prev[0]), middleOf(prev[1])];
  const turned = Math.min(1, 2 * glide);
  const [dx, dy] = [lerp((x - neckX) / view.cell, way[0], turned), lerp((y - neckY) / view.cell, way[1], turned)];
  const long = Math.hypot(dx, dy);
  return [dx / long, dy / long];
}

function drawTongue(c: Ctx): void {
  c.strokeStyle = '#FF4D6A';
  c.lineWidth = 0.07;
  c.beginPath();
  c.moveTo(0.4, 0);
  c.lineTo(0.64, 0);
  c.lineTo(0.76, -0.09);
  c.moveTo(0.64, 0);
  c.lineTo(0.76, 0.09);
  c.stroke();
}
