// The panel with the result of a hand. Each game draws its own rows on it.

import type { Box } from '../../../base/geometry.ts';
import { ease } from '../../../base/util.ts';
import { E } from '../../../engine/e.ts';
import { measures } from '../../../engine/runtime.ts';
import { button } from '../../buttons.ts';
import { type Ctx, outline, plate } from '../../draw.ts';
import type { SeatLayout } from './layout.ts';
import { YELLOW } from './picture.ts';
import type { TrickRound } from './round.ts';

export const PINK = '#FF8FA3';
export const FAINT = 'rgba(255,255,255,.6)';

const PANEL = { maxWidth: 330, height: 280, aboveCenter: 130, padding: 14, titleHeight: 54 };
const BUTTON = { w: 140, h: 48, belowCenter: 86 };
const APPEAR = { seconds: 0.3, rise: 16 };

export function resultButton({ cx, cy }: SeatLayout): Box {
  return { x: cx - BUTTON.w / 2, y: cy + BUTTON.belowCenter, w: BUTTON.w, h: BUTTON.h };
}

/** `drawRows` gets the room between the title and the button. */
export function drawResultPanel(c: Ctx, round: TrickRound, decided: boolean, drawRows: (room: Box) => void): void {
  const { seats, handNo, resultAt } = round;
  const { maxWidth, height, aboveCenter, padding, titleHeight } = PANEL;
  const w = Math.min(maxWidth, E.W - 28);
  const [x, y] = [seats.cx - w / 2, seats.cy - aboveCenter];
  const next = resultButton(seats);
  const shown = measures.reducedMotion ? 1 : ease.outCubic(E.progress(resultAt, APPEAR.seconds));

  c.save();
  c.globalAlpha = shown;
  plate(c, 0, 0, E.W, E.H, 0, 'rgba(3,14,10,.45)');
  c.translate(0, APPEAR.rise * (1 - shown));
  plate(c, x, y, w, height, 20, '#0B1D17');
  outline(c, 'rgba(255,255,255,.14)', 1);
  E.text(`${handNo + 1}번째 판 결과`, seats.cx, y + 30, 18, '#fff', 900, 'center', 'middle', w - 2 * padding);
  const top = y + titleHeight;
  drawRows({ x: x + padding, y: top, w: w - 2 * padding, h: next.y - padding - top });
  button(c, next, decided ? '결과 보기' : '다음 판', { primary: true, color: YELLOW });
  c.restore();
}

interface ScoreRow {
  readonly name: string;
  /** The row of the player, or of the player's team. */
  readonly mine: boolean;
  /** The points of this hand. */
  readonly add: number;
  readonly addColor: string;
  readonly total: number;
}

/** The left and right space inside a row. */
export const ROW_PADDING = 12;
const LINE_HEIGHT = 33;

/** A plate with a name and its points on the first line. */
export function drawScoreRow(c: Ctx, { x, y, w, h }: Box, { name, mine, add, addColor, total }: ScoreRow): void {
  const lineY = y + LINE_HEIGHT / 2 + 1;
  const ink = mine ? YELLOW : '#fff';
  plate(c, x, y, w, h, 10, mine ? 'rgba(255,226,122,.12)' : 'rgba(255,255,255,.05)');
  E.text(name, x + ROW_PADDING, lineY, 15, ink, 800, 'left', 'middle', 0.4 * w);
  E.text(add < 0 ? String(add) : `+${add}`, x + 0.66 * w, lineY, 15, addColor, 800, 'right');
  E.text(`${total}점`, x + w - ROW_PADDING, lineY, 16, ink, 900, 'right', 'middle', 0.27 * w);
}
