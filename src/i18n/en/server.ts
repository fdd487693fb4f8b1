import type { EnDictionary } from '../dictionary.ts';

// The sentences that the server sends, and the release notes.

export default {} satisfies EnDictionary;
