import type { EnDictionary } from '../dictionary.ts';

// The garden, invites, friend referral, the brag card and visits.

export default {} satisfies EnDictionary;
