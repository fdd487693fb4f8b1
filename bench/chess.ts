import { Chess } from 'chess.js';
import { lvPick } from '../src/engine/levels.ts';
import { CHESS_LV } from '../src/games/chess/ai.ts';
import { initial } from '../src/games/chess/core.ts';
import { fromFEN, perft } from '../src/games/chess/fen.ts';
import { chess } from '../src/games/chess/rules.ts';
import { clock, search } from '../src/games/chess/search.ts';

// Pure: runs in Node and in the app page alike.

export interface PerftRace {
  readonly leaves: number;
  /** Milliseconds for the same count. */
  readonly ours: number;
  readonly theirs: number;
}
/** Both walk all games of a length from the start position, in the same run, and have to count the same. */
export function perftRace(depth = 4): PerftRace {
  const library = new Chess();
  const race = (count: (depth: number) => number) => {
    count(depth - 1); // warmed up
    const began = performance.now();
    const leaves = count(depth);
    return { leaves, ms: performance.now() - began };
  };
  const ours = race((n) => perft(initial(), n));
  const theirs = race((n) => library.perft(n));
  if (ours.leaves !== theirs.leaves)
    throw new Error(`perft ${depth}: ${ours.leaves}, the library says ${theirs.leaves}`);
  return { leaves: ours.leaves, ours: ours.ms, theirs: theirs.ms };
}

const MIDDLE_GAME = 'r2q1rk1/pp2bppp/2n1bn2/3p4/3P4/2N2N2/PP2BPPP/R1BQ1RK1 w - - 0 10';
/** Positions that the search looks at in a second. */
export function nodesPerSecond(): number {
  const began = performance.now();
  search(fromFEN(MIDDLE_GAME), { maxDepth: 5, ms: 60_000, noise: 0 });
  return (clock.nodes / (performance.now() - began)) * 1000;
}

/** How much of its time "hard" gets here: a few whole games then take half a minute. */
const SHARE = 1 / 8;
/** Plays "hard", held back like this, against "easy", colours in turn. Answers the points of "hard", a draw being half of one. */
export function duel(games: number): number {
  const hard = lvPick(CHESS_LV, 'hard');
  const players = [{ ...hard, ms: hard.ms * SHARE }, lvPick(CHESS_LV, 'easy')];
  let points = 0;
  for (let game = 0; game < games; game++) {
    const own = game % 2;
    const state = chess.init();
    while (!state.over) chess.play(state, state.turn, search(state.st, players[Number(state.turn !== own)]));
    const { winner } = state.over;
    points += winner === null ? 0.5 : Number(winner === own);
  }
  return points;
}
