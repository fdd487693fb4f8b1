// What klondike, FreeCell and spider share on top of the card table. A game's `about.ts` and `rules.ts` import the files of
// the same names in this folder directly, because those two need no screen.

export * from './layout.ts';
export * from './play.ts';
