// The rules of hex. The board is a rhombus of n × n cells, stored row by row. Red joins the first and the last row, blue
// the first and the last column. Blue may answer red's first stone by taking it over: the swap.

export const EMPTY = 0;
export const RED = 1;
export const BLUE = 2;
export type Color = typeof RED | typeof BLUE;
export type HexMove = number | 'swap';

export interface HexState {
  readonly n: number;
  readonly b: number[];
  /** After the winning stone it stays the winner's colour. */
  turn: Color;
  /** A swap counts as one. */
  moves: number;
  swapped: boolean;
  /** The cell of the last stone, or -1. */
  last: number;
  /** `path` is a shortest winning chain, from the winner's far edge back to its first. */
  win: { readonly p: Color; readonly path: readonly number[] } | null;
}

/** Row and column offsets of a cell's neighbours. */
const AROUND = [
  [-1, 0],
  [-1, 1],
  [0, -1],
  [0, 1],
  [1, -1],
  [1, 0],
];

export const otherColor = (color: Color): Color => (color === RED ? BLUE : RED);
export const rowAndColumn = (n: number, cell: number): [row: number, column: number] => [
  Math.floor(cell / n),
  cell % n,
];
/** How far a cell is from the colour's first edge: 0 to n - 1. */
export const progressOf = (n: number, cell: number, color: Color): number =>
  color === RED ? Math.floor(cell / n) : cell % n;

export function create(n: number): HexState {
  return { n, b: Array(n * n).fill(EMPTY), turn: RED, moves: 0, swapped: false, last: -1, win: null };
}

const neighborsBySide: (readonly number[])[][] = [];

export function neighbors(n: number, cell: number): readonly number[] {
  neighborsBySide[n] ??= Array.from({ length: n * n }, (_, each) => {
    const [row, column] = rowAndColumn(n, each);
    return AROUND.map(([down, right]) => [row + down, column + right])
      .filter((place) => place.every((at) => at >= 0 && at < n))
      .map(([r, c]) => r * n + c);
  });
  return neighborsBySide[n][cell];
}

/** Returns a shortest chain that joins the colour's edges, or null. A breadth-first search from the first edge. */
export function connected(b: readonly number[], n: number, color: Color): number[] | null {
  const [START, UNSEEN] = [-1, -2];
  const cameFrom: number[] = Array(b.length).fill(UNSEEN);
  const queue: number[] = [];
  const visit = (cell: number, from: number) => {
    if (b[cell] !== color || cameFrom[cell] !== UNSEEN) return;
    cameFrom[cell] = from;
    queue.push(cell);
  };
  for (let i = 0; i < n; i++) visit(color === RED ? i : i * n, START);
  for (const cell of queue) {
    if (progressOf(n, cell, color) === n - 1) {
      const path: number[] = [];
      for (let at = cell; at !== START; at = cameFrom[at]) path.push(at);
      return path;
    }
    for (const next of neighbors(n, cell)) visit(next, cell);
  }
  return null;
}

export const canSwap = ({ moves, turn, swapped, win }: HexState): boolean =>
  moves === 1 && turn === BLUE && !swapped && !win;

/** Plays for the colour to move. Returns false and changes nothing if the move is illegal. */
export function play(st: HexState, move: HexMove): boolean {
  const { b, n, turn } = st;
  if (move === 'swap' ? !canSwap(st) : st.win || b[move] !== EMPTY) return false;
  st.last = move === 'swap' ? liftFirstStone(st) : move;
  b[st.last] = turn;
  st.moves++;
  const path = connected(b, n, turn);
  if (path) st.win = { p: turn, path };
  else st.turn = otherColor(turn);
  return true;
}

/** Takes red's stone off, and returns the cell that is worth the same to blue: its mirror image. */
function liftFirstStone(st: HexState): number {
  const cell = st.b.indexOf(RED);
  const [row, column] = rowAndColumn(st.n, cell);
  st.b[cell] = EMPTY;
  st.swapped = true;
  return column * st.n + row;
}
