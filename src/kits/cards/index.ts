// The kit of the card games. A game's pure rules import `deck.ts` directly, because it needs no screen.

export * from '../buttons.ts';
export { drawBack } from './art.ts';
export * from './deck.ts';
export * from './table.ts';
