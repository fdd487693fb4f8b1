// The boards of `grid` figures, and the pieces that each knows. Grounds and pieces are drawn around the origin.

import { html, type Markup } from '../../src/base/html.ts';
import { B, K, N, P, Q, R } from '../../src/games/chess/core.ts';
import { SHAPES } from '../../src/games/chess/pieces.ts';
import { circle, cross, GOLD, INK, RED, rect, stroke, text } from './svg.ts';

export const CELL = 40;
const HALF = CELL / 2;

export interface Board {
  readonly color: string;
  /** What lies under the piece of one place. */
  ground?(row: number, col: number): Markup;
  /** Lines over the grounds, from the board's upper left corner. */
  lines?(rows: number, cols: number): Markup;
  piece(value: string): Markup;
  /** The colour of a label written on a piece, by value. */
  readonly inkOn?: Readonly<Record<string, string>>;
  /** The colour of frames and labels, where gold would pass for a piece or sink into the board. */
  readonly accent?: string;
  /** A marked place gets a ring, not a square frame. */
  readonly round?: true;
  /** How far each row starts to the right of the row above, and how far below it lies. */
  readonly shift?: number;
  readonly rowHeight?: number;
}

/** Looks a piece up; an unknown one is a slip in the text, and stops the build. */
const oneOf =
  (pieces: Readonly<Record<string, Markup>>) =>
  (value: string): Markup => {
    if (!pieces[value]) throw new Error(`No piece "${value}" among ${Object.keys(pieces).join(' ')}`);
    return pieces[value];
  };

const square = (fill: string, gap = 1.5, radius = 5) =>
  rect(gap - HALF, gap - HALF, CELL - 2 * gap, CELL - 2 * gap, fill, radius);
const disc = (fill: string, shine: string, r = 17) =>
  html`${circle(0.6, 1.6, r, '#0004')}${circle(0, 0, r, fill)}${stroke(`M${-r * 0.7} -3A${r * 0.75} ${r * 0.75} 0 0 1 -3 ${-r * 0.7}`, shine, 2)}`;
const digit = (value: string, fill: string) => text(value, 0, 0, Math.min(22, 50 / value.length), fill);
const chequered = (light: string, dark: string) => (row: number, col: number) =>
  square((row + col) % 2 ? dark : light, 0, 0);

/** Parallel lines through every `step`th multiple of the cell size, `inset` from the edges. */
function ruled(rows: number, cols: number, inset: number, step = 1): string {
  const offsets = (count: number) =>
    Array.from({ length: Math.floor((count - (2 * inset) / CELL) / step) + 1 }, (_, i) => inset + i * step * CELL);
  return [
    ...offsets(rows).map((y) => `M${inset} ${y}H${cols * CELL - inset}`),
    ...offsets(cols).map((x) => `M${x} ${inset}V${rows * CELL - inset}`),
  ].join('');
}

const BLACK_WHITE = { x: disc('#1D1F2B', '#fff5'), o: disc('#F7F5EE', '#fff') };
const INK_ON_STONES = { x: '#fff', o: INK };

function chessPiece(kind: number, fill: string, seam: string): Markup {
  const { parts, lines } = SHAPES[kind];
  const paths = parts.map((d) => html`<path d="${d}"/>`);
  return html`<g transform="translate(-18 -18.5) scale(.36)" fill="${fill}">
<g stroke="#17131C" stroke-width="7" stroke-linejoin="round">${paths}</g>${paths}${stroke(lines, seam, 3)}</g>`;
}
const CHESS_PIECES = Object.fromEntries(
  Object.entries({ P, N, B, R, Q, K }).flatMap(([letter, kind]) => [
    [letter, chessPiece(kind, '#FBF3E0', '#8A7350')],
    [letter.toLowerCase(), chessPiece(kind, '#3A3446', '#9C94B0')],
  ]),
);

const CROWN = html`<path d="M-9 6V-5l5 5 4-8 4 8 5-5V6z" fill="${GOLD}"/>`;
const [RED_MAN, WHITE_MAN] = [disc('#D8403F', '#fff6', 15), disc('#F7F1E3', '#fff', 15)];

const MINE_DIGITS = ['#2563EB', '#15803D', '#DC2626', '#5B21B6', '#9A3412', '#0E7490', INK, '#64748B'];
const COVERED = html`${square('#4A5A9C')}${rect(-15, -16, 30, 3, '#fff3', 1.5)}`;
const MINE_PIECES = {
  '#': COVERED,
  F: html`${COVERED}<path d="M-4-11l14 6-14 6z" fill="#FF6B7F"/>${stroke('M-5-11V11M-9 11h9', '#fff', 2.5)}`,
  '*': html`${COVERED}${stroke('M-12 0h24M0-12v24', INK, 3)}${cross(8.5, INK, 3)}${circle(0, 0, 9, INK)}${circle(-3, -3, 2, '#fff')}`,
  ...Object.fromEntries(MINE_DIGITS.map((color, i) => [i + 1, digit(String(i + 1), color)])),
};

