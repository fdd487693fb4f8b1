import { E } from '../engine/e.ts';

/** A board of squares on the canvas, numbered row by row. */
export interface Grid {
  readonly x: number;
  readonly y: number;
  readonly cell: number;
  readonly columns: number;
  readonly rows: number;
  /** Turned by half a turn, for the player of the far side. */
  readonly flip?: boolean;
}
const turned = ({ columns, rows, flip }: Grid, square: number): number => (flip ? columns * rows - 1 - square : square);

/** The middle of a square. */
export function middle(grid: Grid, square: number): readonly [x: number, y: number] {
  const { x, y, cell, columns } = grid;
  const at = turned(grid, square);
  return [x + ((at % columns) + 0.5) * cell, y + (Math.floor(at / columns) + 0.5) * cell];
}

/** The square under a press, -1 outside the board. */
export function squareAt(grid: Grid, x: number, y: number): number {
  const column = Math.floor((x - grid.x) / grid.cell);
  const row = Math.floor((y - grid.y) / grid.cell);
  const inside = column >= 0 && column < grid.columns && row >= 0 && row < grid.rows;
  return inside ? turned(grid, row * grid.columns + column) : -1;
}

const ARROWS: Readonly<Partial<Record<string, readonly [x: number, y: number]>>> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};
/** The square that an arrow key leads to. At the edge, and for any other key, it stays the same. */
export function squareBeside(grid: Grid, square: number, key: string): number {
  const [dx, dy] = ARROWS[key] ?? [0, 0];
  const [x, y] = middle(grid, square);
  const next = squareAt(grid, x + dx * grid.cell, y + dy * grid.cell);
  return next < 0 ? square : next;
}

/** How far aside something is drawn that has just refused a press: it shakes its head. */
export function headshake(since: number): number {
  const way = E.progress(since, 0.3);
  return 5 * (1 - way) * Math.sin(way * 5 * Math.PI);
}
