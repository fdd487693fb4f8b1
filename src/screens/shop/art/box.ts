import { html, type Markup } from '../../../base/html.ts';
import type { Drawing } from '../../../garden/art/shapes.ts';

/** A drawing on a box of 64 by 64, shown `size` pixels square. */
export const boxed = (drawing: Drawing, size: number): Markup =>
  html`<svg viewBox="0 0 64 64" width="${size}" height="${size}" aria-hidden="true">${drawing}</svg>`;

/** A five-pointed star with its tips `outer` and its notches `inner` away from its centre. */
export function starPath(x: number, y: number, outer: number, inner: number): string {
  const corners = Array.from({ length: 10 }, (_, i) => {
    const [radius, angle] = [i % 2 ? inner : outer, (i * Math.PI) / 5];
    return `${(x + radius * Math.sin(angle)).toFixed(1)} ${(y - radius * Math.cos(angle)).toFixed(1)}`;
  });
  return `M${corners.join('L')}Z`;
}
