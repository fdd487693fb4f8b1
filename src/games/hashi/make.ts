// Generates bridges puzzles. Every device and the server make the daily puzzle from its seed, so the order in which random
// numbers are drawn must never change.

import { DIRS } from '../../base/geometry.ts';
import { type Rng, randInt, rng, shuffled } from '../../base/seed.ts';
import type { Level } from '../../base/terms.ts';
import { knownLevel, spareOf } from '../../kits/puzzle/bank.ts';
import { BANK } from './bank.ts';
import { type Board, type Counts, edgesOf, type Position, sumOf } from './rules.ts';
import { solveLogic } from './solve.ts';

interface LevelRow {
  readonly w: number;
  readonly h: number;
  readonly islands: number;
  /** The highest rule that the puzzle must need. */
  readonly rule: number;
}
export const LEVELS: Readonly<Record<Level, LevelRow>> = {
  easy: { w: 7, h: 7, islands: 9, rule: 1 },
  normal: { w: 9, h: 9, islands: 15, rule: 2 },
  hard: { w: 10, h: 12, islands: 24, rule: 3 },
};
const ATTEMPTS = 3000;
const GROWTH_TRIES = 600;
const DIRECTIONS = [DIRS.right, DIRS.down, DIRS.left, DIRS.up];
const CHANCE = { doubleInTree: 0.4, noLoop: 0.55, doubleInLoop: 0.35 };

export interface BridgesData extends Board {
  readonly solution: Counts;
  readonly rule: number;
  /** The attempt that succeeded; -1 for a puzzle of the bank. */
  readonly attempt: number;
  readonly bank?: true;
}

/** Returns a puzzle with a single solution that needs exactly the level's rule. */
export function generate(seed: number, levelId: string, { attempts = ATTEMPTS } = {}): BridgesData {
  const level = knownLevel(levelId);
  const row = LEVELS[level];
  const rnd = rng(seed);
  for (let attempt = 0; attempt < attempts; attempt++) {
    const tree = growTree(rnd, row);
    if (tree.islands.length < row.islands) continue;
    const puzzle = withLoops(rnd, row, tree);
    const { solved, rule } = solveLogic(puzzle, row.rule);
    if (solved && rule === row.rule) return { ...puzzle, rule, attempt };
  }
  return fromBank(seed, level);
}

interface Tree {
  readonly islands: readonly Position[];
  /** Per island but the first, the earlier island that it was joined to, and by how many bridges. */
  readonly joins: ReadonlyMap<number, { readonly parent: number; readonly count: number }>;
  /** The cells under islands and bridges. */
  readonly taken: Set<number>;
}

/** Adds islands one by one, each bridged to an earlier one. It may end with too few. */
function growTree(rnd: Rng, { w, h, islands: wanted }: LevelRow): Tree {
  const cellOf = ({ x, y }: Position) => y * w + x;
  const islands = [{ x: randInt(rnd, w), y: randInt(rnd, h) }];
  const joins = new Map<number, { parent: number; count: number }>();
  const taken = new Set(islands.map(cellOf));
  const isInside = ({ x, y }: Position) => x >= 0 && x < w && y >= 0 && y < h;
  const touchesIsland = ({ x, y }: Position) => islands.some((at) => Math.abs(at.x - x) + Math.abs(at.y - y) === 1);

  for (let tries = 0; tries < GROWTH_TRIES && islands.length < wanted; tries++) {
    const parent = randInt(rnd, islands.length);
    const [dx, dy] = DIRECTIONS[randInt(rnd, 4)];
    const length = 2 + randInt(rnd, Math.floor(Math.max(w, h) / 2));
    const along = (steps: number) => ({ x: islands[parent].x + dx * steps, y: islands[parent].y + dy * steps });
    const target = along(length);
    if (!isInside(target) || touchesIsland(target)) continue;
    const cells = Array.from({ length }, (_, i) => cellOf(along(i + 1)));
    if (cells.some((cell) => taken.has(cell))) continue;
    for (const cell of cells) taken.add(cell);
    joins.set(islands.length, { parent, count: rnd() < CHANCE.doubleInTree ? 2 : 1 });
    islands.push(target);
  }
  return { islands, joins, taken };
}

/** Bridges some more pairs of the tree's islands, and numbers the islands. */
function withLoops(rnd: Rng, { w, h }: LevelRow, { islands, joins, taken }: Tree): Board & { solution: Counts } {
  const graph = edgesOf(w, h, islands);
  const solution = graph.edges.map(({ a, b }) => {
    const join = joins.get(Math.max(a, b));
    return join?.parent === Math.min(a, b) ? join.count : 0;
  });
  for (const k of shuffled(rnd, [...solution.keys()])) {
    const { path } = graph.edges[k];
    if (solution[k] || rnd() < CHANCE.noLoop || path.some((cell) => taken.has(cell))) continue;
    for (const cell of path) taken.add(cell);
    solution[k] = rnd() < CHANCE.doubleInLoop ? 2 : 1;
  }
  return { w, h, islands: islands.map((at, i) => ({ ...at, n: sumOf(graph, solution, i) })), ...graph, solution };
}

/** Reads a board in the bank's notation. */
export function parseBoard(w: number, h: number, text: string): Board {
  const islands = text.split(';').map((island) => {
    const [x, y, n] = island.split(',').map(Number);
    return { x, y, n };
  });
  return { w, h, islands, ...edgesOf(w, h, islands) };
}

function fromBank(seed: number, level: Level): BridgesData {
  const row = LEVELS[level];
  const board = parseBoard(row.w, row.h, spareOf(BANK, level, seed));
  const { bridges, rule } = solveLogic(board, row.rule);
  return { ...board, solution: bridges, rule, attempt: -1, bank: true };
}
