import type { EnDictionary } from '../dictionary.ts';

// The shop, its items, points and the farm.

export default {} satisfies EnDictionary;
