// The root of an iterative-deepening alpha-beta search, and the move ordering, which the board games share. Each game
// keeps its own inner loop. Scores are for the side to move.

import type { Rng } from '../../base/seed.ts';
import type { searchClock } from './search-clock.ts';

export interface SearchOptions {
  readonly maxDepth: number;
  readonly ms: number;
  /** Width of the random amount added to each root move's score: what makes a level beatable. */
  readonly noise: number;
}
interface Scored<Move> {
  readonly move: Move;
  readonly score: number;
}
interface Root<Move> {
  readonly clock: ReturnType<typeof searchClock>;
  /** The legal moves, most promising first. */
  readonly moves: readonly Move[];
  /** Searches `depth` plies, `move` included. A score of `floor` or less may be an upper bound only. */
  score(move: Move, depth: number, floor: number): number;
}

export const MATE = 1_000_000;
export const INFINITE = 2 * MATE;

const bestFirst = <Move>(a: Scored<Move>, b: Scored<Move>): number => b.score - a.score;

/**
 * Searches one ply deeper at a time, until the time is up, `maxDepth` is done or a mate is found. Returns the last finished
 * depth and its moves, best first. At depth 0 the moves are in the given order and all score 0.
 */
export function deepen<Move>(root: Root<Move>, { maxDepth, ms, noise }: SearchOptions) {
  let ranked: Scored<Move>[] = root.moves.map((move) => ({ move, score: 0 }));
  let depth = 0;
  root.clock.run(ms, () => {
    while (ranked.length && depth < maxDepth && Math.abs(ranked[0].score) <= MATE / 2) {
      let best = -INFINITE;
      const scored = ranked.map(({ move }) => {
        // Noise may promote any move, so with noise every score has to be exact.
        const score = root.score(move, depth + 1, noise ? -INFINITE : best);
        best = Math.max(best, score);
        return { move, score };
      });
      ranked = scored.sort(bestFirst);
      depth++;
    }
  });
  return { ranked, depth };
}

/** The best move after each score has been shifted by up to half of `noise` either way. Null for an empty list. */
export function pickMove<Move>(ranked: readonly Scored<Move>[], noise: number, rnd: Rng = Math.random): Move | null {
  const shifted = noise ? ranked.map(({ move, score }) => ({ move, score: score + (rnd() - 0.5) * noise })) : ranked;
  return shifted.toSorted(bestFirst)[0]?.move ?? null;
}

/**
 * Deepens without noise, and chooses at random among the moves that share the best score; scores must be integers. The
 * floor lies 1 below the best score, so that a tie is exact. Returns the first move if not even one depth was finished.
 */
export function anyBestMove<Move>(root: Root<Move>, limits: Omit<SearchOptions, 'noise'>): Move | null {
  const score = (move: Move, depth: number, floor: number) => root.score(move, depth, floor - 1);
  const { ranked, depth } = deepen({ ...root, score }, { ...limits, noise: 0 });
  return pickMove(ranked, depth ? 1 : 0);
}

/** Sorts in place and stably, greatest gain first. An insertion sort, since most moves gain 0 and stay where they are. */
export function sortByGain<Move>(list: Move[], gainOf: (move: Move) => number): Move[] {
  for (let i = 1; i < list.length; i++) {
    const move = list[i];
    const gain = gainOf(move);
    if (!gain) continue;
    let at = i;
    for (; at > 0 && gainOf(list[at - 1]) < gain; at--) list[at] = list[at - 1];
    list[at] = move;
  }
  return list;
}

interface SearchRequest<State> {
  readonly st: State;
  readonly o: SearchOptions;
}
/** Makes a search worker's job. A search that throws gives a null move, for which the screen plays any legal one. */
export function searchJob<State, Move>(search: (st: State, o: SearchOptions) => Move | null) {
  return ({ st, o }: SearchRequest<State>): { m: Move | null } => {
    try {
      return { m: search(st, o) };
    } catch {
      return { m: null };
    }
  };
}
