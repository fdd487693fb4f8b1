import { pick } from '../../base/util.ts';
import type { PerLevel } from '../../engine/levels.ts';

export const BP = {
  /** Squares per side. */
  n: 8,
  /** Pieces per deal. */
  tray: 3,
  /** Points per cell placed. */
  cell: 1,
  /** Points by the number of lines that one piece clears. More lines earn the last entry. */
  line: [0, 10, 30, 60, 100, 150, 210],
  /** Points per earlier placement of a clearing streak. */
  streak: 10,
} as const;

/** Rows from the top, separated by "|". Rows may differ in length. Pieces never rotate, so each turn is listed. */
// biome-ignore format: one family of shapes a line
const SHAPES = {
  small: [
    '#', '##', '#|#', '###', '#|#|#',
    '##|#.', '##|.#', '#.|##', '.#|##',
  ],
  mid: [
    '####', '#|#|#|#', '##|##',
    '###|#..', '###|..#', '#..|###', '..#|###', '##|#|#', '##|.#|.#', '#.|#.|##', '.#|.#|##',
    '###|.#.', '.#.|###', '#.|##|#.', '.#|##|.#',
    '##.|.##', '.##|##.', '#.|##|.#', '.#|##|#.',
  ],
  big: [
    '#####', '#|#|#|#|#', '###|###|###', '###|###', '##|##|##',
    '###|#..|#..', '###|..#|..#', '#..|#..|###', '..#|..#|###',
  ],
};

/** The chances of a small and of a middle piece; the rest are big. */
interface Mix {
  readonly small: number;
  readonly mid: number;
}
export const MIX: PerLevel<Mix> = {
  easy: { small: 0.5, mid: 0.42 },
  normal: { small: 0.3, mid: 0.47 },
  hard: { small: 0.16, mid: 0.46 },
};

const COLORS = ['#4FB3FF', '#7D6BFF', '#FF6FB5', '#FF5F5F', '#FF9F43', '#5FD96B', '#2AD4C4'];
export const GOLD = '#FFD34D';

export type Cell = readonly [row: number, column: number];
export interface Piece {
  /** Offsets from the top left of the bounding box. */
  readonly cells: readonly Cell[];
  readonly width: number;
  readonly height: number;
  readonly color: string;
}
/** Row by row from the top left: the colour of each filled square. */
export type Board = readonly (string | null)[];
/** The squares of one row or column. */
export type Line = readonly number[];

export function pieceOf(shape: string, color: string): Piece {
  const rows = shape.split('|');
  const cells = rows.flatMap((row, r) => [...row].flatMap((mark, c): Cell[] => (mark === '#' ? [[r, c]] : [])));
  return { cells, width: Math.max(...rows.map((row) => row.length)), height: rows.length, color };
}

export function randomPiece({ small, mid }: Mix): Piece {
  const roll = Math.random();
  const group = roll < small ? 'small' : roll < small + mid ? 'mid' : 'big';
  return pieceOf(pick(SHAPES[group]), pick(COLORS));
}

export const emptyBoard = (): Board => Array(BP.n * BP.n).fill(null);

/** The squares that a piece covers with its top left on a cell. The piece must lie within the board. */
export const covered = ({ cells }: Piece, [row, column]: Cell): number[] =>
  cells.map(([r, c]) => (row + r) * BP.n + column + c);

export function fits(board: Board, piece: Piece, at: Cell): boolean {
  const [row, column] = at;
  const inside = row >= 0 && column >= 0 && row + piece.height <= BP.n && column + piece.width <= BP.n;
  return inside && covered(piece, at).every((square) => !board[square]);
}

export const canPlaceAny = (board: Board, piece: Piece): boolean =>
  board.some((_, square) => fits(board, piece, [Math.floor(square / BP.n), square % BP.n]));

export function withPiece(board: Board, piece: Piece, at: Cell): Board {
  const squares = covered(piece, at);
  return board.map((color, square) => (squares.includes(square) ? piece.color : color));
}

const SIDE = Array.from({ length: BP.n }, (_, i) => i);
const LINES: readonly Line[] = [
  ...SIDE.map((row) => SIDE.map((column) => row * BP.n + column)),
  ...SIDE.map((column) => SIDE.map((row) => row * BP.n + column)),
];

export const fullLines = (board: Board): Line[] => LINES.filter((line) => line.every((square) => board[square]));

/** The points of one placement. `streak` counts the clearing placements in a row, this one included. */
export function gainOf({ cells }: Piece, lines: number, streak: number): number {
  const bonus = lines ? BP.line[Math.min(lines, BP.line.length - 1)] + BP.streak * (streak - 1) : 0;
  return BP.cell * cells.length + bonus;
}
