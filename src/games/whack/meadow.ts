// Paints what never moves: the evening sky, the fence, the lawn and the molehills.

import type { Point } from '../../base/geometry.ts';
import { type Rng, rng } from '../../base/seed.ts';
import { lerp } from '../../base/util.ts';
import { type Ctx, disc, linear, oval, plate, polygon, radial } from '../../kits/draw.ts';

/** Keeps the grass and the clods in place from round to round. */
const SEED = 12;
const SIDES = [-1, 1] as const;

/** `unit` is the radius of a hole, and `horizon` the y at which the lawn begins, both in pixels. */
export function paintMeadow(c: Ctx, w: number, h: number, horizon: number, unit: number): void {
  const random = rng(SEED);
  paintSky(c, w, horizon, unit, random);
  paintHills(c, w, horizon, 1.5 * unit, 1, '#7A3626');
  paintHills(c, w, horizon, 0.95 * unit, 4, '#46291A');
  paintFence(c, w, horizon, unit);
  paintLawn(c, w, h, horizon, unit);
  const tufts = (w * (h - horizon)) / (1.3 * unit ** 2);
  for (let i = 0; i < tufts; i++) {
    const depth = i / tufts;
    c.globalAlpha = 1 - 0.75 * depth;
    paintTuft(c, [random() * w, lerp(horizon + 3, h, depth)], unit * lerp(0.2, 0.36, depth), random);
  }
  c.globalAlpha = 1;
}

function paintSky(c: Ctx, w: number, horizon: number, unit: number, random: Rng): void {
  c.fillStyle = linear(c, [0, 0], [0, horizon], '#1C1020', [0.45, '#51222A'], [0.8, '#B9502A'], '#FF9F2E');
  c.fillRect(0, 0, w, horizon);
  for (let i = 0; i < w / 14; i++) disc(c, random() * w, 0.45 * horizon * random(), 0.4 + 0.7 * random(), '#FFE9C866');
  const sun: Point = [w / 2 + 2.2 * unit, horizon - 1.35 * unit];
  disc(c, ...sun, 3 * unit, radial(c, sun, 3 * unit, '#FFB54788', '#FFB54700'));
  disc(c, ...sun, 0.7 * unit, '#FFD98A');
}

function paintHills(c: Ctx, w: number, horizon: number, height: number, phase: number, color: string): void {
  const ridge: Point[] = [];
  for (let x = 0; x < w + 6; x += 6) {
    ridge.push([x, horizon - height * (0.8 + 0.22 * Math.sin(x / 70 + phase) + 0.08 * Math.sin(x / 31 + 2 * phase))]);
  }
  polygon(c, [[0, horizon], ...ridge, [w, horizon]], color);
}

function paintFence(c: Ctx, w: number, horizon: number, unit: number): void {
  const wood = linear(c, [0, horizon - 0.7 * unit], [0, horizon], '#C98B52', '#5E3A1E');
  for (const rail of [0.45, 0.22]) plate(c, 0, horizon - rail * unit, w, 0.08 * unit, 0, '#6B4222');
  for (let x = 0; x < w; x += 0.5 * unit) plate(c, x, horizon - 0.65 * unit, 0.24 * unit, unit, 0.12 * unit, wood);
}

/** Mown in stripes, and fading into the night towards the bottom. */
function paintLawn(c: Ctx, w: number, h: number, horizon: number, unit: number): void {
  c.fillStyle = linear(c, [0, horizon], [0, h], '#5F7F2C', [0.25, '#3C6428'], [0.65, '#22421F'], '#111A0C');
  c.fillRect(0, horizon, w, h - horizon);
  c.fillStyle = 'rgba(0,0,0,.06)';
  for (let y = horizon, band = 0.3 * unit; y < h; y += 2 * band, band *= 1.25) c.fillRect(0, y, w, band);
}

/** Three blades of grass, now and then with a flower. */
function paintTuft(c: Ctx, [x, y]: Point, size: number, random: Rng): void {
  const green = random() < 0.5 ? '#79A23C' : '#2A4D1E';
  for (const lean of [-0.5, 0, 0.5]) {
    const tip: Point = [x + lean * size, y - size * lerp(0.6, 1, random())];
    polygon(c, [[x - 0.14 * size, y], tip, [x + 0.14 * size, y]], green);
  }
  if (random() > 0.14) return;
  for (let petal = 0; petal < 5; petal++) {
    const turn = (2 * Math.PI * petal) / 5;
    disc(c, x + 0.2 * size * Math.sin(turn), y - size - 0.2 * size * Math.cos(turn), 0.14 * size, '#FFEBD0');
  }
  disc(c, x, y - size, 0.12 * size, '#FF9F2E');
}

// ── a molehill, in hole radii from the centre of the hole ────────────────────────────────────────────────────────────

/** The half axes of the opening. */
export const OPENING = { rx: 1.02, ry: 0.36 };

/** The mound and the dark opening, which lie behind the figure. */
export function paintMound(c: Ctx): void {
  oval(c, 0, 0.26, 1.36, 0.52, 'rgba(8,14,4,.35)');
  oval(c, 0, 0.1, 1.27, 0.56, linear(c, [0, -0.45], [0, 0.65], '#9A6538', '#5A361B'));
  paintClods(c, -1);
  oval(c, 0, 0, OPENING.rx, OPENING.ry, linear(c, [0, -OPENING.ry], [0, 0.1], '#3A2010', '#0A0502'));
}

/** The near rim, which lies in front of the figure. */
export const paintRim = (c: Ctx): void => paintClods(c, 1);

/** Lumps of earth along the far (-1) or the near (1) half of the opening. */
function paintClods(c: Ctx, half: -1 | 1): void {
  const random = rng(SEED + half);
  for (let step = 0; step < 7; step++) {
    for (const side of SIDES) {
      const turn = ((step + 0.2) / 6.6) * (Math.PI / 2);
      const [x, y] = [side * 1.08 * Math.cos(turn), half * 0.43 * Math.sin(turn)];
      const size = lerp(0.12, 0.18, random());
      oval(c, x, y, size, 0.7 * size, linear(c, [x, y - size], [x, y + size], '#B57C47', '#5E391C'));
    }
  }
}
