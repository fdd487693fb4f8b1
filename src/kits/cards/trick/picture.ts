// Draws the table of a trick-taking game: the felt, the seats, the trick and the player's hand.

import { E } from '../../../engine/e.ts';
import { font } from '../../../engine/paint.ts';
import { spriteCache } from '../../../engine/sprite.ts';
import { type Ctx, headshake, outline, plate, radial } from '../../draw.ts';
import { drawBack, drawCard } from '../art.ts';
import type { Suit } from '../deck.ts';
import { drawSuit } from '../suits.ts';
import { type HandRect, handRects, type SeatLayout, SIDE_SEAT_INSET } from './layout.ts';
import { awaitsPlayer, type TrickRound } from './round.ts';
import { type Cards, ME, SEATS } from './rules.ts';

export const YELLOW = '#FFE27A';
const PLATE = '#0A2A1D';

/** What a game says on its table. */
interface TableLabels {
  /** The suit that is printed on the felt. */
  readonly emblem: Suit;
  /** Shown once the guarded suit is broken. */
  readonly brokenNote: string;
  name(p: number): string;
  /** The seat's points or bid. */
  status(p: number): string;
}

/** `legal` lists the cards that the player may play. Stores the hand's rectangles in the round. */
export function drawTable(c: Ctx, round: TrickRound, labels: TableLabels, legal: Cards): void {
  const { seats, hands, phase, turn } = round;
  const myTurn = awaitsPlayer(round, 'play');
  felt(labels.emblem, seats.cy, seats.seat[2].y).draw(0, 0);
  for (const p of SEATS.slice(1)) {
    const active = turn === p && (phase === 'play' || phase === 'bid');
    drawOpp(c, seats, p, hands[p].length, labels.name(p), labels.status(p), active);
  }
  const me = seats.seat[ME];
  drawPill(c, `${labels.name(ME)} · ${labels.status(ME)}`, me.x, me.y, 12.5, myTurn);
  const message = round.msg || (myTurn ? '낼 카드를 탭하세요' : '');
  if (message) E.text(message, me.x, me.y - 34, 13.5, '#FFE9B0', 800, 'center', 'middle', E.W - 24);
  if (round.broken) drawPill(c, labels.brokenNote, E.W - 46, E.top + 16, 11, false);
  round.rects = drawHand(c, round, myTurn ? legal : null);
  drawTrick(c, round);
}

// ── the felt ─────────────────────────────────────────────────────────────────────────────────────────────────────────

/** The green cloth, printed with a ring that joins the seats and with the game's suit in the middle. */
const felt = spriteCache((emblem: Suit, centerY: number, topSeatY: number) =>
  E.sprite(E.W, E.H, (c, w, h) => {
    c.fillStyle = radial(c, [w / 2, 0.42 * h], 0.75 * h, '#16603F', '#0A2B1F');
    c.fillRect(0, 0, w, h);
    const [halfWidth, halfHeight] = [w / 2 - SIDE_SEAT_INSET, centerY - topSeatY];
    const radius = Math.min(halfWidth, halfHeight);
    const oval = (inset: number, fill: string) => {
      const [rx, ry] = [halfWidth - inset, halfHeight - inset];
      plate(c, w / 2 - rx, centerY - ry, 2 * rx, 2 * ry, radius - inset, fill);
    };
    oval(0, 'rgba(0,20,10,.16)');
    outline(c, 'rgba(255,226,122,.2)', 1.5);
    oval(9, 'rgba(70,200,140,.11)');
    c.setLineDash([5, 5]);
    outline(c, 'rgba(255,226,122,.14)', 1);
    drawSuit(c, emblem, w / 2, centerY, Math.min(140, 0.8 * radius), 'rgba(0,24,12,.14)');
  }),
);

// ── seats ────────────────────────────────────────────────────────────────────────────────────────────────────────────

const BACK = { w: 26, h: 36, most: 5, spacing: 5, tilt: 0.11 };
const NAME_PLATE = { height: 36, sideWidth: 2 * SIDE_SEAT_INSET - 6, topWidth: 116 };

/** An AI's seat: a small fan of backs above a plate with its name and status. */
function drawOpp(c: Ctx, L: SeatLayout, p: number, count: number, label: string, sub: string, active: boolean): void {
  const { x, y } = L.seat[p];
  if (active) E.glow(x, y - 14, 44, YELLOW, 0.35);
  const backs = Math.min(count, BACK.most);
  for (let i = 0; i < backs; i++) {
    const fromMiddle = i - (backs - 1) / 2;
    c.save();
    c.translate(x + fromMiddle * BACK.spacing, y + 2);
    c.rotate(fromMiddle * BACK.tilt);
    drawBack(c, -BACK.w / 2, -BACK.h, BACK.w, BACK.h);
    c.restore();
  }
  const w = p === 2 ? NAME_PLATE.topWidth : NAME_PLATE.sideWidth;
  plate(c, x - w / 2, y - 2, w, NAME_PLATE.height, 10, PLATE);
  outline(c, active ? YELLOW : 'rgba(255,255,255,.14)', active ? 1.5 : 1);
  E.text(label, x, y + 9.5, 12, active ? YELLOW : 'rgba(255,255,255,.9)', 800, 'center', 'middle', w - 8);
  E.text(sub, x, y + 24.5, 10.5, 'rgba(255,255,255,.7)', 700, 'center', 'middle', w - 6);
}

/** One line of text on a dark pill that fits it. */
function drawPill(c: Ctx, text: string, x: number, y: number, size: number, active: boolean): void {
  c.font = font(size);
  const [w, h] = [c.measureText(text).width + 20, size + 11];
  plate(c, x - w / 2, y - h / 2, w, h, h / 2, PLATE);
  outline(c, active ? YELLOW : 'rgba(255,255,255,.14)', active ? 1.5 : 1);
  E.text(text, x, y + 0.5, size, active ? YELLOW : 'rgba(255,255,255,.85)');
}

// ── cards ────────────────────────────────────────────────────────────────────────────────────────────────────────────

const ILLEGAL_DIM = 0.45;

/** Dims the cards that are not in `legal`, if that is given. Returns the hand's hit rectangles. */
function drawHand(c: Ctx, { seats, hands, picked, fresh, refused }: TrickRound, legal: Cards | null): HandRect[] {
  const rects = handRects(seats, hands[ME], picked);
  for (const { cd: card, w } of rects) {
    if (card.delay > 0) continue;
    const aside = refused?.card === card ? headshake(refused.at) : 0;
    const dim = legal && !legal.includes(card) ? ILLEGAL_DIM : 0;
    const face = w > 0.9 * seats.cw ? 'hand' : 'handIndex';
    drawCard(c, card.x + aside, card.y, seats.cw, seats.ch, card, { hl: fresh.includes(card), dim, face });
  }
  return rects;
}

/** The cards that are leaving, and over them the trick on the table. */
function drawTrick(c: Ctx, { seats: { tw, th }, old, trick, winning }: TrickRound): void {
  if (old && old.fade < 1) {
    c.globalAlpha = 1 - old.fade;
    for (const card of old.cards) drawCard(c, card.x, card.y, tw, th, card, { hl: card === winning });
    c.globalAlpha = 1;
  }
  for (const { card } of trick) drawCard(c, card.x, card.y, tw, th, card, { hl: card === winning });
}
