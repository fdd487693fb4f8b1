// The switch of a game in which a tap has two meanings, such as opening and flagging. The right mouse button is the
// shortcut to the other meaning.

import type { Box } from '../base/geometry.ts';
import { ease } from '../base/util.ts';
import { E } from '../engine/e.ts';
import { type Ctx, plate } from './draw.ts';

/** The value of `E.button` for the right mouse button. */
export const RIGHT_BUTTON = 2;

export interface SwitchHalf {
  readonly label: string;
  /** The colour of the thumb while this half is selected. */
  readonly color: string;
  /** Draws a small picture around a point. It stands above the label, on a switch that is tall enough. */
  drawMark?(c: Ctx, x: number, y: number, ink: string): void;
}

const SLIDE_SEC = 0.16;
/** Pixels between the thumb and the edge of its half. */
const INSET = 3;
const RADIUS = 14;
const MIN_HEIGHT_FOR_MARKS = 60;

/** The thumb slides to the half with the index `selected`. `switchedAt` is the `E.clock` of the last change. */
export function drawModeSwitch(
  c: Ctx,
  { x, y, w, h }: Box,
  halves: readonly [SwitchHalf, SwitchHalf],
  selected: number,
  switchedAt: number,
): void {
  const half = w / 2;
  const slid = ease.outCubic(E.progress(switchedAt, SLIDE_SEC));
  const thumbX = x + half * (selected ? slid : 1 - slid);
  plate(c, x, y, w, h, RADIUS, 'rgba(255,255,255,.08)');
  plate(c, thumbX + INSET, y + INSET, half - 2 * INSET, h - 2 * INSET, RADIUS - INSET, halves[selected].color);

  for (const [i, { label, drawMark }] of halves.entries()) {
    const centerX = x + (i + 0.5) * half;
    const ink = i === selected ? '#fff' : 'rgba(255,255,255,.55)';
    const hasMark = drawMark && h >= MIN_HEIGHT_FOR_MARKS;
    E.text(label, centerX, y + h * (hasMark ? 0.74 : 0.5) + 1, 14, ink, 800, 'center', 'middle', half - 12);
    if (hasMark) drawMark(c, centerX, y + 0.34 * h, ink);
  }
}
