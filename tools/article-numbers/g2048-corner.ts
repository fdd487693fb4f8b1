// Plays 2048 on the 4×4 board with four simple players, and works out what a tile costs in moves and earns in points.

import { DIRS } from '../../src/base/geometry.ts';
import { rng } from '../../src/base/seed.ts';
import { pick } from '../../src/base/util.ts';
import { type Board, LV, type Move, slide, spawn } from '../../src/games/g2048/rules.ts';
import { mean, shareOf, upTo } from './stats.ts';

const GAMES = 200;
const { n } = LV.normal;
const empty = (): Board => Array(n * n).fill(0);
Math.random = rng(1);

/** The legal moves, in the order of preference for the lower left corner. */
const movesOn = (board: Board): Move[] =>
  [DIRS.down, DIRS.left, DIRS.right, DIRS.up].flatMap((direction) => slide(board, direction) ?? []);

const bestOf = (moves: readonly Move[], worth: (move: Move) => number): Move =>
  moves.reduce((best, move) => (worth(move) > worth(best) ? move : best));

/** Each cell's weight doubles along a path that winds from the top row to the lower left corner. */
const WEIGHTS = empty().map((_, cell) => {
  const [row, column] = [Math.floor(cell / n), cell % n];
  return 2 ** (row * n + (row % 2 ? n - 1 - column : column));
});
const tidiness = (board: Board): number => board.reduce((sum, value, cell) => sum + value * WEIGHTS[cell], 0);

/** The mean worth of the best next move, over the cells on which a new 2 can appear. */
function outlook(board: Board, worth: (next: Move) => number): number {
  const spawned = board.flatMap((value, cell) => (value ? [] : [board.with(cell, 2)]));
  return mean(spawned.map((next) => Math.max(0, ...movesOn(next).map(worth))));
}

const PLAYERS: Readonly<Record<string, (moves: readonly Move[]) => Move>> = {
  random: pick,
  fixedOrder: (moves) => moves[0],
  pointsAhead: (moves) => bestOf(moves, ({ board, gain }) => gain + outlook(board, (next) => next.gain)),
  cornerAhead: (moves) => bestOf(moves, ({ board }) => outlook(board, (next) => tidiness(next.board))),
};

function play(choose: (moves: readonly Move[]) => Move) {
  let [board, score] = [spawn(spawn(empty()).board).board, 0];
  for (let moves = movesOn(board); moves.length; moves = movesOn(board)) {
    const move = choose(moves);
    score += move.gain;
    board = spawn(move.board).board;
  }
  return { score, top: Math.max(...board) };
}

console.table(
  Object.entries(PLAYERS).map(([name, choose]) => {
    const games = upTo(GAMES).map(() => play(choose));
    const reached = [256, 512, 1024, 2048].map((tile) => [tile, shareOf(games, ({ top }) => top >= tile)]);
    return { name, score: Math.round(mean(games.map(({ score }) => score))), ...Object.fromEntries(reached) };
  }),
);

const newTile = Number(mean(upTo(100_000).map(() => Math.max(...spawn(empty()).board))).toFixed(1));
console.log(`A new tile averages ${newTile}`);
// Built from 2s alone, a tile's value is scored once on each level from 4 upwards.
console.table(
  [128, 256, 512, 1024, 2048, 4096].map((tile) => ({
    tile,
    newTiles: Math.round(tile / newTile),
    pointsFromTwos: tile * (Math.log2(tile) - 1),
    cellsFromTwos: Math.log2(tile),
  })),
);
