const OUT_OF_TIME = Symbol('out of time');

/**
 * The time of a search that looks deeper and deeper: when it runs out, the depth under way is dropped at once and the last
 * finished one stands. The clock is read at every `interval`th node, as reading it costs more than a node.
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
