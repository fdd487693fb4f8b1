import { font } from '../../engine/paint.ts';
import { isRed, RANK, type Suit } from './deck.ts';
import { BLACK, drawSuit, inkOf, RED } from './suits.ts';

// Jack, queen and king: their letters wear what they would, so that they are told apart at the size of a fingernail.

type Ctx = CanvasRenderingContext2D;
const GOLD = '#F2B234';

/** On a card of this size, with the letter's middle at `y`. `z` is the size of a suit that would stand in its place. */
export function drawCourt(c: Ctx, s: Suit, r: number, w: number, h: number, y: number, z: number): void {
  c.fillStyle = isRed(s) ? '#FFE9E6' : '#E6EAF8';
  c.beginPath();
  c.roundRect(0.12 * w, 0.3 * h, 0.76 * w, 0.64 * h, 0.1 * w);
  c.fill();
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
