/*
 * Adapts the yut rules to a party room: an action changes the state in place and returns its
 * outcome, or null if the rules refuse it.
 */
import type { PartyRules } from '../../kits/party/rules.ts';
import { yutAi } from './ai.ts';
import { type YutState, yutMoveIn, yutNew, yutThrowIn } from './rules.ts';

/** Yut as the server runs it in a party room. */
export const yut: PartyRules<YutState> = {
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
