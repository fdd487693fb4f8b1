import type { Seat } from '../../base/terms.ts';
import { int, type TurnState, turnRules } from '../../kits/turn/rules.ts';
import { GO_SIZE } from './about.ts';
import { BLACK, type Color, create, type GoState, ILLEGAL, PASS, play, score, WHITE } from './core.ts';
import { guessDead } from './search.ts';

/** Seat 0 is black. */
export interface GoTurn extends TurnState {
  g: GoState;
  last: number;
}

/** Playouts that find the dead stones of a finished game. */
export const COUNT_RUNS = 400;

const colorOf = (seat: Seat): Color => (seat === 0 ? BLACK : WHITE);
export const seatOf = (color: Color): Seat => (color === BLACK ? 0 : 1);

/** Reads a move from outside. Anything malformed becomes NaN, which is no point of the board. */
const toMove = (m: unknown): number => (m === 'pass' ? PASS : int(m));

const findDead = ({ g }: GoTurn): number[] => [...guessDead(g, COUNT_RUNS)];

export function finish(state: GoTurn, dead: readonly number[]): void {
  const { winner, black, white } = score(state.g, new Set(dead));
  state.counting = false;
  state.over = { winner: seatOf(winner), why: 'count', score: { black, white }, dead };
}

export const go = turnRules<GoTurn>({
  time: 60,
  init(opt) {
    const n = Object.values(GO_SIZE).find((size) => size === opt?.size) ?? GO_SIZE.hard;
    return { turn: 0, moves: 0, last: PASS, over: null, g: create(n) };
  },
  play(state, seat, m) {
    const { g } = state;
    if (g.turn !== colorOf(seat) || play(g, toMove(m)) === ILLEGAL) return false;
    state.moves++;
    state.last = g.last;
    state.turn = seatOf(g.turn);
    if (g.passes < 2) return true;
    if (state.defer) state.counting = true;
    else finish(state, findDead(state));
    return true;
  },
  findDead,
  finish,
});
