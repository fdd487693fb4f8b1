// Draws card faces, backs, shadows and empty slots. Each is painted once per size, as a sprite.

import { E } from '../../engine/e.ts';
import { type Sprite, spriteCache } from '../../engine/sprite.ts';
import { type Ctx, disc, linear, outline, plate, ring, snapToPixel } from '../draw.ts';
import { drawCourt } from './courts.ts';
import { type PlayingCard, RANK, SPADE, type Suit } from './deck.ts';
import { drawSuit, inkOf } from './suits.ts';

const cornerRadius = (w: number): number => Math.max(3, 0.12 * w);

// ── sprites ──────────────────────────────────────────────────────────────────────────────────────────────────────────

/** Space around a card's sprite for its shadow and its highlight. */
const PADDING = 6;

function paddedSprite(w: number, h: number, paint: (c: Ctx, w: number, h: number) => void): Sprite {
  const padding = snapToPixel(PADDING);
  return E.sprite(snapToPixel(w) + 2 * padding, snapToPixel(h) + 2 * padding, (c) => {
    c.translate(padding, padding);
    paint(c, snapToPixel(w), snapToPixel(h));
  });
}

function drawPadded(c: Ctx, sprite: Sprite, x: number, y: number): void {
  c.drawImage(sprite, snapToPixel(x) - snapToPixel(PADDING), snapToPixel(y) - snapToPixel(PADDING), sprite.w, sprite.h);
}

const faceSprite = spriteCache((w: number, h: number, s: Suit, r: number, hl: boolean, face: FaceStyle) =>
  paddedSprite(w, h, (c, ...size) => {
    paintBlank(c, ...size, hl ? '#FFF4C2' : '#FFFEFC', hl);
    FACE_PAINTERS[face](c, ...size, s, r);
  }),
);
const backSprite = spriteCache((w: number, h: number, hl: boolean) =>
  paddedSprite(w, h, (c, ...size) => paintBack(c, ...size, hl)),
);
const slotSprite = spriteCache((w: number, h: number, mark: string | Suit) =>
  paddedSprite(w, h, (c, ...size) => paintSlot(c, ...size, mark)),
);

const SHADOW_BLUR = 16;
const shadowSprite = spriteCache((w: number) =>
  E.sprite(w + 2 * SHADOW_BLUR, w + 2 * SHADOW_BLUR, (c, side) => {
    c.shadowColor = 'rgba(2,14,9,.62)';
    c.shadowBlur = SHADOW_BLUR * E.dpr;
    c.shadowOffsetX = 2 * side * E.dpr; // the square is painted off the sprite, so only its shadow shows
    c.fillRect(SHADOW_BLUR - 2 * side, SHADOW_BLUR, w, w);
  }),
);

/** The shadow under lifted cards. `lift` is 0 on the table and 1 while dragged. */
export function drawShadow(c: Ctx, x: number, y: number, w: number, h: number, lift: number): void {
  if (lift < 0.02) return;
  const shadow = shadowSprite(w);
  c.globalAlpha = lift;
  c.drawImage(shadow, x - SHADOW_BLUR, y - SHADOW_BLUR + 9 * lift, shadow.w, h + 2 * SHADOW_BLUR);
  c.globalAlpha = 1;
}

// ── cards ────────────────────────────────────────────────────────────────────────────────────────────────────────────

type CardFace = Pick<PlayingCard, 's' | 'r' | 'up'>;

const FACE_PAINTERS = {
  full: paintFullFace,
  /** For a card that is covered in a column, where a cut-off picture would be clutter. */
  index: paintIndex,
  /** The same two for a fanned hand, where only the left edge shows: rank and suit both stand there. */
  hand: paintHandFace,
  handIndex: paintHandIndex,
};
type FaceStyle = keyof typeof FACE_PAINTERS;

interface CardLook {
  /** Highlighted. */
  readonly hl?: boolean;
  /** Darkens the card, from 0 to 1. */
  readonly dim?: number;
  readonly face?: FaceStyle;
}
export function drawCard(
  c: Ctx,
  x: number,
  y: number,
  w: number,
  h: number,
  { s, r, up }: CardFace,
  { hl = false, dim = 0, face = 'full' }: CardLook = {},
): void {
  if (!up) {
    drawBack(c, x, y, w, h, hl);
    return;
  }
  drawPadded(c, faceSprite(w, h, s, r, hl, face), x, y);
  if (dim) plate(c, x, y, w, h, cornerRadius(w), `rgba(11,12,26,${dim})`);
}

export function drawBack(c: Ctx, x: number, y: number, w: number, h: number, hl = false): void {
  drawPadded(c, backSprite(w, h, hl), x, y);
}

