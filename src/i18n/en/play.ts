import type { EnDictionary } from '../dictionary.ts';

// The play screen: the game sheet, online play, chat, pause, results and the daily game.

export default {} satisfies EnDictionary;
