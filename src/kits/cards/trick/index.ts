// What hearts and spades share: four seats, a hand of thirteen tricks and the table that it is played on. A game's
// `about.ts`, `rules.ts` and `ai.ts` import `about.ts` and `rules.ts` of this folder directly, which need no screen.

export * from './layout.ts';
export * from './motion.ts';
export * from './panel.ts';
export * from './picture.ts';
export * from './play.ts';
export * from './round.ts';
export * from './rules.ts';
