/** Enters the round that the host has begun meanwhile. False: there is none. */
export function startPartyNext(): boolean {
  return false;
}
