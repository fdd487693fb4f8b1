import { E } from '../../engine/e.ts';
import { begin } from '../round/round.ts';
import { clearPartyNext, state } from '../session/state.ts';

/** Enters the next party round if the host has already started it. Returns whether it did. */
export function startPartyNext(): boolean {
  const next = state.partyNext;
  clearPartyNext();
  if (!next || E.state !== 'over' || E.online !== next.after) return false;
  state.playOnline = next.match;
  begin();
  return true;
}
