// Flat round pieces with a visible edge, as in reversi and checkers. Light falls from the top left, as in stones.ts.

import { E } from '../../engine/e.ts';
import { type Sprite, spriteCache } from '../../engine/sprite.ts';
import { type Ctx, disc, linear, radial, ring } from '../draw.ts';

/** "#RRGGBB" colours. */
export type DiscColors = readonly [lit: string, shaded: string, edge: string];

/** The part of the edge that shows below the face, in radii. */
const THICKNESS = 0.15;
/** A sprite is this many radii wide. */
const SPRITE_RADII = 3;

/** A sprite whose painter has the origin in its centre. */
function centered(r: number, paint: (c: Ctx) => void): Sprite {
  const size = 2 * Math.ceil((SPRITE_RADII * r) / 2);
  return E.sprite(size, size, (c) => {
    c.translate(size / 2, size / 2);
    paint(c);
  });
}

/** A disc without its shadow, for `drawCentered`. `decorate` paints on the face, whose centre is the origin. */
export const discSprite = (r: number, [lit, shaded, edge]: DiscColors, decorate?: (c: Ctx) => void): Sprite =>
  centered(r, (c) => {
    const rise = (THICKNESS * r) / 2;
    disc(c, 0, rise, r, edge);
    disc(c, 0, rise, r, linear(c, [-r, 0], [r, 0], '#00000040', [0.3, '#FFFFFF26'], '#00000059'));
    c.translate(0, -rise);
    paintFace(c, r, lit, shaded);
    decorate?.(c);
  });

/** Paints a disc's face around the origin: shaded, with a bevelled rim. */
export function paintFace(c: Ctx, r: number, lit: string, shaded: string): void {
  disc(c, 0, 0, r, radial(c, [-0.4 * r, -0.5 * r], 1.7 * r, lit, shaded));
  ring(c, 0, 0, 0.96 * r, linear(c, [-r / 2, -r], [r / 2, r], '#FFFFFF8C', [0.5, '#FFFFFF0D'], '#0000002E'), 0.08 * r);
}

/** Paints a circular groove on a face: its upper wall lies in shadow, its lower one in the light. */
export function paintGroove(c: Ctx, r: number, width: number): void {
  ring(c, 0, 0.7 * width, r, '#FFFFFF59', width);
  ring(c, 0, 0, r, '#00000040', width);
}

/** The shadow under a disc of radius `r`. It is a sprite of its own, so that a disc can be lifted off it. */
export const discShadow = spriteCache((r: number) =>
  centered(r, (c) => {
    const [x, y, reach] = [0.08 * r, 0.22 * r, 1.24 * r];
    disc(c, x, y, reach, radial(c, [x, y], reach, [0.66, '#00000099'], [0.85, '#0000002E'], [1, '#00000000']));
  }),
);
