// Where the four seats, the trick and the player's hand are on the screen.

import type { Box } from '../../../base/geometry.ts';
import { E } from '../../../engine/e.ts';
import { inRect } from '../../buttons.ts';
import type { PlayingCard } from '../deck.ts';
import type { Cards } from './rules.ts';

interface SeatPlace {
  /** The seat's anchor: its card backs are drawn above it, its name below it, and cards fly from it and to it. */
  readonly x: number;
  readonly y: number;
  /** The top-left corner of the seat's card in a trick. */
  readonly tx: number;
  readonly ty: number;
}

export interface SeatLayout {
  /** The size of a card in the player's hand. */
  readonly cw: number;
  readonly ch: number;
  /** The size of a card in a trick. */
  readonly tw: number;
  readonly th: number;
  /** The centre of the table. */
  readonly cx: number;
  readonly cy: number;
  /** The top of the player's hand when no card is lifted. */
  readonly handY: number;
  readonly seat: readonly SeatPlace[];
}

/** How far a picked card stands out of the hand, in card heights. */
const LIFT = 0.25;
/** The distance of the left and right seats from the edge of the screen; each is twice as wide. */
export const SIDE_SEAT_INSET = 36;
const TRICK_GAP = 6;

export function layoutSeats(): SeatLayout {
  const top = E.top + 8;
  const cw = Math.min(62, (E.W - 24) / 6.2, (E.bottom - top) / 9);
  const ch = 1.4 * cw;
  // The cards of a trick form a cross, three cards wide, between the side seats. None covers another.
  const tw = Math.min(1.15 * cw, (E.W - 4 * SIDE_SEAT_INSET - 5 * TRICK_GAP) / 3);
  const th = 1.4 * tw;
  const handY = E.bottom - ch - 6;
  const [topSeatY, mySeatY] = [top + 30, handY - LIFT * ch - 14];
  const [cx, cy] = [E.W / 2, (topSeatY + mySeatY) / 2];
  const tx = cx - tw / 2;
  const seat = [
    { x: cx, y: mySeatY, tx, ty: cy + TRICK_GAP / 2 },
    { x: SIDE_SEAT_INSET, y: cy, tx: tx - tw - TRICK_GAP, ty: cy - th / 2 },
    { x: cx, y: topSeatY, tx, ty: cy - th - TRICK_GAP / 2 },
    { x: E.W - SIDE_SEAT_INSET, y: cy, tx: tx + tw + TRICK_GAP, ty: cy - th / 2 },
  ];
  return { cw, ch, tw, th, cx, cy, handY, seat };
}

/** The visible strip of one card in the player's hand. */
export interface HandRect extends Box {
  readonly cd: PlayingCard;
}

/** Fans the hand out, centred. A picked card's rectangle also covers the gap that it leaves below. */
export function handRects({ cw, ch, handY }: SeatLayout, hand: Cards, picked: Cards): HandRect[] {
  const last = hand.length - 1;
  const step = Math.min(0.95 * cw, (E.W - 16 - cw) / Math.max(1, last));
  const left = (E.W - cw - step * last) / 2;
  return hand.map((cd, i) => {
    const lift = picked.includes(cd) ? LIFT * ch : 0;
    return { cd, x: left + i * step, y: handY - lift, w: i === last ? cw : step, h: ch + lift };
  });
}

/** The topmost card under a point. */
export const handAt = (rects: readonly HandRect[], x: number, y: number): PlayingCard | undefined =>
  rects.findLast((rect) => inRect(rect, x, y))?.cd;
