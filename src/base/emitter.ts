export interface News<T> {
  /** Answers the function that unsubscribes. */
  on(fn: (value: T) => void): () => void;
  off(fn: (value: T) => void): void;
  tell(value: T): void;
}

/** A set of subscribers. One that fails neither stops the others nor reaches the teller. */
export function news<T>(): News<T> {
  const subscribers = new Set<(value: T) => void>();
  return {
    on(fn) {
      subscribers.add(fn);
      return () => subscribers.delete(fn);
    },
    off(fn) {
      subscribers.delete(fn);
    },
    tell(value) {
      for (const fn of [...subscribers]) {
        try {
          fn(value);
        } catch (error) {
          console.error(error);
        }
      }
    },
  };
}
