// Sketches of the game skins.

import { html, type Markup } from '../../../base/html.ts';
import { type Drawing, disc, line, oval, shape, slab } from '../../../garden/art/shapes.ts';
import type { FlappySkin, GomokuSkin, ItemDef, ShooterSkin, SnakeSkin } from '../../../wallet/items/item.ts';
import { boxed } from './box.ts';

const glow = (x: number, y: number, r: number, color: string, opacity: number) =>
  html`<g opacity="${opacity}">${disc(x, y, r, color)}</g>`;

/**
 * Four lines each way. The stones in gomoku() sit on the crossings at 26 and 38, so the two must
 * change together.
 */
const BOARD_LINES = [16, 26, 38, 48].map((at) => `M${at} 10V54M10 ${at}H54`).join('');

/**
 * The gradient takes the item's id, because SVG ids are shared by the whole page: with one fixed
 * id, every board could end up with the colours of the first.
 */
const gomoku = (id: string, skin: GomokuSkin): Drawing => [
  html`<linearGradient id="${id}" x2="1" y2="1"><stop stop-color="${skin.board[0]}"/><stop offset="1" stop-color="${skin.board[1]}"/></linearGradient>`,
  slab(4, 4, 56, 56, 8, `url(#${id})`),
  line(BOARD_LINES, skin.line, 1),
  html`<g stroke="#0003" stroke-width=".6">${[
    disc(26, 26, 6, skin.black[1]),
    disc(38, 38, 6, skin.black[1]),
    disc(38, 26, 6, skin.white[0]),
    disc(26, 38, 6, skin.white[1]),
  ]}</g>`,
];

// biome-ignore format: from the tail to the head
const SEGMENTS = [[14, 48], [24, 48], [34, 48], [34, 38], [34, 28], [44, 28], [50, 20]];

function snake({ outer, inner, head, rainbow }: SnakeSkin): Drawing {
  // Later discs cover earlier ones, so the head, last in the list, lies on top. A rainbow skin
  // overrides the head colour as well, with hues 50 degrees apart from 0 at the tail to 300 at the
  // head.
  const body = SEGMENTS.map(([x, y], i) => {
    const isHead = i === SEGMENTS.length - 1;
    const plain = isHead ? head : inner;
    return disc(x, y, isHead ? 7 : 6, rainbow ? `hsl(${i * 50} 85% 60%)` : plain);
  });
  return [
    html`<g stroke="${rainbow ? '#0003' : outer}" stroke-width="2">${body}</g>`,
    disc(48, 18, 1.6, '#111'),
    disc(52.5, 20.5, 1.6, '#111'),
  ];
}

/**
 * The glow is optional, and an empty list draws nothing in its place.
 */
const flappy = (skin: FlappySkin): Drawing => [
  skin.glow ? glow(30, 34, 22, skin.glow, 0.3) : [],
  disc(30, 34, 15, skin.body),
  oval(28, 40, 9, 6, skin.belly),
  oval(22, 33, 8, 5, skin.wing, -20),
  disc(36, 29, 5, '#fff'),
  disc(37.5, 29, 2.4, '#231942'),
  shape('M42 33L52 36L42 40Z', '#FF7A3D'),
];

/**
 * Glow and flame come before the hull, so that they seem to stream out from behind it.
 */
const shooter = (skin: ShooterSkin): Drawing => [
  glow(32, 46, 10, skin.glow, 0.35),
  shape('M27 44H37L32 58Z', skin.flame),
  line('M32 8L48 46L32 38L16 46Z', skin.edge ?? 'none', 1.5, skin.hull),
  shape('M32 22L37 34H27Z', skin.core),
];

/**
 * Testing the slot also narrows the type of data to the matching skin. An item of another slot
 * gives an empty drawing, which still takes up its box.
 */
function drawingOf({ id, slot, data }: ItemDef): Drawing {
  if (slot === 'skin_gomoku') return gomoku(id, data);
  if (slot === 'skin_snake') return snake(data);
  if (slot === 'skin_flappy') return flappy(data);
  return slot === 'skin_shooter' ? shooter(data) : [];
}

/** The skin in front of its game's scenery, which shop.css paints. Only the scenery grows in the item sheet. */
export const skinPreview = (item: ItemDef): Markup =>
  html`<span class="pv-scene" data-slot="${item.slot}">${boxed(drawingOf(item), 56)}</span>`;
