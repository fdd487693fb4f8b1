// All that a card game needs of its kit. Rules, which know no screen, take the cards from `cards-deck.ts`.

export * from '../buttons.ts';
export { drawBack, drawCard, drawSlot } from './art.ts';
export * from './deck.ts';
export { drawSuit, suitPath } from './suits.ts';
export * from './table.ts';
