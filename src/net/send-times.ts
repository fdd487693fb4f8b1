/**
 * Returns a function that converts a message's `at`, the server's time of sending, to a time by `performance.now()`. A
 * move clock that a stalled line has held back thus has run on meanwhile. The quickest message so far shows how far the
 * two times are apart.
 */
export function sendTimes(): (at: unknown) => number {
  let offset = Number.POSITIVE_INFINITY;
  return (at) => {
    const now = performance.now();
    if (typeof at !== 'number') return now; // an older server sends none
    offset = Math.min(offset, now - at);
    return at + offset;
  };
}
