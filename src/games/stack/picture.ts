// Draws the tower in front of a night sky, whose hue drifts with the tower's, and a city that sinks as the tower grows.

import { rng } from '../../base/seed.ts';
import { E } from '../../engine/e.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { type Ctx, disc, linear, outline, polygon, radial, startPrompt } from '../../kits/draw.ts';
import { type Fall, fallTop, floorTop, type Round } from './round.ts';
import { BH, type Block, D, topBlock } from './rules.ts';

/** Degrees of hue from one floor to the next. */
const HUE_STEP = 5;
/** Seconds of the ring around a perfect drop, and of the light on any floor just placed. */
const RIPPLE = 0.5;
const LANDING = 0.2;
/** The sky reaches this far beyond the canvas, so that a shake shows no edge. */
const BLEED = 16;
/** The rows of houses, from the back: their height, their share of the camera's movement, and their look. */
const CITY = [
  { height: 330, parallax: 0.12, wall: 'rgba(255,255,255,.045)', window: 'rgba(255,236,190,.1)' },
  { height: 210, parallax: 0.25, wall: 'rgba(4,4,14,.8)', window: 'rgba(255,226,160,.4)' },
];
const STAR_PARALLAX = 0.05;
/** Laid over the sky, whose yellow and green hues would look muddy without it. */
const NIGHT_VEIL = 'rgba(16,18,72,.45)';

const hsl = (hue: number, saturation: number, light: number, alpha = 1): string =>
  `hsla(${Math.round(hue)},${saturation}%,${light}%,${alpha})`;

// ── painted once ─────────────────────────────────────────────────────────────────────────────────────────────────────

const stars = spriteCache(() =>
  E.sprite(E.W, E.H, (c, w, h) => {
    const random = rng(3);
    for (let i = 0; i < 70; i++)
      disc(c, random() * w, random() * h, 0.5 + random() ** 3, `rgba(255,255,255,${0.15 + 0.45 * random()})`);
  }),
);

const houses = spriteCache((row: number) =>
  E.sprite(E.W, CITY[row].height, (c, width, height) => {
    const random = rng(11 + row);
    for (let x = -10; x < width; ) {
      const [columns, roof] = [3 + Math.floor(3 * random()), Math.round(0.55 * height * random())];
      const w = 9 * columns + 8;
      c.fillStyle = CITY[row].wall;
      c.fillRect(x, roof, w, height);
      c.fillStyle = CITY[row].window;
      for (let y = roof + 9; y < height; y += 13)
        for (let i = 0; i < columns; i++) if (random() < 0.2) c.fillRect(x + 7 + 9 * i, y, 3, 5);
      x += w + 2;
    }
  }),
);

// ── every frame ──────────────────────────────────────────────────────────────────────────────────────────────────────

export function draw(c: Ctx, round: Round): void {
  const { tower, hue, cam } = round;
  const { blocks, cur } = tower;
  const next = blocks.length;
  drawSky(c, round, hue + HUE_STEP * next);
  drawPedestal(c, round);
  const lowestInView = Math.max(1, Math.floor((floorTop(0, cam) - E.H - D) / BH));
  for (let i = lowestInView; i < next; i++) drawBlock(c, blocks[i], floorTop(i, cam), BH, hue + HUE_STEP * i);
  drawLanding(c, round);
  if (cur) drawBlock(c, cur, floorTop(next, cam), BH, hue + HUE_STEP * next);
  for (const fall of round.falls) drawFall(c, round, fall);
  drawRipple(c, round);
  if (cur && next === 1) startPrompt('탭해서 블록 멈추기', floorTop(1, cam) - 70, 17);
}

function drawSky(c: Ctx, { tower, cam }: Round, hue: number): void {
  const { W, H } = E;
  for (const fill of [linear(c, [0, 0], [0, H], hsl(hue + 30, 45, 16), hsl(hue, 50, 7)), NIGHT_VEIL]) {
    c.fillStyle = fill;
    c.fillRect(-BLEED, -BLEED, W + 2 * BLEED, H + 2 * BLEED);
  }
  const drift = (STAR_PARALLAX * cam) % H;
  for (const y of [drift - H, drift]) stars().draw(0, y);
  const { x, w } = topBlock(tower);
  const [lightX, lightY] = [x + w / 2, floorTop(tower.blocks.length, cam) + 2 * BH];
  disc(c, lightX, lightY, 260, radial(c, [lightX, lightY], 260, hsl(hue, 80, 60, 0.18), hsl(hue, 80, 60, 0)));
  for (const [row, { height, parallax }] of CITY.entries()) houses(row).draw(0, H - height + parallax * cam);
}

function drawPedestal(c: Ctx, { tower, hue, cam }: Round): void {
  const [pedestal] = tower.blocks;
  const [top, foot] = [floorTop(0, cam), E.H + 20];
  if (top - D > foot) return;
  drawBlock(c, pedestal, top, Math.max(BH, foot - top), hue - 10);
  c.fillStyle = linear(c, [0, top + BH], [0, top + 5 * BH], 'rgba(0,0,0,.25)', 'rgba(0,0,0,.6)');
  c.fillRect(pedestal.x, top + BH, pedestal.w, Math.max(0, foot - top - BH));
}

/** An isometric box whose front face has its top edge at `y`. */
function drawBlock(c: Ctx, { x, w }: Block, y: number, h: number, hue: number): void {
  const [right, back] = [x + w, y - D];
  // biome-ignore format: one face a line
  polygon(c, [[x, y], [x + D, back], [right + D, back], [right, y]], hsl(hue, 70, 72));
  // biome-ignore format: one face a line
  polygon(c, [[right, y], [right + D, back], [right + D, back + h], [right, y + h]], hsl(hue, 60, 40));
  c.fillStyle = linear(c, [x, 0], [right, 0], hsl(hue, 68, 60), hsl(hue, 64, 52));
  c.fillRect(x, y, w, h);
  c.fillStyle = 'rgba(255,255,255,.3)';
  c.fillRect(x, y, w, 1);
  c.fillStyle = 'rgba(0,0,0,.12)';
  c.fillRect(x, y + h - 2, w, 2);
}

/** The floor just placed lights up, brightly after a perfect drop. */
function drawLanding(c: Ctx, { tower, cam, placedAt }: Round): void {
  const light = 1 - E.progress(placedAt, LANDING);
  if (!light) return;
  const { x, w } = topBlock(tower);
  c.fillStyle = `rgba(255,255,255,${(tower.combo ? 0.8 : 0.3) * light})`;
  c.fillRect(x, floorTop(tower.blocks.length - 1, cam), w, BH);
}

function drawRipple(c: Ctx, { tower, cam, placedAt }: Round): void {
  const way = E.progress(placedAt, RIPPLE);
  if (!tower.combo || way === 1) return;
  const { x, w } = topBlock(tower);
  const margin = 6 + 26 * way;
  E.rr(x - margin, floorTop(tower.blocks.length - 1, cam) - margin, w + 2 * margin, BH + 2 * margin, 6);
  outline(c, `rgba(255,255,255,${1 - way})`, 3);
}

function drawFall(c: Ctx, { hue, cam }: Round, fall: Fall): void {
  const { x, w, floor, spin, at } = fall;
  c.save();
  c.globalAlpha = 0.9;
  c.translate(x + w / 2, fallTop(fall, cam) + BH / 2);
  c.rotate(0.3 * spin * (E.clock - at));
  drawBlock(c, { x: -w / 2, w }, -BH / 2, BH, hue + HUE_STEP * floor);
  c.restore();
}
