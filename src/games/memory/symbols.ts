// The twelve symbols on the cards. Each has a shape of its own, so that pairs can be told apart without colour.

import { darken, lighten } from '../../kits/color.ts';
import { type Ctx, linear } from '../../kits/draw.ts';

/** SVG path data around the origin, at a nominal radius of 10. */
export const SYM: readonly (readonly [color: string, path: string])[] = [
  ['#FF5A79', 'M-10 0a10 10 0 1 0 20 0a10 10 0 1 0-20 0z'], // circle
  ['#FFC43D', 'M0-10.5L11 8.5H-11z'], // triangle
  ['#3DDC97', 'M-6-9H6q3 0 3 3V6q0 3-3 3H-6q-3 0-3-3V-6q0-3 3-3z'], // square
  ['#FFD34D', 'M0-11L3.2-3.4 11.4-2.7 5.2 2.7 7.1 10.7 0 6.5-7.1 10.7-5.2 2.7-11.4-2.7-3.2-3.4z'], // star
  ['#FF7AC6', 'M0 10C-5 6-11 2-11-3.5-11-10-3-11.5 0-5 3-11.5 11-10 11-3.5 11 2 5 6 0 10z'], // heart
  ['#35C8FF', 'M0-12L8.5 0 0 12-8.5 0z'], // diamond
  ['#A66CFF', 'M1.5-10.3A10.4 10.4 0 1 0 10.6 3.5 8.4 8.4 0 0 1 1.5-10.3z'], // moon
  ['#FF9F43', 'M3.5-12L-8 2H-1L-3.5 12 8-2.5H1z'], // lightning
  ['#7CE05A', 'M-3.5-10h7v6.5H10v7H3.5V10h-7V3.5H-10v-7h6.5z'], // cross
  ['#5B7BFF', 'M0-11L9.5-5.5V5.5L0 11-9.5 5.5V-5.5z'], // hexagon
  ['#E4E7FF', 'M-10 0a10 10 0 1 0 20 0a10 10 0 1 0-20 0zM-5 0a5 5 0 1 1 10 0a5 5 0 1 1-10 0z'], // ring
  ['#2FCFBE', 'M0-12C3-7 8-2 8 3A8 8 0 0 1-8 3C-8-2-3-7 0-12z'], // drop
];

/** The dark outline keeps the pale symbols visible on the pale face. */
export function paintSymbol(c: Ctx, value: number, x: number, y: number, radius: number): void {
  const [color, data] = SYM[value];
  const path = new Path2D(data);
  c.save();
  c.translate(x, y);
  c.scale(radius / 10, radius / 10);
  c.lineJoin = 'round';
  c.lineWidth = 2;
  c.strokeStyle = darken(color, 0.42);
  c.stroke(path);
  c.fillStyle = linear(c, [-5, -11], [4, 11], lighten(color, 0.4), color, darken(color, 0.12));
  c.fill(path);
  c.restore();
}
