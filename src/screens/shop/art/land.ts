// Sketches of the garden's grounds and of the expansions of garden and farm.

import { html, type Markup } from '../../../base/html.ts';
import { trAs } from '../../../base/tr.ts';
import { type Drawing, letter, line, moved, oval, shape, slab } from '../../../garden/art/shapes.ts';
import type { Ground } from '../../../wallet/items/item.ts';
import { GARDEN_MAX, GARDEN_MIN } from '../../../wallet/items/land.ts';
import { boxed } from './box.ts';

/** An isometric tile, 56 wide, whose top face has its centre at (32, 40). */
const tile = ({ top, side }: Ground): Drawing => [
  shape('M4 40L32 54v6L4 46Z', side[0]),
  shape('M60 40L32 54v6L60 46Z', side[1]),
  shape('M32 26L60 40L32 54L4 40Z', top[0]),
];

export const groundSketch = (ground: Ground): Drawing => [
  slab(0, 0, 64, 40, 10, ground.sky[0]),
  shape('M0 20H64V30a10 10 0 0 1 -10 10H10A10 10 0 0 1 0 30Z', ground.sky[1]),
  tile(ground),
];

/** A board of n by n tiles, drawn to scale. What it adds to a new garden is lighter. */
export function landSketch(n: number, ground: Ground): Drawing {
  const rules = Array.from({ length: n - 1 }, (_, i) => `M${i + 1} 0v${n}M0 ${i + 1}h${n}`).join('');
  const board = moved(`matrix(${28 / n} ${14 / n} ${-28 / n} ${14 / n} 32 26)`, [
    shape(`M${GARDEN_MIN} 0H${n}V${n}H0V${GARDEN_MIN}H${GARDEN_MIN}Z`, '#ffffff66'),
    line(rules, '#00000026', 0.12),
  ]);
  const scale = (1.14 * (n + GARDEN_MIN)) / (GARDEN_MAX + GARDEN_MIN);
  return [
    moved(`translate(32 24) scale(${scale}) translate(-32 -40)`, [tile(ground), board]),
    letter(`${n}×${n}`, 32, 60, 11, '#c9f0b0'),
  ];
}

const sprout = (x: number, y: number): Drawing => [
  line(`M${x} ${y + 4}v-4.5`, '#7ed957', 1.2),
  oval(x - 2.2, y - 1.5, 2.4, 1.3, '#7ed957', 30),
  oval(x + 2.2, y - 1.5, 2.4, 1.3, '#7ed957', -30),
];

/** A farm of nine plots, of which `n` are tilled. */
export function farmSVG(n: number, size: number): Markup {
  const plots = Array.from({ length: 9 }, (_, i): Drawing => {
    const [x, y] = [8 + (i % 3) * 17, 7 + Math.floor(i / 3) * 15];
    if (i >= n) return slab(x, y, 14, 13, 3, '#7cbf558c');
    const soil = html`<g stroke="#c08a55" stroke-width="1.4">${slab(x, y, 14, 13, 3, '#7a5236')}</g>`;
    return i < 2 ? [soil, sprout(x + 7, y + 6.5)] : soil;
  });
  return boxed(
    [slab(2, 2, 60, 60, 10, '#9fd36b'), plots, letter(trAs(`${n}칸`, `밭 ${n}칸`), 32, 59.5, 8.5, '#2e5d1e')],
    size,
  );
}
