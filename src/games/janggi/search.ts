// Janggi's alpha-beta search. Scores are hundredths of a point for the side to move. Below the root it ignores the
// repetition limit, the move cap and passing.

import { type Rng, randInt } from '../../base/seed.ts';
import { deepen, INFINITE, MATE, pickMove, type SearchOptions, sortByGain } from '../../kits/turn/search.ts';
import { searchClock } from '../../kits/turn/search-clock.ts';
import {
  C,
  CHO,
  columnOf,
  facing,
  H,
  inCheck,
  inPalace,
  type JanggiMove,
  other,
  P,
  POINTS,
  pseudo,
  R,
  rowOf,
} from './board.ts';
import {
  canPass,
  clone,
  DUM,
  type JanggiAction,
  type JanggiState,
  leader,
  legal,
  make,
  SETUPS,
  unmake,
  VAL,
  wasAllowed,
} from './core.ts';

/** A game won on points after a bikjang: certain, but worth less than a mate. */
const BIKJANG_WIN = MATE / 4;
/** Captures are followed no further than this many plies from the root. */
const MAX_PLY = 12;
const clock = searchClock(1024);

/** What a piece gains by standing on a point, seen from Cho's side. */
function placeBonus(kind: number, point: number): number {
  if (kind === P) return 12 * (6 - rowOf(point)) + (inPalace(point) ? 25 : 0);
  if (kind === H || kind === C) return 12 - 3 * Math.abs(columnOf(point) - 4);
  return kind === R && rowOf(point) <= 3 ? 20 : 0;
}

/** What a piece adds to Cho's score, by piece code + `P` and by point. */
const WORTH = Array.from({ length: 2 * P + 1 }, (_, i) => {
  const [kind, side] = [Math.abs(i - P), Math.sign(i - P)];
  return POINTS.map(
    (point) => side * (100 * VAL[kind] + placeBonus(kind, side === CHO ? point : POINTS.length - 1 - point)),
  );
});

export function evaluate({ b, turn }: JanggiState): number {
  let total = -100 * DUM;
  for (let point = 0; point < POINTS.length; point++) if (b[point]) total += WORTH[b[point] + P][point];
  return turn * total;
}

const captured = ({ cap }: JanggiMove): number => VAL[Math.abs(cap)];
const ordered = (list: JanggiMove[]): JanggiMove[] => sortByGain(list, captured);

/** The action to take; null when the game is over. The given state is left as it is. */
export function search(state: JanggiState, options: SearchOptions, rnd: Rng = Math.random): JanggiAction | null {
  if (state.phase === 'setup') return { setup: randInt(rnd, SETUPS.length) };
  const st = clone(state);
  if (st.bik && canPass(st) && leader(st.b) === st.turn) return { pass: true };
  const score = (move: JanggiMove, depth: number, floor: number): number => {
    const undo = make(st, move);
    const value = scoreMade(st, depth - 1, floor, INFINITE, 1);
    unmake(st, move, undo);
    return value;
  };
  const { ranked } = deepen({ clock, moves: ordered(legal(st)), score }, options);
  const best = pickMove(ranked, options.noise, rnd);
  if (best) return { from: best.from, to: best.to };
  return canPass(st) ? { pass: true } : null;
}

/** The score of the move just made, for the side that made it. Sets `bik`, which `unmake` restores. */
function scoreMade(st: JanggiState, depth: number, alpha: number, beta: number, ply: number): number {
  const kingsFace = facing(st.b);
  if (kingsFace && st.bik) return leader(st.b) === st.turn ? -BIKJANG_WIN : BIKJANG_WIN;
  st.bik = kingsFace;
  return -(depth > 0 ? negamax(st, depth, -beta, -alpha, ply) : quiesce(st, -beta, -alpha, ply));
}

function negamax(st: JanggiState, depth: number, alpha: number, beta: number, ply: number): number {
  clock.tick();
  let best = -INFINITE;
  for (const move of ordered(pseudo(st.b, st.turn))) {
    const undo = make(st, move);
    if (wasAllowed(st, move)) best = Math.max(best, scoreMade(st, depth - 1, alpha, beta, ply + 1));
    unmake(st, move, undo);
    if (best > alpha) alpha = best;
    if (alpha >= beta) break;
  }
  if (best > -INFINITE) return best;
  return inCheck(st.b, st.turn) ? ply - MATE : evaluate(st); // without a move and not in check, the side passes
}

function quiesce(st: JanggiState, alpha: number, beta: number, ply: number): number {
  clock.tick();
  const standPat = evaluate(st);
  if (standPat >= beta || ply > MAX_PLY) return standPat;
  if (standPat > alpha) alpha = standPat;
  for (const move of ordered(pseudo(st.b, st.turn, true))) {
    const undo = make(st, move);
    const score = inCheck(st.b, other(st.turn)) ? -INFINITE : -quiesce(st, -beta, -alpha, ply + 1);
    unmake(st, move, undo);
    if (score >= beta) return score;
    if (score > alpha) alpha = score;
  }
  return alpha;
}
