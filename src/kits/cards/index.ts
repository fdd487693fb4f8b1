// The kit of the card games. A game's pure rules import `deck.ts` directly, because it needs no screen.

export { drawBack } from './art.ts';
export * from './deck.ts';
export * from './table.ts';
