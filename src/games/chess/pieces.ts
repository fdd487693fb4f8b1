import type { Ctx } from '../../kits/draw.ts';
import { B, K, N, P, Q, R } from './core.ts';

// The pieces as turned wood, seen from the front on a field of 100 by 100. Each is built of a few solid parts: one outline
// drawn round all of them first, the parts over it, then light from the upper left.

interface Shape {
  readonly parts: readonly string[];
  /** Cuts and seams. */
  readonly lines: string;
}

const ball = (x: number, y: number, r: number): string =>
  `M${x - r} ${y}a${r} ${r} 0 1 1 ${2 * r} 0a${r} ${r} 0 1 1 ${-2 * r} 0z`;
/** A flat ring round the neck. */
const collar = (half: number, y: number): string =>
  `M${50 - half} ${y}a3.5 3.5 0 0 1 0 -7h${2 * half}a3.5 3.5 0 0 1 0 7z`;
/** The base of a piece, and the stem that tapers from it up to the given half width. */
const foot = (half: number): string =>
  `M${50 - half} 95a3 3 0 0 1 -3 -3v-3q0 -6 6 -7q6 -1 8 -6h${2 * half - 22}q2 5 8 6q6 1 6 7v3a3 3 0 0 1 -3 3z`;
const neck = (top: number, y: number, base: number): string =>
  `M${50 - top} ${y}C${50 - top} ${y + 16} ${50 - base + 4} 70 ${50 - base} 79H${50 + base}C${50 + base - 4} 70 ${50 + top} ${y + 16} ${50 + top} ${y}z`;

export const SHAPES: Readonly<Record<number, Shape>> = {
  [P]: { parts: [neck(9.5, 50, 16), foot(26), ball(50, 33, 15.5), collar(15, 54)], lines: 'M27 86.5H73' },
  [R]: {
    parts: [neck(13, 38, 19), foot(30), 'M28 14h11v7h6v-7h10v7h6v-7h11v16q0 5 -4 7l-5 3H37l-5 -3q-4 -2 -4 -7z'],
    lines: 'M22 86.5H78M33 31H67',
  },
  [N]: {
    parts: [
      foot(30),
      'M30 79C29 66 46 63 47 50C43 55 37 54 33 58C30 63 24 64 20 61C15 57 15 52 19 47C25 40 26 35 30 29C34 23 40 20 45 17L49 6L56 16C72 23 79 40 75 60C74 67 72 73 72 79z',
    ],
    lines: 'M22 86.5H78M59 25C69 35 71 50 67 66M40 33h.1M23 53h.1',
  },
  [B]: {
    parts: [
      neck(9, 48, 17),
      foot(28),
      'M50 15C63 25 69 36 60 47H40C31 36 37 25 50 15z',
      ball(50, 12, 5.5),
      collar(15, 52),
    ],
    lines: 'M24 86.5H76M52 35L60 25',
  },
  [Q]: {
    parts: [
      neck(10, 46, 19),
      foot(31),
      'M38 45L23 24L36 31L36 16L46 28L50 13L54 28L64 16L64 31L77 24L62 45z',
      ball(22, 22, 4),
      ball(35.5, 14, 4),
      ball(50, 10, 4.5),
      ball(64.5, 14, 4),
      ball(78, 22, 4),
      collar(16, 50),
    ],
    lines: 'M21 86.5H79',
  },
  [K]: {
    parts: [
      'M46.5 4h7v6h6v7h-6v10h-7v-10h-6v-7h6z',
      neck(10, 46, 19),
      foot(31),
      'M38 45C22 36 26 21 38 21C45 21 50 26 50 32C50 26 55 21 62 21C74 21 78 36 62 45z',
      collar(16, 50),
    ],
    lines: 'M21 86.5H79',
  },
};

interface Wood {
  readonly edge: string;
  readonly face: readonly string[];
  readonly line: string;
  readonly light: string;
  readonly shade: string;
}
const WHITE: Wood = {
  edge: '#4A3522',
  face: ['#FFFDF8', '#F7EBD6', '#DCC7A3'],
  line: '#7A5A3A',
  light: '#FFFFFF',
  shade: '#A9855A80',
};
const BLACK: Wood = {
  edge: '#131118',
  face: ['#625D6E', '#3E3A48', '#25222C'],
  line: '#BDB6CB',
  light: '#A9A3B899',
  shade: '#0B0A0F80',
};

export function paintPiece(c: Ctx, piece: number, size: number): void {
  const { parts, lines } = SHAPES[Math.abs(piece)];
  const wood = piece > 0 ? WHITE : BLACK;
  const paths = parts.map((part) => new Path2D(part));
  c.translate(0.04 * size, 0.03 * size);
  c.scale((0.92 * size) / 100, (0.92 * size) / 100);
  c.lineJoin = c.lineCap = 'round';
  paintShadow(c);
  c.lineWidth = 6;
  c.strokeStyle = wood.edge;
  for (const path of paths) c.stroke(path);
  const face = c.createLinearGradient(26, 0, 76, 20);
  for (const [i, color] of wood.face.entries()) face.addColorStop(i / 2, color);
  for (const path of paths) {
    c.fillStyle = face;
    c.fill(path);
    bevel(c, path, wood);
  }
  c.lineWidth = 2.6;
  c.strokeStyle = wood.line;
  c.stroke(new Path2D(lines));
}

function paintShadow(c: Ctx): void {
  const soft = c.createRadialGradient(54, 0, 20, 54, 0, 46);
  soft.addColorStop(0, '#1A0C0070');
  soft.addColorStop(1, '#1A0C0000');
  c.save();
  c.translate(0, 94);
  c.scale(1, 0.2);
  c.fillStyle = soft;
  c.fillRect(0, -46, 100, 92);
  c.restore();
}

/** Light along the edges that face the upper left, shade along the others. */
function bevel(c: Ctx, path: Path2D, { light, shade }: Wood): void {
  c.save();
  c.clip(path);
  c.lineWidth = 4;
  for (const [by, color] of [
    [-2, shade],
    [2, light],
  ] as const) {
    c.translate(by, by);
    c.strokeStyle = color;
    c.stroke(path);
    c.translate(-by, -by);
  }
  c.restore();
}
