import type { Box, Point } from '../../base/geometry.ts';
import { clamp, ease } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { darken, withAlpha } from '../../kits/color.ts';
import { type Ctx, disc, headshake, linear, outline, plate, polygon, ring, startPrompt } from '../../kits/draw.ts';
import { type Card, COLS, type Round } from './round.ts';
import { paintSymbol, SYM } from './symbols.ts';

const GAP = 10;
const MAX_WIDTH = 110;
/** A card's height in widths. */
const ASPECT = 1.25;
/** A symbol's radius in card widths. */
const SYMBOL = 0.26;
/** Pixels kept free below the cards for the prompt. */
const PROMPT_ROOM = 28;
/** Pixels of a card's edge that show below its face. */
const THICKNESS = 3;

// Seconds of each animation.
const DEAL = 0.24;
const FLIP = 0.16;
const GLOW = 0.67;

/** The box of each card. */
export let places: readonly Box[];

export function layout({ cards }: Round): void {
  const rows = cards.length / COLS;
  const height = E.bottom - E.top - PROMPT_ROOM;
  const w = Math.min((E.W - 32 - (COLS - 1) * GAP) / COLS, (height - (rows - 1) * GAP) / rows / ASPECT, MAX_WIDTH);
  const h = ASPECT * w;
  const [left, top] = [(E.W - COLS * (w + GAP) + GAP) / 2, E.top + (height - rows * (h + GAP) + GAP) / 2];
  places = cards.map((_, i) => ({ x: left + (i % COLS) * (w + GAP), y: top + Math.floor(i / COLS) * (h + GAP), w, h }));
}

const back = spriteCache(() => E.sprite(places[0].w, places[0].h, paintBack));
const face = spriteCache((value: number) => E.sprite(places[0].w, places[0].h, (c, w, h) => paintFace(c, w, h, value)));
const foundFace = spriteCache((value: number) =>
  E.sprite(places[0].w, places[0].h, (c, w, h) => paintFound(c, w, h, value)),
);

const radiusOf = (width: number): number => Math.min(14, 0.2 * width);

function paintBack(c: Ctx, w: number, height: number): void {
  const [h, radius] = [height - THICKNESS, radiusOf(w)];
  plate(c, 0, 0, w, height, radius, '#5E1F8C');
  plate(c, 0, 0, w, h, radius, '#FFC2E2');
  plate(c, 0, 1, w, h - 1, radius, linear(c, [0, 0], [w, h], '#FF6FB5', '#A148FA'));
  E.rr(7, 7, w - 14, h - 14, 0.6 * radius);
  outline(c, 'rgba(255,255,255,.32)', 1.2);
  disc(c, w / 2, h / 2, 0.22 * w, 'rgba(255,255,255,.12)');
  ring(c, w / 2, h / 2, 0.27 * w, 'rgba(255,255,255,.16)', 1);
  const star = Array.from({ length: 8 }, (_, i): Point => {
    const [angle, reach] = [(i * Math.PI) / 4, w * (i % 2 ? 0.052 : 0.16)];
    return [w / 2 + reach * Math.sin(angle), h / 2 + reach * Math.cos(angle)];
  });
  polygon(c, star, 'rgba(255,255,255,.7)');
}

function paintFace(c: Ctx, w: number, height: number, value: number): void {
  const [h, radius] = [height - THICKNESS, radiusOf(w)];
  plate(c, 0, 0, w, height, radius, '#A9A2D0');
  plate(c, 0, 0, w, h, radius, '#F4F2FF');
  disc(c, w / 2, h / 2, 0.41 * w, withAlpha(darken(SYM[value][0], 0.15), 0.2));
  paintSymbol(c, value, w / 2, h / 2, SYMBOL * w);
}

function paintFound(c: Ctx, w: number, h: number, value: number): void {
  plate(c, 1, 1, w - 2, h - 2, radiusOf(w) - 1, '#1B1F3D');
  outline(c, withAlpha(SYM[value][0], 0.6), 2);
  c.globalAlpha = 0.75;
  paintSymbol(c, value, w / 2, (h - THICKNESS) / 2, SYMBOL * w);
}

// ── every frame ──────────────────────────────────────────────────────────────────────────────────────────────────────

/** How far a card has turned right now, from 0 (face down) to 1 (face up). */
export const faceUp = ({ open, turn }: Card): number =>
  clamp(turn.from + (open ? 1 : -1) * E.progress(turn.at, FLIP), 0, 1);

/** The progress, 0 to 1, of a found pair's glow. It begins when the second card has turned. */
const glowOf = ({ foundAt }: Card): number => (foundAt === null ? 0 : E.progress(foundAt + FLIP / 2, GLOW));

const centerOf = ({ x, y, w, h }: Box): Point => [x + w / 2, y + h / 2];

export function draw(c: Ctx, round: Round): void {
  round.cards.forEach((card, i) => {
    const glow = glowOf(card);
    if (glow > 0 && glow < 1) E.glow(...centerOf(places[i]), 0.9 * places[i].w, SYM[card.value][0], 1 - glow);
  });
  for (const i of round.cards.keys()) drawCard(c, round, i);
  const last = places[places.length - 1];
  if (!round.started) startPrompt('카드를 뒤집으면 시작해요', Math.min(last.y + last.h + 26, E.bottom - 10));
}

function drawCard(c: Ctx, round: Round, i: number): void {
  const card = round.cards[i];
  const [x, y] = centerOf(places[i]);
  const turned = faceUp(card);
  const squeeze = Math.max(0.02, Math.abs(Math.cos(Math.PI * turned)));
  const scale = scaleOf(round, i);
  c.save();
  c.translate(x + mismatchShake(round, card), y);
  c.scale(scale * squeeze, scale * (1 + 0.06 * (1 - squeeze)));
  if (turned > 0.5) drawFace(c, card);
  else back().drawCentered(0, 0);
  c.restore();
}

/** A found card stays bright for the first part of its glow, then darkens. */
function drawFace(c: Ctx, card: Card): void {
  const darkened = clamp(2.5 * glowOf(card) - 1, 0, 1);
  if (darkened > 0) foundFace(card.value).drawCentered(0, 0);
  c.globalAlpha = 1 - darkened;
  face(card.value).drawCentered(0, 0);
}

/** Cards grow in a diagonal wave when they are dealt, bump when they are found, and wave again at the win. */
function scaleOf({ cards, wonAt }: Round, i: number): number {
  const delay = 0.03 * ((i % COLS) + Math.floor(i / COLS));
  const bump = Math.sin(Math.PI * Math.min(1, 2.5 * glowOf(cards[i])));
  const wave = wonAt === null ? 0 : Math.sin(Math.PI * E.progress(wonAt + FLIP + delay, 0.3));
  return ease.outBack(E.progress(delay, DEAL)) * (1 + 0.09 * Math.max(bump, wave));
}

function mismatchShake({ sel }: Round, card: Card): number {
  return sel.length === 2 && sel.includes(card) ? 0.6 * headshake(sel[1].turn.at + 2 * FLIP) : 0;
}
