// Draws the sunset, the hills, the crystal pillars, the ground and the bird.

import type { Point } from '../../base/geometry.ts';
import { rng } from '../../base/seed.ts';
import { clamp, rand } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { type Ctx, disc, linear, oval, plate, polygon, radial, startPrompt } from '../../kits/draw.ts';
import type { FlappySkin } from '../../wallet/items/item.ts';
import { drawBird } from './bird.ts';
import { birdX, type Flight, type Pillar, PW } from './rules.ts';

/** The radii of a half-ellipse. */
interface Hill {
  readonly rx: number;
  readonly ry: number;
}

export interface Scene {
  readonly flight: Flight;
  readonly skin: FlappySkin;
  readonly hills: readonly Hill[];
  /** The flight begins with the first flap. */
  flaps: number;
  /** `E.clock` at the last flap. */
  flappedAt: number;
  dead: boolean;
}

const HILLS = { count: 8, apart: 120, parallax: 0.25 };
/** Each cloud: where it starts and its height, as shares of its way and of the sky, and its scale. */
const CLOUDS = [
  [0.15, 0.3, 0.8],
  [0.6, 0.46, 1.1],
  [0.3, 0.66, 1.3],
  [0.85, 0.76, 0.9],
];
const CLOUD_PARALLAX = 0.08;
/** How far a pillar's tip reaches into the gap. The tip is harmless. */
const TIP = 9;
/** A pillar's three faces: their edges as shares of its width, their colour at the gap and far from it, and their facet. */
const FACES = [
  { from: 0, to: 0.3, near: '#3FC3E8', far: '#2563B8', facet: '#8CEBFF' },
  { from: 0.3, to: 0.62, near: '#A5F3FF', far: '#4A9BE0', facet: '#F0FEFF' },
  { from: 0.62, to: 1, near: '#2196CF', far: '#1D4596', facet: '#5FD4F5' },
];
/** Seconds of a wing beat. */
const BEAT = 0.2;
/** The scene reaches this far beyond the canvas, so that a shake shows no edge. */
const BLEED = 16;

export const newHills = (): Hill[] =>
  Array.from({ length: HILLS.count }, () => ({ rx: rand(140, 220), ry: rand(40, 110) }));

/** The remainder from 0 up to `period`, also of a negative number. */
const wrap = (value: number, period: number): number => ((value % period) + period) % period;

// ── painted once ─────────────────────────────────────────────────────────────────────────────────────────────────────

const sky = spriteCache((ground: number) =>
  E.sprite(E.W + 2 * BLEED, E.H + BLEED, (c, w, h) => {
    c.fillStyle = linear(c, [0, 0], [0, h], '#1A1340', [0.55, '#6B2F85'], [0.85, '#F0706B'], '#FFAE5C');
    c.fillRect(0, 0, w, h);
    const random = rng(5);
    for (let i = 0; i < 60; i++) {
      const depth = random();
      disc(c, random() * w, 0.5 * h * depth, 0.5 + random() ** 3, `rgba(255,255,255,${0.7 * (1 - depth)})`);
    }
    const sun: Point = [BLEED + 0.78 * E.W, BLEED + ground - 104];
    disc(c, ...sun, 150, radial(c, sun, 150, '#FFD9A0CC', [0.4, '#FFB07050'], '#FF9A6000'));
    disc(c, ...sun, 34, '#FFF0C8');
  }),
);

const cloud = spriteCache(() =>
  E.sprite(130, 36, (c) => {
    const mist = linear(c, [0, 0], [0, 36], '#C9A0F0', '#FFB8A8');
    plate(c, 0, 20, 130, 16, 8, mist);
    disc(c, 52, 18, 18, mist);
    disc(c, 80, 22, 14, mist);
    disc(c, 30, 25, 11, mist);
  }),
);

/** A column whose tip points up, long enough for any gap. */
const column = spriteCache(() =>
  E.sprite(PW, E.H, (c, _w, h) => {
    const SHOULDER = TIP + 14;
    for (const { from, to, near, far, facet } of FACES) {
      const [left, right] = [from * PW, to * PW];
      // The outer corners stand at the gap's edge; the inner edges are bevelled further down.
      const edge = (x: number): Point => [x, x === 0 || x === PW ? TIP : SHOULDER];
      const face = linear(c, [0, 0], [0, 420], near, far);
      polygon(c, [edge(left), edge(right), [right, h], [left, h]], face);
      polygon(c, [edge(left), [PW / 2, 0], edge(right)], facet);
    }
    for (let y = 60; y < h; y += 130) {
      paintGleam(c, y, 22);
      paintGleam(c, y + 32, 6);
    }
    c.fillStyle = 'rgba(255,255,255,.35)';
    c.fillRect(0.3 * PW, SHOULDER, 1, h);
  }),
);

