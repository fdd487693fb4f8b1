// Draws the bird in its skin, facing right.

import { E } from '../../engine/e.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { darken, lighten } from '../../kits/color.ts';
import { type Ctx, disc, linear, outline, oval, polygon } from '../../kits/draw.ts';
import type { FlappySkin } from '../../wallet/items/item.ts';

const RADIUS = 16;
const SPRITE_SIZE = 60;

const body = spriteCache((color: string, belly: string, wing: string) =>
  E.sprite(SPRITE_SIZE, SPRITE_SIZE, (c) => {
    c.translate(SPRITE_SIZE / 2, SPRITE_SIZE / 2);
    for (const turn of [-0.15, 0.4]) leaf(c, -12, 1, Math.PI + turn, 11, wing); // the tail
    for (const turn of [-2.3, -0.95]) leaf(c, 0, -14.5, turn, 11, wing); // the sprout
    paintBody(c, color, belly);
    paintFace(c);
  }),
);

/** A leaf or a feather that grows from (x, y) in the direction `turn`. */
function leaf(c: Ctx, x: number, y: number, turn: number, length: number, color: string): void {
  c.save();
  c.translate(x, y);
  c.rotate(turn);
  oval(c, length / 2, 0, length / 2, 0.3 * length, color);
  outline(c, 'rgba(255,255,255,.3)', 0.8); // keeps a dark skin visible against the sky
  c.restore();
}

function paintBody(c: Ctx, color: string, belly: string): void {
  disc(c, 0, 0, RADIUS, linear(c, [6, -RADIUS], [-6, RADIUS], lighten(color, 0.3), color, darken(color, 0.2)));
  outline(c, 'rgba(255,255,255,.45)', 1);
  c.save();
  c.clip();
  oval(c, 4, 11, 11, 8, belly);
  c.restore();
}

function paintFace(c: Ctx): void {
  // biome-ignore format: one shape a line
  polygon(c, [[13.5, -2.5], [23, 1], [13.5, 4.5]], linear(c, [0, 0.5], [0, 1.5], '#FFB020', '#F0801E'));
  oval(c, 7, 3.2, 3, 2.1, 'rgba(255,120,160,.8)');
  disc(c, 7, -5, 5, '#FFFFFF');
  disc(c, 8.2, -4.8, 3, '#1B1533');
  disc(c, 9.1, -6, 1.1, '#FFFFFF');
}

/** Draws the bird around the origin. `beat` is the wing's lift, from 0 (at rest) to 1. */
export function drawBird(c: Ctx, skin: FlappySkin, beat: number): void {
  if (skin.glow) E.glow(0, 0, 34, skin.glow, 0.6);
  body(skin.body, skin.belly, skin.wing).drawCentered(0, 0);
  leaf(c, 1, 2 - 2 * beat, Math.PI - 0.35 + 1.3 * beat, 18, skin.wing);
}
