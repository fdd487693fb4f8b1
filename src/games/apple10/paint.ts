/*
 * Paints an apple and a rounded panel with plain canvas calls, both from the origin, so the caller
 * places them. Every measure of the apple follows from the cell's side, which keeps its
 * proportions at any size. Colours, line settings and font are left changed on the context.
 */
import { font } from '../../engine/paint.ts';

/** An apple with its digit; without one for 0. */
export function paintApple(c: CanvasRenderingContext2D, cell: number, color: string, digit: number): void {
  const r = 0.42 * cell;
  const x = cell / 2;
  // A little below the middle, which leaves room for the stalk. With a cell of 40, r is 16.8 and
  // the apple spans about 4 to 38, the stalk reaching up to about 2.
  const y = cell / 2 + 0.06 * r;
  const disc = (fill: string | CanvasGradient) => {
    c.fillStyle = fill;
    c.beginPath();
    c.arc(x, y, r, 0, 2 * Math.PI);
    c.fill();
  };

  disc(color);
  const shade = c.createLinearGradient(0, y - r, 0, y + r);
  shade.addColorStop(0, 'rgba(255,255,255,.16)');
  shade.addColorStop(0.45, 'rgba(120,0,30,0)');
  shade.addColorStop(1, 'rgba(120,0,30,.42)');
  disc(shade);

  c.lineCap = 'round';
  c.strokeStyle = '#6B2A12';
  c.lineWidth = 0.055 * cell;
  c.beginPath();
  c.moveTo(x, y - 0.84 * r);
  c.lineTo(x + 0.03 * r, y - 1.12 * r);
  c.stroke();
  c.fillStyle = '#4CC15A';
  c.beginPath();
  c.moveTo(x + 0.04 * r, y - 0.92 * r);
  c.quadraticCurveTo(x + 0.12 * r, y - 1.26 * r, x + 0.6 * r, y - 1.12 * r);
  c.quadraticCurveTo(x + 0.48 * r, y - 0.8 * r, x + 0.04 * r, y - 0.92 * r);
  c.fill();

  c.fillStyle = 'rgba(255,255,255,.62)';
  c.beginPath();
  c.ellipse(x - 0.55 * r, y - 0.5 * r, 0.2 * r, 0.12 * r, -0.8, 0, 2 * Math.PI);
  c.fill();
  if (digit) paintDigit(c, String(digit), x, y + 0.06 * r, Math.round(0.46 * cell));
}

/** White, with a dark edge that holds it off the bright colours. */
function paintDigit(c: CanvasRenderingContext2D, digit: string, x: number, y: number, size: number): void {
  c.font = font(size, 900);
  c.textAlign = 'center';
  c.textBaseline = 'middle';
  c.lineJoin = 'round';
  c.strokeStyle = 'rgba(90,0,24,.5)';
  c.lineWidth = 0.16 * size;
  // The outline comes first, since its inner half would otherwise cover the white digit.
  c.strokeText(digit, x, y);
  c.fillStyle = '#fff';
  c.fillText(digit, x, y);
}

export function paintPanel(c: CanvasRenderingContext2D, w: number, h: number): void {
  c.fillStyle = 'rgba(255,255,255,.04)';
  c.beginPath();
  c.roundRect(0, 0, w, h, 14);
  c.fill();
}
