// Draws one frame, back to front.

import { lerp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { type Ctx, flicker, linear, mirrored, outline, plate, polygon, ring } from '../../kits/draw.ts';
import { type Craft, isVisible } from '../../kits/flight.ts';
import type { ShooterSkin } from '../../wallet/items/item.ts';
import { drawFoe } from './foes.ts';
import type { Ring, Round } from './round.ts';
import { TYPES } from './rules.ts';
import { drawSpace } from './space.ts';

// biome-ignore format: an outline reads best as a run of points
const SHAPE = {
  hull: mirrored([[0, -18], [14, 13], [0, 7]]),
  spine: mirrored([[0, -18], [5.5, 9.3], [0, 7]]),
  core: mirrored([[0, -8], [4, 2]]),
  /** From the ship's tail, one pixel long. */
  flame: mirrored([[0, -0.3], [5, 0], [0, 1]]),
};
const TAIL_Y = 11;

const missile = spriteCache(() =>
  E.sprite(24, 28, (c) => {
    E.glow(12, 14, 12, '#4FD1FF', 0.4);
    plate(c, 10.5, 4, 3, 18, 1.5, '#E6FBFF');
  }),
);

export function drawBattle(c: Ctx, { space, battle, rings, flame, ship, skin }: Round): void {
  drawSpace(c, space);
  for (const { x, y } of battle.bullets) missile().drawCentered(x, y);
  for (const foe of battle.foes) drawFoe(c, foe);
  for (const shock of rings) drawRing(c, shock);
  // A dead ship leaves no embers, though the enemies and shock rings are still drawn.
  if (!ship.dead) for (const { x, y, life } of flame) E.glow(x, y, 7, skin.glow, 0.9 * life);
  if (isVisible(ship)) drawShip(c, ship, skin);
}

function drawRing(c: Ctx, { type, x, y, life }: Ring): void {
  const { r, color } = TYPES[type];
  c.globalAlpha = life;
  // As `life` falls from 1 to 0 the ring grows and thins: a drone's goes from 14 to 44.8 pixels in
  // radius.
  ring(c, x, y, r * lerp(3.2, 1, life), color, lerp(1, 4, life));
  // Without this reset, whatever is drawn next would be faded too.
  c.globalAlpha = 1;
}

function drawExhaust(c: Ctx, color: string): void {
  c.save();
  c.translate(0, TAIL_Y);
  // The flame shape is one pixel long, so the vertical scale is its length in pixels; its width
  // stays.
  c.scale(1, 10 + 8 * flicker());
  polygon(c, SHAPE.flame, color);
  // This multiplies the scale above, so the white heart is half as wide and 55% as long as the
  // coloured flame.
  c.scale(0.5, 0.55);
  polygon(c, SHAPE.flame, '#FFFFFF');
  c.restore();
}

function drawShip(c: Ctx, { x, y, bank }: Craft, skin: ShooterSkin): void {
  E.glow(x, y + 16, 22, skin.glow, 0.4);
  c.save();
  c.translate(x, y);
  c.rotate(0.16 * bank);
  // Narrows the ship alike for either side: a bank of 1 or -1 leaves 82% of its width.
  c.scale(1 - 0.18 * Math.abs(bank), 1);
  c.lineJoin = 'round';
  drawExhaust(c, skin.flame);
  // Drawn before the hull, which covers their rear ends.
  for (const side of [-1, 1]) plate(c, 11.5 * side - 1.2, -1, 2.4, 12, 1.2, skin.core);
  polygon(c, SHAPE.hull, skin.hull);
  polygon(c, SHAPE.hull, linear(c, [-14, 0], [14, 0], 'rgba(20,24,70,.12)', 'rgba(20,24,70,.42)'));
  // Strokes the path that the hull's `polygon` call left behind, so it has to come before the
  // spine is drawn.
  if (skin.edge) outline(c, skin.edge, 1.5);
  polygon(c, SHAPE.spine, skin.hull);
  polygon(c, SHAPE.core, skin.core);
  c.restore();
}
