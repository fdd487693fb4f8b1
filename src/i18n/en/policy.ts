import type { EnDictionary } from '../dictionary.ts';

// The terms, the privacy policy and the licence notices.

export default {} satisfies EnDictionary;
