import { html, type Markup } from '../base/html.ts';
import type { GardenLayout } from '../base/terms.ts';
import { dataOf } from '../wallet/cosmetics.ts';
import { GARDEN_MIN } from '../wallet/items/index.ts';
import type { Ground } from '../wallet/items/item.ts';
import { type SpriteDef, shape } from './art/shapes.ts';
import { artOf, cellsOf, HALF_H, HALF_W, SKY, SLAB, tileXY, viewHeight, viewWidth } from './board.ts';
import { skyOf } from './sky.ts';
import { SPRITES } from './sprites.ts';

// The 2D garden as an isometric SVG picture.

/** Scales a sprite's box of 64 to 58, and puts its ground contact on the origin. */
const SPRITE_FIT = `translate(-29 -52.2) scale(${58 / 64})`;

/** With `edit`, the tiles are outlined and take the taps, also those on a sprite. */
export function gardenSVG(
  { n = GARDEN_MIN, tiles = {} }: Partial<GardenLayout>,
  groundId?: string,
  { edit = false } = {},
): Markup {
  const ground = dataOf('ground', groundId);
  return html`<svg class="garden-svg${edit && ' editing'}" viewBox="0 0 ${viewWidth(n)} ${viewHeight(n)}" role="img" aria-label="정원 ${n}×${n}" data-n="${n}">
    ${skyOf(ground, n)}
    ${sideFaces(ground, n)}
    <g class="garden-tiles">${cellsOf(n).map((cell) => tile(ground, n, cell))}</g>
    <g class="garden-sprites">${decorations({ n, tiles })}</g>
  </svg>`;
}

function sideFaces({ side: [left, right] }: Ground, n: number) {
  const bottomCorner = `M${viewWidth(n) / 2} ${SKY + 2 * HALF_H * n}`;
  const face = (dx: number) => `${bottomCorner}l${dx} ${-HALF_H * n}v${SLAB}l${-dx} ${HALF_H * n}z`;
  return [shape(face(-HALF_W * n), left), shape(face(HALF_W * n), right)];
}

function tile({ top }: Ground, n: number, cell: number) {
  const [x, y] = tileXY(n, cell);
  const diamond = `M${x} ${y - HALF_H}L${x + HALF_W} ${y}L${x} ${y + HALF_H}L${x - HALF_W} ${y}z`;
  return html`<path data-tile="${cell}" d="${diamond}" fill="${top[(Math.floor(cell / n) + (cell % n)) % 2]}"/>`;
}

/** From the back to the front. */
function decorations({ n, tiles }: GardenLayout) {
  return cellsOf(n)
    .map((cell) => ({ cell, art: artOf(tiles[cell]), at: tileXY(n, cell) }))
    .sort((a, b) => a.at[1] - b.at[1] || a.at[0] - b.at[0])
    .map(({ cell, art }) => {
      const sprite = SPRITES[art];
      return sprite && standing(sprite, art, n, cell);
    });
}

/** A sprite on its tile. The place and the animation need a group each: a CSS transform replaces the attribute. */
export function standing({ svg, anim }: SpriteDef, art: string, n: number, cell: number): Markup {
  const delay = ((cell % 5) * 0.37).toFixed(2);
  return html`<g transform="translate(${tileXY(n, cell).join(' ')})" data-cell="${cell}" data-art="${art}" style="--delay:${delay}s">
    <g ${anim && html`class="ga-${anim}"`}><g transform="${SPRITE_FIT}">${svg}</g></g>
  </g>`;
}
