/*
 * Counts down one move's time. While it runs, `since` holds the start and `rest` the time left at
 * that moment; while it is stopped, `since` is null and `rest` alone is the time left.
 */
import type { Timers } from '../hall/timers.ts';

/** A pausable countdown of `full` milliseconds for one move. */
export function turnClock(timers: Timers, full: number, onTimeout: () => void) {
  let rest = full;
  let since: number | null = null;
  let cancel = () => {};
  const remaining = () => (since === null ? rest : Math.max(0, rest - (timers.now() - since)));

  const clock = {
    get left(): number {
      // Extra time from `restart` stays hidden: with 30000 full and 4000 extra, this reads 30000
      // for the first 4 seconds.
      return Math.min(full, Math.round(remaining()));
    },
    stop(): void {
      // This must come before `since` is cleared, or the time used since the start would be lost.
      rest = remaining();
      since = null;
      cancel();
    },
    start(): void {
      if (since !== null) return;
      since = timers.now();
      cancel = timers.after(rest, onTimeout);
    },
    restart(extra = 0): void {
      clock.stop();
      rest = full + extra;
      clock.start();
    },
  };
  return clock;
}
