// Where a solitaire's piles and buttons stand, and the green cloth under them.

import type { Box } from '../../../base/geometry.ts';
import { patch } from '../../../base/util.ts';
import { E } from '../../../engine/e.ts';
import { spriteCache } from '../../../engine/sprite.ts';
import { buttonRow, type CanvasButton } from '../../buttons.ts';
import { radial } from '../../draw.ts';
import type { CardPile, Table } from '../table.ts';
import { ofKind, type Piles } from './rules.ts';

interface ColumnSpacing {
  readonly maxCardWidth: number;
  /** Pixels between two columns. */
  readonly gap: readonly [narrowScreen: number, wideScreen: number];
  /** Replaces the table's `strip`. Many narrow columns have small cards, whose usual strip is too low for a thumb. */
  readonly strip?: number;
}
const NARROW_BELOW = 400;

/** Sets the table's card size so that its columns fit the screen, centred. Returns the x of each column. */
export function fitColumns(table: Table, spacing: ColumnSpacing): number[] {
  const columns = ofKind(table.piles, 'tab');
  const gap = spacing.gap[E.W < NARROW_BELOW ? 0 : 1];
  const gaps = gap * (columns.length - 1);
  const cw = Math.min(spacing.maxCardWidth, (E.W - 12 - gaps) / columns.length);
  const left = (E.W - cw * columns.length - gaps) / 2;
  patch(table, { cw, ch: 1.4 * cw, strip: spacing.strip ?? table.strip });
  return columns.map((_, i) => left + i * (cw + gap));
}

/** Puts the columns at the given x, to fan out between `top` and `bottom`. */
export function placeColumns(table: Table, xs: readonly number[], top: number, bottom: number): void {
  for (const [i, pile] of ofKind(table.piles, 'tab').entries()) patch(pile, { x: xs[i], y: top, maxH: bottom - top });
}

export type SolitaireButton = CanvasButton<'undo' | 'hint'>;
const MIN_WIDTH_FOR_LONG_LABEL = 62;

/** Undo and hint side by side, filling a box. */
export function undoAndHint(box: Box): SolitaireButton[] {
  const [undo, hint] = buttonRow(box, 2);
  return [
    { id: 'undo', label: undo.w < MIN_WIDTH_FOR_LONG_LABEL ? '되돌림' : '되돌리기', ...undo },
    { id: 'hint', label: '힌트', ...hint },
  ];
}

export const BUTTON_HEIGHT = 48;
const BUTTONS = { w: 208, h: BUTTON_HEIGHT };

/**
 * The whole layout of a game with a top row: the piles of `topLeft` and the foundations at its right end, the columns
 * under them, the buttons at the bottom. Returns the buttons.
 */
export function layoutWithTopRow(
  table: Table,
  topLeft: readonly CardPile[],
  spacing: ColumnSpacing,
): SolitaireButton[] {
  const xs = fitColumns(table, spacing);
  const y = E.top + 4;
  const buttonsY = E.bottom - BUTTONS.h - 2;
  const foundations = ofKind(table.piles, 'found');
  for (const [i, pile] of topLeft.entries()) patch(pile, { x: xs[i], y });
  for (const [i, pile] of foundations.entries()) patch(pile, { x: xs[xs.length - foundations.length + i], y });
  placeColumns(table, xs, y + table.ch + 14, buttonsY - 8);
  table.layout();
  return undoAndHint({ x: (E.W - BUTTONS.w) / 2, y: buttonsY, ...BUTTONS });
}

/** After a win: fans the completed piles out over the width of the table, downwards from `y`. */
export function fanOut(table: Table, completed: Piles, y: number): void {
  const columns = ofKind(table.piles, 'tab');
  const [left, right] = [columns[0].x, columns[columns.length - 1].x];
  const step = (right - left) / (completed.length - 1);
  const { maxH } = columns[0];
  for (const [i, pile] of completed.entries()) patch(pile, { fan: 'down', x: left + i * step, y, maxH });
  table.layout();
}

const cloth = spriteCache(() =>
  E.sprite(E.W, E.H, (c, w, h) => {
    c.fillStyle = radial(c, [w / 2, 0.35 * h], 0.8 * h, '#15603F', '#0A2E20');
    c.fillRect(0, 0, w, h);
  }),
);
export const drawCloth = (): void => cloth().draw(0, 0);
