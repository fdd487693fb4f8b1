/** Settles when texts can be drawn: in English, once the dictionaries are there. */
export const ready: Promise<void> = Promise.resolve();
