import type { LevelId } from '../../base/terms.ts';
import { pick } from '../../base/util.ts';
import { lvPick, type PerLevel } from '../../engine/levels.ts';
import { anyBestMove, MATE } from '../../kits/turn/search.ts';
import { searchClock } from '../../kits/turn/search-clock.ts';
import { C4_C, C4_LINES, C4_R, type C4Board, c4Drop, c4WinsAt } from './rules.ts';

// Alpha-beta search with a position table. It is written for an AI of colour 2, as the evaluation fears the opponent's
// threes more than it values its own.

interface Strength {
  /** Plies searched after the AI's own move. */
  readonly deep: number;
  readonly ms: number;
  /** The chance of searching only `SHALLOW_PLIES`. */
  readonly shallowP: number;
  /** The chance of a random column. */
  readonly rand: number;
}
const C4_LV: PerLevel<Strength> = {
  easy: { deep: 2, ms: 60, shallowP: 0, rand: 0.3 },
  normal: { deep: 6, ms: 160, shallowP: 0.18, rand: 0 },
  hard: { deep: 42, ms: 600, shallowP: 0, rand: 0 },
};
const SHALLOW_PLIES = 2;

const AI = 2;
const CELLS = C4_C * C4_R;
const CENTRE = 3;
const C4_ORDER = [3, 2, 4, 1, 5, 0, 6];
/** `C4_ORDER` with one column moved to the front, by that column. */
const ORDER_FROM = C4_ORDER.map((_, first) => [first, ...C4_ORDER.filter((column) => column !== first)]);
const IMMEDIATE_WIN = 10 * MATE;

/** The column for the AI's colour, 1 or 2. */
export const connect4AiAs = (b: C4Board, lv: LevelId, ai = AI): number =>
  connect4Ai(ai === AI ? b : b.map((color) => color && 3 - color), lv);

function connect4Ai(board: C4Board, lv: LevelId): number {
  const { deep, ms, shallowP, rand } = lvPick(C4_LV, lv);
  const moves = C4_ORDER.filter((column) => c4Drop(board, column) >= 0);
  if (Math.random() < rand) return pick(moves);

  // An aborted search leaves discs on this copy, but nothing reads it afterwards.
  const search: Search = { b: [...board], table: new Map(), discs: board.filter(Boolean).length, hash: 0 };
  for (const [cell, color] of board.entries()) if (color) search.hash ^= hashOf(cell, color);
  const maxDepth = Math.min(Math.random() < shallowP ? SHALLOW_PLIES : deep, CELLS - search.discs);
  const score = (column: number, depth: number, floor: number): number => {
    const row = c4Drop(board, column);
    if (c4WinsAt(board, row, column, AI)) return IMMEDIATE_WIN;
    return scoreAfter(search, row * C4_C + column, AI, depth, floor, Number.POSITIVE_INFINITY);
  };
  return anyBestMove({ clock, moves, score }, { maxDepth, ms }) ?? -1;
}

// ── the search ───────────────────────────────────────────────────────────────────────────────────────────────────────

interface Search {
  readonly b: number[];
  /** What is known of positions, by their hash. */
  readonly table: Map<number, Entry>;
  discs: number;
  hash: number;
}
interface Entry {
  readonly depth: number;
  readonly value: number;
  readonly kind: 'exact' | 'lower' | 'upper';
  readonly column: number;
}

const MAX_ENTRIES = 200_000;
const clock = searchClock(1024);

/** A random 32-bit number for each cell and colour, from the xorshift generator. */
const C4_Z = new Int32Array(2 * CELLS);
for (let i = 0, x = 0x2545f491; i < C4_Z.length; i++) {
  x ^= x << 13;
  x ^= x >>> 17;
  x ^= x << 5;
  C4_Z[i] = x;
}
const hashOf = (cell: number, color: number): number => C4_Z[2 * cell + color - 1];

/** The score for `color` of a disc on `cell` that does not win, with `depth` plies searched after it. */
function scoreAfter(search: Search, cell: number, color: number, depth: number, alpha: number, beta: number): number {
  search.b[cell] = color;
  search.discs++;
  search.hash ^= hashOf(cell, color);
  const score = -c4Nega(search, 3 - color, depth, -beta, -alpha);
  search.b[cell] = 0;
  search.discs--;
  search.hash ^= hashOf(cell, color);
  return score;
}

function c4Nega(search: Search, color: number, depth: number, floor: number, ceiling: number): number {
  const { b, table, discs, hash } = search;
  clock.tick();
  if (discs === CELLS) return 0;
  if (depth === 0) return color === AI ? c4Score(b) : -c4Score(b);

  let alpha = floor;
  let beta = ceiling;
  const known = table.get(hash);
  if (known && known.depth >= depth) {
    if (known.kind !== 'upper') alpha = Math.max(alpha, known.value);
    if (known.kind !== 'lower') beta = Math.min(beta, known.value);
    if (alpha >= beta) return known.value;
  }

  let value = Number.NEGATIVE_INFINITY;
  let best = CENTRE;
  for (const column of ORDER_FROM[known?.column ?? CENTRE]) {
    const row = c4Drop(b, column);
    if (row < 0) continue; // also the table's column: two positions can share a hash
    const wins = c4WinsAt(b, row, column, color);
    const score = wins ? MATE + depth : scoreAfter(search, row * C4_C + column, color, depth - 1, alpha, beta);
    if (score > value) {
      value = score;
      best = column;
    }
    alpha = Math.max(alpha, score);
    if (alpha >= beta) break;
  }

  if (table.size > MAX_ENTRIES) table.clear();
  const kind = value <= floor ? 'upper' : value >= ceiling ? 'lower' : 'exact';
  table.set(hash, { depth, value, kind, column: best });
  return value;
}

// ── the evaluation ───────────────────────────────────────────────────────────────────────────────────────────────────

/** By the content of a cell: its worth in the centre column, and its digit in a line's count, in base 5. */
const CENTRE_WORTH = [0, -3, 3];
const DIGIT = [0, 1, 5];
/** The worth of a line by that count. Lines that hold both colours are worth nothing. */
const LINE_WORTH = new Int8Array(21);
LINE_WORTH[2 * DIGIT[1]] = -2;
LINE_WORTH[3 * DIGIT[1]] = -8;
LINE_WORTH[2 * DIGIT[AI]] = 2;
LINE_WORTH[3 * DIGIT[AI]] = 6;

/** The static score for colour 2. */
function c4Score(b: C4Board): number {
  let score = 0;
  for (let cell = CENTRE; cell < CELLS; cell += C4_C) score += CENTRE_WORTH[b[cell]];
  for (const line of C4_LINES) {
    score += LINE_WORTH[DIGIT[b[line[0]]] + DIGIT[b[line[1]]] + DIGIT[b[line[2]]] + DIGIT[b[line[3]]]];
  }
  return score;
}
