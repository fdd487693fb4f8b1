import { repeat, type TurnState, turnRules } from '../../kits/turn/rules.ts';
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

/** The legal move that is meant by its squares and its promotion; what comes from outside is never played as it came. */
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
    state.turn = seat === 0 ? 1 : 0;
    const why = endOf(state);
    if (why) state.over = { winner: why === 'mate' ? seat : null, why };
    return true;
  },
});

/** The draws need no claim. */
function endOf(state: ChessTurn): string | null {
  const { st } = state;
  const stood = repeat(state, posKey(st));
  if (!canMove(st)) return inCheck(st) ? 'mate' : 'stalemate';
  if (insufficient(st.b)) return 'material';
  if (stood >= 3) return 'repeat';
  return st.half >= 100 ? 'fifty' : null;
}
