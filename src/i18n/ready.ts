/** Resolves when text can be drawn: for English, once the dictionaries have loaded. */
export const ready: Promise<void> = Promise.resolve();
