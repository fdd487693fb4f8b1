import { E } from '../engine/e.ts';
import { clearPartyNext } from './pieces.ts';
import { begin } from './round.ts';
import { state } from './state.ts';

/** Enters the round that the host has begun meanwhile. False: there is none. */
export function startPartyNext(): boolean {
  const next = state.partyNext;
  clearPartyNext();
  if (!next || E.state !== 'over' || E.online !== next.after) return false;
  state.playOnline = next.match;
  begin();
  return true;
}
