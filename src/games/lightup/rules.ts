// The rules of light-up: a bulb lights its row and column up to the next wall. Every white cell must be lit, no bulb may
// light another, and a numbered wall has exactly that many bulbs beside it.

import { DIRS, type Direction } from '../../base/geometry.ts';

/** Cell values; 0 to 4 is a wall with that number. */
export const WHITE = -2;
export const WALL = -1;

/** The marks on a cell, of the player and of the solver alike. A dot says that no bulb goes there. */
export const BLANK = 0;
export const BULB = 1;
export const DOT = 2;
/** One mark per cell. */
export type Marks = readonly number[];

export interface Board {
  readonly w: number;
  readonly h: number;
  readonly cells: readonly number[];
}

interface Geometry {
  readonly whites: readonly number[];
  readonly walls: readonly number[];
  /** Per white cell, the cells that it lights: right, left, down, up, nearest first. */
  readonly sees: readonly (readonly number[])[];
  /** Per wall, its white neighbours in the same order. */
  readonly adj: readonly (readonly number[])[];
}

const DIRECTIONS = [DIRS.right, DIRS.left, DIRS.down, DIRS.up];
const geometries = new WeakMap<Board, Geometry>();

/** Cached per board object. The maker changes a board's numbers, but never which of its cells are white. */
export function geometryOf(board: Board): Geometry {
  const known = geometries.get(board);
  if (known) return known;
  const all = [...board.cells.keys()];
  const rays = all.map((i) => DIRECTIONS.map((direction) => ray(board, i, direction)));
  const made = {
    whites: all.filter((i) => board.cells[i] === WHITE),
    walls: all.filter((i) => board.cells[i] !== WHITE),
    sees: rays.map((four) => four.flat()),
    adj: rays.map((four) => four.flatMap((cells) => cells.slice(0, 1))),
  };
  geometries.set(board, made);
  return made;
}

function ray({ w, h, cells }: Board, from: number, [dx, dy]: Direction): number[] {
  const isWhite = (x: number, y: number) => x >= 0 && x < w && y >= 0 && y < h && cells[y * w + x] === WHITE;
  const seen: number[] = [];
  for (let x = (from % w) + dx, y = Math.floor(from / w) + dy; isWhite(x, y); x += dx, y += dy) seen.push(y * w + x);
  return seen;
}

export const numberedWalls = (board: Board): number[] => geometryOf(board).walls.filter((i) => board.cells[i] >= 0);

export const bulbsBeside = (board: Board, wall: number, marks: Marks): number =>
  geometryOf(board).adj[wall].reduce((count, i) => count + Number(marks[i] === BULB), 0);

/** 1 for every cell with a bulb, otherwise 0: the form of a solution. */
export const bulbsOf = (marks: Marks): number[] => marks.map((mark) => Number(mark === BULB));

/** Returns 1 for every lit cell. A bulb on a wall is ignored. */
export function litOf(board: Board, bulbs: Marks): number[] {
  const { whites, sees } = geometryOf(board);
  const lit = board.cells.map(() => 0);
  for (const bulb of whites) {
    if (bulbs[bulb] !== BULB) continue;
    lit[bulb] = 1;
    for (const i of sees[bulb]) lit[i] = 1;
  }
  return lit;
}

/** The bulbs that light another bulb. */
export function clashing(board: Board, bulbs: Marks): number[] {
  const { whites, sees } = geometryOf(board);
  return whites.filter((i) => bulbs[i] === BULB && sees[i].some((other) => bulbs[other] === BULB));
}

export interface LightupStatus {
  readonly lit: readonly number[];
  readonly clash: ReadonlySet<number>;
  /** The walls with more bulbs than their number, and those with fewer. */
  readonly over: ReadonlySet<number>;
  readonly short: ReadonlySet<number>;
  /** The number of unlit white cells. */
  readonly dark: number;
  readonly done: boolean;
}

export function check(board: Board, bulbs: Marks): LightupStatus {
  const lit = litOf(board, bulbs);
  const clash = new Set(clashing(board, bulbs));
  const surplus = (wall: number) => bulbsBeside(board, wall, bulbs) - board.cells[wall];
  const over = new Set(numberedWalls(board).filter((wall) => surplus(wall) > 0));
  const short = new Set(numberedWalls(board).filter((wall) => surplus(wall) < 0));
  const dark = geometryOf(board).whites.filter((i) => !lit[i]).length;
  return { lit, clash, over, short, dark, done: !dark && !clash.size && !over.size && !short.size };
}
