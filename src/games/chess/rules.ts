import { otherSeat, repeat, type TurnState, turnRules } from '../../kits/turn/rules.ts';
import {
  type ChessMove,
  type ChessState,
  canMove,
  inCheck,
  initial,
  insufficient,
  make,
  moves,
  posKey,
  type Side,
} from './core.ts';

/** Seat 0 is white. */
export interface ChessTurn extends TurnState {
  st: ChessState;
  last: ChessMove | null;
}

export const sideOf = (seat: number): Side => (seat === 0 ? 1 : -1);

/** Finds the legal move with these squares and this promotion. `m` is untrusted, so it is never played itself. */
export function findMove(st: ChessState, m: unknown): ChessMove | undefined {
  const { from, to, promo }: Partial<ChessMove> = Object(m);
  return moves(st).find((move) => move.from === from && move.to === to && (move.promo ?? 0) === (promo ?? 0));
}

export const chess = turnRules<ChessTurn>({
  time: 90,
  init() {
    const st = initial();
    return { turn: 0, moves: 0, last: null, over: null, st, keys: { [posKey(st)]: 1 } };
  },
  play(state, seat, m) {
    const { st } = state;
    const move = st.turn === sideOf(seat) && findMove(st, m);
    if (!move) return false;
    make(st, move);
    state.moves++;
    state.last = move;
    state.turn = otherSeat(seat);
    const why = endOf(state);
    if (why) state.over = { winner: why === 'mate' ? seat : null, why };
    return true;
  },
});

/** Why the game is over, or null. Draws are automatic: no player has to claim them. */
function endOf(state: ChessTurn): string | null {
  const { st } = state;
  const occurrences = repeat(state, posKey(st));
  if (!canMove(st)) return inCheck(st) ? 'mate' : 'stalemate';
  if (insufficient(st.b)) return 'material';
  if (occurrences >= 3) return 'repeat';
  return st.half >= 100 ? 'fifty' : null;
}

/** A move in the form that is sent to the server. */
export const chessPayload = (move: ChessMove | null) =>
  move && { from: move.from, to: move.to, promo: move.promo ?? 0 };
export type ChessPayload = ReturnType<typeof chessPayload>;
