// Plays the same 200 boards in six orders, each until no rectangle of ten is left. There is no clock.

import { type Rng, randInt, rng } from '../../src/base/seed.ts';
import { APPLE, applesIn, type Board, freshBoard, tens } from '../../src/games/apple10/rules.ts';
import { mean, shareOf, upTo } from './stats.ts';

const SEEDS = upTo(200);

/** The cells of the apples that one rectangle removes. */
type Group = readonly number[];

/** Rectangles that differ only in empty cells hold the same group. */
function groupsOn(board: Board): Group[] {
  const groups = [...tens(board)].map((rect) => applesIn(board, rect));
  return [...new Map(groups.map((group) => [group.join(), group])).values()];
}

/** The area of the smallest rectangle around a group. */
function area(group: Group): number {
  const span = (values: number[]) => Math.max(...values) - Math.min(...values) + 1;
  return span(group.map((cell) => cell % APPLE.cols)) * span(group.map((cell) => Math.floor(cell / APPLE.cols)));
}

/** An order takes the group with the lowest cost, and any one of several. */
type Order = (group: Group, board: Board) => number;
const ORDERS: Readonly<Record<string, Order>> = {
  mostApples: (group) => -group.length,
  random: () => 0,
  fromTheTop: (group) => group[0],
  smallestArea: area,
  fewestApples: (group) => group.length,
  highestDigit: (group, board) => -Math.max(...group.map((cell) => board[cell])),
};

function play(start: Board, order: Order, rand: Rng) {
  let [board, moves] = [start, 0];
  for (let groups = groupsOn(board); groups.length; groups = groupsOn(board), moves++) {
    const costs = groups.map((group) => order(group, board));
    const least = Math.min(...costs);
    const best = groups.filter((_, i) => costs[i] === least);
    const group = best[randInt(rand, best.length)];
    board = board.map((digit, cell) => (group.includes(cell) ? 0 : digit));
  }
  return { board, moves, score: board.filter((digit) => !digit).length };
}

const boards = SEEDS.map((seed) => freshBoard(rng(seed)));
const countOf = (digit: number, all: readonly Board[]) => mean(all.map((b) => b.filter((d) => d === digit).length));
const digitCounts = (all: readonly Board[]) => upTo(9).map((digit) => countOf(digit, all).toFixed(1));
console.log(
  `Groups at the start ${mean(boards.map((board) => groupsOn(board).length))}, digits ${digitCounts(boards)}`,
);

const played = Object.entries(ORDERS).map(([name, order]) => ({
  name,
  games: boards.map((board, i) => play(board, order, rng(-SEEDS[i]))),
}));
for (const { name, games } of played) {
  const scores = games.map(({ score }) => score);
  const moves = mean(games.map((game) => game.moves));
  console.log(`\n${name}: mean ${mean(scores)}, from ${Math.min(...scores)} to ${Math.max(...scores)}, ${moves} moves`);
  console.log(`  100 or more ${shareOf(scores, (score) => score >= 100)}, ${APPLE.time.normal / moves} s per move`);
  console.log(`  digits left ${digitCounts(games.map(({ board }) => board))}`);
  const wins = played.map((other) => `${other.name} ${scores.filter((s, i) => s > other.games[i].score).length}`);
  console.log(`  boards won against ${wins.join(', ')}`);
}
