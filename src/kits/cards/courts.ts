// The jack, queen and king: a letter with a hat, which can be told apart even on a very small card.

import { font } from '../../engine/paint.ts';
import { type Ctx, plate } from '../draw.ts';
import { isRed, RANK, type Suit } from './deck.ts';
import { BLACK, drawSuit, inkOf, RED } from './suits.ts';

const GOLD = '#F2B234';

/** Paints a `w` × `h` card's centre. `y` is the letter's middle, `z` the size of the large suit on a number card. */
export function drawCourt(c: Ctx, s: Suit, r: number, w: number, h: number, y: number, z: number): void {
  plate(c, 0.12 * w, 0.3 * h, 0.76 * w, 0.64 * h, 0.1 * w, isRed(s) ? '#FFE9E6' : '#E6EAF8');
  c.save();
  c.translate(w / 2, y - 0.46 * z);
  c.scale(z, z);
  HATS[r]?.(c, isRed(s) ? RED : '#39437F');
  c.restore();
  c.fillStyle = inkOf(s);
  c.font = font(0.9 * z, 800);
  c.textAlign = 'center';
  c.textBaseline = 'middle';
  c.fillText(RANK[r], w / 2, y);
  drawSuit(c, s, w / 2, y + 0.62 * z, 0.36 * z);
}

function fill(c: Ctx, color: string, path: () => void): void {
  c.fillStyle = color;
  c.beginPath();
  path();
  c.fill();
}

const crown = (half: number, tall: number) => (c: Ctx) =>
  fill(c, GOLD, () => {
    c.moveTo(-half, 0);
    c.lineTo(-half - 0.04, -tall);
    c.lineTo(-half / 2, -tall / 2);
    c.lineTo(0, -tall - 0.03);
    c.lineTo(half / 2, -tall / 2);
    c.lineTo(half + 0.04, -tall);
    c.lineTo(half, 0);
  });

const HATS: Readonly<Record<number, (c: Ctx, cloth: string) => void>> = {
  11(c, cloth) {
    fill(c, GOLD, () => c.ellipse(0.22, -0.14, 0.05, 0.17, 0.6, 0, 2 * Math.PI));
    fill(c, cloth, () => c.roundRect(-0.26, -0.14, 0.52, 0.11, [0.08, 0.08, 0, 0]));
    fill(c, BLACK, () => c.roundRect(-0.26, -0.05, 0.52, 0.06, 0.03));
  },
  12: crown(0.22, 0.14),
  13: crown(0.32, 0.2),
};
