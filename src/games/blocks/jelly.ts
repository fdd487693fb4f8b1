// Draws a piece as a jelly creature: its cells melt into one body, and one of them carries the eyes.

import type { Point } from '../../base/geometry.ts';
import { E } from '../../engine/e.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { darken, lighten } from '../../kits/color.ts';
import { type Ctx, disc, type Fill, line, linear, outline, oval } from '../../kits/draw.ts';
import type { Kind, Well } from './rules.ts';

export const COL: Readonly<Record<Kind, string>> = {
  I: '#FF7EB6',
  O: '#4DD9E8',
  T: '#FFD84D',
  S: '#FF9B54',
  Z: '#9B8CFF',
  J: '#5EE6A8',
  L: '#FF6B6B',
};
const INK = '#221A45';
/** The thickness of a body, in cells. */
const GIRTH = 0.88;

export interface Creature {
  readonly kind: Kind;
  /** The bounding box, in cells. */
  readonly x: number;
  readonly y: number;
  readonly w: number;
  readonly h: number;
  /** The rows of the box, separated by "|", with "#" for a cell. Creatures of one kind and pattern share a sprite. */
  readonly pattern: string;
  /** Absent once that cell has been cleared. */
  readonly eye?: Point;
}
export type Mood = 'awake' | 'falling' | 'blinking' | 'beaten';

export function creatureOf(kind: Kind, cells: readonly Point[], eye?: Point): Creature {
  const [xs, ys] = [cells.map(([x]) => x), cells.map(([, y]) => y)];
  const [x, y] = [Math.min(...xs), Math.min(...ys)];
  const [w, h] = [Math.max(...xs) - x + 1, Math.max(...ys) - y + 1];
  const rows = Array.from({ length: h }, () => Array(w).fill('.'));
  for (const cell of cells) rows[cell[1] - y][cell[0] - x] = '#';
  return { kind, x, y, w, h, pattern: rows.map((row) => row.join('')).join('|'), eye };
}

/** Groups the blocks of a well, except those in the `hidden` rows, by the number of the piece that left them. */
export function creaturesIn(well: Well, hidden: readonly number[]): Map<number, Creature> {
  const groups = new Map<number, { kind: Kind; cells: Point[]; eye?: Point }>();
  for (const [y, row] of well.entries()) {
    for (const [x, block] of row.entries()) {
      if (!block || hidden.includes(y)) continue;
      const group = groups.get(block.id) ?? { kind: block.kind, cells: [] };
      group.cells.push([x, y]);
      if (block.eye) group.eye = [x, y];
      groups.set(block.id, group);
    }
  }
  return new Map([...groups].map(([id, { kind, cells, eye }]) => [id, creatureOf(kind, cells, eye)]));
}

/** Draws a creature with its cell (0, 0) at the context's origin; `cell` is in pixels. */
export function drawJelly({ kind, x, y, pattern, eye }: Creature, cell: number, mood: Mood): void {
  body(kind, pattern, cell).draw(x * cell, y * cell);
  if (eye) eyes(mood, cell).draw(eye[0] * cell, eye[1] * cell);
}

// ── sprites, painted in units of one cell ────────────────────────────────────────────────────────────────────────────

const body = spriteCache((kind: Kind, pattern: string, cell: number) => {
  const rows = pattern.split('|');
  return E.sprite(rows[0].length * cell, rows.length * cell, (c) => {
    c.scale(cell, cell);
    paintBody(c, rows, COL[kind]);
  });
});

const eyes = spriteCache((mood: Mood, cell: number) =>
  E.sprite(cell, cell, (c) => {
    c.scale(cell, cell);
    c.lineCap = 'round';
    for (const x of [0.33, 0.67]) paintEye(c, x, 0.46, mood);
  }),
);

function paintBody(c: Ctx, rows: readonly string[], color: string): void {
  const has = (x: number, y: number) => rows[y]?.[x] === '#';
  const cells = rows.flatMap((row, y) => [...row].flatMap((_, x): Point[] => (has(x, y) ? [[x, y]] : [])));

  /** Strokes the links between neighbouring cells so thickly that they merge. */
  function layer(girth: number, lift: number, fill: Fill): void {
    for (const [x, y] of cells) {
      const [cx, cy] = [x + 0.5, y + 0.5 - lift];
      disc(c, cx, cy, girth / 2, fill);
      if (has(x + 1, y)) line(c, [cx, cy], [cx + 1, cy], fill, girth);
      if (has(x, y + 1)) line(c, [cx, cy], [cx, cy + 1], fill, girth);
      if (has(x + 1, y) && has(x, y + 1) && has(x + 1, y + 1)) c.fillRect(cx, cy, 1, 1);
    }
  }
  c.lineCap = 'round';
  const shading = (top: string, bottom: string) => linear(c, [0, 0], [0, rows.length], top, bottom);
  layer(GIRTH, 0, shading(darken(color, 0.12), darken(color, 0.4)));
  layer(GIRTH - 0.13, 0.04, shading(lighten(color, 0.26), darken(color, 0.08)));

  // A glint on each upper left corner.
  for (const [x, y] of cells.filter(([x, y]) => !has(x - 1, y) && !has(x, y - 1))) {
    c.beginPath();
    c.arc(x + 0.5, y + 0.47, 0.29, 1.18 * Math.PI, 1.48 * Math.PI);
    outline(c, 'rgba(255,255,255,.7)', 0.08);
  }
}

function paintEye(c: Ctx, x: number, y: number, mood: Mood): void {
  if (mood === 'blinking') {
    line(c, [x - 0.09, y], [x + 0.09, y], INK, 0.06);
  } else if (mood === 'beaten') {
    for (const dy of [-0.08, 0.08]) line(c, [x - 0.08, y - dy], [x + 0.08, y + dy], INK, 0.06);
  } else {
    oval(c, x, y, 0.135, 0.15, '#fff');
    disc(c, x, y + (mood === 'falling' ? 0.055 : 0.01), 0.08, INK);
  }
}
