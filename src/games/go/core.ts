// The rules of go with Korean counting. A point is row × n + column from the top left, and holds 0 or a colour.

export const EMPTY = 0;
export const BLACK = 1;
export const WHITE = 2;
export type Color = typeof BLACK | typeof WHITE;

/** The move that places no stone. */
export const PASS = -1;
/** What `play` returns for a move that it refuses. */
export const ILLEGAL = -1;
/** Added to white's count. The half point rules out a draw. */
export const KOMI = 6.5;

export type Board = ArrayLike<number>;
/** Travels as JSON, so the boards are plain arrays. */
export interface GoState {
  /** Lines each way: 9, 13 or 19. */
  readonly n: number;
  b: number[];
  turn: Color;
  /** The board before the last move or pass, which the ko rule forbids to recreate. */
  prev: number[] | null;
  /** Stones captured, by the capturing colour. */
  caps: Record<Color, number>;
  /** Consecutive passes. Two end the game; the callers see to that. */
  passes: number;
  /** Passes included. */
  moves: number;
  last: number;
}

export const other = (color: Color): Color => (color === BLACK ? WHITE : BLACK);

export const create = (n: number): GoState => ({
  n,
  b: Array(n * n).fill(EMPTY),
  turn: BLACK,
  prev: null,
  caps: { [BLACK]: 0, [WHITE]: 0 },
  passes: 0,
  moves: 0,
  last: PASS,
});

/** The point so many rows and columns away, or null beyond the edge. */
export function offset(n: number, point: number, rows: number, columns: number): number | null {
  const [row, column] = [Math.floor(point / n) + rows, (point % n) + columns];
  return row >= 0 && row < n && column >= 0 && column < n ? row * n + column : null;
}

// biome-ignore format: above, below, left, right
export const SIDES = [[-1, 0], [1, 0], [0, -1], [0, 1]] as const;
const neighborsBySize: number[][][] = [];

export function neighbors(n: number, point: number): readonly number[] {
  neighborsBySize[n] ??= Array.from({ length: n * n }, (_, from) =>
    SIDES.flatMap(([rows, columns]) => offset(n, from, rows, columns) ?? []),
  );
  return neighborsBySize[n][point];
}

/** The stones connected to the one on the point, breadth first, and their liberties. */
export function group(b: Board, n: number, point: number): { stones: number[]; libs: Set<number> } {
  const stones = new Set([point]);
  const libs = new Set<number>();
  for (const stone of stones) {
    for (const next of neighbors(n, stone)) {
      if (b[next] === EMPTY) libs.add(next);
      else if (b[next] === b[point]) stones.add(next);
    }
  }
  return { stones: [...stones], libs };
}

/** The board after the side to move has played on the point. Null when it is occupied, a suicide or a ko recapture. */
function tryStone({ n, b, turn, prev }: GoState, point: number): { board: number[]; captured: number } | null {
  if (b[point] !== EMPTY) return null;
  const board = b.with(point, turn);
  let captured = 0;
  for (const next of neighbors(n, point)) {
    if (board[next] !== other(turn)) continue;
    const { stones, libs } = group(board, n, next);
    if (libs.size) continue;
    for (const stone of stones) board[stone] = EMPTY;
    captured += stones.length;
  }
  if (!captured && !group(board, n, point).libs.size) return null;
  return prev?.every((value, i) => value === board[i]) ? null : { board, captured };
}

export const legal = (g: GoState, move: number): boolean => move === PASS || tryStone(g, move) !== null;

/** Plays a point or `PASS`. Returns the number of stones captured, or `ILLEGAL` with the state left as it was. */
export function play(g: GoState, move: number): number {
  const after = move === PASS ? { board: [...g.b], captured: 0 } : tryStone(g, move);
  if (!after) return ILLEGAL;
  g.prev = g.b;
  g.b = after.board;
  g.caps[g.turn] += after.captured;
  g.turn = other(g.turn);
  g.passes = move === PASS ? g.passes + 1 : 0;
  g.moves++;
  g.last = move;
  return after.captured;
}

// ── counting ─────────────────────────────────────────────────────────────────────────────────────────────────────────

/** The owner of each point: a stone's colour, or the only colour that an empty region touches; else 0. */
export function areaOf(b: Board, n: number): Uint8Array {
  const owners = new Uint8Array(n * n);
  const seen = new Uint8Array(n * n);
  for (let start = 0; start < n * n; start++) {
    if (b[start] !== EMPTY) owners[start] = b[start];
    if (b[start] !== EMPTY || seen[start]) continue;
    const region = [start];
    seen[start] = 1;
    let touched = 0; // the colours double as bits
    for (const point of region) {
      for (const next of neighbors(n, point)) {
        touched |= b[next];
        if (b[next] !== EMPTY || seen[next]) continue;
        seen[next] = 1;
        region.push(next);
      }
    }
    if (touched !== (BLACK | WHITE)) for (const point of region) owners[point] = touched;
  }
  return owners;
}

/** Per point, the colour whose territory it is once the dead stones are lifted; 0 for living stones and neutral points. */
export function territory({ b, n }: GoState, dead: ReadonlySet<number>): Uint8Array {
  const living = b.map((stone, point) => (dead.has(point) ? EMPTY : stone));
  return areaOf(living, n).map((owner, point) => (living[point] === EMPTY ? owner : 0));
}

export interface Score {
  readonly black: number;
  /** Komi included. */
  readonly white: number;
  readonly terr: Readonly<Record<Color, number>>;
  /** Dead stones included. */
  readonly caps: Readonly<Record<Color, number>>;
  readonly winner: Color;
  readonly diff: number;
}

/** Territory plus captures; a dead stone counts as captured. */
export function score(g: GoState, dead: ReadonlySet<number>): Score {
  const owners = territory(g, dead);
  const byColor = (count: (color: Color) => number) => ({ [BLACK]: count(BLACK), [WHITE]: count(WHITE) });
  const terr = byColor((color) => owners.filter((owner) => owner === color).length);
  const caps = byColor((color) => g.caps[color] + [...dead].filter((point) => g.b[point] === other(color)).length);
  const black = terr[BLACK] + caps[BLACK];
  const white = terr[WHITE] + caps[WHITE] + KOMI;
  return { black, white, terr, caps, winner: black > white ? BLACK : WHITE, diff: Math.abs(black - white) };
}
