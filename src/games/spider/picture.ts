/*
 * Places and draws the Spider table: the columns above, and below them a bar with the completed
 * suits on the left, the stock on the right and the buttons between. `layout` stores the places in
 * the piles and the round, and `draw` and the hit test for the stock read them, so it must run
 * first and again whenever the size changes.
 */
import type { Box } from '../../base/geometry.ts';
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { drawButtons, inRect } from '../../kits/buttons.ts';
import { drawBack } from '../../kits/cards/index.ts';
import {
  BUTTON_HEIGHT,
  drawCloth,
  fanOut,
  fitColumns,
  placeColumns,
  undoAndHint,
} from '../../kits/cards/solitaire/index.ts';
import type { Ctx } from '../../kits/draw.ts';
import type { Round } from './round.ts';
import { COLUMNS } from './rules.ts';

const MARGIN = 8;
// In card widths.
const COMPLETED_STEP = 0.3;
/**
 * Eight piles take 7 × 0.3 + 1 = 3.1 card widths; the rest is slack.
 */
const COMPLETED_ROW_WIDTH = 3.4;
const STOCK_STEP = 0.2;
/**
 * Five deals show four backs beside the top card, 4 × 0.2.
 */
const STOCK_FAN_WIDTH = 0.8;

const BUTTON_PAIR_WIDTH = 160;

export function layout(round: Round): void {
  const { table, completed, stock } = round;
  const xs = fitColumns(table, { maxCardWidth: 64, gap: [3, 5], strip: 0.48 });
  const { cw, ch } = table;
  const [top, barY] = [E.top + 4, E.bottom - ch - 4];
  placeColumns(table, xs, top, barY - 10);
  for (const [k, pile] of completed.entries()) patch(pile, { x: MARGIN + COMPLETED_STEP * cw * k, y: barY });
  // Must precede the buttons, whose box is measured from the stock.
  patch(stock, { x: E.W - MARGIN - cw, y: barY });
  patch(round, { barY, btns: undoAndHint(buttonsBox(round)) });
  // Comes after the loop above, so that a won game replaces the places in the bar.
  if (round.won) fanOut(table, completed, top);
  table.layout();
}

/** The stock with the room for its fanned backs. */
function stockBox({ table: { cw, ch }, stock }: Round): Box {
  return { x: stock.x - STOCK_FAN_WIDTH * cw, y: stock.y, w: (1 + STOCK_FAN_WIDTH) * cw, h: ch };
}

export const isOnStock = (round: Round, x: number, y: number): boolean => inRect(stockBox(round), x, y);

/** Centred between the completed suits and the stock, and never over either. */
function buttonsBox(round: Round): Box {
  const stock = stockBox(round);
  const left = MARGIN + COMPLETED_ROW_WIDTH * round.table.cw + 10;
  const room = stock.x - 10 - left;
  // On a width of 360 with cards 32 wide, `left` is 126.8 and the stock's box starts at 294.4, so
  // the room is 157.6 and the pair shrinks to that.
  const w = Math.min(BUTTON_PAIR_WIDTH, room);
  return { x: left + (room - w) / 2, y: stock.y + (stock.h - BUTTON_HEIGHT) / 2, w, h: BUTTON_HEIGHT };
}

export function draw(c: Ctx, round: Round): void {
  const { table, barY, won } = round;
  drawCloth();
  drawDealsLeft(c, round);
  if (round.done === 0) drawNote('완성한 묶음', MARGIN + 1.1 * table.cw, barY + table.ch / 2, 2.2 * table.cw, 0.35);
  drawButtons(c, round.btns);
  table.draw(c, () => !won && {});
}

/** One back for each deal that is left. The table draws the last one, which is the stock's top card. */
function drawDealsLeft(c: Ctx, { table: { cw, ch }, stock }: Round): void {
  // Rounded up, so a short last deal still counts.
  const deals = Math.ceil(stock.cards.length / COLUMNS);
  if (deals === 0) drawNote('나눔 끝', stock.x + cw / 2, stock.y + ch / 2, cw + MARGIN, 0.4);
  // Runs from the far left inwards, so each back overlaps the one before.
  for (let i = deals - 1; i > 0; i--) drawBack(c, stock.x - i * STOCK_STEP * cw, stock.y, cw, ch);
}

function drawNote(text: string, x: number, y: number, maxWidth: number, opacity: number): void {
  E.text(text, x, y, 11, `rgba(255,255,255,${opacity})`, 700, 'center', 'middle', maxWidth);
}
