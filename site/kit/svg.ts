// The few SVG shapes that figures are made of.

import { html, type Markup } from '../../src/base/html.ts';

export const GOLD = '#FFB520';
export const RED = '#E5384F';
export const INK = '#1B1D33';

export const rect = (x: number, y: number, w: number, h: number, fill: string, radius = 0): Markup =>
  html`<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="${radius}" fill="${fill}"/>`;

export const circle = (x: number, y: number, r: number, fill: string): Markup =>
  html`<circle cx="${x}" cy="${y}" r="${r}" fill="${fill}"/>`;

export const stroke = (path: string, color: string, width: number): Markup =>
  html`<path d="${path}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;

/** Bold text, centred on the point unless `anchor` says otherwise. */
export const text = (words: string, x: number, y: number, size: number, fill: string, anchor = 'middle'): Markup =>
  html`<text x="${x}" y="${y + size * 0.36}" font-size="${size}" font-weight="700" text-anchor="${anchor}" fill="${fill}">${words}</text>`;

/** Moves `content`, and dims it if it is `faint`. */
export const at = (x: number, y: number, content: Markup | false, faint = false): Markup =>
  html`<g transform="translate(${x} ${y})"${faint && html` opacity=".42"`}>${content}</g>`;

/** An X of the given half width around the origin. */
export const cross = (half: number, color: string, width: number): Markup =>
  stroke(`M${-half} ${-half}L${half} ${half}M${half} ${-half}L${-half} ${half}`, color, width);

/** The frame of a marked place. */
export const frame = (x: number, y: number, w: number, h: number, radius: number, color = GOLD): Markup =>
  html`<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="${radius}" fill="none" stroke="${color}" stroke-width="3"/>`;
