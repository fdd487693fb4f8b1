// Draws the three enemy ships, facing down. Their shapes are given in body radii.

import { type Point, TAU } from '../../base/geometry.ts';
import { E } from '../../engine/e.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { type Ctx, disc, flicker, linear, mirrored, outline, oval, plate, polygon } from '../../kits/draw.ts';
import { type Foe, type FoeType, TYPES } from './rules.ts';

const DARK = '#1A1030';
/** In pixels: from one of a tank's pips to the next, and the widest row, in which more pips get narrower. */
const PIPS = { pitch: 10, row: 60 };

const hexagon = (r: number): Point[] =>
  Array.from({ length: 6 }, (_, i) => [r * Math.cos((i * TAU) / 6), r * Math.sin((i * TAU) / 6)]);

// biome-ignore format: an outline reads best as a run of points
const SHAPE = {
  droneWings: mirrored([[0, -0.5], [0.5, -0.45], [1.05, -0.9], [1.15, 0], [0.92, 0.62], [0.72, 0.1], [0, 0.4]]),
  droneBody: mirrored([[0, -0.75], [0.3, -0.75], [0.42, -0.1], [0.24, 0.7], [0, 1.15]]),
  diamond: mirrored([[0, -1.05], [0.8, 0], [0, 1.25]]),
};

/** Fills a piece of hull, lit from the upper left. */
function hull(c: Ctx, points: readonly Point[], color: string, shade = 0.4): void {
  polygon(c, points, color);
  polygon(c, points, linear(c, [-0.7, -0.8], [0.7, 0.8], '#FFFFFF70', '#80808000', `rgba(26,16,48,${shade})`));
  outline(c, 'rgba(255,255,255,.55)', 0.05);
}

function eye(c: Ctx, y: number, r: number): void {
  oval(c, 0, y, r, 1.5 * r, DARK);
  oval(c, 0, y + 0.2 * r, 0.5 * r, 0.85 * r, '#BFF6FF');
}

const PAINTERS: Readonly<Record<FoeType, (c: Ctx, color: string) => void>> = {
  drone(c, color) {
    hull(c, SHAPE.droneWings, color, 0.6);
    polygon(c, SHAPE.droneWings, 'rgba(26,16,48,.2)');
    hull(c, SHAPE.droneBody, color);
    eye(c, 0.15, 0.2);
  },
  zig(c, color) {
    plate(c, -1, -0.12, 2, 0.24, 0, '#8A6420');
    for (const side of [-1, 1]) {
      plate(c, side * 1.08 - 0.22, -0.55, 0.44, 1.1, 0.22, color);
      disc(c, side * 1.08, 0.28, 0.11, DARK);
    }
    hull(c, SHAPE.diamond, color);
    eye(c, 0.08, 0.24);
  },
  tank(c, color) {
    hull(c, hexagon(1), color, 0.6);
    c.beginPath();
    for (const corner of hexagon(0.98)) {
      c.moveTo(0, 0);
      c.lineTo(...corner);
    }
    outline(c, 'rgba(26,16,48,.5)', 0.06);
    polygon(c, hexagon(0.6), DARK);
    outline(c, color, 0.07);
  },
};

const body = spriteCache((type: FoeType, flashing: boolean) => {
  const { r, color } = TYPES[type];
  return E.sprite(3 * r, 3 * r, (c, w, h) => {
    c.translate(w / 2, h / 2);
    c.scale(r, r);
    c.lineJoin = 'round';
    PAINTERS[type](c, color);
    if (!flashing) return;
    c.globalCompositeOperation = 'source-in';
    plate(c, -2, -2, 4, 4, 0, '#FFFFFF');
  });
});

/** A tank turns slowly, and a zig sways with its weave. */
function angleOf({ type, rot, ph }: Foe): number {
  if (type === 'tank') return rot / 4;
  return type === 'zig' ? -0.35 * Math.cos(ph) : 0;
}

function drawEngineFlame(c: Ctx, r: number, phase: number): void {
  const rear = -0.8 * r;
  const tip = rear - r * (0.35 + 0.25 * flicker(phase));
  polygon(
    c,
    mirrored([
      [0, tip],
      [0.22 * r, rear],
      [0, 0],
    ]),
    '#FFD9A0',
  );
}

/** The pulsing core, and a pip for each hit point. */
function drawTankState(c: Ctx, { x, y, hp, maxHp }: Foe): void {
  const { r } = TYPES.tank;
  const pulse = 0.6 + 0.4 * Math.sin(8 * E.t);
  E.glow(x, y, 0.6 * r, '#FF9BF0', 0.8 * pulse);
  disc(c, x, y, r * (0.14 + 0.1 * pulse), '#FFFFFF');
  const pitch = Math.min(PIPS.pitch, PIPS.row / maxHp);
  const left = x - (pitch * (maxHp - 0.2)) / 2;
  for (let i = 0; i < maxHp; i++) {
    plate(c, left + pitch * i, y - r - 16, 0.8 * pitch, 4, 2, i < hp ? '#5BE38A' : 'rgba(255,255,255,.2)');
  }
}

export function drawFoe(c: Ctx, foe: Foe): void {
  const { type, x, y } = foe;
  const { r, color } = TYPES[type];
  E.glow(x, y, 2.2 * r, color, 0.16);
  c.save();
  c.translate(x, y);
  if (type === 'tank') drawEngineFlame(c, r, foe.vr); // its engine does not turn with the hull
  c.rotate(angleOf(foe));
  if (type !== 'tank') drawEngineFlame(c, r, foe.vr);
  body(type, foe.hit > 0).drawCentered(0, 0);
  c.restore();
  if (type === 'tank') drawTankState(c, foe);
}
