// Our move generator against the chess.js library, and the speed of the search.
import { Chess } from 'chess.js';
import { initial } from '../../src/games/chess/core.ts';
import { fromFEN, perft } from '../../src/games/chess/fen.ts';
import { clock, search } from '../../src/games/chess/search.ts';
import { row, type Section, timed } from '../section.ts';

const PERFT_DEPTH = 4;
const MIDDLE_GAME = 'r2q1rk1/pp2bppp/2n1bn2/3p4/3P4/2N2N2/PP2BPPP/R1BQ1RK1 w - - 0 10';

/** Times a count of all move sequences from the start position, after a shallower count as a warm-up. */
function race(count: (depth: number) => number) {
  count(PERFT_DEPTH - 1);
  let leaves = 0;
  const ms = timed(() => (leaves = count(PERFT_DEPTH)));
  return { leaves, ms };
}

export default {
  run() {
    const library = new Chess();
    const ours = race((depth) => perft(initial(), depth));
    const theirs = race((depth) => library.perft(depth));
    if (ours.leaves !== theirs.leaves) throw new Error(`perft counts ${ours.leaves}, chess.js ${theirs.leaves}`);
    row(`perft ${PERFT_DEPTH} (${ours.leaves} positions): ours`, ours.ms, 'ms');
    row(`perft ${PERFT_DEPTH} (${ours.leaves} positions): chess.js`, theirs.ms, 'ms');

    const ms = timed(() => search(fromFEN(MIDDLE_GAME), { maxDepth: 5, ms: 60_000, noise: 0 }));
    row('search in a middle game', (clock.nodes / ms) * 1000, 'nodes/s');
  },
} satisfies Section;
