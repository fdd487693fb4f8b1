/**
 * Returns a check that is true for a message over the limit: a bucket of `burst` messages that refills steadily. Messages
 * over the limit take nothing out of it.
 */
export function rateLimit(perSecond: number, burst: number): () => boolean {
  let allowance = burst;
  let checkedAt = performance.now();
  return () => {
    const now = performance.now();
    const seconds = Math.max(0, now - checkedAt) / 1000; // a test's fake clock starts again at 0
    allowance = Math.min(burst, allowance + perSecond * seconds);
    checkedAt = now;
    if (allowance < 1) return true;
    allowance--;
    return false;
  };
}
