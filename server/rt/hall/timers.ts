/** The clock and timers of matches, running `speed` times as fast as real time. */
export function matchTime(speed: number) {
  let stopped = false;

  /** The timers of one match or room. A callback that throws is logged and calls `onError`; other matches go on. */
  function timers(onError: () => void) {
    const running = new Set<NodeJS.Timeout>();
    const guarded = (run: () => void) => () => {
      if (stopped) return;
      try {
        run();
      } catch (error) {
        console.error(error);
        onError();
      }
    };
    const cancel = (timer: NodeJS.Timeout) => {
      clearTimeout(timer);
      running.delete(timer);
    };
    const track = (timer: NodeJS.Timeout) => {
      running.add(timer);
      return () => cancel(timer);
    };
    return {
      /** Milliseconds of match time. */
      now: () => performance.now() * speed,
      /** Returns a function that cancels the timer. */
      after(ms: number, run: () => void) {
        const timer = setTimeout(() => {
          running.delete(timer); // or its closure would be kept until the match ends
          guarded(run)();
        }, ms / speed);
        return track(timer);
      },
      every: (ms: number, run: () => void) => track(setInterval(guarded(run), ms / speed)),
      stopAll: () => running.forEach(cancel),
    };
  }
  return {
    timers,
    stop(): void {
      stopped = true;
    },
  };
}
export type MatchTime = ReturnType<typeof matchTime>;
export type Timers = ReturnType<MatchTime['timers']>;
