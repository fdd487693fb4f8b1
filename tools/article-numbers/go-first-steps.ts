// Liberties, the stones that it takes to enclose territory, and the article's sample count, all on 9 lines.

import { BLACK, create, type GoState, group, KOMI, neighbors, score, WHITE } from '../../src/games/go/core.ts';

const LINES = 9;
const pointAt = (row: number, column: number): number => row * LINES + column;
const EMPTY_BOARD = create(LINES).b;

function liberties(...stones: number[]): number {
  const board = EMPTY_BOARD.map((_, point) => (stones.includes(point) ? BLACK : 0));
  return group(board, LINES, stones[0]).libs.size;
}
console.log('Liberties', {
  centre: liberties(pointAt(4, 4)),
  edge: liberties(pointAt(0, 4)),
  corner: liberties(pointAt(0, 0)),
  pair: liberties(pointAt(4, 4), pointAt(4, 5)),
});

/** The stones around the square of 3 by 3 points whose upper left point is given. */
function wallAround(row: number, column: number): number {
  const inside = [0, 1, 2].flatMap((down) => [0, 1, 2].map((right) => pointAt(row + down, column + right)));
  return new Set(inside.flatMap((point) => neighbors(LINES, point)).filter((point) => !inside.includes(point))).size;
}
console.log('Stones around 9 points', { corner: wallAround(0, 0), side: wallAround(0, 3), centre: wallAround(3, 3) });

/** Black's wall fills the fifth column and white's the sixth. One white stone lies dead in black's territory. */
const deadStone = pointAt(4, 1);
const walls = EMPTY_BOARD.map((_, point) => [0, 0, 0, 0, BLACK, WHITE, 0, 0, 0][point % LINES]);
const finished: GoState = { ...create(LINES), b: walls.with(deadStone, WHITE), caps: { [BLACK]: 0, [WHITE]: 2 } };
console.log(`Count with komi ${KOMI}`, score(finished, new Set([deadStone])));
