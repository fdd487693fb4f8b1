import type { Rng } from '../../base/seed.ts';
import { yutAi } from '../../games/yut/ai.ts';
import { type YutState, yutMoveIn, yutNew, yutThrowIn } from '../../games/yut/rules.ts';

type Fields = Readonly<Record<string, unknown>>;
/** Travels as JSON. */
export interface PartyState {
  /** The seat to act. */
  readonly turn: number;
  /** `winner`: a seat, or -1 for a draw. */
  readonly over: { readonly winner: number } | null;
}

/** The rules of a party game by turns. The server judges its rounds with them, and plays the seats that nobody holds. */
export interface PartyRules<S extends PartyState = PartyState> {
  /** `team`: four seats, of which every other one plays together. */
  init(seats: number, team: boolean): S;
  /** Answers what everybody is told of the action. Null: refused, and nothing has changed. Never throws. */
  act(state: S, action: Fields, rnd?: Rng): Fields | null;
  /** What the computer does for the seat to act. */
  ai(state: S): Fields | null;
}

const yut: PartyRules<YutState> = {
  init: yutNew,
  act(state, { a, ri, from, alt }, rnd) {
    if (a === 'throw') {
      const r = yutThrowIn(state, rnd);
      return r === null ? null : { a, r };
    }
    const move = a === 'move' && yutMoveIn(state, ri, from, alt);
    return move ? { a, ...move } : null;
  },
  ai: yutAi,
};

export const PARTY: Readonly<Partial<Record<string, PartyRules>>> = { yut };
