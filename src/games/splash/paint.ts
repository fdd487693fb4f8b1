// The team colours, and the shaded ovals from which the heroes and the field are built.

import { mix } from '../../kits/color.ts';
import { type Ctx, outline, oval } from '../../kits/draw.ts';

// By team. On the client the player's team is always team 0.
export const TEAM = ['#4FC3FF', '#FF7A6B'] as const;
export const WATER = ['#BDEBFF', '#FFC9C2'] as const;
export const LETTERING = ['#BFF0FF', '#FFD0C8'] as const;
export const BALLOON = [
  { skin: '#6FD3FF', edge: '#2A8FC9' },
  { skin: '#FF9E92', edge: '#D85C4E' },
] as const;
export const GOLD = '#FFE27A';

const shades = new Map<string, Map<number, string>>();

/** Moves a "#rrggbb" colour the fraction `f` of the way to white, or to black when `f` is negative. Memoised. */
export function shade(hex: string, f: number): string {
  const known = shades.get(hex)?.get(f);
  if (known) return known;
  const color = mix(hex, f > 0 ? '#FFFFFF' : '#000000', Math.abs(f));
  shades.set(hex, (shades.get(hex) ?? new Map()).set(f, color));
  return color;
}

/** The fill of a round thing that is lit from the upper left. `reach` is the radius at which it is darkest. */
export function lit(
  c: Ctx,
  [x, y, rx, ry]: readonly [x: number, y: number, rx: number, ry: number],
  reach: number,
  [light, middle, dark]: readonly [string, string, string],
  middleAt: number,
): CanvasGradient {
  const fill = c.createRadialGradient(x - 0.35 * rx, y - 0.45 * ry, 0.15 * Math.min(rx, ry), x, y, reach);
  fill.addColorStop(0, light);
  fill.addColorStop(middleAt, middle);
  fill.addColorStop(1, dark);
  return fill;
}

/** A shaded oval with an outline of the width `line`. */
export function blob(c: Ctx, x: number, y: number, rx: number, ry: number, color: string, line: number, rot = 0): void {
  const tones = [shade(color, 0.32), color, shade(color, -0.22)] as const;
  oval(c, x, y, rx, ry, lit(c, [x, y, rx, ry], 1.05 * Math.max(rx, ry), tones, 0.55), rot);
  outline(c, shade(color, -0.45), line);
}

/** Runs `draw` with the origin moved to (x, y) and turned by `angle`. */
export function pivot(c: Ctx, x: number, y: number, angle: number, draw: () => void): void {
  c.save();
  c.translate(x, y);
  c.rotate(angle);
  draw();
  c.restore();
}
