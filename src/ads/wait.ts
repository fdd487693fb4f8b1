// Bounded waits. A call into an ad plugin or an ad script cannot be cancelled and may never answer.

/** The limit for one ad on the screen. */
export const SHOW_LIMIT_MS = 120_000;

export const TIMED_OUT = Symbol('timed out');

/** Settles like `work`, or with `fallback` after `ms`. What `work` does after that is ignored. */
export function within<T, const F>(ms: number, work: Promise<T>, fallback: F): Promise<T | F> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(resolve, ms, fallback);
    work.then(resolve, reject).finally(() => clearTimeout(timer));
  });
}

/** A promise together with its resolver. Only the first call of `resolve` counts. */
export function deferred<T>() {
  let resolve = (_value: T): void => {};
  const promise = new Promise<T>((done) => {
    resolve = done;
  });
  return { promise, resolve };
}
