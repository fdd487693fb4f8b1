// Plays simple reversi strategies against the one that always flips the most discs.

import { type Rng, randInt, rng } from '../../src/base/seed.ts';
import {
  type RvBoard,
  type RvMove,
  reversi,
  rvApply,
  rvCount,
  rvMobility,
  rvMoves,
} from '../../src/games/reversi/rules.ts';
import { mean, shareOf, upTo } from './stats.ts';

const GAMES = 2000;
/** The first moves are random, so that the games differ. */
const RANDOM_MOVES = 4;
const MIDGAME_MOVES = 30;
/** The last moves of a game, in which the patient strategy starts to flip as many discs as it can. */
const ENDGAME_EMPTIES = 20;
/** Each corner's diagonal neighbour, the X-square, and that corner. */
const CORNER_BEHIND = new Map([
  [9, 0],
  [14, 7],
  [49, 56],
  [54, 63],
]);
const CORNERS = [...CORNER_BEHIND.values()];

/** The worth of a move. The best is played, and equals are drawn by lot. */
type Strategy = (move: RvMove, b: RvBoard, color: number) => number;

const most: Strategy = ({ f }) => f.length;
const fewest: Strategy = ({ f }) => -f.length;
const fewestThenMost: Strategy = (move, b, color) => (rvCount(b, 0) > ENDGAME_EMPTIES ? fewest : most)(move, b, color);
const corner: Strategy = ({ i }) => (CORNERS.includes(i) ? 1000 : 0);
const avoidX: Strategy = ({ i }, b) => (b[CORNER_BEHIND.get(i) ?? -1] === 0 ? -100 : 0);
const fewReplies: Strategy = (move, b, color) => -rvMobility(rvApply(b, move, color), 3 - color);
const sumOf =
  (...parts: Strategy[]): Strategy =>
  (...args) =>
    parts.reduce((sum, part) => sum + part(...args), 0);

const STRATEGIES: Record<string, Strategy> = {
  'most flips': most,
  'fewest flips': fewest,
  corners: sumOf(corner, most),
  'corners, no X-squares': sumOf(corner, avoidX, most),
  'corners, no X-squares, fewest then most': sumOf(corner, avoidX, fewestThenMost),
  'corners, no X-squares, fewest replies': sumOf(corner, avoidX, fewReplies),
};

function choose(strategy: Strategy, b: RvBoard, color: number, rnd: Rng): number {
  const moves = rvMoves(b, color);
  const worths = moves.map((move) => strategy(move, b, color));
  const best = moves.filter((_, i) => worths[i] === Math.max(...worths));
  return best[randInt(rnd, best.length)].i;
}

/** The strategy plays black with even seeds and white with odd ones. */
function play(strategy: Strategy, seed: number) {
  const [state, rnd, seat] = [reversi.init(), rng(seed), seed % 2];
  let midgameDiscs = 0;
  while (!state.over) {
    const { b, turn, moves } = state;
    const mover = moves < RANDOM_MOVES ? () => 0 : turn === seat ? strategy : most;
    reversi.play(state, turn, choose(mover, b, turn + 1, rnd));
    if (state.moves <= MIDGAME_MOVES) midgameDiscs = rvCount(state.b, seat + 1);
  }
  return { won: state.over.winner === seat, midgameDiscs, finalDiscs: rvCount(state.b, seat + 1) };
}

console.table(
  Object.entries(STRATEGIES).map(([name, strategy]) => {
    const games = upTo(GAMES).map((seed) => play(strategy, seed));
    return {
      name,
      won: shareOf(games, ({ won }) => won),
      wipedOut: shareOf(games, ({ finalDiscs }) => finalDiscs === 0),
      midgameDiscs: mean(games.map(({ midgameDiscs }) => midgameDiscs)).toFixed(1),
      finalDiscs: mean(games.map(({ finalDiscs }) => finalDiscs)).toFixed(1),
    };
  }),
);
