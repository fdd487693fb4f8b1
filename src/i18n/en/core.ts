import type { EnDictionary } from '../dictionary.ts';

// The app's frame and its tabs: notices, home, ranking, sign-in, settings and profile.

export default {} satisfies EnDictionary;
