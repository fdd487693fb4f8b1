import { Auth } from '../../account/auth.ts';
import type { PartyMatch, TurnMatch } from '../../net/match.ts';

// The match that this tab is in, while its page is out of sight. The server keeps the seat of whoever drops: also of one
// whose phone closed the page, or whose thumb reloaded it.

const KEY = 'qm.match';
/** After that the server no longer tells how the match has ended. */
const KNOWN = 600_000;

/** With everything but its methods. */
export type KeptMatch = TurnMatch | PartyMatch;

export function keepMatch(match: KeptMatch | null): void {
  try {
    if (match) sessionStorage.setItem(KEY, JSON.stringify({ uid: Auth.user?.id, at: Date.now(), match }));
    else sessionStorage.removeItem(KEY);
  } catch {} // no storage: no way back
}

export function keptMatch(): KeptMatch | null {
  try {
    const { uid, at, match } = JSON.parse(sessionStorage.getItem(KEY) ?? '{}');
    return match && uid === Auth.user?.id && Date.now() - at < KNOWN ? match : null;
  } catch {
    return null;
  }
}
