// Shapes and gradients on any 2D canvas. Free of the engine, so that the garden's textures use them too.

import type { Point } from '../base/geometry.ts';

export type Ctx = CanvasRenderingContext2D;
export type Fill = string | CanvasGradient;

/** Fills a circle. The path stays set, so `outline` can follow. */
export function disc(c: Ctx, x: number, y: number, r: number, fill: Fill): void {
  c.fillStyle = fill;
  c.beginPath();
  c.arc(x, y, r, 0, 2 * Math.PI);
  c.fill();
}

/** Fills a rounded rectangle. The path stays set, so `outline` can follow. */
export function plate(c: Ctx, x: number, y: number, w: number, h: number, radius: number, fill: Fill): void {
  c.fillStyle = fill;
  c.beginPath();
  c.roundRect(x, y, w, h, radius);
  c.fill();
}

/** Strokes the current path: that of the last `disc`, `plate` or `E.rr`. */
export function outline(c: Ctx, color: Fill, width: number): void {
  c.strokeStyle = color;
  c.lineWidth = width;
  c.stroke();
}

/** Strokes a circle. */
export function ring(c: Ctx, x: number, y: number, r: number, color: Fill, width: number): void {
  c.beginPath();
  c.arc(x, y, r, 0, 2 * Math.PI);
  outline(c, color, width);
}

/** Strokes a straight line, with the context's caps and dashes. */
export function line(c: Ctx, from: Point, to: Point, color: Fill, width: number): void {
  c.beginPath();
  c.moveTo(...from);
  c.lineTo(...to);
  outline(c, color, width);
}

/** Fills the polygon through the points. The path stays set, so `outline` can follow. */
export function polygon(c: Ctx, points: readonly Point[], fill: Fill): void {
  c.fillStyle = fill;
  c.beginPath();
  for (const point of points) c.lineTo(...point);
  c.closePath();
  c.fill();
}

/** Completes the right half of an outline, given from top to bottom, with its mirror image in the y axis. */
export const mirrored = (half: readonly Point[]): Point[] => [
  ...half,
  ...half.map(([x, y]): Point => [-x, y]).reverse(),
];

/** The outline of a star around the origin, with one tip pointing up. */
export function starPoints(tips: number, outer: number, inner: number): Point[] {
  return Array.from({ length: 2 * tips }, (_, i) => {
    const [turn, reach] = [(i * Math.PI) / tips, i % 2 ? inner : outer];
    return [reach * Math.sin(turn), -reach * Math.cos(turn)];
  });
}

/** Fills an ellipse, turned by `angle`. The path stays set, so `outline` can follow. */
export function oval(c: Ctx, x: number, y: number, rx: number, ry: number, fill: Fill, angle = 0): void {
  c.fillStyle = fill;
  c.beginPath();
  c.ellipse(x, y, rx, ry, angle, 0, 2 * Math.PI);
  c.fill();
}

/** A colour of a gradient. Without a position (0 to 1) the colours are spread evenly. */
type Stop = string | readonly [at: number, color: string];

export const linear = (c: Ctx, from: Point, to: Point, ...stops: readonly Stop[]): CanvasGradient =>
  withStops(c.createLinearGradient(...from, ...to), stops);

/** A gradient from a centre out to the radius `r`. */
export const radial = (c: Ctx, [x, y]: Point, r: number, ...stops: readonly Stop[]): CanvasGradient =>
  withStops(c.createRadialGradient(x, y, 0, x, y, r), stops);

function withStops(gradient: CanvasGradient, stops: readonly Stop[]): CanvasGradient {
  for (const [i, stop] of stops.entries()) {
    if (typeof stop === 'string') gradient.addColorStop(i / Math.max(1, stops.length - 1), stop);
    else gradient.addColorStop(...stop);
  }
  return gradient;
}
