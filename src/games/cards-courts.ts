/*
 * Paints the portrait of a jack, queen or king in a rounded frame, with its suit on the chest.
 * `drawCourt` sets the clip and the units, then lays flat shapes over each other from back to
 * front through `fill`. The colours depend only on whether the suit is red, and `PORTRAITS` adds
 * what tells the ranks apart.
 */
import { isRed, type Suit } from './cards.ts';
import { BLACK, drawSuit, inkOf, RED } from './cards-suits.ts';

// Jack, queen and king, in few shapes: they have to be told apart at the size of a fingernail.

type Ctx = CanvasRenderingContext2D;
const GOLD = '#F2B234';
const SKIN = '#FFE3C8';

interface Look {
  readonly robe: string;
  readonly hair: string;
  readonly wall: string;
}
const lookOf = (s: Suit): Look =>
  isRed(s) ? { robe: RED, hair: '#7A2338', wall: '#FFE9E6' } : { robe: '#39437F', hair: BLACK, wall: '#E6EAF8' };

/** A portrait that stands on the lower edge of a frame, cut off by it. */
export function drawCourt(c: Ctx, s: Suit, r: number, x: number, y: number, w: number, h: number): void {
  const look = lookOf(s);
  c.save();
  c.beginPath();
  c.roundRect(x, y, w, h, 0.14 * w);
  c.fillStyle = look.wall;
  c.fill();
  c.clip();
  // The origin moves to the middle of the frame's lower edge and one unit becomes its width, so up
  // is negative: in a frame 100 wide, the face is centred 56 above the edge.
  c.translate(x + w / 2, y + h);
  c.scale(w, w);
  // Has to come before the robe and the face, or the hair would cover them.
  if (r === 12) fill(c, look.hair, longHair);
  fill(c, look.robe, shoulders);
  fill(c, '#fff', collar);
  fill(c, SKIN, () => c.ellipse(0, -0.56, 0.17, 0.2, 0, 0, 2 * Math.PI));
  PORTRAITS[r]?.(c, look);
  fill(c, BLACK, (to) => {
    for (const eye of [-0.07, 0.07]) to.roundRect(eye - 0.02, -0.6, 0.04, 0.07, 0.02);
  });
  // Ends the clip and the scaling, because the suit is placed in the caller's coordinates.
  c.restore();
  drawSuit(c, s, x + w / 2, y + h - 0.16 * w, 0.22 * w, inkOf(s));
}

function fill(c: Ctx, color: string, path: (c: Ctx) => void): void {
  c.fillStyle = color;
  c.beginPath();
  path(c);
  c.fill();
}

function shoulders(c: Ctx): void {
  c.moveTo(-0.46, 0);
  c.bezierCurveTo(-0.46, -0.28, -0.3, -0.36, 0, -0.38);
  c.bezierCurveTo(0.3, -0.36, 0.46, -0.28, 0.46, 0);
}
function collar(c: Ctx): void {
  c.moveTo(-0.2, -0.37);
  c.lineTo(0.2, -0.37);
  c.lineTo(0.2, 0);
  c.lineTo(-0.2, 0);
}
function longHair(c: Ctx): void {
  c.roundRect(-0.29, -0.82, 0.58, 0.62, [0.28, 0.28, 0.12, 0.12]);
}

const PORTRAITS: Readonly<Record<number, (c: Ctx, look: Look) => void>> = {
  11(c, { hair, robe }) {
    fill(c, hair, () => c.roundRect(-0.24, -0.74, 0.48, 0.12, 0.05));
    fill(c, robe, () => c.roundRect(-0.27, -0.92, 0.54, 0.2, [0.16, 0.16, 0.04, 0.04]));
    fill(c, GOLD, () => c.ellipse(0.2, -0.93, 0.05, 0.2, 0.5, 0, 2 * Math.PI));
  },
  12(c, { hair }) {
    fill(c, hair, () => c.ellipse(0, -0.72, 0.19, 0.08, 0, 0, 2 * Math.PI));
    fill(c, GOLD, crown(0.2, 0.12));
  },
  13(c, { hair }) {
    fill(c, hair, () => {
      c.moveTo(-0.2, -0.56);
      c.bezierCurveTo(-0.2, -0.25, 0.2, -0.25, 0.2, -0.56);
      c.quadraticCurveTo(0, -0.46, -0.2, -0.56);
    });
    fill(c, GOLD, crown(0.27, 0.2));
  },
};

/**
 * Returns a path for `fill`. With 0.2 and 0.12 the outer points reach (±0.23, -0.85), the middle
 * one -0.88, and the dips between them -0.79.
 */
const crown = (half: number, tall: number) => (c: Ctx) => {
  const foot = -0.73;
  c.moveTo(-half, foot);
  c.lineTo(-half - 0.03, foot - tall);
  c.lineTo(-half / 2, foot - tall / 2);
  c.lineTo(0, foot - tall - 0.03);
  c.lineTo(half / 2, foot - tall / 2);
  c.lineTo(half + 0.03, foot - tall);
  c.lineTo(half, foot);
};
