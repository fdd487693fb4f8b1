// Sketches of the hit effects and of the celebrations of a new record.

import { around, type Drawing, disc, line, moved, oval, shape, slab } from '../../../garden/art/shapes.ts';
import type { DataOf } from '../../../wallet/items/item.ts';
import { starPath } from './box.ts';

type Particle = (x: number, y: number, r: number, color: string) => Drawing;

/**
 * Here r is a nominal radius. The factors differ by shape, so that a star or a petal of the same r
 * looks about as large as a disc.
 */
const SHAPE: Readonly<Record<DataOf['fx']['shape'], Particle>> = {
  circle: disc,
  square: (x, y, r, color) => slab(x - r, y - r, 2 * r, 2 * r, 0, color),
  star: (x, y, r, color) => shape(starPath(x, y, 1.1 * r, 0.45 * r), color),
  // The path is drawn about the origin in units of r, then scaled and moved to its spot. The scale
  // has to be applied before the move, which is why it stands last in the transform.
  heart: (x, y, r, color) =>
    moved(`translate(${x} ${y}) scale(${r})`, shape('M0 1C-1.6 0 -.8 -1.4 0 -.4C.8 -1.4 1.6 0 0 1Z', color)),
  petal: (x, y, r, color) => oval(x, y, 1.2 * r, 0.6 * r, color, -30),
};

// biome-ignore format: one row a sketch
const SPOTS = {
  hit: [[16, 20], [44, 16], [30, 34], [14, 46], [48, 44]],
  hearts: [[18, 20], [42, 14], [30, 38], [48, 46], [14, 48]],
  coins: [[16, 18], [40, 12], [28, 34], [48, 40], [16, 48]],
  strips: [[14, 16], [40, 12], [26, 30], [48, 34], [18, 46], [40, 50]],
};
/**
 * Five colours for the five hit spots, read by index without wrapping; another spot needs another
 * colour in both lists.
 */
const RAINBOW = ['#FF5A79', '#FFC43D', '#3DDC97', '#4FD1FF', '#B57CFF'];
const PLAIN = ['#FFD34D', '#FF6FB5', '#4FD1FF', '#FFD34D', '#FF6FB5'];
const PINKS = ['#FF6FB5', '#FF5A79', '#FF9EC7'];
const PAPERS = ['#FFCB57', '#FF6FB5', '#43D9FF', '#3DDC97', '#8A6CFF', '#FFCB57'];

/**
 * Odd spots are larger, so the radii run 5, 7, 5, 7, 5.
 */
export const hitEffect = (fx: DataOf['fx']): Drawing =>
  SPOTS.hit.map(([x, y], i) => SHAPE[fx.shape](x, y, i % 2 ? 7 : 5, (fx.rainbow ? RAINBOW : PLAIN)[i]));

/**
 * The ray runs from 4 to 14 units right of the centre, which leaves the middle of the burst open.
 */
const burst = (x: number, y: number, color: string) => around([x, y], 10, line(`M${x + 4} ${y}h10`, color, 2.4));

export const CELEBRATIONS: Readonly<Record<DataOf['cele']['kind'], Drawing>> = {
  hearts: SPOTS.hearts.map(([x, y], i) => SHAPE.heart(x, y, 6, PINKS[i % PINKS.length])),
  gold: SPOTS.coins.map(([x, y]) => [disc(x, y, 7, '#F5B82E'), disc(x, y, 4.6, '#FFD659')]),
  fireworks: [burst(22, 24, '#FFD34D'), burst(44, 36, '#FF6FB5')],
  confetti: SPOTS.strips.map(([x, y], i) =>
    moved(`rotate(${i * 35} ${x + 3} ${y + 5})`, slab(x, y, 6, 10, 1.5, PAPERS[i])),
  ),
};
