import type { EnDictionary } from '../dictionary.ts';

// The words that all games share, the key help, and the action and versus games.

export default {} satisfies EnDictionary;
