/** The time of matches, `speed` times as fast as the clock on the wall. */
export function matchTime(speed: number) {
  let stopped = false;

  /** The timers of one match or room. What fails in them ends only that. */
  function timers(failed: () => void) {
    const running = new Set<NodeJS.Timeout>();
    const safely = (run: () => void) => () => {
      if (stopped) return;
      try {
        run();
      } catch (error) {
        console.error(error);
        failed();
      }
    };
    const callOff = (timer: NodeJS.Timeout) => {
      clearTimeout(timer);
      running.delete(timer);
    };
    const keep = (timer: NodeJS.Timeout) => {
      running.add(timer);
      return () => callOff(timer);
    };
    return {
      /** Milliseconds. */
      now: () => performance.now() * speed,
      /** Answers how to call it off. */
      after(ms: number, run: () => void) {
        const timer = setTimeout(() => {
          running.delete(timer); // it holds on to all that it knows
          safely(run)();
        }, ms / speed);
        return keep(timer);
      },
      every: (ms: number, run: () => void) => keep(setInterval(safely(run), ms / speed)),
      stopAll: () => running.forEach(callOff),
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
