import { Auth } from '../../account/auth.ts';
import { tabStorage } from '../../base/store.ts';
import type { PartyMatch, TurnMatch } from '../../net/match.ts';
import type { MatchOptions, PartyRoom } from '../../net/wire.ts';

// Reads this tab's online match, or the room in which the player waits, as `online/rejoin.ts` stored it while the page was
// hidden. The server keeps a dropped player's place, so the page can return to it after the phone has discarded it or the
// player has reloaded it. Home's script contains this file, so the writing half is not in it.

export const KEPT_KEY = 'qm.match';
/** After this long the server knows neither how the match ended nor the room. */
const MAX_AGE_MS = 600_000;

/** A match as stored in JSON: its fields without its methods. */
export type KeptMatch = TurnMatch | PartyMatch;

/** The code of the player's own duel room, and the key that reclaims it. */
export interface OwnRoom {
  readonly code: string;
  readonly key: string;
}
/** A room in which the player waits, with what its sheet needs to open again. */
export interface KeptRoom {
  readonly game: string;
  readonly pw: string | null;
  readonly duel?: { readonly room: OwnRoom; readonly stake?: number; readonly opt?: MatchOptions };
  readonly party?: PartyRoom;
}
export interface Kept {
  /** When the page was left. */
  readonly at?: number;
  readonly match?: KeptMatch | null;
  readonly room?: KeptRoom | null;
  /** The game that the page's address named. */
  readonly playId?: string;
}

export interface Stored extends Kept {
  readonly uid?: string;
}

export function kept(stored = tabStorage.read<Stored | null>(KEPT_KEY, null)): Kept {
  const { uid, ...place } = stored ?? {};
  return uid === Auth.user?.id && Date.now() - (place.at ?? 0) < MAX_AGE_MS ? place : {};
}
