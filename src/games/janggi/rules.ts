import type { Seat } from '../../base/terms.ts';
import { int, type TurnState, turnRules } from '../../kits/turn/rules.ts';
import { CHO, HAN, type Side } from './board.ts';
import { act, initial, type JanggiAction, type JanggiState } from './core.ts';

/** Seat 0 is Cho. `moves` counts every action, unlike `st.moves`. */
export interface JanggiTurn extends TurnState {
  st: JanggiState;
  last: JanggiAction | null;
}

const sideOf = (seat: Seat): Side => (seat === 0 ? CHO : HAN);
const seatOf = (side: Side): Seat => (side === CHO ? 0 : 1);

/** Reads an action from outside. Anything malformed becomes an action with NaN in it, which `act` refuses. */
function toAction(m: unknown): JanggiAction {
  const { pass, setup, from, to }: Record<string, unknown> = Object(m);
  if (pass === true) return { pass };
  return setup == null ? { from: int(from), to: int(to) } : { setup: int(setup) };
}

export const janggi = turnRules<JanggiTurn>({
  time: 90,
  init: () => ({ turn: seatOf(HAN), moves: 0, last: null, over: null, st: initial() }),
  play(state, seat, m) {
    const { st } = state;
    const action = toAction(m);
    if (!act(st, sideOf(seat), action)) return false;
    state.moves++;
    state.last = action;
    state.turn = seatOf(st.turn);
    if (st.over) state.over = { winner: seatOf(st.over.winner), why: st.over.why };
    return true;
  },
});
