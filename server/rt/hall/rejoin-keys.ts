import { newToken } from '../../base/secrets.ts';
import type { Player } from './player.ts';
import type { Timers } from './timers.ts';

const RESULT_KEPT_MS = 600_000;

/** Puts a dropped player back in one seat, or sends the result if the match has ended. */
export type Rejoin = (player: Player) => void;

/** The rejoin keys (`rk`) of all matches. A key takes a new socket back to a seat. */
export function rejoinKeys(time: Timers) {
  const seats = new Map<string, { readonly account: string | null; readonly rejoin: Rejoin }>();
  const forget = (rejoins: readonly Rejoin[]) => {
    for (const [key, { rejoin }] of seats) if (rejoins.includes(rejoin)) seats.delete(key);
  };
  return {
    /** Returns a new key. The seat's earlier keys stay valid, as the message that carries this one may get lost. */
    issue(account: string | null, rejoin: Rejoin): string {
      const key = newToken();
      seats.set(key, { account, rejoin });
      return key;
    },
    /** Returns false for an unknown key, and for another account than the seat's: stakes and records are the seat's. */
    use(key: string, player: Player): boolean {
      const seat = seats.get(key);
      if (!seat || seat.account !== player.account) return false;
      seat.rejoin(player);
      return true;
    },
    forget,
    /** For a finished match: its keys stay valid for a while, so that a dropped player still gets the result. */
    forgetLater: (rejoins: readonly Rejoin[]) => void time.after(RESULT_KEPT_MS, () => forget(rejoins)),
  };
}
export type RejoinKeys = ReturnType<typeof rejoinKeys>;
