import { E } from '../../engine/e.ts';
import { font } from '../../engine/paint.ts';
import { drawCourt } from './courts.ts';
import { type PlayingCard, RANK, SPADE, type Suit } from './deck.ts';
import { drawSuit, inkOf } from './suits.ts';

type Ctx = CanvasRenderingContext2D;
type Paint = (c: Ctx, w: number, h: number) => void;

const corner = (w: number): number => Math.max(3, 0.12 * w);

// ── pictures, painted once ───────────────────────────────────────────────────────────────────────────────────────────

let pictures = new Map<string, CanvasImageSource>();

function pictureOf(name: string, w: number, h: number, paint: (c: Ctx) => void): CanvasImageSource {
  const key = `${name} ${w} ${h} ${E.dpr}`;
  const known = pictures.get(key);
  if (known) return known;
  if (pictures.size > 300) pictures = new Map(); // a window that is pulled wider would fill the memory
  const made = E.sprite(w, h, paint);
  pictures.set(key, made);
  return made;
}

/** On whole pixels of the screen, or the letters would blur. */
const whole = (length: number): number => Math.round(length * E.dpr) / E.dpr;
/** Room around a card for its shadow and its light. */
const ROOM = 6;

function stamp(c: Ctx, name: string, x: number, y: number, w: number, h: number, paint: Paint): void {
  const room = whole(ROOM);
  const [wide, high] = [whole(w) + 2 * room, whole(h) + 2 * room];
  const picture = pictureOf(name, wide, high, (to) => {
    to.translate(room, room);
    paint(to, whole(w), whole(h));
  });
  c.drawImage(picture, whole(x) - room, whole(y) - room, wide, high);
}

/** How far the shadow of a held card reaches. */
const REACH = 16;
/** Under cards in the hand. `lift` is 0 on the table, 1 in the hand. */
export function drawShadow(c: Ctx, x: number, y: number, w: number, h: number, lift: number): void {
  if (lift < 0.02) return;
  const side = w + 2 * REACH;
  const picture = pictureOf('shadow', side, side, (to) => {
    to.shadowColor = 'rgba(2,14,9,.62)';
    to.shadowBlur = REACH * E.dpr;
    to.shadowOffsetX = 2 * side * E.dpr; // the shadow alone, its card being painted outside
    to.fillRect(REACH - 2 * side, REACH, w, w);
  });
  c.globalAlpha = lift;
  c.drawImage(picture, x - REACH, y - REACH + 9 * lift, side, h + 2 * REACH);
  c.globalAlpha = 1;
}

// ── cards ────────────────────────────────────────────────────────────────────────────────────────────────────────────

type Seen = Pick<PlayingCard, 's' | 'r' | 'up'>;

interface CardLook {
  /** Lit up. */
  readonly hl?: boolean;
  /** How dark a veil lies over it: 0 to 1. */
  readonly dim?: number;
}
export function drawCard(
  c: Ctx,
  x: number,
  y: number,
  w: number,
  h: number,
  { s, r, up }: Seen,
  { hl = false, dim = 0 }: CardLook = {},
): void {
  if (!up) {
    drawBack(c, x, y, w, h, hl);
    return;
  }
  stamp(c, `${s} ${r} ${hl}`, x, y, w, h, (to, ...size) => paintFace(to, ...size, s, r, hl));
  if (!dim) return;
  c.fillStyle = `rgba(11,12,26,${dim})`;
  E.rr(x, y, w, h, corner(w));
  c.fill();
}

export function drawBack(c: Ctx, x: number, y: number, w: number, h: number, hl = false): void {
  stamp(c, `back ${hl}`, x, y, w, h, (to, ...size) => paintBack(to, ...size, hl));
}

