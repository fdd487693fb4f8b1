import { newToken } from '../../base/secrets.ts';
import type { Player } from './player.ts';
import type { Timers } from './timers.ts';

const RESULT_KEPT_MS = 600_000;
/** A key holds its whole match in memory, and one client can finish a hundred matches in a second. */
const MAX_RESULTS = 1000;

/** Puts a dropped player back in one seat, or sends the result if the match has ended. */
export type Rejoin = (player: Player) => void;

/** A finished match whose keys are still valid. */
interface KeptResult {
  readonly rejoins: readonly Rejoin[];
  readonly isAwaited: boolean;
  readonly cancelTimer: () => void;
}

/** The rejoin keys (`rk`) of all matches. A key takes a new socket back to a seat. */
export function rejoinKeys(time: Timers) {
  const seats = new Map<string, { readonly account: string | null; readonly rejoin: Rejoin }>();
  const results = new Set<KeptResult>(); // oldest first
  const forget = (rejoins: readonly Rejoin[]) => {
    for (const [key, { rejoin }] of seats) if (rejoins.includes(rejoin)) seats.delete(key);
  };
  function expire(result: KeptResult): void {
    results.delete(result);
    result.cancelTimer();
    forget(result.rejoins);
  }
  return {
    /** Returns a new key. The seat's earlier keys stay valid, as the message that carries this one may get lost. */
    issue(account: string | null, rejoin: Rejoin, key = newToken()): string {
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
    /**
     * For a finished match: its keys stay valid for a while, so that a dropped player still gets the result.
     * `isAwaited`: a player is known to have missed the end. When too many results are kept, these go last.
     */
    forgetLater(rejoins: readonly Rejoin[], isAwaited: boolean): void {
      if (results.size >= MAX_RESULTS) {
        const kept = [...results];
        expire(kept.find((one) => !one.isAwaited) ?? kept[0]);
      }
      const result: KeptResult = { rejoins, isAwaited, cancelTimer: time.after(RESULT_KEPT_MS, () => expire(result)) };
      results.add(result);
    },
  };
}
export type RejoinKeys = ReturnType<typeof rejoinKeys>;
