// Board figures: a position is written as rows of tokens (see token.ts), and drawn on one of the boards of boards.ts.

import { html } from '../../src/base/html.ts';
import { BOARDS, type Board, CELL } from './boards.ts';
import { at, circle, cross, frame, GOLD, INK, RED, rect, text } from './svg.ts';
import type { Figure } from './text.ts';
import { type Token, tokensOf } from './token.ts';

const MARGIN = 8;

/**
 * Draws a position, one line of `position` for each row; `.` is an empty place. Throws if the rows differ in length or
 * the board does not know a piece.
 *
 *     grid('stones', `
 *       . x   o
 *       . x:1 .!:A
 *       o .?  .`)
 */
export function grid(kind: keyof typeof BOARDS, position: string): Figure {
  const board: Board = BOARDS[kind];
  const rows = position.trim().split('\n').map(tokensOf);
  const cols = rows[0].length;
  if (rows.some((row) => row.length !== cols)) throw new Error(`Rows of different lengths:${position}`);

  const { shift = 0, rowHeight = CELL } = board;
  const width = cols * CELL + (rows.length - 1) * shift + 2 * MARGIN;
  const height = CELL + (rows.length - 1) * rowHeight + 2 * MARGIN;
  const places = rows.flatMap((row, r) =>
    row.map((token, c) => ({
      token,
      ground: board.ground?.(r, c),
      x: MARGIN + (c + 0.5) * CELL + r * shift,
      y: MARGIN + CELL / 2 + r * rowHeight,
    })),
  );
  const drawing = html`${rect(0, 0, width, height, board.color, 12)}
${places.map(({ ground, x, y }) => ground && at(x, y, ground))}
${board.lines && at(MARGIN, MARGIN, board.lines(rows.length, cols))}
${places.map(({ token, x, y }) => token.value !== '.' && at(x, y, board.piece(token.value), token.faint))}
${places.map(({ token, x, y }) => isAnnotated(token) && at(x, y, annotations(token, board)))}`;
  return { width, height, draw: () => drawing };
}

const isAnnotated = ({ marked, crossed, label }: Token): boolean => marked || crossed || label !== '';

function annotations(token: Token, board: Board) {
  const half = CELL / 2 - 1.5;
  return html`${token.marked && frame(-half, -half, 2 * half, 2 * half, board.round ? half : 6, board.accent)}
${token.crossed && html`${cross(9, '#fff', 7)}${cross(9, RED, 4)}`}${token.label && label(token, board)}`;
}

/** A label stands in the middle of an empty place or a stone, and in the corner of anything else. */
function label({ value, label, crossed, faint }: Token, { inkOn, accent = GOLD }: Board) {
  const ink = !crossed && !faint && inkOn?.[value];
  if (ink) return text(label, 0, 0, 18, ink);
  if (value === '.' && !crossed) return html`${circle(0, 0, 13, accent)}${text(label, 0, 0, 17, INK)}`;
  return html`${circle(12, -12, 8, accent)}${text(label, 12, -12, 11, INK)}`;
}