function paintGleam(c: Ctx, y: number, height: number): void {
  // biome-ignore format: one shape a line
  polygon(c, [[0, y + 36], [PW, y], [PW, y + height], [0, y + 36 + height]], 'rgba(255,255,255,.09)');
}

// ── every frame ──────────────────────────────────────────────────────────────────────────────────────────────────────

export function draw(c: Ctx, scene: Scene): void {
  const { flight, flaps, dead } = scene;
  const { ground } = flight.sky;
  sky(ground).draw(-BLEED, -BLEED);
  drawClouds(c, flight);
  drawHills(c, scene);
  for (const pipe of flight.pipes) drawPillar(c, pipe, ground);
  drawGround(c, flight);
  // Dims the pillars behind the HUD.
  c.fillStyle = linear(c, [0, 0], [0, E.top + 40], '#1A1340F0', [0.55, '#1A1340B0'], '#1A134000');
  c.fillRect(-BLEED, -BLEED, E.W + 2 * BLEED, E.top + 40 + BLEED);
  if (!dead) drawFlyer(c, scene);
  if (!flaps) startPrompt('탭해서 날기', 0.62 * E.H, 20);
}

function drawClouds(c: Ctx, { scroll, sky: { ground } }: Flight): void {
  const MARGIN = 100;
  const way = E.W + 2 * MARGIN;
  c.globalAlpha = 0.2;
  for (const [start, height, scale] of CLOUDS)
    cloud().drawCentered(wrap(start * way - CLOUD_PARALLAX * scale * scroll, way) - MARGIN, height * ground, scale);
  c.globalAlpha = 1;
}

/** The row of hills repeats, so that a hill slides out whole. Every other one stands in front. */
function drawHills(c: Ctx, { hills, flight }: Scene): void {
  const period = HILLS.count * HILLS.apart;
  for (const [row, color] of ['#6A2F78', '#43205F'].entries()) {
    for (let i = row; i < hills.length; i += 2) {
      const { rx, ry } = hills[i];
      const first = wrap(i * HILLS.apart - HILLS.parallax * flight.scroll + rx, period) - rx;
      for (let x = first; x - rx < E.W; x += period) oval(c, x, flight.sky.ground, rx, row ? 0.6 * ry : ry, color);
    }
  }
}

function drawPillar(c: Ctx, { x, gy, gap }: Pillar, ground: number): void {
  for (const side of [-1, 1]) {
    E.glow(x + PW / 2, gy + side * (gap / 2 + 10), 60, '#4FD1FF', 0.2);
    c.save();
    c.translate(x, gy + side * (gap / 2 - TIP));
    c.scale(1, side);
    column().draw(0, 0);
    c.restore();
  }
  drawShard(c, x - 1, ground, -5, 24);
  drawShard(c, x + PW + 1, ground, 5, 17);
}

/** A small crystal on the ground, whose tip leans by `lean` pixels. */
function drawShard(c: Ctx, x: number, ground: number, lean: number, height: number): void {
  const tip: Point = [x + lean, ground - height];
  polygon(c, [tip, [x - 8, ground], [x, ground]], '#A5F3FF');
  polygon(c, [tip, [x, ground], [x + 8, ground]], '#2FA9DC');
}

function drawGround(c: Ctx, { scroll, sky: { ground } }: Flight): void {
  const DASHES_APART = 24;
  const band = (y: number, height: number, fill: string | CanvasGradient) => {
    c.fillStyle = fill;
    c.fillRect(-BLEED, y, E.W + 2 * BLEED, height);
  };
  band(ground, E.H + BLEED - ground, linear(c, [0, ground], [0, E.H], '#2B1A45', '#150E2B'));
  band(ground, 8, '#4FC98A');
  band(ground, 2, '#A6F5C4');
  band(ground + 8, 4, 'rgba(0,0,0,.25)');
  for (let x = -DASHES_APART - (scroll % DASHES_APART); x < E.W + BLEED; x += DASHES_APART) {
    c.fillStyle = '#2E9666';
    c.fillRect(x, ground + 4, 12, 4);
    c.fillStyle = 'rgba(255,255,255,.05)';
    c.fillRect(x + 12, ground + 26, 12, 4);
  }
}

/** The bird's nose follows its flight. Before the first flap its wing beats by itself. */
function drawFlyer(c: Ctx, { flight, skin, flaps, flappedAt }: Scene): void {
  c.save();
  c.translate(birdX(flight), flight.y);
  c.rotate(clamp(flight.vy / 700, -0.5, 1.1));
  drawBird(c, skin, flaps ? 1 - E.progress(flappedAt, BEAT) : 0.4 + 0.4 * Math.sin(12 * E.clock));
  c.restore();
}
