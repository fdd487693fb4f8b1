interface Emitter<T> {
  /** Adds a listener. Returns the function that removes it. */
  on(fn: (value: T) => void): () => void;
  off(fn: (value: T) => void): void;
  emit(value: T): void;
}

/** A set of listeners for one kind of event. A listener that throws is logged; the others still run. */
export function emitter<T>(): Emitter<T> {
  const listeners = new Set<(value: T) => void>();
  return {
    on(fn) {
      listeners.add(fn);
      return () => listeners.delete(fn);
    },
    off(fn) {
      listeners.delete(fn);
    },
    emit(value) {
      for (const fn of [...listeners]) {
        try {
          fn(value);
        } catch (error) {
          console.error(error);
        }
      }
    },
  };
}
