const OUT_OF_TIME = Symbol('out of time');

/**
 * The time limit of an iterative-deepening search. When time runs out, `tick` aborts the current depth and the result of
 * the last finished depth stands. The clock is read at every `interval`th node, as reading it costs more than a node.
 */
export function searchClock(interval: number) {
  let nodes = 0;
  let deadline = 0;
  return {
    /** Nodes of the search so far. */
    get nodes() {
      return nodes;
    },
    /** Every node calls this. */
    tick(): void {
      if (++nodes % interval === 0 && performance.now() > deadline) throw OUT_OF_TIME;
    },
    run(ms: number, deepen: () => void): void {
      nodes = 0;
      deadline = performance.now() + ms;
      try {
        deepen();
      } catch (reason) {
        if (reason !== OUT_OF_TIME) throw reason;
      }
    },
  };
}
