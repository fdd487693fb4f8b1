import type { Point } from '../../base/geometry.ts';
import { html, type Markup } from '../../base/html.ts';

// The shapes that garden sprites are drawn from. Sprites are shaded with flat layers, lit from the upper left. They use
// no gradients: a gradient needs an id, and one sprite appears many times on a page.

export type Drawing = Markup | readonly Drawing[];

/** A drawing on a box of 64 by 64 that touches the ground near (32, 58). */
export interface SpriteDef {
  readonly svg: Markup;
  readonly anim?: 'bob' | 'sway' | 'twinkle';
}
export const sprite = (layers: Drawing, anim?: SpriteDef['anim']): SpriteDef => ({ svg: html`${layers}`, anim });

export const disc = (x: number, y: number, r: number, fill: string): Markup =>
  html`<circle cx="${x}" cy="${y}" r="${r}" fill="${fill}"/>`;

export const oval = (x: number, y: number, rx: number, ry: number, fill: string, degrees = 0): Markup =>
  html`<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="${fill}"${degrees !== 0 && html` transform="rotate(${degrees} ${x} ${y})"`}/>`;

export const slab = (x: number, y: number, w: number, h: number, radius: number, fill: string): Markup =>
  html`<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="${radius}" fill="${fill}"/>`;

export const shape = (path: string, fill: string): Markup => html`<path d="${path}" fill="${fill}"/>`;

export const line = (path: string, color: string, width: number, fill = 'none'): Markup =>
  html`<path d="${path}" fill="${fill}" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;

export const letter = (text: string, x: number, y: number, size: number, fill: string): Markup =>
  html`<text x="${x}" y="${y}" font-size="${size}" font-weight="900" font-family="system-ui, sans-serif" text-anchor="middle" fill="${fill}">${text}</text>`;

export const moved = (transform: string, drawing: Drawing): Markup => html`<g transform="${transform}">${drawing}</g>`;

/** The drawing, and its mirror image across the middle of the box. */
export const both = (drawing: Drawing): Drawing => [drawing, moved('matrix(-1 0 0 1 64 0)', drawing)];

/** `count` copies of the drawing, turned in equal steps about a point. */
export const around = ([x, y]: Point, count: number, drawing: Drawing): Drawing =>
  Array.from({ length: count }, (_, i) => moved(`rotate(${(360 * i) / count} ${x} ${y})`, drawing));

/** The shadow on the ground. */
export const SH = (rx = 14, opacity = 0.18): Markup =>
  html`<ellipse cx="32" cy="58" rx="${rx}" ry="${(rx * 0.32).toFixed(2)}" opacity="${opacity}"/>`;

export const EYE = (x: number, y: number, r = 1.4): Drawing => [
  disc(x, y, r, '#2A1A10'),
  disc(x - 0.4, y - 0.5, 0.5, '#FFF'),
];

export const cheek = (x: number, y: number): Markup => oval(x, y, 1.8, 1.3, '#FF8FAB99');

/** A small flower with five petals, about 4.5 across at scale 1. */
export const blossom = (x: number, y: number, petal: string, heart: string, scale = 1): Markup =>
  moved(`translate(${x} ${y}) scale(${scale})`, [
    line('M0 -1.3h0M1.2 -.4h0M.8 1.1h0M-.8 1.1h0M-1.2 -.4h0', petal, 1.9),
    disc(0, 0, 0.7, heart),
  ]);

export const sparkle = (x: number, y: number, scale: number, fill = '#FFF'): Markup =>
  moved(`translate(${x} ${y}) scale(${scale})`, shape('M0 -3Q.4 -.4 3 0Q.4 .4 0 3Q-.4 .4 -3 0Q-.4 -.4 0 -3', fill));

/** Three blades of grass. */
export const tuft = (x: number, y: number): Markup =>
  line(`M${x} ${y}q-.5 -2 -2 -3M${x} ${y}v-4.2M${x} ${y}q.6 -2 2 -2.8`, '#4FB548', 1.1);