/** A blank card with its soft shadow. */
function paintBlank(c: Ctx, w: number, h: number, color: string, hl: boolean): void {
  c.save();
  c.shadowColor = hl ? '#FFB020' : 'rgba(3,18,12,.45)';
  c.shadowBlur = (hl ? 5 : 3) * E.dpr;
  c.shadowOffsetY = hl ? 0 : 1.5 * E.dpr;
  plate(c, 0, 0, w, h, cornerRadius(w), color);
  c.restore();
  E.rr(0.5, 0.5, w - 1, h - 1, cornerRadius(w) - 0.5);
  outline(c, hl ? '#FFB020' : 'rgba(27,30,51,.22)', hl ? 2.5 : 1);
}

/** The rank and the suit along the top edge. */
function paintIndex(c: Ctx, w: number, _h: number, s: Suit, r: number): void {
  const size = Math.max(10, Math.min(0.36 * w, 19));
  E.text(RANK[r], 3, 0.62 * size, r === 10 ? 0.9 * size : size, inkOf(s), 800, 'left');
  drawSuit(c, s, w - 0.5 * size, 0.6 * size, 0.8 * size);
}

function paintFullFace(c: Ctx, w: number, h: number, s: Suit, r: number): void {
  paintIndex(c, w, h, s, r);
  if (h > 1.2 * w) paintCenter(c, w, h, s, r); // a strip has no room for it
}

function paintHandIndex(c: Ctx, w: number, _h: number, s: Suit, r: number): void {
  const size = 0.36 * w;
  const x = 0.225 * w;
  E.text(RANK[r], x, 0.68 * size, size, inkOf(s), 800, 'center', 'middle', size);
  drawSuit(c, s, x, 1.62 * size, 0.78 * size);
}

function paintHandFace(c: Ctx, w: number, h: number, s: Suit, r: number): void {
  paintHandIndex(c, w, h, s, r);
  c.translate(0.38 * w, 0.35 * h);
  c.scale(0.64, 0.64);
  paintCenter(c, w, h, s, r);
}

function paintCenter(c: Ctx, w: number, h: number, s: Suit, r: number): void {
  const z = Math.min(0.55 * w, 0.4 * h);
  if (r > 10) drawCourt(c, s, r, w, h, 0.6 * h, z);
  else drawSuit(c, s, w / 2, 0.6 * h, z);
}

function paintBack(c: Ctx, w: number, h: number, hl: boolean): void {
  paintBlank(c, w, h, '#F4F6FF', hl);
  const blue = linear(c, [0, 0], [w, h], '#5B7BFF', '#2B3AA8');
  const trim = 'rgba(255,255,255,.45)';
  c.save();
  plate(c, 2, 2, w - 4, h - 4, cornerRadius(w) - 1.5, blue);
  c.clip();
  paintLattice(c, w, h);
  c.restore();
  disc(c, w / 2, h / 2, 0.27 * w, blue);
  outline(c, trim, 1);
  E.rr(4.5, 4.5, w - 9, h - 9, cornerRadius(w) - 3);
  outline(c, trim, 1);
  drawSuit(c, SPADE, w / 2, h / 2, 0.34 * Math.min(w, h), 'rgba(255,255,255,.6)');
}

/** A grid of overlapping circles, whose overlaps form four-petalled flowers. */
function paintLattice(c: Ctx, w: number, h: number): void {
  const step = w / 4;
  for (let x = w / 2 - 3 * step; x < w + step; x += step) {
    for (let y = h / 2 - 4 * step; y < h + step; y += step) {
      ring(c, x, y, step / Math.SQRT2, 'rgba(255,255,255,.3)', 0.8);
    }
  }
}

/** An empty slot, marked with a suit or else with a label. */
export function drawSlot(c: Ctx, x: number, y: number, w: number, h: number, label = '', suit?: Suit): void {
  drawPadded(c, slotSprite(w, h, suit ?? label), x, y);
}

function paintSlot(c: Ctx, w: number, h: number, mark: string | Suit): void {
  plate(c, 0.5, 0.5, w - 1, h - 1, cornerRadius(w), 'rgba(255,255,255,.05)');
  c.setLineDash([4, 4]);
  outline(c, 'rgba(255,255,255,.28)', 1);
  if (typeof mark === 'string') E.text(mark, w / 2, h / 2, Math.min(14, 0.3 * w), 'rgba(255,255,255,.4)');
  else drawSuit(c, mark, w / 2, h / 2, 0.42 * w, 'rgba(255,255,255,.2)');
}
