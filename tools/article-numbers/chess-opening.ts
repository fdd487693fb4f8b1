// Replays the article's lines by the game's rules, and counts the moves that white has along the way.

import { moves, N } from '../../src/games/chess/core.ts';
import { fromFEN } from '../../src/games/chess/fen.ts';
import { type ChessTurn, chess } from '../../src/games/chess/rules.ts';

/**
 * Each line is played from the first position through the game's own rules, and a table gives the
 * number of moves open to whichever side is next, plus the reason if the game is over. After that
 * a knight is set beside two lone kings to count its moves from three squares.
 */
const LINES = {
  start: '',
  'e4 e5': 'e2e4 e7e5',
  'h4 e5': 'h2h4 e7e5',
  'three moves': 'e2e4 e7e5 g1f3 b8c6 f1c4 f8c5',
  'ten moves': 'e2e4 e7e5 g1f3 b8c6 f1c4 f8c5 d2d3 g8f6 e1g1 d7d6 b1c3 e8g8 h2h3 h7h6 c1e3 c5b6 d1d2 c8e6 c4b3 d8d7',
  'mate in two': 'f2f3 e7e5 g2g4 d8h4',
  'mate in four': 'e2e4 e7e5 d1h5 b8c6 f1c4 g8f6 h5f7',
  'its defence': 'e2e4 e7e5 d1h5 b8c6 f1c4 g7g6 h5f3 g8f6',
  'g6 too early': 'e2e4 e7e5 d1h5 g7g6 h5e5 f8e7 e5h8',
};

/**
 * Cell 0 is a8 and the rows run down the board, so e2 is 4 + 8 * (8 - 2) = 52. Only the first two
 * characters are read, so a whole move such as e2e4 gives its starting square.
 */
const squareOf = (name: string): number => 'abcdefgh'.indexOf(name[0]) + 8 * (8 - Number(name[1]));

function replay(line: string): ChessTurn {
  const state = chess.init();
  for (const move of line.match(/\w{4}/g) ?? []) {
    const squares = { from: squareOf(move), to: squareOf(move.slice(2)) };
    if (!chess.play(state, state.turn, squares)) throw new Error(`${move} is illegal in ${line}`);
  }
  return state;
}

console.table(
  Object.entries(LINES).map(([name, line]) => {
    const { st, over } = replay(line);
    return { name, legalMoves: moves(st).length, end: over?.why ?? '' };
  }),
);

const kingsOnly = fromFEN('7k/8/8/8/8/8/8/7K w - -');
for (const square of ['d4', 'a4', 'a1']) {
  const from = squareOf(square);
  // The king can move as well, so only moves that start on the knight's square are kept.
  const reach = moves({ ...kingsOnly, b: kingsOnly.b.with(from, N) }).filter((move) => move.from === from);
  console.log(`A knight on ${square} has ${reach.length} moves`);
}
