// The kit of the card games. A game's pure rules import `deck.ts` directly, because it needs no screen.

export * from '../buttons.ts';
export { drawBack, drawCard, drawSlot } from './art.ts';
export * from './deck.ts';
export { drawSuit, suitPath } from './suits.ts';
export * from './table.ts';
