import { E } from '../../engine/e.ts';
import { begin } from '../round/round.ts';
import { clearPartyNext, state } from '../session/state.ts';

/** Enters the round that the host has begun meanwhile. False: there is none. */
export function startPartyNext(): boolean {
  const next = state.partyNext;
  clearPartyNext();
  if (!next || E.state !== 'over' || E.online !== next.after) return false;
  state.playOnline = next.match;
  begin();
  return true;
}
