// The janggi pieces: octagonal blocks of pale wood in three sizes, with a character cut into the top.

import type { Point } from '../../base/geometry.ts';
import { E } from '../../engine/e.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { type Ctx, linear, outline, polygon } from '../../kits/draw.ts';
import { CHO, HAN, type Side } from './board.ts';

/** Each side's colour: on wood, and on the dark page. */
export const INK: Readonly<Record<Side, string>> = { [CHO]: '#00806C', [HAN]: '#B9181F' };
export const LIGHT_INK: Readonly<Record<Side, string>> = { [CHO]: '#5BD69A', [HAN]: '#FF8178' };

/** By piece code. Chinese characters, as on real pieces, which the English edition leaves alone. */
const LETTERS: Readonly<Record<Side, string>> = { [CHO]: ' 楚士象馬包車卒', [HAN]: ' 漢士象馬包車兵' };
/** By piece code, in grid steps. */
const RADII = [0, 0.47, 0.33, 0.41, 0.41, 0.41, 0.41, 0.33];
const LETTER_FONTS = '"Noto Serif CJK KR", "Noto Serif KR", "Songti TC", "Hiragino Mincho ProN", Batang, serif';

export const sideOfPiece = (piece: number): Side => (piece > 0 ? CHO : HAN);
/** From the centre to a flat side, in pixels. */
export const radiusOf = (piece: number, step: number): number => RADII[Math.abs(piece)] * step;

/** The corners of an octagon whose flat sides lie `r` from its centre. */
const corners = (r: number, y = 0): Point[] =>
  Array.from({ length: 8 }, (_, k) => {
    const [reach, angle] = [r / Math.cos(Math.PI / 8), ((k + 0.5) * Math.PI) / 4];
    return [reach * Math.cos(angle), y + reach * Math.sin(angle)];
  });

/** The colours of the bevel's eight facets, clockwise from the bottom: the light falls from the top left. */
const FACETS = ['#CDAE78', '#D9BD8A', '#EFDDB4', '#FFF8E4', '#FFFFFA', '#FFFBEC', '#EFDDB4', '#D9BD8A'];

function paintBlock(c: Ctx, r: number, depth: number): void {
  c.save();
  c.shadowColor = '#241000B3';
  c.shadowBlur = 0.3 * r * E.dpr; // shadows ignore the canvas's scale
  c.shadowOffsetX = 0.06 * r * E.dpr;
  c.shadowOffsetY = 0.12 * r * E.dpr;
  polygon(c, corners(r, depth), linear(c, [-r, 0], [r, 0], '#B8925A', '#86602F'));
  c.restore();
  const [outer, inner] = [corners(r), corners(0.9 * r)];
  polygon(c, outer, FACETS[2]);
  FACETS.forEach((color, k) => {
    const next = (k + 1) % 8;
    polygon(c, [outer[k], outer[next], inner[next], inner[k]], color);
  });
  polygon(c, inner, linear(c, [-r, -r], [r, r], '#FFFAEA', '#F1DFB6'));
}

function paintLetter(c: Ctx, letter: string, r: number, ink: string): void {
  polygon(c, corners(0.84 * r), 'transparent');
  outline(c, ink, Math.max(1.6, 0.12 * r));
  c.font = `900 ${1.22 * r}px ${LETTER_FONTS}`;
  c.textAlign = 'center';
  c.textBaseline = 'alphabetic';
  // Fonts differ in where a character sits on its line, so centre the ink itself.
  const { actualBoundingBoxAscent: above, actualBoundingBoxDescent: below } = c.measureText(letter);
  const y = (above - below) / 2;
  c.fillStyle = '#FFFFFF';
  c.fillText(letter, 0.03 * r, y + 0.05 * r); // the lit lower edge of the cut
  c.fillStyle = c.strokeStyle = ink;
  c.lineWidth = 0.025 * r;
  c.lineJoin = 'round';
  c.strokeText(letter, 0, y);
  c.fillText(letter, 0, y);
}

export const pieceSprite = spriteCache((piece: number, step: number) => {
  const size = 2 * Math.ceil(0.75 * step);
  const [r, depth, side] = [radiusOf(piece, step), 0.07 * step, sideOfPiece(piece)];
  return E.sprite(size, size, (c) => {
    c.translate(size / 2, (size - depth) / 2);
    paintBlock(c, r, depth);
    paintLetter(c, LETTERS[side][Math.abs(piece)], r, INK[side]);
  });
});
