// The sprites: a walnut case with maple fields and inlaid points, turned checkers, and dice.

import type { Box } from '../../base/geometry.ts';
import { E } from '../../engine/e.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { type Ctx, disc, line, linear, outline, plate } from '../../kits/draw.ts';
import { discShadow, discSprite, paintGroove } from '../../kits/turn/discs.ts';
import { paintGrain, slab } from '../../kits/turn/stones.ts';
import { BAR_COLUMN, columnLeft, edgeHeight, isTopRow, pointX, RIM, trayBox, view } from './layout.ts';
import { BLACK, POINTS, type Side, WHITE } from './rules.ts';

const WALNUT = ['#86502A', '#5A3015'] as const;
const MAPLE = ['#E6C088', '#CE9E5E'] as const;
/** The two inlays of the points, each from its base to its tip. */
const INLAYS = [
  ['#8E2B1FE6', '#B2452CE6'],
  ['#1F5A50E6', '#2F7A68E6'],
] as const;
const COLORS = {
  [WHITE]: { lit: '#FFFDF5', shaded: '#D9CBAE', edge: '#B3A07A', ink: '#2A1C10' },
  [BLACK]: { lit: '#5A5560', shaded: '#17141A', edge: '#050406', ink: '#FFF6E4' },
} as const;
/** A point's length, as a share of the board's height. */
const POINT_LENGTH = 0.42;
export const DIE_SIZE = 42;
/** The pips of each face, as squares of a 3 × 3 grid. */
const PIPS = [[], [4], [2, 6], [2, 4, 6], [0, 2, 6, 8], [0, 2, 4, 6, 8], [0, 2, 3, 5, 6, 8]];

export const inkOn = (side: Side): string => COLORS[side].ink;

// ── the board ────────────────────────────────────────────────────────────────────────────────────────────────────────

/** Paints the board, and returns the function that draws it. */
export function boardArt(): () => void {
  const { x, y, w, h, u } = view;
  return slab({ x: x - RIM, y: y - RIM, w: w + 2 * RIM, h: h + 2 * RIM }, { board: WALNUT }, (c) => {
    for (const column of [0, BAR_COLUMN + 1]) paintField(c, { x: columnLeft(column), y, w: 6 * u, h });
    for (const side of [WHITE, BLACK] as const) paintWell(c, trayBox(side), '#26130A');
    paintHinges(c);
  });
}

/** A recess: the frame casts a shadow from the top left, and its far edges catch the light. */
function paintWell(c: Ctx, { x, y, w, h }: Box, floor: string): void {
  plate(c, x, y, w, h, 3, floor);
  outline(c, '#1E0D03B3', 1.2);
  plate(c, x, y, w, h, 3, linear(c, [x, 0], [x + 8, 0], '#1E0D0373', '#1E0D0300'));
  plate(c, x, y, w, h, 3, linear(c, [0, y], [0, y + 10], '#1E0D0380', '#1E0D0300'));
  line(c, [x + 2, y + h + 1], [x + w - 1, y + h + 1], '#FFDDAA59', 1);
  line(c, [x + w + 1, y + 2], [x + w + 1, y + h], '#FFDDAA33', 1);
}

function paintField(c: Ctx, field: Box): void {
  const { x, y, w, h } = field;
  c.save();
  plate(c, x, y, w, h, 3, linear(c, [x, y], [x + w, y + h], ...MAPLE));
  c.clip();
  for (let point = 0; point < POINTS; point++) {
    const [base, tip] = tracePoint(c, point);
    c.fillStyle = linear(c, [0, base], [0, tip], ...INLAYS[point % 2]);
    c.fill();
    outline(c, '#3A1C0873', 0.7);
  }
  paintGrain(c, field);
  c.restore();
  paintWell(c, field, '#00000000');
}

