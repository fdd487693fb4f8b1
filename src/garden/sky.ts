import { html, type Markup } from '../base/html.ts';
import type { Ground } from '../wallet/items/item.ts';
import { type Drawing, disc, moved, oval, slab } from './art/shapes.ts';
import { viewHeight, viewWidth } from './board.ts';

// The sky of the 2D garden, with the weather of its ground.

/** Places and counts are given for a picture this wide, and grow with the real width. */
const BASE_WIDTH = 340;
/** The sky reaches this far beyond the view, so that it also fills a box of other proportions. */
const BLEED = 1000;

interface Scene {
  readonly width: number;
  /** `width` divided by `BASE_WIDTH`. */
  readonly k: number;
}

const scatter = (count: number, draw: (i: number) => Drawing): Drawing =>
  Array.from({ length: Math.round(count) }, (_, i) => draw(i));
const animated = (look: string, delay: number, drawing: Drawing): Markup =>
  html`<g class="ga-${look}" style="--delay:${delay.toFixed(1)}s">${drawing}</g>`;

const CLOUD = [oval(0, 0, 22, 9, '#FFF'), oval(14, -6, 14, 10, '#FFF'), oval(-12, -3, 10, 7, '#FFF')];
const cloud = (x: number, y: number, scale: number) =>
  html`<g opacity=".9" transform="translate(${x} ${y}) scale(${scale})">${CLOUD}</g>`;

const WEATHER: Readonly<Record<Ground['deco'], (scene: Scene, skyPaint: string) => Drawing>> = {
  clouds: ({ k }) => [cloud(60 * k, 30, 1), cloud(250 * k, 22, 0.8), cloud(300 * k, 60, 0.6)],
  stars: ({ width, k }, skyPaint) => [
    disc(285 * k, 34, 14, '#FFF3C4'),
    disc(285 * k - 6, 30, 12, skyPaint), // cuts the crescent
    scatter(26 * k, (i) =>
      animated('twinkle', (i % 7) * 0.4, disc((67 * i) % width, 8 + ((37 * i) % 90), i % 3 ? 1 : 1.6, '#FFF')),
    ),
  ],
  snow: ({ width, k }) =>
    scatter(30 * k, (i) =>
      animated('snow', -(i % 10) * 0.6, disc((53 * i) % width, (29 * i) % 110, 1.2 + (i % 3) * 0.6, '#FFFFFFE6')),
    ),
  petals: ({ width, k }) =>
    scatter(18 * k, (i) =>
      animated('snow', -(i % 9) * 0.7, oval((71 * i) % width, (31 * i) % 110, 2.4, 1.4, '#FF9EC7', 40 * i)),
    ),
  sea: ({ width, k }) => [
    moved(`translate(${-BLEED})`, [
      slab(0, 70, width + 2 * BLEED, 70, 0, '#3FB7E8'),
      slab(0, 70, width + 2 * BLEED, 4, 0, '#B3ECFFCC'),
    ]),
    disc(290 * k, 34, 14, '#FFE27A'),
  ],
};

/** Counts pictures, so that each has a gradient id of its own. */
let pictures = 0;

export function skyOf({ sky: [top, bottom], deco }: Ground, n: number): Markup {
  const [width, height] = [viewWidth(n), viewHeight(n)];
  const id = `garden-sky-${++pictures}`;
  const paint = `url(#${id})`;
  return html`<linearGradient id="${id}" gradientUnits="userSpaceOnUse" x2="0" y2="${height}">
      <stop stop-color="${top}"/><stop offset="1" stop-color="${bottom}"/>
    </linearGradient>
    ${slab(-BLEED, -BLEED, width + 2 * BLEED, height + 2 * BLEED, 0, paint)}
    ${WEATHER[deco]({ width, k: width / BASE_WIDTH }, paint)}`;
}
