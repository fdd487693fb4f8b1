import type { PartyRules } from '../../kits/party/rules.ts';
import { dotsAi } from './ai.ts';
import { type DotsState, dotsLine, dotsNew } from './rules.ts';

/** Dots and boxes as the server runs it in a party room. */
export const dots: PartyRules<DotsState> = {
  init: dotsNew,
  act(state, { a, l }) {
    const drawn = a === 'line' && dotsLine(state, l);
    return drawn ? { a, l, ...drawn } : null;
  },
  ai: dotsAi,
};
