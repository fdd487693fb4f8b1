/** The time of matches, `speed` times as fast as the clock on the wall. */
export function matchTime(speed: number) {
  let stopped = false;

  /** The timers of one match or room. What fails in them ends only that. */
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
      /** Milliseconds. */
      now: () => performance.now() * speed,
      /** Answers how to call it off. */
      after(ms: number, run: () => void) {
        const timer = setTimeout(() => {
          running.delete(timer); // it holds on to all that it knows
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
