import game from '../../src/games/blocks/game.ts';
import { COLS, cellsOf, dropped, hit, type Piece, rotated, type Well } from '../../src/games/blocks/rules.ts';
import type { Bot } from '../bot.ts';

/** While this row is empty the last column stays free, so that the stack grows and then clears several rows at once. */
const HIGH_ROW = 7;

/** Low places are good; covering a gap is bad. */
function merit(well: Well, piece: Piece): number {
  const cells = cellsOf(piece);
  const isOwn = (x: number, y: number) => cells.some((cell) => cell[0] === x && cell[1] === y);
  const gaps = cells.filter(([x, y]) => well[y + 1]?.[x] === null && !isOwn(x, y + 1)).length;
  const closesShaft = !well[HIGH_ROW].some(Boolean) && cells.some(([x]) => x === COLS - 1);
  return cells.reduce((sum, [, y]) => sum + y, 0) - 12 * gaps - (closesShaft ? 100 : 0);
}

function bestPlace(well: Well, piece: Piece): Piece | undefined {
  const turns = [piece];
  for (let i = 0; i < 3; i++) turns.push(rotated(well, turns[i]) ?? piece);
  return turns
    .flatMap((turn) => Array.from({ length: COLS + 2 }, (_, x) => ({ ...turn, x: x - 2 })))
    .filter((place) => !hit(well, place))
    .sort((a, b) => merit(well, dropped(well, b)) - merit(well, dropped(well, a)))[0];
}

/** Puts each piece over a good place and drops it after a moment. */
export default {
  warmUp: 14,
  play(hands, rand) {
    const { well, piece } = game._s;
    if (!piece || rand() > 0.06) return;
    game._s.piece = bestPlace(well, piece) ?? piece;
    hands.key(' ');
  },
} satisfies Bot;
