/*
 * Chooses the computer's move. `search` hands the root moves to `deepen`, whose scoring callback
 * runs `negamax` for each; at depth 0 that passes over to `quiesce`, which follows captures until
 * the position is calm. All of them change one cloned state in place, so each `make` is paired
 * with an `unmake` before the next move is tried.
 */
import { deepen, INFINITE, MATE, pickMove, type SearchOptions, sortByGain } from '../../kits/turn/search.ts';
import { searchClock } from '../../kits/turn/search-clock.ts';
import { type ChessMove, type ChessState, canMove, clone, inCheck, make, moves, unmake } from './core.ts';
import { evaluate, VALUE } from './evaluate.ts';

// Alpha-beta search with iterative deepening. Scores are hundredths of a pawn for the side to move.

/** The depth of the quiescence search, in captures. */
const QUIET_DEPTH = 6;
export const clock = searchClock(2048);

/** The move to play, null when there is none. The position is left as it is. */
export function search(state: ChessState, options: SearchOptions): ChessMove | null {
  const st = clone(state);
  const score = (move: ChessMove, depth: number, floor: number): number => {
    const undo = make(st, move);
    // The opponent's window is the negated one. Only scores above `floor` need to be exact, so
    // weaker moves are cut off early.
    const value = -negamax(st, depth - 1, -INFINITE, -floor, 1);
    unmake(st, move, undo);
    return value;
  };
  const { ranked, depth } = deepen({ clock, moves: ordered(moves(st)), score }, options);
  return pickMove(ranked, depth ? options.noise : 0);
}

function negamax(st: ChessState, depth: number, alpha: number, beta: number, ply: number): number {
  clock.tick();
  if (st.half >= 100) return 0;
  // A leaf without a legal move falls through, so that mate and stalemate are scored below instead
  // of evaluated.
  if (depth <= 0 && canMove(st)) return quiesce(st, alpha, beta, 0);
  const list = ordered(moves(st));
  // Counting plies prefers the quicker mate: one at ply 1 is worth MATE - 1 to the winner, one at
  // ply 3 only MATE - 3.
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
  // The side to move may decline every capture, so the evaluation is a lower bound. Calls at depth
  // 0 to 6 try captures; one at depth 7 returns at once.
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

/**
 * `cap` is signed, hence the `abs`. A captured piece with a VALUE of 100 gives 900, ahead of a
 * plain promotion with 800; a quiet move gives 0.
 */
const urgency = ({ cap, promo }: ChessMove): number => (cap ? 10 * VALUE[Math.abs(cap)] - 100 : 0) + (promo ? 800 : 0);

const ordered = (list: ChessMove[]): ChessMove[] => sortByGain(list, urgency);
