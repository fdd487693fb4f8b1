import type { Point } from '../../base/geometry.ts';
import { shuffle } from '../../base/util.ts';
import type { PerLevel } from '../../engine/levels.ts';

export const COLS = 10;
export const ROWS = 20;
/** The level at which a round starts. */
export const START: PerLevel<number> = { easy: 1, normal: 5, hard: 10 };
const LINES_PER_LEVEL = 10;
/** Points by the number of rows cleared at once, before they are multiplied by the level. */
const ROW_POINTS = [0, 100, 300, 500, 800];

/** Each kind in the square box in which it rotates, rows from the top. */
const SHAPES = {
  I: ['....', '####', '....', '....'],
  O: ['##', '##'],
  T: ['.#.', '###', '...'],
  S: ['.##', '##.', '...'],
  Z: ['##.', '.##', '...'],
  J: ['#..', '###', '...'],
  L: ['..#', '###', '...'],
};
export type Kind = keyof typeof SHAPES;

/** The offsets that a rotation tries, in this order. */
const KICKS: readonly Point[] = [
  [0, 0],
  [-1, 0],
  [1, 0],
  [-2, 0],
  [2, 0],
  [0, -1],
];

export interface Piece {
  readonly kind: Kind;
  /** The cells within the box. */
  readonly shape: readonly Point[];
  /** The column and the row of the box's top left. Rows above the well are negative. */
  readonly x: number;
  readonly y: number;
}

/** A cell of a piece that has landed. `id` numbers the piece, so that it stays one creature in the picture. */
interface Block {
  readonly kind: Kind;
  readonly id: number;
  readonly eye: boolean;
}
/** Rows from the top. */
export type Well = readonly (readonly (Block | null)[])[];

const emptyRows = (count: number): Well => Array.from({ length: count }, () => Array(COLS).fill(null));
export const emptyWell = (): Well => emptyRows(ROWS);

/** Takes the next kind out of the bag. An empty bag is refilled with all seven, so that none stays away for long. */
export function draw7(bag: Kind[]): Kind {
  if (!bag.length) bag.push(...shuffle(Object.keys(SHAPES) as Kind[]));
  return bag.splice(-1)[0];
}

/** A piece as it enters the well: centred, with its top cells in row 0. */
export function newPiece(kind: Kind): Piece {
  const rows = SHAPES[kind];
  const shape = rows.flatMap((row, y) => [...row].flatMap((mark, x): Point[] => (mark === '#' ? [[x, y]] : [])));
  return { kind, shape, x: Math.floor((COLS - rows.length) / 2), y: kind === 'I' ? -1 : 0 };
}

export const cellsOf = ({ shape, x, y }: Piece): Point[] => shape.map(([dx, dy]) => [x + dx, y + dy]);
export const moved = (piece: Piece, dx: number, dy: number): Piece => ({ ...piece, x: piece.x + dx, y: piece.y + dy });

/** True when a piece overlaps a wall, the floor or a block. The well is open at the top. */
export const hit = (well: Well, piece: Piece): boolean =>
  cellsOf(piece).some(([x, y]) => x < 0 || x >= COLS || y >= ROWS || (y >= 0 && well[y][x]));

export const grounded = (well: Well, piece: Piece): boolean => hit(well, moved(piece, 0, 1));

/** The piece where it would land. */
export const dropped = (well: Well, piece: Piece): Piece =>
  grounded(well, piece) ? piece : dropped(well, moved(piece, 0, 1));

/** The piece after a clockwise quarter turn; undefined when there is no room, or when a turn changes nothing. */
export function rotated(well: Well, piece: Piece): Piece | undefined {
  if (piece.kind === 'O') return undefined;
  const last = SHAPES[piece.kind].length - 1;
  const turned = { ...piece, shape: piece.shape.map(([x, y]): Point => [last - y, x]) };
  return KICKS.map((kick) => moved(turned, ...kick)).find((tried) => !hit(well, tried));
}

/** The cell that carries the eyes: the one nearest to the centre, and of several the first in reading order. */
export function eyeCell(cells: readonly Point[]): Point {
  const mean = (axis: 0 | 1) => cells.reduce((sum, cell) => sum + cell[axis], 0) / cells.length;
  const offCenter = ([x, y]: Point) => (x - mean(0)) ** 2 + (y - mean(1)) ** 2;
  return [...cells].sort((a, b) => offCenter(a) - offCenter(b) || a[1] - b[1] || a[0] - b[0])[0];
}

/** The well with a piece written into it. The piece must lie wholly inside. */
export function withPiece(well: Well, piece: Piece, id: number): Well {
  const rows = well.map((row) => [...row]);
  const cells = cellsOf(piece);
  const eye = eyeCell(cells);
  for (const cell of cells) rows[cell[1]][cell[0]] = { kind: piece.kind, id, eye: cell === eye };
  return rows;
}

export const fullRows = (well: Well): number[] => well.flatMap((row, y) => (row.every(Boolean) ? [y] : []));

/** Removes rows; those above them move down. */
export const withoutRows = (well: Well, rows: readonly number[]): Well => [
  ...emptyRows(rows.length),
  ...well.filter((_, y) => !rows.includes(y)),
];

export const withoutUpperHalf = (well: Well): Well => [...emptyRows(ROWS / 2), ...well.slice(ROWS / 2)];

export const levelAfter = (start: number, lines: number): number => start + Math.floor(lines / LINES_PER_LEVEL);
export const pointsFor = (rows: number, level: number): number => ROW_POINTS[rows] * level;
/** Seconds in which a piece falls one row. */
export const fallInterval = (level: number): number => Math.max(0.06, 0.8 * 0.84 ** (level - 1));
