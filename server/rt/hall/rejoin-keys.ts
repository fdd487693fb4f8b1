import { newToken } from '../../base/secrets.ts';
import type { Player } from './player.ts';
import type { Timers } from './timers.ts';

const RESULT_KEPT = 600_000;

/** Puts a player who dropped back on his seat, or tells him how the match has ended. */
export type Rejoin = (player: Player) => void;

/** The keys that lead back to a seat. */
export function rejoinKeys(time: Timers) {
  const seats = new Map<string, Rejoin>();
  const forget = (gone: readonly Rejoin[]) => {
    for (const [key, seat] of seats) if (gone.includes(seat)) seats.delete(key);
  };
  return {
    /** A new key. The earlier ones stay good: the message that carries this one may get lost. */
    issue(seat: Rejoin): string {
      const key = newToken();
      seats.set(key, seat);
      return key;
    },
    /** False when the key leads nowhere any more. */
    use(key: string, player: Player): boolean {
      const seat = seats.get(key);
      seat?.(player);
      return seat !== undefined;
    },
    forget,
    /** The match is over, but somebody may still have to hear how it ended. */
    forgetLater: (gone: readonly Rejoin[]) => void time.after(RESULT_KEPT, () => forget(gone)),
  };
}
export type RejoinKeys = ReturnType<typeof rejoinKeys>;