/** From 2 upwards; larger tiles keep the last colour. */
const TILE_COLORS = ['#EFE6DA', '#EDDDBB', '#F5B97F', '#F79E68', '#F98A6C', '#F97B5B', '#F0D478', '#F0CB5A', '#F2BE35'];
const tileColor = (value: string) => TILE_COLORS[Math.min(Math.log2(Number(value)), TILE_COLORS.length) - 1];

const hexagon = (fill: string) => html`<path d="M0-21.5l18.6 10.75v21.5L0 21.5l-18.6-10.75v-21.5z" fill="${fill}"/>`;

export const BOARDS = {
  /** Go and gomoku: `x` black and `o` white, on the crossings. */
  stones: {
    color: '#E2B76F',
    accent: '#1FA2FF',
    lines: (rows, cols) => stroke(ruled(rows, cols, HALF), '#6B4A1B', 1.2),
    piece: oneOf(BLACK_WHITE),
    inkOn: INK_ON_STONES,
    round: true,
  },
  /** Reversi: `x` black and `o` white. */
  discs: { color: '#0F5236', ground: () => square('#1E8A5A', 1, 2), piece: oneOf(BLACK_WHITE), inkOn: INK_ON_STONES },
  /** Four in a row: `x` yellow, which moves first, and `o` pink. */
  holes: {
    color: '#2B56D6',
    accent: '#5FF0C0',
    ground: () => circle(0, 0, 16, '#101A45'),
    piece: oneOf({ x: disc('#FFD23F', '#fff9', 16), o: disc('#FF6FA5', '#fff7', 16) }),
    inkOn: { x: INK, o: INK },
    round: true,
  },
  /** Hex: `x` red and `o` blue. Each row starts half a cell further right. */
  hex: {
    color: '#14162B',
    ground: () => hexagon('#2C3160'),
    piece: oneOf({ x: hexagon('#F2495C'), o: hexagon('#3D8BFF') }),
    inkOn: { x: '#fff', o: '#fff' },
    round: true,
    shift: HALF,
    rowHeight: 34.6,
  },
  /** Tic-tac-toe: `x` and `o`. */
  marks: {
    color: '#14162B',
    ground: () => square('#262A4F'),
    piece: oneOf({
      x: cross(8, '#5C9BFF', 4.5),
      o: html`<circle r="9" fill="none" stroke="#FF6FB5" stroke-width="4.5"/>`,
    }),
  },
  /** `PNBRQK` white and `pnbrqk` black. The upper left square is light. */
  chess: { color: '#4A3322', ground: chequered('#EED9B4', '#B38659'), piece: oneOf(CHESS_PIECES) },
  /** `x` red and `o` white; capitals are kings. The upper left square is light. */
  checkers: {
    color: '#33241A',
    ground: chequered('#E6CFA6', '#6B4630'),
    piece: oneOf({ x: RED_MAN, o: WHITE_MAN, X: html`${RED_MAN}${CROWN}`, O: html`${WHITE_MAN}${CROWN}` }),
    inkOn: INK_ON_STONES,
  },
  /** Minesweeper: digits, `#` covered, `F` flag and `*` mine; `.` is open and blank. */
  mines: { color: '#232848', ground: () => square('#E4E8F6'), piece: oneOf(MINE_PIECES) },
  /** Digits in boxes of three by three. Several digits in one cell are pencil marks. */
  sudoku: {
    color: '#C5CBE3',
    ground: () => square('#FBFCFF', 0.5, 0),
    lines: (rows, cols) => stroke(ruled(rows, cols, 0, 3), '#3A4070', 2),
    piece: (value) => (value.length > 1 ? text(value, 0, 0, 12, '#3D5BD9') : digit(value, INK)),
  },
  /** 2048: powers of two. */
  tiles: {
    color: '#8F8274',
    ground: () => square('#ADA092', 2),
    piece: (value) => html`${square(tileColor(value), 2)}${digit(value, '#3B2F22')}`,
  },
  /** Any other grid: `#` is a filled cell, `@` a red one, `_` no cell at all, and anything else is written in its cell. */
  cells: {
    color: '#14162B',
    ground: () => square('#2C3160'),
    piece: (value) =>
      ({ '#': square('#7C93FF'), '@': square(RED), _: square('#14162B', 0, 0) })[value] ?? digit(value, '#F4F5FC'),
  },
} satisfies Record<string, Board>;
