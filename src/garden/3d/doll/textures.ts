// The doll's painted face and fabrics. Every doll on the page shares them through one cache.

import type { Texture } from 'three';
import { type Ctx, disc, line, linear, outline, oval, polygon, radial } from '../../../kits/shapes.ts';
import type { Look } from '../../../wallet/look.ts';
import { canvas2d, rect, tiling } from '../textures.ts';
import type { Colours } from './parts.ts';

const cache = new Map<string, Texture>();

/** The cached texture of `key`, which `paint` draws when it is first asked for. */
function canvasTex(key: string, width: number, height: number, paint: (c: Ctx) => void): Texture {
  const known = cache.get(key);
  if (known) return known;
  const c = canvas2d(width, height);
  paint(c);
  const texture = tiling(c, 4);
  cache.set(key, texture);
  return texture;
}

const LASHES = '#2a1a12';

function paintEye(c: Ctx, x: number, y: number): void {
  oval(c, x, y, 17, 22.5, LASHES);
  oval(c, x, y + 1, 14, 19, linear(c, [0, y - 17], [0, y + 21], '#3b2416', [0.55, '#6b4126'], '#a8703f'));
  oval(c, x, y - 1, 6.5, 8.5, '#1a0f0a');
  oval(c, x + 5.5, y - 8.5, 5.6, 6.4, '#fff', -0.4);
  disc(c, x - 5.5, y + 10, 2.7, 'rgba(255,255,255,.85)');
  c.beginPath();
  c.ellipse(x, y, 18, 23.5, 0, 1.12 * Math.PI, 1.88 * Math.PI);
  outline(c, LASHES, 3);
}

/** Cheeks, eyes and smile on a transparent ground, painted at double size to stay sharp close up. */
export const faceTex = (): Texture =>
  canvasTex('face:v3', 512, 384, (c) => {
    c.scale(2, 2);
    c.lineCap = 'round';
    for (const x of [54, 202]) {
      oval(c, x, 130, 24, 16, radial(c, [x, 130], 24, 'rgba(255,128,138,.42)', 'rgba(255,128,138,0)'));
    }
    for (const x of [87, 169]) paintEye(c, x, 102);
    c.beginPath();
    c.arc(128, 128, 9, 0.2 * Math.PI, 0.8 * Math.PI);
    outline(c, '#8c4a38', 3.4);
  });

/** The side of a top's canvas. */
const S = 256;
/** The canvas's left and right edges meet on the chest, so whatever is centred there is painted at both. */
const FRONT = [0, S];

const band = (c: Ctx, y: number, height: number, color: string) => rect(c, 0, y, S, height, color);

function plaid(c: Ctx, first: number, width: number, color: string, alpha: number): void {
  c.globalAlpha = alpha;
  for (let at = first; at < S; at += 42) {
    rect(c, at, 0, width, S, color);
    band(c, at, width, color);
  }
}

/** Fills a polygon on the chest. Its corners are pixels from the centre line and fractions of the height. */
function onChest(c: Ctx, color: string, ...corners: readonly (readonly [dx: number, down: number])[]): void {
  for (const x of FRONT) {
    const points = corners.map(([dx, down]) => [x + dx, down * S] as const);
    polygon(c, points, color);
  }
}

type TopKind = Look['top']['kind'];

/** The pattern of each top, painted over its first colour. */
const PATTERNS: Record<TopKind, (c: Ctx, c2: string) => void> = {
  tee: (c) => band(c, S - 18, 6, 'rgba(255,255,255,.18)'),
  stripe(c, c2) {
    for (let y = 6; y < S; y += 32) band(c, y, 14, c2);
  },
  check(c, c2) {
    plaid(c, 0, 16, c2, 0.55);
    plaid(c, 24, 3, '#fff', 0.35);
  },
  knit(c, c2) {
    for (let x = 8; x < S; x += 22) {
      c.beginPath();
      for (let y = 0; y < S; y += 12) c.lineTo(y % 24 ? x + 5 : x - 5, y);
      outline(c, c2, 4);
    }
    band(c, 0, 22, c2);
    band(c, S - 20, 20, c2);
  },
  jersey(c, c2) {
    band(c, 0, 14, c2);
    band(c, S - 26, 10, c2);
    disc(c, 24, 84, 9, c2);
    c.font = '900 86px system-ui, sans-serif';
    c.textAlign = 'center';
    c.textBaseline = 'middle';
    c.fillText('10', S / 2, 0.52 * S);
  },
  suit(c, c2) {
    onChest(c, '#f5f5f5', [-36, 0], [0, 0.56], [36, 0]);
    onChest(c, c2, [-8, 0], [8, 0], [6, 0.1], [13, 0.44], [0, 0.54], [-13, 0.44], [-6, 0.1]);
    for (const x of FRONT) for (const down of [0.66, 0.8]) disc(c, x, down * S, 4.5, 'rgba(255,255,255,.85)');
  },
  hanbok(c, c2) {
    band(c, 0, 24, c2);
    onChest(c, c2, [-36, 0], [-16, 0], [42, 0.44], [26, 0.48]);
    onChest(c, '#fff', [-30, 0], [-22, 0], [30, 0.4], [26, 0.43]);
    for (let i = 0; i < 18; i++) disc(c, (47 * i) % S, 40 + ((71 * i) % 120), 5, 'rgba(255,255,255,.35)');
  },
  hoodie(c, c2) {
    for (const x of FRONT) {
      rect(c, x - 46, 0.6 * S, 92, 0.2 * S, c2);
      for (const side of [-1, 1]) line(c, [x + 14 * side, 0], [x + 18 * side, 70], '#fff', 4);
    }
  },
};

export const topTex = (kind: TopKind, { c1, c2 }: Colours): Texture =>
  canvasTex(`top:${kind}:${c1}:${c2}`, S, S, (c) => {
    band(c, 0, S, c1);
    PATTERNS[kind](c, c2);
  });

/** Track pants: a stripe down each side of the leg. */
export const legTex = ({ c1, c2 }: Colours): Texture =>
  canvasTex(`leg:${c1}:${c2}`, 64, 128, (c) => {
    rect(c, 0, 0, 64, 128, c1);
    for (const u of [0.22, 0.72]) rect(c, 64 * u, 0, 5, 128, c2);
  });

export const scarfTex = ({ c1, c2 }: Colours): Texture =>
  canvasTex(`scarf:${c1}:${c2}`, 128, 32, (c) => {
    rect(c, 0, 0, 128, 32, c1);
    for (let x = 0; x < 128; x += 32) rect(c, x, 0, 12, 32, c2);
  });
