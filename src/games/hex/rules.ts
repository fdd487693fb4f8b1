/*
 * Fits the hex rules to the shared turn code, which counts in seats where the board counts in
 * colours. `play` moves on the board first and then copies the outcome to the turn state.
 */
import type { Seat } from '../../base/terms.ts';
import { patch } from '../../base/util.ts';
import { int, type TurnState, turnRules } from '../../kits/turn/rules.ts';
import { SIZES } from './about.ts';
import { BLUE, type Color, create, type HexMove, type HexState, play, RED } from './core.ts';

export interface HexTurn extends TurnState {
  readonly st: HexState;
  last: HexMove | null;
}

const colorOf = (seat: Seat): Color => (seat === 0 ? RED : BLUE);

export const hex = turnRules<HexTurn>({
  time: 40,
  init(opt) {
    // A missing or unknown size gives the normal board.
    const side = Object.values(SIZES).find((size) => size === opt?.size) ?? SIZES.normal;
    return { st: create(side), turn: 0, moves: 0, last: null, over: null };
  },
  play(state, seat, m) {
    const { st } = state;
    const move = m === 'swap' ? m : int(m);
    // The turn is tested first because `play` changes `st` in place.
    if (st.turn !== colorOf(seat) || !play(st, move)) return false;
    patch(state, { moves: state.moves + 1, last: move, turn: st.turn === RED ? 0 : 1 });
    if (st.win) state.over = { winner: seat, why: 'connect', cells: st.win.path };
    return true;
  },
});