/** The sheet of a card with its own soft shadow. */
function paintSheet(c: Ctx, w: number, h: number, color: string, hl: boolean): void {
  c.save();
  c.shadowColor = hl ? '#FFB020' : 'rgba(3,18,12,.45)';
  c.shadowBlur = (hl ? 5 : 3) * E.dpr;
  c.shadowOffsetY = hl ? 0 : 1.5 * E.dpr;
  c.fillStyle = color;
  c.beginPath();
  c.roundRect(0, 0, w, h, corner(w));
  c.fill();
  c.restore();
  c.strokeStyle = hl ? '#FFB020' : 'rgba(27,30,51,.22)';
  c.lineWidth = hl ? 2.5 : 1;
  c.beginPath();
  c.roundRect(0.5, 0.5, w - 1, h - 1, corner(w) - 0.5);
  c.stroke();
}

function paintFace(c: Ctx, w: number, h: number, s: Suit, r: number, hl: boolean): void {
  paintSheet(c, w, h, hl ? '#FFF4C2' : '#FFFEFC', hl);
  const size = Math.max(10, Math.min(0.36 * w, 19));
  c.font = font(r === 10 ? 0.9 * size : size, 800);
  c.fillStyle = inkOf(s);
  c.textAlign = 'left';
  c.textBaseline = 'middle';
  c.fillText(RANK[r], 3, 0.62 * size);
  drawSuit(c, s, w - 0.5 * size, 0.6 * size, 0.8 * size);
  if (h <= 1.2 * w) return; // a strip has no room for more
  const z = Math.min(0.55 * w, 0.4 * h);
  if (r > 10) drawCourt(c, s, r, w, h, 0.6 * h, z);
  else drawSuit(c, s, w / 2, 0.6 * h, z);
}

function paintBack(c: Ctx, w: number, h: number, hl: boolean): void {
  paintSheet(c, w, h, '#F4F6FF', hl);
  const blue = c.createLinearGradient(0, 0, w, h);
  blue.addColorStop(0, '#5B7BFF');
  blue.addColorStop(1, '#2B3AA8');
  c.save();
  c.beginPath();
  c.roundRect(2, 2, w - 4, h - 4, corner(w) - 1.5);
  c.fillStyle = blue;
  c.fill();
  c.clip();
  paintFlowers(c, w, h);
  c.restore();
  c.fillStyle = blue;
  c.beginPath();
  c.arc(w / 2, h / 2, 0.27 * w, 0, 2 * Math.PI);
  c.fill();
  c.strokeStyle = 'rgba(255,255,255,.45)';
  c.lineWidth = 1;
  c.stroke();
  c.beginPath();
  c.roundRect(4.5, 4.5, w - 9, h - 9, corner(w) - 3);
  c.stroke();
  drawSuit(c, SPADE, w / 2, h / 2, 0.34 * Math.min(w, h), 'rgba(255,255,255,.6)');
}

/** Circles that cross in the middle of their neighbours make rows of four-leaved flowers, as on an old lattice door. */
function paintFlowers(c: Ctx, w: number, h: number): void {
  const step = w / 4;
  c.strokeStyle = 'rgba(255,255,255,.3)';
  c.lineWidth = 0.8;
  for (let x = w / 2 - 3 * step; x < w + step; x += step) {
    for (let y = h / 2 - 4 * step; y < h + step; y += step) {
      c.beginPath();
      c.arc(x, y, step / Math.SQRT2, 0, 2 * Math.PI);
      c.stroke();
    }
  }
}

/** An empty place, with a suit or a word for what belongs there. */
export function drawSlot(c: Ctx, x: number, y: number, w: number, h: number, label = '', suit?: Suit): void {
  stamp(c, `slot ${label} ${suit}`, x, y, w, h, (to) => {
    to.beginPath();
    to.roundRect(0.5, 0.5, w - 1, h - 1, corner(w));
    to.fillStyle = 'rgba(255,255,255,.05)';
    to.fill();
    to.setLineDash([4, 4]);
    to.strokeStyle = 'rgba(255,255,255,.28)';
    to.stroke();
    if (suit !== undefined) {
      drawSuit(to, suit, w / 2, h / 2, 0.42 * w, 'rgba(255,255,255,.2)');
      return;
    }
    to.font = font(Math.min(14, 0.3 * w), 800);
    to.textAlign = 'center';
    to.textBaseline = 'middle';
    to.fillStyle = 'rgba(255,255,255,.4)';
    to.fillText(label, w / 2, h / 2);
  });
}
