import { searchClock } from '../../kits/turn/search-clock.ts';
import { type ChessMove, type ChessState, canMove, clone, inCheck, make, moves, unmake } from './core.ts';
import { evaluate, VALUE } from './evaluate.ts';

// Alpha-beta, deeper and deeper while there is time. Scores are hundredths of a pawn for the side to move.

export interface SearchOptions {
  readonly maxDepth: number;
  readonly ms: number;
  /** Spread of the chance in each move's score, in the same hundredths: what makes a level beatable. */
  readonly noise: number;
}
interface Scored {
  readonly move: ChessMove;
  readonly score: number;
}

const MATE = 1_000_000;
const INFINITE = 2 * MATE;
/** Exchanges are followed so many captures beyond the last full move. */
const QUIET_DEPTH = 6;
export const clock = searchClock(2048);

/** The move to play, null when there is none. The position is left as it is. */
export function search(state: ChessState, { maxDepth, ms, noise }: SearchOptions): ChessMove | null {
  const st = clone(state);
  let root: Scored[] = ordered(moves(st)).map((move) => ({ move, score: 0 }));
  let finished = 0;
  clock.run(ms, () => {
    while (root.length && finished < maxDepth && Math.abs(root[0].score) <= MATE / 2) {
      root = scoreAll(st, root, finished + 1, noise > 0);
      finished++;
    }
  });
  if (noise && finished) {
    root = root.map(({ move, score }) => ({ move, score: score + (Math.random() - 0.5) * noise })).sort(better);
  }
  return root[0]?.move ?? null;
}

const better = (a: Scored, b: Scored): number => b.score - a.score;

function scoreAll(st: ChessState, root: readonly Scored[], depth: number, exact: boolean): Scored[] {
  let best = -INFINITE;
  const scored = root.map(({ move }) => {
    const undo = make(st, move);
    const score = -negamax(st, depth - 1, -INFINITE, exact ? INFINITE : -best, 1);
    unmake(st, move, undo);
    best = Math.max(best, score);
    return { move, score };
  });
  return scored.sort(better);
}

function negamax(st: ChessState, depth: number, alpha: number, beta: number, ply: number): number {
  clock.tick();
  if (st.half >= 100) return 0;
  if (depth <= 0 && canMove(st)) return quiesce(st, alpha, beta, 0);
  const list = ordered(moves(st));
  if (!list.length) return inCheck(st) ? ply - MATE : 0;
  let best = -INFINITE;
  for (const move of list) {
    const undo = make(st, move);
    const score = -negamax(st, depth - 1, -beta, -alpha, ply + 1);
    unmake(st, move, undo);
    if (score > best) best = score;
    if (score > alpha) alpha = score;
    if (alpha >= beta) break;
  }
  return best;
}

function quiesce(st: ChessState, alpha: number, beta: number, depth: number): number {
  clock.tick();
  const still = evaluate(st);
  if (still >= beta || depth > QUIET_DEPTH) return still;
  if (still > alpha) alpha = still;
  for (const move of ordered(moves(st, true))) {
    const undo = make(st, move);
    const score = -quiesce(st, -beta, -alpha, depth + 1);
    unmake(st, move, undo);
    if (score >= beta) return score;
    if (score > alpha) alpha = score;
  }
  return alpha;
}

const urgency = ({ cap, promo }: ChessMove): number => (cap ? 10 * VALUE[Math.abs(cap)] - 100 : 0) + (promo ? 800 : 0);

/** Sorts in place: the greatest gains first, quiet moves as they came. */
function ordered(list: ChessMove[]): ChessMove[] {
  for (let i = 1; i < list.length; i++) {
    const move = list[i];
    const gain = urgency(move);
    if (!gain) continue;
    let at = i;
    for (; at > 0 && urgency(list[at - 1]) < gain; at--) list[at] = list[at - 1];
    list[at] = move;
  }
  return list;
}
