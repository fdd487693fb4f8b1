import { int } from '../../kits/turn/rules.ts';

// Dots and boxes. Whoever draws the fourth side of a box wins it for their side, and draws again.
//
// Boxes are numbered row by row. Lines are numbered row by row too: first all horizontal ones, then all vertical ones.

/** Sent as JSON. A side is a seat, or a team in team play. */
export interface DotsState {
  /** Boxes along one edge of the board. */
  readonly B: number;
  /** The number of seats. */
  readonly n: number;
  /** In team play, the side of every seat. */
  readonly tm: readonly number[] | null;
  /** By line, the seat that drew it, or -1. */
  readonly ln: number[];
  /** By box, the side that closed it, or -1. */
  readonly box: number[];
  /** By side, its number of boxes. */
  readonly sc: number[];
  turn: number;
  moves: number;
  /** The last line drawn, or -1. */
  last: number;
  /** `sides`: those with the most boxes. `winner`: the first seat of that side, or -1 for a tie. */
  over: { readonly winner: number; readonly tie: boolean; readonly sides: readonly number[] } | null;
}

const DOTS_B = 5;

/** The number of horizontal lines, which is also the number of the first vertical one. */
export const horizontals = (B: number): number => B * (B + 1);

export const dotsNew = (n: number, team = false, B = DOTS_B): DotsState => ({
  B,
  n: team ? 4 : n,
  tm: team ? [0, 1, 0, 1] : null,
  ln: Array(2 * horizontals(B)).fill(-1),
  box: Array(B * B).fill(-1),
  sc: Array(team ? 2 : n).fill(0),
  turn: 0,
  moves: 0,
  last: -1,
  over: null,
});

export const dotsSide = ({ tm }: DotsState, seat: number): number => tm?.[seat] ?? seat;

/** The one or two boxes that a line borders: the upper or left one first. */
export function dotsBoxesOf(B: number, line: number): number[] {
  const vertical = line - horizontals(B);
  if (vertical < 0) return [line - B, line].filter((box) => box >= 0 && box < B * B);
  const [row, column] = [Math.floor(vertical / (B + 1)), vertical % (B + 1)];
  return [column - 1, column].filter((at) => at >= 0 && at < B).map((at) => row * B + at);
}

/** A box's lines: top, bottom, left, right. */
export function dotsSidesOf(B: number, box: number): number[] {
  const left = horizontals(B) + box + Math.floor(box / B);
  return [box, box + B, left, left + 1];
}

/** The number of a box's lines that are drawn. */
export const dotsCount = ({ B, ln }: DotsState, box: number): number =>
  dotsSidesOf(B, box).filter((line) => ln[line] >= 0).length;

/** Draws a line for the seat to move, and returns the boxes that it closed. Returns null and changes nothing if illegal. */
export function dotsLine(state: DotsState, l: unknown): { got: number[] } | null {
  const { B, n, ln, box, sc, turn } = state;
  const line = int(l);
  if (state.over || ln[line] !== -1) return null;
  ln[line] = turn;
  state.moves++;
  state.last = line;

  const side = dotsSide(state, turn);
  const got = dotsBoxesOf(B, line).filter((each) => dotsCount(state, each) === 4);
  for (const each of got) box[each] = side;
  sc[side] += got.length;
  if (!got.length) state.turn = (turn + 1) % n;

  if (!ln.includes(-1)) {
    const sides = [...sc.keys()].filter((each) => sc[each] === Math.max(...sc));
    const tie = sides.length > 1;
    state.over = { winner: tie ? -1 : sides[0], tie, sides };
  }
  return { got };
}
