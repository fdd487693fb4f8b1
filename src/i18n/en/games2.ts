import type { EnDictionary } from '../dictionary.ts';

// The puzzle, card and reflex games, with the puzzles' hints.

export default {} satisfies EnDictionary;
