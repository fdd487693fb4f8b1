import { Auth } from '../../account/auth.ts';
import type { PartyMatch, TurnMatch } from '../../net/match.ts';

// Stores this tab's online match while the page is hidden. The server keeps a dropped player's seat, so the match can
// be rejoined after the phone discards the page or the player reloads it.

const KEY = 'qm.match';
/** After this long the server no longer knows how the match ended. */
const MAX_AGE_MS = 600_000;

/** A match as stored in JSON: its fields without its methods. */
export type KeptMatch = TurnMatch | PartyMatch;

export function keepMatch(match: KeptMatch | null): void {
  try {
    if (match) sessionStorage.setItem(KEY, JSON.stringify({ uid: Auth.user?.id, at: Date.now(), match }));
    else sessionStorage.removeItem(KEY);
  } catch {} // without storage the match cannot be rejoined
}

export function keptMatch(): KeptMatch | null {
  try {
    const { uid, at, match } = JSON.parse(sessionStorage.getItem(KEY) ?? '{}');
    return match && uid === Auth.user?.id && Date.now() - at < MAX_AGE_MS ? match : null;
  } catch {
    return null;
  }
}