/** Sets the path of a point's triangle, and returns the heights of its base and its tip. */
export function tracePoint(c: Ctx, point: number): [base: number, tip: number] {
  const { y, h, u } = view;
  const x = pointX(point);
  const [base, tip] = isTopRow(point) ? [y, y + POINT_LENGTH * h] : [y + h, y + h - POINT_LENGTH * h];
  c.beginPath();
  c.moveTo(x - 0.48 * u, base);
  c.lineTo(x, tip);
  c.lineTo(x + 0.48 * u, base);
  c.closePath();
  return [base, tip];
}

/** The fold of the case along the bar, and its two brass hinges. */
function paintHinges(c: Ctx): void {
  const { y, h, u } = view;
  const x = columnLeft(BAR_COLUMN + 0.5);
  line(c, [x, y - RIM], [x, y + h + RIM], '#1E0D03CC', 1.2);
  line(c, [x + 1, y - RIM], [x + 1, y + h + RIM], '#FFDDAA2E', 0.8);
  const brass = linear(c, [x - 0.3 * u, 0], [x + 0.3 * u, 0], '#E2C079', '#B58A3C', '#8A6424');
  for (const centre of [y + 0.14 * h, y + 0.86 * h]) {
    plate(c, x - 0.28 * u, centre - 0.6 * u, 0.56 * u, 1.2 * u, 2, brass);
    outline(c, '#2A160699', 0.7);
    plate(c, x - 1.5, centre - 0.6 * u, 3, 1.2 * u, 1.5, linear(c, [x - 1.5, 0], [x + 1.5, 0], '#FFF0BE', '#6B4A16'));
    for (const dx of [-0.17, 0.17]) for (const dy of [-0.4, 0.4]) disc(c, x + dx * u, centre + dy * u, 1, '#4A3210');
  }
}

// ── checkers and dice ────────────────────────────────────────────────────────────────────────────────────────────────

/** A checker from above, with its shadow: a raised rim around a shallow dish. */
export const checker = spriteCache((side: Side) => {
  const { r } = view;
  const { lit, shaded, edge } = COLORS[side];
  const body = discSprite(r, [lit, shaded, edge], (c) => {
    disc(c, 0, 0, 0.62 * r, linear(c, [-0.4 * r, -0.5 * r], [0.6 * r, 0.9 * r], shaded, lit));
    paintGroove(c, 0.62 * r, 0.06 * r);
  });
  return E.sprite(body.w, body.h, () => {
    discShadow(r).draw(0, 0);
    body.draw(0, 0);
  });
});

/** A borne-off checker, on its edge in the tray. */
export const checkerEdge = spriteCache((side: Side) =>
  E.sprite(view.u - 7, edgeHeight(), (c, w, h) => {
    const { lit, shaded } = COLORS[side];
    plate(c, 0.5, 0.6, w - 1, h - 1.2, 2, linear(c, [0, 0], [w, 0], shaded, [0.35, lit], shaded));
    outline(c, '#FFFFFF47', 0.7);
  }),
);

export const die = spriteCache((side: Side, face: number) =>
  E.sprite(DIE_SIZE, DIE_SIZE + 4, (c) => {
    const { lit, shaded, ink } = COLORS[side];
    const size = DIE_SIZE - 2;
    plate(c, 1, 4, size, size, 10, shaded);
    plate(c, 1, 4, size, size, 10, '#0000004D');
    outline(c, '#FFFFFF26', 1);
    plate(c, 1, 1, size, size, 10, linear(c, [0, 0], [0.6 * size, 1.4 * size], lit, shaded));
    outline(c, linear(c, [0, 0], [0, size], '#FFFFFF99', '#FFFFFF26'), 1);
    for (const square of PIPS[face]) {
      const [x, y] = [square % 3, Math.floor(square / 3)].map((at) => DIE_SIZE / 2 + (at - 1) * 0.26 * size);
      disc(c, x, y, (face === 1 ? 0.12 : 0.09) * size, ink);
    }
  }),
);
