// Paints the picture on a tile. Positions are fractions of the tile's width and height, from its centre.

import type { Point } from '../../base/geometry.ts';
import { E } from '../../engine/e.ts';
import { type Ctx, disc, outline, plate } from '../../kits/draw.ts';
import type { Face } from './rules.ts';

const NAVY = '#1B2A5C';
const BLUE = '#2258C4';
const GREEN = '#14834B';
const RED = '#D1293D';

/** The signs by the face's number. */
const NUMERALS = ' 一二三四五六七八九';
/**
 * Indexed from 0, while NUMERALS starts with a space so that 1 finds its first sign.
 */
const WINDS = '東南西北';
const DRAGONS = [
  ['中', RED],
  ['發', GREEN],
] as const;
const BONUS = {
  flower: { signs: '梅蘭菊竹', ink: '#B8268A', dot: '#FF8FC8' },
  season: { signs: '春夏秋冬', ink: '#B85C12', dot: '#FFB84D' },
};

/**
 * Goes row by row, from left to right. The painters colour pips by their index, so this order
 * decides which pip gets which colour.
 */
const grid = (xs: readonly number[], ys: readonly number[]): Point[] => ys.flatMap((y) => xs.map((x): Point => [x, y]));
/**
 * Three points on a line through (0, y), from upper left to lower right: slant(0.24, 0, 0.26)
 * gives (-0.24, -0.26), (0, 0) and (0.24, 0.26).
 */
const slant = (dx: number, y: number, dy: number): Point[] => [-1, 0, 1].map((i) => [i * dx, y + i * dy]);

/** Where 1 to 9 pips stand, with a disc's radius in tile widths and a stick's length in tile heights. */
const PIPS: readonly { readonly at: readonly Point[]; readonly radius: number; readonly length: number }[] = [
  { at: [[0, 0]], radius: 0.33, length: 0.66 },
  { at: grid([0], [-0.21, 0.21]), radius: 0.21, length: 0.34 },
  { at: slant(0.24, 0, 0.26), radius: 0.15, length: 0.3 },
  { at: grid([-0.2, 0.2], [-0.2, 0.2]), radius: 0.16, length: 0.33 },
  { at: [...grid([-0.23, 0.23], [-0.25, 0.25]), [0, 0]], radius: 0.145, length: 0.3 },
  { at: grid([-0.19, 0.19], [-0.28, 0, 0.28]), radius: 0.145, length: 0.24 },
  { at: [...slant(0.26, -0.25, 0.08), ...grid([-0.17, 0.17], [0.1, 0.32])], radius: 0.115, length: 0.19 },
  { at: grid([-0.17, 0.17], [-0.315, -0.105, 0.105, 0.315]), radius: 0.115, length: 0.18 },
  { at: grid([-0.27, 0, 0.27], [-0.28, 0, 0.28]), radius: 0.115, length: 0.24 },
];

/** Paints around the origin, on a face of `w` × `h`. */
export function paintFace(c: Ctx, { suit, n }: Face, w: number, h: number): void {
  if (suit === 'dot') paintDiscs(c, n, w, h);
  else if (suit === 'bam') paintSticks(c, n, w, h);
  else if (suit === 'man') paintCharacters(n, w, h);
  else if (suit === 'wind') paintSign(WINDS[n], NAVY, w);
  else if (suit === 'dragon') paintDragon(c, n, w, h);
  else {
    // Only flower and season are left here, and these are the keys of BONUS.
    const { signs, ink, dot } = BONUS[suit];
    E.text(signs[n], 0, 0.06 * h, 0.64 * w, ink, 900);
    disc(c, -0.3 * w, -0.34 * h, 0.09 * w, dot);
  }
}

const paintSign = (sign: string, ink: string, w: number): void => E.text(sign, 0, 0, 0.7 * w, ink, 900);

function paintCharacters(n: number, w: number, h: number): void {
  E.text(NUMERALS[n], 0, -0.21 * h, w / 2, NAVY, 900);
  E.text('萬', 0, 0.21 * h, w / 2, RED, 900);
}

/** The third dragon, the white one, is an empty frame. */
function paintDragon(c: Ctx, n: number, w: number, h: number): void {
  // For the white dragon, n = 2 lies past the end of the list, so `at` gives undefined and the
  // frame below is drawn.
  const dragon = DRAGONS.at(n);
  if (dragon) {
    paintSign(dragon[0], dragon[1], w);
    return;
  }
  // This sets the path that outline strokes, so nothing else may be drawn between the two calls.
  E.rr(-0.27 * w, -0.3 * h, 0.54 * w, 0.6 * h, 0.06 * w);
  outline(c, BLUE, 0.08 * w);
}

function paintDiscs(c: Ctx, n: number, w: number, h: number): void {
  const { at, radius } = PIPS[n - 1];
  for (const [i, [x, y]] of at.entries()) {
    // With three pips to a row, the 9 gets a blue, a green and a red column.
    disc(c, x * w, y * h, radius * w, [BLUE, GREEN, RED][i % 3]);
    disc(c, x * w, y * h, 0.38 * radius * w, '#fff');
  }
}

function paintSticks(c: Ctx, n: number, w: number, h: number): void {
  const { at, length } = PIPS[n - 1];
  const [thick, long] = [(n === 1 ? 0.17 : 0.12) * w, length * h];
  for (const [i, [x, y]] of at.entries()) {
    // From 5 up, the second stick and every third one after it are red: in the 5 the upper right
    // and the middle one, in the 9 the middle column.
    const ink = n >= 5 && i % 3 === 1 ? RED : GREEN;
    plate(c, x * w - thick / 2, y * h - long / 2, thick, long, thick / 3, ink);
    // A joint is 0.14 of the stick's length high. The one at -0.43 spans -0.5 to -0.36, so the
    // outer two end flush with the stick.
    for (const joint of [-0.43, 0, 0.43]) {
      plate(c, x * w - 0.72 * thick, y * h + (joint - 0.07) * long, 1.44 * thick, 0.14 * long, thick / 3, ink);
    }
  }
  // Comes last so that it lies on top of the stick and its joints.
  if (n === 1) disc(c, 0, -0.25 * h, 0.16 * w, RED);
}
