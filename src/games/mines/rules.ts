import { shuffle } from '../../base/util.ts';
import type { PerLevel } from '../../engine/levels.ts';

interface Size {
  readonly cols: number;
  readonly rows: number;
  readonly mines: number;
}
export const LV: PerLevel<Size> = {
  easy: { cols: 9, rows: 9, mines: 10 },
  normal: { cols: 16, rows: 16, mines: 40 },
  hard: { cols: 16, rows: 30, mines: 99 },
};

/** Cells are numbered row by row from the top left. */
export interface Field extends Size {
  /** Empty until the first cell is opened. */
  readonly mine: Set<number>;
  /** Safe cells only. */
  readonly open: Set<number>;
  readonly flag: Set<number>;
}

export const newField = (size: Size): Field => ({ ...size, mine: new Set(), open: new Set(), flag: new Set() });

export const isPlanted = ({ mine }: Field): boolean => mine.size > 0;
export const safeCellsLeft = ({ cols, rows, mines, open }: Field): number => cols * rows - mines - open.size;

/** The up to eight cells around one, in reading order. */
export function neighbours({ cols, rows }: Size, cell: number): number[] {
  const [column, row] = [cell % cols, Math.floor(cell / cols)];
  const around: number[] = [];
  for (let y = Math.max(0, row - 1); y <= Math.min(rows - 1, row + 1); y++) {
    for (let x = Math.max(0, column - 1); x <= Math.min(cols - 1, column + 1); x++) around.push(y * cols + x);
  }
  return around.filter((other) => other !== cell);
}

const countAround = (field: Field, cell: number, marked: ReadonlySet<number>): number =>
  neighbours(field, cell).filter((other) => marked.has(other)).length;

/** The number that a cell shows when it is open. */
export const numberOf = (field: Field, cell: number): number => countAround(field, cell, field.mine);

/** Lays the mines anywhere but on and around a cell, so that opening this cell opens an area. */
export function plant(field: Field, safe: number): void {
  const barred = [safe, ...neighbours(field, safe)];
  const cells = Array.from({ length: field.cols * field.rows }, (_, cell) => cell);
  const allowed = cells.filter((cell) => !barred.includes(cell));
  for (const cell of shuffle(allowed).slice(0, field.mines)) field.mine.add(cell);
}

const isCovered = ({ open, flag }: Field, cell: number): boolean => !open.has(cell) && !flag.has(cell);
export const coveredAround = (field: Field, cell: number): number[] =>
  neighbours(field, cell).filter((other) => isCovered(field, other));

/** A chord opens the rest around an open number that has as many flags as mines around it. */
export function canChord(field: Field, cell: number): boolean {
  const number = numberOf(field, cell);
  return number > 0 && number === countAround(field, cell, field.flag);
}

/** Opens a safe cell and floods on from every 0. A flag, right or wrong, stops the flood. Returns the cells opened. */
function reveal(field: Field, start: number): number[] {
  const opened: number[] = [];
  const stack = [start];
  for (let cell = stack.pop(); cell !== undefined; cell = stack.pop()) {
    if (!isCovered(field, cell)) continue;
    field.open.add(cell);
    opened.push(cell);
    if (numberOf(field, cell) === 0) stack.push(...neighbours(field, cell));
  }
  return opened;
}

/** Opens cells in order, up to the first that holds a mine: that one is `boom`. */
export function dig(field: Field, cells: readonly number[]): { opened: number[]; boom?: number } {
  const opened: number[] = [];
  for (const cell of cells) {
    if (field.mine.has(cell)) return { opened, boom: cell };
    opened.push(...reveal(field, cell));
  }
  return { opened };
}
